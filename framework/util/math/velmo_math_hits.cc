/*
 * Answers whether points, circles, rectangles, triangles and convex polygons meet. The public
 * overloads bring their arguments into one form and hand them to a few shared helpers, so a change
 * to a helper's comparison moves the edge rule for every overload using it. Most shapes pass
 * through `Flat`, which picks the two coordinates that count; the box test is the exception and
 * compares three. Nothing is stored between calls.
 */
#include "framework/util/math/velmo_math.h"

namespace velmo::loom {
namespace {

// The common form of both point types: a `Vector3D` gives x and z, a `PointF` gives X and Y, so y
// here is not height.
struct Plane {
  float x, y;
};
Plane Flat(const Vector3D& v) {
  return {v.x, v.z};
}
Plane Flat(const PointF& p) {
  return {p.X, p.Y};
}
Plane operator-(Plane a, Plane b) {
  return {a.x - b.x, a.y - b.y};
}
// Positive when b is turned counter-clockwise from a with y upwards, negative the other way, 0
// when they are parallel. The triangle and polygon tests use only its sign.
float Cross(Plane a, Plane b) {
  return a.x * b.y - a.y * b.x;
}
float Length2(Plane a) {
  return a.x * a.x + a.y * a.y;
}

template <typename T>
bool IsInside(T x, T y, T left, T top, T right, T bottom) {
  // Strict on all four sides, so a rectangle without width or height contains nothing.
  return left < x && x < right && top < y && y < bottom;
}

template <typename T>
bool Overlap(T x1, T y1, T right1, T bottom1, T x2, T y2, T right2, T bottom2) {
  // Two ranges meet when each starts no later than the other ends: 0 to 10 and 10 to 15 do.
  return x2 <= right1 && x1 <= right2 && y1 <= bottom2 && y2 <= bottom1;
}

bool IsInTriangle(Plane p, Plane v1, Plane v2, Plane v3) {
  const Plane a = v1 - p, b = v2 - p, c = v3 - p;
  const float ab = Cross(a, b), bc = Cross(b, c), ca = Cross(c, a);
  // Seen from a point inside, the corners go round in one direction. Accepting either sign allows
  // both windings, and accepting 0 keeps the edges inside.
  return (ab >= 0 && bc >= 0 && ca >= 0) || (ab <= 0 && bc <= 0 && ca <= 0);
}

/// The point must lie on the same side of every edge. Only the first edge is a strict reference: on
/// it, any later side rules the point out.
template <typename V>
bool IsInPolygon(std::span<const V> vertices, Plane point) {
  const auto side = [&](size_t i) {
    const Plane toVertex = point - Flat(vertices[i]);
    // The remainder joins the last vertex back to the first, closing the outline.
    const Plane toNext = point - Flat(vertices[(i + 1) % vertices.size()]);
    return Cross(toVertex, toNext - toVertex);
  };
  // Must come before `side(0)`, which would divide by a size of 0. No vertices means no edge to
  // rule the point out.
  if (vertices.empty()) return true;
  const float reference = side(0);
  for (size_t i = 1; i < vertices.size(); ++i) {
    const float c = side(i);
    if ((reference >= 0 && c < 0) || (reference <= 0 && c > 0)) return false;
  }
  return true;
}

}  // namespace

bool VelmoMath::CheckHitPointRect(int x, int y, int rcx, int rcy, int rcw, int rch) {
  return IsInside(x, y, rcx, rcy, rcx + rcw, rcy + rch);
}
bool VelmoMath::CheckHitPointRect(float x, float y, float rcx, float rcy, float rcw, float rch) {
  return IsInside(x, y, rcx, rcy, rcx + rcw, rcy + rch);
}
bool VelmoMath::CheckHitPointRect(const Point& p, const Rect& rc) {
  return IsInside(p.X, p.Y, rc.X, rc.Y, rc.Right(), rc.Bottom());
}
bool VelmoMath::CheckHitPointRect(const PointF& p, const RectF& rc) {
  return IsInside(p.X, p.Y, rc.X, rc.Y, rc.Right(), rc.Bottom());
}

bool VelmoMath::CheckHitPointCircle(const Vector3D& pos1, const Vector3D& pos2, float r) {
  // Compares squares, which saves the root; the edge itself counts as inside.
  return Length2(Flat(pos1) - Flat(pos2)) <= r * r;
}
bool VelmoMath::CheckHitPointCircle(const PointF& p, const CircleF& circle) {
  return Length2(Flat(p) - Flat(circle.Position)) <= circle.Radius * circle.Radius;
}
bool VelmoMath::CheckHitCircle(const Vector3D& pos1, float rad1, const Vector3D& pos2, float rad2) {
  // Circles meet when their centres are no further apart than both radii together, so one shrinks
  // to a point and the other grows. Radii 2 and 3 with centres 5 apart just touch: 25 <= 25.
  return CheckHitPointCircle(pos1, pos2, rad1 + rad2);
}
bool VelmoMath::CheckHitCircle(const CircleF& c1, const CircleF& c2) {
  return CheckHitPointCircle(c1.Position, CircleF(c2.Position, c1.Radius + c2.Radius));
}

// Height counts here too, and each component of `min` must not exceed that of `max`, or nothing is
// inside.
bool VelmoMath::CheckHitPointBox(const Vector3D& p, const Vector3D& min, const Vector3D& max) {
  return min.x <= p.x && p.x <= max.x && min.y <= p.y && p.y <= max.y && min.z <= p.z &&
         p.z <= max.z;
}
bool VelmoMath::CheckHitPointBox(const PointF& p, const PointF& min, const PointF& max) {
  // H takes the place of z, so it must lie within its limits as well.
  return CheckHitPointBox(Vector3D{p.X, p.Y, p.H}, {min.X, min.Y, min.H}, {max.X, max.Y, max.H});
}

bool VelmoMath::CheckHitPointTriangle(const Vector3D& p, const Vector3D& v1, const Vector3D& v2,
                                      const Vector3D& v3) {
  return IsInTriangle(Flat(p), Flat(v1), Flat(v2), Flat(v3));
}
bool VelmoMath::CheckHitPointTriangle(const PointF& p, const PointF& v1, const PointF& v2,
                                      const PointF& v3) {
  return IsInTriangle(Flat(p), Flat(v1), Flat(v2), Flat(v3));
}

bool VelmoMath::CheckHitRect(int x1, int y1, int w1, int h1, int x2, int y2, int w2, int h2) {
  return Overlap(x1, y1, x1 + w1, y1 + h1, x2, y2, x2 + w2, y2 + h2);
}
bool VelmoMath::CheckHitRect(float x1, float y1, float w1, float h1, float x2, float y2, float w2,
                             float h2) {
  return Overlap(x1, y1, x1 + w1, y1 + h1, x2, y2, x2 + w2, y2 + h2);
}
bool VelmoMath::CheckHitRect(const RectF& a, const RectF& b) {
  return Overlap(a.X, a.Y, a.Right(), a.Bottom(), b.X, b.Y, b.Right(), b.Bottom());
}

bool VelmoMath::IsContainPoint(std::span<const Vector3D> v, float x, float z) {
  return IsInPolygon(v, {x, z});
}
bool VelmoMath::IsContainPoint(std::span<const PointF> v, float x, float z) {
  // For `PointF` vertices the z passed in is compared with Y.
  return IsInPolygon(v, {x, z});
}

}  // namespace velmo::loom
