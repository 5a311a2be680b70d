/*
 * Tests segments, lines, circles and rectangles in a plane against each other and finds where they
 * meet. The unnamed helpers do arithmetic on bare numbers, and many of the public overloads just
 * adapt arguments and results. Space vectors are first laid onto the ground, x staying x and z
 * becoming Y. The CheckHit methods stop at a segment's ends, while GetCrossPlane and GetCrossLine
 * take their lines as endless.
 */
#include <cmath>

#include "framework/util/math/fast_math.h"
#include "framework/util/math/velmo_math.h"

namespace velmo::loom {
namespace {

PointF OnGround(const Vector3D& v) {
  return {v.x, v.z, 0};
}

/// Whether the stretch from a1 to a2 keeps clear of that from b1 to b2 on one axis.
bool AreApart(float a1, float a2, float b1, float b2) {
  // Only the first stretch needs ordering, as b1 and b2 are each held against it. The comparisons
  // are strict, so stretches that merely touch aren't apart.
  const float low = std::fmin(a1, a2), high = std::fmax(a1, a2);
  return (high < b1 && high < b2) || (low > b1 && low > b2);
}

/// Where the line `start` + t `step` enters the circle, when that lies on the segment.
std::optional<float> EntersCircle(float startX, float startY, float stepX, float stepY,
                                  float radius) {
  // The circle lies around the origin, so callers subtract its centre first. A step of no length
  // would make the divisor below 0.
  if (stepX == 0 && stepY == 0) return std::nullopt;
  const float a = stepX * stepX + stepY * stepY;
  const float b = 2 * (startX * stepX + startY * stepY);
  const float c = startX * startX + startY * startY - radius * radius;
  const float discriminant = a * -4 * c + b * b;
  if (discriminant < 0) return std::nullopt;
  // The minus sign picks the earlier root. From (-5, 0) with step (10, 0) and radius 3 the
  // discriminant is 3600 and t is (100 - 60) / 200 = 0.2, the point (-3, 0). A segment that starts
  // inside has its earlier root below 0 and gets no result.
  const float t = (-b - FastMath::Sqrt(discriminant)) / (2 * a);
  return t < 0 || t > 1 ? std::nullopt : std::optional(t);
}

/// The crossing of AB and CD. Products stay in the numbers' own type, quotients are floats.
template <typename T>
std::optional<std::array<float, 2>> Crossing(T ax, T ay, T bx, T by, T cx, T cy, T dx, T dy) {
  const auto real = [](T value) { return static_cast<float>(value); };
  // The cross product of both directions: 0 for parallel segments, even overlapping ones, and for
  // one without length. With int corners the products have to fit an int.
  const T d = (dy - cy) * (bx - ax) - (dx - cx) * (by - ay);
  if (d == 0) return std::nullopt;
  // Here t is the place on CD and s below the place on AB, both from 0 to 1 with the ends
  // included.
  const float t = real((cx - ax) * (by - ay) - (cy - ay) * (bx - ax)) / real(d);
  if (t > 1 || t < 0) return std::nullopt;
  const float s = real((dy - cy) * (cx - ax) - (dx - cx) * (cy - ay)) / real(d);
  if (s < 0 || s > 1) return std::nullopt;
  const auto along = [&](T a, T b, T c, T dEnd) {
    // A coordinate that one segment keeps constant is taken over as it is, so rounding in s can't
    // shift it. Otherwise it is walked along AB: (0, 0)-(4, 4) and (0, 4)-(4, 0) give s = -16 /
    // -32 = 0.5 and the point (2, 2).
    return c == dEnd ? real(c) : a == b ? real(a) : real(a) + s * real(b - a);
  };
  return std::array{along(ax, bx, cx, dx), along(ay, by, cy, dy)};
}

}  // namespace

bool VelmoMath::CheckHitLineCircle(const Vector3D& pos1, const Vector3D& vec1, const Vector3D& pos2,
                                   float r, Vector3D* cross) {
  const auto t = EntersCircle(pos1.x - pos2.x, pos1.z - pos2.z, vec1.x, vec1.z, r);
  // vec1 is the step from pos1, not an end point. On a miss `cross` keeps its old value.
  if (t && cross) *cross = {pos1.x + *t * vec1.x, 0, pos1.z + *t * vec1.z};
  return t.has_value();
}

Hit VelmoMath::CheckHitLineCircle(const PointF& p1, const PointF& p2, const CircleF& circle) {
  const PointF step = p2 - p1;
  const auto t = EntersCircle(p1.X - circle.Position.X, p1.Y - circle.Position.Y, step.X, step.Y,
                              circle.Radius);
  return t ? Hit(p1 + step * *t, *t) : Hit(false);
}

bool VelmoMath::CheckHitLine(int ax, int ay, int bx, int by, int cx, int cy, int dx, int dy,
                             std::array<int, 2>* cross) {
  const auto found = Crossing(ax, ay, bx, by, cx, cy, dx, dy);
  // The casts cut towards 0, so a crossing at 1.5 is reported as 1.
  if (found && cross) *cross = {static_cast<int>((*found)[0]), static_cast<int>((*found)[1])};
  return found.has_value();
}

bool VelmoMath::CheckHitLine(float ax, float ay, float bx, float by, float cx, float cy, float dx,
                             float dy, std::array<float, 2>* cross) {
  const auto found = Crossing(ax, ay, bx, by, cx, cy, dx, dy);
  if (found && cross) *cross = *found;
  return found.has_value();
}

Hit VelmoMath::CheckHitLine(const PointF& a, const PointF& b, const PointF& c, const PointF& d) {
  const auto found = Crossing(a.X, a.Y, b.X, b.Y, c.X, c.Y, d.X, d.Y);
  // H comes from `a` alone, and the second value is a constant 1, not a place on the segment as
  // with the circle.
  return found ? Hit(PointF((*found)[0], (*found)[1], a.H), 1) : Hit(false);
}

bool VelmoMath::CheckHitLinePlane(const PointF& a1, const PointF& a2, const PointF& b1,
                                  const PointF& b2) {
  // Needed for segments on one common line, whose side values are all 0: (0, 0)-(1, 0) and (2,
  // 0)-(3, 0) would otherwise count as a hit. Overlapping ones do count, unlike in CheckHitLine.
  if (AreApart(a1.X, a2.X, b1.X, b2.X) || AreApart(a1.Y, a2.Y, b1.Y, b2.Y)) return false;
  // Each segment's ends must not lie strictly on one side of the other.
  const auto side = [](const PointF& from, const PointF& to, const PointF& p) {
    return (from.Y - to.Y) * (from.X - p.X) + (from.X - to.X) * (p.Y - from.Y);
  };
  return side(a1, a2, b1) * side(a1, a2, b2) <= 0 && side(b1, b2, a1) * side(b1, b2, a2) <= 0;
}

bool VelmoMath::CheckHitLinePlane(const Vector3D& a1, const Vector3D& a2, const Vector3D& b1,
                                  const Vector3D& b2) {
  return CheckHitLinePlane(OnGround(a1), OnGround(a2), OnGround(b1), OnGround(b2));
}

bool VelmoMath::CheckHitLinePlane(float a1x, float a1y, float a2x, float a2y, float b1x, float b1y,
                                  float b2x, float b2y) {
  return CheckHitLinePlane(PointF(a1x, a1y, 0), PointF(a2x, a2y, 0), PointF(b1x, b1y, 0),
                           PointF(b2x, b2y, 0));
}

bool VelmoMath::CheckHitLineRect(const PointF& p1, const PointF& p2, float rcx, float rcy,
                                 float rcw, float rch) {
  // A segment wholly inside crosses no edge, so its ends are tested before the four edges.
  if (CheckHitPointRect(p1.X, p1.Y, rcx, rcy, rcw, rch) ||
      CheckHitPointRect(p2.X, p2.Y, rcx, rcy, rcw, rch)) {
    return true;
  }
  const PointF leftTop(rcx, rcy, 0), rightTop(rcx + rcw, rcy, 0);
  const PointF leftBottom(rcx, rcy + rch, 0), rightBottom(rcx + rcw, rcy + rch, 0);
  return CheckHitLinePlane(p1, p2, leftTop, rightTop) ||
         CheckHitLinePlane(p1, p2, leftBottom, rightBottom) ||
         CheckHitLinePlane(p1, p2, leftTop, leftBottom) ||
         CheckHitLinePlane(p1, p2, rightTop, rightBottom);
}

bool VelmoMath::CheckHitLineRect(const Vector3D& p1, const Vector3D& p2, float rcx, float rcy,
                                 float rcw, float rch) {
  return CheckHitLineRect(OnGround(p1), OnGround(p2), rcx, rcy, rcw, rch);
}

std::optional<Vector3D> VelmoMath::GetCrossPlane(const Vector3D& a1, const Vector3D& a2,
                                                 const Vector3D& p) {
  const Hit foot = GetCrossPlane(OnGround(a1), OnGround(a2), OnGround(p));
  if (!foot) return std::nullopt;
  return Vector3D{foot.CrossPoint.X, 0, foot.CrossPoint.Y};
}

Hit VelmoMath::GetCrossPlane(const PointF& a1, const PointF& a2, const PointF& p) {
  const PointF d = a2 - a1, w = p - a1;
  const float length2 = d.X * d.X + d.Y * d.Y;
  if (length2 == 0) return false;
  // The factor isn't clamped, so the foot may lie beyond the ends: for (0, 0)-(4, 0) and p (6, 3)
  // it is 24 / 16 = 1.5, the point (6, 0).
  return Hit(a1 + d * ((w.Y * d.Y + w.X * d.X) / length2), 1);
}

void VelmoMath::GetCrossLine(float v1x, float v1y, float v2x, float v2y, float v3x, float v3y,
                             float v4x, float v4y, float& cx, float& cy) {
  // Each line is written as ax + by + c = 0 and the pair solved by Cramer's rule. Parallel lines
  // make d 0 and the results not finite, so callers have to rule them out.
  const float a1 = v2y - v1y, b1 = v1x - v2x, c1 = -b1 * v1y - a1 * v1x;
  const float a2 = v4y - v3y, b2 = v3x - v4x, c2 = -b2 * v3y - a2 * v3x;
  const float d = b1 * a2 - a1 * b2;
  cx = (c1 * b2 - b1 * c2) / d;
  cy = (a1 * c2 - c1 * a2) / d;
}

Vector3D VelmoMath::GetCrossLine(float v1x, float v1y, float v2x, float v2y, float v3x, float v3y,
                                 float v4x, float v4y) {
  Vector3D cross;
  GetCrossLine(v1x, v1y, v2x, v2y, v3x, v3y, v4x, v4y, cross.x, cross.z);
  return cross;
}

Vector3D VelmoMath::GetCrossLine(const Vector3D& v1, const Vector3D& v2, const Vector3D& v3,
                                 const Vector3D& v4) {
  return GetCrossLine(v1.x, v1.z, v2.x, v2.z, v3.x, v3.z, v4.x, v4.z);
}

PointF VelmoMath::GetCrossLine(const PointF& v1, const PointF& v2, const PointF& v3,
                               const PointF& v4) {
  const Vector3D cross = GetCrossLine(v1.X, v1.Y, v2.X, v2.Y, v3.X, v3.Y, v4.X, v4.Y);
  return {cross.x, cross.z, 0};
}

}  // namespace velmo::loom
