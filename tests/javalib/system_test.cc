/*
 * Checks small helpers: copying within arrays, making nested arrays, random numbers and locales.
 * They are independent of each other, except that the fixed seed is shared by all generators made
 * without one.
 */
#include <gtest/gtest.h>

#include <array>

#include "javalib/jlocale.h"
#include "javalib/jrandom.h"
#include "javalib/jsystem.h"
#include "javalib/jtool.h"

namespace velmo::loom {
namespace {

TEST(SystemTest, CopiesInsideOneArrayInBothDirections) {
  std::array<int, 5> numbers{1, 2, 3, 4, 5};
  // Source and target overlap. A plain copy from front to back would spread the first 1 over the
  // whole array.
  JSystem::Arraycopy(numbers, 0, numbers, 1, 4);
  EXPECT_EQ(numbers, (std::array<int, 5>{1, 1, 2, 3, 4}));
  JSystem::Arraycopy(numbers, 1, numbers, 0, 4);
  EXPECT_EQ(numbers, (std::array<int, 5>{1, 2, 3, 4, 4}));
  EXPECT_THROW(JSystem::Arraycopy(numbers, 2, numbers, 0, 4), OutOfRangeException);
  EXPECT_THROW(JSystem::Arraycopy(numbers, 0, numbers, 0, -1), OutOfRangeException);
}

TEST(SystemTest, MakesArraysOfArrays) {
  using Grid = std::vector<std::vector<int>>;
  EXPECT_EQ(JTool::MakeArray<Grid>(std::array{2, 3}), (Grid{{0, 0, 0}, {0, 0, 0}}));
  // With one size given, the inner arrays stay empty.
  EXPECT_EQ(JTool::MakeArray<Grid>(std::array{2}), (Grid{{}, {}}));
  EXPECT_THROW(JTool::MakeArray<Grid>(std::array{2, -1}), OutOfRangeException);
}

TEST(SystemTest, ChanceRepeatsWithItsSeed) {
  // Takes the generator by value, so each roll uses up a copy.
  const auto roll = [](JRandom random) { return std::array{random.NextInt(), random.NextInt(7)}; };
  const auto first = roll(JRandom(5));
  // Two seeds that differ by 2 to the 32nd give the same numbers, as just the lower 32 bits count.
  EXPECT_EQ(roll(JRandom(5 + (int64_t{1} << 32))), first);
  EXPECT_NE(roll(JRandom(6)), first);
  JRandom::FixSeed();
  EXPECT_EQ(roll(JRandom()), roll(JRandom(12345)));
  // Must be switched off again, or later generators would all repeat.
  JRandom::FixSeed(false);

  JRandom random(1);
  for (int i = 0; i < 1000; ++i) {
    // The sign of the limit is ignored, so -10 gives 0 to 9.
    const int number = random.NextInt(-10);
    ASSERT_TRUE(number >= 0 && number < 10);
  }
}

TEST(SystemTest, LocalesCompareByTheirParts) {
  EXPECT_EQ(JLocale::CHINA, JLocale::PRC);
  EXPECT_FALSE(JLocale::CHINA == JLocale::TAIWAN);
  EXPECT_EQ(JLocale::US.ToString(), u"en-US");
  EXPECT_EQ(JLocale::KOREAN.ToString(), u"ko");
}

}  // namespace
}  // namespace velmo::loom
