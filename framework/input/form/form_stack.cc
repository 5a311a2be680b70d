/*
 * Answers questions about the forms on the stack. An index out of range throws, while an empty
 * stack just has no main window on top.
 */
#include "framework/input/form/form_stack.h"

#include "javalib/exceptions.h"

namespace velmo::loom {

FormBase* FormStack::GetForm(int index) const {
  if (index < 0 || index >= GetFormsNum()) {
    throw OutOfRangeException(u"There is no such screen on the stack.");
  }
  return formStack_[static_cast<size_t>(index)].get();
}

bool FormStack::IsMainWindowOnTop() const {
  FormBase* const top = GetTopForm();
  return top && top->CheckMainWindow();
}

}  // namespace velmo::loom
