#include "game/world/map/map.h"

namespace game {
namespace {

// Added before dividing and taken off after, so that points above the map round down too.
constexpr int kHalfCellsAhead = 100;

}  // namespace

Cell Map::GetCellLocation(int x, int y) {
  const Pixel top = TransormTopView(x, y);
  return {((top.x + (kHalfCellsAhead - 1) * STEP_X) / STEP_X - kHalfCellsAhead) / 2,
          ((top.y + (kHalfCellsAhead + 1) * STEP_Y) / STEP_Y - kHalfCellsAhead) / 2};
}

Cell Map::GetCellLocation(float x, float y) {
  return GetCellLocation(static_cast<int>(x), static_cast<int>(y));
}

int Map::GetPreferenceDirection(int x, int y) {
  const Pixel centre = GetCellCenter(GetCellLocation(x, y));
  const Pixel offset = TransormTopView(x, y) - TransormTopView(centre.x, centre.y);
  if (std::abs(offset.x) > std::abs(offset.y)) {
    return offset.x > 0 ? direction::kRight : direction::kLeft;
  }
  if (std::abs(offset.y) > std::abs(offset.x)) {
    return offset.y > 0 ? direction::kDown : direction::kUp;
  }
  return direction::kNone;
}

}  // namespace game
