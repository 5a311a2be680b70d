#pragma once

#include <cstdint>
#include <span>

namespace velmo::loom {

/// The checksum in front of every save and packed text: 32 bits of it, stored as eight bytes.
class CRC64 {
 public:
  static constexpr int SIZE = 8;

  static int64_t GetValue(std::span<const uint8_t> buf);
  /// Goes on with a running value. `GetValue` starts with 0xFFFFFFFF and turns the low half over at
  /// the end.
  static int64_t Update(int64_t crc, std::span<const uint8_t> buf);
};

}  // namespace velmo::loom
