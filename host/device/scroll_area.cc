/*
 * Turns wheel, drag and page keys into an offset for contents higher than their area. Update must
 * come first in a step, since Show and DrawBar work with the area and height it stores; MoveTo
 * keeps the offset in range.
 */
#include "host/device/scroll_area.h"

#include <algorithm>
#include <cmath>

#include "host/device/box_style.h"

namespace host {

void ScrollArea::MoveTo(float offset) {
  offset_ = std::clamp(offset, 0.0f, std::max(0.0f, height_ - at_.height));
}

void ScrollArea::Show(float top, float height) {
  // Moves no further than needed: in an area of 100, a part at 150 with height 23 pulls offset 0
  // to 73. The part must fit into the area, as clamp needs ordered bounds.
  MoveTo(std::clamp(offset_, top + height - at_.height, top));
}

void ScrollArea::Update(const Area& at, float height) {
  constexpr float kDragBegins = 4;  // units
  at_ = at;
  height_ = height;
  const GuiEvent& event = Gui::Event();
  switch (event.kind) {
    case GuiEvent::Kind::kScroll:
      return MoveTo(offset_ - event.scroll * 24 * BoxStyle::Unit());
    case GuiEvent::Kind::kPointerDown:
      held_ = at.Contains(event.position.x, event.position.y);
      dragged_ = false;
      pressed_at_ = event.position.y;
      // Pressed at 50 with offset 30 the grip is 80, so a drag to 40 gives offset 40.
      grip_ = event.position.y + offset_;
      return;
    case GuiEvent::Kind::kPointerDrag:
      if (!held_) return;
      // Stays set until the next press, so that the release after a drag still counts as part of
      // it.
      dragged_ |= std::abs(event.position.y - pressed_at_) > kDragBegins * BoxStyle::Unit();
      if (dragged_) MoveTo(grip_ - event.position.y);
      return;
    case GuiEvent::Kind::kPointerUp:
      held_ = false;
      return;
    case GuiEvent::Kind::kKeyDown:
      if (event.key == Key::kPageDown) MoveTo(offset_ + at.height * 0.9f);
      if (event.key == Key::kPageUp) MoveTo(offset_ - at.height * 0.9f);
      return;
    default:
      return MoveTo(offset_);  // the screen may have changed
  }
}

void ScrollArea::DrawBar() const {
  if (height_ <= at_.height) return;
  const float unit = BoxStyle::Unit();
  // Contents of 400 in an area of 100 give a bar 25 long, unless 12 units are more.
  const float length = std::max(12 * unit, at_.height * at_.height / height_);
  const float top = at_.y + (at_.height - length) * offset_ / (height_ - at_.height);
  Gui::RoundedBox({at_.Right() + 2 * unit, top, 3 * unit, length}, 1.5f * unit,
                  {0.16f, 0.18f, 0.22f, 0.3f});
}

}  // namespace host
