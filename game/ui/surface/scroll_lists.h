#pragma once

#include "game/util/framework.h"

namespace game {

// A list that scrolls: its rows, its bar, and the areas beyond its ends, onto which a finger slides
// to make it roll on.

/// The number in the value of an `ID_VSCROLLBTN` area.
enum : int { ABOVE_LIST, BELOW_LIST };

/// Once all screens have drawn: fits rows and bar to each other and adds the areas beyond the ends.
void CompleteScrollList(SurfaceBase& view);

void OnTouchVScrollBar(const TouchEvent& e);
void OnTouchVScrollButton(const TouchEvent& e);

}  // namespace game
