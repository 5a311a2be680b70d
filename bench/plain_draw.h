/*
 * Turns a list of quads into one fixed vertex buffer and a minimal shader, and draws them all with
 * a single call. The costly part is done in the constructor of `PlainDraw`, which needs a current
 * GL context; `Draw` only sets the state, binds and draws. The order of the floats there, the
 * attribute sizes in `MakePlainArray` and the locations in the shader must agree.
 */
#pragma once

#include <epoxy/gl.h>

#include <array>
#include <vector>

#include "host/base/geometry.h"
#include "host/gpu/renderer.h"
#include "host/gpu/texture.h"

namespace velmo::loom {

constexpr int kWidth = 480, kHeight = 800;  // of the screen that benchmarks draw on

struct Quad {
  host::Area at;  // from the top left of the screen
  host::Area uv;
  host::Color color;
};

/// Place, place in the texture, colour.
constexpr int kFloatsAPlainVertex = 8;

inline GLuint MakePlainArray(const std::vector<float>& data) {
  GLuint array = 0, buffer = 0;
  glGenVertexArrays(1, &array);
  glBindVertexArray(array);
  glGenBuffers(1, &buffer);
  glBindBuffer(GL_ARRAY_BUFFER, buffer);
  glBufferData(GL_ARRAY_BUFFER, static_cast<GLsizeiptr>(data.size() * sizeof(float)), data.data(),
               GL_STATIC_DRAW);
  const std::array<GLint, 3> sizes{2, 2, 4};
  size_t offset = 0;
  for (GLuint i = 0; i < 3; ++i) {
    glEnableVertexAttribArray(i);
    // With sizes 2, 2 and 4, the attributes start at bytes 0, 8 and 16 of a vertex of 32 bytes.
    // The vertex array remembers the buffer, so its name alone is enough to draw later.
    glVertexAttribPointer(i, sizes[i], GL_FLOAT, GL_FALSE, kFloatsAPlainVertex * sizeof(float),
                          reinterpret_cast<const void*>(offset));
    offset += static_cast<size_t>(sizes[i]) * sizeof(float);
  }
  return array;
}

inline GLuint MakePlainProgram(bool textured) {
  const GLuint program = glCreateProgram();
  const auto add = [program](GLenum stage, const char* source) {
    const GLuint shader = glCreateShader(stage);
    glShaderSource(shader, 1, &source, nullptr);
    glCompileShader(shader);
    glAttachShader(program, shader);
  };
  add(GL_VERTEX_SHADER, R"(#version 330 core
layout(location = 0) in vec2 position;
layout(location = 1) in vec2 uv;
layout(location = 2) in vec4 color;
out vec2 at;
out vec4 shade;
void main() { at = uv; shade = color; gl_Position = vec4(position, 0.0, 1.0); })");
  add(GL_FRAGMENT_SHADER, textured ? R"(#version 330 core
in vec2 at;
in vec4 shade;
uniform sampler2D picture;
out vec4 result;
void main() { result = texture(picture, at) * shade; })"
                                   : R"(#version 330 core
in vec4 shade;
out vec4 result;
void main() { result = shade; })");
  glLinkProgram(program);
  return program;
}

// Other code draws between two calls and may leave other settings behind, so everything the quads
// depend on is set each time. A scissor left on, for example, would cut them off.
inline void BeginPlainly(GLuint program, GLuint array) {
  glUseProgram(program);
  glBindVertexArray(array);
  glDisable(GL_DEPTH_TEST);
  glDisable(GL_STENCIL_TEST);
  glDisable(GL_SCISSOR_TEST);
  glEnable(GL_BLEND);
  glBlendFunc(GL_SRC_ALPHA, GL_ONE_MINUS_SRC_ALPHA);
}

/// The quads as somebody would draw them who needs nothing else.
class PlainDraw {
 public:
  PlainDraw(const std::vector<Quad>& quads, host::Texture* texture)
      : count_(static_cast<int>(quads.size()) * 6), texture_(texture) {
    std::vector<float> data;
    for (const Quad& quad : quads) {
      // Corners go clockwise from the top left: 0, 1, 2, 3. The triangles 0 1 2 and 0 2 3 share
      // the diagonal and make up the quad, hence six vertices for each.
      for (const int corner : {0, 1, 2, 0, 2, 3}) {
        const bool right = corner == 1 || corner == 2, bottom = corner >= 2;
        const float x = right ? quad.at.Right() : quad.at.x;
        const float y = bottom ? quad.at.Bottom() : quad.at.y;
        // Pixels become GL's range from -1 to 1, with y turned round because it points up there:
        // 120, 200 becomes -0.5, 0.5. The texture is turned as well, so the upper corners take the
        // bottom of `uv`.
        data.insert(data.end(),
                    {x / kWidth * 2 - 1, 1 - y / kHeight * 2, right ? quad.uv.Right() : quad.uv.x,
                     bottom ? quad.uv.y : quad.uv.Bottom(), quad.color.r, quad.color.g,
                     quad.color.b, quad.color.a});
      }
    }
    array_ = MakePlainArray(data);
    program_ = MakePlainProgram(texture != nullptr);
  }

  void Draw() const {
    BeginPlainly(program_, array_);
    if (texture_) texture_->Bind();
    glDrawArrays(GL_TRIANGLES, 0, count_);
    glFinish();
    host::Renderer::Get().RestoreTarget();
  }

 private:
  GLuint array_ = 0, program_ = 0;
  int count_;
  // Not owned, and null for quads of plain colour; a texture has to live as long as `Draw` is
  // called.
  host::Texture* texture_;
};

}  // namespace velmo::loom
