#pragma once

#include <cmath>
#include <cstdint>
#include <tuple>

#include "framework/util/geometry/coordinates.h"
#include "framework/util/geometry/vector3d.h"

namespace velmo::loom {

struct PointF;

/// A place on the ground plane, with its height above it. Lengths and products leave the height
/// out.
struct Point : Coordinates<Point, int32_t> {
  static const Point Null;
  static constexpr const char16_t* NAMES[] = {u"X", u"Y", u"H"};

  constexpr Point() : Point(0, 0, 0) {}
  constexpr Point(int32_t x, int32_t y, int32_t h, bool empty = false)
      : Coordinates(empty), X(x), Y(y), H(h) {}
  /// The numbers only: an empty point stays empty.
  constexpr void Set(int32_t x, int32_t y, int32_t h) { *this = Point(x, y, h, empty_); }

  float Length() const { return std::sqrt(Length2()); }
  constexpr float Length2() const { return static_cast<float>(Dot(*this)); }
  constexpr int32_t Cross(const Point& v) const { return X * v.Y - Y * v.X; }
  constexpr int32_t Dot(const Point& v) const { return X * v.X + Y * v.Y; }
  /// The same direction with the length 1; the height stays.
  PointF Normalize() const;

  constexpr auto Fields() { return std::tie(X, Y, H); }
  constexpr auto Fields() const { return std::tie(X, Y, H); }

  int32_t X, Y, H;
};

struct PointF : Coordinates<PointF, float> {
  static const PointF Null;
  static constexpr const char16_t* NAMES[] = {u"X", u"Y", u"H"};

  constexpr PointF() : PointF(0, 0, 0) {}
  constexpr PointF(float x, float y, float h, bool empty = false)
      : Coordinates(empty), X(x), Y(y), H(h) {}
  /// A place in space, whose y is the height.
  constexpr explicit PointF(const Vector3D& vec) : PointF(vec.x, vec.z, vec.y) {}
  constexpr PointF(const Point& point)  // NOLINT: every point has a fraction, if only 0
      : PointF(static_cast<float>(point.X), static_cast<float>(point.Y),
               static_cast<float>(point.H), point.IsEmpty()) {}
  /// Cut towards 0. Never empty.
  constexpr explicit operator Point() const {
    return Point(static_cast<int32_t>(X), static_cast<int32_t>(Y), static_cast<int32_t>(H));
  }
  constexpr void Set(float x, float y, float h) { *this = PointF(x, y, h, empty_); }

  constexpr auto Fields() { return std::tie(X, Y, H); }
  constexpr auto Fields() const { return std::tie(X, Y, H); }

  float Length() const { return std::sqrt(Length2()); }
  /// Keeps the direction. The height is multiplied by the new length.
  void SetLength(float value) { *this = Normalize() * value; }
  constexpr float Length2() const { return Dot(*this); }
  constexpr float Cross(const PointF& v) const { return X * v.Y - Y * v.X; }
  constexpr float Dot(const PointF& v) const { return X * v.X + Y * v.Y; }
  PointF Normalize() const {
    const float length = Length();
    return length > 0 ? PointF(X / length, Y / length, H) : *this;
  }

  float X, Y, H;
};

inline PointF Point::Normalize() const {
  const float length = Length();
  return length > 0 ? PointF(X / length, Y / length, static_cast<float>(H)) : PointF(*this);
}

inline constexpr Point Point::Null{0, 0, 0, true};
inline constexpr PointF PointF::Null{0, 0, 0, true};

}  // namespace velmo::loom
