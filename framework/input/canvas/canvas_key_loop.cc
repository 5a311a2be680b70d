/*
 * Polls the keyboard, wheel and mouse and turns what changed into input events. DecideKeyState
 * publishes the last input device and hands Latch to the UI thread; Latch polls the key groups,
 * then the mouse, and only then lets the current keypad settle its state. PollKeyGroups compares
 * each group with its state in onValidKeys_ and calls OnKeyDown or OnKeyUp just for changes. The
 * wheel can stand in for an arrow key, in a direction that depends on which arrows the screen has
 * asked about since the last latch.
 */
#include <algorithm>

#include "framework/input/boxes/gui_boxes.h"
#include "framework/input/canvas/canvas.h"
#include "framework/input/key_event.h"
#include "framework/input/kinput.h"
#include "framework/input/surface/surface_manager_base.h"
#include "framework/settings/run_state.h"
#include "framework/util/geometry/point.h"
#include "javalib/ui_thread.h"

namespace velmo::loom {
namespace {

using host::DigitKey;
using host::Key;
using host::KeypadKey;

/// Keys that do the same. The first one names the group, whichever was pressed.
using KeyGroup = std::array<Key, 4>;

// The place in this table is also the place in onValidKeys_. The first key must be one that
// GetKeyID knows if the group is to reach a keypad as a bit; Escape, Home and M are not, and go no
// further than the raw event and PressBackOrMenu.
constexpr std::array<KeyGroup, Canvas::kKeyGroups> kKeyGroupTable{{
    {KeypadKey(0), DigitKey(0)},
    {KeypadKey(1), DigitKey(1)},
    {KeypadKey(2), DigitKey(2)},
    {KeypadKey(3), DigitKey(3)},
    {KeypadKey(4), DigitKey(4)},
    {KeypadKey(5), DigitKey(5)},
    {KeypadKey(6), DigitKey(6)},
    {KeypadKey(7), DigitKey(7)},
    {KeypadKey(8), DigitKey(8)},
    {KeypadKey(9), DigitKey(9)},
    {Key::kAsterisk},
    {Key::kHash},
    {Key::kKeypadMultiply},
    {Key::kKeypadDivide},
    {Key::kUp, Key::kW},
    {Key::kRight, Key::kD},
    {Key::kDown, Key::kS},
    {Key::kLeft, Key::kA},
    {Key::kEscape},
    {Key::kHome},
    {Key::kBackspace},
    {Key::kM},
    {Key::kF11},
    {Key::kF12, Key::kC},
    {Key::kLeftShift},
    {Key::kRightShift},
    {Key::kKeypadEnter, Key::kSpace, Key::kZ, Key::kReturn},
}};

bool IsOneOf(Key code, std::initializer_list<Key> keys) {
  return std::find(keys.begin(), keys.end(), code) != keys.end();
}

bool IsArrow(Key code) {
  return IsOneOf(code, {Key::kLeft, Key::kUp, Key::kRight, Key::kDown});
}

bool AreBothHeld(Key a, Key b) {
  return KInput::GetKey(a) && KInput::GetKey(b);
}

/// Shift with the control key beside it belongs to the wheel.
bool IsWheelModifierHeld() {
  return AreBothHeld(Key::kLeftShift, Key::kLeftControl) ||
         AreBothHeld(Key::kRightShift, Key::kRightControl);
}

bool IsHeldAlone(Key code) {
  if (code == Key::kLeftShift) return !KInput::GetKey(Key::kLeftControl);
  if (code == Key::kRightShift) return !KInput::GetKey(Key::kRightControl);
  return true;
}

bool IsBoxOpen() {
  const GuiBoxes* app = GuiBoxes::GetGuiBoxes();
  return app && app->GuiMode() != GuiBoxes::GUI_MODE_NONE;
}

}  // namespace

void Canvas::DecideKeyState() {
  RunState::LastInputDevice = lastInputDeviceWork_.load();
  UiThread::Run([this] { Latch(); });
}

void Canvas::Latch() {
  Keypad::SetInvalidKeyRepeat(false);
  isReplayInput_ = false;
  if (KInput::anyKey || KInput::anyJoystick) verticalWheelScrollLock_ = false;
  if (IsBoxOpen() && KInput::GetKey(Key::kEscape)) {
    GuiBoxes::GetGuiBoxes()->CancelGUI_Dialog();
    SetInputGuardKey();
  }
  PollKeyGroups();
  UpdateMouse();
  currentKeypad_->DecideKeyState();
  // Reset only after the poll, which reads the counts gathered since the last latch to choose the
  // wheel's direction.
  checkUpDownKeyCount_ = checkLeftRightKeyCount_ = 0;
  if (KInput::anyKeyboard || KInput::anyJoystick || !host::Input::Touches().empty()) {
    Canvas::SetMouseCursor(Point::Null);
  }
}

void Canvas::PollKeyGroups() {
  const int wheelMode = GetMouseWheelMode();
  // Chosen once, so every press of this poll goes to the same keypad even if one of them moves the
  // focus.
  Keypad* const receivers[] = {&GetFocusKeypad()};
  for (size_t group = 0; group < kKeyGroups; ++group) {
    const Key name = kKeyGroupTable[group][0];
    const bool down = IsGroupDown(kKeyGroupTable[group], wheelMode);
    if (down == onValidKeys_[group]) continue;
    onValidKeys_[group] = down;
    BeginPhysicalInput();
    if (down) {
      hasKeyboard_ = true;
      OnKeyDown(name, KeyEvent(KeyEvent::ACTION_DOWN, name), receivers);
    } else {
      OnKeyUp(name, KeyEvent(KeyEvent::ACTION_UP, name));
    }
    EndPhysicalInput();
  }
}

bool Canvas::IsGroupDown(std::span<const Key> group, int wheelMode) {
  for (const Key code : group) {
    if (code == Key::kNone) break;
    if (IsBoxOpen() && !IsArrow(code) && code != Key::kReturn) continue;
    const bool movesCursor = IsArrow(code) || IsOneOf(code, {Key::kKeypadEnter, Key::kReturn,
                                                             Key::kA, Key::kD, Key::kS, Key::kW});
    if (IsScreenCursor() && movesCursor) continue;
    if (KInput::GetKey(code)) {
      KInput::anyKeyboard = true;
      SetCurrentInputDevice(InputDevices::Keyboard);
      // Shift with control marks the keyboard as in use but does not count as down.
      if (IsHeldAlone(code)) return true;
    }
    // A poll with notches presses the arrow and the next one without them releases it, so a turn
    // acts as a short key press.
    if (wheelMode != WHEEL_ZOOMS && TurnsWheelInto(code)) return true;
  }
  return false;
}

// Says whether the wheel now stands for this arrow. With orientation 0, no modifier and a screen
// that asked about up or down, a wheel of -1 is kDown. If it asked only about left or right, the
// same turn is kRight, and the lock then keeps the wheel sideways until a key or joystick is used
// or the keys are cleared.
bool Canvas::TurnsWheelInto(Key code) {
  const int wheel = KInput::GetWheelNotches();
  if (wheel == 0 || !IsArrow(code)) return false;
  const bool modified = IsWheelModifierHeld();
  const SurfaceBase* view = FirstSurface();
  const int orientation = view ? view->GetMouseWheelOrientation() : 0;
  // Where the surface leaves it open, the wheel moves what the screen asked about last.
  const bool vertical = orientation == 1 || (orientation == 0 && !modified &&
                                             checkUpDownKeyCount_ > 0 && !verticalWheelScrollLock_);
  if (!vertical && checkLeftRightKeyCount_ == 0) return false;  // it has not asked yet
  const Key arrow =
      vertical ? (wheel < 0 ? Key::kDown : Key::kUp) : (wheel < 0 ? Key::kRight : Key::kLeft);
  if (code != arrow) return false;
  if (!vertical && !modified) verticalWheelScrollLock_ = true;
  Keypad::SetInvalidKeyRepeat(true);
  return true;
}

void Canvas::ClearKeyBuffer() {
  UiThread::Run([this] { ClearKeys(); });
}

void Canvas::ClearKeys() {
  currentKeypad_->ClearKeyBuffer();
  // The next screen decides anew which way the wheel turns.
  checkUpDownKeyCount_ = checkLeftRightKeyCount_ = 0;
  verticalWheelScrollLock_ = false;
  host::Input::ForgetPresses();
  // Fingers and buttons still down are ignored from here until all are up.
  EndTouches();
}

}  // namespace velmo::loom
