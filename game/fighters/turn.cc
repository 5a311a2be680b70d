/*
 * Carries a battle through its turns, one step for each call. `BeginTurn` uses up the result of
 * `RollFirstStrike` and fills `process_`, whose fighters are then put through `LetAct` until it
 * answers true; `EndTurn` looks for a beaten side. Nothing is remembered here: the state lies in
 * the field, in the fighters and in the caller's `first`.
 */
#include "game/fighters/turn.h"

#include <algorithm>
#include <iterator>
#include <utility>

#include "game/data/battle/group.h"
#include "game/fighters/formulas.h"
#include "game/numbers/rows.h"

namespace game {
namespace {

/// Equal speeds may change places on the way, so no library sort.
void SortBySpeed(Force& order) {
  const auto speed = [&](size_t place) { return order[place]->GetNowParam(Fighter::PARAM_SPD); };
  // With A 5, B 5 and C 9, C changes places with A, which leaves C, B, A; a stable sort would give
  // C, A, B. Writing `i + 1 < size` also keeps an empty list out, where `size - 1` would wrap
  // round.
  for (size_t i = 0; i + 1 < order.size(); ++i) {
    for (size_t j = order.size() - 1; j > i; --j) {
      if (speed(j) > speed(i)) std::swap(order[i], order[j]);
    }
  }
}

}  // namespace

FirstStrike RollFirstStrike(Battlefield& field, Dice& dice) {
  // A scripted battle throws no die. Otherwise 19 throws in 100 bring a surprise, and 49 in 100 of
  // those favour the enemies.
  if (field.group_->eventGroup_ || dice.Below(100) <= 80) return FIRST_ACTION_STATE_NONE;
  const bool ambush = dice.Below(100) > 50;
  for (const auto& surprised : ambush ? field.Party() : field.Enemies()) {
    if (!surprised->dead_) surprised->motion_ = row::motions::WAIT_TURNED;
  }
  return ambush ? FIRST_ACTION_STATE_ENEMY : FIRST_ACTION_STATE_PLAYER;
}

void BeginTurn(Battlefield& field, FirstStrike& first) {
  Force& order = field.process_;
  const auto enter = [&](const Force& side) {
    std::ranges::remove_copy_if(side, std::back_inserter(order), &Fighter::IsDead);
  };
  order.clear();
  if (first != FIRST_ACTION_STATE_ENEMY) enter(field.Party());
  if (first != FIRST_ACTION_STATE_PLAYER) enter(field.Enemies());
  // Cleared once both sides have been tested against it, so the surprised side is back in the next
  // turn.
  first = FIRST_ACTION_STATE_NONE;
  SortBySpeed(order);
  for (const auto& fighter : order) fighter->BeginTurn();
}

bool LetAct(Fighter& fighter, Battlefield& field, Dice& dice) {
  if (!fighter.Action(field)) return false;
  field.telop_.DeleteTelop();
  const bool poisoned = !fighter.dead_ && fighter.BodyStateCheck(Fighter::BODY_STATE_POISON);
  // On the first pass the flag is set and the poison damage queued, and false makes the caller
  // come back until that has played out. The second pass finds the flag set and ends the turn.
  if (!poisoned || std::exchange(fighter.poisonDamageCheck_, true)) return true;
  fighter.script_.AddCommandDamage(PoisonDamage(fighter, dice), Fighter::DAMAGE_POISON);
  return false;
}

int EndTurn(Battlefield& field) {
  for (const int side : {Fighter::TYPE_PLAYER, Fighter::TYPE_ENEMY}) {
    for (const auto& fighter : field.Side(side)) fighter->EndTurn();
    // When the party is beaten, the enemies' `EndTurn` is no longer called.
    if (!AnyStanding(field.Side(side))) return side;
  }
  return Fighter::kNone;
}

// `from` itself is examined, so to move on pass the place behind the last answer.
int NextAiling(const Force& force, int from) {
  for (int index = from; index < std::ssize(force); ++index) {
    if (IsStanding(force, index) && force[index]->CountAilments() > 0) return index;
  }
  return Fighter::kNone;
}

int CountAilmentsDown(Fighter& fighter, Battlefield& field) {
  int over = 0;
  for (int state = 0; state < Fighter::BODY_STATE_END; ++state) {
    int& turns = fighter.bodyStateErrTime_[state];
    if (turns == 1) {
      ++over;
      if (fighter.IsCompanion())
        field.telop_.AddTelop(fighter.GetActErrReturnStr(Fighter::ActErrorOf(state)));
    }
    // 3 becomes 2 and 1 becomes 0, while 0 stays 0 and isn't counted as over again.
    turns = std::max(turns, 1) - 1;
  }
  return over;
}

}  // namespace game
