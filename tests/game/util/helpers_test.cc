/*
 * Pins the results of the arithmetic, array, geometry and isometric helpers at the edges of their
 * input: crossed bounds, zero divisors, empty lists, ties and negative coordinates. The calls are
 * static and take literal values, so the tests do not depend on each other or on their order.
 */
#include <gmock/gmock.h>

#include "game/util/arithmetic.h"
#include "game/util/arrays.h"
#include "game/util/geometry.h"
#include "game/util/isometric.h"
#include "javalib/exceptions.h"

namespace game {
namespace {

using namespace testing;

TEST(ArithmeticTest, BoundsAndRatiosHoldAtTheirEdges) {
  // The bounds are crossed here, and the first of them wins.
  EXPECT_EQ(Arithmetic::Clamp(5, 10, 0), 10);
  // No entries still make one page, eleven entries at ten a page make two, and a page size of zero
  // gives one.
  EXPECT_THAT((std::array{Arithmetic::GetPageMax(0, 10), Arithmetic::GetPageMax(10, 10),
                          Arithmetic::GetPageMax(11, 10), Arithmetic::GetPageMax(5, 0)}),
              ElementsAre(1, 1, 2, 1));
  // Ratios are percentages held between 0 and 100, and a whole of zero gives 0. The last pair
  // needs 64-bit arithmetic.
  EXPECT_THAT(
      (std::array{Arithmetic::GetRatio(5, 0), Arithmetic::GetRatio(150, 100),
                  Arithmetic::GetRatio(-1, 100), Arithmetic::GetRatio(1LL << 40, 1LL << 42)}),
      ElementsAre(0, 100, 0, 25));
  EXPECT_EQ(Arithmetic::RoundFloat(-2.5f), -3);
  EXPECT_EQ(Arithmetic::Easing2(0, 10, 20, 10, 0), 10);
  EXPECT_EQ(Arithmetic::Easing2(0, 10, 20, 20, 0), 0);
}

TEST(ArithmeticTest, DigitsAreCountedAndGrouped) {
  // The width counts digits without the sign or the commas. INT64_MIN has no positive counterpart,
  // so it cannot simply be negated first.
  const std::vector<std::tuple<int64_t, int, std::u16string>> cases{
      {0, 1, u"0"},
      {999, 3, u"999"},
      {-100, 3, u"-100"},
      {-1000, 4, u"-1,000"},
      {INT64_MIN, 19, u"-9,223,372,036,854,775,808"}};
  for (const auto& [number, digits, text] : cases) {
    EXPECT_EQ(Arithmetic::GetNumWidth(number), digits);
    EXPECT_EQ(Arithmetic::CommaSeparate(number), text);
  }
}

TEST(ArraysTest, TheFirstOfEqualExtremesCounts) {
  constexpr std::array kList{3, -7, 7, -7, 1};
  // Both -7 and 7 have the largest absolute value; the first one found is returned with its sign.
  // For an empty list an index can be -1, but a value has no such answer and throws.
  EXPECT_EQ(Arrays::GetMinIndex(kList), 1);
  EXPECT_EQ(Arrays::GetMaxAbsValue(kList), -7);
  EXPECT_EQ(Arrays::GetMaxIndex({}), -1);
  EXPECT_THROW(Arrays::GetMaxValue({}), OutOfRangeException);
}

TEST(ArraysTest, ListsComeFromTextsAndBlocks) {
  // The comma separates numbers, & the rows and @ the blocks of rows.
  EXPECT_EQ(Arrays::GetInt3Array(u"1, 2&3@-4"),
            (std::vector<std::vector<std::vector<int>>>{{{1, 2}, {3}}, {{-4}}}));
  const std::vector<uint8_t> block = Arrays::IntToByteArray(std::array{1, -1});
  // The block starts with the count as four bytes, highest first. Reading takes the wanted length
  // from the caller, so it pads with zeros or cuts off.
  EXPECT_THAT(block, ElementsAreArray({0, 0, 0, 2, 0, 0, 0, 1, 255, 255, 255, 255}));
  EXPECT_THAT(Arrays::SbyteArrayToInt(block, 3), ElementsAre(1, -1, 0));
  EXPECT_THAT(Arrays::SbyteArrayToInt(block, 1), ElementsAre(1));
  EXPECT_THROW(Arrays::SbyteArrayToInt(std::array<uint8_t, 4>{0x7F}), Exception);
}

TEST(GeometryTest, RectanglesAreDividedCutAndJoined) {
  // Two gaps of 4 leave 92 for three parts, 30 each after rounding down, so part 1 starts at 30 +
  // 4 = 34 and ends at 64.
  EXPECT_EQ(Geometry::GetEvenlyDivisionArea(0, 100, 4, 1, 3), (Geometry::Extent{34, 64}));
  // The rectangles do not overlap sideways, so the width is held at 0 instead of becoming -10.
  EXPECT_EQ(Geometry::GetContainRect({0, 0, 10, 10}, {20, 5, 10, 10}), Rect(20, 5, 0, 5));
  EXPECT_EQ(Geometry::CompositeRect({0, 0, 10, 10}, {20, -5, 10, 10}), Rect(0, -5, 30, 15));
}

TEST(GeometryTest, ANotchLiesOutsideItsPolygon) {
  // The corner at 5, 4 cuts a notch up from the lower edge: 5, 8 lies within the outer square but
  // below that corner.
  constexpr std::array<Pixel, 5> kNotched{{{0, 0}, {10, 0}, {10, 10}, {5, 4}, {0, 10}}};
  EXPECT_TRUE(Geometry::CheckPointInPolygon(1, 6, kNotched));
  EXPECT_FALSE(Geometry::CheckPointInPolygon(5, 8, kNotched));
  EXPECT_FALSE(Geometry::CheckPointInPolygon(-1, 2, kNotched));
}

TEST(IsometricTest, WalksTurnWhereTheGridsAxesCross) {
  // A cell is 60 by 30 pixels: (3 - 1) * 30 + 30 = 90 and (3 + 1) * 15 + 15 = 75.
  EXPECT_EQ(Isometric::GetCellCenter(3, 1), (Pixel{90, 75}));
  EXPECT_EQ(Isometric::GetCellCenter(0, 0, 3, 1), (Pixel{34, 19}));
  EXPECT_THAT(Isometric::GetCrossPoint(0, 0, 2, 1), ElementsAre(Pixel{2, 1}, Pixel{0, 0}));
  EXPECT_THAT(Isometric::GetCrossPoint(0, 0, 0, 30), ElementsAre(Pixel{30, 15}, Pixel{-30, 15}));
  EXPECT_EQ(Isometric::GetCrossPoint(-3, 0, -7, -9, true), (Pixel{-13, -5}));  // cut towards zero
  EXPECT_EQ(Isometric::RotateCellPoint(10, 5, 1), (Pixel{48, 5}));
}

}  // namespace
}  // namespace game
