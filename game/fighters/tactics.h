#pragma once

#include <optional>

#include "game/fighters/battlefield.h"
#include "game/fighters/dice.h"

// How fighters decide when nobody gives them orders: all enemies, and the party in a battle that
// runs in the background.
namespace game {

class Consumables;

/// Queues one action, by the fighter's `actionAI_`.
void SetActionAI(Fighter& fighter, const Battlefield& field, Dice& dice);

/// The party's orders while the player lets the battle on the screen run: all on the first enemy.
void SetAutoBattle(Battlefield& field);

struct Feeding {
  int enemy, thrower;
  const Consumables* food;
};
/// Whom the party feeds with what: only the last enemy, once it is badly hurt.
std::optional<Feeding> CheckAutoCapture(const Battlefield& field, Dice& dice);

}  // namespace game
