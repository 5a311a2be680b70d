#pragma once

#include "host/input/key.h"

namespace velmo::loom {

/// One press or release of a key on the keyboard.
class KeyEvent {
 public:
  enum Action { ACTION_DOWN = 0, ACTION_UP = 1 };

  static constexpr host::Key KEYCODE_HOME = host::Key::kHome;
  static constexpr host::Key KEYCODE_BACK = host::Key::kEscape;
  static constexpr host::Key KEYCODE_FOCUS = host::Key::kLeftSystem;

  KeyEvent(Action action, host::Key keyCode) : action_(action), keyCode_(keyCode) {}

  Action GetAction() const { return action_; }
  host::Key GetKeyCode() const { return keyCode_; }
  /// Keys are polled, so a press never repeats.
  int GetRepeatCount() const { return 0; }

 private:
  Action action_;
  host::Key keyCode_;
};

}  // namespace velmo::loom
