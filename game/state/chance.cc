/*
 * Draws every roll from one shared generator, so the number of values taken matters as much as
 * their use: one roll more or less shifts all that follow for the same seed.
 */
#include "game/state/chance.h"

#include <algorithm>

#include "game/state/app_data.h"
#include "javalib/jrandom.h"
#include "javalib/numbers.h"

namespace game {
namespace {

JRandom& Generator() {
  static JRandom generator;
  return generator;
}

int RollBelow(int64_t count) {
  return static_cast<int>(Generator().NextInt() % count);
}

}  // namespace

Chance::Chance() {
  Generator() = JRandom();
}

void Chance::Randomize(int64_t seed) {
  Generator().SetSeed(seed);
}

int Chance::GetRand(int bound1, int bound2) {
  const auto [low, high] = std::minmax(bound1, bound2);
  if (low == high) return low;
  // The count is 64 bits wide because the span of two ints can exceed an int.
  if (low < 0) return low + RollBelow(int64_t{high} - low + 1);
  int rolled;
  do {
    rolled = RollBelow(int64_t{high} + 1);
  } while (rolled < low);
  return rolled;
}

int Chance::GetRand(int range) {
  return range == 0 ? 0 : RollBelow(range);
}

int Chance::Random(int range) {
  if (range < 1) AppData::GetInstance().AddErrorLog(u"random(" + JInteger::ToString(range) + u")");
  return GetRand(range);
}

int Chance::RandomChoice(std::span<const int> weights) {
  return RandomChoice(weights, Arrays::Sum(weights));
}

int Chance::RandomChoice(std::span<const int> weights, int total) {
  if (weights.empty() || total == 0) return -1;
  // Weights 2, 3, 5 and a roll of 4: 4 - 2 = 2, then 2 - 3 = -1, so index 1. A `total` above the
  // sum can run past the end and give -1.
  int left = Random(total);
  for (int i = 0; i < std::ssize(weights); ++i) {
    left -= weights[i];
    if (left < 0) return i;
  }
  return -1;
}

}  // namespace game
