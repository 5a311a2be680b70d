/*
 * Checks the helpers that cut, stretch and repeat sprites. The pictures are one pixel high, so Row
 * can give the whole result as a line of letters; it also clears the screen, so each call shows
 * only what was drawn since the last.
 */
#include "game/util/lib.h"
#include "tests/game/state/drawing/drawing_fixture.h"

namespace game {
namespace {

class SpritesTest : public DrawingTest {
 protected:
  void SetUp() override {
    Resize(12, 1);
    Animate(common_, kStrip, MakeImage("rgb#\n"), {{{0, 0, 4, 1}}});
    // Two layers of one frame: the first is the empty track and the second the filling. The wide
    // picture below has one layer with three frames instead.
    Animate(common_, kBar, MakeImage("####rrgg\n"), {{{0, 0, 4, 1}}, {{4, 0, 4, 1}}});
    Animate(common_, kWide, MakeImage("rrg#bb\n"), {{{0, 0, 2, 1}, {2, 0, 2, 1}, {4, 0, 2, 1}}});
    Animate(common_, kNothing, MakeImage("r\n"), {{{}, {}, {}}});
  }
  std::string Row() {
    const std::string row = ReadScreen().ToText();
    Clear();
    return row.substr(0, row.size() - 1);
  }

  enum { kStrip, kBar, kWide, kNothing };
  ResourceManager& common_ = *app.resCom_;
};

TEST_F(SpritesTest, AFrameIsCutBelowItsOwnSizeAndStretchedAbove) {
  Seb& strip = *common_.seb[kStrip];
  // 500 in a thousand keeps the first two of four columns and does not squeeze all four.
  EXPECT_EQ(AppData::DrawSeb(g(), 1, 0, strip, common_.img, 0, 500, 1000), Rect(1, 0, 2, 1));
  EXPECT_EQ(Row(), ".rg.........");
  AppData::DrawSeb(g(), 1, 0, strip, common_.img, 0, 1000, 1000, 8, -1);
  EXPECT_EQ(Row(), ".rrggbb##...");
  EXPECT_EQ(AppData::MeasureSeb(1, 2, strip, 0, 1000, 0), Rect(1, 2, 0, 0));
}

TEST_F(SpritesTest, AScrolledStripCoversItsWidthFromZero) {
  for (const auto& [x, row] :
       std::map<int, std::string>{{-1, "gb#rgb#rgb#."}, {1, "#rgb#rgb#..."}, {8, "rgb#rgb#...."}}) {
    // The start wraps by the strip's width of 4: 1 becomes -3, so that column 0 is covered, and 8
    // becomes 0. Whole pieces are drawn, so the row may run past the width of 8.
    AppData::DrawRepeat(g(), common_, kStrip, 0, x, 0, -1, 8);
    EXPECT_EQ(Row(), row) << x;
  }
}

TEST_F(SpritesTest, ABarIsCutToItsRatio) {
  for (const auto& [ratio, row] : std::map<int, std::string>{
           {-20, "####........"}, {75, "rrg#........"}, {150, "rrgg........"}}) {
    AppData::DrawMater(g(), kBar, 0, 0, ratio);
    EXPECT_EQ(Row(), row) << ratio;
  }
  // The bar is stretched to 8 first and then filled to 75 percent, which is 6 columns.
  AppData::DrawScaleMater(g(), kBar, 0, 0, 75, 8);
  EXPECT_EQ(Row(), "rrrrgg##....");
  // The same three columns of the filling move to the right end; they are not mirrored.
  Lib::DrawMaterReverse(g(), kBar, 0, 0, 75);
  EXPECT_EQ(Row(), "#rrg........");
}

TEST_F(SpritesTest, AWidePictureRepeatsItsMiddleBetweenItsCaps) {
  // From 1 to 9 the caps take 4 columns and the middle gets 5, two pieces and a half.
  Lib::DrawWide(g(), common_, kWide, 10, 0, 9, Graphics::ANCHOR_RIGHT);
  EXPECT_EQ(Row(), ".rrg#g#gbb..");
  // Too narrow for its caps, it still gets both, without a middle.
  Lib::DrawWide(g(), common_, kWide, 0, 0, 1);
  EXPECT_EQ(Row(), "rrbb........");
}

TEST_F(SpritesTest, PiecesWithoutSizeAreSkipped) {
  // These frames are 0 wide. A loop that moved on by that width would never end, so coming back at
  // all is part of the test.
  AppData::DrawRepeat(g(), common_, kNothing, 0, 3, 0);
  AppData::DrawLong(g(), common_, kNothing, 0, -1, 0, 0, 10);
  AppData::DrawMater(g(), kNothing, 0, 0, 50);
  Lib::DrawWide(g(), common_, kNothing, 0, 0, 10);
  Lib::DrawMoveBack(g(), 0, 0, 10, 1, common_, kNothing, 0, 1, 1);
  AppData::DrawMeter(g(), 0, 5, 1, 2, 5, false, 0);
  EXPECT_EQ(Row(), "............");
}

}  // namespace
}  // namespace game
