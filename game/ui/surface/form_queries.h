#pragma once

#include "framework/forms/manager/form_manager_base.h"
#include "game/state/screen_stack.h"
#include "game/util/framework.h"

namespace game {

// What the surfaces ask about the stack of screens. There may be none yet.

inline FormBase* TopForm() {
  const FormManagerBase* forms = FormManagerBase::GetInstance();
  return forms ? forms->GetTopForm() : nullptr;
}

inline FormBase* BottomForm() {
  const FormManagerBase* forms = FormManagerBase::GetInstance();
  return forms ? forms->GetDownForm() : nullptr;
}

/// The one that is being drawn or updated.
inline FormBase* CurrentForm() {
  const FormManagerBase* forms = FormManagerBase::GetInstance();
  return forms ? forms->GetCurrentForm() : nullptr;
}

/// `id` is a `ScreenStack::FORMID_`.
inline bool HasId(const FormBase* form, int id) {
  return form && form->GetId() == id;
}

}  // namespace game
