/*
 * Turns arcs, pies and rounded rectangles into vertex and index lists and hands them to EmitShape.
 * WalkArc picks the angles, Ellipse turns each into a point, and the visitor joins that point to
 * the ones before it. DrawArc and FillArc gather points in the same two member lists, so each
 * clears them first.
 */
#include <algorithm>
#include <cmath>

#include "framework/graphics/graphics.h"
#include "framework/graphics/graphics_scopes.h"
#include "framework/util/math/fast_math.h"

namespace velmo::loom {
namespace {

constexpr float kPieStep = 8;  // degrees

/// More segments for larger ellipses.
float BandStep(float width, float height) {
  // A circle 50 across gives 8 + 8 * 5 = 48 segments of 7.5 degrees. The upper bound keeps the
  // step from falling below 0.1 degrees, and a NaN size fails the comparison and gets 360.
  const float segments = std::trunc(8 + 8 * (2 * (width + height) / 50 + 1));
  return segments >= 1 ? 360 / std::min(segments, 3600.0f) : 360;
}

struct Ellipse {
  float x, y, rx, ry;

  Ellipse(float left, float top, float width, float height)
      : x(left + width / 2), y(top + height / 2), rx(width / 2), ry(height / 2) {}

  /// `inset` narrows both radii.
  host::Vector2 At(float angle, float inset = 0) const {
    // Angle 0 lies to the right and 90 at the top, since y grows downwards.
    return {x + (rx - inset) * FastMath::Cos(angle), y - (ry - inset) * FastMath::Sin(angle)};
  }
};

}  // namespace

/// Visits the angles from the start to the end of an arc. Those between lie on a grid of steps, so
/// that arcs which begin elsewhere share them.
template <typename Visit>
void Graphics::WalkArc(float startAngle, float arcAngle, float step, Visit visit) {
  if (!std::isfinite(startAngle) || !std::isfinite(arcAngle)) return;
  float start = std::fmod(startAngle, 360.0f);
  if (start < 0) start += 360;
  float arc = std::clamp(arcAngle, -360.0f, 360.0f);
  // A backward arc becomes a forward one over the same stretch: 30 with -90 runs from -60 to 30.
  if (arc < 0) {
    start += arc;
    arc = -arc;
  }
  const float end = start + arc;
  visit(start);
  // From 90 to 180 with step 8 this gives 104, then 112 and on to 176, and min puts the last visit
  // exactly on 180. An arc of zero visits its start alone.
  float next = step + step * std::trunc((start + step) / step);
  if (next < start) next += step;
  for (float angle = start; angle < end; next += step) {
    angle = std::min(next, end);
    visit(angle);
  }
}

void Graphics::DrawArc(float x, float y, float width, float height, float startAngle,
                       float arcAngle, float lineWidth) {
  const MatrixScope scope(*this, x, y);
  UpdateGLClip();
  const Ellipse ellipse(x, y, width, height);
  const bool hairline = lineWidth == 0 && IsRenderGUIMode();
  shapeVerticies_.clear();
  shapeIndicies_.clear();
  WalkArc(startAngle, arcAngle, BandStep(width, height), [&](float angle) {
    const int next = static_cast<int>(shapeVerticies_.size());
    AddShapePoint(ellipse.At(angle, lineWidth));
    AddShapePoint(ellipse.At(angle));
    if (next == 0) return;
    // Each angle adds an inner and an outer vertex, so the previous pair starts two back. For next
    // 2 the triangles are 0, 1, 3 and 0, 3, 2.
    const int last = next - 2;
    if (hairline) {
      shapeIndicies_.insert(shapeIndicies_.end(), {last, next});
      return;
    }
    for (const int corner : {last, last + 1, next + 1, last, next + 1, next}) {
      shapeIndicies_.push_back(corner);
    }
  });
  EmitShape(u"* DrawArc", shapeVerticies_, shapeIndicies_,
            hairline ? host::Primitive::kLines : host::Primitive::kTriangles);
  CountShape();
}

void Graphics::DrawArc(float x, float y, float width, float height, float startAngle,
                       float arcAngle, float lineWidth, int color) {
  const ColorScope scope(*this, color);
  DrawArc(x, y, width, height, startAngle, arcAngle, lineWidth);
}

void Graphics::DrawArc2(float x, float y, float width, float height, float startAngle,
                        float arcAngle) {
  DrawArc(x, y, width - 1, height - 1, startAngle, arcAngle, 1);
}

void Graphics::FillArc(float x, float y, float width, float height, float startAngle,
                       float arcAngle) {
  const MatrixScope scope(*this, x, y);
  UpdateGLClip();
  const Ellipse ellipse(x, y, width, height);
  shapeVerticies_.clear();
  shapeIndicies_.clear();
  AddShapePoint({ellipse.x, ellipse.y});
  WalkArc(startAngle, arcAngle, kPieStep, [&](float angle) {
    const int next = static_cast<int>(shapeVerticies_.size());
    AddShapePoint(ellipse.At(angle));
    // Vertex 0 is the centre and 1 the first rim point, which has no neighbour yet; the following
    // point closes triangle 0, 1, 2.
    if (next == 1) return;
    for (const int corner : {0, next - 1, next}) shapeIndicies_.push_back(corner);
  });
  EmitShape(u"* FillArc", shapeVerticies_, shapeIndicies_);
  CountShape();
}

void Graphics::FillArc(float x, float y, float width, float height, float startAngle,
                       float arcAngle, int color) {
  const ColorScope scope(*this, color);
  FillArc(x, y, width, height, startAngle, arcAngle);
}

void Graphics::FillRoundRect(float x, float y, float width, float height, float r) {
  // The pieces meet without overlapping, so a translucent colour is not laid down twice. At 100 by
  // 60 with r 10, the middle is 80 wide and the side strips are 10 by 40. Twice r must not exceed
  // either side.
  const float d = 2 * r;
  FillArc(x, y, d, d, 90, 90);
  FillArc(x + width - d, y, d, d, 0, 90);
  FillArc(x + width - d, y + height - d, d, d, 270, 90);
  FillArc(x, y + height - d, d, d, 180, 90);
  FillRect(x, y + r, r, height - d);
  FillRect(x + r, y, width - d, height);
  FillRect(x + width - r, y + r, r, height - d);
}

void Graphics::FillRoundRect(float x, float y, float width, float height, float r, int color) {
  const ColorScope scope(*this, color);
  FillRoundRect(x, y, width, height, r);
}

}  // namespace velmo::loom
