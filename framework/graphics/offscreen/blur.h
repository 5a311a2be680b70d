#pragma once

#include <memory>

#include "host/gpu/texture.h"

namespace velmo::loom {

/// Softens a finished picture by way of a quarter of its size.
class Blur {
 public:
  using Target = std::shared_ptr<host::Texture>;

  int iterations = 3;
  float blurSpread = 0.6f;

  /// Puts the softened `source` into `destination`; the two are not the same.
  void Render(host::Texture& source, const Target& destination) const;

  static void DownSample4x(host::Texture& source, const Target& destination);
  /// Each iteration reaches farther.
  void FourTapCone(host::Texture& source, const Target& destination, int iteration) const;
  static void Copy(host::Texture& source, const Target& destination);
};

}  // namespace velmo::loom
