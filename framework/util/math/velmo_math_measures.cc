/*
 * Computes angles, dot products, distances, normals and the figures of a throw from plain
 * coordinates. A full turn is 360 here. Nothing is kept between calls, and only TransPoint changes
 * an argument of its caller, the view matrix.
 */
#include <cmath>

#include "framework/util/geometry/transform.h"
#include "framework/util/math/fast_math.h"
#include "framework/util/math/velmo_math.h"

namespace velmo::loom {

float VelmoMath::VecToAngle(float x, float z) {
  if (x == 0 && z == 0) return 0;
  if (x == 0 && z < 0) return 180;
  const float angle = FastMath::Atan2(z, x);
  return x < 0 ? std::fmod(angle + 180, 360.0f) : angle;
}

float VelmoMath::VecToAngle(float v1x, float v1y, float v2x, float v2y) {
  const auto normalize = [](float& x, float& y) {
    const float length2 = x * x + y * y;
    if (length2 > 0.9999f && length2 < 1.0001f) return;
    const float length = FastMath::Sqrt(length2);
    x /= length;
    y /= length;
  };
  normalize(v1x, v1y);
  normalize(v2x, v2y);
  const float dot = DotProduct(v1x, v1y, v2x, v2y);
  // fmax and fmin prefer a number to NaN, so without this a NaN would be clamped to -1 and pass
  // for a real angle.
  if (std::isnan(dot)) return dot;
  const float angle = FastMath::Acos(std::fmin(std::fmax(dot, -1.0f), 1.0f));
  // Acos alone covers half a turn; the sign of the cross product tells which half it is. From (1,
  // 0), the vector (0, 1) gives 90 and (0, -1) gives 270.
  return v1y * v2x - v1x * v2y > 0 ? 360 - angle : angle;
}

float VelmoMath::GetDifferenceAngle(float angle1, float angle2) {
  const float difference = std::fabs(angle2 - angle1);
  if (difference <= 180) return difference;
  // One angle is moved by a turn towards the other: 350 and 10 differ by 340, so 350 becomes -10
  // and the answer is 20.
  return std::fabs(angle2 - (angle2 >= angle1 ? angle1 + 360 : angle1 - 360));
}

std::array<float, 3> VelmoMath::TransPoint(float x, float y, float z, Transform& viewMatrix,
                                           int viewAngle) {
  constexpr float kHalfView = 120;
  // viewAngle / 2 is an integer division, so 45 counts as 22.
  const float focus = kHalfView / FastMath::Tan(static_cast<float>(viewAngle / 2));
  // The translation stays in the caller's matrix. Transforming the origin afterwards yields the
  // place of (x, y, z) as the view sees it.
  viewMatrix.Translate({x, y, z});
  const Vector3D p = viewMatrix.TransVector({});
  return {focus * p.x / p.z + kHalfView, focus * p.y / p.z + kHalfView, p.z};
}

int VelmoMath::DotProduct(int ax, int ay, int bx, int by, int cx, int cy, int dx, int dy) {
  return (bx - ax) * (dx - cx) + (by - ay) * (dy - cy);
}
float VelmoMath::DotProduct(float ax, float ay, float bx, float by, float cx, float cy, float dx,
                            float dy) {
  return (bx - ax) * (dx - cx) + (by - ay) * (dy - cy);
}
int VelmoMath::DotProduct(int ax, int ay, int bx, int by, int cx, int cy) {
  return DotProduct(ax, ay, bx, by, ax, ay, cx, cy);
}
float VelmoMath::DotProduct(float ax, float ay, float bx, float by, float cx, float cy) {
  return DotProduct(ax, ay, bx, by, ax, ay, cx, cy);
}
float VelmoMath::DotProduct(float v1x, float v1y, float v2x, float v2y) {
  return v1x * v2x + v1y * v2y;
}

float VelmoMath::GetDistanceSq(float x1, float y1, float x2, float y2) {
  return (y2 - y1) * (y2 - y1) + (x2 - x1) * (x2 - x1);
}
float VelmoMath::GetDistance(float x1, float y1, float x2, float y2) {
  return FastMath::Sqrt(GetDistanceSq(x1, y1, x2, y2));
}

int VelmoMath::GetLineSide(float px, float py, float x1, float y1, float x2, float y2) {
  // Twice the signed area of the triangle. For the line (0, 0) to (1, 0) the point (0, 1) gives 1,
  // and swapping the line's ends flips the sign.
  const float side = (y2 - py) * x1 + (y1 - y2) * px + (py - y1) * x2;
  return side > 0 ? 1 : side < 0 ? -1 : 0;
}

Vector3D VelmoMath::GetNormalVector(const Vector3D& p1, const Vector3D& p2, const Vector3D& p3) {
  Vector3D normal;
  normal.Cross(p2 - p1, p3 - p1);
  normal.Normalize();
  return normal;
}

std::array<float, 2> VelmoMath::GetNormalVector2D(float x1, float y1, float x2, float y2) {
  const float dx = x2 - x1, dy = y2 - y1;
  const float length = FastMath::Sqrt(dx * dx + dy * dy);
  // From (0, 0) to (3, 4) the result is (0.8, -0.6). Two equal points skip the division and give a
  // zero vector.
  return length == 0 ? std::array{dy, -dx} : std::array{dy / length, -dx / length};
}

PointF VelmoMath::GetNormalVector2D(const PointF& v1, const PointF& v2) {
  const auto [x, y] = GetNormalVector2D(v1.X, v1.Y, v2.X, v2.Y);
  return {x, y, 0};
}

float VelmoMath::GetArrivalAngle(float speed, float gravity, float distance) {
  // A throw carries speed² * sin(2 * angle) / gravity, so this is the sine of the doubled angle.
  // Above 1 the distance is out of reach; otherwise asin leads to the flatter of the two possible
  // angles.
  const float sine = gravity * distance / (speed * speed);
  return sine > 1 ? Hit::kNan : FastMath::Asin(sine) * 0.5f;
}

float VelmoMath::GetArrivalDistance(float speed, float gravity, float angle) {
  return FastMath::Cos(angle) * speed * (FastMath::Sin(angle) * speed) * 2 / gravity;
}

float VelmoMath::GetArrivalSpeed(float gravity, float angle, float distance) {
  return FastMath::Sqrt(distance / (FastMath::Sin(angle + angle) / gravity));
}

}  // namespace velmo::loom
