/*
 * Checks the compressor against fixed packed bytes, by round trips over many lengths and
 * distributions, and with damaged input. Packed data begin with four bytes, most significant
 * first, that give the number of bits that follow; the tree and the codes share those bits.
 */
#include "framework/io/codecs/compressor.h"

#include <gtest/gtest.h>

#include <random>

#include "javalib/exceptions.h"
#include "tests/framework/io/bytes.h"

namespace velmo::loom {
namespace {

TEST(Compressor, WritesTheBytesThatStoredCodesHave) {
  const struct {
    const char* data;
    const char* packed;
  } cases[] = {
      {"", ""},
      {"a", "00 00 00 15 86 19 06"},
      {"aaaa", "00 00 00 18 86 19 06"},
      {"abc", "00 00 00 24 86 71 4C 31 07"},
      // Most of these bytes are equally frequent, so their order decides.
      {"nine boats left the harbour",
       "000000FC184633B299463ACBC03AE7941304D114E39B6ECFDFDD83629949D5B883DC0B09"},
  };
  for (const auto& [data, packed] : cases) {
    // Both directions are compared with fixed bytes, because a round trip alone would still pass
    // if the format changed on both sides.
    EXPECT_EQ(Compressor::Compress(FromText(data)), FromHex(packed)) << data;
    EXPECT_EQ(Compressor::Expand(FromHex(packed)), FromText(data)) << packed;
  }
}

TEST(Compressor, GivesBackWhatItPacked) {
  // The fixed seed gives the same data in each run, so a failure can be repeated.
  std::mt19937 random(1);
  for (const int kinds : {1, 2, 3, 40, 256}) {
    for (const size_t length : {1, 2, 63, 64, 65, 5000, 100000}) {
      Bytes data(length);
      // Squaring makes some bytes far more frequent, so that codes grow long.
      for (uint8_t& byte : data) {
        const double share = std::generate_canonical<double, 32>(random);
        // The share stays below 1, so the result stays below kinds and fits a byte even for 256. A
        // share of 0.5 gives 0.125 * 256 = 32.
        byte = static_cast<uint8_t>(share * share * share * kinds);
      }
      ASSERT_EQ(Compressor::Expand(Compressor::Compress(data)), data) << kinds << " " << length;
    }
  }
}

TEST(Compressor, KeepsCodesThatAreLongerThanOneLookUp) {
  // Each byte as frequent as the two before it together: the longest codes there can be.
  Bytes data;
  for (int value = 0, count = 1, next = 1; value < 28; ++value) {
    data.insert(data.end(), static_cast<size_t>(count), static_cast<uint8_t>(value));
    // exchange returns the old count while count takes over next, so the counts run 1, 1, 2, 3, 5
    // and the 28 values fill 832039 bytes.
    next = std::exchange(count, next) + next;
  }
  EXPECT_EQ(Compressor::Expand(Compressor::Compress(data)), data);
}

TEST(Compressor, RefusesDataThatItCannotHaveWritten) {
  // In the second case 0x19 announces 25 bits, but the three bytes after it hold only 24.
  const struct {
    const char* fault;
    const char* packed;
  } cases[] = {
      {"no room for the length", "00 00 15"},
      {"more bits than there are", "00 00 00 19 86 19 06"},
      {"ends inside the tree", "00 00 00 08 86"},
      {"a tree that is one leaf", "00 00 00 10 C3 00"},
      {"forks without end", "00 00 04 00 00 00 00 00 00 00 00 00 00 00 00 00"},
      {"a fork without a right side, and its code", "00 00 00 10 86 FD"},
  };
  for (const auto& [fault, packed] : cases) {
    EXPECT_THROW(Compressor::Expand(FromHex(packed)), InvalidDataException) << fault;
  }
  Bytes zeros(200);
  // Announces 0x400 = 1024 bits. The 196 bytes that follow hold 1568, so the length is in order
  // and the refusal must come from the tree.
  zeros[2] = 4;
  EXPECT_THROW(Compressor::Expand(zeros), InvalidDataException) << "more nodes than bytes need";
}

}  // namespace
}  // namespace velmo::loom
