/*
 * Lists the commands a fighter's script can hold and carries out the simple ones: waiting,
 * motions, sliding, feelings, clearing the text and brightening the stage. Run lets the script
 * look up its commands in kCommands and call the matching method. A method that returns kWait is
 * called again in a later frame, and kDone ends the command. Since Arguments gives references into
 * the command, counters and `begun` flags written there survive until the next call. IsSound
 * checks commands against the same table before they are played.
 */
#include "game/fighters/actions/action_interpreter.h"

#include <algorithm>

#include "framework/util/math/graph.h"
#include "game/fighters/saved_fields.h"
#include "game/world/command_checks.h"
#include "host/base/failures.h"

namespace game {
namespace {

using namespace command_checks;
using enum FighterScript::Opcode;

constexpr auto IsMotion = IsRowOf<&Tables::motionList_>;
constexpr auto IsConsumable = IsRowOf<&Tables::consList_>;

}  // namespace

// The length counts the opcode: the 8 of SCR_ATTACK are the opcode and the seven arguments Attack
// unpacks. The checks count elements the same way, so 2 and 3 of SCR_MOTION_TO_MOTION are `before`
// and `after`. Changing a method's arguments means changing its entry here too.
constexpr CommandKind<ActionInterpreter> ActionInterpreter::kCommands[] = {
    {SCR_ATTACK, 8, "attack", &Self::Attack},
    {SCR_WAIT, 2, "wait", &Self::Wait},
    {SCR_DAMAGE, 6, "take damage", &Self::TakeDamage},
    {SCR_DEAD_CHECK, 3, "check for a knock-out", &Self::CheckKnockOut},
    {SCR_PLAY_MOTION, 3, "play a motion", &Self::PlayMotion, {{1, IsMotion}}},
    {SCR_DEFENCE, 3, "defend", &Self::Defend},
    {SCR_START_AURA, 1, "start the aura", &Self::StartAura},
    {SCR_DELETE_TELOP, 1, "clear the text", &Self::DeleteTelop},
    {SCR_HEAL, 6, "regain HP", &Self::Heal},
    {SCR_REVIVE, 6, "revive", &Self::Revive},
    {SCR_HEAL_MP, 6, "regain MP", &Self::Heal},
    {SCR_ANTI_STATE_ERR, 2, "be cured", &Self::Cure},
    {SCR_CAPTURE, 10, "be fed", &Self::BeFed, {{1, IsConsumable}}},
    {SCR_NOT_EAT, 7, "refuse food", &Self::RefuseFood, {{6, IsConsumable}}},
    {SCR_CAPUTRE_OK, 3, "leave, won over", &Self::LeaveWonOver},
    {SCR_MOVE_X, 6, "move sideways", &Self::MoveX},
    {SCR_SKILL, 5, "cast", &Self::Cast},
    {SCR_STATE_ERR, 3, "catch an ailment", &Self::CatchAilment},
    {SCR_STATE_UP, 3, "change a value", &Self::ChangeValue, {{1, IsBelow<Fighter::PARAM_END>}}},
    {SCR_STATE_ALL_HEAL, 1, "be cured of all", &Self::CureAll},
    {SCR_AURA_UP, 2, "gather aura", &Self::GatherAura},
    {SCR_ENDWAIT, 2, "leave time to read", &Self::EndWait},
    {SCR_FADE_IN, 1, "brighten the stage", &Self::FadeIn},
    {SCR_EMOTION, 3, "show a feeling", &Self::ShowEmotion},
    {SCR_MOTION_TO_MOTION, 4, "change pose", &Self::MotionToMotion, {{2, IsMotion}, {3, IsMotion}}},
    {SCR_ENEMY_ESCAPE, 2, "flee", &Self::Flee},
    {SCR_WEAKNESS, 3, "weaken", &Self::Weaken},
    {SCR_DEAD_POP_ENEMY, 3, "fly off", &Self::FlyOff},
};

FighterScript::FighterScript() : CommandQueue(LengthIn<ActionInterpreter>) {}

void ActionInterpreter::Run() {
  self_.script_.Run(*this, kCommands);
}

bool ActionInterpreter::IsSound(const Command& command) {
  // The order matters: an unknown opcode has no kind to look into, and the size must fit before
  // Admits looks at single elements.
  const auto* kind = KindOf(kCommands, command.opcode());
  return kind && command.size() == kind->length && Admits(*kind, command) &&
         std::ranges::all_of(command.elements(), IsModest);
}

bool ActionInterpreter::HasReachedAction(const Fighter& fighter, bool motionIsOver) {
  if (!motionIsOver) return fighter.IsAtActionFrame();
  // The motion ended without its action frame being seen. This is reported, and the caller goes on
  // as if the frame had come.
  host::Failures::Report("timing a fighter's move", u"its motion has no action frame");
  return true;
}

Progress ActionInterpreter::Wait(Command& command) {
  auto [framesLeft] = command.Arguments<1>();
  // A count of 2 waits for two calls and is done on the third; a count of 0 is done at once.
  return --framesLeft < 0 ? Progress::kDone : Progress::kWait;
}

Progress ActionInterpreter::EndWait(Command& command) {
  return endWaitSkip_ ? Progress::kDone : Wait(command);
}

Progress ActionInterpreter::PlayMotion(Command& command) {
  auto [motion, begun] = command.Arguments<2>();
  // The exchange marks the command as begun and tells whether it was before, so the motion is
  // started once and not anew in each frame.
  if (!std::exchange(begun, 1)) self_.SetOverwriteMotion(motion);
  return self_.IsInMotion() ? Progress::kWait : Progress::kDone;
}

Progress ActionInterpreter::MotionToMotion(Command& command) {
  auto [begun, before, after] = command.Arguments<3>();
  if (!std::exchange(begun, 1)) self_.SetOverwriteMotion(before);
  if (self_.IsInMotion()) return Progress::kWait;
  self_.motion_ = after;
  // The new pose starts from its first frame, not from where the last motion stopped.
  self_.frame_ = 0;
  return Progress::kDone;
}

// The first call notes where the fighter stands and moves nothing. With `frames` at 3, the next
// two calls ease it along and the one after puts it on the goal.
Progress ActionInterpreter::MoveX(Command& command) {
  auto [goal, frames, begun, counter, start] = command.Arguments<5>();
  if (!std::exchange(begun, 1)) {
    start = self_.GetSpot().x;
    return Progress::kWait;
  }
  const bool arrived = ++counter >= frames;
  // Arriving sets the goal itself, so no rounding is left over, and a `frames` of 0 does not reach
  // the easing.
  self_.x_ = arrived ? goal : Graph::Easing(start, goal, frames, counter, kBattleEdging);
  return arrived ? Progress::kDone : Progress::kWait;
}

Progress ActionInterpreter::ShowEmotion(Command& command) {
  auto [feeling, framesLeft] = command.Arguments<2>();
  const bool over = --framesLeft < 0;
  // The balloon is taken away in the same call that ends the command.
  self_.emotionBalloon_ = over ? Fighter::kNone : feeling;
  return over ? Progress::kDone : Progress::kWait;
}

Progress ActionInterpreter::DeleteTelop(Command& /*command*/) {
  field_.telop_.DeleteTelop();
  return Progress::kDone;
}

// Merely starts the fade; the script goes on without waiting for it.
Progress ActionInterpreter::FadeIn(Command& /*command*/) {
  field_.stageFade_.SetStageFade(StageFade::STAGE_FADE_IN);
  return Progress::kDone;
}

}  // namespace game
