/*
 * Copies, resets and ranks touch areas, and passes their values on. Reading and writing a value
 * both try the component that owns the area first and fall back to the top form, so the area
 * itself stores nothing.
 */
#include "framework/input/surface/touch_component.h"

#include <algorithm>

#include "framework/input/component/ui_component.h"
#include "framework/input/form/form_stack.h"

namespace velmo::loom {
namespace {

FormBase* TopForm() {
  const FormStack* forms = FormStack::GetInstance();
  return forms ? forms->GetTopForm() : nullptr;
}

}  // namespace

// The option is cloned, so later changes to a pooled original do not reach the copy. hasCount is
// left at 0, as nothing holds the new area yet.
TouchComponent::TouchComponent(const TouchComponent& other)
    : surface_(other.surface_),
      id(other.id),
      value(other.value),
      x(other.x),
      y(other.y),
      width(other.width),
      height(other.height),
      option(other.option ? std::make_shared<TouchOption>(*other.option) : nullptr),
      paintX(other.paintX),
      paintY(other.paintY),
      paintFrame(other.paintFrame),
      isLock(true),
      component(other.component) {}

void TouchComponent::Init() {
  surface_ = nullptr;
  id = -1;
  value = x = y = width = height = 0;
  option = nullptr;
  paintX = paintY = kNoPaint;
  paintFrame = 0;
  isLock = false;
  hasCount = 0;
  component.reset();
}

// The highest priority flag wins. The raw flags are read, so denyFlag has no say here. Without
// such a flag, an area held by images drops to -10, below FLAG_MIN_PRIORITY.
int TouchComponent::GetPriority() const {
  const int flag = option ? option->flag : 0;
  if (flag & TouchOption::FLAG_TOP_PRIORITY) return 3;
  if (flag & TouchOption::FLAG_MAX_PRIORITY) return 2;
  if (flag & TouchOption::FLAG_MIN_PRIORITY) return 0;
  return hasCount < 1 ? 1 : -10;
}

int TouchComponent::GetTouchValue(int type) const {
  if (const auto owner = component.lock()) {
    // An inactive answer means that the component does not know the type, so the form is asked.
    if (const TouchValue answer = owner->DoGetTouchValue(type, 0); answer.Active) return answer;
  }
  FormBase* form = TopForm();
  return form ? form->DoGetTouchValue(type, 0) : 0;
}

void TouchComponent::SetTouchValue(int type, int newValue) const {
  const auto owner = component.lock();
  if (owner && owner->DoSetTouchValue(type, newValue)) return;
  if (FormBase* form = TopForm()) form->DoSetTouchValue(type, newValue);
}

void SortByPriority(TouchComponents& areas) {
  const auto lower = [](const auto& a, const auto& b) {
    return a->GetPriority() < b->GetPriority();
  };
  // Most areas are equal, so few have to move, and sorting in place needs no memory.
  for (auto area = std::is_sorted_until(areas.begin(), areas.end(), lower); area != areas.end();
       ++area) {
    // Inserting after its equals keeps their order: priorities 1, 1, 3, 1 become 1, 1, 1, 3, with
    // the last 1 behind the other two.
    std::rotate(std::upper_bound(areas.begin(), area, *area, lower), area, area + 1);
  }
}

}  // namespace velmo::loom
