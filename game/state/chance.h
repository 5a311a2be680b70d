#pragma once

#include <cstdint>
#include <span>

namespace game {

/// The part of `AppData` from which the rules take all their chance. One seed gives one game, so
/// nothing that only shapes the picture may take from it.
class Chance {
 public:
  /// Between the bounds, both included, in either order. Equal bounds roll nothing.
  static int GetRand(int bound1, int bound2);
  /// From 0 up to, not including, the absolute value of `range`; 0 for 0.
  static int GetRand(int range);
  static int GetRandInt(int range) { return GetRand(range); }
  /// The same, but a range below 1 also goes into the error log.
  static int Random(int range);
  /// An index, each as likely as its weight; -1 when there is nothing to choose.
  static int RandomChoice(std::span<const int> weights);
  static int RandomChoice(std::span<const int> weights, int total);

  static void Randomize(int64_t seed);

 protected:
  /// Starts the generator anew.
  Chance();
};

}  // namespace game
