#pragma once

#include "framework/forms/manager/form_manager_base.h"
#include "framework/input/surface/touch_regist_scope.h"

// What the source files of `FormManagerBase` share.
namespace velmo::loom {

/// Marks the form whose code runs.
class FormManagerBase::CurrentFormScope {
 public:
  CurrentFormScope(FormManagerBase& forms, FormBase& form)
      : forms_(forms), before_(forms.currentForm_.exchange(&form)) {}
  ~CurrentFormScope() { forms_.currentForm_ = before_; }
  CurrentFormScope(const CurrentFormScope&) = delete;
  CurrentFormScope& operator=(const CurrentFormScope&) = delete;

 private:
  FormManagerBase& forms_;
  FormBase* const before_;
};

}  // namespace velmo::loom
