/*
 * Converts numbers to bytes and back by copying their bits, so floating-point values go through
 * unrounded. The public methods only pick a type; three templates do the work. `ToBytes` makes the
 * array, `Put` lays that array into a caller's buffer, and `FromBytes` reads it back, with a side
 * effect on the caller's bytes that explains why even the readers take a writable span.
 */
#include "framework/io/codecs/encode_util.h"

#include <algorithm>
#include <bit>

#include "javalib/exceptions.h"

namespace velmo::loom {
namespace {

template <typename Number>
std::array<uint8_t, sizeof(Number)> ToBytes(Number value, bool endian) {
  auto bytes = std::bit_cast<std::array<uint8_t, sizeof(Number)>>(value);
  // A big-endian machine already has the wanted order. On a little-endian one the int 1 becomes 00
  // 00 00 01 with `endian`, and stays 01 00 00 00 without.
  if (endian && std::endian::native == std::endian::little) std::ranges::reverse(bytes);
  return bytes;
}

template <typename Number>
std::span<uint8_t> Put(Number value, std::span<uint8_t> buffer, bool endian) {
  // Checked before anything is written, so a short buffer is left untouched when this throws.
  if (buffer.size() < sizeof(Number)) {
    throw ArgumentException(u"The buffer is too short for the number.");
  }
  std::ranges::copy(ToBytes(value, endian), buffer.begin());
  // The whole buffer comes back, not just the part written; bytes behind the number keep their
  // values.
  return buffer;
}

template <typename Number>
Number FromBytes(std::span<uint8_t> bytes, bool endian) {
  if (bytes.size() < sizeof(Number)) {
    throw ArgumentException(u"There are fewer bytes than the number takes.");
  }
  // The number is put together in a copy, since the span may be longer and its start need not be
  // aligned for `Number`.
  std::array<uint8_t, sizeof(Number)> own;
  std::copy_n(bytes.begin(), own.size(), own.begin());
  if (endian && std::endian::native == std::endian::little) {
    std::ranges::reverse(own);
    // Reading the same exact-length array twice with `endian` gives two results: 00 00 00 01 reads
    // as 1 and is left as 01 00 00 00, which then reads as 16777216. Callers that need the bytes
    // again have to pass a copy or a longer span.
    if (bytes.size() == own.size()) std::ranges::copy(own, bytes.begin());
  }
  return std::bit_cast<Number>(own);
}

}  // namespace

std::array<uint8_t, 8> EncodeUtil::DoubleToByteAry(double value, bool endian) {
  return ToBytes(value, endian);
}
std::array<uint8_t, 4> EncodeUtil::FloatToByteAry(float value, bool endian) {
  return ToBytes(value, endian);
}
std::array<uint8_t, 8> EncodeUtil::LongToByteAry(int64_t value, bool endian) {
  return ToBytes(value, endian);
}
std::array<uint8_t, 4> EncodeUtil::IntToByteAry(int32_t value, bool endian) {
  return ToBytes(value, endian);
}
std::array<uint8_t, 2> EncodeUtil::ShortToByteAry(int16_t value, bool endian) {
  return ToBytes(value, endian);
}

std::span<uint8_t> EncodeUtil::DoubleToByteAry(double value, std::span<uint8_t> buffer,
                                               bool endian) {
  return Put(value, buffer, endian);
}
std::span<uint8_t> EncodeUtil::FloatToByteAry(float value, std::span<uint8_t> buffer, bool endian) {
  return Put(value, buffer, endian);
}
std::span<uint8_t> EncodeUtil::LongToByteAry(int64_t value, std::span<uint8_t> buffer,
                                             bool endian) {
  return Put(value, buffer, endian);
}
// `Compressor` writes its bit count this way, into the front of a buffer that goes on with the
// packed bits.
std::span<uint8_t> EncodeUtil::IntToByteAry(int32_t value, std::span<uint8_t> buffer, bool endian) {
  return Put(value, buffer, endian);
}
std::span<uint8_t> EncodeUtil::ShortToByteAry(int16_t value, std::span<uint8_t> buffer,
                                              bool endian) {
  return Put(value, buffer, endian);
}

double EncodeUtil::ByteAryToDouble(std::span<uint8_t> bytes, bool endian) {
  return FromBytes<double>(bytes, endian);
}
float EncodeUtil::ByteAryToFloat(std::span<uint8_t> bytes, bool endian) {
  return FromBytes<float>(bytes, endian);
}
int64_t EncodeUtil::ByteAryToLong(std::span<uint8_t> bytes, bool endian) {
  return FromBytes<int64_t>(bytes, endian);
}
// Differs from the signed reader only in the type: eight bytes of FF give the largest 64-bit value
// here and -1 there.
uint64_t EncodeUtil::ByteAryToULong(std::span<uint8_t> bytes, bool endian) {
  return FromBytes<uint64_t>(bytes, endian);
}
int32_t EncodeUtil::ByteAryToInt(std::span<uint8_t> bytes, bool endian) {
  return FromBytes<int32_t>(bytes, endian);
}
uint32_t EncodeUtil::ByteAryToUInt(std::span<uint8_t> bytes, bool endian) {
  return FromBytes<uint32_t>(bytes, endian);
}
int16_t EncodeUtil::ByteAryToShort(std::span<uint8_t> bytes, bool endian) {
  return FromBytes<int16_t>(bytes, endian);
}
// FF FE with `endian` gives 65534, where `ByteAryToShort` gives -2.
uint16_t EncodeUtil::ByteAryToUShort(std::span<uint8_t> bytes, bool endian) {
  return FromBytes<uint16_t>(bytes, endian);
}

}  // namespace velmo::loom
