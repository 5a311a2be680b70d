#pragma once

#include <array>
#include <memory>
#include <string>

#include "framework/input/surface/touch_component.h"

namespace velmo::loom {

/// What a touch means for one touch area. Surfaces make their events anew in every step and take
/// them back after it.
class TouchEvent {
 public:
  enum Type : int {
    TYPE_DOWN = 0,
    TYPE_UP = 1,
    TYPE_ENTER = 2,
    TYPE_LEAVE = 3,
    TYPE_MOVE = 4,
    TYPE_CLICK = 5,
    TYPE_LOST = 6,
    TYPE_DRAG = 7,
    TYPE_GRID_DRAG = 8,
    TYPE_CELL_DRAG = 9,
    TYPE_CANCEL = 10,
    TYPE_PINCH_START = 11,
    TYPE_PINCH = 12,
    TYPE_ON = 13,
  };
  /// Two fingers, in pixels of the screen.
  using PinchPoints = std::array<std::array<int, 2>, 2>;

  TouchEvent() = default;
  TouchEvent(int type, std::shared_ptr<TouchComponent> component)
      : type(type), component(std::move(component)) {}

  /// Whether the finger is on the area now.
  bool IsPositive() const { return IsPositive(type); }
  static bool IsPositive(int type);
  /// The finger has let go, or was taken away.
  bool IsRelease() const { return type == TYPE_LOST || type == TYPE_CANCEL; }
  std::u16string ToString() const;

  int type = TYPE_DOWN;
  int x = 0, y = 0;              // in the units of the surface
  int dx = 0, dy = 0;            // a drag's way: units, steps of its grid, or the column and row
  float speedX = 0, speedY = 0;  // pixels a second
  int pinch = 0;                 // by how much the fingers moved apart
  PinchPoints pinchPointBegin{}, pinchPointNow{};
  std::shared_ptr<TouchComponent> component;
};

}  // namespace velmo::loom
