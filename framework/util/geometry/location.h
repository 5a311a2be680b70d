#pragma once

#include <cstdint>
#include <tuple>

#include "framework/util/geometry/coordinates.h"
#include "framework/util/geometry/point.h"

// This game doesn't use it: the places on its maps are a `Cell`.
namespace velmo::loom {

/// A cell of a tile grid: its column, row and height level.
struct Location : Coordinates<Location, int32_t> {
  static const Location Null;
  static constexpr const char16_t* NAMES[] = {u"Xi", u"Yi", u"Hi"};

  constexpr Location() : Location(0, 0, 0) {}
  constexpr Location(int32_t xi, int32_t yi, int32_t hi, bool empty = false)
      : Coordinates(empty), Xi(xi), Yi(yi), Hi(hi) {}
  constexpr Location(const Point& point)  // NOLINT: cells and points stand for each other
      : Location(point.X, point.Y, point.H, point.IsEmpty()) {}
  constexpr operator Point() const { return Point(Xi, Yi, Hi, empty_); }  // NOLINT
  /// The numbers only: an empty cell stays empty.
  constexpr void Set(int32_t xi, int32_t yi, int32_t hi) { *this = Location(xi, yi, hi, empty_); }

  constexpr auto Fields() { return std::tie(Xi, Yi, Hi); }
  constexpr auto Fields() const { return std::tie(Xi, Yi, Hi); }

  int32_t Xi, Yi, Hi;
};

inline constexpr Location Location::Null{0, 0, 0, true};

}  // namespace velmo::loom
