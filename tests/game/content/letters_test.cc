/*
 * Checks which size of letters a Font picks for a line height, and that a saved picture shows
 * letters made of whole, evenly enlarged dots.
 */
#include <gmock/gmock.h>

#include "framework/graphics/text/font.h"
#include "host/files/files.h"
#include "host/files/picture.h"
#include "tests/game/support/played_island.h"

namespace game {
namespace {

/// Whether squares of that many pixels, counted from the corner, have one colour each.
bool HasDots(const host::Picture& picture, int size, int left, int top, int width, int height) {
  const auto at = [&](int x, int y) {
    return picture.pixels[static_cast<size_t>(y * picture.width + x)];
  };
  for (int y = 0; y < height; ++y) {
    for (int x = 0; x < width; ++x) {
      // Each pixel is compared with the first one of its square. With a size of 3, x = 5 is
      // compared with x = 3, because 5 % 3 = 2.
      if (at(left + x, top + y) != at(left + x - x % size, top + y - y % size)) return false;
    }
  }
  return true;
}

TEST(LettersTest, ALineHasTheTallestThatItHolds) {
  const SubScreenGame game;
  // Line height and the expected size of the letters. The two often differ: 18 gets letters of 12,
  // and 6 gets letters of 7.
  const std::pair<int, int> sizes[] = {{6, 7},   {7, 8},   {8, 8},   {9, 10},  {10, 10}, {11, 12},
                                       {12, 12}, {18, 12}, {19, 20}, {24, 24}, {30, 30}, {36, 36}};
  for (const auto& [height, dots] : sizes) {
    Font font;
    font.SetHeight(height);
    EXPECT_EQ(font.GetLetters().size, dots) << height;
    font.SetUseFontTexture(true);
    EXPECT_EQ(font.GetLetters().size, height) << "the device has letters of every size";
  }
}

TEST(LettersTest, TheirDotsAreThoseOfThePictures) {
  for (const char* locale : {"en_GB", "ja_JP"}) {
    SubScreenGame game({.locale = locale});
    game.Open(SubForm::MakeNoMymenu(u"Go on?"));
    const std::string file = game.DataFolder() + "/question.png";
    game.SavePicture(file);
    const auto picture = host::DecodePicture(*host::ReadFile(file));
    ASSERT_TRUE(picture);
    constexpr int kDot = 3, kWidth = 300, kHeight = 240;
    int grids = 0;
    // The grid may start at any of nine offsets; place 5, for instance, is 2 to the right and 1
    // down.
    for (int place = 0; place < kDot * kDot; ++place) {
      grids += HasDots(*picture, kDot, 490 + place % kDot, 240 + place / kDot, kWidth, kHeight);
    }
    // Exactly one offset must fit. An area of a single colour would fit all nine and prove
    // nothing, and smoothed letters would fit none.
    EXPECT_EQ(grids, 1) << locale;
  }
}

}  // namespace
}  // namespace game
