/*
 * Checks how a drawing context keeps and converts its state: colours, anchors, scaled rectangles
 * and the stacks that BeginState and EndState guard. Results come back through return values and
 * getters, and in the last test from an image.
 */
#include "framework/resources/image/image.h"
#include "tests/framework/graphics/picture_test.h"

namespace velmo::loom {
namespace {

using testing::ElementsAre;

using GraphicsStateTest = PictureTest;

TEST_F(GraphicsStateTest, ColoursAreHeldToTheirRange) {
  EXPECT_EQ(Graphics::GetColorOfRGB(300, -5, 128), static_cast<int>(0xFFFF0080));
  EXPECT_EQ(Graphics::GetColorOfRGB(1, 2, 3, 999), static_cast<int>(0xFF010203));
  // Half of 255 is 127.5 and is cut to 0x7F. ColorToRgb ignores the alpha of 0 and gives 0xFF.
  EXPECT_EQ(Graphics::ColorToArgb({1, 0.5f, 0, 1}), static_cast<int>(0xFFFF7F00));
  EXPECT_EQ(Graphics::ColorToRgb({1, 0.5f, 0, 0}), static_cast<int>(0xFFFF7F00));
  for (const int color : {static_cast<int>(0x80FF0103), 0x12345678}) {
    EXPECT_EQ(Graphics::ColorToArgb(Graphics::ArgbToColor(color)), color);
  }
}

TEST_F(GraphicsStateTest, AnchorsPlaceABox) {
  const int centred = Graphics::ANCHOR_CENTER | Graphics::ANCHOR_RIGHT | Graphics::ANCHOR_BOTTOM;
  // CENTER wins over RIGHT, and half of 31 is cut to 15, so x is 100 - 15 = 85. BOTTOM takes the
  // whole height: 50 - 21 = 29.
  EXPECT_THAT(Graphics::GetAnchorPosition(100, 50, 31, 21, centred), ElementsAre(85, 29));
  EXPECT_THAT(Graphics::GetAnchorPositionF(100, 50, 31, 21, 2 | 32), ElementsAre(85, 40));
}

TEST_F(GraphicsStateTest, TheRenderRectangleIsScaledAndClips) {
  screen_->Scale(150);
  screen_->SetRenderRect(10, 20, 240, 280);
  EXPECT_THAT(screen_->GetRenderRect(), ElementsAre(15, 30, 360, 420));
  // The point is scaled, then moved by the scaled corner: 15 + 1.5 and 30 + 1.5.
  EXPECT_EQ(screen_->GetTransPoint(1, 1), (host::Vector2{16.5f, 31.5f}));
}

TEST_F(GraphicsStateTest, EndStatePopsWhatWasLeftPushed) {
  screen_->SetClip(1, 1, 4, 4);
  screen_->BeginState();
  for (int i = 0; i < 3; ++i) screen_->PushClip(0, 0, 1, 1);
  screen_->PushOrigin(5, 5, true);
  screen_->PushMatrix();
  screen_->PushFont(20);
  screen_->PushRenderQueue(7);
  screen_->EndState();
  EXPECT_THAT(screen_->GetClip(), ElementsAre(1, 1, 4, 4));
  EXPECT_EQ(screen_->GetOriginX(), 0);
  EXPECT_FALSE(screen_->CheckLocalMatrix());
  EXPECT_EQ(screen_->GetFont().GetHeight(), 12);
  EXPECT_EQ(screen_->GetRenderQueue(), 0);
  screen_->EndState();  // no frame is open, so nothing happens
  screen_->PopOrigin();
  screen_->PopMatrix();
  EXPECT_THAT(screen_->GetClip(), ElementsAre(1, 1, 4, 4));
}

TEST_F(GraphicsStateTest, AScreenInTheMiddleDarkensWhatLiesAround) {
  const std::shared_ptr<Image> image = MakeImage(Picture::Of(8, 8, [](int, int) {
    return host::Rgba{200, 200, 200, 255};
  }));
  Graphics g(image);
  g.Screen(4, 4);
  // The 4 by 4 screen has its origin at (2, 2) of the image but does not clip, so the bar still
  // covers column 6.
  g.FillRect(0, 0, 8, 1, Graphics::RED);
  const Picture picture = Read(*image);
  EXPECT_EQ(picture.At(0, 0), (host::Rgba{100, 100, 100, 255}));
  EXPECT_EQ(picture.At(2, 2), (host::Rgba{255, 0, 0, 255}));
  EXPECT_EQ(picture.At(6, 2), (host::Rgba{255, 0, 0, 255}));
}

}  // namespace
}  // namespace velmo::loom
