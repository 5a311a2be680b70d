#include "framework/input/component/component_container.h"

#include <algorithm>

#include "framework/input/component/ui_component.h"
#include "javalib/exceptions.h"

namespace velmo::loom {
namespace {

template <typename Fits>
std::shared_ptr<UIComponent> FindFirst(const ComponentList& components, Fits fits) {
  const auto found = std::ranges::find_if(components, fits);
  return found == components.end() ? nullptr : *found;
}

auto IsOf(const std::type_info& type) {
  return [&type](const std::shared_ptr<UIComponent>& component) {
    const UIComponent& object = *component;
    return typeid(object) == type;
  };
}

}  // namespace

IComponentContainer::~IComponentContainer() {
  for (const auto& component : components_) component->ForgetContainer(*this);
}

std::shared_ptr<UIComponent> IComponentContainer::AddComponent(
    std::shared_ptr<UIComponent> component, DisplayModes mode, int layer) {
  if (!component) throw ArgumentNullException(u"component");
  component->DisplayMode = mode;
  component->Layer = layer;
  components_.push_back(component);
  component->InvokeAddComponent(*this);
  return component;
}

std::shared_ptr<UIComponent> IComponentContainer::AddComponent(
    std::shared_ptr<UIComponent> component) {
  if (!component) throw ArgumentNullException(u"component");
  const DisplayModes mode = component->DefaultDisplayMode;
  const int layer = component->DefaultLayer;
  return AddComponent(std::move(component), mode, layer);
}

void IComponentContainer::RemoveComponent(UIComponent& component) {
  component.InvokeRemoveComponent(*this);
}

void IComponentContainer::DropComponent(const UIComponent& component) {
  std::erase_if(components_, [&](const auto& held) { return held.get() == &component; });
}

std::shared_ptr<UIComponent> IComponentContainer::GetComponent(std::u16string_view name) const {
  return FindFirst(Searched(), [&](const auto& held) { return held->GetName() == name; });
}

std::shared_ptr<UIComponent> IComponentContainer::GetComponent(const std::type_info& type) const {
  return FindFirst(Searched(), IsOf(type));
}

std::shared_ptr<UIComponent> IComponentContainer::GetComponent(const std::type_info& type,
                                                               std::u16string_view name) const {
  return FindFirst(GetComponents(type), [&](const auto& held) { return held->GetName() == name; });
}

ComponentList IComponentContainer::GetComponents(const std::type_info& type) const {
  ComponentList all = Searched();
  std::erase_if(all, std::not_fn(IsOf(type)));
  return all;
}

}  // namespace velmo::loom
