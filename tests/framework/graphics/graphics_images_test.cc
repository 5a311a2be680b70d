/*
 * Draws small images in many ways and compares each pixel with a picture in text or one computed
 * by a function. The cases cover placement and scaling, source parts, flips, image clips, culling,
 * fills, standard resolutions, pictures made of pieces, atlases and sectors. Some also paint into
 * an image while it is being used as a source, or pile up so many shapes that depth alone can't
 * order them. Most draw the same flag from the fixture class below.
 */
#include <cmath>

#include "framework/resources/atlas/image_atlas_manager.h"
#include "framework/resources/image/image.h"
#include "tests/framework/graphics/picture_test.h"

namespace velmo::loom {
namespace {

using host::Rgba;

// No flip leaves this pattern as it is, and a horizontal flip, a vertical flip and a half turn
// each give a different picture.
constexpr const char* kFlag = R"(
rgb#
r##b
)";

class GraphicsImagesTest : public PictureTest {
 protected:
  const std::shared_ptr<Image> flag_ = MakeImage(kFlag);
};

TEST_F(GraphicsImagesTest, AnImageReachesATouchBeyondItsEdgesAtEveryScale) {
  Resize(36, 24);
  const Picture flag = Picture::FromText(kFlag);
  for (const float scale : {100.0f, 150.0f, 300.0f}) {
    SCOPED_TRACE(scale);
    Clear();
    screen_->Scale(scale);
    screen_->DrawImage(flag_, 2, 1);
    Compare(ReadScreen(), Picture::Of(36, 24, [&](int x, int y) {
              const auto texel = [scale](int pixel, float from, float size) {
                // The image is spread over 0.12 units more on each side. At 150 percent, pixel 7
                // has its centre at 5.0 and gets (5 - 1.88) / 4.24 * 4 = 2.94, so it still shows
                // column 2; without the margin it would show column 3.
                const float centre = (static_cast<float>(pixel) + 0.5f) * 100 / scale;
                const float share = (centre - (from - 0.12f)) / (size + 0.24f);
                return static_cast<int>(std::floor(share * size));
              };
              const int u = texel(x, 2, 4), v = texel(y, 1, 2);
              const bool inside = u >= 0 && u < flag.width && v >= 0 && v < flag.height;
              return inside ? flag.At(u, v) : Rgba{0, 0, 0, 255};
            }));
  }
}

TEST_F(GraphicsImagesTest, PartsAreDrawnPlainOrStretched) {
  // The last four numbers pick the source, here 2 x 2 pixels from column 1. In the scaled call the
  // target size comes before the source, so 3 x 1 pixels fill 6 x 4.
  screen_->DrawImage(flag_, 1, 1, 1, 0, 2, 2);
  screen_->DrawScaledImage(flag_, 5, 1, 6, 4, 0, 0, 3, 1);
  ExpectPicture(R"(
............
.gb..rrggbb.
.##..rrggbb.
.....rrggbb.
.....rrggbb.
............
............
............
)");
}

TEST_F(GraphicsImagesTest, FlipsTurnAnImageAboutItsMiddle) {
  int x = 0;
  for (const int flip :
       {Graphics::FLIP_HORIZONTAL, Graphics::FLIP_VERTICAL, Graphics::FLIP_ROTATE}) {
    screen_->SetFlipMode(flip);
    screen_->DrawImage(flag_, static_cast<float>(x), 0);
    x += 4;
  }
  // A square keeps its place under a quarter turn. Both modes turn it counterclockwise: the right
  // column, green over white, becomes the top row.
  const std::shared_ptr<Image> square = MakeImage("rg\nb#\n");
  screen_->SetFlipMode(Graphics::FLIP_ROTATE_LEFT);
  screen_->DrawImage(square, 0, 4);
  screen_->SetFlipMode(Graphics::FLIP_ROTATE_RIGHT);  // the same way
  screen_->DrawImage(square, 3, 4);
  ExpectPicture(R"(
#bgrr##bb##r
b##rrgb##bgr
............
............
g#.g#.......
rb.rb.......
............
............
)");
}

TEST_F(GraphicsImagesTest, TheImageClipCutsTheSourceToo) {
  // NaN leaves that direction unlimited, so only the columns are cut, to 1 and 2.
  screen_->SetImageClip(1, std::nanf(""), 2, std::nanf(""));
  screen_->DrawImage(flag_, 0, 0);
  screen_->SetFlipMode(Graphics::FLIP_HORIZONTAL);
  // The clip counts on the screen, after the flip: the mirrored flag covers columns 4 to 7 and
  // loses column 4 and its top row.
  screen_->SetImageClip(5, 1, 20, 20);
  screen_->DrawImage(flag_, 4, 0);
  // An empty clip hides everything; it is not the same as having none.
  screen_->SetImageClip(0, 0, 0, 0);
  screen_->DrawImage(flag_, 8, 0);
  screen_->SetFlipMode(Graphics::FLIP_NONE);
  screen_->ClearImageClip();
  EXPECT_FALSE(screen_->GetImageClip());
  screen_->DrawImage(flag_, 0, 5);
  ExpectPicture(R"(
.gb.........
.##..##r....
............
............
............
rgb#........
r##b........
............
)");
}

TEST_F(GraphicsImagesTest, CullingSparesWhatItTouchesAndWhatAMatrixMoves) {
  // Culling drops whole images and never trims them. The first flag ends at column 4, where the
  // area begins, and stays; the second starts at 7, beyond its end at 6, and is dropped. Once a
  // matrix is pushed, an image at the same column is drawn.
  screen_->SetCulling(4, 0, 2, 2);
  screen_->DrawImage(flag_, 0, 0);
  screen_->DrawImage(flag_, 7, 0);
  screen_->PushMatrix();
  screen_->DrawImage(flag_, 7, 3);
  ExpectPicture(R"(
rgb#........
r##b........
............
.......rgb#.
.......r##b.
............
............
............
)");
}

TEST_F(GraphicsImagesTest, PicturesOfAFillMeetUnlessMatricesMoveThem) {
  screen_->BeginFill();
  screen_->DrawImage(flag_, 0, 0);
  // Within a fill this covers pixels 4 to 8, five pixels for four columns, and so joins the flag
  // that ends at 4. After PushMatrix, images keep their four pixels.
  screen_->DrawImage(flag_, 4.9f, 0);
  screen_->PushMatrix();
  screen_->DrawImage(flag_, 0, 3);
  screen_->DrawImage(flag_, 5, 5);
  screen_->EndFill();
  ExpectPicture(R"(
rgb#rggb#...
r##br###b...
............
rgb#........
r##b........
.....rgb#...
.....r##b...
............
)");
}

TEST_F(GraphicsImagesTest, AStandardResolutionIsTheSizeToDrawAt) {
  // The 4 x 2 image now counts as 2 x 1 units, which at 200 percent are 4 x 2 pixels again. A
  // source one unit wide is therefore two of its columns.
  flag_->SetStandardResolution(2, 1);
  screen_->Scale(200);
  screen_->DrawImage(flag_, 1, 1);
  screen_->DrawImage(flag_, 4, 1, 1, 0, 1, 1);  // source rectangles count in it as well
  ExpectPicture(R"(
............
............
..rgb#..b#..
..r##b..#b..
............
............
............
............
)");
}

TEST_F(GraphicsImagesTest, ClipsAndFlipsCountInTheSizeThatIsDrawn) {
  flag_->SetStandardResolution(2, 1);
  screen_->Scale(200);
  // In units of the screen: at 200 percent this leaves pixels 4 and 5 of rows 2 and 3, the right
  // half of the flag.
  screen_->PushImageClip(2, 1, 1, 1);
  screen_->DrawImage(flag_, 1, 1);
  screen_->PopImageClip();
  screen_->SetFlipMode(Graphics::FLIP_HORIZONTAL);
  screen_->DrawImage(flag_, 4, 1);
  ExpectPicture(R"(
............
............
....b#..#bgr
....#b..b##r
............
............
............
............
)");
}

TEST_F(GraphicsImagesTest, PiecesMakeAPicture) {
  const ImageList stored{flag_};
  const auto whole = std::make_shared<Image>();
  const Bytes option{2, 2, 2, 1,                                    // two blocks of 2 x 2 pixels
                     1, 0, 0, 0, 0, 0, 0, 0, 2, 0, 0, 0, 2, 0, 2,   // "b#" and "#b"
                     1, 0, 0, 0, 1, 0, 1, 0, 0, 0, 0, 0, 1, 0, 1};  // "r" at the lower right
  whole->LoadOptimize(option, &stored);
  screen_->DrawImage(whole, 1, 1);
  screen_->DrawScaledImage(whole, 6, 1, 4, 4, 0, 0, 2, 2);
  // The source column -1 has no pixels, so column 6 stays black and the picture begins at column
  // 7.
  screen_->DrawImage(whole, 6, 5, -1, 0, 3, 2);  // from before its left edge
  screen_->SetFlipMode(Graphics::FLIP_HORIZONTAL);
  screen_->DrawImage(whole, 1, 5, 0, 0, 2, 2);
  ExpectPicture(R"(
............
.b#...bb##..
.#b.r.bb##..
......##bb..
......##bb..
.#b....b#...
.b#....#b...
............
)");
}

TEST_F(GraphicsImagesTest, AnAtlasChangesNoPixel) {
  const std::shared_ptr<Image> other = MakeImage("##\n##\n");
  const auto draw = [&] {
    Clear();
    screen_->DrawImage(other, 0, 4);
    screen_->DrawImage(flag_, 1, 1);
    // The source reaches past the flag's 4 x 2 pixels. In an atlas other pixels could lie there,
    // and they must not show.
    screen_->DrawScaledImage(flag_, 6, 0, 5, 7, 1, 0, 8, 9);  // beyond the edge there is nothing
    return ReadScreen();
  };
  const Picture alone = draw();
  ImageAtlasManager& atlases = ImageAtlasManager::GetInstance();
  atlases.CreateImageAtlas(0, 16, 16, Image::Format::ARGB32, Image::Filter::Point);
  for (const auto& image : {other, flag_}) atlases.ImageToAtlas(0, image);
  // Without this check the comparison could pass with the flag still drawn from its own image.
  ASSERT_TRUE(flag_->Region() && flag_->Region()->Valid);
  Compare(draw(), alone);
  atlases.Dispose();
}

TEST_F(GraphicsImagesTest, WhatIsPaintedShowsWhenTheImageIsNextLookedAt) {
  const std::shared_ptr<Image> image = MakeImage("....\n....\n");
  const auto g = std::make_unique<Graphics>(image);
  g->FillRect(0, 0, 2, 1, Graphics::RED);
  // Drawing the image must first bring in what `g` has painted so far. The blue pixel comes after
  // the last draw, so it is in the image but not on the screen.
  screen_->DrawImage(image, 0, 0);
  g->DrawImage(flag_, 2, 0);
  g->FillRect(3, 1, 1, 1, Graphics::LIME);
  screen_->DrawImage(image, 0, 3);
  g->FillRect(0, 1, 1, 1, Graphics::BLUE);
  Compare(Read(*image), Picture::FromText("rrrg\nb.rg\n"));
  ExpectPicture(R"(
rr..........
............
............
rrrg........
..rg........
............
............
............
)");
}

TEST_F(GraphicsImagesTest, MoreShapesThanDepthHoldsStillLieInOrder) {
  const std::shared_ptr<Image> image = MakeImage("....\n....\n");
  Graphics g(image);
  // Far more shapes than there are steps of depth, all on one pixel. The flag must still cover
  // them, and the lime pixel must cover the flag.
  for (int i = 0; i < 15000; ++i) g.FillRect(0, 0, 1, 1, Graphics::RED);
  g.DrawImage(flag_, 0, 0);
  g.FillRect(0, 0, 1, 1, Graphics::LIME);
  EXPECT_EQ(Read(*image).At(0, 0), (Rgba{0, 255, 0, 255}));
  EXPECT_EQ(Read(*image).At(1, 1), (Rgba{255, 255, 255, 255}));
}

TEST_F(GraphicsImagesTest, OneImageMayBeDrawnMoreOftenThanDepthHolds) {
  const std::shared_ptr<Image> image = MakeImage("....\n....\n");
  Graphics g(image);
  // The same limit, reached with a single source image; the draw after it has to arrive at column
  // 3.
  for (int i = 0; i < 15000; ++i) g.DrawImage(flag_, 0, 0, 0, 0, 1, 1);
  g.DrawImage(flag_, 3, 0, 0, 0, 1, 1);
  EXPECT_EQ(Read(*image).At(3, 0), (Rgba{255, 0, 0, 255}));
}

TEST_F(GraphicsImagesTest, ASectorIsCutOutOfAnImage) {
  Resize(8, 8);
  const std::shared_ptr<Image> white = MakeImage(Picture::Of(8, 8, [](int, int) {
    return Rgba{255, 255, 255, 255};
  }));
  const auto draw = [&](float start, float arc) {
    Clear();
    // Degrees run counterclockwise from the right, so 90 to 180 is the upper left quarter. A
    // negative arc runs backwards and covers the same quarter, and whole turns in the start, here
    // 10000 of them, change nothing. A sliver of 0.05 degrees or an infinite start draws nothing,
    // while an arc beyond a full turn fills the image.
    screen_->DrawImageArc(white, 0, 0, start, arc);
    return ReadScreen();
  };
  const Picture upperLeft = Picture::Of(8, 8, [](int x, int y) {
    return x < 4 && y < 4 ? Rgba{255, 255, 255, 255} : Rgba{0, 0, 0, 255};
  });
  Compare(draw(90, 90), upperLeft);
  Compare(draw(180, -90), upperLeft);
  Compare(draw(90 - 3600000.0f, 90), upperLeft);
  const Picture nothing = Picture::Of(8, 8, [](int, int) { return Rgba{0, 0, 0, 255}; });
  Compare(draw(0, 0.05f), nothing);
  Compare(draw(-INFINITY, 90), nothing);
  Compare(draw(0, 720), Picture::Of(8, 8, [](int, int) { return Rgba{255, 255, 255, 255}; }));
}

}  // namespace
}  // namespace velmo::loom
