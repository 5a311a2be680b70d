#pragma once

#include <algorithm>

namespace game {

/// Counts round 0 to `count` - 1 in both directions; 0 when there is nothing to count.
constexpr int Wrap(int value, int count) {
  return count < 1 ? 0 : (value % count + count) % count;
}

/// The first visible row after the smallest move that shows the cursor and no empty rows.
constexpr int ScrollTo(int cursor, int first, int num, int showMax) {
  first = std::clamp(first, cursor - showMax + 1, cursor);
  return std::max(std::min(first, num - showMax), 0);
}

}  // namespace game
