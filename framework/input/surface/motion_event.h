#pragma once

#include <vector>

namespace velmo::loom {

/// What fingers or the mouse did, as it reaches every surface: an action and the pointers that took
/// part, in pixels from the top left.
struct MotionEvent {
  /// Actions of one pointer among several carry its number, less one, above the low byte.
  enum Action : int {
    ACTION_DOWN = 0,
    ACTION_UP = 1,
    ACTION_MOVE = 2,
    ACTION_CANCEL = 3,
    ACTION_OUTSIDE = 4,
    ACTION_POINTER_DOWN = 5,
    ACTION_POINTER_UP = 6,
    ACTION_POINTER_1_DOWN = 5,
    ACTION_POINTER_2_DOWN = 0x105,
    ACTION_POINTER_3_DOWN = 0x205,
    ACTION_POINTER_4_DOWN = 0x305,
    ACTION_POINTER_5_DOWN = 0x405,
    ACTION_POINTER_1_UP = 6,
    ACTION_POINTER_2_UP = 0x106,
    ACTION_POINTER_3_UP = 0x206,
    ACTION_POINTER_4_UP = 0x306,
    ACTION_POINTER_5_UP = 0x406,
  };

  struct Pointer {
    int id = 0;
    float x = 0, y = 0;
    float deltaX = 0, deltaY = 0, deltaTime = 0;  // 0 when the device does not tell
  };

  int action = ACTION_DOWN;
  std::vector<Pointer> pointers;
  bool isMousePointer = false;
  bool isRightClick = false;
};

}  // namespace velmo::loom
