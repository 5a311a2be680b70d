#include "game/screens/main/input/hit_tests.h"

#include "framework/util/math/velmo_math.h"
#include "game/island/human/human.h"
#include "game/island/player.h"
#include "game/state/app_data.h"
#include "game/world/map/map.h"

namespace game {
namespace {

/// A cell as it is seen: a diamond on a block of ground, from the corner of its box.
struct CellOutline {
  int left, right, top, middle, bottom;
  Rect side;
};

bool InTriangle(Pixel point, Pixel a, Pixel b, Pixel c) {
  const auto ground = [](Pixel p) { return Vector3D(p.x, 0, p.y); };
  return VelmoMath::CheckHitPointTriangle(ground(point), ground(a), ground(b), ground(c));
}

bool Contains(const CellOutline& cell, Pixel point) {
  const Pixel left{cell.left, cell.middle}, right{cell.right, cell.middle};
  const Rect& side = cell.side;
  return InTriangle(point, left, {Map::STEP_X, cell.top}, right) ||
         InTriangle(point, left, {Map::STEP_X, cell.bottom}, right) ||
         VelmoMath::CheckHitPointRect(point.x, point.y, side.X, side.Y, side.Width, side.Height);
}

Pixel CornerOf(const MapChip& chip) {
  return {chip.GetDrawX(), chip.GetDrawHeightY()};
}

bool Shows(const MapChip& chip, Pixel point) {
  const CellOutline outline{0, Map::CHIP_W, -1, 14, 29, {0, 14, Map::CHIP_W, chip.GetLift()}};
  return Contains(outline, point - CornerOf(chip));
}

}  // namespace

MapChip* GetChipAt(Pixel point) {
  Map& map = AppData::GetPlayer().GetCurrentMap();
  const Cell cell = Map::GetCellLocation(point.x, point.y);
  if (AppData::GetInstance().IsSelectModeNormal()) return map.GetAryMapChip(cell);

  static constexpr Cell kFrontToBack[] = {{1, 1}, {0, 1}, {1, 0}, {0, 0}};
  for (const Cell step : kFrontToBack) {
    MapChip* chip = map.GetAryMapChip(cell + step);
    if (chip && Shows(*chip, point)) return chip;
  }
  return map.GetAryMapChip(cell);
}

Pixel GetPointOn(const MapChip& chip) {
  return chip.GetCenter() -
         Pixel{0, AppData::GetInstance().IsSelectModeNormal() ? 0 : chip.GetLift()};
}

bool CheckTouchCell(Cell cell, Pixel point, int scale) {
  const MapChip* chip = AppData::GetPlayer().GetCurrentMap().GetAryMapChip(cell);
  const Pixel corner =
      chip ? CornerOf(*chip)
           : Pixel{Map::GetIsometricX(cell.x, cell.y), Map::GetIsometricY(cell.x, cell.y)};
  const int height = chip ? chip->GetLift() : 0;
  const int margin = 1000 / scale;
  const CellOutline outline{
      .left = -margin,
      .right = Map::CHIP_W + margin,
      .top = -margin / 2 - 2,
      .middle = 13,
      .bottom = margin / 2 + 28,
      .side = {-margin, 12 - margin, Map::CHIP_W + 2 * margin, height + 2 * margin}};
  return Contains(outline, point - corner);
}

bool CheckMouseCell(Cell cell, Pixel point) {
  const MapChip* chip = AppData::GetPlayer().GetCurrentMap().GetAryMapChip(cell);
  return chip && Contains({0, Map::CHIP_W, -1, 14, 29, {}}, point - CornerOf(*chip));
}

Pixel FootOf(const Human& person) {
  return {person.drawX_, person.drawY_ - person.drawH_ / Human::kHeightUnit};
}

bool IsOnPerson(const Human& person, Pixel point, Reach reach) {
  const Pixel off = point - FootOf(person);
  return off.x > -reach.left && off.x < reach.right && off.y > -reach.up && off.y < 0 &&
         person.Visible();
}

std::shared_ptr<Human> GetHumanAt(Pixel point, Reach reach) {
  const Map* map = &AppData::GetPlayer().GetCurrentMap();
  for (const auto& people : AppData::GetInstance().humans_) {
    for (const auto& person : people) {
      if (person->map_ == map && IsOnPerson(*person, point, reach)) return person;
    }
  }
  return nullptr;
}

}  // namespace game
