/*
 * Checks the filled shapes and the clip arithmetic by reading single pixels. The pictures are only
 * a few pixels in size, so each expected value can be worked out by hand.
 */
#include "game/util/lib.h"
#include "tests/game/state/drawing/drawing_fixture.h"

namespace game {
namespace {

using namespace testing;

class ShapesTest : public DrawingTest {
 protected:
  /// Of a gradation from black to a red of 100, from the top.
  std::vector<int> Reds(int step, int maxRatio, bool reverse) {
    Resize(1, 10);
    Lib::FillGradationRectV(g(), 0, 0, 1, 10, 0, 100 << 16, step, maxRatio, reverse);
    std::vector<int> reds;
    for (const host::Rgba pixel : ReadScreen().pixels) reds.push_back(pixel.r);
    return reds;
  }
};

TEST_F(ShapesTest, AGradationEndsInTheColourOfItsLastBand) {
  // A band takes its colour from its first row: row 4 of 10 gives 40. Rows 8 and 9 cannot fill
  // another band of 4 and keep that 40.
  EXPECT_THAT(Reds(4, 100, false), ElementsAre(0, 0, 0, 0, 40, 40, 40, 40, 40, 40));
  EXPECT_THAT(Reds(4, 100, true), ElementsAre(40, 40, 40, 40, 40, 40, 0, 0, 0, 0));
  // A maxRatio of 50 reaches the full colour at row 5 of 10, and a step of 0 works as bands of one
  // row.
  EXPECT_THAT(Reds(0, 50, false), ElementsAre(0, 20, 40, 60, 80, 100, 100, 100, 100, 100));
  EXPECT_THAT(Reds(2, 0, false), Each(100));
  EXPECT_THAT(Reds(10, 100, false), Each(0));
}

TEST_F(ShapesTest, VeilsAreLeftOutAtTheLowQualityUnlessForced) {
  Resize(2, 1);
  app.save_ = AppData::DefaultGameSave();
  app.GameInt(AppData::SAVEI_QUALITY) = 0;
  Lib::FillAlpha(g(), 0xFF0000, 0, 0, 1, 1, 255);
  Lib::FillAlpha(g(), true, 0xFF0000, 1, 0, 1, 1, 255);
  ExpectPicture(".r\n");
}

TEST_F(ShapesTest, AChequerStaysInsideItsRectangle) {
  Resize(7, 3);
  // The offset of 1 cuts the first cell to one column, so the columns run 1, 2, 2.
  Lib::FillCheck(g(), 1, 0, 5, 3, 0xFF0000, 0x0000FF, 2, {1, 0});
  Lib::FillCheck(g(), 0, 0, 1, 1, 0x00FF00, 0x0000FF, 0);
  ExpectPicture("grbbrr.\n.rbbrr.\n.brrbb.\n");
}

TEST_F(ShapesTest, TheClipIsMeasuredInDrawingUnits) {
  Resize(100, 100);
  g().Scale(200);
  g().SetOrigin(5, 5);
  g().SetClip(10, 10, 20, 20);
  // The scale plays no part: 5 to 15 against 10 to 30 leaves 10 to 15 across, and 15 to 65 leaves
  // 15 to 30 down.
  EXPECT_EQ(Lib::ClipArea(g(), 5, 15, 10, 50), Rect(10, 15, 5, 15));
  // The clip ends at 30, so an area that starts there shares nothing with it.
  EXPECT_FALSE(Lib::ClipArea(g(), 30, 15, 10, 10));
}

}  // namespace
}  // namespace game
