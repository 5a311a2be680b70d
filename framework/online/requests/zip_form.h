#pragma once

#include <cstdint>
#include <span>

#include "javalib/bytes.h"

namespace velmo::loom {

/// Saves as they are left with the service: compressed behind the mark "ZIP" where that helps, else
/// as they are.
class ZipForm {
 public:
  /// With `verify`, only what was seen to expand again is compressed.
  static Bytes Compress(std::span<const uint8_t> data, bool verify);
  /// Raises for marked data that is damaged.
  static Bytes Expand(std::span<const uint8_t> data);
};

}  // namespace velmo::loom
