/*
 * Swaps libepoxy's glDrawElements pointer for its own function while one frame is drawn, and so
 * collects the triangles that frame sends. At each call it asks GL for the current program,
 * bindings and buffers, moves the corners through the view matrix on the CPU and appends them to
 * one list. Beside it, a list of runs keeps which stretch of vertices belongs to which
 * framebuffer, viewport, clip and texture. Once the frame is over the vertices become one vertex
 * array, and drawing only walks the runs. All of it needs a current GL context.
 */
#pragma once

#include <epoxy/gl.h>

#include <algorithm>
#include <array>
#include <cstring>
#include <utility>
#include <vector>

#include "bench/plain_draw.h"
#include "host/gpu/renderer.h"

namespace velmo::loom {

/// The triangles of one real frame, overheard on their way to GL and drawn again the plain way:
/// from one buffer that was prepared beforehand, with one shader, into the same layers.
class PlainReplay {
 public:
  /// `frame` draws the one to be overheard.
  explicit PlainReplay(auto frame) {
    // The hook is a plain function pointer and carries no object, so the instance that listens and
    // the real function are kept in statics. Both must be set before the frame starts.
    listener_ = this;
    realDraw_ = std::exchange(epoxy_glDrawElements, &Overhear);
    frame();
    epoxy_glDrawElements = realDraw_;
    array_ = MakePlainArray(vertices_);
    program_ = MakePlainProgram(true);
    glGenTextures(1, &white_);
    glBindTexture(GL_TEXTURE_2D, white_);
    glTexParameteri(GL_TEXTURE_2D, GL_TEXTURE_MIN_FILTER, GL_NEAREST);
    glTexImage2D(GL_TEXTURE_2D, 0, GL_RGBA, 1, 1, 0, GL_RGBA, GL_UNSIGNED_BYTE, "\xFF\xFF\xFF\xFF");
  }

  // A quad is two triangles, so 600 vertices count as 100 quads.
  int CountQuads() const { return CountVertices() / 6; }

  void Draw() const {
    BeginPlainly(program_, array_);
    // Runs go out in the order they were overheard, since later triangles cover or blend over
    // earlier ones.
    for (const Run& run : runs_) {
      const auto& [framebuffer, viewport, clip, texture] = run.state;
      glBindFramebuffer(GL_FRAMEBUFFER, static_cast<GLuint>(framebuffer));
      glViewport(viewport[0], viewport[1], viewport[2], viewport[3]);
      glEnable(GL_SCISSOR_TEST);
      glScissor(clip[0], clip[1], clip[2], clip[3]);
      // A run without a texture gets the single white texel, so that one program serves both sorts
      // of run.
      glBindTexture(GL_TEXTURE_2D, texture ? static_cast<GLuint>(texture) : white_);
      glDrawArrays(GL_TRIANGLES, run.first, run.count);
    }
    // Waits for the device, so that a clock around this call includes the drawing itself.
    glFinish();
    host::Renderer::Get().RestoreTarget();
  }

 private:
  enum Attribute : GLuint { kPosition, kUv, kColor };  // as the renderer numbers them
  using Four = std::array<float, 4>;
  struct State {
    GLint framebuffer = 0;
    std::array<GLint, 4> viewport{}, clip{};
    GLint texture = 0;
    bool operator==(const State&) const = default;
  };
  struct Run {
    State state;
    int first, count;
  };

  // Other modes are not kept, but each call still reaches the real function, so the frame comes
  // out as usual.
  static void Overhear(GLenum mode, GLsizei count, GLenum type, const void* offset) {
    if (mode == GL_TRIANGLES) listener_->Keep(count);
    realDraw_(mode, count, type, offset);
  }

  static GLint Ask(GLenum name) {
    GLint value = 0;
    glGetIntegerv(name, &value);
    return value;
  }

  template <typename T>
  static std::vector<T> ReadBuffer(GLint name) {
    GLint size = 0;
    // The copy target leaves the array and element bindings alone, which the overheard draw still
    // needs.
    glBindBuffer(GL_COPY_READ_BUFFER, static_cast<GLuint>(name));
    glGetBufferParameteriv(GL_COPY_READ_BUFFER, GL_BUFFER_SIZE, &size);
    std::vector<T> values(static_cast<size_t>(size) / sizeof(T));
    glGetBufferSubData(GL_COPY_READ_BUFFER, 0, size, values.data());
    return values;
  }

  /// For each of the corners; all ones for an attribute that is switched off.
  static std::vector<Four> ReadAttribute(GLuint attribute, const std::vector<GLuint>& corners) {
    const auto ask = [attribute](GLenum name) {
      GLint value = 0;
      glGetVertexAttribiv(attribute, name, &value);
      return value;
    };
    // Components that the attribute lacks stay 1, because only its own bytes are copied over them:
    // a position of two floats becomes x, y, 1, 1.
    std::vector<Four> values(corners.size(), {1, 1, 1, 1});
    if (!ask(GL_VERTEX_ATTRIB_ARRAY_ENABLED)) return values;
    void* offset = nullptr;
    glGetVertexAttribPointerv(attribute, GL_VERTEX_ATTRIB_ARRAY_POINTER, &offset);
    const auto bytes = ReadBuffer<char>(ask(GL_VERTEX_ATTRIB_ARRAY_BUFFER_BINDING));
    const size_t size = static_cast<size_t>(ask(GL_VERTEX_ATTRIB_ARRAY_SIZE)) * sizeof(float);
    // GL gives a stride of 0 for tightly packed values, which here becomes the size of one. With
    // two floats and stride 0, corner 3 starts 24 bytes after the offset.
    const size_t stride = std::max(static_cast<size_t>(ask(GL_VERTEX_ATTRIB_ARRAY_STRIDE)), size);
    for (size_t i = 0; i < corners.size(); ++i) {
      std::memcpy(&values[i], &bytes.at(reinterpret_cast<size_t>(offset) + corners[i] * stride),
                  size);
    }
    return values;
  }

  static State ReadState(GLuint program) {
    State state{.framebuffer = Ask(GL_DRAW_FRAMEBUFFER_BINDING)};
    glGetIntegerv(GL_VIEWPORT, state.viewport.data());
    // A draw without a scissor test gets its viewport as clip, so that the replay can leave the
    // test switched on.
    glGetIntegerv(glIsEnabled(GL_SCISSOR_TEST) ? GL_SCISSOR_BOX : GL_VIEWPORT, state.clip.data());
    // The binding counts only if the program samples it. Otherwise a leftover texture would split
    // runs that are alike.
    if (glGetUniformLocation(program, "picture") >= 0) state.texture = Ask(GL_TEXTURE_BINDING_2D);
    return state;
  }

  void Keep(int count) {
    const auto program = static_cast<GLuint>(Ask(GL_CURRENT_PROGRAM));
    const State state = ReadState(program);
    // A run starts at the present number of vertices, so this has to come before the loop below
    // appends any. Six corners and then twelve in the same state make one run of 18, and the next
    // state starts at 18.
    if (runs_.empty() || runs_.back().state != state) runs_.push_back({state, CountVertices(), 0});
    runs_.back().count += count;

    std::array<float, 16> view{};
    glGetUniformfv(program, glGetUniformLocation(program, "view"), view.data());
    // Reads the indices as GLuint from the start of the element buffer, so the overheard draws
    // must use that type and offset 0.
    auto corners = ReadBuffer<GLuint>(Ask(GL_ELEMENT_ARRAY_BUFFER_BINDING));
    corners.resize(static_cast<size_t>(count));
    const auto places = ReadAttribute(kPosition, corners);
    const auto uvs = ReadAttribute(kUv, corners);
    const auto colors = ReadAttribute(kColor, corners);
    for (size_t i = 0; i < corners.size(); ++i) {
      const auto [x, y, z, w] = places[i];
      // The matrix is stored by columns, so row 0 takes elements 0, 4, 8 and 12. Only x and y are
      // kept.
      for (const size_t row : {0, 1}) {
        vertices_.push_back(view[row] * x + view[4 + row] * y + view[8 + row] * z +
                            view[12 + row] * w);
      }
      // With the two of the position this makes eight floats a vertex, which must agree with
      // kFloatsAPlainVertex, or CountVertices and the runs go wrong.
      vertices_.insert(vertices_.end(), {uvs[i][0], uvs[i][1]});
      vertices_.insert(vertices_.end(), colors[i].begin(), colors[i].end());
    }
  }

  int CountVertices() const { return static_cast<int>(vertices_.size()) / kFloatsAPlainVertex; }

  static inline PlainReplay* listener_ = nullptr;
  static inline PFNGLDRAWELEMENTSPROC realDraw_ = nullptr;
  std::vector<float> vertices_;
  std::vector<Run> runs_;
  GLuint array_ = 0, program_ = 0, white_ = 0;
};

}  // namespace velmo::loom
