/*
 * Describes rectangles by a corner and a size, in whole numbers and in floats; the right and
 * bottom edges are worked out from these on each call. The edge setters write straight into the
 * numbers and leave the empty mark alone. A Rect becomes a RectF without a cast, while the way
 * back is explicit since it drops fractions. Equality, text and streaming come from ValueType by
 * way of Fields and NAMES.
 */
#pragma once

#include <cstdint>
#include <tuple>

#include "framework/util/geometry/point.h"
#include "framework/util/geometry/value_type.h"

namespace velmo::loom {

struct RectF;

/// A rectangle. Its left and top edges belong to it, its right and bottom ones don't.
struct Rect : ValueType<Rect> {
  static const Rect Null;
  static constexpr const char16_t* NAMES[] = {u"X", u"Y", u"Width", u"Height"};

  constexpr Rect() : Rect(0, 0, 0, 0) {}
  constexpr Rect(int32_t x, int32_t y, int32_t width, int32_t height, bool empty = false)
      : ValueType(empty), X(x), Y(y), Width(width), Height(height) {}
  /// The numbers only: an empty rectangle stays empty.
  constexpr void Set(int32_t x, int32_t y, int32_t width, int32_t height) {
    *this = Rect(x, y, width, height, empty_);
  }

  constexpr int32_t Left() const { return X; }
  constexpr int32_t Top() const { return Y; }
  // The first column outside: X 2 and Width 3 cover 2, 3 and 4, and this gives 5.
  constexpr int32_t Right() const { return X + Width; }
  constexpr int32_t Bottom() const { return Y + Height; }
  /// `SetLeft` and `SetTop` move the rectangle, `SetRight` and `SetBottom` resize it.
  constexpr void SetLeft(int32_t value) { X = value; }
  constexpr void SetTop(int32_t value) { Y = value; }
  // X stays, so with X 2 a value of 10 makes the Width 8. A value left of X makes it negative, and
  // Contains then finds nothing.
  constexpr void SetRight(int32_t value) { Width = value - X; }
  constexpr void SetBottom(int32_t value) { Height = value - Y; }

  // Halves are cut: a Width of 5 puts the centre 2 right of X.
  constexpr Point Center() const { return {X + Width / 2, Y + Height / 2, 0}; }
  constexpr bool Contains(int32_t x, int32_t y) const {
    return !empty_ && x >= X && x < Right() && y >= Y && y < Bottom();
  }

  friend constexpr Rect operator*(const Rect& r, int32_t value) {
    return {r.X * value, r.Y * value, r.Width * value, r.Height * value};
  }
  // Each number is cut on its own: X 3 and Width 3 halved give 1 and 1, so Right is 2 and not 3.
  // The divisor must not be 0.
  friend constexpr Rect operator/(const Rect& r, int32_t value) {
    return {r.X / value, r.Y / value, r.Width / value, r.Height / value};
  }

  // ToString pairs these with NAMES by position, so both need the same order.
  constexpr auto Fields() { return std::tie(X, Y, Width, Height); }
  constexpr auto Fields() const { return std::tie(X, Y, Width, Height); }

  int32_t X, Y, Width, Height;
};

struct RectF : ValueType<RectF> {
  static const RectF Null;
  static constexpr const char16_t* NAMES[] = {u"X", u"Y", u"Width", u"Height"};

  constexpr RectF() : RectF(0, 0, 0, 0) {}
  constexpr RectF(float x, float y, float width, float height, bool empty = false)
      : ValueType(empty), X(x), Y(y), Width(width), Height(height) {}
  // Whole numbers beyond 2^24 may be rounded, as a float holds no more digits.
  constexpr RectF(const Rect& r)  // NOLINT: every rectangle has fractions, if only 0
      : RectF(static_cast<float>(r.X), static_cast<float>(r.Y), static_cast<float>(r.Width),
              static_cast<float>(r.Height), r.IsEmpty()) {}
  /// Each number is cut towards 0.
  constexpr explicit operator Rect() const {
    return Rect(static_cast<int32_t>(X), static_cast<int32_t>(Y), static_cast<int32_t>(Width),
                static_cast<int32_t>(Height), empty_);
  }
  constexpr void Set(float x, float y, float width, float height) {
    *this = RectF(x, y, width, height, empty_);
  }

  constexpr float Left() const { return X; }
  constexpr float Top() const { return Y; }
  constexpr float Right() const { return X + Width; }
  constexpr float Bottom() const { return Y + Height; }
  constexpr void SetLeft(float value) { X = value; }
  constexpr void SetTop(float value) { Y = value; }
  constexpr void SetRight(float value) { Width = value - X; }
  constexpr void SetBottom(float value) { Height = value - Y; }

  constexpr PointF Center() const { return {X + Width * 0.5f, Y + Height * 0.5f, 0}; }
  constexpr bool Contains(float x, float y) const {
    return !empty_ && x >= X && x < Right() && y >= Y && y < Bottom();
  }

  friend constexpr RectF operator*(const RectF& r, float value) {
    return {r.X * value, r.Y * value, r.Width * value, r.Height * value};
  }
  friend constexpr RectF operator/(const RectF& r, float value) {
    return {r.X / value, r.Y / value, r.Width / value, r.Height / value};
  }

  constexpr auto Fields() { return std::tie(X, Y, Width, Height); }
  constexpr auto Fields() const { return std::tie(X, Y, Width, Height); }

  float X, Y, Width, Height;
};

// Goes through RectF to keep the factor's fraction: with the int operator alone, 0.5f would turn
// into 0.
constexpr RectF operator*(const Rect& r, float value) {
  return RectF(r) * value;
}
constexpr RectF operator/(const Rect& r, float value) {
  return RectF(r) / value;
}

inline constexpr Rect Rect::Null{0, 0, 0, 0, true};
inline constexpr RectF RectF::Null{0, 0, 0, 0, true};

}  // namespace velmo::loom
