#pragma once

#include <string>
#include <vector>

namespace game {

class Consumables;
class Enemy;

/// What one item does to a companion outside a battle. Its strength is rolled at the start, and the
/// companion's values count up to it. Taking the item from the stock is left to the caller.
class ItemUse {
 public:
  static constexpr int kFrames = 20;
  /// No companion gets wiser, and so no master is.
  static constexpr int kMaxWisdom = 99;

  static bool HasEffect(const Consumables& item, const Enemy& companion);

  /// Both must outlive it.
  ItemUse(const Consumables& item, Enemy& companion);

  /// Call it for each frame from 1 to `kFrames`, after which all is done.
  void Advance(int frame);
  const std::u16string& GetMessage() const { return message_; }

 private:
  struct Rise {
    int param, goal;
  };

  void PlanHealing(int& life, int goal);
  void PlanTraining(int strength);

  const int type_;
  Enemy& companion_;
  int* life_ = nullptr;  // the companion's HP or MP, where that is what changes
  int lifeGoal_ = 0;
  std::vector<Rise> rises_;
  std::u16string message_;
};

}  // namespace game
