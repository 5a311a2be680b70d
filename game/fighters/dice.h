#pragma once

#include "game/data/row_parts.h"

namespace game {

/// The chance that the battle's formulas and tactics are handed, so that each can be tried with
/// chosen throws.
class Dice {
 public:
  /// Those that the game's generator throws.
  static Dice& Game();

  virtual ~Dice() = default;

  /// From 0 to `count` - 1.
  virtual int Below(int count) = 0;
  /// Both bounds included.
  virtual int Between(int low, int high) = 0;

  int Within(const Range& range) { return Between(range.low, range.high); }
  /// From 0 to 100, so that "at most 70" is a little more than 70 percent.
  int UpToHundred() { return Below(101); }
};

}  // namespace game
