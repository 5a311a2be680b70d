/*
 * Plays the application up to its title and then puts it into a state from which sub screens can
 * be opened and operated. The constructor starts a fresh game; MakeLate enriches it with things,
 * monsters, residents and facilities. Open and Play step some frames after their action, so that
 * the forms can react before a test looks at them.
 */
#include "tests/game/support/sub_screen_game.h"

#include <algorithm>
#include <map>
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
#include "game/island/building.h"
#include "game/screens/base/form_manager.h"
#include "game/world/map/map.h"

namespace game {
namespace {

void FindAllThings(AppData& app) {
  for (ChipModel& model : app.chipModel_) {
    if (model.buildCost_ > 0 || model.IsShop()) model.Add(3);
  }
  // Spreads the stocks over three amounts: ids 0, 1 and 2 add 1, 21 and 41, and id 3 starts over
  // with 1.
  for (Consumables& item : app.consList_) item.Add(item.id_ % 3 * 20 + 1);
  for (Equip& equip : app.equipList_) equip.Add(equip.id_ % 3 * 20 + 1);
  for (Survival& tool : app.survivalList_) tool.Find();
  for (Research& research : app.researchList_) research.find_ = true;
  // Ids 3, 7, 11 and so on stay unfound, so both cases occur in the list.
  for (Rebuild& recipe : app.rebuildList_) recipe.find_ = recipe.id_ % 4 != 3;
  for (Trophy& trophy : app.trophyList_) {
    if (trophy.id_ % 2 == 0) trophy.SetClearTime(3, 11);
  }
}

void FillParty(AppData& app) {
  for (int kind = 1; kind < 8; ++kind) {
    const auto monster = app.enemyList_[kind].GetGachaEnemy(10 * kind, 0);
    // Kinds at or above GetForceMax get no party slot here, but still join the box and the island.
    if (kind < app.player_->GetForceMax()) monster->SetForceID(kind);
    app.player_->AddEnemyBox(monster);
    app.player_->AddMapEnemy(monster);
  }
}

}  // namespace

SubScreenGame::SubScreenGame(Setup setup) : PlayedGame(std::move(setup)) {
  if (!StepUntil(
          [] { return Top() && Top()->GetId() == AppData::FORMID_TITLE && Top()->IsAlive(); })) {
    throw std::runtime_error("The game did not reach its title.");
  }
  // Emptied before StartGame, so the new game begins with events that have nothing left in these
  // two scripts.
  for (FixEvent& event : app().eventList_) {
    event.termScript_.clear();
    event.moveScript_.clear();
  }
  StartGame();
}

void SubScreenGame::StartGame() {
  const auto starter = std::ranges::find(app().enemyList_, true, &Enemy::firstFriend_);
  app().NewGame(0, starter->GetInitEnemy(1), u"Eversummer", false, false);
  FormManager::GetInstance().ChangeCurrentForm(app().frmGame_, false);
  Step(25);
}

void SubScreenGame::MakeLate() {
  for (int flag = 0; flag <= Player::FLAG_SHOP_HARVEST_OK; ++flag) player().EventFlagOn(flag);
  FindAllThings(app());
  FillParty(app());
  for (int resident = 1; resident < 9; ++resident) player().AddMapResident(resident);
  for (const int type : {ChipModel::TYPE_RESEARCH, ChipModel::TYPE_ITEM_SHOP,
                         ChipModel::TYPE_GOLD_SHOP, ChipModel::TYPE_GACHA_SHOP}) {
    Build(FindModel(type));
  }
  player().shoppingEquipLv_ = player().shoppingItemLv_ = player().shoppingChipLv_ = 9;
  player().AddMoney(Player::MONEY_TYPE_GUEST, 1234567);
  for (const Player::POINT point : {Player::FOOD, Player::WOOD, Player::GOLD}) Stock(point) = 500;
}

// Takes the first natural cell in map order that CheckBuild accepts, so an existing facility is
// not replaced, and throws when there is none.
MapChip& SubScreenGame::Build(int modelID) {
  const ChipModel& model = app().chipModel_[modelID];
  for (MapChip& chip : player().GetHomeMap().mapchips_) {
    if (chip.GetModel().type_ != ChipModel::TYPE_NATURE || !chip.CheckBuild(&model)) continue;
    chip.PutBuilding(modelID, true);
    player().UpdataMapInfo();
    return chip;
  }
  throw std::runtime_error("The home island has no room for another facility.");
}

// Gives the first row of that type; the table must contain one.
int SubScreenGame::FindModel(int type) {
  return std::ranges::find(app().chipModel_, type, &ChipModel::type_)->id_;
}

SubFormPtr SubScreenGame::Open(SubFormPtr form) {
  FormManager::GetInstance().Push(form);
  Step(5);
  return form;
}

int SubScreenGame::TopType() {
  const SubForm* top = SubForm::From(Top());
  return top ? top->type_ : kGameScreen;
}

void SubScreenGame::Play(std::string_view keys) {
  static const std::map<char, host::Key> kKeys = {{'u', host::Key::kUp},   {'d', host::Key::kDown},
                                                  {'l', host::Key::kLeft}, {'r', host::Key::kRight},
                                                  {'s', kSelect},          {'a', kLeftLabel},
                                                  {'b', kRightLabel}};
  for (const char key : keys) {
    // "s." presses select, steps 3 frames and then 20 more; a letter outside the map above throws.
    if (key != '.') Press(kKeys.at(key));
    Step(key == '.' ? 20 : 3);
  }
}

bool SubScreenGame::SelectUntil(int type) {
  // The type is tested before a press, so a screen of that type that is already on top needs none;
  // after 200 presses the loop gives up.
  for (int presses = 0; presses < 200 && TopType() != type; ++presses) Play("s");
  return TopType() == type;
}

}  // namespace game
