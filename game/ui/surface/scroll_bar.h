#pragma once

#include <optional>

#include "framework/util/geometry/rect.h"
#include "game/util/framework.h"

namespace game {

/// What a scroll bar's option says about its list.
struct ScrollRange {
  /// Empty where the area has no such option.
  static ScrollRange Of(const TouchOption* option);
  bool CanScroll() const { return rows > visible; }

  int rows = 0;
  int visible = 0;
  /// The type of the touch value that holds the list's cursor, if that moves along.
  std::optional<int> cursorType;
};

struct ScrollThumb {
  int top = 0;
  int height = 0;
  bool operator==(const ScrollThumb&) const = default;
};

enum class ScrollStyle { Dark, Wooden };

/// Draws the track and, if it has any height, the thumb. `maximum` is the last row and
/// `largeChange` the number of rows that show.
std::optional<ScrollThumb> DrawScrollBar(Graphics& g, Rect track, int value, int maximum,
                                         int largeChange, bool touched, ScrollStyle style);

}  // namespace game
