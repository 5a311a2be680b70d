#pragma once

#include "game/fighters/battlefield.h"
#include "game/fighters/dice.h"

// The rules of a turn: who acts when, what poison does, who is beaten, and how ailments wear off.
namespace game {

/// The side that has surprised the other one, and has the first turn to itself.
enum FirstStrike : int {
  FIRST_ACTION_STATE_NONE,
  FIRST_ACTION_STATE_PLAYER,
  FIRST_ACTION_STATE_ENEMY,
};

/// It also turns round whoever is surprised, which nobody is in a scripted battle.
FirstStrike RollFirstStrike(Battlefield& field, Dice& dice);

/// Puts into `process_` who acts in this turn, the fastest first. It uses the first strike up.
void BeginTurn(Battlefield& field, FirstStrike& first);

/// Asked again and again while nobody moves. True once the fighter's turn is over, poison included.
bool LetAct(Fighter& fighter, Battlefield& field, Dice& dice);

/// Answers the side that is beaten, which is the party when both are; `Fighter::kNone` while the
/// battle goes on.
int EndTurn(Battlefield& field);

/// The next one, at `from` or behind it, who stands and ails; `Fighter::kNone` when nobody does.
int NextAiling(const Force& force, int from);
/// Brings all its ailments a turn nearer to their end, and answers how many are over. The party
/// says so; enemies recover without a word.
int CountAilmentsDown(Fighter& fighter, Battlefield& field);

}  // namespace game
