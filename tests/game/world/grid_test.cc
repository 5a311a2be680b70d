/*
 * Checks ForEachCellIn against a plain search over a square of cells. The areas include one that
 * lies wholly at negative coordinates and one of a single pixel.
 */
#include "game/world/grid.h"

#include <gtest/gtest.h>

#include <map>

namespace game {
namespace {

// Compares with the box around the cell's diamond. The comparisons are strict, so sharing an edge
// does not count.
bool Touches(const Rect& area, Cell cell, Pixel step) {
  const Rect diamond((cell.x - cell.y) * step.x, (cell.x + cell.y) * step.y, 2 * step.x,
                     2 * step.y);
  return diamond.Right() > area.Left() && diamond.Left() < area.Right() &&
         diamond.Bottom() > area.Top() && diamond.Top() < area.Bottom();
}

TEST(GridTest, EachCellInViewIsVisitedOnceAlsoBeyondTheOrigin) {
  constexpr Pixel kStep{10, 5};
  for (const Rect area : {Rect(0, 0, 60, 40), Rect(-73, -38, 50, 21), Rect(-5, 11, 1, 1)}) {
    std::map<std::pair<int, int>, int> visits;
    ForEachCellIn(area, kStep, [&](Cell cell) { ++visits[{cell.x, cell.y}]; });
    for (int y = -20; y <= 20; ++y) {
      for (int x = -20; x <= 20; ++x) {
        const int count = visits[{x, y}];
        // Cells out of view may be visited too, but not twice.
        EXPECT_LE(count, 1);
        if (Touches(area, {x, y}, kStep)) {
          EXPECT_EQ(count, 1) << x << ", " << y;
        }
      }
    }
  }
}

}  // namespace
}  // namespace game
