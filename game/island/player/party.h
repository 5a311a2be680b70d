#pragma once

#include <cstdint>
#include <memory>
#include <vector>

namespace game {

class Enemy;

/// The monsters that the player owns, those of them that fight, and how they fight. A part of
/// `Player`. Fighters and screens may hold a monster beyond its release.
struct Party {
  using Monsters = std::vector<std::shared_ptr<Enemy>>;

  /// Gives the monster the smallest free box number. Callers see to it that there is room.
  void Add(std::shared_ptr<Enemy> monster);
  /// The monsters with a party slot, in the order of their slots.
  Monsters GetForce() const;
  /// Marks the front three as bonded when all live and share an attribute, and says whether.
  bool SetEnemyFriend();
  /// The same in a battle, of whose wounds the monsters only learn when it is over.
  bool SetEnemyFriend(bool allStand);
  /// The monster's place in the box, or -1.
  int IndexOf(const Enemy* monster) const;

  /// In the order they joined.
  Monsters enemyBox_;
  /// Captured in battle and waiting for the capture screen.
  Monsters captureEnemy_;
  /// Only saved and loaded.
  int32_t forceIndex_ = 0;
  /// Battles are left to the companions and run in the background.
  bool autoBattleMode_ = false;
  bool autoCapture_ = false;
};

}  // namespace game
