/*
 * Cuts rows into equal cells, intersects and joins rectangles, and tests whether a point lies in a
 * polygon; circles go straight to `VelmoMath`. The functions keep no state. The polygon test asks
 * `CrossesRay` about one edge after another and sums their directions.
 */
#include "game/util/geometry.h"

#include <algorithm>

#include "framework/util/math/velmo_math.h"

namespace game {
namespace {

/// Whether the edge crosses the ray that runs from (x, y) to the right.
bool CrossesRay(int x, int y, Pixel from, Pixel to) {
  // `>=` puts an end exactly at height y with those below it, so a corner on the ray isn't counted
  // for both of its edges. It also drops level edges, which would divide by 0 further down.
  if ((from.y >= y) == (to.y >= y)) return false;
  if ((from.x >= x) == (to.x >= x)) return from.x >= x;
  return from.x + (to.x - from.x) * (y - from.y) / (to.y - from.y) >= x;
}

}  // namespace

Geometry::Extent Geometry::GetEvenlyDivisionArea(int left, int right, int padding, int index,
                                                 int max) {
  if (max <= 1) return {left, right};
  // The division cuts, and what remains stays free at the right: 0 to 101 with padding 5 and 3
  // cells gives width 30, and cell 2 runs from 70 to 100.
  const int width = (right - left - padding * (max - 1)) / max;
  const int start = left + index * (padding + width);
  return {start, start + width};
}

Rect Geometry::GetContainRect(const Rect& a, const Rect& b) {
  const int left = std::max(a.X, b.X), top = std::max(a.Y, b.Y);
  return {left, top, std::max(0, std::min(a.Right(), b.Right()) - left),
          std::max(0, std::min(a.Bottom(), b.Bottom()) - top)};
}

Rect Geometry::CompositeRect(const Rect& a, const Rect& b) {
  if (a.IsEmpty()) return b;
  if (b.IsEmpty()) return a;
  const int left = std::min(a.X, b.X), top = std::min(a.Y, b.Y);
  return {left, top, std::max(a.Right(), b.Right()) - left, std::max(a.Bottom(), b.Bottom()) - top};
}

bool Geometry::CheckPointInPolygon(int x, int y, std::span<const Pixel> corners) {
  int winding = 0;
  for (size_t i = 0; i < corners.size(); ++i) {
    const Pixel from = corners[i], to = corners[(i + 1) % corners.size()];
    // Edges going up the screen count -1, those going down 1. Outside they cancel out.
    if (CrossesRay(x, y, from, to)) winding += from.y >= y ? -1 : 1;
  }
  return winding != 0;
}

std::array<float, 3> Geometry::GetInscribedCircle(float ax, float ay, float bx, float by, float cx,
                                                  float cy) {
  return VelmoMath::GetInscribedCircle(ax, ay, bx, by, cx, cy);
}

std::array<float, 3> Geometry::GetCircumscribedCircle(float ax, float ay, float bx, float by,
                                                      float cx, float cy) {
  return VelmoMath::GetCircumscribedCircle(ax, ay, bx, by, cx, cy);
}

std::array<float, 3> Geometry::GetEscribedCircle(float ax, float ay, float bx, float by, float cx,
                                                 float cy, int side) {
  return VelmoMath::GetEscribedCircle(ax, ay, bx, by, cx, cy, side);
}

}  // namespace game
