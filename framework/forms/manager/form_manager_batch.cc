#include <algorithm>

#include "framework/forms/manager/form_manager_scopes.h"
#include "framework/platform/boxes/fep_panel.h"
#include "javalib/jsystem.h"

namespace velmo::loom {

/// False when the top form waits for something else than its update.
bool FormManagerBase::UpdateTopForm() {
  while (!formStack_.empty()) {
    const std::shared_ptr<FormBase> form = formStack_.back();
    if (form->formProcMode_ == FormBase::MODE_PREUPDATE) {
      DispatchTouchEvents();
      if (GetTopForm() != form.get() || !form->IsAlive()) continue;
      PreUpdate();
      form->formProcMode_ = FormBase::MODE_UPDATE;
    }
    if (form->formProcMode_ != FormBase::MODE_UPDATE) return false;
    if (!RunBatch(*form)) return true;
    ExecuteInitAndFinish();
  }
  return false;
}

/// One update, or several to catch up. True when the form finished in them.
bool FormManagerBase::RunBatch(FormBase& form) {
  const CurrentFormScope current(*this, form);
  struct Skipping {
    bool& flag;
    ~Skipping() { flag = false; }
  } const skipping{frameSkipped_};
  for (int left = CountUpdates(form); left > 0; --left) {
    const bool done = FepPanel::Current() || DoMethod(form, CallMethodType::Update, nullptr);
    if (form.formProcMode_ == FormBase::MODE_FINISH) return true;
    if (done && form.formProcMode_ == FormBase::MODE_UPDATE) {
      form.formProcMode_ = FormBase::MODE_DRAW;
    }
    if (GetTopForm() != &form) break;
    if (left > 1 && form.formProcMode_ == FormBase::MODE_DRAW) {
      form.formProcMode_ = FormBase::MODE_UPDATE;
    }
    frameSkipped_ = true;
  }
  return false;
}

int FormManagerBase::CountUpdates(const FormBase& form) {
  const int frames = GetTargetFps();
  if (frames <= 0) return 1;
  const bool goesOn = endUpdateForm_.lock().get() == &form;
  const bool hasOwnRate = form.updateFrameRate_ > 0;
  const int rate = hasOwnRate ? form.updateFrameRate_ : frames;
  int updates = 1;
  if (hasOwnRate) {
    // What does not fill a whole update is left for the next frame; no frame goes without one.
    frameRateBuf_ = rate + (goesOn ? frameRateBuf_ : 0);
    updates = std::max(1, frameRateBuf_ / frames);
    frameRateBuf_ %= frames;
  }
  const int64_t gap = JSystem::CurrentTimeMillis() - endUpdateTime_;
  if (goesOn && form.frameSkip_ && gap < 1000) {
    const auto elapsed = static_cast<float>(std::min<int64_t>(gap, 2000 / frames));
    const float period = 1000 / static_cast<float>(rate);
    updates = std::max(updates, static_cast<int>(elapsed / period + 0.1f));
  }
  return updates;
}

}  // namespace velmo::loom
