// A building for which a rebuild rule holds counts down, is then announced, and keeps the offer
// until it is taken or the rule no longer holds.

#include <algorithm>

#include "framework/settings/config.h"
#include "framework/util/log.h"
#include "game/data/chip_model.h"
#include "game/data/fix_event.h"
#include "game/data/rebuild.h"
#include "game/island/building.h"
#include "game/island/human/human.h"
#include "game/island/player.h"
#include "game/state/app_data.h"
#include "game/state/screens.h"
#include "game/world/map/map.h"
#include "javalib/jstring.h"

namespace game {
namespace {

constexpr int kCheckedAround = 4;
constexpr int8_t kWaitAmongMany = 127, kWaitAlone = 5;
constexpr int8_t kDownGradeFrames = 20;

FixEvent& Event(int id) {
  return AppData::GetInstance().eventList_[id];
}

void SetOffer(Building& building, bool possible) {
  building.rebuild_ = possible;
  building.rebuildOk_ = false;
  building.rebuildWait_ = possible ? kWaitAmongMany : 0;
}

/// The rules that hold for the building become known. Answers whether there are any.
bool DiscoverRules(const Map& map, const MapChip& chip, bool log) {
  const Human* dweller = chip.building_->GetHouseHuman();
  bool any = false;
  for (Rebuild& rule : AppData::GetInstance().rebuildList_) {
    if (!rule.CheckRebuild(dweller, map, &chip, chip.GetModelID())) continue;
    rule.find_ = any = true;
    if (log) Log::Info(u"改築:" + JString::ValueOf(rule.id_) + u"番");
  }
  return any;
}

// An offer that was there before goes on as it was.
void RenewOffer(Map& map, MapChip& chip, bool amongMany) {
  Building& building = *chip.building_;
  const bool offered = building.rebuild_, unseen = building.rebuildOk_;
  const int8_t wait = building.rebuildWait_;
  map.RebuildCheckOne(chip);
  if (!building.rebuild_) return;
  if (building.IsBuild()) {
    SetOffer(building, false);
  } else if (offered) {
    building.rebuildOk_ = unseen || amongMany;
    building.rebuildWait_ = wait;
  } else if (!amongMany) {
    building.rebuildWait_ = kWaitAlone;
  }
}

int PlaceAmongMonsters(const Human& monster) {
  const auto& monsters = AppData::GetInstance().humans_[AppData::HUMAN_ENEMY];
  const auto found = std::ranges::find(monsters, &monster, &std::shared_ptr<Human>::get);
  return static_cast<int>(found - monsters.begin());
}

void TellOfRebuild(const MapChip& chip) {
  const Human* dweller = chip.building_->GetHouseHuman();
  if (!dweller) {
    Event(EV_NATURE_REBUILD).StartEvent(Talk::TYPE_OPERATOR, 0, chip.GetModel().name_);
  } else if (dweller->enemyModel_) {
    Event(EV_REBUILD_OK).StartEvent(Talk::TYPE_RESIDENT_ENEMY, PlaceAmongMonsters(*dweller));
  } else {
    Event(EV_REBUILD_OK).StartEvent(Talk::TYPE_CHARACTER, dweller->characterIndex_);
  }
}

void ExplainFirstRebuild(const MapChip& chip) {
  FixEvent& explanation = Event(EV_FIRST_REBUILD_OK);
  if (explanation.CheckEvent()) return;
  AppData::Push(Screens::Get().MakeMoveCamera(chip.GetDrawX() + Map::STEP_X,
                                              chip.GetDrawHeightY() + Map::STEP_Y));
  explanation.StartEvent();
}

/// Puts the building's last earlier model in its place, finished and with the same dweller.
void FallBack(Map& map, MapChip& chip, const Human* dweller) {
  std::vector<int16_t> history = chip.building_->buildHistory_;
  chip.Build(history.back());
  if (!chip.building_) return;
  history.pop_back();
  Building& building = *chip.building_;
  building.buildHistory_ = std::move(history);
  building.build_ = false;
  building.humanHouseID_ = dweller ? dweller->id_ : -1;
  building.downGradeFrame_ = kDownGradeFrames;
  map.ColParam(/*effect=*/false, /*withSites=*/true);
  Event(EV_FIRST_DOWN_GRADE).ExeEvent();
}

}  // namespace

void Map::RebuildCheck(MapChip* target, bool circle) {
  if (!target || !target->building_) return;
  const Cell centre = target->GetCell();
  if (circle) {
    // A form is lost for good, and what a building site gives is only missing for a while.
    ColParam(/*effect=*/false, /*withSites=*/true);
    ForEachBuildingAround(centre, kCheckedAround, [&](MapChip& chip) { DownGradeCheck(chip); });
    ColParam(/*effect=*/false);
  }
  ForEachBuildingAround(centre, circle ? kCheckedAround : 0,
                        [&](MapChip& chip) { RenewOffer(*this, chip, circle); });
}

void Map::RebuildCheckOne(MapChip& chip) {
  if (chip.building_) SetOffer(*chip.building_, DiscoverRules(*this, chip, /*log=*/false));
}

bool Map::CheckReBuild(MapChip& chip, int srcModelID, int dstModelID) {
  const Human* dweller = chip.building_ ? chip.building_->GetHouseHuman() : nullptr;
  return std::ranges::any_of(AppData::GetInstance().rebuildList_, [&](const Rebuild& rule) {
    return rule.dstChip_ == dstModelID && rule.CheckRebuild(dweller, *this, &chip, srcModelID);
  });
}

void Map::DownGradeCheck(MapChip& chip) {
  while (chip.building_ && chip.building_->IsRebuild() &&
         !CheckReBuild(chip, chip.building_->buildHistory_.back(), chip.GetModelID())) {
    FallBack(*this, chip, chip.building_->GetHouseHuman());
  }
}

void Map::AnnounceRebuild(MapChip& chip) {
  chip.building_->rebuildOk_ = true;
  TellOfRebuild(chip);
  DiscoverRules(AppData::GetPlayer().GetHomeMap(), chip, Config::DEBUG);
  ExplainFirstRebuild(chip);
}

}  // namespace game
