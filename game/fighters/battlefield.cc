/*
 * Moves the shared field of a battle on by a frame and answers who stands where on each side.
 * Advance plays effects, texts, fade and skill animations before the fighters, and takes off
 * enemies that have escaped as it goes. Both they and the captured ones leave through RemoveEnemy,
 * which keeps the turn order and the party's orders in step with the shorter side. The free
 * functions search a side by index.
 */
#include "game/fighters/battlefield.h"

#include <algorithm>

#include "game/data/battle/skill.h"
#include "game/data/enemy.h"
#include "game/fighters/dice.h"
#include "game/fighters/skill_outcomes.h"
#include "game/util/arithmetic.h"

namespace game {
namespace {

int FirstWhere(const Force& force, auto holds) {
  const auto found = std::ranges::find_if(force, [&](const auto& one) { return holds(*one); });
  return found == force.end() ? Fighter::kNone : static_cast<int>(found - force.begin());
}

/// The number in its orders that names an enemy, if one does.
int* ChosenEnemy(Fighter& companion) {
  // An attack keeps its target in subCommand_, whereas a skill keeps its own number there and the
  // target in commandTarget_.
  if (companion.mainCommand_ == Fighter::COMMAND_ATTACK) return &companion.subCommand_;
  if (companion.mainCommand_ != Fighter::COMMAND_SKILL) return nullptr;
  const Skill* skill = companion.FindSkill(companion.subCommand_);
  const bool hostile = skill && skill->GetTargetType() == Skill::TARGET_OPPONENTS;
  return hostile ? &companion.commandTarget_ : nullptr;
}

}  // namespace

// A side other than 0 or 1 gives null here, whereas Side takes any number but 0 for the enemies.
Fighter* Battlefield::Find(int side, int index) const {
  const bool exists =
      Arithmetic::CheckLength(force_, side) && Arithmetic::CheckLength(force_[side], index);
  return exists ? force_[side][index].get() : nullptr;
}

bool Battlefield::IsAnybodyBusy() const {
  return std::ranges::any_of(
      force_, [](const Force& side) { return std::ranges::any_of(side, &Fighter::IsBusy); });
}

bool Battlefield::IsAnybodyStandingBusy() const {
  const auto busy = [](const auto& fighter) { return !fighter->dead_ && fighter->IsBusy(); };
  return std::ranges::any_of(Party(), busy) || std::ranges::any_of(Enemies(), busy);
}

void Battlefield::Advance(bool endWaitSkip) {
  effect_.UpdataEffect();
  telop_.UpdataTelop();
  stageFade_.UpdataStageFade();
  UpdataSkill(*this);
  for (Force& side : force_) {
    // Goes backward because RemoveEnemy closes the gap. When enemy 1 of 0 to 2 leaves, the one
    // that moves into its place has already had its frame.
    for (int index = std::ssize(side) - 1; index >= 0; --index) {
      Fighter& fighter = *side[index];
      fighter.Updata(*this, endWaitSkip);
      if (!fighter.IsCompanion() && fighter.escapeFlag_) RemoveEnemy(index);
    }
  }
}

SkillEffect Battlefield::Aim(const SkillEffect& animation, int side, int index) const {
  const Fighter& target = *Side(side).at(index);
  SkillEffect aimed = animation.GetCopy();
  aimed.PushScript();
  aimed.SetTarget(side, index, target.x_, target.y_, target.z_ - 1);
  return aimed;
}

void Battlefield::RemoveCaptured() {
  for (const auto& captured : captureBox_) {
    const int index = IndexIn(Enemies(), *captured);
    // The box keeps its fighters, so those taken off earlier turn up again here and are skipped.
    if (index != Fighter::kNone) RemoveEnemy(index);
  }
}

void Battlefield::SpendPartyTurn() {
  for (const auto& companion : Party()) companion->itemUseActNone_ = true;
}

void Battlefield::NoteSlots() {
  for (const auto& member : playerAllForce_) member->oldForceID_ = member->model_->forceID_;
}

// Orders name enemies by their places, so they follow those who move up.
void Battlefield::RemoveEnemy(int index) {
  // Has to come first, as the index no longer names this enemy after the next line.
  std::erase(process_, Enemies()[index]);
  Enemies().erase(Enemies().begin() + index);
  for (const auto& companion : Party()) {
    int* chosen = ChosenEnemy(*companion);
    // With enemy 1 gone, a choice of 2 becomes 1. A choice of 1 stays and names whoever moved up,
    // or a place past the end.
    if (chosen && *chosen > index) --*chosen;
  }
}

int IndexIn(const Force& force, const Fighter& fighter) {
  return FirstWhere(force, [&](const Fighter& member) { return &member == &fighter; });
}

bool IsStanding(const Force& force, int index) {
  return Arithmetic::CheckLength(force, index) && !force[index]->dead_;
}

int FirstStanding(const Force& force) {
  return FirstWhere(force, [](const Fighter& member) { return !member.dead_; });
}

int FirstFallen(const Force& force) {
  return FirstWhere(force, [](const Fighter& member) { return member.dead_; });
}

int StandingOrFirst(const Force& force, int chosen) {
  return IsStanding(force, chosen) || !AnyStanding(force) ? chosen : FirstStanding(force);
}

int GetRandomTarget(const Force& force, Dice& dice) {
  // Without this check the loop below would never end on a side where nobody stands.
  if (!AnyStanding(force)) return Fighter::kNone;
  while (true) {
    const int index = dice.Below(std::ssize(force));
    if (IsStanding(force, index)) return index;
  }
}

void SortBySlot(Force& force) {
  std::ranges::stable_sort(force, {}, [](const auto& one) { return one->model_->forceID_; });
}

}  // namespace game
