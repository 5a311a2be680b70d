/*
 * Draws the slice of an image that a ray sweeps over as it turns about the middle. DrawImageArc
 * turns the angles into a start and a positive sweep, finds with CrossEdges where the first and
 * last rays leave the rectangle, and adds the corners between them. The middle and these points
 * form a Fan of triangles, which goes to DrawPolygons with a texel for each point.
 */
#include <algorithm>
#include <array>
#include <cmath>
#include <optional>

#include "framework/graphics/graphics.h"
#include "framework/resources/image/image.h"
#include "framework/util/log.h"
#include "framework/util/math/fast_math.h"
#include "framework/util/math/velmo_math.h"

namespace velmo::loom {
namespace {

/// A point on the edge of the image: where it is drawn, and its place in the source.
struct EdgePoint {
  host::Vector2 at, texel;
  float angle = 0;  // from the first ray
};

struct Box {
  float left, top, right, bottom;

  PointF Centre() const { return {(left + right) / 2, (top + bottom) / 2, 0}; }
};

/// Where a ray from `centre` crosses the vertical or the horizontal edge of the box on its way.
PointF CrossEdge(const Box& box, const PointF& centre, float cos, float sin, bool vertical) {
  // y grows downwards, so minus the sine makes angles run anticlockwise: 90 points up.
  const PointF along(centre.X + cos, centre.Y - sin, 0);
  if (vertical) {
    // The line through the centre meets both sides, so the sign of the cosine picks the one ahead.
    const float x = cos < 0 ? box.left : box.right;
    return VelmoMath::GetCrossLine(centre, along, {x, box.top, 0}, {x, box.bottom, 0});
  }
  const float y = sin > 0 ? box.top : box.bottom;
  return VelmoMath::GetCrossLine(centre, along, {box.left, y, 0}, {box.right, y, 0});
}

std::optional<EdgePoint> CrossEdges(const Box& target, const Box& source, float angle) {
  const float cos = FastMath::Cos(angle), sin = FastMath::Sin(angle);
  for (const bool vertical : {true, false}) {
    // A ray that runs along these edges never crosses them.
    if ((vertical ? cos : sin) == 0) continue;
    const PointF at = CrossEdge(target, target.Centre(), cos, sin, vertical);
    // The vertical edge may be met far above or below the box; then the horizontal one is tried.
    // Half a pixel of play keeps a ray through a corner from failing both tests.
    if (!VelmoMath::CheckHitPointRect(at.X, at.Y, target.left - 0.5f, target.top - 0.5f,
                                      target.right - target.left + 1,
                                      target.bottom - target.top + 1)) {
      continue;
    }
    PointF centre = source.Centre();
    centre.X -= 0.01f;  // keeps to this side of the middle texels' edge
    centre.Y -= 0.01f;
    const PointF texel = CrossEdge(source, centre, cos, sin, vertical);
    return EdgePoint{{at.X, at.Y}, {texel.X, texel.Y}};
  }
  return std::nullopt;
}

/// How far the sweep has to go from the first ray to that of the point.
float AngleFrom(const EdgePoint& first, const EdgePoint& point, const PointF& centre) {
  const auto angleOf = [&centre](const EdgePoint& on) {
    return VelmoMath::VecToAngle(on.at.x - centre.X, on.at.y - centre.Y);
  };
  // Wraps the turn into 0 to 360: from 350 to 20 the difference is -330, which becomes 30.
  const float angle = angleOf(point) - angleOf(first);
  return angle < 0 ? angle + 360 : angle;
}

/// In the order in which the sweep meets them.
std::array<EdgePoint, 4> CornersFrom(const EdgePoint& first, const Box& target, const Box& source) {
  std::array<EdgePoint, 4> corners{{{{target.left, target.top}, {source.left, source.top}},
                                    {{target.right, target.top}, {source.right, source.top}},
                                    {{target.right, target.bottom}, {source.right, source.bottom}},
                                    {{target.left, target.bottom}, {source.left, source.bottom}}}};
  for (EdgePoint& corner : corners) corner.angle = AngleFrom(first, corner, target.Centre());
  std::ranges::sort(corners, {}, &EdgePoint::angle);
  return corners;
}

/// Triangles that share their first point, the middle.
struct Fan {
  // Enough for seven points: the middle, the first ray, four corners and the last ray. Each point
  // after the second adds one triangle.
  static constexpr std::array kIndicies{0, 1, 2, 0, 2, 3, 0, 3, 4, 0, 4, 5, 0, 5, 6};
  std::array<host::Vector3, 7> verticies{};
  std::array<host::Vector2, 7> texels{};
  size_t count = 0;

  void Add(host::Vector2 at, host::Vector2 texel) {
    verticies[count] = {at.x, at.y, 0};
    texels[count++] = texel;
  }
};

}  // namespace

void Graphics::DrawImageArc(const std::shared_ptr<Image>& image, float x, float y, float startAngle,
                            float arcAngle) {
  const int width = image ? image->GetWidth() : 0, height = image ? image->GetHeight() : 0;
  DrawImageArc(image, x, y, 0, 0, width, height, startAngle, arcAngle);
}

void Graphics::DrawImageArc(const std::shared_ptr<Image>& image, float x, float y, int sx, int sy,
                            int width, int height, float startAngle, float arcAngle) {
  if (!image) {
    Log::Info(u"[drawImage] image=null");
    return;
  }
  image->CheckUse();
  const float sweep = std::min(std::abs(arcAngle), 360.0f);
  // Written as a negation so that a sweep of NaN is refused too.
  if (!std::isfinite(startAngle) || !(sweep >= 0.1f)) return;
  // A negative arc is the same slice begun at its other end: 90 with -30 becomes a start of 60 and
  // a sweep of 30.
  const float start = std::fmod(arcAngle < 0 ? startAngle + arcAngle : startAngle, 360.0f);

  const auto w = static_cast<float>(width), h = static_cast<float>(height);
  const auto u = static_cast<float>(sx), v = static_cast<float>(sy);
  // Half on each side: an expansion of 2 draws 100 pixels as 102, while the source stays as it is.
  const float expand = imageExpand_ / 2;
  const Box target{x - expand, y - expand, x + w + expand, y + h + expand};
  const Box source{u, v, u + w, v + h};
  const auto first = CrossEdges(target, source, start);
  const auto last = CrossEdges(target, source, start + std::fmod(sweep, 360.0f));
  if (!first || !last) return;

  const PointF centre = target.Centre();
  // In a full turn the last ray falls on the first, and AngleFrom would give 0 and lose the
  // corners.
  const float end = sweep >= 360 ? 360 : AngleFrom(*first, *last, centre);
  Fan fan;
  fan.Add({centre.X, centre.Y}, {u + w / 2, v + h / 2});
  fan.Add(first->at, first->texel);
  for (const EdgePoint& corner : CornersFrom(*first, target, source)) {
    // On a square, a sweep from 0 to 90 has its corners at 45, 135, 225 and 315, so one is added:
    // four points, two triangles, six indices.
    if (corner.angle <= end) fan.Add(corner.at, corner.texel);
  }
  fan.Add(last->at, last->texel);
  DrawPolygons(image, {.verticies = std::span(fan.verticies).first(fan.count),
                       .texCoords = std::span(fan.texels).first(fan.count),
                       .indicies = std::span(Fan::kIndicies).first((fan.count - 2) * 3),
                       .pivot = host::Vector2{x, y}});
}

}  // namespace velmo::loom
