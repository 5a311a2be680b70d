/*
 * Rolls numbers, compares and calculates by operation codes, and works out curves and ratios in
 * whole numbers. Rolls draw on one shared generator, `GetRatioValue` by way of `GetRand` and
 * `Shuffle` by way of `Random`; the rest depends on its arguments alone.
 */
#include "game/util/lib/numbers.h"

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <numbers>
#include <numeric>

#include "game/util/arithmetic.h"
#include "game/util/arrays.h"
#include "game/util/framework.h"
#include "javalib/jrandom.h"

namespace game {
namespace {

JRandom& Generator() {
  static JRandom generator;
  return generator;
}

}  // namespace

int LibNumbers::Random(int range) {
  return range == 0 ? 0 : Generator().NextInt(range);
}

int LibNumbers::GetRand(int bound1, int bound2) {
  const auto [low, high] = std::minmax(bound1, bound2);
  // When both bounds are negative nothing is rolled: -5 and -3 give -3.
  if (low == high || high < 0) return high;
  int rolled;
  do {
    // The sum is 64 bits wide because `high` may be the largest int. For 3 to 5 the remainder by 6
    // is at most 5, and rolls below 3 are repeated; the narrower the span below a large `high`,
    // the more repeats.
    rolled = static_cast<int>(Generator().NextInt() % (int64_t{high} + 1));
  } while (rolled < low);
  return rolled;
}

int LibNumbers::GetRatioValue(int value, int minRatio, int maxRatio) {
  const int share = value * GetRand(minRatio, maxRatio) / 100;
  // A share cut to 0 keeps the sign of `value`: 5 percent of 10 gives 1, of -10 gives -1.
  if (share != 0 || value == 0) return share;
  return value > 0 ? 1 : -1;
}

std::vector<int> LibNumbers::GetRandTable(int min, int max) {
  if (min == max) return {min};
  std::vector<int> table(static_cast<size_t>(std::abs(max - min)));
  std::iota(table.begin(), table.end(), 0);
  Shuffle(table);
  return table;
}

void LibNumbers::Shuffle(std::vector<int>& list) {
  for (int& element : list) std::swap(element, list[Random(static_cast<int>(list.size()))]);
}

bool LibNumbers::Comp(int64_t a, int comparison, int64_t b) {
  // In the order of the `COMPARA_` constants, which serve as the index.
  const std::array answers{a<b, a <= b, a >= b, a> b, a == b, a != b};
  return CheckLength(answers, comparison) && answers[comparison];
}

int LibNumbers::Col(int operation, int original, int value) {
  switch (operation) {
    case COL_RND:
      return Random(value);
    case COL_ADD:
      return original + value;
    case COL_SUB:
      return original - value;
    case COL_MUL:
      return original * value;
    case COL_DIV:
      // In 64 bits, since the smallest int divided by -1 doesn't fit into an int.
      return value == 0 ? 0 : static_cast<int>(int64_t{original} / value);
    case COL_MOD:
      return value == 0 ? 0 : static_cast<int>(int64_t{original} % value);
    default:
      return original;
  }
}

int LibNumbers::Pow(int loop, int value) {
  if (loop == 0) return 1;
  int power = value;
  for (int i = 1; i < loop; ++i) power *= value;
  return power;
}

int LibNumbers::Bezier(int64_t x1, int64_t x2, int64_t x3, int t) {
  constexpr int64_t kOne = 4096;
  // The weights add up to `kOne` squared, so one division at the end is enough. Points 0, 100, 0
  // at t 2048 give 50.
  const int64_t done = std::clamp<int64_t>(t, 0, kOne), left = kOne - done;
  return static_cast<int>((left * left * x1 + 2 * done * left * x2 + done * done * x3) /
                          (kOne * kOne));
}

int LibNumbers::Easing2(int v0, int v1, int length, int frame, int edging) {
  return Arithmetic::Easing2(v0, v1, length, frame, edging);
}

float LibNumbers::Sin(int angle) {
  constexpr float kPlaces = 10000;
  const double radians = angle % 360 * std::numbers::pi / 180;
  // Rounding also removes the tiny remainder that pi leaves, so 180 degrees gives exactly 0.
  return static_cast<float>(std::lround(std::sin(radians) * kPlaces)) / kPlaces;
}

int LibNumbers::GetPageMax(int size, int onePageMax) {
  return Arithmetic::GetPageMax(size, onePageMax);
}

int LibNumbers::GetNumWidth(int64_t number) {
  return Arithmetic::GetNumWidth(number);
}

int LibNumbers::GetRatio(int64_t now, int64_t max, int range) {
  if (now <= 0 || max <= 0 || range < 1) return 0;
  // What lies beyond the last whole hundred of the range counts as full.
  const int64_t ratio = now * range / max;
  // With a range of 250 the limit is 200: 80 of 100 gives 200, but 81 of 100 gives 202 and so 250.
  return ratio > range / 100 * 100 ? range : static_cast<int>(std::max<int64_t>(ratio, 0));
}

bool LibNumbers::CheckHitPointRect2(int x, int y, int left, int top, int width, int height) {
  return x >= left && x <= left + width && y >= top && y <= top + height;
}

int LibNumbers::GetDir(int x, int y) {
  // `DIR_LIST` follows the `DIR_` constants, so the place found is the direction: (1, 0) gives 1,
  // `DIR_RIGHT`.
  return Arrays::Search(DIR_LIST, Cell{x, y});
}

}  // namespace game
