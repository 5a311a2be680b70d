/*
 * Matches the second cell against the four neighbours of the first; without adjacentOnly it is
 * pulled in beforehand, so (2,2) to (2,7) tests (2,3), DOWN.
 */
#include "framework/util/geometry/dir.h"

#include <algorithm>

namespace velmo::loom {

int32_t Dir::GetDirect(int32_t xi1, int32_t yi1, int32_t xi2, int32_t yi2, bool adjacentOnly) {
  if (!adjacentOnly) {
    xi2 = std::clamp(xi2, xi1 - 1, xi1 + 1);
    yi2 = std::clamp(yi2, yi1 - 1, yi1 + 1);
  }
  for (int32_t dir = 0; dir < END; ++dir) {
    const auto [dx, dy] = CELL_OFFSET[static_cast<size_t>(dir)];
    if (xi1 + dx == xi2 && yi1 + dy == yi2) return dir;
  }
  return -1;
}

}  // namespace velmo::loom
