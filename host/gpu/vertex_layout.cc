/*
 * Describes the bound buffer to GL as interleaved floats, one enabled attribute for each shader
 * input, with offsets taken from `Vertex` itself.
 */
#include "host/gpu/vertex_layout.h"

#include <epoxy/gl.h>

#include <cstddef>

#include "host/gpu/renderer.h"
#include "host/gpu/shader_program.h"

namespace host {
namespace {

void AddAttribute(GLuint attribute, GLint size, size_t offset) {
  glEnableVertexAttribArray(attribute);
  // GL stores the buffer bound at this moment with the attribute, so the buffer must be bound
  // first.
  glVertexAttribPointer(attribute, size, GL_FLOAT, GL_FALSE, sizeof(Vertex),
                        reinterpret_cast<const void*>(offset));
}

}  // namespace

void DeclareVertexLayout() {
  AddAttribute(ShaderProgram::kPosition, 3, offsetof(Vertex, position));
  AddAttribute(ShaderProgram::kUv, 2, offsetof(Vertex, uv));
  AddAttribute(ShaderProgram::kColor, 4, offsetof(Vertex, color));
}

}  // namespace host
