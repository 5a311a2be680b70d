#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>

#include "javalib/bytes.h"

namespace velmo::loom::inline util {

/// Packs bytes into a text that travels to another program of ours in a launch request:
/// compressed, with a checksum, scrambled, as Base64.
class IntentUtil {
 public:
  static std::u16string PackSendData(std::span<const uint8_t> data);
  /// Raises `InvalidDataException` for a text that was damaged on its way.
  static Bytes UnpackReceivedData(std::u16string_view text);
};

}  // namespace velmo::loom::inline util
