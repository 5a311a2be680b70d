/*
 * Finds the corners of walks and turns points by quarters. Corners are worked out in the view from
 * the top, where the axes are at right angles, and carried back; the turns share `Turned`.
 */
#include "game/util/isometric.h"

#include "host/base/exception.h"

namespace game {
namespace {

template <typename T>
std::array<T, 2> Turned(T x, T y, int quarters) {
  switch (quarters) {
    case 0:
      return {x, y};
    case 1:
      return {-y, x};
    case 2:
      return {-x, -y};
    case 3:
      return {y, -x};
    default:
      throw host::OutOfRangeException(u"A direction is a number from 0 to 3.");
  }
}

}  // namespace

Pixel Isometric::GetCrossPoint(int x1, int y1, int x2, int y2, bool side) {
  const Pixel first = TransormTopView(x1, y1), second = TransormTopView(x2, y2);
  // One point lends its x, the other its y. From (0, 0) to (0, 30), seen from the top (60, 30),
  // the corners are (30, 15) for true and (-30, 15) for false.
  return side ? TransormIsometricView(second.x, first.y) : TransormIsometricView(first.x, second.y);
}

std::array<Pixel, 2> Isometric::GetCrossPoint(int x1, int y1, int x2, int y2) {
  return {GetCrossPoint(x1, y1, x2, y2, true), GetCrossPoint(x1, y1, x2, y2, false)};
}

Pixel Isometric::RotatePoint(int x, int y, int dir) {
  const auto [turnedX, turnedY] = Turned(x, y, dir);
  return {turnedX, turnedY};
}

std::array<float, 2> Isometric::RotatePoint(float x, float y, int dir) {
  return Turned(x, y, dir);
}

Pixel Isometric::RotateCellPoint(int x, int y, int dir) {
  // The cell's picture is stretched to a square, turned, and squeezed again.
  constexpr float kStretch = 2.107f, kSqueeze = 0.474f, kWidth = 59, kStretchedHeight = 58.996f;
  auto [turnedX, turnedY] = Turned(static_cast<float>(x), static_cast<float>(y) * kStretch, dir);
  // Turning about the picture's corner leads out of it; one width or height brings a place back.
  // With `dir` 1, (10, 5) becomes (48, 5).
  if (turnedX < 0) turnedX += kWidth;
  if (turnedY < 0) turnedY += kStretchedHeight;
  return {static_cast<int>(turnedX + 0.5f), static_cast<int>(turnedY * kSqueeze + 0.5f)};
}

}  // namespace game
