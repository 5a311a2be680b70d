#include "game/screens/main/input/map_pointer.h"

#include "game/island/player.h"
#include "game/screens/main/input/hit_tests.h"
#include "game/state/app_data.h"
#include "game/world/map/map.h"

namespace game {

Pixel MapPointer::GetDrugPos() const {
  return drugEndPos_.value_or(drugPos_.value_or(AppData::GetPlayer().GetCursor()));
}

Cell MapPointer::GetCurCellLocation() const {
  const Pixel point = GetDrugPos();
  return Map::GetCellLocation(point.x, point.y);
}

MapChip* MapPointer::GetCursorChip() const {
  return GetChipAt(GetDrugPos());
}

void MapPointer::Lift() {
  if (!drugPos_) return;
  drugEndPos_ = drugPos_;
  drugPos_.reset();
  liftWait_ = CURSOR_HIDE_WAIT;
}

void MapPointer::AgeTouch() {
  if (drugEndPos_ && (drugPos_ || --liftWait_ < 0)) drugEndPos_.reset();
}

}  // namespace game
