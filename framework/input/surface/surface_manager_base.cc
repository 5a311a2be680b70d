#include "framework/input/surface/surface_manager_base.h"

#include <algorithm>

#include "framework/input/key_event.h"
#include "framework/input/pad/joystick.h"

namespace velmo::loom {

SurfaceManagerBase::SurfaceManagerBase() = default;
SurfaceManagerBase::~SurfaceManagerBase() = default;

void SurfaceManagerBase::ClearTouchComponent() {
  for (const auto& surface : surfaceList_) surface->ClearTouchComponent();
}

void SurfaceManagerBase::GatherComponents() {
  components_.clear();
  for (const auto& surface : surfaceList_) {
    for (int i = 0; i < surface->GetComponentLength(); ++i) {
      components_.push_back(surface->GetComponent(i));
    }
  }
  SortByPriority(components_);
}

void SurfaceManagerBase::DoEvents() {
  for (const auto& surface : surfaceList_) surface->DoBegin();
  for (const auto& surface : surfaceList_) surface->ProcessTouchDown();
  GatherComponents();
  for (auto area = components_.rbegin(); area != components_.rend(); ++area) {
    if ((*area)->surface_->DoEvent(*area) || PressButton(*area)) break;
  }
  for (auto surface = surfaceList_.rbegin(); surface != surfaceList_.rend(); ++surface) {
    (*surface)->DoEnd();
  }
}

bool SurfaceManagerBase::PressButton(const std::shared_ptr<TouchComponent>& area) {
  const std::shared_ptr<TouchOption> option = area->option;
  if (!option || !option->button || !option->onTouchEvent) return false;
  if (!Joystick::CheckKeyPulse(option->button->button)) return false;
  TouchEvent click(TouchEvent::TYPE_CLICK, area);
  std::exchange(option->onTouchEvent, nullptr)(click);
  return true;
}

bool SurfaceManagerBase::CheckTouchRightComponent(int x, int y) {
  GatherComponents();
  return std::any_of(components_.begin(), components_.end(), [=](const auto& area) {
    return area->option && area->option->flag & TouchOption::FLAG_RIGHT_CLICK &&
           area->surface_->CheckTouchComponent(*area, static_cast<float>(x), static_cast<float>(y));
  });
}

void SurfaceManagerBase::BeginTouchRegist(Graphics& g) {
  TouchOption::ReleasePool();
  for (const auto& surface : surfaceList_) surface->BeginTouchRegist(g);
}

void SurfaceManagerBase::EndTouchRegist(Graphics& g) {
  for (const auto& surface : surfaceList_) surface->EndTouchRegist(g);
}

void SurfaceManagerBase::OnKeyDown(int key) {
  for (auto surface = surfaceList_.rbegin(); surface != surfaceList_.rend(); ++surface) {
    (*surface)->OnKeyDown(key);
  }
}

void SurfaceManagerBase::OnKeyDown(host::Key keyCode, const KeyEvent& evt) {
  for (auto surface = surfaceList_.rbegin(); surface != surfaceList_.rend(); ++surface) {
    (*surface)->OnKeyDown(keyCode, evt);
  }
}

void SurfaceManagerBase::OnKeyUp(host::Key keyCode, const KeyEvent& evt) {
  for (auto surface = surfaceList_.rbegin(); surface != surfaceList_.rend(); ++surface) {
    (*surface)->OnKeyUp(keyCode, evt);
  }
}

}  // namespace velmo::loom
