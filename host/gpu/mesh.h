#pragma once

#include <span>

#include "host/base/geometry.h"
#include "host/gpu/gl_object.h"

namespace host {

/// Triangles kept by the graphics device, refilled as a whole.
class Mesh {
 public:
  /// `colors` may be empty for shaders that read none. `triangles` are positions in `vertices`.
  void Set(std::span<const Vector3> vertices, std::span<const Vector2> uvs,
           std::span<const Color> colors, std::span<const int> triangles);
  int IndexCount() const { return index_count_; }

 private:
  friend class Renderer;
  void Draw() const;

  GlObject array_, vertices_, indices_;
  int index_count_ = 0;
};

}  // namespace host
