#pragma once

#include <algorithm>
#include <cstdint>
#include <iterator>
#include <string>
#include <type_traits>

namespace game {

/// Small sums that all of the game needs; `AppData` offers them under its own name. Divisions cut
/// towards zero.
class Arithmetic {
 public:
  /// Unlike `std::clamp` it allows bounds in the wrong order: the lower one wins.
  template <typename T>
  static constexpr T Clamp(T value, std::type_identity_t<T> min, std::type_identity_t<T> max) {
    return std::max(std::min(value, max), min);
  }
  template <typename T>
  static constexpr T ClampMin(T value, std::type_identity_t<T> min) {
    return std::max(value, min);
  }
  template <typename T>
  static constexpr T ClampMax(T value, std::type_identity_t<T> max) {
    return std::min(value, max);
  }
  static constexpr int Max(int a, int b) { return std::max(a, b); }
  static constexpr int Min(int a, int b) { return std::min(a, b); }

  /// Whether the list has an element of this index.
  template <typename List>
  static constexpr bool CheckLength(const List& list, int index) {
    return index >= 0 && index < std::ssize(list);
  }

  /// At least 1.
  static int GetPageMax(int size, int onePageMax);
  /// In percent, from 0 to 100; 0 when `max` is 0.
  static int GetRatio(int64_t now, int64_t max);
  /// How many decimal digits it has, without the sign.
  static int GetNumWidth(int64_t number);
  /// 1234567 gives "1,234,567".
  static std::u16string CommaSeparate(int64_t value);
  /// Filled up in front to `length` characters.
  static std::u16string Format(int value, int length, char16_t padding);
  /// From v0 to v1 in the first half of `length`, and back in the second.
  static int Easing2(int v0, int v1, int length, int frame, int edging);

  /// Halves round away from zero.
  static int RoundFloat(float value);
  /// The sine of `angle` degrees times `scale`, rounded.
  static int RotaryMotion(int angle, int scale);
  static int64_t IntsToLong(int high, int low);
};

}  // namespace game
