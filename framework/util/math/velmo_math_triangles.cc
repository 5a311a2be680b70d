/*
 * Finds the area and the inscribed, circumscribed and escribed circles of a triangle, each centre
 * being a mean of the corners under weights made from the side lengths.
 */
#include <cmath>

#include "framework/util/math/velmo_math.h"

namespace velmo::loom {
namespace {

struct Triangle {
  float ax, ay, bx, by, cx, cy;

  // Sides are named after the corner they face, so A runs from b to c.
  float A() const { return VelmoMath::GetDistance(bx, by, cx, cy); }
  float B() const { return VelmoMath::GetDistance(cx, cy, ax, ay); }
  float C() const { return VelmoMath::GetDistance(ax, ay, bx, by); }
  // The absolute value lets the corners come in either turning direction.
  float TwiceArea() const { return std::fabs((bx - ax) * (cy - ay) - (by - ay) * (cx - ax)); }

  /// The mean of the corners by these weights, over `total`.
  VelmoMath::CircleResult Circle(float a, float b, float c, float total, float radius) const {
    return {(a * ax + b * bx + c * cx) / total, (a * ay + b * by + c * cy) / total, radius};
  }
};

}  // namespace

float VelmoMath::GetTriangleArea(float ax, float ay, float bx, float by, float cx, float cy) {
  return Triangle{ax, ay, bx, by, cx, cy}.TwiceArea() * 0.5f;
}

VelmoMath::CircleResult VelmoMath::GetInscribedCircle(float ax, float ay, float bx, float by,
                                                      float cx, float cy) {
  // Matches none of the sides 0 to 2, so no length is negated and the circle stays inside.
  constexpr int kNoSide = -1;
  return GetEscribedCircle(ax, ay, bx, by, cx, cy, kNoSide);
}

VelmoMath::CircleResult VelmoMath::GetCircumscribedCircle(float ax, float ay, float bx, float by,
                                                          float cx, float cy) {
  const Triangle triangle{ax, ay, bx, by, cx, cy};
  const float a = triangle.A(), b = triangle.B(), c = triangle.C();
  const float a2 = a * a, b2 = b * b, c2 = c * c, area = triangle.TwiceArea() * 0.5f;
  // These weights add up to 16 area². For (0, 0), (4, 0), (0, 3) they are 0, 288 and 288 over 576:
  // centre (2, 1.5), radius 60 / 24 = 2.5. Corners on one line would make the divisors 0.
  return triangle.Circle(a2 * (b2 + c2 - a2), b2 * (a2 + c2 - b2), c2 * (a2 + b2 - c2),
                         16 * area * area, a * b * c / (4 * area));
}

VelmoMath::CircleResult VelmoMath::GetEscribedCircle(float ax, float ay, float bx, float by,
                                                     float cx, float cy, int side) {
  const Triangle triangle{ax, ay, bx, by, cx, cy};
  // Side 0 is ab, 1 is bc and 2 is ca. Negating a length moves the circle outside, across that
  // side: for (0, 0), (4, 0), (0, 3) side 1 gives a total of 2, centre (6, 6) and radius 6.
  const float a = side == 1 ? -triangle.A() : triangle.A();
  const float b = side == 2 ? -triangle.B() : triangle.B();
  const float c = side == 0 ? -triangle.C() : triangle.C();
  const float total = a + b + c;
  return triangle.Circle(a, b, c, total, triangle.TwiceArea() / total);
}

}  // namespace velmo::loom
