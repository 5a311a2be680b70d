#include "game/world/map/map.h"

namespace game {
namespace {

// Added before dividing and taken off after, so that points above the map round down too.
constexpr int kHalfCellsAhead = 100;

/// The point along the grid's own square axes.
Pixel TopView(Pixel point) {
  return {point.x + 2 * point.y, point.y - point.x / 2};
}

}  // namespace

Cell Map::GetCellLocation(int x, int y) {
  const Pixel top = TopView({x, y});
  return {((top.x + (kHalfCellsAhead - 1) * STEP_X) / STEP_X - kHalfCellsAhead) / 2,
          ((top.y + (kHalfCellsAhead + 1) * STEP_Y) / STEP_Y - kHalfCellsAhead) / 2};
}

Cell Map::GetCellLocation(float x, float y) {
  return GetCellLocation(static_cast<int>(x), static_cast<int>(y));
}

Pixel Map::GetCellCenter(int xi, int yi, int ofsx, int ofsy) {
  return {GetIsometricX(xi, yi) + (ofsx - ofsy) * 2 + STEP_X,
          GetIsometricY(xi, yi) + ofsx + ofsy + STEP_Y};
}

int Map::GetPreferenceDirection(int x, int y) {
  const Pixel offset = TopView({x, y}) - TopView(GetCellCenter(GetCellLocation(x, y)));
  if (std::abs(offset.x) > std::abs(offset.y)) {
    return offset.x > 0 ? direction::kRight : direction::kLeft;
  }
  if (std::abs(offset.y) > std::abs(offset.x)) {
    return offset.y > 0 ? direction::kDown : direction::kUp;
  }
  return direction::kNone;
}

}  // namespace game
