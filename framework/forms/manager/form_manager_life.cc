/*
 * Moves forms through their life: ChangeCurrentForm rearranges the stack and marks forms, and
 * ExecuteInitAndFinish later calls the Finish and Init steps that the marks ask for. These run
 * directly or, after an async change, on a worker thread. There the bookkeeping on the stack goes
 * through UiThread::Run, while the forms' own steps stay on the worker. A failure on the worker is
 * stored and thrown by the next ExecuteInitAndFinish.
 */
#include <algorithm>

#include "framework/forms/manager/form_manager_scopes.h"
#include "framework/input/surface/action_replay.h"
#include "framework/input/surface/surface_manager_base.h"
#include "framework/online/velmo_base.h"
#include "framework/platform/plugin/velmo_plugin.h"
#include "framework/util/profiler.h"
#include "framework/util/reflection/class_name.h"
#include "javalib/jthread.h"
#include "javalib/ui_thread.h"

namespace velmo::loom {
namespace {

Profiler::Controller Sample(const FormBase& form, std::string_view step) {
  if (!Profiler::Enabled()) return Profiler::Controller(false);
  return Profiler::BeginSample(std::string(ClassName(typeid(form))).append(step));
}

/// No touch and no key press carries over into a changed stack.
void ForgetInput() {
  Canvas& canvas = Canvas::GetInstance();
  if (const SurfaceManagerBase* surfaces = canvas.GetSurfaceManager()) {
    for (const auto& surface : surfaces->GetSurfaceList()) {
      if (surface->IsGameSurface()) surface->ClearTouchComponent();
    }
  }
  canvas.ClearKeyBuffer();
}

}  // namespace

// Returns the form's own answer for Init, Update, Resume and Finish, and true for Draw and
// Suspend, which give none. Draw dereferences `g`, so it must not be null there; the other steps
// ignore it.
bool FormManagerBase::DoMethod(FormBase& form, CallMethodType method, Graphics* g) {
  switch (method) {
    case CallMethodType::Init:
      return form.Init();
    case CallMethodType::Update: {
      const auto sample = Sample(form, ".Update");
      return form.Update();
    }
    case CallMethodType::Draw: {
      const auto sample = Sample(form, ".Draw");
      form.Draw(*g);
      return true;
    }
    case CallMethodType::Resume:
      return form.Resume();
    case CallMethodType::Suspend:
      form.Suspend();
      return true;
    case CallMethodType::Finish:
      return form.Finish();
  }
  return true;
}

bool FormManagerBase::ChangeCurrentForm(std::shared_ptr<FormBase> form, bool async) {
  UiThread::Run([&] {
    if (termination_) return;
    // A replay begins once the program has started.
    if (ClassName(typeid(*form)).find("Boot") == std::string_view::npos) ActionReplay::Start(*form);
    asyncChange_ = async;
    // Has to be read before Remove, which takes the form off the stack.
    const bool wasThere = GetFormIndex(*form) != -1;
    Remove(*form);
    const bool moves = wasThere && GetCurrentForm() != form.get();
    // Remove came first so that the wanted form isn't marked along with the others.
    // RunInitAndFinish calls Finish on the marked ones later.
    for (const auto& old : formStack_) old->formProcMode_ = FormBase::MODE_FINISH;
    if (moves) {
      formStack_.push_back(form);
      form->ShowSoftLabel();
    } else {
      Push(form);
    }
    RestorePlayingState(form);
  });
  return true;
}

// The first time a form comes up, the service's current state is stored for it; when the form
// comes back, that state is set again. The keys are weak, so entries of destroyed forms are
// dropped first.
void FormManagerBase::RestorePlayingState(const std::shared_ptr<FormBase>& form) {
  VelmoBase& service = VelmoBase::GetInstance();
  std::erase_if(formIsGame_, [](const auto& entry) { return entry.first.expired(); });
  const auto known = std::ranges::find_if(
      formIsGame_, [&](const auto& entry) { return entry.first.lock() == form; });
  if (known == formIsGame_.end()) {
    formIsGame_.emplace_back(form, service.IsGamePlaying());
  } else {
    service.SetGameState(known->second);
  }
}

bool FormManagerBase::CheckInitOrFinish() const {
  return std::ranges::any_of(formStack_, [](const auto& form) { return !form->IsAlive(); });
}

/// Finishes what was popped and initialises what was pushed.
void FormManagerBase::ExecuteInitAndFinish() {
  if (asyncThread_) return;
  // The field is emptied before the throw, so one failure is reported once and doesn't block later
  // changes.
  if (asyncException_) std::rethrow_exception(std::exchange(asyncException_, nullptr));
  if (std::exchange(asyncChange_, false)) {
    StartAsyncChange();
  } else {
    RunInitAndFinish();
  }
}

void FormManagerBase::StartAsyncChange() {
  // Zero lets the first loading frame set the start time, so the wait until then isn't counted.
  asyncBeginTime_ = 0;
  asyncThread_ = std::make_shared<JThread>([this] {
    std::exception_ptr failure;
    try {
      RunInitAndFinish();
    } catch (const std::exception&) {
      failure = std::current_exception();
    }
    UiThread::Run([&] {
      asyncException_ = failure;
      asyncThread_ = nullptr;
      // Meanwhile the labels were those of the loading screen.
      if (!formStack_.empty()) formStack_.back()->ShowSoftLabel();
    });
  });
  asyncThread_->Start();
}

void FormManagerBase::StopAsyncThread() {
  if (const auto worker = std::exchange(asyncThread_, nullptr)) worker->Interrupt();
}

bool FormManagerBase::IsFormChanging() const {
  return asyncThread_ || asyncChange_;
}

/// May run on a worker, so that only the forms' own steps run there.
void FormManagerBase::RunInitAndFinish() {
  const auto count = [this] { return UiThread::Run([this] { return GetFormsNum(); }); };
  // Finishing goes from the top down, so a removal shifts only forms already handled: with three
  // forms, removing 2 leaves 0 and 1 in place. Init goes upward and counts anew on each pass,
  // which also reaches forms pushed on top meanwhile.
  for (int i = count() - 1; i >= 0; --i) RunLifeStep(i, FormBase::MODE_FINISH);
  for (int i = 0; i < count(); ++i) RunLifeStep(i, FormBase::MODE_INIT);
}

/// Calls the step that leads the form at `index` out of `mode`, if it stands there. One that
/// refuses is asked again next time.
void FormManagerBase::RunLifeStep(int index, FormBase::ProcessMode mode) {
  const bool starts = mode == FormBase::MODE_INIT;
  const std::shared_ptr<FormBase> form = UiThread::Run([&]() -> std::shared_ptr<FormBase> {
    if (index >= GetFormsNum()) return nullptr;
    const auto& candidate = formStack_[static_cast<size_t>(index)];
    return candidate->formProcMode_ == mode ? candidate : nullptr;
  });
  if (!form) return;
  bool done = false;
  {
    const CurrentFormScope current(*this, *form);
    done = DoMethod(*form, starts ? CallMethodType::Init : CallMethodType::Finish, nullptr);
  }
  // The mode is compared again because the step itself may have changed it. A form whose Init
  // calls ChangeCurrentForm for another one is in MODE_FINISH by now, and setting MODE_PREUPDATE
  // would lose that.
  UiThread::Run([&] {
    if (!done) {
      WarnOnce(*form, starts ? u" の Init() で false が返されました。"
                             : u" の Finish() で false が返されました。");
    } else if (form->formProcMode_ == mode && starts) {
      form->formProcMode_ = FormBase::MODE_PREUPDATE;
    } else if (form->formProcMode_ == mode) {
      Remove(*form);
    }
    ForgetInput();
  });
}

void FormManagerBase::WarnOnce(const FormBase& form, std::u16string_view message) {
  // While warning_ is set, further refusals stay silent; a form that refuses on every frame would
  // otherwise fill the screen with messages.
  if (std::exchange(warning_, true)) return;
  VelmoPlugin::ShowToast(form.ToString().append(message), 0);
}

}  // namespace velmo::loom
