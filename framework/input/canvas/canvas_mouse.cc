/*
 * Turns the mouse, live or replayed, into touch events for the surfaces. UpdateMouse takes one
 * frame of buttons, position and wheel, lets a replay override it, and passes it to MoveMouse for
 * presses and drags and to PinchWithWheel, which plays a two-finger pinch. Both send through the
 * shared motion_ by way of SendMouse. A button ends a running pinch, so the two do not mix. The
 * cursor position is kept apart from this, under a lock of its own.
 */
#include <cmath>
#include <mutex>
#include <utility>

#include "framework/input/canvas/canvas.h"
#include "framework/input/kinput.h"
#include "framework/input/surface/surface_manager_base.h"
#include "framework/platform/application_screen.h"
#include "framework/settings/config.h"
#include "framework/settings/run_state.h"
#include "framework/util/geometry/point.h"
#include "host/window/screen.h"
#include "javalib/jsystem.h"

namespace velmo::loom {
namespace {

/// A wheel that rests so long has ended its pinch, ms.
constexpr int64_t kPinchRest = 500;
/// How far apart the wheel's two fingers begin, and how far it moves them, in pixels.
constexpr float kPinchWidth = 500, kPinchWay = 200;
constexpr float kPinchMargin = 200;  // to the right edge of the screen

struct MouseCursor {
  std::mutex lock;
  Point position = Point::Null;
} mouseCursor;

}  // namespace

void Canvas::UpdateMouse() {
  MouseFrame mouse{host::Input::IsMouseHeld(0), host::Input::IsMouseHeld(1),
                   host::Input::MousePosition(), KInput::GetMouseWheel()};
  // Taken before the replay, which may record the request or replace it with the recorded one.
  bool capture = TakeCaptureRequest();
  if (const auto replayed = ReplayMouse(capture)) {
    mouse = *replayed;
    isReplayInput_ = mouse.left || mouse.right;
  }
  if (capture) CaptureScreen();
  // After EndTouches the mouse rests until all buttons and fingers are up; a capture has been
  // served already.
  if (invalidTouch_) return;
  // The host counts y from the bottom, the events from the top. Flipping after the replay treats
  // both sources alike.
  mouse.position.y = static_cast<float>(host::Screen::Height()) - mouse.position.y;

  const bool takesRight = surfaceManager_ && surfaceManager_->CheckTouchRightComponent(
                                                 static_cast<int>(mouse.position.x),
                                                 static_cast<int>(mouse.position.y));
  if (mouse.left || mouse.right) {
    UsePointer(InputDevices::Mouse, mouse.position.x, mouse.position.y);
    DropPinch();
  }
  // A right button counts as a press only over a component that takes it.
  motion_.isRightClick = mouse.right && takesRight;
  MoveMouse(mouse.left || motion_.isRightClick, mouse.position);
  if (!mouse.right && !mousePressed_) {
    PinchWithWheel(GetMouseWheelMode() == WHEEL_ZOOMS ? mouse.wheel : 0);
  }
}

void Canvas::MoveMouse(bool pressed, host::Vector2 position) {
  const bool moved =
      std::abs(position.x - mousePosition_.x) >= 1 || std::abs(position.y - mousePosition_.y) >= 1;
  const bool wasPressed = std::exchange(mousePressed_, pressed);
  // Movement without a button is not sent. mousePosition_ keeps the last position sent, so a slow
  // drag adds up: steps of 0.4 pixels are sent at the third, 1.2 pixels on.
  if (pressed == wasPressed && !(pressed && moved)) return;
  mousePosition_ = position;
  if (pressed && !wasPressed) AddTouchEffect(position.x, position.y);
  SendMouse(!pressed     ? MotionEvent::ACTION_UP
            : wasPressed ? MotionEvent::ACTION_MOVE
                         : MotionEvent::ACTION_DOWN,
            {position});
}

void Canvas::SendMouse(int action, std::initializer_list<host::Vector2> pointers) {
  motion_.action = action;
  motion_.isMousePointer = true;
  motion_.pointers.clear();
  for (const host::Vector2& at : pointers) {
    motion_.pointers.push_back(
        {.id = static_cast<int>(motion_.pointers.size()), .x = at.x, .y = at.y});
  }
  OnTouchEvent(motion_);
}

/// The wheel stands for two fingers that spread or close: one rests, the other moves.
void Canvas::PinchWithWheel(float wheel) {
  const int64_t now = JSystem::CurrentTimeMillis();
  auto& [resting, moving] = pinchPointers_;
  if (wheel == 0) {
    if (!pinching_ || now - pinchTime_ < kPinchRest) return;
    pinching_ = false;
    return SendMouse(MotionEvent::ACTION_POINTER_2_UP, {resting, moving});
  }
  if (!std::exchange(pinching_, true)) {
    const ApplicationScreen* app = ApplicationScreen::GetScreen();
    const int width = host::Screen::Width();
    const int left = app ? (width - app->GetWidth()) / 2 : 0;
    resting = {static_cast<float>(left), static_cast<float>(host::Screen::Height() / 2)};
    // On a screen 1920 wide with an app 1280 wide, the resting finger lies at 320 and the other at
    // min(820, 1719) = 820. A wheel of 1 then moves it to 1020.
    const float rightmost = static_cast<float>(width) - kPinchMargin - 1;
    moving = {std::min(resting.x + kPinchWidth, rightmost), resting.y};
    SendMouse(MotionEvent::ACTION_DOWN, {resting});
    SendMouse(MotionEvent::ACTION_POINTER_2_DOWN, {resting, moving});
  }
  moving.x = std::max(moving.x + wheel * kPinchWay, resting.x);
  SendMouse(MotionEvent::ACTION_MOVE, {resting, moving});
  pinchTime_ = now;
}

void Canvas::DropPinch() {
  if (!std::exchange(pinching_, false) || !surfaceManager_) return;
  // No up event is sent; the surfaces' touch lists are cleared instead, before the button's own
  // press arrives.
  for (const auto& surface : surfaceManager_->GetSurfaceList()) surface->ClearTouchLists();
}

Point Canvas::GetMouseCursor() {
  if (Config::APPLI_TYPE != Config::APPLITYPE_STEAM ||
      RunState::LastInputDevice != InputDevices::Mouse) {
    return Point::Null;
  }
  const std::lock_guard guard(mouseCursor.lock);
  return mouseCursor.position;
}

void Canvas::SetMouseCursor(const Point& position) {
  const std::lock_guard guard(mouseCursor.lock);
  mouseCursor.position = position;
}

}  // namespace velmo::loom
