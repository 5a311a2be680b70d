/*
 * Builds tiny animations from raw bytes, draws them on a small screen and compares the result with
 * pictures written as text, where a letter is a pixel and a dot the black background. Make writes
 * one key for each frame and ties the animation to the fixture's archive_, whose image 0 holds the
 * pixels that drawing looks up.
 */
#include <gtest/gtest.h>

#include "framework/resources/image/render_contents.h"
#include "framework/resources/resource_manager.h"
#include "framework/resources/seb/seb.h"
#include "tests/framework/graphics/picture_test.h"
#include "tests/framework/resources/contents.h"

namespace velmo::loom {
namespace {

/// Frames of one layer that show rectangles of a small picture.
class SebDrawTest : public PictureTest {
 protected:
  struct Part {
    int x, y, u, v, w, h;
  };

  std::unique_ptr<Seb> Make(std::string_view picture, std::initializer_list<Part> frames) {
    Bytes data{0xFF};
    AppendShorts(data, {1, static_cast<int>(frames.size()), static_cast<int>(frames.size())});
    int frame = 0;
    for (const Part& part : frames) {
      AppendShorts(data, {frame++, 0, part.x, part.y});
      data.push_back(0);
      AppendShorts(data, {part.u, part.v, part.w, part.h});
      data.push_back(0);
    }
    // The animation is given the address of archive_, which must therefore outlive it. Another
    // call of Make swaps the picture for animations made earlier too.
    archive_.img = {MakeImage(picture)};
    auto seb = std::make_unique<Seb>(data);
    seb->SetResource(&archive_);
    return seb;
  }

  ResourceManager archive_;
};

constexpr std::string_view kFourColours = R"(
rg
b#
)";

TEST_F(SebDrawTest, FramesWrapAndMayBeMirrored) {
  const auto seb = Make(kFourColours, {{0, 0, 0, 0, 1, 1}, {0, 0, 0, 0, 2, 2}});
  Resize(6, 2);
  // Frame 7 of two wraps to 7 % 2 = 1. Adding 10000 mirrors a frame: x 0 with width 2 becomes -2,
  // so the second drawing, at 5, covers columns 3 and 4.
  seb->Draw(*screen_, 0, 0, 7, -1);
  seb->Draw(*screen_, 5, 0, 10001, -1);
  ExpectPicture(R"(
rg.gr.
b#.#b.
)");
}

TEST_F(SebDrawTest, AnAnchorPlacesTheFramesRectangle) {
  const auto seb = Make(kFourColours, {{-9, 30, 0, 0, 2, 2}});
  Resize(4, 4);
  // The frame's own offset of -9, 30 plays no part: its 2 by 2 rectangle ends at 4, 4 and so
  // covers columns and rows 2 and 3.
  seb->DrawAnchor(*screen_, 4, 4, 0, Graphics::ANCHOR_RIGHT | Graphics::ANCHOR_BOTTOM);
  ExpectPicture(R"(
....
....
..rg
..b#
)");
}

TEST_F(SebDrawTest, TilesAreCutAtTheEdge) {
  const auto seb = Make(kFourColours, {{0, 0, 0, 0, 2, 2}});
  Resize(6, 4);
  seb->DrawRepeat(*screen_, 0, 0, 5, 3, 0);
  ExpectPicture(R"(
rgrgr.
b#b#b.
rgrgr.
......
)");
}

TEST_F(SebDrawTest, EachWrapModeCoversAnExtentInItsOwnWay) {
  const auto seb = Make("rg\n", {{0, 0, 0, 0, 2, 1}});
  const std::vector<std::pair<Seb::WrapModes, std::string_view>> cases{
      {Seb::WrapModes::Repeat, "rgrgr."},
      {Seb::WrapModes::Clamp, "rgggg."},
  };
  Resize(6, 1);
  for (const auto& [mode, row] : cases) {
    Clear();
    // Repeat starts the picture again after its 2 columns, while Clamp carries on with the last
    // one.
    seb->DrawRect(*screen_, 0, 0, 5.0f, 1.0f, 0, mode, Seb::WrapModes::Repeat);
    ExpectPicture(std::string(row) + "\n");
  }
  Clear();
  // Under Ratio the extents are percentages: 200 of width 2 gives four columns, 100 of height 1
  // gives one row.
  seb->DrawRect(*screen_, 0, 0, 200.0f, 100.0f, 0, Seb::WrapModes::Ratio, Seb::WrapModes::Ratio);
  ExpectPicture("rrgg..\n");
}

TEST_F(SebDrawTest, ThreePartsKeepTheirEndsAndRepeatTheMiddle) {
  const auto seb = Make("rgb\n", {{0, 0, 0, 0, 1, 1}, {0, 0, 1, 0, 1, 1}, {0, 0, 2, 0, 1, 1}});
  Resize(7, 1);
  // The ends take one column each, which leaves 5 - 1 - 1 = 3 for the middle. With an extent of 0,
  // as below, both ends are still drawn.
  seb->DrawHorizontal(*screen_, 1, 0, 5, 0);
  ExpectPicture(".rgggb.\n");
  Clear();
  seb->DrawHorizontal(*screen_, 1, 0, 0, 0);
  ExpectPicture(".rb....\n");
}

TEST_F(SebDrawTest, AnAnimationWithoutFramesDrawsNothing) {
  Seb nothing;
  nothing.Draw(*screen_, 0, 0);
  nothing.Draw(*screen_, 0, 0, 3, -1);
  nothing.DrawRectLayer(*screen_, 0, 0, 5, 5, 0, 0);
  nothing.DrawHorizontal(*screen_, 0, 0, 5, 0);
  nothing.Frame();
  Compare(ReadScreen(), Picture::Of(kWidth, kHeight, [](int, int) {
            return host::Rgba{0, 0, 0, 255};
          }));
}

TEST_F(SebDrawTest, ASourceLargerThanItsImageRepeatsIt) {
  Resize(5, 2);
  // Four columns from source x 1 run past a picture of two, so they wrap: 1, 0, 1, 0.
  screen_->DrawImageRepeat(MakeImage(kFourColours), 0, 0, 1, 0, 4, 2);
  Compare(ReadScreen(), Picture::FromText("grgr.\n#b#b.\n"));
}

TEST_F(SebDrawTest, WhatStandsLowerCoversWhatStandsHigherUnlessADepthMarkLiftsIt) {
  archive_.img = {MakeImage("rg\nrg\nrg\n")};
  Bytes marked;  // in the older form: a depth mark, and a green post behind it
  AppendShorts(marked, {2, 1, 1, 0, 0, Sprite::TEXID_HIDERECT, 0, 0, 1, 5, 0, 0, 0, 0});
  AppendShorts(marked, {1, 0, 0, 0, 1, 0, 1, 3, 0, -3, 0, 0});
  Seb lifted(marked), red(MakeSeb(2, 0, 0, -3, 1, 3));
  Bytes plain;
  AppendShorts(plain, {1, 1, 1, 0, 0, 0, 1, 0, 1, 3, 0, -3, 0, 0});
  Seb green(plain);
  for (Seb* seb : {&lifted, &red, &green}) seb->SetResource(&archive_);

  Resize(3, 4);
  // The first two columns draw red and green in opposite order with the same result, since red
  // stands at 4 and green at 3. In the last column the mark's lower edge, 3 + 5 = 8, lies beyond
  // red's 4, so the green post behind the mark covers red.
  screen_->BeginGLRender(false);
  red.Render(*screen_, 0, 4, 0);
  green.Render(*screen_, 0, 3, 0);
  green.Render(*screen_, 1, 3, 0);
  red.Render(*screen_, 1, 4, 0);
  lifted.Render(*screen_, 2, 3, 0);
  red.Render(*screen_, 2, 4, 0);
  screen_->EndGLRender(true);
  Compare(ReadScreen(), Picture::FromText("ggg\nrrg\nrrg\nrrr\n"));
}

}  // namespace
}  // namespace velmo::loom
