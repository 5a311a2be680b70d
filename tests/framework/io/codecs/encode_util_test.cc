/*
 * Checks the conversion between numbers and bytes in both byte orders, and the side effect that
 * reading can have on the caller's array.
 */
#include "framework/io/codecs/encode_util.h"

#include <gtest/gtest.h>

#include "javalib/exceptions.h"
#include "tests/framework/io/bytes.h"

namespace velmo::loom {
namespace {

// Copies the result into the type that FromHex gives, so that all widths compare alike.
Bytes ToBytes(std::span<const uint8_t> bytes) {
  return {bytes.begin(), bytes.end()};
}

TEST(EncodeUtil, PutsTheMostSignificantByteFirstWhenAsked) {
  EXPECT_EQ(ToBytes(EncodeUtil::IntToByteAry(1, true)), FromHex("00 00 00 01"));
  EXPECT_EQ(ToBytes(EncodeUtil::IntToByteAry(1, false)), FromHex("01 00 00 00"));
  EXPECT_EQ(ToBytes(EncodeUtil::ShortToByteAry(-2, true)), FromHex("FF FE"));
  EXPECT_EQ(ToBytes(EncodeUtil::FloatToByteAry(1, true)), FromHex("3F 80 00 00"));
  EXPECT_EQ(ToBytes(EncodeUtil::DoubleToByteAry(1, true)), FromHex("3F F0 00 00 00 00 00 00"));
  EXPECT_EQ(ToBytes(EncodeUtil::LongToByteAry(-2, true)), FromHex("FF FF FF FF FF FF FF FE"));
}

TEST(EncodeUtil, TurnsAnArrayOfExactlyTheWidthAround) {
  Bytes exact = FromHex("FF FF FF FE");
  // Reading an array of exactly four bytes this way reverses it in place, so a second read of it
  // would give another number.
  EXPECT_EQ(EncodeUtil::ByteAryToInt(exact, true), -2);
  EXPECT_EQ(exact, FromHex("FE FF FF FF"));
  Bytes longer = FromHex("00 00 01 00 AA BB");
  // Only the first four bytes count, 1 * 256, and the longer array stays as it was.
  EXPECT_EQ(EncodeUtil::ByteAryToInt(longer, true), 256);
  EXPECT_EQ(longer, FromHex("00 00 01 00 AA BB"));
  // A new array is needed, as the first one now holds its bytes in reverse.
  Bytes unsignedOne = FromHex("FF FF FF FE");
  EXPECT_EQ(EncodeUtil::ByteAryToUInt(unsignedOne, true), 4294967294u);
}

TEST(EncodeUtil, RefusesArraysThatAreTooShort) {
  Bytes three(3);
  EXPECT_THROW(EncodeUtil::ByteAryToInt(three, true), ArgumentException);
  EXPECT_THROW(EncodeUtil::IntToByteAry(1, three, true), ArgumentException);
}

}  // namespace
}  // namespace velmo::loom
