/*
 * Turns the host's touches into motion events and answers questions about pointers and the view.
 * OnInputUpdate sorts the touches by phase with FingersIn and sends them through SendFingers and
 * OnTouchEvent to the surfaces. EndTouches sets invalidTouch_ while anything is still down, and
 * touches are then ignored until HeedTouches finds all released. The buffer fingers_ holds one
 * list at a time, so a list must be used up before the next is fetched.
 */
#include <algorithm>
#include <cmath>

#include "framework/graphics/offscreen/offscreen.h"
#include "framework/input/canvas/canvas.h"
#include "framework/input/form/form_stack.h"
#include "framework/input/kinput.h"
#include "framework/input/surface/action_replay.h"
#include "framework/input/surface/surface_manager_base.h"
#include "framework/settings/config.h"
#include "framework/settings/run_state.h"
#include "host/window/screen.h"

namespace velmo::loom {
namespace {

using host::Touch;
using Phase = Touch::Phase;
using Pointer = MotionEvent::Pointer;

/// The screen may still change its size before.
constexpr int kFirstFrameWithTouch = 11;
/// A developer puts down so many fingers to end all touches.
constexpr size_t kFingersThatCancel = 3;

// Without a RunState touches count from the start; with one, frames 0 to 10 are skipped.
bool IsStarting() {
  return RunState::GetRunState() && RunState::TotalFrames() < kFirstFrameWithTouch;
}

// On a screen 720 high a touch at y 100.7 is cut to 100 and becomes 620, counted from the top.
Pointer ToPointer(const Touch& touch) {
  Pointer pointer{.id = touch.id,
                  .x = std::trunc(touch.position.x),
                  .y = static_cast<float>(host::Screen::Height()) - std::trunc(touch.position.y),
                  .deltaTime = touch.delta_time};
  // Less than a pixel is a finger's tremble.
  if (std::hypot(touch.delta.x, touch.delta.y) >= 1) {
    pointer.deltaX = touch.delta.x;
    pointer.deltaY = touch.delta.y;
  }
  return pointer;
}

/// The action of one finger among several names each finger that it is about.
int NameFingers(int action, std::span<const Pointer> pointers) {
  // Bit 8 stands for finger 0, so fingers 0 and 2 add 0x100 and 0x400.
  for (const Pointer& pointer : pointers) action |= 0x100 << pointer.id % 32;
  return action;
}

}  // namespace

void Canvas::EndTouches() {
  if (surfaceManager_) {
    for (const auto& surface : surfaceManager_->GetSurfaceList()) {
      surface->ClearTouchEvent();
      surface->ClearTouch();
    }
  }
  SendFingers(MotionEvent::ACTION_CANCEL, FingersIn({Phase::kCanceled}));
  // A mouse press already sent counts too, so that HeedTouches can settle it even if the button is
  // up by now.
  invalidTouch_ = invalidTouch_ || mousePressed_ || IsPointerDown();
  HeedTouches();
}

// Refills fingers_, which ends any list taken from FingersIn before.
bool Canvas::IsPointerDown() {
  return isReplayInput_ || host::Input::IsMouseHeld(0) || host::Input::IsMouseHeld(1) ||
         !FingersIn({Phase::kBegan, Phase::kMoved, Phase::kStationary}).empty();
}

/// Heeds touches again once all are up. A keypad has held on until then, and lets go without a tap.
void Canvas::HeedTouches() {
  if (!invalidTouch_ || IsPointerDown()) return;
  // mousePressed_ is cleared as well, so MoveMouse sends no up event for a press that was cut off.
  invalidTouch_ = mousePressed_ = false;
  if (!surfaceManager_) return;
  motion_.action = MotionEvent::ACTION_CANCEL;
  motion_.pointers.assign(1, {.x = mousePosition_.x, .y = mousePosition_.y});
  for (const auto& surface : surfaceManager_->GetSurfaceList()) {
    if (surface->KeepsTouches()) surface->OnReceiveTouchEvent(motion_);
  }
}

void Canvas::OnInputUpdate() {
  const std::span<const Touch> touches = host::Input::Touches();
  // A cancel lasts until the last finger is lifted.
  touchCancel_ = touchCancel_ && !touches.empty();
  if (invalidTouch_) return HeedTouches();
  if (touches.empty() || touchCancel_ || IsStarting()) return;
  if (Config::DEBUG && touches.size() >= kFingersThatCancel) {
    touchCancel_ = true;
    return SendFingers(MotionEvent::ACTION_CANCEL, FingersIn({Phase::kMoved, Phase::kStationary,
                                                              Phase::kEnded, Phase::kCanceled}));
  }

  // The first finger down and the last one up have actions of their own, unless another one moves.
  const bool moving = !FingersIn({Phase::kMoved}).empty();
  std::span<const Pointer> began = FingersIn({Phase::kBegan});
  // If fingers 0 and 1 begin while none moves, finger 0 gets ACTION_DOWN and finger 1
  // ACTION_POINTER_DOWN; while another moves, both get ACTION_POINTER_DOWN.
  if (!moving && !began.empty()) {
    AddTouchEffect(began[0].x, began[0].y);
    SendFingers(MotionEvent::ACTION_DOWN, began.first(1));
    began = began.subspan(1);
  }
  SendFingers(NameFingers(MotionEvent::ACTION_POINTER_DOWN, began), began);
  SendFingers(MotionEvent::ACTION_MOVE, FingersIn({Phase::kMoved}));
  SendFingers(MotionEvent::ACTION_CANCEL, FingersIn({Phase::kCanceled}));
  const std::span<const Pointer> ended = FingersIn({Phase::kEnded});
  // The first finger in the list is sent last, as ACTION_UP: of three that end while none moves,
  // two get ACTION_POINTER_UP before it. While one moves, this is 0 and all that end get
  // ACTION_POINTER_UP.
  const size_t last = moving ? 0 : std::min<size_t>(ended.size(), 1);
  SendFingers(NameFingers(MotionEvent::ACTION_POINTER_UP, ended.subspan(last)),
              ended.subspan(last));
  SendFingers(MotionEvent::ACTION_UP, ended.first(last));
}

std::span<const Pointer> Canvas::FingersIn(std::initializer_list<Phase> phases) {
  fingers_.clear();
  for (const Touch& touch : host::Input::Touches()) {
    if (std::find(phases.begin(), phases.end(), touch.phase) != phases.end()) {
      fingers_.push_back(ToPointer(touch));
    }
  }
  return fingers_;
}

void Canvas::SendFingers(int action, std::span<const Pointer> fingers) {
  if (fingers.empty()) return;
  motion_.action = action;
  motion_.pointers.assign(fingers.begin(), fingers.end());
  // motion_ is shared with the mouse, whose marks would otherwise stay on a finger's event.
  motion_.isMousePointer = motion_.isRightClick = false;
  OnTouchEvent(motion_);
}

void Canvas::OnTouchEvent(const MotionEvent& evt) {
  if (!surfaceManager_) return;
  const auto& surfaces = surfaceManager_->GetSurfaceList();
  // Runs from the end of the list, so the surface that FirstSurface gives is served last.
  for (auto surface = surfaces.rbegin(); surface != surfaces.rend(); ++surface) {
    (*surface)->OnReceiveTouchEvent(evt);
  }
}

bool Canvas::IsFingerTouch() const {
  const bool replays = ActionReplay::ActiveMode() == ActionReplay::Modes::Play;
  return isReplayInput_ || (!replays && !host::Input::Touches().empty());
}

bool Canvas::IsAnyInput() const {
  const bool replays = ActionReplay::ActiveMode() == ActionReplay::Modes::Play;
  return IsFingerTouch() || (!replays && (KInput::anyKey || KInput::anyJoystick));
}

bool Canvas::IsPointingDevice() const {
  return GetCurrentInputDevice() == InputDevices::Touch ||
         GetCurrentInputDevice() == InputDevices::Mouse || IsScreenCursor();
}

SurfaceBase* Canvas::FirstSurface() const {
  if (!surfaceManager_ || surfaceManager_->GetSurfaceList().empty()) return nullptr;
  return surfaceManager_->GetSurfaceList().front().get();
}

bool Canvas::CheckInGameView(float x, float y) const {
  const SurfaceBase* view = FirstSurface();
  // The right and bottom edges lie outside: a view at 100 that is 50 wide holds 100 to just below
  // 150.
  return view && x >= static_cast<float>(view->GetX()) &&
         x < static_cast<float>(view->GetX() + view->GetWidth()) &&
         y >= static_cast<float>(view->GetY()) &&
         y < static_cast<float>(view->GetY() + view->GetHeight());
}

void Canvas::UsePointer(InputDevices device, float x, float y) {
  if (CheckInGameView(x, y)) {
    lastInputDeviceWork_ = device;
  } else if (lastInputDeviceWork_ == InputDevices::Unknown) {
    lastInputDeviceWork_ = InputDevices::Keyboard;
  }
}

int Canvas::GetMouseWheelMode() const {
  const SurfaceBase* view = FirstSurface();
  const int mode = view ? view->GetMouseWheelMode() : 0;
  // The surface's own choice comes first; otherwise zooming needs a single form that owns an
  // offscreen layer.
  if (mode == WHEEL_SCROLLS || mode == WHEEL_ZOOMS) return mode;
  const FormStack* forms = FormStack::GetInstance();
  if (!forms || forms->GetFormsNum() != 1) return WHEEL_SCROLLS;
  // A screen that draws into a layer of its own shows a world, which can be zoomed.
  const auto& layers = Offscreen::All();
  const bool world = std::any_of(layers.begin(), layers.end(), [&](const Offscreen* layer) {
    return layer->GetOwner() == forms->GetTopForm();
  });
  return world ? WHEEL_ZOOMS : WHEEL_SCROLLS;
}

}  // namespace velmo::loom
