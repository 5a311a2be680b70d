#include "game/screens/main/input/cursor_motion.h"

#include <algorithm>
#include <cmath>

#include "framework/util/math/velmo_math.h"
#include "game/screens/main/map_camera.h"

namespace game {
namespace {

struct Pace {
  int straight, diagonal;
};

Pace PaceAfter(int moving, float slowness) {
  if (moving > static_cast<int>(20 / slowness)) return {12, 10};
  if (moving > static_cast<int>(3 / slowness)) return {6, 8};
  return {3, 4};
}

bool IsInside(Pixel point, const Rect& box) {
  return VelmoMath::CheckHitPointRect(point.x, point.y, box.X, box.Y, box.Width, box.Height);
}

int GlideAlongAxis(float& speed, float& rest) {
  constexpr float kBraking = 1.75f, kStandstill = 0.5f;
  rest += speed;
  speed /= kBraking;
  if (std::abs(speed) < kStandstill) speed = 0;
  const int whole = static_cast<int>(rest);
  rest -= whole;
  return whole;
}

}  // namespace

Pixel CursorStep(Directions held, int moving, float slowness) {
  const Pace pace = PaceAfter(moving, slowness);
  const int across = held.right ? 1 : held.left ? -1 : 0;
  const int along = held.up ? -1 : held.down ? 1 : 0;
  if (across != 0 && along != 0) {
    const int length = static_cast<int>(slowness * pace.diagonal);
    return {across * length, along * length / 2};
  }
  const int length = static_cast<int>(slowness * pace.straight);
  return {across * length, along * length};
}

Directions EdgesAt(Pixel finger, const Rect& view) {
  constexpr int kEdge = 24, kBottomEdge = 46;
  return {.up = finger.y<view.Y + kEdge, .right = finger.x> view.Right() - kEdge,
          .down = finger.y > view.Bottom() - kBottomEdge,
          .left = finger.x < view.X + kEdge};
}

Pixel AddBuildCursor(Pixel cursor, Pixel step, const Rect& box) {
  if (IsInside(cursor, box)) return IsInside(cursor + step, box) ? step : Pixel{};
  const Pixel nearest{std::clamp(cursor.x, box.X, box.Right()),
                      std::clamp(cursor.y, box.Y, box.Bottom())};
  return nearest - cursor;
}

void Inertia::Start(Pixel speed) {
  speedX_ = speed.x;
  speedY_ = speed.y;
  restX_ = restY_ = 0;
}

Pixel Inertia::Step() {
  return {GlideAlongAxis(speedX_, restX_), GlideAlongAxis(speedY_, restY_)};
}

Pinch::Pinch(int scale)
    : value_(scale < 100 ? scale : scale + (scale == 100 ? kRest / 2 : kRest)) {}

int Pinch::Add(int amount, int scaleMin) {
  value_ = std::clamp(value_ + amount, scaleMin, MapCamera::kScaleMax + kRest);
  return value_ <= 100 ? value_ : std::max(value_ - kRest, 100);
}

int WheelZoom::Add(int pixels, int scale) {
  constexpr int kPixelsANotch = 20, kPercentANotch = 25;
  const int notches = (rest_ + pixels) / kPixelsANotch;
  rest_ = (rest_ + pixels) % kPixelsANotch;
  if (notches == 0) return scale;
  const int from = (scale + (notches < 0 ? kPercentANotch - 1 : 0)) / kPercentANotch;
  return (from + notches) * kPercentANotch;
}

}  // namespace game
