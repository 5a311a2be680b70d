#pragma once

#include <optional>

#include "game/fighters/battlefield.h"

// What the scripted player would do in a battle as it stands. Targets are places on their side.
namespace game {
class Consumables;
}

namespace game::scripted {

/// In percent; the fallen count as 0.
int Health(const Force& side);
bool IsHopeless(const Battlefield& field);

/// An item takes the whole party's turn.
struct ItemOrder {
  const Consumables* item;
  int side, target;
};
bool IsAtHandInBattle(const Consumables& item);
std::optional<ItemOrder> ChoosePotion(const Battlefield& field);
/// For an enemy that would make a good companion, once it is weak enough to eat.
std::optional<ItemOrder> ChooseBait(const Battlefield& field);

struct Order {
  /// The place of a skill in the fighter's list; none for a blow.
  std::optional<int> skill;
  int target = 0;
};
Order ChooseOrder(const Battlefield& field, const Fighter& fighter);
/// What takes no thought.
Order AttackFirst(const Battlefield& field);

}  // namespace game::scripted
