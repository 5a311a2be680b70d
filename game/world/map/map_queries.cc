/*
 * Answers lookups on the map's cells: one cell by position, the best cell of a set, or the cells
 * that meet a condition. The searches for a nearest cell hand a scoring function to Lowest, the
 * collecting ones mostly a condition to Select. Ports and area labels come from the lists that
 * Map::UpdatMapChipAddress fills, so those answers are only as fresh as its last run. Where
 * nothing fits, the result is null or an empty list.
 */
#include <algorithm>
#include <cstdint>
#include <utility>

#include "game/data/area.h"
#include "game/data/chip_model.h"
#include "game/island/building.h"
#include "game/world/map/map.h"

namespace game {
namespace {

using Score = std::optional<int64_t>;

/// The first with the lowest score, of those that have one.
MapChip* Lowest(const MapChips& chips, auto scoreOf) {
  // While this is null the first score is taken whatever it is, so bestScore needs no huge value
  // to begin with. Of the scores 9, 4 and 4 the second wins, as a tie does not replace it.
  MapChip* best = nullptr;
  int64_t bestScore = 0;
  for (MapChip* chip : chips) {
    const Score score = scoreOf(*chip);
    if (!score || (best && *score >= bestScore)) continue;
    best = chip;
    bestScore = *score;
  }
  return best;
}

// Squares are enough for comparing and need no root. They are taken in 64 bits because 50000
// squared alone would not fit into an int.
int64_t SquaredLength(int64_t x, int64_t y) {
  return x * x + y * y;
}

MapChip* Nearest(const MapChips& chips, Cell to) {
  return Lowest(chips, [&](const MapChip& chip) {
    return SquaredLength(chip.GetAX() - to.x, chip.GetAY() - to.y);
  });
}

MapChips Select(Grid<MapChip>& chips, auto wanted) {
  MapChips selected;
  for (MapChip& chip : chips) {
    if (wanted(chip)) selected.push_back(&chip);
  }
  return selected;
}

MapChips SelectArea(Grid<MapChip>& chips, int areaID) {
  return Select(chips, [&](const MapChip& chip) { return chip.areaID_ == areaID; });
}

MapChip* FirstOfArea(const MapChips& chips, int areaID) {
  const auto found = std::ranges::find(chips, areaID, &MapChip::areaID_);
  return found == chips.end() ? nullptr : *found;
}

/// How much speaks against stepping into an area from `outside`.
int EntryHindrance(const MapChip& outside, const MapChip& inside) {
  int hindrance = 0;
  if (outside.IsInHiddenArea()) hindrance += 10000;
  if (outside.IsWater() || outside.IsBeach()) hindrance += 1000;
  if (std::abs(outside.GetHeight() - inside.GetHeight()) > 1) hindrance += 100;
  return hindrance;
}

/// None for a cell that is not at the edge of its area.
Score EntryScore(const Grid<MapChip>& chips, const MapChip& chip, Cell from) {
  Score score;
  for (const Cell step : direction::kSteps) {
    const MapChip* outside = chips.Find(chip.GetCell() + step);
    if (!outside || outside->areaID_ == chip.areaID_) continue;
    // Summed over the sides that lead out. A corner with plain cells 5 and 6 away scores 11 and
    // loses to an edge cell with one at 6; a single water cell 3 away makes 1003.
    score = score.value_or(0) + EntryHindrance(*outside, chip) + Distance(outside->GetCell(), from);
  }
  return score;
}

}  // namespace

const MapChip* Map::GetAryMapChip(Cell cell, bool force) const {
  const MapChip* chip = mapchips_.Find(cell);
  return chip && (force || !chip->IsInHiddenArea()) ? chip : nullptr;
}

MapChip* Map::GetAryMapChip(Cell cell, bool force) {
  return const_cast<MapChip*>(std::as_const(*this).GetAryMapChip(cell, force));
}

// Compares in drawing positions, where Nearest compares in cells. Cells without a building and
// houses that are not empty get no score.
MapChip* Map::GetNearHouse(const MapChips& houses, int x, int y) {
  return Lowest(houses, [&](const MapChip& house) -> Score {
    if (!house.building_ || !house.building_->IsEmptyHouse()) return std::nullopt;
    return SquaredLength(house.GetDrawX() - x, house.GetDrawY() - y);
  });
}

MapChip* Map::GetNearPort(int type, int x, int y) const {
  return Nearest(ports_.at(type), GetCellLocation(x, y));
}

MapChips Map::GetCircleSea() {
  MapChips ring;
  const auto walk = [&](Cell cell, int dir, int inwards) {
    for (; mapchips_.Contains(cell); cell = cell + direction::kSteps[dir]) {
      MapChip* chip = &mapchips_.At(cell);
      if (chip->GetModel().CheckType(ChipModel::TYPE_PAVED_ROAD)) {
        // A paved road on the rim is looked past: the cell one step inwards counts instead, if
        // there is one and it is water.
        chip = mapchips_.Find(cell + direction::kSteps[inwards]);
      }
      if (chip && chip->IsWater() && !chip->IsInHiddenArea()) ring.push_back(chip);
    }
  };
  // The four walks share their corner cells, so a corner can be in the ring twice. Nearest gives
  // the same answer either way.
  walk({0, 0}, direction::kDown, direction::kRight);
  walk({GetWidthNum() - 1, 0}, direction::kDown, direction::kLeft);
  walk({0, 0}, direction::kRight, direction::kDown);
  walk({0, GetHeightNum() - 1}, direction::kRight, direction::kUp);
  return ring;
}

MapChip* Map::GetNearCircleSea(int x, int y) {
  return Nearest(GetCircleSea(), GetCellLocation(x, y));
}

MapChip* Map::GetNearAreaChip(const Area& area, int x, int y) {
  const Cell from = GetCellLocation(x, y);
  return Lowest(SelectArea(mapchips_, area.id_),
                [&](const MapChip& chip) { return EntryScore(mapchips_, chip, from); });
}

MapChips Map::GetHouseChip(int modelType) {
  return Select(mapchips_, [&](const MapChip& chip) {
    const ChipModel& model = chip.GetModel();
    return model.IsHouseChip() && model.CheckType(modelType) && !chip.IsUnknown();
  });
}

MapChips Map::GetOpenChips() {
  return Select(mapchips_,
                [](const MapChip& chip) { return chip.building_ && chip.IsInPlainSight(); });
}

MapChips Map::GetAreChips(const MapChip* chip) {
  return chip && chip->GetArea() ? SelectArea(mapchips_, chip->areaID_) : MapChips();
}

MapChip* Map::GetParentChip(const MapChip* chip) const {
  return chip ? FirstOfArea(areaParent_, chip->areaID_) : nullptr;
}

// Without noLimit, an area whose labelling cell was unknown at the last refresh gives null.
MapChip* Map::GetAreaParent(const Area* area, bool noLimit) const {
  return area ? FirstOfArea(noLimit ? noLimitAreaParent_ : areaParent_, area->id_) : nullptr;
}

}  // namespace game
