#pragma once

#include <algorithm>
#include <array>
#include <string_view>

#include "game/screens/sub/sub_screen.h"

namespace game {

/// Where the rows of a list lie in its window.
struct ListLayout {
  Rect firstRow{13, 45, 197, 15};
  int pitch = 17;
  int visibleRows = 6;
  /// The first touch of a row only moves the cursor there.
  bool marks = false;
  /// Where the hand points at the chosen row; 0 for no hand.
  int handX = 0;
};

/// A screen in the common list window: a box of rows with a scroll bar, tabs or a heading above it,
/// and a line about the chosen row below. The screen draws the window and what is in the rows.
class ListScreen : public SubScreen {
 protected:
  static constexpr Rect kListBox{9, 41, 204, 109};
  using TabLabels = std::array<std::u16string_view, 4>;

  explicit ListScreen(const ListLayout& layout = {}) : layout_(layout) {}

  void MoveCursor(int count) { ScrollControl(count, layout_.visibleRows); }
  void ResetCursor() { select_ = scrollValue_ = 0; }

  /// The box and the visible rows, for each of which `drawRow(index, top)` is called.
  template <typename DrawRow>
  void DrawList(Graphics& g, int count, DrawRow drawRow) {
    DrawListBox(g, count);
    DrawRows(g, count, drawRow);
  }
  /// The same for a screen that has a box of its own.
  template <typename DrawRow>
  void DrawRows(Graphics& g, int count, DrawRow drawRow) {
    const int end = std::min(scrollValue_ + layout_.visibleRows, count);
    for (int index = scrollValue_; index < end; ++index) {
      DrawRowGround(g, index);
      drawRow(index, GetRowArea(index).Y);
    }
    if (select_ >= scrollValue_ && select_ < end) DrawHand(g);
  }

  /// Touching a tab sets a value of `valueType` to its number.
  void DrawTabs(Graphics& g, const TabLabels& labels, int shown, int valueType) const;
  static void DrawDivider(Graphics& g, int x);

 private:
  Rect GetRowArea(int index) const;
  void DrawListBox(Graphics& g, int count) const;
  void DrawRowGround(Graphics& g, int index) const;
  void DrawHand(Graphics& g) const;

  const ListLayout layout_;
};

}  // namespace game
