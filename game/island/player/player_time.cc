#include <algorithm>

#include "framework/resources/resource_manager.h"
#include "framework/resources/seb/seb.h"
#include "game/data/fix_event.h"
#include "game/data/research.h"
#include "game/data/trophy.h"
#include "game/island/battle.h"
#include "game/island/player.h"
#include "game/numbers/events.h"
#include "game/state/app_data.h"
#include "game/state/screens.h"
#include "game/util/sprite_pieces.h"
#include "game/world/map/map.h"

namespace game {
namespace {

constexpr int kIdleHoursAbroad = 24;
/// The picture number of a loop mark, whose `U` is the frame to go back to.
constexpr int kMark = -99;

}  // namespace

bool Player::ProAutoBattle() {
  // Held here, since the battle's own step may hand it over to the screen.
  const std::shared_ptr<Battle> battle = frmBattle_;
  if (!battle) return false;
  if (!battle->StepInBackground()) {
    battle->EndInBackground();
    frmBattle_.reset();
  }
  return true;
}

bool Player::OneHourProcess() {
  if (CheckStayLimit()) return true;
  CheckTrophies();
  // When one research ends, those behind it miss this hour.
  return IsReseachOk() &&
         std::ranges::any_of(AppData::GetInstance().researchList_, &Research::OneHourProcess);
}

bool Player::CheckStayLimit() {
  int32_t& hours = search_.searchIslandReturnTime_;
  hours = IsCharSearchMap() && state_ == STATE_NORMAL ? hours + 1 : 0;
  if (hours < kIdleHoursAbroad) return false;
  hours = 0;
  AppData::GetInstance().eventList_[EV_RETURN_ISLAND_CHECK].ExeEvent();
  return AppData::Push(Screens::Get().MakeReturnHome(true));
}

void Player::CheckTrophies() {
  if (!trophyEvent_.empty()) return;
  for (const Trophy& trophy : AppData::GetInstance().trophyList_) {
    if (trophy.CheckTerm()) trophyEvent_.push_back({.trophy = trophy.id_});
  }
}

bool Player::IsReseachOk() const {
  return !GetHomeMap().reseachHousePos_.empty();
}

Player::LoopFrame Player::GetNextLoopFrame(int sebID, int frame) {
  const Seb& animation = GetSeb(*AppData::GetInstance().resBody_, sebID);
  if (frame + 1 >= animation.GetMaxFrame()) return {.frame = frame};
  const Sprite next = animation.GetSprite(frame + 1, 0);
  if (next && next.TexId() == kMark) return {.frame = next.U(), .looped = true};
  return {.frame = frame + 1};
}

}  // namespace game
