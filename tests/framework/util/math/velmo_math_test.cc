/*
 * Fixes the exact answers of the collision, angle, root, sort, curve and transform helpers. Most
 * functions are static and take plain numbers, so the tests need no set-up; the transforms alone
 * build up state from call to call. Many cases sit right on a border, such as an edge, a parallel
 * line or the last frame, because the helpers differ from one another there.
 */
#include "framework/util/math/velmo_math.h"

#include <gtest/gtest.h>

#include "framework/util/geometry/transform.h"
#include "framework/util/math/fast_math.h"
#include "framework/util/math/graph.h"
#include "javalib/exceptions.h"

namespace velmo::loom {
namespace {

TEST(VelmoMathTest, APointOnTheEdgeOfARectangleIsOutsideButRectanglesThatTouchMeet) {
  EXPECT_TRUE(VelmoMath::CheckHitPointRect(5, 5, 0, 0, 10, 10));
  // The comparison with the edges is strict, so x = 0 fails against a left edge at 0.
  EXPECT_FALSE(VelmoMath::CheckHitPointRect(0, 5, 0, 0, 10, 10));
  EXPECT_FALSE(VelmoMath::CheckHitPointRect(10, 10, 0, 0, 10, 10));
  // The second rectangle begins at x = 10, where the first ends; touching counts here, and a gap
  // of 1 doesn't.
  EXPECT_TRUE(VelmoMath::CheckHitRect(0, 0, 10, 10, 10, 0, 5, 5));
  EXPECT_FALSE(VelmoMath::CheckHitRect(0, 0, 10, 10, 11, 0, 5, 5));
}

TEST(VelmoMathTest, TrianglesAndPolygonsHoldTheirCornersInEitherWinding) {
  const PointF a(0, 0, 0), b(10, 0, 0), c(0, 10, 0);
  // The corners and the point (5, 5) on the slanted side count as inside. That side runs along x +
  // y = 10, so (6, 6) with its sum of 12 falls outside.
  for (const PointF& p : {a, b, c, PointF(2, 2, 0), PointF(5, 5, 0)}) {
    EXPECT_TRUE(VelmoMath::CheckHitPointTriangle(p, a, b, c));
    EXPECT_TRUE(VelmoMath::CheckHitPointTriangle(p, c, b, a));
  }
  EXPECT_FALSE(VelmoMath::CheckHitPointTriangle(PointF(6, 6, 0), a, b, c));

  const std::array<PointF, 4> square{{{0, 0, 0}, {1, 0, 0}, {1, 1, 0}, {0, 1, 0}}};
  EXPECT_TRUE(VelmoMath::IsContainPoint(square, 0.5f, 0.5f));
  // This point lies on the right side and is held, unlike a point on the edge in
  // CheckHitPointRect.
  EXPECT_TRUE(VelmoMath::IsContainPoint(square, 1, 0.5f));
  EXPECT_FALSE(VelmoMath::IsContainPoint(square, 1.5f, 0.5f));
}

TEST(VelmoMathTest, SegmentsCrossWhereTheyMeetAndParallelOnesOnlyOverlap) {
  std::array<int, 2> cross{};
  EXPECT_TRUE(VelmoMath::CheckHitLine(0, 0, 10, 0, 5, -5, 5, 5, &cross));
  EXPECT_EQ(cross, (std::array{5, 0}));
  // The two segments share the stretch from 5 to 10, yet being parallel they have no single
  // crossing point. CheckHitLinePlane accepts the overlap, and also a shared end point.
  EXPECT_FALSE(VelmoMath::CheckHitLine(0, 0, 10, 0, 5, 0, 15, 0));
  EXPECT_TRUE(VelmoMath::CheckHitLinePlane(0, 0, 10, 0, 5, 0, 15, 0));
  EXPECT_TRUE(VelmoMath::CheckHitLinePlane(0, 0, 10, 0, 10, 0, 10, 5));
  EXPECT_FALSE(VelmoMath::CheckHitLinePlane(0, 0, 10, 0, 11, 0, 11, 5));
  // A segment wholly inside hits the rectangle without crossing a side.
  EXPECT_TRUE(VelmoMath::CheckHitLineRect(PointF(2, 2, 0), PointF(3, 3, 0), 0, 0, 10, 10));
  EXPECT_TRUE(VelmoMath::CheckHitLineRect(PointF(-5, 5, 0), PointF(15, 5, 0), 0, 0, 10, 10));
  EXPECT_FALSE(VelmoMath::CheckHitLineRect(PointF(-5, 11, 0), PointF(15, 11, 0), 0, 0, 10, 10));
}

TEST(VelmoMathTest, ASegmentEntersACircleOnlyFromOutside) {
  const CircleF circle(0, 0, 0, 5);
  const Hit hit = VelmoMath::CheckHitLineCircle(PointF(-10, 0, 0), PointF(10, 0, 0), circle);
  ASSERT_TRUE(hit);
  EXPECT_FLOAT_EQ(hit.CrossPoint.X, -5);
  // The path is 20 long and meets the circle after 5, so the time is 5 / 20 = 0.25. A path that
  // starts inside only leaves the circle and gives no hit.
  EXPECT_FLOAT_EQ(hit.DeltaTime, 0.25f);
  EXPECT_FALSE(VelmoMath::CheckHitLineCircle(PointF(0, 0, 0), PointF(10, 0, 0), circle));
}

TEST(VelmoMathTest, AnglesRunFromZTowardsX) {
  EXPECT_EQ(VelmoMath::VecToAngle(0, 1), 0);
  EXPECT_EQ(VelmoMath::VecToAngle(0, -1), 180);
  EXPECT_FLOAT_EQ(VelmoMath::VecToAngle(1, 1), 45);
  // Angles stay within a full turn, so -90 degrees is given as 270.
  EXPECT_FLOAT_EQ(VelmoMath::VecToAngle(-1, 0), 270);
  EXPECT_FLOAT_EQ(VelmoMath::VecToAngle(1, 0, 0, 1), 90);
  // With two vectors the result is the first angle minus the second: 90 - 180 = -90, which becomes
  // 270.
  EXPECT_FLOAT_EQ(VelmoMath::VecToAngle(1, 0, 0, -1), 270);
  EXPECT_EQ(VelmoMath::GetDifferenceAngle(350, 10), 20);
  // The shorter way round counts, whichever angle comes first.
  EXPECT_EQ(VelmoMath::GetDifferenceAngle(10, 350), 20);
}

TEST(VelmoMathTest, TheIntegerRootOfOneBelowASquareIsThatOfTheSquare) {
  // The result is the root cut to an integer, except one below a square, where it goes up: 8 gives
  // 3 and 999999 gives 1000. Code that relies on a plain floor would be off by one there.
  const std::vector<std::pair<int64_t, int64_t>> cases{{0, 0},
                                                       {1, 1},
                                                       {2, 1},
                                                       {3, 2},
                                                       {4, 2},
                                                       {8, 3},
                                                       {9, 3},
                                                       {10, 3},
                                                       {15, 4},
                                                       {1000000, 1000},
                                                       {999999, 1000},
                                                       {1000001, 1000},
                                                       {INT64_MAX, 3037000499}};
  for (const auto& [c, root] : cases) EXPECT_EQ(VelmoMath::Sqrt(c), root) << c;
}

TEST(VelmoMathTest, RowsWithEqualKeysKeepTheOrderOfThisVerySort) {
  std::vector<std::vector<int>> rows{{3, 0}, {1, 1}, {3, 2}, {1, 3}, {2, 4}};
  const auto down = VelmoMath::QSort(rows, 0, false);
  // The rows are sorted in place, rising by column 0. Equal keys come out reversed, {1, 3} before
  // {1, 1}, so the sort isn't stable and its exact order is pinned here. The returned list begins
  // with the last row.
  EXPECT_EQ(rows, (std::vector<std::vector<int>>{{1, 3}, {1, 1}, {2, 4}, {3, 2}, {3, 0}}));
  EXPECT_EQ(down.front(), rows.back());
}

TEST(VelmoMathTest, ALineHasACellForEveryStepOfItsLongerSide) {
  bool byX = false;
  // Three steps in x give four cells, both ends included. At x = 2 the height is 2/3, which rounds
  // to 1. The flag tells whether x was the longer side.
  const std::vector<Point> flat{{0, 0, 0}, {1, 0, 0}, {2, 1, 0}, {3, 1, 0}};
  EXPECT_EQ(VelmoMath::GetLine(0, 0, 3, 1, &byX), flat);
  EXPECT_TRUE(byX);
  const std::vector<Point> steep{{0, 0, 0}, {0, 1, 0}, {1, 2, 0}, {1, 3, 0}};
  EXPECT_EQ(VelmoMath::GetLine(0, 0, 1, 3, &byX), steep);
  EXPECT_FALSE(byX);
  EXPECT_EQ(VelmoMath::GetLine(2, 2, 2, 2).size(), 1u);
}

TEST(VelmoMathTest, CirclesOfARightTriangle) {
  // A triangle with sides 3, 4 and 5 has the inner radius (3 + 4 - 5) / 2 = 1. Its outer circle is
  // centred halfway along the longest side, with half that side, 2.5, as radius.
  const auto [ix, iy, ir] = VelmoMath::GetInscribedCircle(0, 0, 4, 0, 0, 3);
  EXPECT_FLOAT_EQ(ix, 1);
  EXPECT_FLOAT_EQ(iy, 1);
  EXPECT_FLOAT_EQ(ir, 1);
  const auto [cx, cy, cr] = VelmoMath::GetCircumscribedCircle(0, 0, 4, 0, 0, 3);
  EXPECT_FLOAT_EQ(cx, 2);
  EXPECT_FLOAT_EQ(cy, 1.5f);
  EXPECT_FLOAT_EQ(cr, 2.5f);
  // The argument 1 selects the circle beyond the longest side: area 6 divided by half the
  // perimeter less that side, 6 - 5, gives 6.
  EXPECT_FLOAT_EQ(VelmoMath::GetEscribedCircle(0, 0, 4, 0, 0, 3, 1)[2], 6);
}

TEST(GraphTest, EasingFollowsItsBendAndNeverLeavesTheEnds) {
  struct Case {
    int v0, v1, length, frame, edging, value;
  };
  // Halfway through, bend 0 is linear, a positive bend runs ahead (75) and a negative one lags
  // (24). A bend of 200 already stands at the end value, and frames outside the span take the
  // nearest end. Fractions are cut, so two thirds of 100 is 66.
  for (const Case& c :
       {Case{0, 100, 10, 5, 0, 50}, Case{0, 100, 10, 5, 80, 75}, Case{0, 100, 10, 5, 100, 81},
        Case{0, 100, 10, 5, -80, 24}, Case{0, 100, 10, 5, 200, 100}, Case{0, 100, 10, 1, 80, 17},
        Case{0, 100, 10, 9, 80, 97}, Case{0, 100, 10, 10, 80, 100}, Case{0, 100, 10, -1, 80, 0},
        Case{100, 0, 10, 5, 0, 50}, Case{-80, 0, 10, 5, -80, -60}, Case{20, 0, 40, 20, 80, 4},
        Case{0, 100, 3, 1, 0, 33}, Case{0, 100, 3, 2, 0, 66}}) {
    EXPECT_EQ(Graph::Easing(c.v0, c.v1, c.length, c.frame, c.edging), c.value)
        << c.v0 << " to " << c.v1 << ", frame " << c.frame << ", bend " << c.edging;
  }
}

TEST(GraphTest, BezierAndLerp) {
  // The position on the curve runs from 0 to 4096. At 2048 the control point weighs one half, and
  // half of -40 is -20; at 1024 it weighs 3/8, giving -15.
  EXPECT_EQ(Graph::Bezier(0, 0, 0, -40, 0, 0, 2048), (std::array{0, -20}));
  EXPECT_EQ(Graph::Bezier(0, 0, 0, -40, 0, 0, 1024), (std::array{0, -15}));
  EXPECT_EQ(Graph::Bezier(0, 0, 0, -80, 0, -42, 4096), (std::array{0, -42}));
  // The steps shrink towards the end, and the last frame repeats 98 instead of reaching 100.
  const std::vector<int> slowing{0, 18, 34, 49, 61, 72, 81, 89, 94, 98, 98};
  for (size_t frame = 0; frame < slowing.size(); ++frame) {
    EXPECT_EQ(Graph::Lerp(0, 100, 10, static_cast<int>(frame)), slowing[frame]);
  }
}

TEST(TransformTest, WhatIsBuiltLastActsFirst) {
  Transform transform;
  transform.Translate({10, 0, 0});
  transform.Scale({2, 2, 2});
  // The scale acts before the shift: 1 * 2 + 10 = 12. In the other order x would be 22.
  EXPECT_EQ(transform.TransVector({1, 2, 3}), (Vector3D{12, 4, 6}));
}

TEST(TransformTest, TurnsAndViews) {
  Transform turn;
  // An axis of length 2 turns just like one of length 1, but a zero axis has no direction and is
  // refused.
  turn.Rotate({0, 0, 2}, 90);
  const Vector3D turned = turn.TransVector({1, 0, 0});
  EXPECT_NEAR(turned.x, 0, 1e-6);
  EXPECT_NEAR(turned.y, 1, 1e-6);
  EXPECT_THROW(turn.Rotate({0, 0, 0}, 30), ArgumentException);

  Vector3D up{0, 2, 0};
  Transform view;
  view.LookAt({0, 0, -10}, {0, 0, 0}, up);
  // LookAt writes the normalised vector back into its argument, so callers must expect it to
  // change.
  EXPECT_EQ(up, (Vector3D{0, 1, 0}));
  EXPECT_EQ(view.TransVector({0, 0, 0}), (Vector3D{0, 0, 10}));
}

TEST(FastMathTest, RefusesWhatHasNoResult) {
  EXPECT_THROW(FastMath::Asin(2), ArithmeticException);
  EXPECT_EQ(FastMath::Tan(std::numeric_limits<float>::infinity()), 0);
  EXPECT_FLOAT_EQ(FastMath::Atan2(1, -1), 135);
  // Both calls answer 135 degrees, whereas std::atan2 would give -45 degrees for this one.
  EXPECT_FLOAT_EQ(FastMath::Atan2(-1, 1), 135);
  EXPECT_EQ(FastMath::FloatToInnerInt(-0.5f), -2048);
  // The factor is 4096, and 524288 * 4096 is one more than an int32_t holds, so the result stops
  // at the maximum. Larger input is refused.
  EXPECT_EQ(FastMath::FloatToInnerInt(524288), INT32_MAX);
  EXPECT_THROW(FastMath::FloatToInnerInt(600000), ArgumentException);
}

}  // namespace
}  // namespace velmo::loom
