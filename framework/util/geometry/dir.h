#pragma once

#include <array>
#include <cstdint>

#include "framework/util/geometry/location.h"

// This game doesn't use it.
namespace velmo::loom {

/// The four directions of a tile grid whose rows grow downwards.
class Dir {
 public:
  static constexpr int32_t UP = 0;
  static constexpr int32_t RIGHT = 1;
  static constexpr int32_t DOWN = 2;
  static constexpr int32_t LEFT = 3;
  static constexpr int32_t END = 4;  // how many there are

  using Steps = std::array<std::array<int32_t, 2>, END>;
  /// The step (dx, dy) to the neighbour in a direction.
  static constexpr Steps CELL_OFFSET{{{0, -1}, {1, 0}, {0, 1}, {-1, 0}}};
  static constexpr Steps VECTOR = CELL_OFFSET;
  /// The same step as it looks on a 2:1 isometric view.
  static constexpr Steps ISOMETRIC_OFFSET{{{2, -1}, {2, 1}, {-2, 1}, {-2, -1}}};

  /// The direction from the first cell to the second, -1 when they lie on no straight line or are
  /// the same. With `adjacentOnly` the second must be a neighbour.
  static int32_t GetDirect(int32_t xi1, int32_t yi1, int32_t xi2, int32_t yi2, bool adjacentOnly);
  static int32_t GetDirect(const Location& loc1, const Location& loc2, bool adjacentOnly) {
    return GetDirect(loc1.Xi, loc1.Yi, loc2.Xi, loc2.Yi, adjacentOnly);
  }
};

}  // namespace velmo::loom
