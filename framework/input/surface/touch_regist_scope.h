#pragma once

#include "framework/input/surface/surface_manager_base.h"

namespace velmo::loom {

/// While it lives, what is drawn registers no touch areas unless `allowed`.
class TouchRegistScope {
 public:
  explicit TouchRegistScope(bool allowed)
      : surface_(SurfaceManagerBase::CurrentSurface()),
        before_(surface_ && surface_->IsTouchRegistEnabled()) {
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
