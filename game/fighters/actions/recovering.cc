// What skills and items do to the one they are used on, for better or worse.

#include <algorithm>
#include <cstdlib>

#include "framework/lang/language.h"
#include "framework/util/math/graph.h"
#include "game/data/enemy.h"
#include "game/fighters/actions/action_interpreter.h"
#include "game/util/arithmetic.h"

namespace game {
namespace {

// Heal and Revive each handle kBegin themselves and hand the later steps to Refill.
enum RefillStep { kBegin, kPause, kRise };

// Indexed by body state, so the order of the texts has to follow those numbers. CatchAilment also
// takes its bounds check from here.
constexpr std::array<std::u16string_view, Fighter::BODY_STATE_END> kAilmentNews{
    u"<0>は毒におかされた", u"<0>は眠ってしまった", u"<0>は痺れた", u"<0>は混乱した"};

std::u16string_view NameOfValue(int param) {
  switch (param) {
    case Fighter::PARAM_ATK:
      return Enemy::GetParamName(Enemy::NAME_ATK);
    case Fighter::PARAM_DEF:
      return Enemy::GetParamName(Enemy::NAME_DEF);
    case Fighter::PARAM_SPD:
      return Enemy::GetParamName(Enemy::NAME_SPD);
    default:
      return {};
  }
}

}  // namespace

void ActionInterpreter::TellNoEffect() {
  field_.telop_.AddTelop(self_.GetNotEffectStr());
}

// The command itself ends at once, and the time to read comes from the wait queued here.
Progress ActionInterpreter::LeaveTimeToRead() {
  self_.script_.AddCommandEndWait();
  return Progress::kDone;
}

Progress ActionInterpreter::Heal(Command& command) {
  auto [points, step, counter, start, isMP] = command.Arguments<5>();
  const int param = isMP ? Fighter::PARAM_MP : Fighter::PARAM_HP;
  if (step != kBegin) return Refill(param, start, points, step, counter);
  if (self_.dead_) {
    TellNoEffect();
    self_.script_.AddCommandWait(Fighter::ACTION_WAIT);
    return Progress::kDone;
  }
  Tell(isMP ? u"<0>のMPが<1>回復した" : u"<0>のHPが<1>回復した", points);
  // Refill works out each value from this fixed start, since the current value moves under it.
  start = self_.GetNowParam(param);
  step = kPause;
  return Progress::kWait;
}

Progress ActionInterpreter::Revive(Command& command) {
  auto [percent, step, counter, start, points] = command.Arguments<5>();
  if (step != kBegin) return Refill(Fighter::PARAM_HP, start, points, step, counter);
  if (!self_.dead_) {
    TellNoEffect();
    self_.script_.AddCommandWait(Fighter::ACTION_WAIT);
    return Progress::kDone;
  }
  field_.telop_.AddTelop(self_.GetActErrReturnStr(Fighter::ERR_ACT_TYPE_DEAD));
  // 50 percent of a maximum of 75 gives 37. A percent of 0 counts as 1, and 1 percent of 30, which
  // rounds down to 0, still gives 1 point.
  points = std::max(std::max(percent, 1) * self_.GetMaxParam(Fighter::PARAM_HP) / 100, 1);
  start = self_.GetNowParam(Fighter::PARAM_HP);
  // Cleared before the first point is back, so through the pause the fighter no longer counts as
  // dead but still has its old HP.
  self_.dead_ = false;
  step = kPause;
  return Progress::kWait;
}

Progress ActionInterpreter::Refill(int param, int start, int points, int& step, int& counter) {
  constexpr int kPauseFrames = 11, kRiseFrames = 20;
  if (step == kPause) {
    if (CountUpTo(counter, kPauseFrames)) step = kRise;
    return Progress::kWait;
  }
  // Each frame sets the value afresh from the start, so a change made to it by anything else
  // during the rise is overwritten.
  self_.SetNowParam(param,
                    Graph::Easing(start, start + points, kRiseFrames, ++counter, kBattleEdging));
  if (counter < kRiseFrames) return Progress::kWait;
  self_.script_.AddCommandWait(Fighter::ACTION_WAIT);
  return Progress::kDone;
}

Progress ActionInterpreter::CatchAilment(Command& command) {
  const auto [state, turns] = command.Arguments<2>();
  if (!Arithmetic::CheckLength(kAilmentNews, state)) return LeaveTimeToRead();
  // An ailment that is already there is not renewed, and its remaining turns stay as they are.
  if (self_.dead_ || self_.BodyStateCheck(state)) {
    TellNoEffect();
  } else {
    Tell(kAilmentNews[state]);
    self_.bodyStateErrTime_[state] = turns;
  }
  return LeaveTimeToRead();
}

// Answers whether there was something to cure. Cure turns a false into the no-effect text, while
// ReactToDamage ignores it.
bool ActionInterpreter::ShakeOff(int bodyState) {
  if (!self_.BodyStateCheck(bodyState)) return false;
  field_.telop_.AddTelop(self_.GetActErrReturnStr(Fighter::ActErrorOf(bodyState)));
  self_.bodyStateErrTime_[bodyState] = 0;
  return true;
}

Progress ActionInterpreter::Cure(Command& command) {
  const auto [state] = command.Arguments<1>();
  if (!Arithmetic::CheckLength(self_.bodyStateErrTime_, state)) return LeaveTimeToRead();
  // A dead fighter never reaches ShakeOff here, so its ailment times are not touched.
  if (self_.dead_ || !ShakeOff(state)) TellNoEffect();
  return LeaveTimeToRead();
}

Progress ActionInterpreter::CureAll(Command& /*command*/) {
  if (self_.dead_) {
    TellNoEffect();
  } else {
    Tell(u"<0>はとてもスッキリした");
    self_.bodyStateErrTime_.fill(0);
  }
  return LeaveTimeToRead();
}

// The maximum moves along, so the change lasts for the rest of the battle.
Progress ActionInterpreter::ChangeValue(Command& command) {
  const auto [param, change] = command.Arguments<2>();
  if (param == Fighter::PARAM_HP || param == Fighter::PARAM_MP) return Progress::kDone;
  // The current and the highest value are each held at 1 or more. With a value of 5 and a change
  // of -8 it becomes 1, while the text still says 8.
  for (int* value : {&self_.paramNow_.at(param), &self_.paramMax_.at(param)}) {
    *value = std::max(*value + change, 1);
  }
  Tell(change >= 0 ? u"<0>の<1>が<2>上がった" : u"<0>の<1>が<2>下がった",
       Language::LT(NameOfValue(param)).str(), std::abs(change));
  return LeaveTimeToRead();
}

Progress ActionInterpreter::GatherAura(Command& command) {
  const auto [gain] = command.Arguments<1>();
  if (self_.dead_ || self_.IsAuraTime()) {
    TellNoEffect();
    return Progress::kDone;
  }
  Tell(u"<0>の気合いがたまった");
  // Clamped at both ends, so a negative gain cannot take it below 0.
  self_.auraValue_ = std::clamp(self_.auraValue_ + gain, 0, Fighter::AURA_VALUE_MAX);
  return LeaveTimeToRead();
}

}  // namespace game
