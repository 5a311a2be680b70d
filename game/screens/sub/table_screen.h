#pragma once

#include "game/screens/sub/sub_screen.h"

// No screen of the game is one.
namespace game {

/// A screen whose rows are laid out in pages of `showMax`: up and down stay within a page, left and
/// right turn it. The cursor also visits the empty places of a short last page.
class TableScreen : public SubScreen {
 protected:
  void ScrollControlTable(int num, int showMax);
  /// After the cursor was moved in another way.
  void ScrollUpdateTable(int num, int showMax) { page_ = num < 1 ? 0 : select_ / showMax; }

  // The bars under and beside the box of a window.
  void DrawHorizontalScroll(Graphics& g, const WindowArea& wnd, int y, int num, int showMax) const;
  void DrawScrollTable(Graphics& g, const WindowArea& wnd, int showMax, int expand) const;

  int page_ = 0;
};

}  // namespace game
