/*
 * Plays a fighter's attack, its guard and its flight. Attack moves through four steps kept in its
 * command: Prepare settles damage and critical hit, a pause leaves time for the announcement,
 * Strike finds out who is hit when the motion reaches its action frame, and DealDamage follows
 * once the hit effects are gone. An attack that hits nobody ends after Strike. Damage is not taken
 * off here but added as a command to the target's script.
 */
#include "framework/lang/language.h"
#include "game/data/enemy.h"
#include "game/fighters/actions/action_interpreter.h"
#include "game/fighters/formulas.h"
#include "game/fighters/skill_outcomes.h"
#include "game/numbers/rows.h"
#include "game/state/app_data.h"

namespace game {

/// The elements of an attack's command.
struct ActionInterpreter::Blow {
  // Stored the other way round: 0 means critical. The answer counts only after Prepare has filled
  // it in.
  bool IsCritical() const { return ordinary == 0; }

  // References into the command, so what is written here lasts until the next frame. Their order
  // must be that of the command's arguments, because Attack fills them by position.
  int &side, &target, &step, &damage, &ordinary, &pause, &single;
};

Progress ActionInterpreter::Attack(Command& command) {
  enum { kPrepare, kPause, kLunge, kImpact };
  Blow blow = std::apply([](auto&... all) { return Blow{all...}; }, command.Arguments<7>());
  if (!AppData::CheckLength(field_.Side(blow.side), blow.target)) return Progress::kDone;
  switch (blow.step) {
    case kPrepare:
      // A target that has fallen by now ends the attack before anything is announced or heard.
      if (!IsStanding(field_.Side(blow.side), blow.target)) return Progress::kDone;
      Prepare(blow);
      break;
    case kPause:
      // A pause of 15 waits for 14 calls and starts the motion on the 15th.
      if (--blow.pause > 0) return Progress::kWait;
      self_.SetOverwriteMotion(blow.IsCritical() ? row::motions::CRITICAL_ATTACK
                                                 : row::motions::ATTACK);
      break;
    case kLunge:
      if (!HasReachedAction(self_, !self_.IsInMotion())) return Progress::kWait;
      if (!Strike(blow)) return Progress::kDone;
      break;
    default:
      // Damage is held back until the hit effects have played out.
      if (!field_.skillEffect_.empty()) return Progress::kWait;
      DealDamage(blow);
      return Progress::kDone;
  }
  ++blow.step;
  return Progress::kWait;
}

void ActionInterpreter::Prepare(Blow& blow) {
  const bool onParty = blow.side == Fighter::TYPE_PLAYER;
  AppData::GetInstance().PlaySe(onParty ? RESSND_SE_ATTACK_ENEMY : RESSND_SE_ATTACK_HERO);
  // This amount is for a single target. When everybody is attacked, DealDamage works out a new one
  // for each fighter hit, but whether the blow is critical is settled here for all of them.
  blow.damage = GetDamage(self_, *field_.Side(blow.side)[blow.target], Dice::Game());
  blow.single = !self_.IsAllAttack();
  blow.ordinary = !CriticalCheck(self_, Dice::Game());
  if (blow.IsCritical()) blow.damage = CriticalDamage(blow.damage, Dice::Game());
  blow.pause = blow.IsCritical() ? 10 : 15;
  AnnounceAttack(blow.IsCritical());
}

void ActionInterpreter::AnnounceAttack(bool critical) {
  // Confusion comes first, so a confused fighter's critical hit is not announced as one.
  if (self_.BodyStateCheck(Fighter::BODY_STATE_CONFU)) return Tell(u"<0>は混乱している");
  if (!critical) return Tell(u"<0>の攻撃");
  field_.telop_.AddTelop(self_.GetName() +
                         Language::LT(self_.model_->Species().criticalWord_).str());
}

bool ActionInterpreter::Strike(const Blow& blow) {
  if (blow.single) return StrikeAt(blow.side, blow.target, blow.IsCritical());
  bool hit = false;
  const Force& side = field_.Side(blow.side);
  for (int index = 0; index < std::ssize(side); ++index) {
    if (side[index]->dead_) continue;
    // Noted on the target for DealDamage, which comes frames later. Both hits and misses are
    // written, so no result of an earlier attack remains on a standing fighter.
    side[index]->allHitFlag_ = StrikeAt(blow.side, index, blow.IsCritical());
    hit |= side[index]->allHitFlag_;
  }
  return hit;
}

bool ActionInterpreter::StrikeAt(int side, int index, bool critical) {
  Fighter& target = *field_.Side(side)[index];
  // A critical blow skips the hit check and cannot be dodged.
  if (!critical && !HitCheck(self_, target, Dice::Game())) {
    Dodge(target, field_);
    return false;
  }
  // Counted per target: an attack on everybody that hits three adds aura three times.
  self_.AddAuraValue(Fighter::ADD_AURA_TYPE_ATTACK);
  const int impact = critical ? row::skill_effects::CRITICAL_HIT : self_.model_->GetHitEffectSkl();
  field_.skillEffect_.push_back(
      field_.Aim(AppData::GetInstance().skillEffectList_[impact], side, index));
  return true;
}

void ActionInterpreter::DealDamage(const Blow& blow) {
  const auto deal = [&](Fighter& target, int damage) {
    // A critical blow has its own kind of damage; otherwise the kind depends on the target and the
    // attribute of the attack.
    target.script_.AddCommandDamage(
        damage, blow.IsCritical() ? Fighter::DAMAGE_CRITICAL
                                  : DamageKind(target, self_.model_->GetAttackAttribute()));
  };
  const Force& side = field_.Side(blow.side);
  if (blow.single) return deal(*side[blow.target], blow.damage);
  for (const auto& target : side) {
    // Leaves out those who dodged in Strike and those who are down.
    if (target->dead_ || !target->allHitFlag_) continue;
    const int damage = GetDamage(self_, *target, Dice::Game());
    deal(*target, blow.IsCritical() ? CriticalDamage(damage, Dice::Game()) : damage);
  }
}

Progress ActionInterpreter::Defend(Command& /*command*/) {
  Tell(u"<0>は守りを固めた");
  // The guard holds from this moment; the wait and the motion are still to come as commands.
  self_.defence_ = true;
  self_.script_.AddCommandWait(Fighter::ACTION_WAIT);
  self_.script_.AddCommandPlayMotion(row::motions::DEFEND);
  return Progress::kDone;
}

Progress ActionInterpreter::Flee(Command& command) {
  auto [begun] = command.Arguments<1>();
  if (!std::exchange(begun, 1)) {
    field_.telop_.Announce(u"<0>は逃げだした", self_.GetName());
    self_.SetOverwriteMotion(row::motions::ESCAPE);
    AppData::GetInstance().PlaySe(RESSND_SE_RUNAWAY);
  } else if (self_.IsInMotion()) {
    self_.Stride(3.5f, -1.5f);
  } else {
    self_.escapeFlag_ = true;
    // Clear empties the script that this command belongs to, so `begun` must not be used
    // afterwards. The flight ends here and not through kDone, which this method does not return.
    self_.script_.Clear();
  }
  return Progress::kWait;
}

}  // namespace game
