/*
 * Two circles, one of whole numbers and one of floats, each a point with a radius and an empty
 * flag of its own. NAMES and Fields list the same four numbers in the same order, so a change to
 * one needs the other. Whole numbers turn into floats implicitly, back only by an explicit cast,
 * and both ways keep the flag.
 */
#pragma once

#include <cstdint>
#include <tuple>

#include "framework/util/geometry/point.h"
#include "framework/util/geometry/value_type.h"

// This game doesn't use it.
namespace velmo::loom {

/// A centre with a radius. Whether the centre is empty is carried along and never asked.
struct Circle : ValueType<Circle> {
  static const Circle Null;
  static constexpr const char16_t* NAMES[] = {u"X", u"Y", u"H", u"Radius"};

  // Zero but not empty, unlike Null.
  constexpr Circle() : Circle(0, 0, 0, 0) {}
  constexpr Circle(int32_t x, int32_t y, int32_t h, int32_t radius, bool empty = false)
      : ValueType(empty), Position(x, y, h), Radius(radius) {}
  constexpr Circle(const Point& position, int32_t radius)
      : ValueType(false), Position(position), Radius(radius) {}
  /// The numbers only: an empty circle stays empty.
  constexpr void Set(const Point& position, int32_t radius) {
    Position = position;
    Radius = radius;
  }

  // References, so that assigning to the result changes the circle itself.
  constexpr auto Fields() { return std::tie(Position.X, Position.Y, Position.H, Radius); }
  constexpr auto Fields() const { return std::tie(Position.X, Position.Y, Position.H, Radius); }

  Point Position;
  int32_t Radius;
};

struct CircleF : ValueType<CircleF> {
  static const CircleF Null;
  static constexpr const char16_t* NAMES[] = {u"X", u"Y", u"H", u"Radius"};

  constexpr CircleF() : CircleF(0, 0, 0, 0) {}
  constexpr CircleF(float x, float y, float h, float radius, bool empty = false)
      : ValueType(empty), Position(x, y, h), Radius(radius) {}
  constexpr CircleF(const PointF& position, float radius)
      : ValueType(false), Position(position), Radius(radius) {}
  // Floats hold whole numbers exactly up to 16777216; larger ones may be rounded.
  constexpr CircleF(const Circle& c)  // NOLINT: every circle has fractions, if only 0
      : CircleF(static_cast<float>(c.Position.X), static_cast<float>(c.Position.Y),
                static_cast<float>(c.Position.H), static_cast<float>(c.Radius), c.IsEmpty()) {}
  /// Each number is cut towards 0.
  constexpr explicit operator Circle() const {
    // -1.5 becomes -1 and 2.9 becomes 2. The cut numbers must fit into int32_t, otherwise the
    // result is undefined.
    return Circle(static_cast<int32_t>(Position.X), static_cast<int32_t>(Position.Y),
                  static_cast<int32_t>(Position.H), static_cast<int32_t>(Radius), empty_);
  }
  constexpr void Set(const PointF& position, float radius) {
    Position = position;
    Radius = radius;
  }

  constexpr auto Fields() { return std::tie(Position.X, Position.Y, Position.H, Radius); }
  constexpr auto Fields() const { return std::tie(Position.X, Position.Y, Position.H, Radius); }

  PointF Position;
  float Radius;
};

// Defined here because inside the struct its type is still incomplete.
inline constexpr Circle Circle::Null{0, 0, 0, 0, true};
inline constexpr CircleF CircleF::Null{0, 0, 0, 0, true};

}  // namespace velmo::loom
