/*
 * Draws widgets from the pack and measures how wide they come out instead of comparing whole
 * pictures. The fixture loads the pack anew for each test, which matters because the last test
 * leaves the shared resource null.
 */
#include "framework/resources/zuvareza.h"

#include <gtest/gtest.h>

#include "framework/resources/seb/seb.h"
#include "host/files/packaged.h"
#include "tests/framework/graphics/picture_test.h"
#include "tests/support/failures.h"

namespace velmo::loom {
namespace {

constexpr int kSide = 160, kMiddle = kSide / 2;

/// Draws from the pack that the build made.
class ZuvarezaTest : public PictureTest {
 protected:
  ZuvarezaTest() { Zuvareza::LoadResource(); }
  void SetUp() override { Resize(kSide, kSide); }

  /// How far from left to right the widget reaches; 0 when it draws nothing.
  template <typename Draw>
  int WidthOf(Draw draw) {
    Clear();
    draw(*screen_);
    const Picture picture = ReadScreen();
    // On an empty picture these starting values give 0 - 160, which the final max turns into 0.
    // The right edge is one past the last column drawn.
    int left = kSide, right = 0;
    for (int y = 0; y < kSide; ++y) {
      for (int x = 0; x < kSide; ++x) {
        if (picture.At(x, y) == host::Rgba{0, 0, 0, 255}) continue;
        left = std::min(left, x);
        right = std::max(right, x + 1);
      }
    }
    return std::max(right - left, 0);
  }
  int RippleWidth(int frame) {
    return WidthOf([&](Graphics& g) { Zuvareza::DrawTouchEffect(g, kMiddle, kMiddle, frame, 10); });
  }
};

TEST_F(ZuvarezaTest, ThePackHasAllThatTheCodeAsksFor) {
  for (int i = 0; i <= Zuvareza::REVIEW; ++i) {
    EXPECT_GT(Zuvareza::GetSeb(static_cast<Zuvareza::Animation>(i))->GetMaxFrame(), 0) << i;
  }
  EXPECT_EQ(Zuvareza::NewText()->GetMaxFrame(), 16);
  for (const auto& image : Zuvareza::Resource()->img) {
    EXPECT_TRUE(!image || image->IsExpiration());
  }
  EXPECT_GE(Zuvareza::GetImage(Zuvareza::IMG_TOUCH_EFFECT)->GetWidth(), 80);
}

TEST_F(ZuvarezaTest, ATouchRippleGrowsAndFades) {
  const int first = RippleWidth(0);
  EXPECT_GT(first, 40);
  // At frame 5 of 10 the ripple is 5/4 as wide as at first, give or take 3 pixels; at frame 10 it
  // is gone.
  EXPECT_NEAR(RippleWidth(5), first * 5 / 4, 3);
  EXPECT_EQ(RippleWidth(10), 0);
}

TEST_F(ZuvarezaTest, WithoutThePackWidgetsDrawNothing) {
  const auto spinner = [](Graphics& g) {
    Zuvareza::DrawConnectingAnim(g, kMiddle, kMiddle, true);
    Zuvareza::DrawNewText(g, kMiddle, kMiddle, 35, 0.5f);
  };
  // Shows that the widgets do draw with the pack; without this, the 0 expected later would prove
  // nothing.
  EXPECT_GT(WidthOf(spinner), 0);
  const std::string folder = host::Packaged::Folder();
  host::Packaged::SetFolder("/nowhere");
  Zuvareza::LoadResource();
  // The folder is back before anything is drawn, so the checks below also show that drawing does
  // not load the pack again by itself.
  host::Packaged::SetFolder(folder);
  EXPECT_EQ(Zuvareza::Resource(), nullptr);
  EXPECT_EQ(WidthOf(spinner), 0);
  EXPECT_EQ(RippleWidth(0), 0);
  ExpectFailure("pictures are missing");
}

}  // namespace
}  // namespace velmo::loom
