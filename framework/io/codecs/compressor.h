#pragma once

#include <cstdint>
#include <span>

#include "javalib/bytes.h"

namespace velmo::loom {

/// The framework's own byte compressor: a Huffman code whose output carries its tree. Transfer
/// codes and server data are stored in this form, so the same input must give the same bytes for
/// ever, down to how equally frequent bytes are ordered.
class Compressor {
 public:
  /// Empty data stays empty, both ways.
  static Bytes Compress(std::span<const uint8_t> data);
  /// Raises `InvalidDataException` for data that `Compress` can't have made.
  static Bytes Expand(std::span<const uint8_t> data);
};

}  // namespace velmo::loom
