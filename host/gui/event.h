#pragma once

#include <string>

#include "host/base/geometry.h"
#include "host/input/key.h"

namespace host {

/// One step of the GUI pass. Every frame has a layout step first, one step for each thing the
/// player did, and exactly one repaint last; only the repaint draws.
struct GuiEvent {
  enum class Kind {
    kNone,
    kLayout,
    kPointerDown,
    kPointerDrag,
    kPointerUp,
    kKeyDown,
    kKeyUp,
    kText,         // typed or committed by an input method
    kComposition,  // the input method's text so far
    kScroll,
    kRepaint
  };

  Kind kind = Kind::kNone;
  Vector2 position;  // of the pointer, pixels from the top left
  Key key = Key::kNone;
  bool repeat = false;  // the key is only held
  bool control = false, shift = false;
  float scroll = 0;  // notches
  std::u16string text;

  bool IsPointer() const {
    return kind == Kind::kPointerDown || kind == Kind::kPointerDrag || kind == Kind::kPointerUp;
  }
};

}  // namespace host
