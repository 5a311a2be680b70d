/*
 * Checks the checksum against fixed values and shows that feeding data in pieces gives the same
 * result as one call. The running value starts with the low 32 bits set and is inverted by the
 * same mask at the end.
 */
#include "framework/io/codecs/crc64.h"

#include <gtest/gtest.h>

#include <string_view>

#include "tests/framework/io/bytes.h"

namespace velmo::loom {
namespace {

TEST(CRC64, GivesTheValuesThatSavesAreStoredWith) {
  const struct {
    Bytes data;
    int64_t value;
  } cases[] = {
      {{}, 0},
      {FromText("abc"), 0x359A67D0},
      {FromText("123456789"), 0xC6DD3518},
      {{0x00}, 0xFF000000},
      {{0xFF}, 0xD202EF8D},
      {{0, 0, 0, 0}, 0xFFFFFFFF},
  };
  for (const auto& [data, value] : cases) EXPECT_EQ(CRC64::GetValue(data), value);
}

TEST(CRC64, IsTheSameInOnePieceAndInMany) {
  Bytes data(1000);
  for (size_t i = 0; i < data.size(); ++i) data[i] = static_cast<uint8_t>(i * i >> 3);
  int64_t running = 0xFFFFFFFF;
  for (size_t at = 0, length = 1; at < data.size(); at += length, ++length) {
    // The pieces grow by one byte each; 44 of them cover 990 bytes, and the last is cut from 45 to
    // 10.
    length = std::min(length, data.size() - at);
    running = CRC64::Update(running, std::span(data).subspan(at, length));
  }
  EXPECT_EQ(running ^ 0xFFFFFFFF, CRC64::GetValue(data));
}

}  // namespace
}  // namespace velmo::loom
