#pragma once

#include <array>
#include <span>

#include "framework/util/geometry/rect.h"
#include "game/util/framework.h"
#include "game/util/places.h"

namespace game {

/// Rectangles, polygons and circles on the screen; `AppData` offers them under its own name.
class Geometry {
 public:
  // The four neighbours of a cell, in the orders that different walks visit them.
  static constexpr std::array<Cell, 4> DIRECT1{{{0, -1}, {1, 0}, {0, 1}, {-1, 0}}};
  static constexpr std::array<Cell, 4> DIRECT2{{{1, 0}, {0, 1}, {-1, 0}, {0, -1}}};
  static constexpr std::array<Cell, 4> DIRECT3{{{0, 1}, {0, -1}, {1, 0}, {-1, 0}}};
  /// Where each step of `DIRECT3` stands in `DIRECT1`.
  static constexpr std::array<int, 4> DIRECT3_DIR{2, 0, 1, 3};
  static constexpr std::array<Cell, 1> DIRECT4{{{1, 0}}};

  struct Extent {
    int left = 0, right = 0;
    bool operator==(const Extent&) const = default;
  };
  /// Cell `index` of `max` equal ones between `left` and `right`, with `padding` between them.
  static Extent GetEvenlyDivisionArea(int left, int right, int padding, int index, int max);

  /// What two rectangles have in common; without width or height when that is nothing.
  static Rect GetContainRect(const Rect& a, const Rect& b);
  /// The smallest rectangle around both. `Rect::Null` adds nothing.
  static Rect CompositeRect(const Rect& a, const Rect& b);
  static bool CheckPointInPolygon(int x, int y, std::span<const Pixel> corners);

  // The circles of a triangle: x, y and radius.
  static std::array<float, 3> GetInscribedCircle(float ax, float ay, float bx, float by, float cx,
                                                 float cy);
  static std::array<float, 3> GetCircumscribedCircle(float ax, float ay, float bx, float by,
                                                     float cx, float cy);
  static std::array<float, 3> GetEscribedCircle(float ax, float ay, float bx, float by, float cx,
                                                float cy, int side);
};

}  // namespace game
