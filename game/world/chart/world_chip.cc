/*
 * Fills one cell of the sea chart from its line of text and answers questions about it through the
 * tables in AppData. The cell keeps the numbers of its model and island, not pointers, and looks
 * them up at each call.
 */
#include "game/world/chart/world_chip.h"

#include "game/data/island.h"
#include "game/data/world_chip_model.h"
#include "game/state/app_data.h"
#include "game/world/chart/world_map.h"
#include "game/world/grid_text.h"

namespace game {

WorldChip::WorldChip(Cell cell)
    : drawX_(WorldMap::GetIsometricX(cell.x, cell.y)),
      drawY_(WorldMap::GetIsometricY(cell.x, cell.y)),
      cell_(cell) {}

void WorldChip::UnPack(std::u16string_view text) {
  const grid_text::CellLine line = grid_text::ReadCell(text);
  // Checked before a field is set, so a refused line leaves the cell as it was.
  if (!AppData::GetInstance().worldChipModelList_.Has(line.model)) {
    throw std::runtime_error("the sea chart names the unknown model " + std::to_string(line.model));
  }
  modelId_ = line.model;
  height_ = line.height;
  islandID_ = line.owner;
  areaParent_ = line.labels;
}

Pixel WorldChip::GetCenter() const {
  return WorldMap::GetCellCenter(cell_);
}
int WorldChip::GetLift() const {
  // Height 3 lifts by 6 pixels. ReadCell() admits heights 0 to 5, the indexes of this list.
  return WorldMap::heightList.at(height_);
}

WorldChipModel* WorldChip::GetModel() const {
  return AppData::GetInstance().worldChipModelList_.Find(modelId_);
}

Island* WorldChip::GetIsland() const {
  return islandID_ == -1 ? nullptr : &AppData::GetInstance().islandList_[islandID_];
}

bool WorldChip::IsOnHiddenIsland() const {
  const Island* island = GetIsland();
  return island && island->IsHide();
}

bool WorldChip::IsSelect(bool seaCheck) const {
  const Island* island = GetIsland();
  return island && !island->IsHide() && !island->IsHideSea() && !(seaCheck && GetModel()->sea_);
}

}  // namespace game
