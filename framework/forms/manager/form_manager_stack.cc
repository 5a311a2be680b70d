/*
 * Keeps the stack of forms, whose last element is the top one. Push puts a form in at once,
 * whereas Pop only marks one with MODE_FINISH and leaves its entry in the stack. A form that is
 * pushed again or moved is taken out first, so the stack holds it once at most. Place and the two
 * moves set drawall_ and call ShowSoftLabel on whichever form is then on top.
 */
#include <algorithm>

#include "framework/forms/library/dialog_form.h"
#include "framework/forms/library/trophy_management_form.h"
#include "framework/forms/manager/form_manager_base.h"
#include "javalib/exceptions.h"
#include "javalib/ui_thread.h"

namespace velmo::loom {

FormManagerBase::FormManagerBase() = default;

FormManagerBase::~FormManagerBase() {
  Withdraw();
}

bool FormManagerBase::Push(FormBase* position, std::shared_ptr<FormBase> form, bool before) {
  UiThread::Run([&] {
    if (!termination_) Place(position, std::move(form), before);
  });
  // True even when termination_ is set and the form was not placed.
  return true;
}

void FormManagerBase::Place(const FormBase* position, std::shared_ptr<FormBase> form, bool before) {
  // A form that is already in the stack keeps its mode and only changes its place.
  if (GetFormIndex(*form) == -1) {
    form->formProcMode_ = FormBase::MODE_INIT;
  } else {
    Remove(*form);
  }
  // Looked up after the removal, which shifts the indices above the form. If position is the form
  // itself, it is no longer found and the form goes to one end of the stack.
  const int anchor = position && position->IsAlive() ? GetFormIndex(*position) : -1;
  auto place = before ? formStack_.begin() : formStack_.end();
  // With the anchor at index 1, the form lands at 1 when before is set and at 2 otherwise.
  if (anchor != -1) place = formStack_.begin() + anchor + (before ? 0 : 1);
  form->formManager_ = this;
  formStack_.insert(place, std::move(form));
  drawall_ = true;
  formStack_.back()->ShowSoftLabel();
}

void FormManagerBase::Remove(const FormBase& form) {
  const auto place = std::ranges::find(formStack_, &form, &std::shared_ptr<FormBase>::get);
  if (place != formStack_.end()) formStack_.erase(place);
}

bool FormManagerBase::Pop(FormBase* form) {
  UiThread::Run([&] {
    if (formStack_.empty()) return;
    (form ? form : GetTopForm())->formProcMode_ = FormBase::MODE_FINISH;
    drawall_ = true;
    const auto next = std::find_if(formStack_.rbegin(), formStack_.rend(), [](const auto& below) {
      return below->formProcMode_ != FormBase::MODE_FINISH;
    });
    if (formStack_.size() < 2 || next == formStack_.rend()) return;
    (*next)->ShowSoftLabel();
    // It need not be painted before it takes events again.
    if ((*next)->formProcMode_ == FormBase::MODE_DRAW) {
      (*next)->formProcMode_ = FormBase::MODE_PREUPDATE;
    }
  });
  return true;
}

bool FormManagerBase::RemoveAllForms() {
  for (const auto& form : formStack_) {
    if (!dynamic_cast<DialogForm*>(form.get())) form->formProcMode_ = FormBase::MODE_FINISH;
  }
  return true;
}

void FormManagerBase::RemoveAllDialogs() {
  // Walks down from the top to the first main window; index 0 is never reached.
  for (int i = GetFormsNum() - 1; i > 0; --i) {
    FormBase* form = GetForm(i);
    if (form->CheckMainWindow()) return;
    form->Pop();
  }
}

void FormManagerBase::MoveToTop(FormBase& form) {
  // Keeps the form alive while it is out of the stack, which may hold the last other reference.
  const auto moved = form.shared_from_this();
  Remove(form);
  formStack_.push_back(moved);
  form.ShowSoftLabel();
  softlabel_ = false;
  drawall_ = true;
}

void FormManagerBase::MoveToDown(FormBase& form) {
  const auto moved = form.shared_from_this();
  Remove(form);
  formStack_.insert(formStack_.begin(), moved);
  formStack_.back()->ShowSoftLabel();
  softlabel_ = false;
  drawall_ = true;
}

int FormManagerBase::GetFormIndex(const FormBase& form) const {
  const auto place = std::ranges::find(formStack_, &form, &std::shared_ptr<FormBase>::get);
  return place == formStack_.end() ? -1 : static_cast<int>(place - formStack_.begin());
}

void FormManagerBase::StartDialog(int type, std::u16string_view title, std::u16string_view message,
                                  const std::optional<std::u16string>& commands,
                                  std::function<void(int result)> finished) {
  DialogForm::Start(type, title, message, commands, std::move(finished));
}

void FormManagerBase::OpenTrophyManagement() {
  Push(std::make_shared<TrophyManagementForm>());
}

}  // namespace velmo::loom
