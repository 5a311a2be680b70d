/*
 * Carries a battle from its outcome back to the island or the map. Win, Lose and Escape each lead
 * to the fade-out, FadeOut runs the talk that belongs to a retreat, and End writes the results
 * back and breaks off the trip unless the battle was won. These methods are called again and again
 * while their state lasts, and processStep_ being 0 marks the first call. A course with an area
 * means an exploration; without one, the party was on a voyage.
 */
#include <algorithm>

#include "game/data/enemy.h"
#include "game/data/fix_event.h"
#include "game/island/human/human.h"
#include "game/island/player.h"
#include "game/numbers/events.h"
#include "game/numbers/rows.h"
#include "game/screens/base/form_manager.h"
#include "game/screens/battle/flow/battle_flow.h"
#include "game/screens/main/game_form.h"
#include "game/state/app_data.h"
#include "game/state/screens.h"
#include "game/world/map/map.h"
#include "game/world/search/search_course.h"

namespace game {
namespace {

int EventOfRetreat(const BattleScene& scene) {
  // Escape is tested first, so it leads to the same talk on an exploration and on a voyage.
  if (scene.endState_ == BattleScene::END_STATE_ESCAPE) return EV_BATTLE_ESCAPE_TALK;
  if (!scene.course_.GetArea()) return EV_MAP_BATTLE_DESTROY_TALK;
  const bool emptyHanded = AppData::GetPlayer().search_.CountChestsOfCourse() == 0;
  return emptyHanded ? EV_BATTLE_DESTROY_TALK : EV_BATTLE_DESTROY_CASKET_THROW;
}

void ReturnToGameScreen() {
  GameForm::Current().SetFadeType(GameForm::FADE_IN);
  FormManager::GetInstance().ChangeCurrentForm(AppData::GetInstance().frmGame_, false);
}

void BreakOffExploration(Player& player) {
  player.search_.searchCourse_->Suspend(true);
  const Pixel home = Map::GetCellCenter(player.human_->home_);
  player.SetCursor(Player::MAP_HOME, home.x, home.y);
}

/// They come out of their houses one after the other.
void SendCompanionsHome() {
  int wait = 0;
  for (const auto& monster : AppData::GetInstance().humans_[AppData::HUMAN_ENEMY]) {
    // The wait grows for those who are passed over too: the third in the list waits 30 even if the
    // first two are not in the party.
    wait += 10;
    if (!monster->enemyModel_->IsForce()) continue;
    // The old script has to go first, or the way home would queue up behind it.
    monster->ClearScript();
    monster->AddCommandWait(wait);
    monster->AddCommandHide(false);
    monster->GoHome(true);
  }
}

void BreakOffVoyage(Player& player) {
  player.human_->ClearScript();
  player.human_->GoHome(true);
  SendCompanionsHome();
  player.state_ = Player::STATE_NORMAL;
  player.ClearSailingBottomInfo();
  if (auto* map = dynamic_cast<GameForm*>(AppData::GetInstance().frmGame_.get())) {
    map->DisposeSailingBack();
  }
  AppData::Push(Screens::Get().MakeReturnHome(/*ask=*/false));
}

}  // namespace

void BattleFlow::Win() {
  // The script takes these in order: the talk, the win sequence, then the change of state.
  scene_.script_.AddCommandEndTalk();
  scene_.script_.AddCommandWin();
  scene_.script_.AddCommandChangeState(STATE_FADE_OUT);
}

void BattleFlow::Lose() {
  constexpr int kLeastSteps = 10;
  if (scene_.processStep_ == 0) {
    scene_.StopMusic();
    scene_.SetSoftLabel(AppData::SOFT_NONE, AppData::SOFT_NONE);
    AppData::GetInstance().PlaySe(RESSND_SE_KANASHIMI);
    field_.telop_.Announce(u"全滅しました…");
  }
  // The count goes up on each call, and the message is not asked about until the eleventh.
  if (++scene_.processStep_ <= kLeastSteps || !scene_.CheckTelop()) return;
  scene_.endState_ = BattleScene::END_STATE_LOSE;
  scene_.ChangeState(STATE_FADE_OUT);
}

// It never fails: its price is the way home.
void BattleFlow::Escape() {
  constexpr int kStagger = 5;
  const Force& party = field_.Party();
  if (std::exchange(scene_.processStep_, 1) == 0) {
    for (int index = 0; index < std::ssize(party); ++index) {
      if (party[index]->dead_) continue;
      // The wait follows the place in the party, so the companion at index 2 starts after 10,
      // whether or not those before have fallen.
      party[index]->script_.AddCommandWait(kStagger * index);
      party[index]->script_.AddCommandPlayMotion(row::motions::ESCAPE);
    }
    field_.telop_.Announce(u"逃げだしました");
    return AppData::GetInstance().PlaySe(RESSND_SE_RUNAWAY);
  }
  scene_.endState_ = BattleScene::END_STATE_ESCAPE;
  bool running = false;
  for (const auto& companion : party) {
    // A companion runs for as long as its script is busy. Once nobody is running, the fade begins,
    // which is at once if no one has anything left to do.
    if (companion->dead_ || !companion->IsBusy()) continue;
    companion->Stride(-10, 5);
    running = true;
  }
  if (!running) scene_.ChangeState(STATE_FADE_OUT);
}

void BattleFlow::FadeOut() {
  if (std::exchange(scene_.processStep_, 1) == 0) {
    scene_.fadeType_ = Fade::FADE_OUT;
    scene_.fadeFrame_ = 0;
  }
  if (++scene_.fadeFrame_ <= BattleScene::FADE_MAX_FRAME) return;
  scene_.ChangeState(STATE_BATTLE_END);
  // A victory has no talk of retreat.
  if (scene_.endState_ == BattleScene::END_STATE_WIN) return;
  AppData::GetInstance().eventList_[EventOfRetreat(scene_)].ExeEvent();
}

void BattleFlow::End() {
  Player& player = AppData::GetPlayer();
  const bool exploring = scene_.course_.GetArea() != nullptr;
  // Stays null on a voyage, which is why it is tested before each use.
  SearchCourse* run = exploring ? player.search_.searchCourse_.get() : nullptr;
  // Comes before the returns below, so the fighters' values are carried over whatever the outcome.
  scene_.ReflectionParam();
  if (run) run->ClearEffect();
  if (scene_.endState_ == BattleScene::END_STATE_LOSE) {
    ++player.statistics_.destroyTeam_;
    if (exploring) player.RemoveReserveCasket();
  }
  // A battle in the background leaves the current screen as it is.
  if (!scene_.IsExAutoBattle()) ReturnToGameScreen();
  // After a victory the exploration or voyage simply goes on; what follows is for a defeat or an
  // escape.
  if (scene_.endState_ == BattleScene::END_STATE_WIN) return;
  if (run) BreakOffExploration(player);
  if (!exploring) BreakOffVoyage(player);
}

}  // namespace game
