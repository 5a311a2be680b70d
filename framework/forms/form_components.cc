/*
 * Holds the components of a form in the order they were added and runs them from there. The update
 * goes from the end of the list to its start, the drawing from the start to the end, so that later
 * ones come out on top. Both pass over components of mode Float; `Searched` adds those of the
 * other forms to this form's own.
 */
#include <algorithm>

#include "framework/forms/form_base.h"
#include "framework/forms/form_manager_base.h"
#include "framework/graphics/component/ui_component.h"

namespace velmo::loom {

std::shared_ptr<UIComponent> FormBase::AddComponent(std::shared_ptr<UIComponent> component,
                                                    DisplayModes mode, int layer) {
  component->DisplayMode = mode;
  component->Layer = layer;
  components_.push_back(component);
  component->SetForm(this);
  // Mode, layer, place in the list and form are set before this hook runs, so that the component
  // finds them in place.
  component->InvokeAddComponent();
  return component;
}

std::shared_ptr<UIComponent> FormBase::AddComponent(std::shared_ptr<UIComponent> component) {
  // Read before the move, since the call may empty `component` before its other arguments are
  // evaluated.
  const DisplayModes mode = component->DefaultDisplayMode;
  const int layer = component->DefaultLayer;
  return AddComponent(std::move(component), mode, layer);
}

void FormBase::RemoveComponent(UIComponent& component) {
  const auto kept = component.shared_from_this();  // its place here may be its last
  component.InvokeRemoveComponent();
}

void FormBase::DropComponent(const UIComponent& component) {
  std::erase_if(components_, [&](const auto& held) { return held.get() == &component; });
}

ComponentList FormBase::Searched() const {
  ComponentList all = components_;
  const FormManagerBase* forms = FormManagerBase::GetInstance();
  for (int i = 0; forms && i < forms->GetFormsNum(); ++i) {
    const FormBase* form = forms->GetForm(i);
    if (form == this) continue;
    std::ranges::copy_if(form->components_, std::back_inserter(all), [](const auto& component) {
      return component->DisplayMode == DisplayModes::Float;
    });
  }
  return all;
}

void FormBase::UpdateComponents() {
  // By index, and from the end: a component may take itself out while it is updated.
  for (size_t i = components_.size(); i-- > 0;) {
    // An update may take out several: if index 4 of 5 removes three, 3 is past the two left and is
    // skipped.
    if (i >= components_.size()) continue;
    const auto component = components_[i];
    if (component->DisplayMode != DisplayModes::Float) component->Update();
  }
}

void FormBase::DrawComponents(Graphics& g) {
  DrawComponents(g, std::numeric_limits<int>::min(), std::numeric_limits<int>::max());
}

void FormBase::DrawComponents(Graphics& g, int beginLayer, int lastLayer) {
  for (size_t i = 0; i < components_.size(); ++i) {
    const auto component = components_[i];
    const bool isInLayers = beginLayer <= component->Layer && component->Layer <= lastLayer;
    if (component->DisplayMode == DisplayModes::Form && isInLayers) component->Draw(g);
  }
}

}  // namespace velmo::loom
