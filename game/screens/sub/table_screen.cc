/*
 * Moves a cursor over rows laid out in pages and draws scroll bars for them.
 */
#include "game/screens/sub/table_screen.h"

#include "game/screens/sub/scroll.h"
#include "game/state/drawing/windows.h"

namespace game {

void TableScreen::ScrollControlTable(int num, int showMax) {
  // With 7 rows, 3 to a page, there are 3 pages. Down from row 5 gives 3 + 0 = 3, the top of its
  // page; right from row 4 gives 6 + 1 = 7, an empty place. A step up or down overrides one
  // sideways.
  const int down = UpDownStep(), pages = (num + showMax - 1) / showMax;
  page_ = Wrap(select_ / showMax + (down == 0 ? SideStep() : 0), pages);
  select_ = num < 1 ? 0 : page_ * showMax + Wrap(select_ + down, showMax);
}

void TableScreen::DrawHorizontalScroll(Graphics& g, const WindowArea& wnd, int y, int num,
                                       int showMax) const {
  WindowDrawing::DrawHorizontallScroll(g, wnd.box.left + 3, y, wnd.box.right - wnd.box.left - 6, 3,
                                       scrollValue_, num - 1, showMax);
}

void TableScreen::DrawScrollTable(Graphics& g, const WindowArea& wnd, int showMax,
                                  int expand) const {
  WindowDrawing::DrawVerticalScroll(g, wnd.box.right + 2, wnd.box.top + 1, 3,
                                    wnd.box.bottom - wnd.box.top - 2 + expand, scrollValue_,
                                    showMax - 1, showMax);
}

}  // namespace game
