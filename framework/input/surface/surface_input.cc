#include <algorithm>
#include <cmath>

#include "framework/input/surface/surface_base.h"

namespace velmo::loom {
namespace {

/// Actions of several fingers are told apart by masks, as an event may name more than one.
bool IsGoingUp(int id, int action) {
  const int up = id == 0 ? MotionEvent::ACTION_POINTER_1_UP : MotionEvent::ACTION_POINTER_2_UP;
  return (action & up) == up;
}

int Distance(const TouchEvent::PinchPoints& points) {
  return static_cast<int>(std::hypot(points[0][0] - points[1][0], points[0][1] - points[1][1]));
}

}  // namespace

void SurfaceBase::OnReceiveTouchEvent(const MotionEvent& evt) {
  if (!lock_) return Record(evt);
  if (delayNum_ == delay_.size()) delay_.emplace_back();
  delay_[delayNum_++] = evt;
}

void SurfaceBase::Record(const MotionEvent& evt) {
  const MotionEvent::Pointer& first = evt.pointers.at(0);
  const int offset = evt.isMousePointer ? 0 : GetTouchOffset();
  last_ = {evt.action,   first.x,      first.y + static_cast<float>(offset),
           first.deltaX, first.deltaY, first.deltaTime};
  if (!start_) start_ = last_;
  TrackPinch(evt, offset);
}

void SurfaceBase::TrackPinch(const MotionEvent& evt, int offset) {
  const bool ended =
      evt.action == MotionEvent::ACTION_CANCEL || evt.action == MotionEvent::ACTION_OUTSIDE;
  const bool wasHeld = pinch_.held[0] && pinch_.held[1];
  const int before = Distance(pinch_.now);
  pinch_.held = {};
  for (size_t i = 0; !ended && i < std::min(evt.pointers.size(), pinch_.held.size()); ++i) {
    const MotionEvent::Pointer& pointer = evt.pointers[i];
    if (pointer.id > 1 || IsGoingUp(pointer.id, evt.action)) continue;
    pinch_.held[i] = true;
    pinch_.now[i] = {static_cast<int>(pointer.x), static_cast<int>(pointer.y) + offset};
  }
  const bool isHeld = pinch_.held[0] && pinch_.held[1];
  if (isHeld && !wasHeld) {
    pinch_.begin = pinch_.now;
    pinch_.started = true;
  }
  pinch_.distance = isHeld && wasHeld ? pinch_.distance + Distance(pinch_.now) - before : 0;
}

}  // namespace velmo::loom
