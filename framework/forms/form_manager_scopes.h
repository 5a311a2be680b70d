#pragma once

#include "framework/forms/form_manager_base.h"
#include "framework/input/surface/surface_manager_base.h"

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

/// While it lives, what is drawn registers no touch areas unless `allowed`.
class FormManagerBase::TouchRegistScope {
 public:
  explicit TouchRegistScope(bool allowed)
      : surface_(SurfaceManagerBase::CurrentSurface()),
        before_(surface_ && surface_->registTouch()) {
    if (surface_ && !allowed) surface_->SetTouchRegistEnable(false);
  }
  ~TouchRegistScope() {
    if (surface_) surface_->SetTouchRegistEnable(before_);
  }
  TouchRegistScope(const TouchRegistScope&) = delete;
  TouchRegistScope& operator=(const TouchRegistScope&) = delete;

 private:
  SurfaceBase* const surface_;
  const bool before_;
};

}  // namespace velmo::loom
