#pragma once

#include <memory>

#include "host/gpu/texture.h"

namespace velmo::loom {

/// Softens a finished picture by way of a quarter of its size.
class Blur {
 public:
  int iterations = 3;
  float blurSpread = 0.6f;

  /// Puts the softened `source` into `destination`; the two are not the same.
  void Render(host::Texture& source, const std::shared_ptr<host::Texture>& destination) const;
};

}  // namespace velmo::loom
