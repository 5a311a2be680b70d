#include "game/screens/main/building/building_work.h"

#include <ranges>
#include <utility>

#include "framework/lang/language.h"
#include "game/data/chip_model.h"
#include "game/data/fix_event.h"
#include "game/data/survival.h"
#include "game/island/building.h"
#include "game/island/human/human.h"
#include "game/island/player.h"
#include "game/numbers/events.h"
#include "game/numbers/sounds.h"
#include "game/numbers/world_animations.h"
#include "game/screens/main/building/road_line.h"
#include "game/state/app_data.h"
#include "game/world/map/map.h"

namespace game {
namespace {

void AddWood(int amount) {
  ThePlayer().AddResearchPoint(Player::RESEARCH_ADD_OTHER, Player::WOOD, amount);
}

bool CheckStock(const ChipModel& model) {
  if (model.noNumLimit_ || model.num_ > 0) return true;
  App().AddPopup(Language::LT(u"<0>を持っていません", model.name_));
  return false;
}

void House(Human::Type kind, int houseType) {
  const MapChips houses = ThePlayer().GetHomeMap().GetHouseChip(houseType);
  for (const auto& person : App().humans_[kind]) {
    if (person->GetHouseChip()) continue;
    const Pixel place = person->GetPosition();
    if (MapChip* house = Map::GetNearHouse(houses, place.x, place.y)) person->MoveInto(*house);
  }
}

void HouseTheHomeless() {
  House(Human::TYPE_RESIDENT, ChipModel::TYPE_HOME);
  House(Human::TYPE_ENEMY, ChipModel::TYPE_ENEMY_HOUSE);
}

void ShowChangedSurroundings() {
  constexpr int kWaitBetweenNumbers = 50;
  App().RemoveSetChipEffect();
  const auto changes = ThePlayer().GetHomeMap().ColParam(true);
  for (const auto& [change, chip] : changes | std::views::reverse) {
    int wait = 0;
    for (int param = 0; param < std::ssize(change); ++param) {
      if (change[param] == 0) continue;
      App().AddSetChipEffect(param, change[param], chip->GetDrawX() + Map::STEP_X,
                             chip->GetDrawHeightY() + Map::STEP_Y, wait);
      wait += kWaitBetweenNumbers;
    }
  }
}

void Refund(const MapChip& chip, const ChipModel& model) {
  const int wood = GetRefund(model);
  if (wood == 0) return;
  AddWood(wood);
  App().AddEffectAddPoint(Player::WOOD, wood, chip.GetDrawX() + 19, chip.GetDrawHeightY() + 27);
}

void TearDown(MapChip& chip, int ground) {
  chip.Destruct(ThePlayer().GetHomeMap(), ground, false);
  App().AddEffect(0, anim::effect::BIG_SMOKE, chip.GetDrawX() + 30, chip.GetDrawHeightY() + 14);
}

void TalkAboutDemolition(const MapChip& chip) {
  static constexpr std::pair<int, int> kEvents[] = {
      {ChipModel::TYPE_RESEARCH, EV_BREAK_RESEARCH_HOUSE},
      {ChipModel::TYPE_ITEM_SHOP, EV_DESTRUCT_ITEM_SHOP},
      {ChipModel::TYPE_GACHA_SHOP, EV_DESTRUCT_GACHA_SHOP},
      {ChipModel::TYPE_GOLD_SHOP, EV_DESTRUCT_GOLD_SHOP},
  };
  if (chip.building_ && chip.building_->IsRebuild()) {
    App().eventList_[EV_FIRST_DESTRUCT_CHIP].ExeEvent();
  }
  for (const auto& [type, event] : kEvents) {
    if (chip.GetModel().CheckType(type)) App().eventList_[event].ExeEvent();
  }
}

Master* MasterOf(const MapChip& chip) {
  if (!chip.GetModel().CheckType(ChipModel::TYPE_DOJO)) return nullptr;
  return ThePlayer().GetMaster(chip.GetAX(), chip.GetAY());
}

void MoveMaster(Master* master, Cell home) {
  if (!master) return;
  master->homeX = home.x;
  master->homeY = home.y;
}

/// What a facility takes along when it moves.
struct Belongings {
  explicit Belongings(const MapChip& chip)
      : history(chip.building_->buildHistory_),
        harvests(chip.building_->shopHarvest_),
        master(MasterOf(chip)) {}

  void MoveTo(MapChip& chip) {
    MoveMaster(master, chip.GetCell());
    if (!chip.building_) return;
    chip.building_->buildHistory_ = std::move(history);
    chip.building_->shopHarvest_ = std::move(harvests);
  }

  std::vector<int16_t> history, harvests;
  Master* master;
};

}  // namespace

bool CheckWood(int cost) {
  if (ThePlayer().GetResearchPoint(Player::WOOD) >= cost) return true;
  App().AddPopup(Language::LT(u"<0>が足りません", Player::GetPointName(Player::WOOD)));
  return false;
}

int GetRefund(const ChipModel& model) {
  return ThePlayer().GetSurvival(Survival::TYPE_RECYCLE) ? model.buildCost_ / 2 : 0;
}

void BuildFacility(MapChip& chip, ChipModel& model) {
  App().RemoveAllPopup();
  if (!CheckWood(model.buildCost_) || !CheckStock(model)) return;
  App().PlaySe(RESSND_SE_SECCHI);
  chip.Build(model.id_);
  ThePlayer().UpdataMapInfo();
  AddWood(-model.buildCost_);
  if (!model.noNumLimit_) model.Add(-1);
  HouseTheHomeless();
}

bool LayRoad(const std::vector<MapChip*>& line, const ChipModel& road) {
  const int price = GetBuildRoadPrice(line, road);
  if (!CheckWood(price)) return false;
  App().PlaySe(RESSND_SE_SECCHI);
  AddWood(-price);
  Map& map = ThePlayer().GetHomeMap();
  for (MapChip* chip : line) {
    if (!chip->CheckBuild(&road)) continue;
    chip->Destruct(map, road.id_, true);
    map.RebuildCheck(chip);
  }
  ThePlayer().UpdataMapInfo();
  return true;
}

void DemolishFacility(MapChip& chip, int ground) {
  TalkAboutDemolition(chip);
  MoveMaster(MasterOf(chip), kNoCell);
  ChipModel& removed = chip.building_ ? chip.building_->GetDestructModel() : chip.GetModel();
  if (!removed.noNumLimit_) removed.Add(1);
  Refund(chip, removed);
  TearDown(chip, ground);
  App().PlaySe(RESSND_SE_DESTRUCT);
  ShowChangedSurroundings();
  ThePlayer().GetHomeMap().RebuildCheck(&chip);
  ThePlayer().UpdataMapInfo();
}

void DemolishRoad(const std::vector<MapChip*>& line, int ground) {
  App().PlaySe(RESSND_SE_DESTRUCT);
  Map& map = ThePlayer().GetHomeMap();
  for (MapChip* chip : line) {
    if (!chip->GetModel().CheckType(ChipModel::TYPE_ROAD)) continue;
    Refund(*chip, chip->GetModel());
    chip->Destruct(map, ground, false);
    map.RebuildCheck(chip);
  }
  ThePlayer().UpdataMapInfo();
}

void SwapFacilities(MapChip& first, MapChip& second, int ground) {
  Belongings ofFirst(first), ofSecond(second);
  const ChipModel& secondModel = second.GetModel();
  second.Build(first.GetModelID());
  if (secondModel.CheckType(ChipModel::TYPE_BEACH)) {
    TearDown(first, ground);
  } else {
    first.Build(secondModel.id_);
  }
  ofFirst.MoveTo(second);
  ofSecond.MoveTo(first);
  for (MapChip* chip : {&second, &first}) ThePlayer().GetHomeMap().RebuildCheck(chip);
  for (MapChip* chip : {&second, &first}) {
    if (chip->building_) chip->building_->build_ = true;
  }
  HouseTheHomeless();
  ShowChangedSurroundings();
  ThePlayer().UpdataMapInfo();
  AddWood(-kSwapCost);
}

}  // namespace game
