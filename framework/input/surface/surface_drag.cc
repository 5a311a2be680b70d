#include <algorithm>
#include <cmath>

#include "framework/input/surface/surface_base.h"

namespace velmo::loom {
namespace {

/// The area's value without its number: the type of value that a drag changes.
constexpr int kTypeBits = 0x7FFF0000;

int Limit(int at, float low, float high) {
  if (!std::isnan(low)) at = std::max(at, static_cast<int>(low));
  if (!std::isnan(high)) at = std::min(at, static_cast<int>(high));
  return at;
}

int Steps(int at, float base, float grid) {
  return grid > 0 ? static_cast<int>((static_cast<float>(at) - base) / grid) : 0;
}

/// Of a row of `count` equal cells, in which `merged` may name a run that counts as one: its first
/// cell and its length.
int CellAt(int at, int start, int length, int count, std::span<const int> merged) {
  const float size = static_cast<float>(length) / static_cast<float>(count);
  int cell = count < 2 ? 0 : static_cast<int>(static_cast<float>(at - start) / size);
  if (merged.size() >= 2 && cell > merged[0]) {
    cell = std::max(merged[0], cell - merged[1] + 1);
  }
  return std::max(0, std::min(cell, count - 1));
}

}  // namespace

void SurfaceBase::AddDrag(const std::shared_ptr<TouchComponent>& c, TouchPoint& began,
                          Position at) {
  const TouchOption* option = c->option.get();
  if (option && (option->dragGridW > 0 || option->dragGridH > 0)) {
    LimitDrag(*c, began);
    const int x = Limit(at.x, option->dragLeft, option->dragRight);
    const int y = Limit(at.y, option->dragTop, option->dragBottom);
    const int dx = Steps(x, began.dragBaseX, option->dragGridW);
    const int dy = Steps(y, began.dragBaseY, option->dragGridH);
    if (dx != 0 || dy != 0) {
      began.dragBaseX += option->dragGridW * static_cast<float>(dx);
      began.dragBaseY += option->dragGridH * static_cast<float>(dy);
      return AddDrag(TouchEvent::TYPE_GRID_DRAG, c, dx, dy);
    }
  }
  if (option && option->dragCell.size() >= 6) {
    const std::vector<int>& cell = option->dragCell;
    const auto merged = std::span(cell).subspan(6);
    return AddDrag(TouchEvent::TYPE_CELL_DRAG, c, CellAt(at.x, cell[0], cell[2], cell[4], merged),
                   CellAt(at.y, cell[1], cell[3], cell[5], merged));
  }
  AddDrag(TouchEvent::TYPE_DRAG, c, static_cast<int>(static_cast<float>(at.x) - began.x),
          static_cast<int>(static_cast<float>(at.y) - began.y));
}

void SurfaceBase::AddDrag(int type, const std::shared_ptr<TouchComponent>& c, int dx, int dy) {
  TouchEvent& event = AddEvent(type, c);
  event.dx = dx;
  event.dy = dy;
}

/// A drag that moves a value ends where the value does: the option's arguments tell how many there
/// are, and how many are in sight.
void SurfaceBase::LimitDrag(const TouchComponent& c, const TouchPoint& began) {
  TouchOption& option = *c.option;
  const bool limited = !std::isnan(option.dragTop) || !std::isnan(option.dragLeft);
  if (limited || c.value == 0 || c.value == -1 || option.args.size() < 2) return;
  const bool vertical = option.dragGridH > 0;
  const float step = vertical ? option.dragGridH : option.dragGridW;
  const float base = vertical ? began.dragBaseY : began.dragBaseX;
  const int value = c.GetTouchValue(c.value & kTypeBits);
  const int left = option.args[0] - value - option.args[1];
  (vertical ? option.dragTop : option.dragLeft) =
      std::trunc(base - step * static_cast<float>(value) - 1);
  (vertical ? option.dragBottom : option.dragRight) =
      std::trunc(base + step * static_cast<float>(left) + 1);
}

}  // namespace velmo::loom
