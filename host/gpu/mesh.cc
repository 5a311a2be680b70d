/*
 * Keeps triangles in GL buffers for repeated drawing. `Set` weaves positions, texture coordinates
 * and colors into single vertices and replaces both buffers; `Draw` binds the vertex array and
 * draws what was set last. The renderer calls `Draw` once shader and state are in place.
 */
#include "host/gpu/mesh.h"

#include <epoxy/gl.h>

#include <vector>

#include "host/gpu/renderer.h"
#include "host/gpu/vertex_layout.h"

namespace host {
namespace {

template <typename T>
void Upload(GLenum buffer, std::span<const T> values) {
  glBufferData(buffer, static_cast<GLsizeiptr>(values.size_bytes()), values.data(), GL_STREAM_DRAW);
}

/// Good until the next call.
std::span<const Vertex> Interleave(std::span<const Vector3> positions, std::span<const Vector2> uvs,
                                   std::span<const Color> colors) {
  static std::vector<Vertex> vertices;
  // Grows to twice the need, 100 positions making room for 200, so that slowly growing meshes
  // don't allocate each time. The span returned covers only the vertices of this call.
  if (vertices.size() < positions.size()) vertices.resize(2 * positions.size());
  for (size_t i = 0; i < positions.size(); ++i) {
    // Lists that aren't empty must be at least as long as `positions`.
    vertices[i] = {positions[i], uvs.empty() ? Vector2() : uvs[i],
                   colors.empty() ? kWhite : colors[i]};
  }
  return {vertices.data(), positions.size()};
}

}  // namespace

void Mesh::Set(std::span<const Vector3> vertices, std::span<const Vector2> uvs,
               std::span<const Color> colors, std::span<const int> triangles) {
  // Also true once the context has ended: the old names count as none, and new ones are made.
  const bool first = !array_;
  if (first) {
    array_ = GlObject::Create(GlObject::Kind::kVertexArray);
    vertices_ = GlObject::Create(GlObject::Kind::kBuffer);
    indices_ = GlObject::Create(GlObject::Kind::kBuffer);
  }
  glBindVertexArray(array_.Name());
  glBindBuffer(GL_ARRAY_BUFFER, vertices_.Name());
  if (first) {
    // The vertex array remembers the index buffer, and the layout remembers the vertex buffer
    // bound at that moment; so this is done once, after both binds above.
    glBindBuffer(GL_ELEMENT_ARRAY_BUFFER, indices_.Name());
    DeclareVertexLayout();
  }
  Upload(GL_ARRAY_BUFFER, Interleave(vertices, uvs, colors));
  // Goes to `indices_` through the vertex array bound above. The numbers are read as unsigned when
  // drawn.
  Upload(GL_ELEMENT_ARRAY_BUFFER, triangles);
  index_count_ = static_cast<int>(triangles.size());
}

void Mesh::Draw() const {
  glBindVertexArray(array_.Name());
  glDrawElements(GL_TRIANGLES, index_count_, GL_UNSIGNED_INT, nullptr);
}

}  // namespace host
