#include <algorithm>
#include <utility>

#include "framework/input/form/form_stack.h"
#include "framework/input/surface/surface_base.h"
#include "host/input/input.h"

namespace velmo::loom {
namespace {

bool IsPinch(const TouchEvent* e) {
  return e->type == TouchEvent::TYPE_PINCH_START || e->type == TouchEvent::TYPE_PINCH;
}

/// Two fingers neither tap nor drag.
bool GoesWithPinch(const TouchEvent* e) {
  return IsPinch(e) || e->type == TouchEvent::TYPE_LEAVE || e->type == TouchEvent::TYPE_LOST ||
         e->type == TouchEvent::TYPE_CANCEL;
}

}  // namespace

void SurfaceBase::DoEnd() {
  // A handler that fails must not leave the surface deaf.
  struct Finisher {
    SurfaceBase& surface;
    ~Finisher() { surface.FinishStep(); }
  } const finisher{*this};

  const size_t first = touchEvents_.size();
  if (invalidTouchFrames_ > 0) {
    --invalidTouchFrames_;
    last_.reset();
    taskBuffer_.clear();
    if (std::exchange(clearTouchEvent_, false)) LeaveLostAreas();
    ClearTouchLists();
    touchEvents_ = taskBuffer_;
  } else if (last_) {
    CompleteTouches();
  } else {
    // Only a press by the program comes without input.
    touchEvents_.insert(touchEvents_.end(), taskBuffer_.begin(), taskBuffer_.end());
  }
  AddHeldAreas(first);
  FillPositions();
  Deliver();
}

void SurfaceBase::LeaveLostAreas() {
  for (auto point = lastTouchList_.rbegin(); point != lastTouchList_.rend(); ++point) {
    const auto last = std::find_if(taskBuffer_.rbegin(), taskBuffer_.rend(), [&](const auto* e) {
      return e->component->GetKey() == point->key;
    });
    if (last != taskBuffer_.rend() && (*last)->IsPositive()) continue;
    const auto area = GetComponent(point->component->id, point->component->value);
    if (!area) continue;
    auto place = last == taskBuffer_.rend() ? taskBuffer_.end() : last.base();
    place = taskBuffer_.insert(place, &CreateTouchEvent(TouchEvent::TYPE_LEAVE, area));
    if (!Find(startTouchList_, point->key)) continue;
    taskBuffer_.insert(place + 1, &CreateTouchEvent(TouchEvent::TYPE_LOST, area));
  }
}

void SurfaceBase::CompleteTouches() {
  LeaveLostAreas();
  lastTouchList_.clear();
  const Position at = ToLocal(last_->x, last_->y);
  for (const auto& area : components_) {
    const bool touched = std::any_of(taskBuffer_.begin(), taskBuffer_.end(), [&](const auto* e) {
      return e->IsPositive() && e->component == area;
    });
    if (touched) lastTouchList_.push_back(TouchPoint(area, at));
  }
  std::erase_if(startTouchList_,
                [this](const TouchPoint& point) { return !Find(lastTouchList_, point.key); });
  pinch_.started = false;
  const bool pinching = std::any_of(taskBuffer_.begin(), taskBuffer_.end(), IsPinch);
  for (TouchEvent* event : taskBuffer_) {
    if (!pinching || GoesWithPinch(event)) touchEvents_.push_back(event);
  }
  touch_ = last_->action == MotionEvent::ACTION_DOWN || last_->action == MotionEvent::ACTION_MOVE;
  if (!touch_) ClearTouchLists();
}

void SurfaceBase::AddHeldAreas(size_t first) {
  for (const TouchPoint& point : lastTouchList_) {
    auto area = GetComponent(point.component->id, point.component->value);
    if (!area) area = point.component;
    auto place = std::find_if(touchEvents_.begin() + static_cast<std::ptrdiff_t>(first),
                              touchEvents_.end(), [](const auto* e) { return e->IsPositive(); });
    if (place != touchEvents_.end()) ++place;
    touchEvents_.insert(place, &CreateTouchEvent(TouchEvent::TYPE_ON, area));
  }
}

void SurfaceBase::FillPositions() {
  const auto& record = last_ ? last_ : last2_;
  if (!record) return;
  const Position at = ToLocal(record->x, record->y);
  for (TouchEvent* event : touchEvents_) {
    if (event->type == TouchEvent::TYPE_CANCEL) continue;
    event->x = at.x;
    event->y = at.y;
    if (record->deltaTime <= 0) continue;
    event->speedX = record->deltaX / record->deltaTime;
    event->speedY = record->deltaY / record->deltaTime;
  }
}

SurfaceBase::OnTouchEventDelegate SurfaceBase::ChooseHook() {
  std::erase_if(touchEventHooks_, [](const TouchEventHook& hook) {
    const auto form = hook.form.lock();
    return !form || form->GetProcessMode() == FormBase::MODE_FINISH;
  });
  const FormStack* forms = FormStack::GetInstance();
  const FormBase* top = forms ? forms->GetTopForm() : nullptr;
  const auto hook =
      std::find_if(touchEventHooks_.rbegin(), touchEventHooks_.rend(),
                   [top](const TouchEventHook& h) { return h.form.lock().get() == top; });
  return hook == touchEventHooks_.rend() ? nullptr : hook->method;
}

void SurfaceBase::Deliver() {
  const OnTouchEventDelegate hook = ChooseHook();
  while (!touchEvents_.empty()) {
    TouchEvent& event = *touchEvents_.front();
    touchEvents_.erase(touchEvents_.begin());
    const TouchComponent& area = *event.component;
    if (area.Check(TouchOption::FLAG_CANCEL_TOUCH)) continue;
    if (area.option && area.option->onTouchEvent) {
      const auto callback = area.option->onTouchEvent;  // may replace itself
      callback(event);
      continue;
    }
    if (hook && !hook(event)) continue;
    const bool beginsOrEnds = event.type == TouchEvent::TYPE_DOWN ||
                              event.type == TouchEvent::TYPE_LEAVE ||
                              event.type == TouchEvent::TYPE_CANCEL;
    touchCancelOnce_ = touchCancelOnce_ && !beginsOrEnds;
    if (touchCancelOnce_) continue;
    if (area.id == scrollBgComponent_) {
      OnScrollBg(event);
    } else {
      OnTouchEvent(event);
    }
  }
}

void SurfaceBase::FinishStep() {
  if (last_) last2_ = last_;
  start_.reset();
  last_.reset();
  lock_ = false;
  for (size_t i = 0; i < delayNum_; ++i) Record(delay_[i]);
  delayNum_ = 0;

  // The id stays for one step more, as the areas of that step still ask where the touch began.
  const bool released = host::Input::Touches().empty() && !host::Input::IsMouseHeld(0);
  if (std::exchange(delayEraseTouchDownComponentId_, false)) {
    touchDownComponentId_ = -1;
  } else if (touchDownComponentId_ != -1 && released) {
    delayEraseTouchDownComponentId_ = true;
  }
}

void SurfaceBase::TouchDown(int componentId) {
  const auto area = GetComponentId(componentId);
  if (area) touchDownComponent_ = std::make_shared<TouchComponent>(*area);
}

void SurfaceBase::ProcessTouchDown() {
  const auto area = std::exchange(touchDownComponent_, nullptr);
  if (!area) return;
  const auto& record = last_ ? last_ : last2_;
  const Position at = record ? ToLocal(record->x, record->y) : Position();
  AddEvent(TouchEvent::TYPE_ENTER, area);
  AddDown(area);
  startTouchList_.push_back(TouchPoint(area, at));
}

void SurfaceBase::ClearTouchEvent() {
  if (KeepsTouches()) return;
  clearTouchEvent_ = true;
  invalidTouchFrames_ = 2;
}

void SurfaceBase::ClearTouchLists() {
  startTouchList_.clear();
  lastTouchList_.clear();
}

}  // namespace velmo::loom
