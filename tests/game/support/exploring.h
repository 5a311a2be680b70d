#pragma once

#include "game/data/area.h"
#include "game/data/course.h"
#include "game/data/island.h"
#include "game/island/player.h"
#include "game/state/app_data.h"
#include "game/world/chart/world_map.h"
#include "game/world/map/map.h"
#include "game/world/search/search_course.h"

// The places of the packaged game, for tests of explorations and journeys.
namespace game::exploring {

inline Area& FirstArea() {
  return AppData::GetInstance().areaList_[0];
}

inline Course& CourseOf(const Area& area) {
  return AppData::GetInstance().courseList_[area.course_.at(0)];
}

/// Of an area of the home island, which is brought out of hiding.
inline MapChip& GateOf(Area& area) {
  area.hide_ = false;
  AppData::GetPlayer().UpdataMapInfo();
  return *AppData::GetPlayer().GetHomeMap().GetAreaParent(&area, /*noLimit=*/true);
}

/// A run that is suspended at its start.
inline SearchCourse& BeginRun(Course& course, std::vector<Casket> chests = {}) {
  Exploration& search = AppData::GetPlayer().search_;
  search.searchAreaIndex_ = course.id_;
  search.searchCourse_ = std::make_unique<SearchCourse>(course);
  search.reserveCasket_ = std::move(chests);
  return *search.searchCourse_;
}

inline Island& IslandWith(bool Island::*flag) {
  return *std::ranges::find(AppData::GetInstance().islandList_, true, flag);
}

/// Inhabited, and open to every kind of investment.
inline Island& Neighbour() {
  Island& island = AppData::GetInstance().islandList_[1];
  island.investOk_.fill(true);
  return island;
}

inline WorldChip& LabelOf(const Island& island) {
  return *std::ranges::find_if(AppData::GetInstance().worldMap_->mapchips_, [&](WorldChip& chip) {
    return chip.areaParent_ && chip.islandID_ == island.id_;
  });
}

}  // namespace game::exploring
