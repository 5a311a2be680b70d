#pragma once

#include <array>
#include <functional>
#include <initializer_list>
#include <limits>
#include <memory>
#include <optional>
#include <span>
#include <vector>

#include "framework/input/pad/joystick.h"

namespace velmo::loom {

class TouchEvent;

/// What makes a touch area behave differently from a plain button. Screens make options anew in
/// every paint: `Create` and `Drag` take them from a pool that holds them for that paint, and the
/// setters chain. An option that stays is made with `std::make_shared`. UI thread only.
class TouchOption : public std::enable_shared_from_this<TouchOption> {
 public:
  static constexpr int FLAG_THROUGH = 1;  // areas below get the touch too
  static constexpr int FLAG_MIN_PRIORITY = 2;
  static constexpr int FLAG_MAX_PRIORITY = 4;
  static constexpr int FLAG_TOP_PRIORITY = 8;
  static constexpr int FLAG_MARKER = 16;
  static constexpr int FLAG_CANCEL_SCREEN_LIMIT = 32;
  static constexpr int FLAG_CANCEL_COMPONENT = 64;
  static constexpr int FLAG_TOUCH_RECT = 128;
  static constexpr int FLAG_TOUCH_F_RECT = 256;
  static constexpr int FLAG_SCROLL_BAR_ADD_MARGIN = 512;
  static constexpr int FLAG_SAME_ID = 1024;  // only for touches that began on an area of this id
  static constexpr int FLAG_TOUCH_LIGHT = 2048;
  static constexpr int FLAG_RIGHT_CLICK = 4096;
  static constexpr int FLAG_CANCEL_TOUCH = 8192;  // the area's events reach nobody

  using OnTouchEventDelegate = std::function<void(TouchEvent&)>;
  using Ptr = std::shared_ptr<TouchOption>;
  using Ints = std::initializer_list<int>;

  struct ButtonHint {
    Joystick::Buttons button = Joystick::Buttons::None;
    int x = 0, y = 0, anchor = 0, scale = 0;
  };

  TouchOption() = default;
  /// Outside the pool, whatever `other` is.
  TouchOption(const TouchOption& other);
  TouchOption& operator=(const TouchOption&) = delete;

  static Ptr Create();
  static Ptr Create(int flag);
  static Ptr Create(Ints args) { return Create(std::span(args)); }
  static Ptr Create(Ints args, int flag) { return Create(std::span(args), flag); }
  static Ptr Create(std::span<const int> args, int flag = 0);
  /// Reports a drag in whole steps of this size; 0 for none in that direction.
  static Ptr Drag(float gridX, float gridY, int flag = 0);
  /// Reports the column and row under the finger.
  static Ptr Drag(int x, int y, int w, int h, int xcells, int ycells, int flag = 0);

  Ptr Arg(Ints args) { return Arg(std::span(args)); }
  Ptr Arg(std::span<const int> args);
  Ptr Flag(int flag);
  Ptr DenyFlag(int flag);
  Ptr Margin(int left, int right, int top, int bottom);
  Ptr Collision(int bits);
  Ptr ExtendValues(int value);
  Ptr ExtendValues(Ints values) { return ExtendValues(std::span(values)); }
  Ptr ExtendValues(std::span<const int> values);
  Ptr Keys(int key);
  Ptr Keys(Ints keys) { return Keys(std::span(keys)); }
  Ptr Keys(std::span<const int> keys);
  Ptr Button(Joystick::Buttons btn, int x, int y, int anchor, int scale);
  Ptr OnTouchEvent(OnTouchEventDelegate callback);

  void Dispose();
  /// Back to an option that changes nothing.
  void Init();
  /// Whether any of the flags is set and not denied.
  bool Check(int bit) const { return flag & ~denyFlag & bit; }

  /// Takes the options of the last paint back into the pool, but for those that somebody holds.
  static void ReleasePool();

  int flag = 0, denyFlag = 0;
  float dragGridW = 0, dragGridH = 0;
  static constexpr float kUnbound = std::numeric_limits<float>::quiet_NaN();
  float dragTop = kUnbound, dragBottom = kUnbound, dragLeft = kUnbound, dragRight = kUnbound;
  // Lists: an empty one means none.
  std::vector<int> dragCell;  // x, y, width, height, columns, rows[, first merged cell, length]
  std::vector<int> args;
  std::vector<int> extendValues;
  std::vector<int> keys;
  std::optional<std::array<int, 4>> margin;  // left, right, top, bottom
  int collisionBits = 0;
  std::optional<ButtonHint> button;
  OnTouchEventDelegate onTouchEvent;

  bool Lock = false;  // in use in this paint
  int hasCount = 0;   // images that hold it
};

}  // namespace velmo::loom
