/*
 * Lists the cells of the build menu and steps its cursor. Rows point into the models of AppData
 * and own nothing.
 */
#include "game/screens/development/build/build_rows.h"

#include <algorithm>

#include "game/data/survival.h"
#include "game/island/player.h"
#include "game/screens/sub/scroll.h"
#include "game/state/app_data.h"

namespace game {
namespace {

// A place past the end becomes the end, so a short list still gets its tool.
void Weave(std::vector<BuildRow>& rows, ptrdiff_t place, const BuildRow& tool) {
  rows.insert(rows.begin() + std::min(place, std::ssize(rows)), tool);
}

}  // namespace

int BuildRow::GetCost() const {
  if (kind == kModel) return model->buildCost_;
  return kind == kSwap ? ChipModel::REPLACE_COST : 0;
}

BuildRows ListBuildRows() {
  BuildRows rows;
  const ChipModel* ground = nullptr;
  for (const ChipModel& model : AppData::GetInstance().chipModel_) {
    if (model.removeChip_) {
      ground = &model;
    } else if (model.find_) {
      rows.at(static_cast<size_t>(model.Category())).push_back({BuildRow::kModel, &model});
    }
  }
  // Sorted before the tools go in, as they carry the ground's sortID_. Models a, b, c then become
  // a, demolish, b, swap, c.
  for (auto& category : rows) {
    std::ranges::stable_sort(category, {}, [](const BuildRow& row) { return row.model->sortID_; });
  }
  if (!ground) return rows;
  Weave(rows[0], 1, {BuildRow::kDemolish, ground});
  if (AppData::GetPlayer().GetSurvival(Survival::TYPE_MAPCHIP_CHANGE)) {
    Weave(rows[0], 3, {BuildRow::kSwap, ground});
  }
  return rows;
}

// Seven rows make 4 lines, or 8 cells, so a step down from cell 7 gives 9 and wraps to 1.
int StepInColumn(int cell, int step, int rowCount) {
  const int lines = std::max((rowCount + 1) / 2, 3);
  return Wrap(cell + 2 * step, 2 * lines);
}

}  // namespace game
