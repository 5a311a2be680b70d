#pragma once

#include "host/input/key.h"

namespace velmo::loom {

/// What this frame's input amounts to: whether anything is held, and how far the wheel turned. The
/// application polls it once a frame, before the screens are updated. UI thread only.
class KInput {
 public:
  static void Update();

  static bool GetKey(host::Key code);
  static bool GetKeyDown(host::Key code);
  static bool GetKeyUp(host::Key code);

  static float GetMouseWheel() { return wheel_; }
  static bool IsMouseWheelMove() { return wheel_ != 0; }
  /// Whole ones; fractions, as a touchpad has them, wait until they make one.
  static int GetWheelNotches() { return notches_; }

  /// Some key or mouse button is held.
  static inline bool anyKey = false;
  static inline bool anyJoystick = false;
  /// A key that the canvas knows is held.
  static inline bool anyKeyboard = false;

 private:
  static inline float wheel_ = 0;
  static inline float gatheredNotches_ = 0;
  static inline int notches_ = 0;
};

}  // namespace velmo::loom
