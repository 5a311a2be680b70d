#include "framework/input/component/ui_component.h"

#include <algorithm>
#include <utility>

#include "framework/input/form/form_base.h"
#include "framework/input/surface/touch_value.h"

namespace velmo::loom {
namespace {

/// Never destroyed: layers belong to a device that is gone when statics end.
ComponentList& KeepComponents() {
  static auto* const components = new ComponentList;
  return *components;
}

}  // namespace

UIComponent::UIComponent(std::u16string name) : name_(std::move(name)) {}
UIComponent::~UIComponent() = default;

FormBase* UIComponent::GetForm() {
  for (const Holder& holder : holders_) {
    if (FormBase* const form = holder.container->GetForm()) return form;
  }
  return nullptr;
}

UIComponent* UIComponent::GetParent() const {
  for (const Holder& holder : holders_) {
    if (auto* const parent = dynamic_cast<UIComponent*>(holder.container)) return parent;
  }
  return nullptr;
}

void UIComponent::SetPosition(float x, float y) {
  area_.x = x;
  area_.y = y;
  PositionChanged();
}

void UIComponent::SetSize(float width, float height) {
  area_.width = width;
  area_.height = height;
  SizeChanged();
}

void UIComponent::SetPosition(float x, float y, float width, float height) {
  SetPosition(x, y);
  SetSize(width, height);
}

void UIComponent::SetVisible(bool visible) {
  visible_ = visible;
  VisibleChanged();
}

std::shared_ptr<UIComponent> UIComponent::AddComponent(std::shared_ptr<UIComponent> component,
                                                       DisplayModes mode, int layer) {
  FormBase* const form = mode == DisplayModes::Float ? GetForm() : nullptr;
  if (form) return form->AddComponent(std::move(component), mode, layer);
  return IComponentContainer::AddComponent(std::move(component), mode, layer);
}

void UIComponent::InvokeAddComponent(IComponentContainer& container) {
  holders_.push_back({&container});
  OnAddComponent();
  offscreen_.ResetOffscreen();
}

void UIComponent::InvokeRemoveComponent(const IComponentContainer& container) {
  const auto alive = shared_from_this();
  // Who added a floating component removes it, though the screen holds it.
  auto held = std::ranges::find_if(holders_, [&](const Holder& holder) {
    return holder.holds && holder.container == &container;
  });
  if (held == holders_.end()) held = std::ranges::find_if(holders_, &Holder::holds);
  if (held != holders_.end()) held->holds = false;
  OnRemoveComponent();
  if (!IsHeld()) Dispose();
  offscreen_.ResetOffscreen();
}

void UIComponent::ForgetContainer(const IComponentContainer& container) {
  std::erase_if(holders_, [&](const Holder& holder) { return holder.container == &container; });
}

bool UIComponent::IsHeld() const {
  return std::ranges::any_of(holders_, &Holder::holds);
}

void UIComponent::Dispose() {
  const auto alive = shared_from_this();
  for (const Holder& holder : std::exchange(holders_, {})) holder.container->DropComponent(*this);
  if (!keep_ && !isDispose_) {
    while (!Components().empty()) Components().back()->Dispose();
    OnDispose();
    isDispose_ = true;
  }
  offscreen_.ResetOffscreen();
}

void UIComponent::SetKeep(bool keep) {
  if (keep && !keep_) KeepComponents().push_back(shared_from_this());
  keep_ = keep;
}

void UIComponent::RemoveKeepComponents() {
  ComponentList& components = KeepComponents();
  while (!components.empty()) {
    const std::shared_ptr<UIComponent> component = std::move(components.back());
    components.pop_back();
    component->keep_ = false;
    component->Dispose();
  }
}

bool UIComponent::DoTouchEvent(const TouchEvent& event) {
  return !Enable || OnTouchEvent(event);
}

TouchValue UIComponent::DoGetTouchValue(int type, int index) {
  return Enable || Current == this ? GetTouchValue(type, index) : TouchValue::Empty;
}

bool UIComponent::DoSetTouchValue(int type, const TouchValue& value) {
  return (Enable || Current == this) && SetTouchValue(type, value);
}

TouchValue UIComponent::GetTouchValue(int /*type*/, int /*index*/) {
  return TouchValue::Empty;
}

bool UIComponent::SetTouchValue(int /*type*/, const TouchValue& /*value*/) {
  return false;
}

}  // namespace velmo::loom
