#include "game/state/screen_stack.h"

#include "framework/forms/manager/form_manager_base.h"
#include "game/state/screens.h"
#include "javalib/exceptions.h"

namespace game {
namespace {

FormManagerBase& Forms() {
  FormManagerBase* forms = FormManagerBase::GetInstance();
  if (!forms) throw InvalidOperationException(u"There is no stack of screens yet.");
  return *forms;
}

template <typename Chosen>
void PopSubForms(Chosen chosen) {
  for (int index = Forms().GetFormsNum() - 1; index >= 0; --index) {
    FormBase* form = Forms().GetForm(index);
    if (form && form->GetId() == ScreenStack::FORMID_SUB && chosen(*form)) Forms().Pop(form);
  }
}

}  // namespace

bool ScreenStack::Push(std::shared_ptr<FormBase> form) {
  return Forms().Push(Forms().GetCurrentForm(), std::move(form));
}

bool ScreenStack::IsTopForm(const FormBase* form) {
  return Forms().GetTopForm() == form;
}

bool ScreenStack::RemoveAllMenuForms() {
  PopSubForms([](const FormBase& form) { return Screens::Get().IsMenu(form); });
  return true;
}

bool ScreenStack::RemoveAllSubForms() {
  PopSubForms([](const FormBase&) { return true; });
  return true;
}

}  // namespace game
