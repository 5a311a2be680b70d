/*
 * Two cylinders, one of whole numbers and one of floats, each made of the circle of the same kind,
 * a height and an empty flag of its own. The circle's numbers come first in Fields and NAMES, the
 * height last, and both lists must stay in step. Floats are reached implicitly, whole numbers only
 * by an explicit cast.
 */
#pragma once

#include <cstdint>
#include <tuple>

#include "framework/util/geometry/circle.h"

// This game doesn't use it.
namespace velmo::loom {

/// A base circle with a height above it. Whether the circle is empty is carried along and never
/// asked.
struct Cylinder : ValueType<Cylinder> {
  static const Cylinder Null;
  static constexpr const char16_t* NAMES[] = {u"X", u"Y", u"H", u"Radius", u"Height"};

  constexpr Cylinder() : Cylinder(0, 0, 0, 0, 0) {}
  constexpr Cylinder(int32_t x, int32_t y, int32_t h, int32_t radius, int32_t height,
                     bool empty = false)
      : ValueType(empty), Base(x, y, h, radius), Height(height) {}
  // The flag of base doesn't pass to the cylinder, which is not empty even on Circle::Null.
  constexpr Cylinder(const Circle& base, int32_t height)
      : ValueType(false), Base(base), Height(height) {}
  /// The numbers only: an empty cylinder stays empty.
  constexpr void Set(const Circle& base, int32_t height) {
    Base = base;
    Height = height;
  }
  // An empty cylinder is written as null, without its numbers.
  std::u16string ToString() const;

  // Joining tuples of references gives references again, so assigning to the result reaches into
  // Base and Height.
  constexpr auto Fields() { return std::tuple_cat(Base.Fields(), std::tie(Height)); }
  constexpr auto Fields() const { return std::tuple_cat(Base.Fields(), std::tie(Height)); }

  Circle Base;
  int32_t Height;
};

struct CylinderF : ValueType<CylinderF> {
  static constexpr const char16_t* NAMES[] = {u"X", u"Y", u"H", u"Radius", u"Height"};

  constexpr CylinderF() : CylinderF(0, 0, 0, 0, 0) {}
  constexpr CylinderF(float x, float y, float h, float radius, float height, bool empty = false)
      : ValueType(empty), Base(x, y, h, radius), Height(height) {}
  constexpr CylinderF(const CircleF& base, float height)
      : ValueType(false), Base(base), Height(height) {}
  constexpr CylinderF(const Cylinder& c)  // NOLINT: every cylinder has fractions, if only 0
      : CylinderF(static_cast<float>(c.Base.Position.X), static_cast<float>(c.Base.Position.Y),
                  static_cast<float>(c.Base.Position.H), static_cast<float>(c.Base.Radius),
                  static_cast<float>(c.Height), c.IsEmpty()) {}
  /// Each number is cut towards 0.
  constexpr explicit operator Cylinder() const {
    // The circle's own cast cuts the first four numbers; a radius of 2.9 becomes 2.
    const Circle base(Base);
    return Cylinder(base.Position.X, base.Position.Y, base.Position.H, base.Radius,
                    static_cast<int32_t>(Height), empty_);
  }
  constexpr void Set(const CircleF& base, float height) {
    Base = base;
    Height = height;
  }
  std::u16string ToString() const;

  constexpr auto Fields() { return std::tuple_cat(Base.Fields(), std::tie(Height)); }
  constexpr auto Fields() const { return std::tuple_cat(Base.Fields(), std::tie(Height)); }

  CircleF Base;
  float Height;
};

// Converted to CylinderF it stays empty, since the flag goes along.
inline constexpr Cylinder Cylinder::Null{0, 0, 0, 0, 0, true};

}  // namespace velmo::loom
