/*
 * Finds the player's maps, islands and course, and keeps what depends on them up to date. The maps
 * sit in slots, of which the home map is the fallback when the slot in view is empty. After
 * building work, UpdataMapInfo carries the change on to store room, the world map and the screen.
 * The cursor has a different place of storage for each kind of map.
 */
#include "game/data/chip_model.h"
#include "game/data/course.h"
#include "game/data/island.h"
#include "game/island/human/human.h"
#include "game/island/player.h"
#include "game/state/app_data.h"
#include "game/state/screens.h"
#include "game/world/chart/world_map.h"
#include "game/world/map/map.h"

namespace game {
namespace {

constexpr int kRoomOfSmallStore = 30;
constexpr int kRoomOfLargeStore = 100;

int RoomOf(const MapChips& stores, int smallType) {
  int room = 0;
  for (const MapChip* store : stores) {
    // Two small stores and a large one give 30 + 30 + 100 = 160.
    room += store->GetModel().CheckType(smallType) ? kRoomOfSmallStore : kRoomOfLargeStore;
  }
  return room;
}

// Compares island numbers, so two map objects of one island match; a missing map matches nothing,
// not even another missing one.
bool IsSameIsland(const Map* one, const Map* other) {
  return one && other && one->id_ == other->id_;
}

}  // namespace

Map& Player::GetCurrentMap() const {
  Map* map = GetMap(currentMapIndex_);
  return map ? *map : GetHomeMap();
}

int Player::MapIndexOf(const Map* map) const {
  // A null map skips the loop and gives -1; otherwise it would match the first empty slot.
  for (int slot = 0; map && slot < MAP_END; ++slot) {
    if (GetMap(slot) == map) return slot;
  }
  return -1;
}

bool Player::IsCurrentMapIsHome(const Map* map) const {
  return IsSameIsland(map, GetMap(MAP_HOME));
}

bool Player::IsCharHomeMap() const {
  return human_ && IsCurrentMapIsHome(human_->map_);
}

bool Player::IsCharSearchMap() const {
  return human_ && IsSameIsland(human_->map_, GetSearchMap());
}

Island& Player::GetCurrentIsland() const {
  return AppData::GetInstance().islandList_[GetCurrentMap().id_];
}

Island& Player::GetHomeIsland() const {
  const Table<Island>& islands = AppData::GetInstance().islandList_;
  for (Island& island : islands) {
    if (island.homeIsland_) return island;
  }
  // Reached only when no island is marked as home; the table must have a row.
  return islands[0];
}

Island* Player::GetSearchIsland() const {
  return AppData::GetInstance().islandList_.Find(search_.searchIslandIndex_);
}

Course* Player::GetSearchCourse() const {
  return AppData::GetInstance().courseList_.Find(search_.searchAreaIndex_);
}

void Player::UpdataMapInfo() {
  // The maps come first, since the store room below is counted from the home map's lists.
  for (const auto& map : map_) {
    if (map) map->UpdataMapInfo(false);
  }
  purse_.addFoodPointMax_ = RoomOf(GetHomeMap().foodStockPos_, ChipModel::TYPE_FOOD);
  purse_.addWoodPointMax_ = RoomOf(GetHomeMap().woodStockPos_, ChipModel::TYPE_MATERIAL);
  // Adding nothing drops what no longer has room.
  for (const POINT stored : {WOOD, FOOD}) AddResearchPoint(RESEARCH_ADD_OTHER, stored, 0);
  AppData::GetInstance().worldMap_->UpdataMapInfo();
  Screens::Get().RedrawMap();
}

Pixel Player::GetCursor() const {
  if (currentMapIndex_ == MAP_SEARCH) return {search_.searchMapCursorX_, search_.searchMapCursorY_};
  // Without a temporary map this falls through to the home cursor, whereas SetCursor then drops
  // the new position.
  if (currentMapIndex_ == MAP_TMP && map_[MAP_TMP]) {
    return {map_[MAP_TMP]->curX_, map_[MAP_TMP]->curY_};
  }
  AppData& app = AppData::GetInstance();
  return {app.GameInt(AppData::SAVEI_CURSOR_X), app.GameInt(AppData::SAVEI_CURSOR_Y)};
}

void Player::SetCursor(int slot, int x, int y) {
  if (slot == MAP_HOME) {
    AppData::GetInstance().GameInt(AppData::SAVEI_CURSOR_X) = x;
    AppData::GetInstance().GameInt(AppData::SAVEI_CURSOR_Y) = y;
  } else if (slot == MAP_SEARCH) {
    search_.searchMapCursorX_ = x;
    search_.searchMapCursorY_ = y;
  } else if (slot == MAP_TMP && map_[MAP_TMP]) {
    map_[MAP_TMP]->curX_ = x;
    map_[MAP_TMP]->curY_ = y;
  }
}

}  // namespace game
