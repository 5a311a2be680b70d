/*
 * Fits the touch areas of a scrolling list to each other and turns touches on them into new list
 * positions and cursors. CompleteScrollList works on the areas already registered in the view: it
 * enlarges the end rows, adds areas beyond them and, if nothing can scroll, gives the bar's room
 * to the rows. The two handlers later rebuild the ScrollRange from the touched area's option and
 * store their results through GameView.
 */
#include "game/ui/surface/scroll_lists.h"

#include <algorithm>
#include <limits>

#include "game/ui/surface/game_view.h"

namespace game {
namespace {

using V = TouchVocabulary;

// How far the first line grows upwards and the last one downwards.
constexpr int kEndRowSlack = 10;
constexpr int kBarRoom = 20;

// The visitor gets the component itself, so it may change an area although the view is const.
void ForEachArea(const SurfaceBase& view, int id, const auto& visit) {
  for (int i = 0; i < view.GetComponentLength(); ++i) {
    if (view.GetComponent(i)->id == id) visit(*view.GetComponent(i));
  }
}

// Searches from the end, so of several bars the one with the highest index wins. ID_VSCROLLBAR2 is
// not looked for.
TouchComponent* FindLastBar(const SurfaceBase& view) {
  for (int i = view.GetComponentLength() - 1; i >= 0; --i) {
    TouchComponent* area = view.GetComponent(i).get();
    if (area->id == V::ID_VSCROLLBAR || area->id == V::ID_VSCROLLBAR3) return area;
  }
  return nullptr;
}

/// The first and the last line of a list; a line may hold several areas.
struct ListEnds {
  int top = 0, bottom = 0;
  int left = std::numeric_limits<int>::max(), right = std::numeric_limits<int>::min();
  bool topTouched = false, bottomTouched = false;
};

// The ends are told by the number in the row's value, not by position. Left, right and the touched
// flags keep their defaults until WidenEnds fills them.
std::optional<ListEnds> FindEnds(const SurfaceBase& view) {
  const TouchComponent *first = nullptr, *last = nullptr;
  ForEachArea(view, V::ID_SLIST, [&](const TouchComponent& row) {
    if (!first || V::NumberOf(row.value) < V::NumberOf(first->value)) first = &row;
    if (!last || V::NumberOf(row.value) > V::NumberOf(last->value)) last = &row;
  });
  if (!first) return std::nullopt;
  return ListEnds{first->y, last->y + last->height};
}

void WidenEnds(const SurfaceBase& view, ListEnds& ends) {
  ForEachArea(view, V::ID_SLIST, [&](TouchComponent& row) {
    // Both are settled before the row changes. The only line of a list is top and bottom at once:
    // y 50 and height 20 become y 40 and height 40.
    const bool atTop = row.y == ends.top, atBottom = row.y + row.height == ends.bottom;
    if (!atTop && !atBottom) return;
    const bool touched = view.CheckTouch(row.id, row.value);
    ends.topTouched |= atTop && touched;
    ends.bottomTouched |= atBottom && touched;
    ends.left = std::min(ends.left, row.x);
    ends.right = std::max(ends.right, row.x + row.width);
    if (atTop) row.y -= kEndRowSlack;
    row.height += (atTop + atBottom) * kEndRowSlack;
  });
  // Moved only after the loop, which compares each row with the old ends.
  ends.top -= kEndRowSlack;
  ends.bottom += kEndRowSlack;
}

/// They only exist for a finger that is on the list's end or already on them.
void AddAreasBeyond(SurfaceBase& view, const ListEnds& ends, const TouchComponent& bar) {
  const auto add = [&](int side, bool endTouched, int y, int height) {
    // The side travels in the value, where OnTouchVScrollButton reads it back, and the bar's
    // arguments are passed on so that it finds the same range.
    const int value = bar.value | side;
    if (!endTouched && !view.CheckTouch(V::ID_VSCROLLBTN, value)) return;
    view.AddTouchComponent(V::ID_VSCROLLBTN, ends.left, y, ends.right - ends.left, height, value,
                           TouchOption::Create(bar.option->args));
  };
  add(ABOVE_LIST, ends.topTouched, 0, ends.top);
  add(BELOW_LIST, ends.bottomTouched, ends.bottom, 240);
}

// The bar must have an option. It moves right by as much as the rows grow, and its own width
// stays.
void GiveRoomToRows(const SurfaceBase& view, TouchComponent& bar) {
  bar.option->flag |= TouchOption::FLAG_MIN_PRIORITY;
  bar.x += kBarRoom;
  ForEachArea(view, V::ID_SLIST, [](TouchComponent& row) { row.width += kBarRoom; });
}

void ScrollToCursor(const TouchComponent& area, const ScrollRange& range, int cursor) {
  const int before = GameView::Get(area.value);
  // Moves no further than needed to show the cursor. With 5 visible rows and position 3, cursor 8
  // gives 4, cursor 2 gives 2 and cursor 5 leaves 3. The next line keeps the last page full.
  int position = std::min(std::max(before, cursor - range.visible + 1), cursor);
  if (position > 0) position = std::max(std::min(position, range.rows - range.visible), 0);
  if (position != before) GameView::Set(area.value, position, &area);
}

}  // namespace

void CompleteScrollList(SurfaceBase& view) {
  std::optional<ListEnds> ends = FindEnds(view);
  // Must come before AddAreasBeyond, which needs the widened ends and the touched flags. Rows are
  // widened even where there is no bar.
  if (ends) WidenEnds(view, *ends);
  TouchComponent* bar = FindLastBar(view);
  if (!bar || !bar->option) return;
  if (ends) AddAreasBeyond(view, *ends, *bar);
  if (!ScrollRange::Of(bar->option.get()).CanScroll()) GiveRoomToRows(view, *bar);
}

void OnTouchVScrollBar(const TouchEvent& e) {
  // A cell drag carries the new position itself, a grid drag the distance from the present one.
  // The largest int means no position and would overflow the sum below.
  const bool byCells = e.type == TouchEvent::TYPE_CELL_DRAG;
  if ((!byCells && e.type != TouchEvent::TYPE_GRID_DRAG) || e.dy == std::numeric_limits<int>::max())
    return;
  const TouchComponent& bar = *e.component;
  const ScrollRange range = ScrollRange::Of(bar.option.get());
  const int before = GameView::Get(bar.value);
  // With 20 rows, 5 visible and position 12, a grid drag of 6 stops at 15. A list shorter than its
  // window stays at 0.
  const int position =
      std::max(std::min(byCells ? e.dy : before + e.dy, range.rows - range.visible), 0);
  if (position == before) return;
  GameView::Set(bar.value, position, &bar);
  if (!range.cursorType) return;

  // The second kind of bar serves lists of two columns, and counts their lines.
  const int cursor = GameView::Get(*range.cursorType), lines = position - before;
  const int moved =
      bar.id == V::ID_VSCROLLBAR2 ? cursor + 2 * lines : std::min(cursor + lines, range.rows - 1);
  GameView::Set(*range.cursorType, std::max(moved, 0), &bar);
}

void OnTouchVScrollButton(const TouchEvent& e) {
  const TouchComponent& area = *e.component;
  const ScrollRange range = ScrollRange::Of(area.option.get());
  if (e.type != TouchEvent::TYPE_ON || !range.cursorType) return;
  const int cursor = GameView::Get(*range.cursorType);
  const bool below = V::NumberOf(area.value) == BELOW_LIST;
  if (below ? cursor < range.rows - 1 : cursor > 0)
    GameView::Set(*range.cursorType, cursor + (below ? 1 : -1), &area);
  // Runs even if the cursor was already at the end, so a list scrolled away from its cursor comes
  // back to it.
  ScrollToCursor(area, range, GameView::Get(*range.cursorType));
}

}  // namespace game
