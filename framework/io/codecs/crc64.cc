#include "framework/io/codecs/crc64.h"

#include <zlib.h>

namespace velmo::loom {
namespace {

// The value is the common CRC-32, but of the bytes turned over, each 0 bit a 1 and each 1 a 0. That
// is the same as running over the plain bytes from a value shifted by this, and shifting it back.
constexpr int64_t kTurnedOver = 0x492F023F;

}  // namespace

int64_t CRC64::GetValue(std::span<const uint8_t> buf) {
  return Update(0xFFFFFFFF, buf) ^ 0xFFFFFFFF;
}

int64_t CRC64::Update(int64_t crc, std::span<const uint8_t> buf) {
  if (buf.empty()) return crc;
  const auto running = static_cast<uint32_t>(crc ^ kTurnedOver);
  return static_cast<int64_t>(crc32_z(running, buf.data(), buf.size())) ^ kTurnedOver;
}

}  // namespace velmo::loom
