#pragma once

#include <vector>

#include "game/island/player.h"

// What the jobs of the workshop cost and give.
namespace game {

class Consumables;
class Equip;
class Survival;

/// So much of a point, or so many pieces of a kind of equipment.
struct Cost {
  Equip* equip = nullptr;
  Player::POINT point = Player::WOOD;
  int amount = 0;

  bool IsSameKind(const Cost& other) const { return equip == other.equip && point == other.point; }
  bool IsCovered() const;
};

/// All that a job costs, with every kind named once.
class Bill {
 public:
  static Bill ForLevelUp(const Survival& tool);
  static Bill ForMaking(const Consumables& item, int count);
  /// The base is on it too.
  static Bill ForComposing(Equip& base);
  static Bill ForSmithing(const Equip& equip);

  const std::vector<Cost>& Costs() const { return costs_; }
  /// The first that the player can't pay, or none.
  const Cost* FindShortage() const;
  /// Whether the player has all that it asks of this kind.
  bool Covers(const Cost& kind) const;
  void Pay() const;

 private:
  void Add(const Cost& cost);

  std::vector<Cost> costs_;
};

/// The rows of a recipe as they are written, without the base.
std::vector<Cost> ListIngredients(const Equip& base);
bool HasRoomForResult(Equip& base);
bool CanPaySmith(const Equip& equip);

// Each pays its bill, which the player can.
void LevelUp(Survival& tool);
void Make(Consumables& item, int count);
void Compose(Equip& base);
void Strengthen(Equip& equip);

}  // namespace game
