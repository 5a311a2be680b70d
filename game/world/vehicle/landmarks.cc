/*
 * Answers where on the player's home island vehicles enter, stop and leave. Some places are
 * counted from the edges of the map, others are searched for among its chips or picked at random.
 * Nothing is kept between calls, so the answers follow changes to the map.
 */
#include "game/world/vehicle/landmarks.h"

#include "game/data/chip_model.h"
#include "game/data/support/rolls.h"
#include "game/island/player.h"
#include "game/state/app_data.h"
#include "game/world/map/map.h"

namespace game::landmarks {
namespace {

Map& Home() {
  return AppData::GetPlayer().GetHomeMap();
}

Pixel FromBottomCorner(int columns, int rows) {
  // On a map of 20 by 30 cells, (1, 1) means cell (18, 28).
  return Map::GetCellCenter(Home().GetWidthNum() - 1 - columns, Home().GetHeightNum() - 1 - rows);
}

template <class T>
T* Pick(const std::vector<T*>& list) {
  return list.empty() ? nullptr : AnyOf(list);
}

}  // namespace

MapChip* PickAny(const std::vector<MapChip*>& chips) {
  return Pick(chips);
}
Character* PickAny(const std::vector<Character*>& people) {
  return Pick(people);
}

Pixel ShipEntry() {
  return FromBottomCorner(1, 1);
}
Pixel RoadEnd() {
  return FromBottomCorner(0, 0);
}

Pixel ShipExit(int heading) {
  if (heading != direction::kUp) return FromBottomCorner(0, 1);
  return Map::GetCellCenter(Home().GetWidthNum() - 1, 0);
}

std::optional<Pixel> RailEnd() {
  for (int x = 0; x < Home().GetWidthNum(); ++x) {
    const MapChip& chip = Home().mapchips_.At({x, 0});
    // Only the top row is searched, and the leftmost rail in it wins.
    if (chip.GetModel().CheckType(ChipModel::TYPE_RAIL_ROAD)) return chip.GetCenter();
  }
  return std::nullopt;
}

Pixel PickSkyGate() {
  const MapChip* sea = PickAny(Home().GetCircleSea());
  return sea ? sea->GetCenter() : Map::GetCellCenter(0, 0);
}

const MapChip* PickLandingPlace() {
  const MapChip* heliport = PickAny(Home().ports_[Map::kHeliport]);
  // Null when the island has neither, so callers must check.
  return heliport ? heliport : PickAny(Home().ports_[Map::kWharf]);
}

Cell Berth(const MapChip& wharf) {
  const int pier = FindNeighbour(wharf.GetCell(), ChipModel::TYPE_BRIDGE);
  // With the pier on the left the berth is on the right; without a pier it is above.
  const int side = pier == direction::kNone ? direction::kUp : direction::Opposite(pier);
  return wharf.GetCell() + direction::kSteps[side];
}

int FindNeighbour(Cell cell, int chipType) {
  for (int dir = 0; dir < direction::kCount; ++dir) {
    const MapChip* next = Home().GetAryMapChip(cell + direction::kSteps[dir]);
    // Where several sides match, the lowest direction number wins.
    if (next && next->GetModel().CheckType(chipType)) return dir;
  }
  return direction::kNone;
}

}  // namespace game::landmarks
