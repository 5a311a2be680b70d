/*
 * Turns the home island into a crowded one for tests that need many buildings and people. It works
 * on the global app data, so a game must be loaded first. Areas are opened before building starts,
 * and the map's information is brought up to date once all buildings stand.
 */
#pragma once

#include <iterator>

#include "game/data/area.h"
#include "game/data/chip_model.h"
#include "game/data/island.h"
#include "game/island/player.h"
#include "game/numbers/rows.h"
#include "game/state/app_data.h"
#include "game/world/map/map.h"
#include "tests/game/support/played_island.h"

namespace game {

/// All land of the home island is open, every other cell built on, and twenty more people live
/// there.
inline void FillIsland() {
  AppData& app = AppData::GetInstance();
  Player& player = AppData::GetPlayer();
  for (const int area : player.GetHomeIsland().area_) app.areaList_[area].forceBreak_ = true;
  const ChipModel* models[] = {&PlayedIsland::FindModel(ChipModel::TYPE_HOME),
                               &PlayedIsland::FindModel(ChipModel::TYPE_FARM),
                               &PlayedIsland::FindModel(ChipModel::TYPE_SHOP),
                               &app.chipModel_[row::chips::LAMP]};
  for (MapChip& chip : player.GetHomeMap().mapchips_) {
    // The row picks the model: rows 0, 4 and 8 get homes, 1 and 5 farms, 2 and 6 shops, 3 and 7
    // lamps.
    const ChipModel* model = models[chip.GetAY() % std::size(models)];
    // Cells that can't take the model stay as they are, so fewer than half may be filled.
    if (chip.GetAX() % 2 == 0 && chip.CheckBuild(model)) chip.PutBuilding(model->id_, true);
  }
  player.UpdataMapInfo();
  for (int character = 1; character <= 20; ++character) player.AddMapResident(character);
}

}  // namespace game
