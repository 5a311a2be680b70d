/*
 * Gives a value type its operators by taking it in as Self. Arithmetic runs through Combine, which
 * builds a new Self from three results, while counting runs through Count, which writes into the
 * object itself. Self needs a Fields of exactly three numbers and a constructor that takes three.
 */
#pragma once

#include "framework/util/geometry/value_type.h"

namespace velmo::loom {

/// The arithmetic of values with three coordinates, done on each by itself. Results are never
/// empty; only counting up and down leaves that as it is.
template <typename Self, typename T>
class Coordinates : public ValueType<Self> {
 public:
  friend constexpr Self operator+(const Self& a, const Self& b) {
    return Combine(a, b, [](T x, T y) { return x + y; });
  }
  friend constexpr Self operator-(const Self& a, const Self& b) {
    return Combine(a, b, [](T x, T y) { return x - y; });
  }
  friend constexpr Self operator*(const Self& a, const Self& b) {
    return Combine(a, b, [](T x, T y) { return x * y; });
  }
  // Whole quotients are cut towards 0, so 7 / 2 gives 3 and -7 / 2 gives -3; there no divisor may
  // be 0.
  friend constexpr Self operator/(const Self& a, const Self& b) {
    return Combine(a, b, [](T x, T y) { return x / y; });
  }
  // The number is used for all three coordinates: (1, 2, 3) + 10 gives (11, 12, 13).
  friend constexpr Self operator+(const Self& a, T value) { return a + Self(value, value, value); }
  friend constexpr Self operator-(const Self& a, T value) { return a - Self(value, value, value); }
  friend constexpr Self operator*(const Self& a, T value) { return a * Self(value, value, value); }
  friend constexpr Self operator/(const Self& a, T value) { return a / Self(value, value, value); }

  // Not a plain copy: the sum is built anew, so an empty value comes out not empty.
  friend constexpr Self operator+(const Self& a) { return a + Self(0, 0, 0); }
  friend constexpr Self operator-(const Self& a) { return a * T{-1}; }

  constexpr Self& operator++() { return Count(1); }
  constexpr Self& operator--() { return Count(-1); }
  constexpr Self operator++(int) {
    const Self before = self();
    Count(1);
    return before;
  }
  constexpr Self operator--(int) {
    const Self before = self();
    Count(-1);
    return before;
  }

 protected:
  using ValueType<Self>::ValueType;

 private:
  template <typename Operation>
  static constexpr Self Combine(const Self& a, const Self& b, Operation operation) {
    const auto [ax, ay, ah] = a.Fields();
    const auto [bx, by, bh] = b.Fields();
    return Self(operation(ax, bx), operation(ay, by), operation(ah, bh));
  }
  constexpr Self& Count(T step) {
    // The sum has lost the empty flag, so only its numbers are copied back.
    const Self moved = self() + step;
    self().Fields() = moved.Fields();
    return self();
  }
  constexpr Self& self() { return static_cast<Self&>(*this); }
};

}  // namespace velmo::loom
