/*
 * Checks joining and splitting of integer halves, and testing, setting and clearing of flags.
 */
#include "framework/io/codecs/bit_util.h"

#include <gtest/gtest.h>

namespace velmo::loom {
namespace {

TEST(BitUtil, JoinsHalvesWithoutTheSignOfTheLowOne) {
  // 128 * 256 + 1 is 0x8001, which is -32767 as a signed 16-bit number.
  EXPECT_EQ(BitUtil::Join(uint8_t{128}, uint8_t{1}), -32767);
  EXPECT_EQ(BitUtil::Join(int8_t{-1}, int8_t{-1}), -1);
  // The low half counts as 0xFFFF; extending its sign would overwrite the high half.
  EXPECT_EQ(BitUtil::Join(int16_t{1}, int16_t{-1}), 0x1FFFF);
  EXPECT_EQ(BitUtil::Join(1, -1), 0x1FFFFFFFF);
  EXPECT_EQ(BitUtil::Split(-0x10000 + 2), (std::array<int16_t, 2>{-1, 2}));
}

TEST(BitUtil, ChangesFlagsInTheTypeOfTheValue) {
  EXPECT_TRUE(BitUtil::Check(0b0100, 0b0110));
  EXPECT_FALSE(BitUtil::Check(0b1001, 0b0110));
  EXPECT_EQ(BitUtil::Off(int64_t{-1}, int64_t{1}), -2);
  EXPECT_EQ(BitUtil::On(int16_t{0x4000}, int16_t{1}), 0x4001);
}

}  // namespace
}  // namespace velmo::loom
