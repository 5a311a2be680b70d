#include "game/island/player/companions.h"

#include "game/data/enemy.h"
#include "game/data/fix_event.h"
#include "game/island/player.h"
#include "game/island/player/lineup.h"
#include "game/numbers/events.h"
#include "game/state/app_data.h"

namespace game {

std::shared_ptr<Enemy> TakeNextCapture() {
  Player& player = AppData::GetPlayer();
  auto& queue = player.party_.captureEnemy_;
  if (queue.empty()) return nullptr;
  std::shared_ptr<Enemy> creature = queue.front();
  queue.erase(queue.begin());
  AppData::GetInstance().enemyList_[creature->id_].isCapture_ = true;
  ++player.statistics_.allCaptureNum_;
  return creature;
}

void TakeIn(const std::shared_ptr<Enemy>& creature) {
  AppData::GetPlayer().AddEnemyBox(creature);
  if (const auto slot = FindFreeSlot()) creature->SetForceID(*slot);
}

void WelcomeHome(const std::shared_ptr<Enemy>& companion) {
  Player& player = AppData::GetPlayer();
  companion->FindSkill();
  player.AddMapEnemy(companion);
  if (std::ssize(player.party_.enemyBox_) <= Player::FORCE_MAX) return;
  AppData::GetInstance().eventList_[EV_GOOD_BAY_OK].ExeEvent();
  player.EventFlagOn(Player::FLAG_GOOD_BAY_OK);
}

void RetireCompanion(int place) {
  Player& player = AppData::GetPlayer();
  if (player.GetMasterSize() >= Player::MASTER_MAX_NUM) {
    AppData::GetInstance().eventList_[EV_MASTER_FULL].ExeEvent();
    return;
  }
  const Enemy& companion = GetCompanion(place);
  if (player.AddMaster(-1, companion.name_, companion.id_, companion.Lv_, companion.personality_,
                       companion.GetParam(Enemy::PARAM_WISE, false))) {
    player.GoodBayEnemy(place);
  }
}

}  // namespace game
