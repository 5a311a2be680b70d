/*
 * Plays out a blow on the fighter it hits, from the damage number to the loot a beaten enemy
 * leaves. TakeDamage shows the hit, drains HP and then queues the follow-up in the fighter's own
 * script, with ReactToDamage choosing between a fall, a warning of weakness and neither.
 * CheckKnockOut settles dead_ from the HP, clears ailments and aura and credits a beaten enemy.
 * The commands keep their steps and counters in their arguments, so that they can go on from call
 * to call.
 */
#include <algorithm>

#include "framework/lang/language.h"
#include "framework/util/math/graph.h"
#include "game/data/battle/group.h"
#include "game/data/enemy.h"
#include "game/fighters/actions/action_interpreter.h"
#include "game/fighters/formulas.h"
#include "game/island/player.h"
#include "game/numbers/rows.h"
#include "game/state/app_data.h"
#include "game/world/search/search_course.h"

namespace game {
namespace {

/// The kind of deed that an exploration counts for a beaten enemy.
constexpr int kBeatenEnemy = 1;

}  // namespace

Progress ActionInterpreter::TakeDamage(Command& command) {
  enum { kFlinch, kPause, kDrain, kReact };
  constexpr int kPauseFrames = 11, kDrainFrames = 20, kBreathFrames = 5;
  auto [damage, kind, step, counter, hundredths] = command.Arguments<5>();
  switch (step) {
    case kFlinch:
      ShowDamage(damage, kind);
      // Hundredths let the drain ease in finer steps than whole points. HP 30 and damage 7 run
      // from 3000 to 2300, and 2650 on the way shows as 26.
      hundredths = self_.GetNowParam(Fighter::PARAM_HP) * 100;
      step = kPause;
      return Progress::kWait;
    case kPause:
      if (CountUpTo(counter, kPauseFrames)) step = kDrain;
      return Progress::kWait;
    case kDrain: {
      const int left = Graph::Easing(hundredths, hundredths - 100 * damage, kDrainFrames, ++counter,
                                     kBattleEdging);
      // Damage beyond the HP takes left below 0. The tests for a knock-out ask for less than 1,
      // which covers that as well as 0.
      self_.SetNowParam(Fighter::PARAM_HP, left / 100);
      if (counter >= kDrainFrames) step = kReact;
      return Progress::kWait;
    }
    default:
      // What the reaction queues goes into the script before the waits and the dead check.
      ReactToDamage(kind);
      self_.script_.AddCommandWait(kBreathFrames);
      self_.script_.AddCommandDeadCheck();
      self_.script_.AddCommandWait(kBreathFrames);
      return Progress::kDone;
  }
}

void ActionInterpreter::ShowDamage(int damage, int kind) {
  const bool critical = kind == Fighter::DAMAGE_CRITICAL;
  const int inset = self_.IsCompanion() ? 20 : 10;
  // The strip of a background battle is too low for a number over the head.
  const int rise = field_.background_ ? inset : self_.GetHeight() - inset;
  // For an enemy 60 high the number stands 50 above its spot, or 10 in a background battle.
  field_.effect_.AddEffDamageNum(damage, critical, self_.GetSpot().x, self_.GetSpot().y - rise);
  self_.SetOverwriteMotion(critical ? row::motions::CRITICAL_DAMAGE : row::motions::DAMAGE);

  if (critical) field_.telop_.Tell(u"<co=255,255,0>クリティカルヒット!!</co>");
  Tell(kind == Fighter::DAMAGE_POISON ? u"<0>は毒で<1>のダメージ" : u"<0>に<1>のダメージ", damage);
  if (kind == Fighter::DAMAGE_GOOD_ATTRIBUTE) Tell(u"<co=255,255,0><0>によく効いている</co>");
  if (kind == Fighter::DAMAGE_BAD_ATTRIBUTE) Tell(u"<co=28,255,255><0>に効きにくいようだ</co>");
}

void ActionInterpreter::ReactToDamage(int kind) {
  if (self_.GetNowParam(Fighter::PARAM_HP) < 1) return self_.script_.AddCommandDeadPopEnemy();
  if (!self_.IsCompanion() && self_.IsBadlyHurt()) {
    self_.script_.AddCommandWeakness();
  } else {
    // Once the fighter is no longer badly hurt the flag is dropped, so Weaken can tell its text
    // again later.
    self_.weakWord_ = false;
  }
  // Poison neither builds aura nor ends sleep or confusion.
  if (kind == Fighter::DAMAGE_POISON) return;
  self_.AddAuraValue(Fighter::ADD_AURA_TYPE_DAMAGE);
  ShakeOff(Fighter::BODY_STATE_CONFU);
  ShakeOff(Fighter::BODY_STATE_SLEEP);
}

Progress ActionInterpreter::Weaken(Command& command) {
  constexpr int kFramesToRead = 21;
  auto [begun, counter] = command.Arguments<2>();
  if (self_.weakWord_) return Progress::kDone;
  if (!std::exchange(begun, 1)) {
    field_.telop_.DeleteTelop();
    Tell(u"<0>は弱ってきた");
    return Progress::kWait;
  }
  // Raised at the end of the count, because a raised flag ends this command at the check on top.
  self_.weakWord_ = CountUpTo(counter, kFramesToRead);
  return self_.weakWord_ ? Progress::kDone : Progress::kWait;
}

Progress ActionInterpreter::FlyOff(Command& command) {
  enum { kBegin, kBlast, kFly };
  auto [step] = command.Arguments<1>();
  AppData& app = AppData::GetInstance();
  if (step == kBegin && IsBoss()) {
    field_.skillEffect_.push_back(field_.Aim(app.skillEffectList_[row::skill_effects::LEADER_FALLS],
                                             self_.type_, IndexIn(field_.Enemies(), self_)));
    step = kBlast;
    return Progress::kWait;
  }
  if (step != kFly) {
    // Waits for all running skill effects, not just the blast. Without a blast this step costs one
    // frame.
    if (step == kBegin || field_.skillEffect_.empty()) step = kFly;
    return Progress::kWait;
  }
  app.PlaySe(RESSND_SE_DEATH);
  if (self_.GetNowParam(Fighter::PARAM_HP) < 1) self_.dead_ = true;
  if (!self_.IsCompanion()) DropLoot();
  field_.effect_.AddEffectPopEnemy(self_.type_, self_.model_->id_,
                                   self_.AnimationOf(row::motions::WAIT), self_.GetSpot());
  return Progress::kDoneAndWait;
}

bool ActionInterpreter::IsBoss() const {
  const Group& group = *field_.group_;
  // Goes by the monster's id, so each enemy that shares the leader's id counts as the boss.
  return !self_.IsCompanion() && group.changeBgm_ && self_.model_->id_ == group.GetGroupLeader();
}

void ActionInterpreter::DropLoot() {
  const std::optional<Loot> loot = GetCasketInfo(self_, Dice::Game());
  if (!loot) return;
  Player& player = AppData::GetPlayer();
  player.AddReserveCasket(
      player.IsSailing() ? Casket::CASKET_TYPE_VOYAGE_BAG : Casket::CASKET_TYPE_BAG, *loot);
  field_.effect_.AddEffectGetCasket(self_.GetSpot() + Spot{0, 4, 1}, /*wait=*/20);
}

Progress ActionInterpreter::CheckKnockOut(Command& command) {
  constexpr int kFramesToRead = 11;
  auto [begun, counter] = command.Arguments<2>();
  // The first call falls through to the check and the later ones just count, so CountAsBeaten runs
  // at most once per command.
  if (std::exchange(begun, 1)) {
    return CountUpTo(counter, kFramesToRead) ? Progress::kDone : Progress::kWait;
  }
  self_.dead_ = self_.GetNowParam(Fighter::PARAM_HP) < 1;
  if (!self_.dead_) return Progress::kDone;

  self_.bodyStateErrTime_.fill(0);
  self_.auraValue_ = self_.auraTime_ = 0;
  field_.telop_.DeleteTelop();
  field_.telop_.AddTelop(self_.GetName() + Language::LT(self_.model_->Species().deadWord_).str());
  if (!self_.IsCompanion()) CountAsBeaten();
  return Progress::kWait;
}

void ActionInterpreter::CountAsBeaten() {
  field_.totalExp_ += GetExp(self_);
  int& record = self_.model_->Species().downMaxLv_;
  record = std::max(record, self_.model_->Lv_);
  if (const auto& run = AppData::GetPlayer().search_.searchCourse_) {
    run->AddAchievePoint(kBeatenEnemy);
  }
}

}  // namespace game
