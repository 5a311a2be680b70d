#pragma once

#include <array>
#include <vector>

#include "game/data/battle/skill_effect.h"
#include "game/fighters/field/battle_effects.h"
#include "game/fighters/field/stage_fade.h"
#include "game/fighters/field/telops.h"
#include "game/fighters/fighter.h"

namespace game {

class Dice;
class Group;

/// What fighters see of their battle: each other, and the texts and effects in which their deeds
/// show. It knows nothing of turns, menus and screens. The battle owns it, and has it move on a
/// frame at a time.
struct Battlefield {
  /// Any side but 0 is the enemies'.
  Force& Side(int side) { return force_[side != Fighter::TYPE_PLAYER]; }
  const Force& Side(int side) const { return force_[side != Fighter::TYPE_PLAYER]; }
  Force& Party() { return force_[Fighter::TYPE_PLAYER]; }
  const Force& Party() const { return force_[Fighter::TYPE_PLAYER]; }
  Force& Enemies() { return force_[Fighter::TYPE_ENEMY]; }
  const Force& Enemies() const { return force_[Fighter::TYPE_ENEMY]; }
  /// None where nobody stands.
  Fighter* Find(int side, int index) const;

  bool HasEmptySide() const { return Party().empty() || Enemies().empty(); }
  bool IsAnybodyBusy() const;
  bool IsAnybodyStandingBusy() const;

  /// One frame of everything on it.
  void Advance(bool endWaitSkip);
  /// A fresh copy of an animation, aimed at a fighter and drawn just in front of it.
  SkillEffect Aim(const SkillEffect& animation, int side, int index) const;
  /// Takes those who were won over off the field.
  void RemoveCaptured();
  /// An item, a swap or a thrown meal takes the turn of the whole party.
  void SpendPartyTurn();
  /// From here on `Fighter::HasChangedSlot` compares with the party as it is now.
  void NoteSlots();

  /// The party's front line, then the enemies. Those who are knocked out stay in their places.
  std::array<Force, 2> force_;
  /// Who acts in this turn, in order.
  Force process_;
  /// All in the party, the reserve too.
  Force playerAllForce_;
  /// Enemies that have been won over.
  Force captureBox_;

  const Group* group_ = nullptr;
  /// The battle runs by itself, in a strip under the map.
  bool background_ = false;
  int totalExp_ = 0;

  Telops telop_;
  BattleEffects effect_;
  /// Of skills and blows. Whoever started one waits until all have ended.
  std::vector<SkillEffect> skillEffect_;
  StageFade stageFade_;

 private:
  void RemoveEnemy(int index);
};

// Looking through a side. Indexes are `Fighter::kNone` where there is nobody to answer.

int IndexIn(const Force& force, const Fighter& fighter);
bool IsStanding(const Force& force, int index);
int FirstStanding(const Force& force);
inline bool AnyStanding(const Force& force) {
  return FirstStanding(force) != Fighter::kNone;
}
int FirstFallen(const Force& force);
/// The chosen one if it stands, else the first who does. The choice stays when nobody stands.
int StandingOrFirst(const Force& force, int chosen);
/// One of those who stand.
int GetRandomTarget(const Force& force, Dice& dice);
/// By the party slots of their monsters.
void SortBySlot(Force& force);

}  // namespace game
