/*
 * Draws rectangles, lines, arcs, triangles and polygons on a small screen and compares the pixels
 * that come back. Small shapes are held against pictures in text, one character a pixel and a dot
 * for black; larger ones against sampled pixels, a computed picture or a second drawing. After
 * starts from a black screen, so that two of its pictures differ by their drawing alone.
 */
#include <cmath>
#include <limits>

#include "tests/framework/graphics/picture_test.h"

namespace velmo::loom {
namespace {

using host::Rgba;

constexpr Rgba kBlack{0, 0, 0, 255}, kWhite{255, 255, 255, 255};
constexpr float kInfinity = std::numeric_limits<float>::infinity();

class GraphicsShapesTest : public PictureTest {
 protected:
  /// The picture after drawing on a black screen.
  template <typename Draw>
  Picture After(Draw draw) {
    Clear();
    // White is the current colour, so calls in draw that name no colour can be compared with
    // kWhite.
    screen_->SetColor(Graphics::WHITE);
    draw(*screen_);
    return ReadScreen();
  }
};

TEST_F(GraphicsShapesTest, ARectangleCoversItsWidthAndHeight) {
  screen_->FillRect(2, 1, 4, 3, Graphics::WHITE);
  ExpectPicture(R"(
............
..####......
..####......
..####......
............
............
............
............
)");
}

TEST_F(GraphicsShapesTest, OutlinesAreOnePixelWide) {
  // DrawRect reaches one pixel past its size: 4 by 3 at (1, 1) covers columns 1 to 5 and rows 1 to
  // 4, and no size at all still leaves one pixel. DrawRect2 keeps to its size, columns 7 to 10.
  screen_->DrawRect(1, 1, 4, 3, Graphics::RED);
  screen_->DrawRect2(7, 1, 4, 4, Graphics::LIME);
  screen_->DrawRect(1, 6, 0, 0, Graphics::BLUE);
  ExpectPicture(R"(
............
.rrrrr.gggg.
.r...r.g..g.
.r...r.g..g.
.rrrrr.gggg.
............
.b..........
............
)");
}

TEST_F(GraphicsShapesTest, LinesCoverBothOfTheirEnds) {
  screen_->DrawLine(1, 1, 1, 5, 1, Graphics::RED);
  screen_->DrawLine(3, 3, 9, 3, 3, Graphics::LIME);  // one pixel below, two above
  screen_->DrawLine(3, 7, 7, 7, 1, Graphics::BLUE);
  ExpectPicture(R"(
............
.r.gggggg...
.r.gggggg...
.r.gggggg...
.r..........
.r..........
............
...bbbbb....
)");
}

TEST_F(GraphicsShapesTest, AShortLineToTheLeftStopsBeforeItsStart) {
  // Both ends stay black here, unlike those of the lines of width 1 drawn to the right or down.
  screen_->DrawLine(9, 5, 5, 5, 1, Graphics::WHITE);
  const Picture picture = ReadScreen();
  EXPECT_EQ(picture.At(5, 5), kBlack);
  EXPECT_EQ(picture.At(6, 5), kWhite);
  EXPECT_EQ(picture.At(8, 5), kWhite);
  EXPECT_EQ(picture.At(9, 5), kBlack);
}

TEST_F(GraphicsShapesTest, APixelIsCoveredWhenItsCentreLiesInside) {
  Resize(60, 60);
  for (const float scale : {100.0f, 150.0f, 300.0f}) {
    const Picture picture = After([&](Graphics& g) {
      g.SetOrigin(1, 2);
      g.Scale(scale);
      g.FillRect(2, 1, 7, 5);
    });
    const auto inside = [scale](int pixel, float from, float size) {
      // Takes the pixel's centre back to units before scaling. At 150, pixel 4 gives 4.5 * 100 /
      // 150 = 3, exactly on the left edge, and counts as inside; pixel 15 gives 10.33, past the
      // right edge at 10.
      const float centre = (static_cast<float>(pixel) + 0.5f) * 100 / scale;
      return centre >= from && centre < from + size;
    };
    SCOPED_TRACE(scale);
    Compare(picture, Picture::Of(60, 60, [&](int x, int y) {
              return inside(x, 3, 7) && inside(y, 3, 5) ? kWhite : kBlack;
            }));
  }
}

TEST_F(GraphicsShapesTest, PushedMatricesActAboutThePlaceOfTheShape) {
  screen_->PushMatrix(Matrix::Scale(2, 2));
  screen_->FillRect(1, 1, 2, 2, Graphics::RED);
  screen_->PushMatrix(Matrix::Rotate(90));
  // The 2 by 1 bar becomes 4 by 2 and turns about its corner at (10, 1), so it hangs down over
  // columns 8 and 9, rows 1 to 4.
  screen_->FillRect(10, 1, 2, 1, Graphics::LIME);  // turned clockwise, then doubled
  screen_->PopMatrix();
  screen_->PopMatrix();
  screen_->FillRect(0, 7, 1, 1, Graphics::BLUE);
  ExpectPicture(R"(
............
.rrrr...gg..
.rrrr...gg..
.rrrr...gg..
.rrrr...gg..
............
............
b...........
)");
}

TEST_F(GraphicsShapesTest, ALocalOriginMovesWhatIsPushedInsideIt) {
  screen_->PushMatrix(Matrix::Scale(2, 2));
  float x = 4, y = 2;
  // Moves the origin to the given place and changes x and y to suit it. The place itself is not
  // doubled: red starts at column 4.
  screen_->BeginLocalCoordination(x, y);
  EXPECT_EQ(x, 0);
  screen_->FillRect(x, y, 1, 1, Graphics::RED);
  screen_->PushMatrix(Matrix::Scale(2, 1));
  screen_->FillRect(x + 2, y, 1, 1, Graphics::LIME);  // 2 x 2 units on, and 4 x 2 large
  screen_->PopMatrix();
  screen_->EndLocalCoordination();
  screen_->FillRect(0, 0, 1, 1, Graphics::BLUE);
  ExpectPicture(R"(
bb..........
bb..........
....rr..gggg
....rr..gggg
............
............
............
............
)");
}

TEST_F(GraphicsShapesTest, PiesAreTheSameWhicheverWayTheyAreGiven) {
  Resize(40, 40);
  const Picture quarter = After([](Graphics& g) { g.FillArc(0, 0, 40, 40, 0, 90); });
  EXPECT_EQ(quarter.At(25, 15), kWhite);  // angles run against the clock from three o'clock
  EXPECT_EQ(quarter.At(15, 15), kBlack);
  EXPECT_EQ(quarter.At(25, 25), kBlack);
  EXPECT_EQ(quarter.At(39, 0), kBlack);
  Compare(After([](Graphics& g) { g.FillArc(0, 0, 40, 40, 360, 90); }), quarter);
  const Picture circle = After([](Graphics& g) { g.FillArc(0, 0, 40, 40, 0, 360); });
  EXPECT_EQ(circle.At(20, 39), kWhite);
  EXPECT_EQ(circle.At(2, 2), kBlack);
  Compare(After([](Graphics& g) { g.FillArc(0, 0, 40, 40, 0, 4000); }), circle);
}

TEST_F(GraphicsShapesTest, ABandFollowsTheEdgeOfItsEllipse) {
  Resize(40, 40);
  const Picture ring = After([](Graphics& g) { g.DrawArc(0, 0, 40, 40, 0, 360, 4); });
  // Measured from the middle, pixel (20, 2) lies 17.5 away and (8, 8) about 16.3, both within the
  // outer 4 of the radius of 20; (20, 6) at 13.5 is past the inner edge.
  for (const auto& [x, y, white] :
       {std::tuple{20, 2, true}, {20, 6, false}, {38, 20, true}, {20, 20, false}, {8, 8, true}}) {
    EXPECT_EQ(ring.At(x, y), white ? kWhite : kBlack) << x << ", " << y;
  }
}

TEST_F(GraphicsShapesTest, ArcsWithoutAnEndDrawNothing) {
  const Picture nothing = ReadScreen();
  Compare(After([](Graphics& g) {
            g.FillArc(0, 0, 10, 10, -kInfinity, 90);
            g.FillArc(0, 0, 10, 10, 0, std::nanf(""));
            g.DrawArc(0, 0, kInfinity, 10, 0, 90, 1);
            g.DrawArc(0, 0, -50, -50, 0, 90, 1);
          }),
          nothing);
}

TEST_F(GraphicsShapesTest, RoundedRectanglesLoseTheirCorners) {
  // With a radius of 3 the corner pixel's centre is 3.54 from the centre of the rounding and drops
  // out; its neighbour at 2.92 stays.
  screen_->FillRoundRect(1, 0, 10, 8, 3, Graphics::WHITE);
  ExpectPicture(R"(
..########..
.##########.
.##########.
.##########.
.##########.
.##########.
.##########.
..########..
)");
}

TEST_F(GraphicsShapesTest, ATriangleKeepsItsShapeUnderAnIdentity) {
  const Picture plain = After([](Graphics& g) { g.FillTriangle(1, 1, 8, 1, 1, 8); });
  EXPECT_EQ(plain.At(2, 2), kWhite);
  EXPECT_EQ(plain.At(7, 7), kBlack);
  Compare(After([](Graphics& g) {
            g.PushMatrix();
            g.FillTriangle(1, 1, 8, 1, 1, 8);
          }),
          plain);
}

TEST_F(GraphicsShapesTest, LinesOfAGraphAreJoinedAtTheirBend) {
  Resize(20, 20);
  const auto bend = [](Graphics& g) {
    g.DrawLine(2, 10, 10, 10, 4);
    g.DrawLine(10, 10, 16, 4, 4);
  };
  const Picture gap = After(bend);
  const Picture joined = After([&](Graphics& g) {
    // Two lines of width 4 that turn at (10, 10) leave a wedge open outside the bend. Drawn as one
    // graph they fill it, so more pixels are white.
    g.BeginLineGraph();
    bend(g);
    g.EndLineGraph();
  });
  const auto count = [](const Picture& p) { return std::ranges::count(p.pixels, kWhite); };
  EXPECT_GT(count(joined), count(gap));
}

TEST_F(GraphicsShapesTest, PolygonsMixTheColoursOfTheirCorners) {
  const std::array<host::Vector3, 3> corners{{{0, 0, 0}, {12, 0, 0}, {0, 8, 0}}};
  // With one colour at all corners the mix is that colour everywhere, so the inner pixel can be
  // compared exactly.
  const std::array colors{Graphics::RED, Graphics::RED, Graphics::RED};
  const std::array indicies{0, 1, 2};
  screen_->DrawPolygons(nullptr, {.verticies = corners, .colors = colors, .indicies = indicies});
  EXPECT_EQ(ReadScreen().At(1, 1), (Rgba{255, 0, 0, 255}));
  EXPECT_EQ(ReadScreen().At(10, 7), kBlack);
}

}  // namespace
}  // namespace velmo::loom
