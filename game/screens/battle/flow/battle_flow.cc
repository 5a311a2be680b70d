/*
 * Drives a battle as a chain of states, where each handler either changes the state at once or
 * queues script commands that do so when played. A usual turn runs from orders through the check
 * for enemies, the order of acting, the actions and the end of the turn to the ailments, and then
 * back to orders. Progress within a state lives in scene_.processStep_, which RunActions uses as
 * an index and ProStateErrReturn as a sub-step; neither resets it, so both count on finding it at
 * 0 on entry.
 */
#include "game/screens/battle/flow/battle_flow.h"

#include <algorithm>
#include <utility>

#include "framework/resources/seb/seb.h"
#include "game/data/consumables.h"
#include "game/fighters/tactics.h"
#include "game/island/player.h"
#include "game/numbers/interface_animations.h"
#include "game/numbers/world_animations.h"
#include "game/screens/base/my_form_base.h"
#include "game/screens/battle/flow/script_interpreter.h"
#include "game/state/app_data.h"
#include "game/util/sprite_pieces.h"

namespace game {
namespace {

void AnimateSharedMarks() {
  using namespace anim;
  const AppData& app = AppData::GetInstance();
  for (const int mark : {effect::PARALYSIS, effect::CONFUSION, effect::SLEEP, effect::POISON}) {
    GetSeb(*app.resEffect_, mark).Frame();
  }
  for (const int mark : {com::HAND_LEFT, com::HAND_RIGHT, com::GO_ON_ARROW}) {
    GetSeb(*app.resCom_, mark).Frame();
  }
}

}  // namespace

bool BattleFlow::Step() {
  scene_.loopFrame_ = NextCount(scene_.loopFrame_);
  AnimateSharedMarks();
  const bool hurried = scene_.IsHeld(Keys::Select);
  field_.Advance(hurried);
  // Select hurries the field in every state, but frames are skipped only during actions. It is set
  // anew in each step, so letting go of the key ends the skipping.
  scene_.frameSkip_ = scene_.state_ == STATE_ACTION && hurried;

  ScriptInterpreter(scene_).Run();
  // A state that has queued commands must not run again before they are finished, or it would
  // queue them twice.
  if (!scene_.script_.empty()) return true;
  // Read before RunState, which may change the state. The step that moves into STATE_BATTLE_END
  // has `last` false: it returns false on the screen but true in the background, where the
  // following step is the one that returns false.
  const bool last = scene_.state_ == STATE_BATTLE_END;
  RunState();
  return scene_.IsExAutoBattle() ? !last : last || scene_.state_ != STATE_BATTLE_END;
}

void BattleFlow::RunState() {
  struct Row {
    BattleState state;
    void (BattleFlow::*step)();
  };
  // A new state needs a row here, as the search below counts on finding one.
  static constexpr Row kStates[] = {
      {STATE_BATTLE_IN, &BattleFlow::Open},
      {STATE_FIRST_CHECK, &BattleFlow::CheckFirstStrike},
      {STATE_MAIN_INPUT, &BattleFlow::TakeOrders},
      {STATE_ENEMY_THINK, &BattleFlow::CheckForEnemies},
      {STATE_ACT_DECIDE, &BattleFlow::DecideOrder},
      {STATE_ACTION, &BattleFlow::RunActions},
      {STATE_TURN_END, &BattleFlow::EndTurn},
      {STATE_STATE_ERR_RETURN, &BattleFlow::ProStateErrReturn},
      {STATE_WIN, &BattleFlow::Win},
      {STATE_LOSE, &BattleFlow::Lose},
      {STATE_ESCAPE, &BattleFlow::Escape},
      {STATE_FADE_OUT, &BattleFlow::FadeOut},
      {STATE_BATTLE_END, &BattleFlow::End},
  };
  (this->*std::ranges::find(kStates, scene_.state_, &Row::state)->step)();
}

void BattleFlow::Open() {
  scene_.script_.AddCommandBattleIn();
  // The state changes before the talk is played, but CheckFirstStrike still waits for the talk,
  // because Step runs no state while the script holds commands.
  scene_.script_.AddCommandChangeState(STATE_FIRST_CHECK);
  scene_.script_.AddCommandFirstTalk();
}

// The side that is startled is the one that does not strike first. A party caught unawares also
// gets no orders this turn, since STATE_MAIN_INPUT is passed over.
void BattleFlow::CheckFirstStrike() {
  const bool ambushed = scene_.firstActionState_ == FIRST_ACTION_STATE_ENEMY;
  if (scene_.firstActionState_ != FIRST_ACTION_STATE_NONE) {
    scene_.script_.AddCommandFirstSurprise(ambushed ? Fighter::TYPE_PLAYER : Fighter::TYPE_ENEMY);
  }
  scene_.script_.AddCommandChangeState(ambushed ? STATE_ENEMY_THINK : STATE_MAIN_INPUT);
}

void BattleFlow::TakeOrders() {
  if (field_.Enemies().empty()) return CheckForEnemies();  // a group may turn out to be nobody
  if (!scene_.IsExAutoBattle()) return scene_.script_.AddCommandInputCommand();
  if (AppData::GetPlayer().party_.autoCapture_) TryAutoCapture();
  // Queued behind a possible capture, so that CheckForEnemies counts the enemies only after the
  // captured ones have been removed.
  scene_.script_.AddCommandChangeState(STATE_ENEMY_THINK);
}

void BattleFlow::TryAutoCapture() {
  const std::optional<Feeding> feeding = CheckAutoCapture(field_, Dice::Game());
  if (!feeding) return;
  // The enemy plays the capture in its own script, while the scene's script waits for it and then
  // takes the food away.
  field_.Enemies()[feeding->enemy]->script_.AddCommandCapture(
      feeding->food->id_, Fighter::TYPE_PLAYER, feeding->thrower);
  field_.SpendPartyTurn();
  scene_.script_.AddCommandCheckEndScript(feeding->food->id_);
}

void BattleFlow::CheckForEnemies() {
  scene_.ChangeState(field_.Enemies().empty() ? STATE_WIN : STATE_ACT_DECIDE);
}

void BattleFlow::DecideOrder() {
  BeginTurn(field_, scene_.firstActionState_);
  scene_.ChangeState(STATE_ACTION);
}

void BattleFlow::RunActions() {
  scene_.SetSoftLabel(scene_.autoBattle_ ? AppData::SOFT_KAIJO : AppData::SOFT_NONE,
                      AppData::SOFT_NONE);
  if (scene_.autoBattle_ && AppData::IsPushSoftLabel(AppData::SOFT_KAIJO)) {
    // Actions already decided still go ahead; the menu comes back with the next orders.
    scene_.autoBattle_ = false;
  }
  if (!field_.effect_.All().empty()) return;
  // Tested before the busy check, so an empty side ends the turn even while somebody is still
  // moving.
  if (field_.HasEmptySide()) return scene_.ChangeState(STATE_TURN_END);
  if (field_.IsAnybodyBusy()) return;
  int& turn = scene_.processStep_;
  if (turn >= std::ssize(field_.process_)) return scene_.ChangeState(STATE_TURN_END);
  // A false result leaves `turn` alone, so the same fighter is asked again in the next step.
  if (!LetAct(*field_.process_[turn], field_, Dice::Game())) return;

  scene_.RenewBond();
  ++turn;
  if (!std::ranges::all_of(field_.force_, AnyStanding)) scene_.ChangeState(STATE_TURN_END);
}

void BattleFlow::EndTurn() {
  scene_.RenewBond();
  const int beaten = game::EndTurn(field_);
  if (beaten == Fighter::kNone) return scene_.ChangeState(STATE_STATE_ERR_RETURN);
  scene_.ChangeState(beaten == Fighter::TYPE_PLAYER ? STATE_LOSE : STATE_WIN);
}

// Companions recover one after another so that each text can be read, the enemies all in one step.
// kRead goes back to kCountDown without looking at the result of NextAiling, and kCountDown turns
// to the enemies when Find yields no companion.
void BattleFlow::ProStateErrReturn() {
  enum { kFindFirst, kCountDown, kRead, kEnemies };
  int &step = scene_.processStep_, &ailing = scene_.stateErrReturnchar_;
  switch (step) {
    case kFindFirst:
      ailing = NextAiling(field_.Party(), 0);
      step = ailing == Fighter::kNone ? kEnemies : kCountDown;
      return;
    case kCountDown: {
      Fighter* companion = field_.Find(Fighter::TYPE_PLAYER, ailing);
      if (companion) Recover(*companion);
      step = companion ? kRead : kEnemies;
      return;
    }
    case kRead:
      // An automatic battle also moves on once nobody is busy, which is why Recover gives the
      // companion a wait: two recoveries make 42 frames.
      if (!scene_.CheckTelop() && (!scene_.autoBattle_ || field_.IsAnybodyBusy())) return;
      field_.telop_.DeleteTelop();
      ailing = NextAiling(field_.Party(), ailing + 1);
      step = kCountDown;
      return;
    default:
      for (const auto& enemy : field_.Enemies()) {
        if (!enemy->dead_) CountAilmentsDown(*enemy, field_);
      }
      scene_.ChangeState(STATE_MAIN_INPUT);
  }
}

// An automatic battle only pauses for the text.
void BattleFlow::Recover(Fighter& companion) {
  constexpr int kFramesToRead = 21;
  const int recoveries = CountAilmentsDown(companion, field_);
  if (scene_.autoBattle_ && recoveries > 0) {
    companion.script_.AddCommandWait(kFramesToRead * recoveries);
  }
}

}  // namespace game
