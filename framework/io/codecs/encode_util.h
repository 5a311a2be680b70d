#pragma once

#include <array>
#include <cstdint>
#include <span>

namespace velmo::loom {

/// Numbers to bytes and back. With `endian` the most significant byte comes first, without it the
/// bytes stand in the order of this machine. Unsigned numbers have the bytes of the signed ones.
class EncodeUtil {
 public:
  static std::array<uint8_t, 8> DoubleToByteAry(double value, bool endian);
  static std::array<uint8_t, 4> FloatToByteAry(float value, bool endian);
  static std::array<uint8_t, 8> LongToByteAry(int64_t value, bool endian);
  static std::array<uint8_t, 4> IntToByteAry(int32_t value, bool endian);
  static std::array<uint8_t, 2> ShortToByteAry(int16_t value, bool endian);

  /// The same bytes at the start of `buffer`, which is returned.
  static std::span<uint8_t> DoubleToByteAry(double value, std::span<uint8_t> buffer, bool endian);
  static std::span<uint8_t> FloatToByteAry(float value, std::span<uint8_t> buffer, bool endian);
  static std::span<uint8_t> LongToByteAry(int64_t value, std::span<uint8_t> buffer, bool endian);
  static std::span<uint8_t> IntToByteAry(int32_t value, std::span<uint8_t> buffer, bool endian);
  static std::span<uint8_t> ShortToByteAry(int16_t value, std::span<uint8_t> buffer, bool endian);

  /// The number in the first bytes. Reading with `endian` turns an array that is exactly as long as
  /// the number around in place, and callers know it; a longer one stays as it is.
  static double ByteAryToDouble(std::span<uint8_t> bytes, bool endian);
  static float ByteAryToFloat(std::span<uint8_t> bytes, bool endian);
  static int64_t ByteAryToLong(std::span<uint8_t> bytes, bool endian);
  static uint64_t ByteAryToULong(std::span<uint8_t> bytes, bool endian);
  static int32_t ByteAryToInt(std::span<uint8_t> bytes, bool endian);
  static uint32_t ByteAryToUInt(std::span<uint8_t> bytes, bool endian);
  static int16_t ByteAryToShort(std::span<uint8_t> bytes, bool endian);
  static uint16_t ByteAryToUShort(std::span<uint8_t> bytes, bool endian);
};

}  // namespace velmo::loom
