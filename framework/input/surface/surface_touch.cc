/*
 * Turns the pointer's motion in one step into events for the touch areas it meets. DoBegin has to
 * run first: it empties the event lists, cancels touches whose areas are gone and sorts the areas.
 * DoEvent then takes one area at a time and compares lastTouchList_ and startTouchList_ with the
 * latest action to choose the events, which go to taskBuffer_. The event objects are reused, so a
 * pointer to one is good only until the next DoBegin.
 */
#include <algorithm>

#include "framework/input/surface/surface_base.h"

namespace velmo::loom {
namespace {

/// A finger that lifts nearer than this to where it went down has tapped, in units.
constexpr float kTapRadius = 15;

}  // namespace

void SurfaceBase::DoBegin() {
  lock_ = true;
  touchEvents_.clear();
  taskBuffer_.clear();
  // Only the count goes back to zero; the objects stay to be overwritten, which is why both lists
  // of pointers to them are emptied first. The cancels below must come after that, or they would
  // be wiped too.
  touchEventBufferNum_ = 0;
  CancelLostAreas(startTouchList_);
  CancelLostAreas(lastTouchList_);
  SortByPriority(components_);
  if (last_) lastTouch_ = ToLocal(last_->x, last_->y);
}

// One surviving area keeps the whole list. Only when none is registered any more is every point
// cancelled, the latest first.
void SurfaceBase::CancelLostAreas(TouchPoints& points) {
  const bool anyLeft = std::any_of(components_.begin(), components_.end(), [&](const auto& c) {
    return Find(points, c->GetKey()) != nullptr;
  });
  if (anyLeft) return;
  for (auto point = points.rbegin(); point != points.rend(); ++point) {
    touchEvents_.push_back(&CreateTouchEvent(TouchEvent::TYPE_CANCEL, point->component));
  }
  points.clear();
}

bool SurfaceBase::DoEvent(const std::shared_ptr<TouchComponent>& c) {
  if (!last_) return false;
  const Position at = ToLocal(last_->x, last_->y);
  if (!Contains(*c, at)) return false;
  // An id of -1 means that no area has had a DOWN. If the touch went down on id 3, an area of id 5
  // with FLAG_SAME_ID refuses its moves and its lift.
  const bool beganElsewhere = touchDownComponentId_ != -1 && touchDownComponentId_ != c->id;
  if (beganElsewhere && last_->action != MotionEvent::ACTION_DOWN &&
      c->Check(TouchOption::FLAG_SAME_ID)) {
    return false;
  }
  // Marks where this area's events start, so that a pinch is not put among those of an earlier
  // area.
  const size_t firstEvent = taskBuffer_.size();
  if (last_->action == MotionEvent::ACTION_DOWN) BeginOn(c, at);
  if (last_->action == MotionEvent::ACTION_MOVE) MoveOn(c, at);
  if (last_->action == MotionEvent::ACTION_UP) EndOn(c, at);
  AddPinch(c, firstEvent);
  return !c->Check(TouchOption::FLAG_THROUGH);
}

void SurfaceBase::BeginOn(const std::shared_ptr<TouchComponent>& c, Position at) {
  const int64_t key = c->GetKey();
  if (Find(lastTouchList_, key)) return;
  AddEvent(TouchEvent::TYPE_ENTER, c);
  if (Find(startTouchList_, key)) return;
  AddDown(c);
  startTouchList_.push_back(TouchPoint(c, at));
}

void SurfaceBase::MoveOn(const std::shared_ptr<TouchComponent>& c, Position at) {
  TouchPoint* began = Find(startTouchList_, c->GetKey());
  if (Find(lastTouchList_, c->GetKey())) {
    if (began) return AddDrag(c, *began, at);
    AddEvent(TouchEvent::TYPE_MOVE, c);
    return;
  }
  AddEvent(TouchEvent::TYPE_ENTER, c);
  // A press and a move can fall into the same step; the area then gets its DOWN late, followed by
  // a drag measured from the press. Down at 10 and now at 25 gives dx 15.
  if (!IsPressedInThisStep(*c)) return;
  AddDown(c);
  const Position first = ToLocal(start_->x, start_->y);
  TouchEvent& drag = AddEvent(TouchEvent::TYPE_DRAG, c);
  drag.dx = at.x - first.x;
  drag.dy = at.y - first.y;
  // An entry that exists is overwritten, so a key stands only once in the list.
  if (!began) began = &startTouchList_.emplace_back();
  *began = TouchPoint(c, at);
}

void SurfaceBase::EndOn(const std::shared_ptr<TouchComponent>& c, Position at) {
  // The area was not touched in the last step. If the press fell into this step too, the whole tap
  // is told at once: DOWN, CLICK, UP, LEAVE, LOST. A finger that merely slid here gets ENTER, UP,
  // LEAVE.
  if (!Find(lastTouchList_, c->GetKey())) {
    const bool tapped = IsPressedInThisStep(*c);
    if (tapped) {
      AddDown(c);
      AddEvent(TouchEvent::TYPE_CLICK, c);
    } else {
      AddEvent(TouchEvent::TYPE_ENTER, c);
    }
    AddEvent(TouchEvent::TYPE_UP, c);
    AddEvent(TouchEvent::TYPE_LEAVE, c);
    if (tapped) AddEvent(TouchEvent::TYPE_LOST, c);
    return;
  }
  if (TouchPoint* began = Find(startTouchList_, c->GetKey())) {
    const float dx = began->x - static_cast<float>(at.x), dy = began->y - static_cast<float>(at.y);
    // Squares spare the root: 9 and 11 units away give 202, below 225, and are a click; 9 and 12
    // give 225 and are a drag.
    if (dx * dx + dy * dy < kTapRadius * kTapRadius) {
      AddEvent(TouchEvent::TYPE_CLICK, c);
    } else {
      AddDrag(c, *began, at);
    }
  }
  AddEvent(TouchEvent::TYPE_UP, c);
}

void SurfaceBase::AddPinch(const std::shared_ptr<TouchComponent>& c, size_t firstEvent) {
  const auto inside = [&](const std::array<int, 2>& point) {
    return Contains(*c, ToLocal(static_cast<float>(point[0]), static_cast<float>(point[1])));
  };
  if (pinch_.distance == 0 || !inside(pinch_.begin[0]) || !inside(pinch_.begin[1])) return;
  const auto add = [&](int type, int pinch) {
    // A pinch goes before the area's first event that is not positive, such as CLICK or UP.
    // Pinches are not positive themselves, so the start added second lands in front of the pinch.
    const auto place =
        std::find_if(taskBuffer_.begin() + static_cast<std::ptrdiff_t>(firstEvent),
                     taskBuffer_.end(), [](const TouchEvent* e) { return !e->IsPositive(); });
    TouchEvent& event = CreateTouchEvent(type, c);
    event.pinch = pinch;
    event.pinchPointBegin = pinch_.begin;
    event.pinchPointNow = pinch_.now;
    taskBuffer_.insert(place, &event);
  };
  // Each goes before the one added earlier.
  add(TouchEvent::TYPE_PINCH, static_cast<int>(static_cast<float>(pinch_.distance) / Scale()));
  if (pinch_.started) add(TouchEvent::TYPE_PINCH_START, 0);
  pinch_.distance = 0;  // one area only takes it
}

bool SurfaceBase::IsPressedInThisStep(const TouchComponent& c) const {
  return start_->action == MotionEvent::ACTION_DOWN && Contains(c, ToLocal(start_->x, start_->y));
}

// The pointer leads into the vector, so adding to or clearing the list makes it invalid.
SurfaceBase::TouchPoint* SurfaceBase::Find(TouchPoints& points, int64_t key) {
  const auto found = std::find_if(points.begin(), points.end(),
                                  [key](const TouchPoint& point) { return point.key == key; });
  return found == points.end() ? nullptr : &*found;
}

// The buffer grows only when all its events are in use. Each sits behind its own pointer, so
// growth does not move events already handed out, and the assignment wipes what the last use left.
TouchEvent& SurfaceBase::CreateTouchEvent(int type, const std::shared_ptr<TouchComponent>& c) {
  if (touchEventBufferNum_ == touchEventBuffer_.size()) {
    touchEventBuffer_.push_back(std::make_unique<TouchEvent>());
  }
  return *touchEventBuffer_[touchEventBufferNum_++] = TouchEvent(type, c);
}

TouchEvent& SurfaceBase::AddEvent(int type, const std::shared_ptr<TouchComponent>& c) {
  TouchEvent& event = CreateTouchEvent(type, c);
  taskBuffer_.push_back(&event);
  return event;
}

void SurfaceBase::AddDown(const std::shared_ptr<TouchComponent>& c) {
  AddEvent(TouchEvent::TYPE_DOWN, c);
  touchDownComponentId_ = c->id;
}

}  // namespace velmo::loom
