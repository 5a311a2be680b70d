#include <algorithm>
#include <stdexcept>

#include "game/data/chip_model.h"
#include "game/data/consumables.h"
#include "game/data/enemy.h"
#include "game/data/equip.h"
#include "game/data/fix_event.h"
#include "game/data/rebuild.h"
#include "game/data/research.h"
#include "game/data/survival.h"
#include "game/data/trophy.h"
#include "game/screens/base/form_manager.h"
#include "game/world/map/map.h"
#include "tests/game/support/played_island.h"

namespace game {
namespace {

void FindAllThings(AppData& app) {
  for (ChipModel& model : app.chipModel_) {
    if (model.buildCost_ > 0 || model.IsShop()) model.Add(3);
  }
  for (Consumables& item : app.consList_) item.Add(item.id_ % 3 * 20 + 1);
  for (Equip& equip : app.equipList_) equip.Add(equip.id_ % 3 * 20 + 1);
  for (Survival& tool : app.survivalList_) tool.Find();
  for (Research& research : app.researchList_) research.find_ = true;
  for (Rebuild& recipe : app.rebuildList_) recipe.find_ = recipe.id_ % 4 != 3;
  for (Trophy& trophy : app.trophyList_) {
    if (trophy.id_ % 2 == 0) trophy.SetClearTime(3, 11);
  }
}

void FillParty(AppData& app) {
  for (int kind = 1; kind < 8; ++kind) {
    const auto monster = app.enemyList_[kind].GetGachaEnemy(10 * kind, 0);
    if (kind < app.player_->GetForceMax()) monster->SetForceID(kind);
    app.player_->AddEnemyBox(monster);
    app.player_->AddMapEnemy(monster);
  }
}

}  // namespace

void PlayedIsland::SilenceStory() {
  WaitForForm(AppData::FORMID_TITLE);
  for (FixEvent& event : app().eventList_) {
    event.termScript_.clear();
    event.moveScript_.clear();
  }
}

void PlayedIsland::StartGame() {
  constexpr int kFade = 25;
  const auto starter = std::ranges::find(app().enemyList_, true, &Enemy::firstFriend_);
  app().NewGame(0, starter->GetInitEnemy(1), u"Eversummer", false, false);
  FormManager::GetInstance().ChangeCurrentForm(app().frmGame_, false);
  Step(kFade);
}

void PlayedIsland::MakeLate() {
  for (int flag = 0; flag <= Player::FLAG_SHOP_HARVEST_OK; ++flag) player().EventFlagOn(flag);
  FindAllThings(app());
  FillParty(app());
  for (int resident = 1; resident < 9; ++resident) player().AddMapResident(resident);
  for (const int type : {ChipModel::TYPE_RESEARCH, ChipModel::TYPE_ITEM_SHOP,
                         ChipModel::TYPE_GOLD_SHOP, ChipModel::TYPE_GACHA_SHOP}) {
    Build(FindModel(type).id_);
  }
  player().shoppingEquipLv_ = player().shoppingItemLv_ = player().shoppingChipLv_ = 9;
  player().AddMoney(Player::MONEY_TYPE_GUEST, 1234567);
  for (const Player::POINT point : {Player::FOOD, Player::WOOD, Player::GOLD}) Stock(point) = 500;
}

MapChip& PlayedIsland::Build(int modelID) {
  const ChipModel& model = app().chipModel_[modelID];
  for (MapChip& chip : player().GetHomeMap().mapchips_) {
    if (chip.GetModel().type_ != ChipModel::TYPE_NATURE || !chip.CheckBuild(&model)) continue;
    chip.PutBuilding(modelID, true);
    player().UpdataMapInfo();
    return chip;
  }
  throw std::runtime_error("The home island has no room for another facility.");
}

}  // namespace game
