/*
 * Runs the update step of the forms. Execute repeats RunPass until a pass reports that the step is
 * over, and calls DoReservedSave after each pass, even one that throws. A full pass begins the
 * step, resumes the top form, handles pending inits and finishes, and then updates the online
 * service and the top form; slow motion and pause stop short of these updates but still take
 * input. EndStep releases the save recorder and the threads that wait in WaitLateUpdate.
 */
#include "framework/forms/manager/form_manager_scopes.h"
#include "framework/forms/manager/save_recorder_base.h"
#include "framework/online/device/notify_manager.h"
#include "framework/online/velmo_base.h"
#include "framework/platform/boxes/fep_panel.h"
#include "framework/resources/sound/sound_player.h"
#include "framework/settings/config.h"
#include "framework/settings/run_state.h"
#include "javalib/jsystem.h"
#include "javalib/jthread.h"
#include "javalib/ui_thread.h"

namespace velmo::loom {
namespace {

constexpr int kSlowSteps = 20;  // steps to an update in slow motion

bool IsApplicationVisible() {
  const RunState* app = RunState::GetRunState();
  return !app || app->Visibe();
}

SurfaceManagerBase* Surfaces() {
  return Canvas::GetInstance().GetSurfaceManager();
}

}  // namespace

bool FormManagerBase::Execute() {
  for (bool ends = false; !ends;) {
    try {
      ends = RunPass();
    } catch (const std::exception&) {
      VelmoBase::GetInstance().DoReservedSave();
      throw;
    }
    VelmoBase::GetInstance().DoReservedSave();
  }
  endUpdateTime_ = JSystem::CurrentTimeMillis();
  // Stays empty when the top form is not alive or updates are slowed by the debug key.
  endUpdateForm_.reset();
  const bool slowed =
      Config::DEBUG_SLOW && Canvas::GetInstance().CheckKeyState(Canvas::KEY_ASTERISK);
  if (!formStack_.empty() && formStack_.back()->IsAlive() && !slowed) {
    endUpdateForm_ = formStack_.back();
  }
  return true;
}

/// Updates the top form, or ends the step when it waits to be painted. False when another pass has
/// to follow.
bool FormManagerBase::RunPass() {
  if (formStack_.empty() || EndIfTerminating()) return true;
  if (!IsApplicationVisible()) {
    Deactivate();
    SoundPlayer::GetInstance().Suspend();
    return true;
  }
  BeginStep();
  ResumeTopForm();
  ExecuteInitAndFinish();
  if (EndIfTerminating() || AskForTermination()) return true;
  ExecuteInitAndFinish();

  // With kSlowSteps at 20, counts 1 to 19 end here and count 20 goes on to a real update.
  if (slow_ && ++slowCount_ % kSlowSteps != 0) {
    Canvas::GetInstance().DecideKeyState();
    DispatchTouchEvents();
    return EndStep();
  }
  if (pause_ || asyncThread_) {
    PreUpdate();
    DispatchTouchEvents();
    return EndStep();
  }
  // False makes Execute run another pass, so that a new top form is resumed and initialised before
  // it is updated. serviceUpdate_ stays set until EndStep, which keeps the service from running
  // twice in a step.
  if (!UpdateService()) return false;
  if (!AreUpdatesHeld() && UpdateTopForm()) return false;
  // FrameAdvance lifted the pause for one update. After a repeated pass the flag is still set, so
  // the pause returns only when the step is complete.
  if (std::exchange(frameAdvance_, false)) SetPause(true);
  return EndStep();
}

void FormManagerBase::BeginStep() {
  SoundPlayer::GetInstance().Resume();
  SurfaceManagerBase* surfaces = Surfaces();
  // The flag is touched only once there is a surface manager, so the layout is not missed if that
  // comes late.
  if (surfaces && !std::exchange(surfaceInitialized_, true)) surfaces->DoAdjustSurfaceLayout();
  if (NotifyManager* notifications = NotifyManager::GetInstance()) notifications->UpdateValues();
  updateLock_.WaitUntilFree();
  const int64_t now = JSystem::CurrentTimeMillis();
  // Differs from the start of the pass before: a second pass in millisecond 5000 gets 5001.
  updateStartTime_ = now == updateStartTime_ ? now + 1 : now;
  if (SaveRecorderBase* recorder = SaveRecorderBase::GetInstance()) recorder->Lock();
}

bool FormManagerBase::EndStep() {
  if (SaveRecorderBase* recorder = SaveRecorderBase::GetInstance()) recorder->Unlock(true);
  waitLateUpdate_ = false;
  OnUpdated();
  serviceUpdate_ = false;
  EndIfTerminating();
  return true;
}

bool FormManagerBase::EndIfTerminating() {
  const RunState* app = RunState::GetRunState();
  if (!app || !app->IsTermination()) return false;
  StopAsyncThread();
  formStack_.clear();
  return true;
}

void FormManagerBase::ResumeTopForm() {
  if (!resume_ || formStack_.empty()) return;
  // A copy of the pointer, so the form survives if Resume takes it off the stack.
  const auto top = formStack_.back();
  const CurrentFormScope current(*this, *top);
  if (top->IsAlive() && DoMethod(*top, CallMethodType::Resume, nullptr)) {
    // Until Resume returns true, resume_ stays set and the next pass tries again.
    resume_ = false;
  } else {
    WarnOnce(*top, u" の Resume() で false が返されました。");
  }
}

/// The online service's share of the frame; false when it changed the top form.
bool FormManagerBase::UpdateService() {
  if (std::exchange(serviceUpdate_, true)) return true;
  const FormBase* top = GetTopForm();
  VelmoBase::GetInstance().Update();
  return top == GetTopForm();
}

bool FormManagerBase::AreUpdatesHeld() {
  if (const auto panel = FepPanel::Current()) {
    if (panel->Update()) ExecuteInitAndFinish();
    if (Config::GUI_INPUTPANEL) {
      PreUpdate();
      return true;
    }
  }
  return !formStack_.empty() && ProcWait();
}

bool FormManagerBase::ProcWait() {
  // A wait of 3 holds two steps; in the third the count reaches 0 and updates go on at once,
  // unless OnWaitFinished has set a new wait.
  if (wait_ > 0 && --wait_ == 0) {
    OnWaitFinished();
    ExecuteInitAndFinish();
  }
  return wait_ > 0;
}

void FormManagerBase::SetWait(int frame) {
  wait_ = frame;
  FormBase* form = GetCurrentForm();
  waitForm_ = form ? form->weak_from_this() : std::weak_ptr<FormBase>();
}

void FormManagerBase::DispatchTouchEvents() {
  SurfaceManagerBase* surfaces = Surfaces();
  if (!surfaces) return;
  surfaces->DoEvents();
  if (CheckInitOrFinish()) ExecuteInitAndFinish();
}

void FormManagerBase::PreUpdate() {
  Canvas::GetInstance().DecideKeyState();
}

void FormManagerBase::SetPause(bool b) {
  pause_ = b;
  if (b) Deactivate();
}

void FormManagerBase::FrameAdvance() {
  if (!pause_) return;
  frameAdvance_ = true;
  pause_ = false;
}

void FormManagerBase::SetSlow(bool b) {
  if (b && !Config::DEBUG) return;
  slowCount_ = 0;
  slow_ = b;
}

// Worker threads poll each millisecond until EndStep clears the flag. False means that
// RunState::IsWaiting cut the wait short.
bool FormManagerBase::WaitLateUpdate() {
  if (UiThread::IsCurrent()) return true;
  waitLateUpdate_ = true;
  while (waitLateUpdate_) {
    if (RunState::IsWaiting()) {
      waitLateUpdate_ = false;
      return false;
    }
    JThread::Sleep(1);
  }
  return true;
}

}  // namespace velmo::loom
