/*
 * Draws fills through clip rectangles and figure clips and compares the resulting pixels with
 * pictures in text, one letter to a pixel. The fills mostly cover far more than the clip, so the
 * picture shows the clip itself. The same figure is drawn on the screen, into an image and in GL
 * mode, and has to come out alike.
 */
#include "framework/resources/image/image.h"
#include "framework/util/log.h"
#include "tests/framework/graphics/picture_test.h"

namespace velmo::loom {
namespace {

class GraphicsClipTest : public PictureTest {
 protected:
  static void Fill(Graphics& g, int color) { g.FillRect(0, 0, kWidth, kHeight, color); }
};

TEST_F(GraphicsClipTest, ClipsNarrowEachOtherAndComeBack) {
  screen_->SetClip(1, 1, 8, 6);
  // The two rectangles meet in columns 4 to 8 and rows 1 to 3. Popping brings back the first
  // alone, and the next clip narrows that one.
  screen_->ClipRect(4, 0, 20, 4, true);
  Fill(*screen_, Graphics::RED);
  screen_->PopClip();
  screen_->ClipRect(1, 5, 3, 1, true);
  Fill(*screen_, Graphics::LIME);
  screen_->ClipRect(20, 0, 5, 5, true);  // nothing is left
  Fill(*screen_, Graphics::WHITE);
  ExpectPicture(R"(
............
....rrrrr...
....rrrrr...
....rrrrr...
............
.ggg........
............
............
)");
}

TEST_F(GraphicsClipTest, ClipsFollowOriginScaleAndRenderRectangle) {
  screen_->SetRenderRect(2, 2, 8, 6);
  Fill(*screen_, Graphics::BLUE);
  screen_->Scale(200);
  screen_->SetOrigin(1, 0);
  // The clip is given in scaled units but reported in pixels: x is 2 + (1 + 0) * 2 = 4, y is 2 + 1
  // * 2 = 4, and the size doubles to 4 x 2.
  screen_->SetClip(0, 1, 2, 1);
  EXPECT_THAT(screen_->GetClip(), testing::ElementsAre(4, 4, 4, 2));
  Fill(*screen_, Graphics::RED);
  ExpectPicture(R"(
............
............
..bbbbbbbb..
..bbbbbbbb..
..bbrrrrbb..
..bbrrrrbb..
..bbbbbbbb..
..bbbbbbbb..
)");
}

TEST_F(GraphicsClipTest, ClippingCanBeSwitchedOff) {
  screen_->SetClip(0, 0, 2, 2);
  screen_->PushClipEnable(false);
  screen_->FillRect(4, 0, 2, 1, Graphics::RED);
  screen_->PopClipEnable();
  screen_->FillRect(0, 0, 4, 1, Graphics::LIME);
  EXPECT_EQ(ReadScreen().At(4, 0), (host::Rgba{255, 0, 0, 255}));
  EXPECT_EQ(ReadScreen().At(1, 0), (host::Rgba{0, 255, 0, 255}));
  EXPECT_EQ(ReadScreen().At(2, 0), (host::Rgba{0, 0, 0, 255}));
}

constexpr const char* kFigure = R"(
............
.rrrr.......
.r..r.rrr...
.r..r.rrr...
.rrrr.......
............
............
............
)";

// Fills between begin and end shape the clip instead of showing a colour; with the mode set to
// false they cut out of it. Only the red fill after the end is seen, and clearing the figure lets
// later drawing go free of it.
void FillFigure(Graphics& g) {
  g.SetFigureClipBegin(true);
  g.FillRect(1, 1, 4, 4);
  g.FillRect(6, 2, 3, 2);
  g.SetFigureClipMode(false);
  g.FillRect(2, 2, 2, 2);
  g.SetFigureClipEnd();
  g.FillRect(0, 0, 12, 8, Graphics::RED);
  g.ClearFigureClip();
}

TEST_F(GraphicsClipTest, FiguresClipAndCutOut) {
  FillFigure(*screen_);
  ExpectPicture(kFigure);
}

TEST_F(GraphicsClipTest, TheClipRectangleMayBelongToTheFigure) {
  screen_->SetClip(0, 0, 3, 3);
  screen_->SetFigureClipBegin(false);
  // This square lies outside the clip rectangle and still turns red, so the rectangle does not
  // bound the figure. Once the figure is cleared, the lime fill is held to the 3 x 3 pixels again.
  screen_->FillRect(5, 5, 2, 2);
  screen_->SetFigureClipEnd();
  Fill(*screen_, Graphics::RED);
  screen_->ClearFigureClip();
  Fill(*screen_, Graphics::LIME);
  ExpectPicture(R"(
ggg.........
ggg.........
ggg.........
............
............
.....rr.....
.....rr.....
............
)");
}

TEST_F(GraphicsClipTest, ImagesAreClippedLikeTheScreen) {
  const auto image =
      Image::CreateImage(kWidth, kHeight, Image::Format::RGB24, Image::Filter::Default);
  Graphics g(image);
  // Graphics on an image start with clipping off, so it has to be switched on before the figure.
  EXPECT_FALSE(g.IsClipEnable());
  g.SetClipEnable(true);
  FillFigure(g);
  Compare(Read(*image), Picture::FromText(kFigure));
  g.SetClip(6, 5, 2, 2);
  Fill(g, Graphics::BLUE);
  // SetClip replaces the clip rather than narrowing it: this rectangle doesn't overlap the last
  // one, yet lime appears.
  g.SetClip(9, 5, 2, 2);
  Fill(g, Graphics::LIME);
  g.SetClipEnable(false);
  g.FillRect(0, 7, 12, 1, Graphics::WHITE);
  Compare(Read(*image), Picture::FromText(R"(
............
.rrrr.......
.r..r.rrr...
.r..r.rrr...
.rrrr.......
......bb.gg.
......bb.gg.
############
)"));
}

TEST_F(GraphicsClipTest, GLModeGathersAndClipsAlike) {
  screen_->BeginGLRender(true);
  FillFigure(*screen_);
  screen_->EndGLRender(false);
  ExpectPicture(kFigure);
}

}  // namespace
}  // namespace velmo::loom
