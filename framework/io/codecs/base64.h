#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>

#include "javalib/bytes.h"

namespace velmo::loom {

/// The standard Base64 alphabet, padded, without line breaks.
class Base64 {
 public:
  static std::u16string Encode(std::span<const uint8_t> bytes);
  /// The text's UTF-8 bytes.
  static std::u16string Encode(std::u16string_view text);

  /// White space is skipped. None when the rest is not Base64.
  static std::optional<Bytes> Decode(std::u16string_view text);
  static std::optional<Bytes> Decode(std::span<const uint8_t> text);
};

}  // namespace velmo::loom
