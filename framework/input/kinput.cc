/*
 * Polls the host once a frame, adds up wheel movement into whole notches and hands the first
 * finger to the canvas as its pointer.
 */
#include "framework/input/kinput.h"

#include "framework/input/canvas/canvas.h"
#include "host/input/input.h"
#include "host/window/screen.h"

namespace velmo::loom {
namespace {

constexpr float kNotch = 0.1f;

}  // namespace

void KInput::Update() {
  anyKey = host::Input::IsAnyHeld();
  anyKeyboard = false;
  wheel_ = host::Input::Wheel();
  if (wheel_ * gatheredNotches_ < 0) gatheredNotches_ = 0;  // or a turn back would begin late
  // A wheel value of 0.25 is 2.5 notches: 2 are reported and 0.5 waits for the next frame.
  gatheredNotches_ += wheel_ / kNotch;
  notches_ = static_cast<int>(gatheredNotches_ * 1.001f);  // sums of fractions fall a hair short
  gatheredNotches_ -= static_cast<float>(notches_);

  Canvas& canvas = Canvas::GetInstance();
  // Stands before the return below, so that touches end even when no finger is left.
  if (host::Input::WasPressCanceled()) canvas.EndTouches();
  const auto touches = host::Input::Touches();
  if (touches.empty() || !canvas.IsFingerTouch()) return;
  const host::Vector2 finger = touches[0].position;
  // Turns y over: on a screen 720 high, 700 becomes 20.
  canvas.UsePointer(Canvas::InputDevices::Touch, finger.x,
                    static_cast<float>(host::Screen::Height()) - finger.y);
}

bool KInput::GetKey(host::Key code) {
  return host::Input::IsHeld(code);
}
bool KInput::GetKeyDown(host::Key code) {
  return host::Input::WentDown(code);
}
bool KInput::GetKeyUp(host::Key code) {
  return host::Input::WentUp(code);
}

}  // namespace velmo::loom
