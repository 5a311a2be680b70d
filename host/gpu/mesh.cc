#include "host/gpu/mesh.h"

#include <epoxy/gl.h>

#include "host/gpu/renderer.h"
#include "host/gpu/shader_program.h"

namespace host {
namespace {

template <typename T>
GLsizeiptr Bytes(std::span<const T> values) {
  return static_cast<GLsizeiptr>(values.size_bytes());
}

/// Lays one attribute behind the ones before it and tells where the next begins.
template <typename T>
GLsizeiptr AddAttribute(GLuint attribute, std::span<const T> values, GLsizeiptr offset) {
  if (values.empty()) {
    glDisableVertexAttribArray(attribute);
    return offset;
  }
  glBufferSubData(GL_ARRAY_BUFFER, offset, Bytes(values), values.data());
  glEnableVertexAttribArray(attribute);
  glVertexAttribPointer(attribute, sizeof(T) / sizeof(float), GL_FLOAT, GL_FALSE, 0,
                        reinterpret_cast<const void*>(offset));
  return offset + Bytes(values);
}

}  // namespace

void Mesh::Set(std::span<const Vector3> vertices, std::span<const Vector2> uvs,
               std::span<const Color> colors, std::span<const int> triangles) {
  if (!array_) {
    array_ = GlObject::Create(GlObject::Kind::kVertexArray);
    vertices_ = GlObject::Create(GlObject::Kind::kBuffer);
    indices_ = GlObject::Create(GlObject::Kind::kBuffer);
  }
  glBindVertexArray(array_.Name());
  glBindBuffer(GL_ARRAY_BUFFER, vertices_.Name());
  glBufferData(GL_ARRAY_BUFFER, Bytes(vertices) + Bytes(uvs) + Bytes(colors), nullptr,
               GL_STREAM_DRAW);
  GLsizeiptr end = AddAttribute(ShaderProgram::kPosition, vertices, 0);
  end = AddAttribute(ShaderProgram::kUv, uvs, end);
  AddAttribute(ShaderProgram::kColor, colors, end);
  glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indices_.Name());
  glBufferData(GL_ELEMENT_ARRAY_BUFFER, Bytes(triangles), triangles.data(), GL_STREAM_DRAW);
  index_count_ = static_cast<int>(triangles.size());
}

void Mesh::Draw() const {
  glBindVertexArray(array_.Name());
  glVertexAttrib4f(ShaderProgram::kColor, 1, 1, 1, 1);  // for meshes without colours
  glDrawElements(GL_TRIANGLES, index_count_, GL_UNSIGNED_INT, nullptr);
}

}  // namespace host
