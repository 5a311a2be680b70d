/*
 * Reads the sea chart into a grid of cells and answers where things lie on it. UnPack fills the
 * grid, then UpdataMapInfo derives the camera's bounds and the lists of label and port cells,
 * which the lookups by island search instead of the whole grid. Those lists point into mapchips_,
 * so they hold only until the grid is replaced. The conversions between pixels and cells work
 * without a chart.
 */
#include "game/world/chart/world_map.h"

#include <algorithm>

#include "game/data/island.h"
#include "game/data/world_chip_model.h"
#include "game/world/extent.h"
#include "game/world/grid_text.h"
#include "game/world/map/map.h"

namespace game {
namespace {

// Room for the camera around the cells' origins.
constexpr int kViewLeft = 20, kViewTop = 22, kViewWider = 70, kViewHigher = 54;
// Added before dividing and taken off after, so that points above the chart round down too.
constexpr int kHalfCellsAhead = 100;

WorldChips Select(Grid<WorldChip>& chips, auto wanted) {
  WorldChips selected;
  for (WorldChip& chip : chips) {
    if (wanted(chip)) selected.push_back(&chip);
  }
  return selected;
}

WorldChip* FirstOfIsland(const WorldChips& chips, int island) {
  const auto found = std::ranges::find(chips, island, &WorldChip::islandID_);
  return found == chips.end() ? nullptr : *found;
}

}  // namespace

void WorldMap::UnPack(std::u16string_view text) {
  const std::vector<std::u16string_view> lines = grid_text::SplitLines(text);
  const grid_text::Size size = grid_text::ReadSize(lines, 1);
  mapchips_ = Grid<WorldChip>(size.columns, size.rows, [](Cell cell) { return WorldChip(cell); });
  size_t line = 0;
  for (WorldChip& chip : mapchips_) chip.UnPack(lines[++line]);
  UpdataMapInfo();
}

void WorldMap::UpdataMapInfo() {
  UpdateMapChipView();
  parentChips_ = Select(mapchips_, [](const WorldChip& chip) { return chip.areaParent_; });
  portChips_ = Select(mapchips_, [](const WorldChip& chip) { return chip.GetModel()->port_; });
  homeIslandChip_ = nullptr;
  for (WorldChip* chip : parentChips_) {
    if (chip->GetIsland() && chip->GetIsland()->homeIsland_) homeIslandChip_ = chip;
  }
}

void WorldMap::UpdateMapChipView() {
  Extent origins;
  for (const WorldChip& chip : mapchips_) {
    // A hidden island doesn't widen the camera's range, which is why this runs again once islands
    // are revealed. Open sea counts.
    if (!chip.IsOnHiddenIsland()) origins.Include(chip.drawX_, chip.drawY_);
  }
  const Rect span = origins.Span();
  // The span covers origins only. With 20 taken off the left and 70 added to the width, the view
  // ends 50 pixels right of the last origin, and likewise 32 below the lowest.
  view_ = {span.X - kViewLeft, span.Y - kViewTop, span.Width + kViewWider,
           span.Height + kViewHigher};
}

Pixel WorldMap::GetCellCenter(int xi, int yi, int ofsx, int ofsy) {
  // One unit of ofsx leads 2 pixels right and 1 down, one of ofsy 2 left and 1 down, so 5 units
  // make a step to the next cell.
  return {GetIsometricX(xi, yi) + (ofsx - ofsy) * 2 + STEP_X,
          GetIsometricY(xi, yi) + ofsx + ofsy + STEP_Y};
}

Cell WorldMap::GetCellLocation(int x, int y) {
  // The centre of cell (2, 1) is the point (20, 20). For the column, 20 + 40 + 990 is 1050, or 105
  // steps; less 100 and halved, that gives 2. For the row, 10 + 505 is 515, or 103 steps, which
  // gives 1.
  return {((x + 2 * y + (kHalfCellsAhead - 1) * STEP_X) / STEP_X - kHalfCellsAhead) / 2,
          ((y - x / 2 + (kHalfCellsAhead + 1) * STEP_Y) / STEP_Y - kHalfCellsAhead) / 2};
}

Cell WorldMap::GetCellLocation(float x, float y) {
  return GetCellLocation(static_cast<int>(x), static_cast<int>(y));
}

WorldChip* WorldMap::GetParentChip(const WorldChip* chip) const {
  return chip ? FirstOfIsland(parentChips_, chip->islandID_) : nullptr;
}

WorldChip* WorldMap::GetParentChip(const Island& island) const {
  return FirstOfIsland(parentChips_, island.id_);
}

WorldChip* WorldMap::GetPortChip(int islandIndex) const {
  return FirstOfIsland(portChips_, islandIndex);
}

std::optional<Pixel> WorldMap::GetPortPoint(int islandIndex) const {
  const WorldChip* port = GetPortChip(islandIndex);
  return port ? std::optional(port->GetCenter()) : std::nullopt;
}

std::optional<Pixel> WorldMap::GetPortPoint(const Island& island) const {
  return GetPortPoint(island.id_);
}

std::optional<Pixel> WorldMap::GetPortPoint(const Map& map) const {
  return GetPortPoint(map.id_);
}

WorldChips WorldMap::GetRoadChip(bool road) {
  return Select(mapchips_, [&](const WorldChip& chip) {
    return road ? chip.GetModel()->road_ : chip.GetModel()->railroad_;
  });
}

WorldChips WorldMap::GetIslandGroup(int island) {
  return Select(mapchips_, [&](const WorldChip& chip) { return chip.islandID_ == island; });
}

}  // namespace game
