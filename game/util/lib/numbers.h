#pragma once

#include <array>
#include <cstdint>
#include <iterator>
#include <string_view>
#include <utility>
#include <vector>

#include "game/util/places.h"

namespace game {

/// The part of `Lib` that calculates. Its chance comes from a generator of its own, so using it
/// never changes the course of a game.
class LibNumbers {
 public:
  enum : int { DIR_UP, DIR_RIGHT, DIR_DOWN, DIR_LEFT };
  static constexpr std::array<Cell, 4> DIR_LIST{{{0, -1}, {1, 0}, {0, 1}, {-1, 0}}};
  static constexpr std::array<std::u16string_view, 4> DIR_STR{u"UP", u"RIGHT", u"DOWN", u"LEFT"};
  enum : int { DIR_EX_RIGHT_UP, DIR_EX_RIGHT_DOWN, DIR_EX_LEFT_DOWN, DIR_EX_LEFT_UP };
  static constexpr std::array<Cell, 4> DIR_EX_LIST{{{1, -1}, {1, 1}, {-1, 1}, {-1, -1}}};

  /// Named for where the second number of `Comp` stands.
  enum : int {
    COMPARA_OVER_UP,  // <
    COMPARA_OVER,     // <=
    COMPARA_UNDER,    // >=
    COMPARA_LESS,     // >
    COMPARA_EQUAL,
    COMPARA_NOT_EQUAL,
  };
  enum : int { COL_RND, COL_ADD, COL_SUB, COL_MUL, COL_DIV, COL_MOD };

  /// From 0 up to, not including, the absolute value of `range`; 0 for 0.
  static int Random(int range);
  /// Between the bounds, both included, but never below 0 unless both are.
  static int GetRand(int bound1, int bound2);
  /// A percentage of `value` rolled between the two ratios; what would vanish counts as 1 or -1.
  static int GetRatioValue(int value, int minRatio, int maxRatio);
  /// The numbers from 0 on, shuffled, as many as the bounds are apart; for equal bounds that bound.
  static std::vector<int> GetRandTable(int min, int max);
  static std::vector<int> GetRandTable(int max) { return GetRandTable(0, max); }
  static void Shuffle(std::vector<int>& list);

  /// False for an unknown comparison.
  static bool Comp(int64_t a, int comparison, int64_t b);
  /// Dividing by 0 gives 0, an unknown operation `original`.
  static int Col(int operation, int original, int value);
  /// `value` to the power of `loop`.
  static int Pow(int loop, int value);
  /// A quadratic curve at t / 4096.
  static int Bezier(int64_t x1, int64_t x2, int64_t x3, int t);
  static int Easing2(int v0, int v1, int length, int frame, int edging);
  /// Of whole degrees, to four places.
  static float Sin(int angle);
  static float Cos(int angle) { return Sin(angle % 360 + 90); }

  static int GetPageMax(int size, int onePageMax);
  static int GetNumWidth(int64_t number);
  /// In parts of `range`; 0 unless all three are above 0.
  static int GetRatio(int64_t now, int64_t max, int range = 100);
  /// The square of the distance.
  template <typename T>
  static constexpr T Length(T x1, T y1, T x2, T y2) {
    return (x1 - x2) * (x1 - x2) + (y1 - y2) * (y1 - y2);
  }
  /// All four edges belong to the rectangle.
  static bool CheckHitPointRect2(int x, int y, int left, int top, int width, int height);
  /// Where the step stands in `DIR_LIST`, or -1.
  static int GetDir(int x, int y);
  static std::u16string_view GetDIRString(int dir) { return DIR_STR.at(dir); }

  static constexpr bool BitCheck(int64_t value, int64_t bit) { return (value & bit) != 0; }
  static constexpr int BitON(int value, int bit) { return value | bit; }
  static constexpr int BitOFF(int value, int bit) { return value & ~bit; }

  template <typename List>
  static constexpr bool CheckLength(const List& list, int index) {
    return index >= 0 && index < std::ssize(list);
  }
  template <typename Rows>
  static constexpr bool CheckLength(const Rows& rows, int ix, int iy) {
    return CheckLength(rows, iy) && CheckLength(rows[iy], ix);
  }
  static void ArrayChange(std::vector<int>& list, int index1, int index2) {
    std::swap(list.at(index1), list.at(index2));
  }
  static std::vector<int> GetCopyIntArray(const std::vector<int>& list) { return list; }

  /// By the key that `judge` gives. Equal keys end up in the order that exchanging leaves them in,
  /// on which the layout of the atlases depends.
  template <typename T, typename Judge>
  static std::vector<T>& Sort(bool descending, std::vector<T>& list, Judge judge) {
    for (size_t i = 0; i + 1 < list.size(); ++i) {
      for (size_t j = list.size() - 1; j > i; --j) {
        const double first = judge(list[i]), second = judge(list[j]);
        if (descending ? first < second : first > second) std::swap(list[i], list[j]);
      }
    }
    return list;
  }
};

}  // namespace game
