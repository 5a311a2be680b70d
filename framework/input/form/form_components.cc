/*
 * Collects, updates and draws a form's components. Components in Float mode take no part in the
 * update and draw loops here; instead they join the search list of the other forms on the stack.
 * Drawing goes by layer, so a caller can paint one range of layers at a time.
 */
#include <algorithm>

#include "framework/input/component/ui_component.h"
#include "framework/input/form/form_base.h"
#include "framework/input/form/form_stack.h"

namespace velmo::loom {

ComponentList FormBase::Searched() const {
  ComponentList all = Components();
  const FormStack* forms = FormStack::GetInstance();
  for (int i = 0; forms && i < forms->GetFormsNum(); ++i) {
    const FormBase* form = forms->GetForm(i);
    if (form == this) continue;
    std::ranges::copy_if(form->Components(), std::back_inserter(all), [](const auto& component) {
      return component->DisplayMode == DisplayModes::Float;
    });
  }
  return all;
}

void FormBase::UpdateComponents() {
  // By index, and from the end: a component may take itself out while it is updated.
  for (size_t i = Components().size(); i-- > 0;) {
    // One update may take out several components, so the index is checked against the present size
    // again.
    if (i >= Components().size()) continue;
    const auto component = Components()[i];
    if (component->DisplayMode != DisplayModes::Float) component->Update();
  }
}

void FormBase::DrawComponents(Graphics& g) {
  DrawComponents(g, std::numeric_limits<int>::min(), std::numeric_limits<int>::max());
}

void FormBase::DrawComponents(Graphics& g, int beginLayer, int lastLayer) {
  for (size_t i = 0; i < Components().size(); ++i) {
    const auto component = Components()[i];
    // Both ends belong to the range: 0 to 2 draws layers 0, 1 and 2.
    const bool isInLayers = beginLayer <= component->Layer && component->Layer <= lastLayer;
    if (component->DisplayMode == DisplayModes::Form && isInLayers) component->Draw(g);
  }
}

}  // namespace velmo::loom
