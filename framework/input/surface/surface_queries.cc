/*
 * Answers two kinds of question about the touches on a surface. The event lookups filter
 * touchEvents_ by type and by a test on the event's area, and hand out pointers that the surface
 * keeps owning. The touch checks look for an area in a list of points, and also count the area in
 * touchDownComponent_ as touched.
 */
#include <algorithm>

#include "framework/input/component/ui_component.h"
#include "framework/input/surface/surface_base.h"

namespace velmo::loom {
namespace {

bool IsOfType(const TouchEvent& event, int type) {
  return type == SurfaceBase::kAnyType || event.type == type;
}

// Takes the first match in list order, or null. Each event looked at must have an area if its type
// fits, since the test is given the area itself.
template <typename Test>
TouchEvent* First(const std::vector<TouchEvent*>& events, int type, Test test) {
  const auto found = std::find_if(events.begin(), events.end(), [&](const TouchEvent* e) {
    return IsOfType(*e, type) && test(*e->component);
  });
  return found == events.end() ? nullptr : *found;
}

template <typename Test>
std::vector<TouchEvent*> All(const std::vector<TouchEvent*>& events, int type, Test test) {
  std::vector<TouchEvent*> all;
  std::copy_if(events.begin(), events.end(), std::back_inserter(all),
               [&](const TouchEvent* e) { return IsOfType(*e, type) && test(*e->component); });
  return all;
}

// The lambda outlives this call, so it captures its own copy of the id.
auto HasId(int id) {
  return [id](const TouchComponent& c) { return c.id == id; };
}
auto HasKey(int64_t key) {
  return [key](const TouchComponent& c) { return c.GetKey() == key; };
}
auto HasFlag(int flag) {
  return [flag](const TouchComponent& c) { return c.Check(flag); };
}

}  // namespace

std::vector<TouchEvent*> SurfaceBase::GetTouchEventsId(int id, int type) const {
  return All(touchEvents_, type, HasId(id));
}
std::vector<TouchEvent*> SurfaceBase::GetTouchEventsKey(int64_t key, int type) const {
  return All(touchEvents_, type, HasKey(key));
}
std::vector<TouchEvent*> SurfaceBase::GetTouchEventsFlag(int flag, int type) const {
  return All(touchEvents_, type, HasFlag(flag));
}
TouchEvent* SurfaceBase::GetTouchEventId(int id, int type) const {
  return First(touchEvents_, type, HasId(id));
}
TouchEvent* SurfaceBase::GetTouchEventKey(int64_t key, int type) const {
  return First(touchEvents_, type, HasKey(key));
}
TouchEvent* SurfaceBase::GetTouchEventFlag(int flag, int type) const {
  return First(touchEvents_, type, HasFlag(flag));
}

// Compares id and value together, so an area with the same id but another value does not count.
bool SurfaceBase::HasPoint(const TouchPoints& points, int id, int value) const {
  const int64_t key = TouchComponent::GetKey(id, value);
  const bool pressed = touchDownComponent_ && touchDownComponent_->GetKey() == key;
  return pressed || std::any_of(points.begin(), points.end(),
                                [key](const TouchPoint& point) { return point.key == key; });
}

bool SurfaceBase::HasPoint(const TouchPoints& points, int id) const {
  const bool pressed = touchDownComponent_ && touchDownComponent_->id == id;
  return pressed || std::any_of(points.begin(), points.end(), [id](const TouchPoint& point) {
           const TouchComponent& area = *point.component;
           // Ids may repeat between components, so a point counts only if its area's component is
           // UIComponent::Current. An area whose component is gone matches only when Current is
           // null. The pressed area above is taken on its id alone.
           return area.id == id && area.component.lock().get() == UIComponent::Current;
         });
}

bool SurfaceBase::CheckTouch(int id, int value) const {
  return HasPoint(lastTouchList_, id, value);
}
bool SurfaceBase::CheckTouch(int id) const {
  return HasPoint(lastTouchList_, id);
}
// Asks about the areas where the touch began, whereas CheckTouch goes by lastTouchList_.
bool SurfaceBase::CheckFirstTouch(int id, int value) const {
  return HasPoint(startTouchList_, id, value);
}
bool SurfaceBase::CheckFirstTouch(int id) const {
  return HasPoint(startTouchList_, id);
}

}  // namespace velmo::loom
