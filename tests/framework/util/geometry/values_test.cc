/*
 * Pins down how the small geometry and colour values behave: emptiness, edges, rounding, text form
 * and stored bytes. The tests share no state; each builds its own values and compares them
 * directly, through ToString or through a byte stream. Emptiness is held apart from the numbers,
 * so a value can carry coordinates and still equal null.
 */
#include <gtest/gtest.h>

#include "framework/util/color.h"
#include "framework/util/geometry/cylinder.h"
#include "framework/util/geometry/dir.h"
#include "framework/util/geometry/padding.h"
#include "framework/util/geometry/rect.h"
#include "javalib/byte_array_input_stream.h"
#include "javalib/byte_array_output_stream.h"
#include "javalib/exceptions.h"

namespace velmo::loom {
namespace {

TEST(ValuesTest, AnEmptyValueIsNoValueWhateverItsNumbers) {
  EXPECT_FALSE(Point(0, 0, 0) == Point::Null);
  EXPECT_TRUE(Point::Null == nullptr);
  Rect rect = Rect::Null;
  // Set stores numbers but doesn't lift the emptiness, so the rectangle still contains nothing.
  rect.Set(0, 0, 10, 10);
  EXPECT_TRUE(rect == Rect::Null);
  EXPECT_FALSE(rect.Contains(5, 5));
  EXPECT_EQ(rect.ToString(), u"null");
  Point point = Point::Null;
  ++point;
  EXPECT_TRUE(point.IsEmpty());
  EXPECT_EQ(point.H, 1);
  // Adding to null gives a real point, unlike ++, which raises H and leaves the point empty.
  EXPECT_EQ(Point::Null + Point(0, 0, 0), Point(0, 0, 0));
  EXPECT_TRUE(static_cast<Rect>(RectF::Null).IsEmpty());
  // The cast to Point drops the emptiness, while the cast to Rect keeps it.
  EXPECT_FALSE(static_cast<Point>(PointF::Null).IsEmpty());
}

TEST(ValuesTest, RectanglesOwnTheirLeftAndTopEdges) {
  const Rect rect(0, 0, 10, 10);
  EXPECT_TRUE(rect.Contains(0, 0) && rect.Contains(9, 9));
  EXPECT_FALSE(rect.Contains(10, 5) || rect.Contains(5, 10) || rect.Contains(-1, 0));
  EXPECT_FALSE(Rect(0, 0, 0, 10).Contains(0, 0));
  // Half of 5 is cut to 2, so each coordinate is -5 + 2 = -3.
  EXPECT_EQ(Rect(-5, -5, 5, 5).Center(), Point(-3, -3, 0));
  Rect resized(2, 3, 4, 5);
  resized.SetLeft(1);
  resized.SetRight(10);
  // The left edge is 1 and the right edge 10, so the width is 10 - 1 = 9.
  EXPECT_EQ(resized, Rect(1, 3, 9, 5));
  EXPECT_EQ(rect * 0.25f, RectF(0, 0, 2.5f, 2.5f));
}

TEST(ValuesTest, PointsMeasureOnTheGroundPlane) {
  EXPECT_EQ(Point(3, 4, 7).Length(), 5);
  EXPECT_EQ(Point(3, 4, 7).Normalize(), PointF(0.6f, 0.8f, 7));
  PointF point(3, 4, 2);
  point.SetLength(10);
  // X and Y are divided by the ground length 5 and then multiplied by 10; H skips the division, so
  // 2 becomes 20.
  EXPECT_EQ(point, PointF(6, 8, 20));
  EXPECT_EQ(static_cast<Point>(PointF(1.9f, -1.9f, 0.5f)), Point(1, -1, 0));
  EXPECT_EQ(Point(7, -7, 1) / 2, Point(3, -3, 0));
}

TEST(ValuesTest, WritesItsNumbersBigEndianAndReadsThemBack) {
  ByteArrayOutputStream out;
  PointF(1, 2, 3).Serialize(out);
  EXPECT_EQ(out.ToByteArray(), (Bytes{0x3F, 0x80, 0, 0, 0x40, 0, 0, 0, 0x40, 0x40, 0, 0}));
  EXPECT_THROW(Size::Null.Serialize(out), InvalidOperationException);
  // The refused Size wrote nothing: 12 bytes are the three floats of the point.
  EXPECT_EQ(out.Size(), 12);
  ByteArrayInputStream in(out.ToByteArray());
  PointF read = PointF::Null;
  read.Deserialize(in);
  // Deserialize fills in the numbers but leaves the emptiness as it was.
  EXPECT_TRUE(read.IsEmpty());
  EXPECT_EQ(read.Y, 2);
}

TEST(ValuesTest, SaysItsNumbers) {
  EXPECT_EQ(Point(3, -4, 0).ToString(), u"( X:3 Y:-4 H:0 )");
  EXPECT_EQ(RectF(0.5f, 0, 100, 1.5f).ToString(), u"( X:0.5 Y:0 Width:100 Height:1.5 )");
  EXPECT_EQ(Padding(1, 2, 3, 4).ToString(), u"( Left:1 Top:2 Right:3 Bottom:4 )");
  EXPECT_EQ(Color(300, -20, 128).ToString(), u"ARGB(255,255,0,128)");
}

TEST(ValuesTest, CylindersNameTheirHeightBeforeTheRadiusAndStoreItLast) {
  // The constructor takes the radius 4 before the height 5, as the stream does; the text turns the
  // two round.
  const Cylinder cylinder(1, 2, 3, 4, 5);
  EXPECT_EQ(cylinder.ToString(), u"( X:1 Y:2 H:3 Height:5 Radius:4 )");
  ByteArrayOutputStream out;
  cylinder.Serialize(out);
  EXPECT_EQ(out.ToByteArray(), (Bytes{0, 0, 0, 1, 0, 0, 0, 2, 0, 0, 0, 3, 0, 0, 0, 4, 0, 0, 0, 5}));
  EXPECT_EQ(static_cast<Cylinder>(CylinderF(1.9f, 2, 3, 4.5f, 10.7f)), Cylinder(1, 2, 3, 4, 10));
  EXPECT_EQ(CircleF(Circle(1, 2, 3, 4)).ToString(), u"( X:1 Y:2 H:3 Radius:4 )");
}

TEST(ValuesTest, ColoursKeepTheLowBitsOfAPart) {
  Color color(1, 2, 3, 4);
  color.SetR(256);
  color.SetG(-1);
  // The setters keep the low eight bits, 256 giving 00 and -1 giving FF, whereas the constructor
  // clamps 300 to 255.
  EXPECT_EQ(color.GetArgb(), 0x0400FF03);
}

TEST(ValuesTest, TellsTheDirectionBetweenCells) {
  EXPECT_EQ(Dir::GetDirect(5, 5, 5, 4, true), Dir::UP);
  // With true the cells must be neighbours; with false a shared row or column is enough.
  EXPECT_EQ(Dir::GetDirect(5, 5, 5, 0, true), -1);
  EXPECT_EQ(Dir::GetDirect(5, 5, 5, 0, false), Dir::UP);
  EXPECT_EQ(Dir::GetDirect(Location(5, 5, 0), Location(9, 5, 3), false), Dir::RIGHT);
  EXPECT_EQ(Dir::GetDirect(5, 5, 9, 6, false), -1);
  EXPECT_EQ(Dir::GetDirect(5, 5, 5, 5, false), -1);
}

}  // namespace
}  // namespace velmo::loom
