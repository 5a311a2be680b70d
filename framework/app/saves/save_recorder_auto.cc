/*
 * Makes an automatic save on a worker thread while the game goes on. StartAutoSave notes the
 * living forms and starts RunAutoSave, which repeats AutoSaveOnce until EndAutoSave lets it stop;
 * a request that comes meanwhile sets asRedo_ instead of starting a second thread. SaveDataMaker
 * packs the data and reaches the recorder and the form manager through RunningGame. asLock_ guards
 * the form list and asRunning_.
 */
#include <algorithm>

#include "framework/app/application.h"
#include "framework/app/saves/save_data_maker.h"
#include "framework/app/saves/save_recorder.h"
#include "framework/forms/manager/form_manager_base.h"
#include "framework/platform/plugin/velmo_plugin.h"
#include "framework/util/log.h"
#include "javalib/exceptions.h"
#include "javalib/jsystem.h"
#include "javalib/jthread.h"
#include "javalib/numbers.h"
#include "javalib/ui_thread.h"

namespace velmo::loom {
namespace {

constexpr int64_t kFormPollMillis = 100;

FormManagerBase& Forms() {
  FormManagerBase* forms = FormManagerBase::GetInstance();
  if (forms == nullptr) throw InvalidOperationException(u"An automatic save needs screens.");
  return *forms;
}

std::u16string Text(int64_t number) {
  return JLong::ToString(number);
}

// DataIds and DataMis run in parallel: ids 3, 5, 8 with marks 0, 1, 2 give "miss : 5,8". The miss
// line is left out when every mark is 0.
void Report(const SaveDataMaker::AutoSaveLogData& log, int64_t packTime, int64_t totalTime) {
  std::u16string text = u"try : " + Text(log.TryCount) + u"\npack : " + Text(packTime) +
                        u" ms\ntotal : " + Text(totalTime) + u" ms";
  std::u16string missed;
  for (size_t i = 0; i < log.DataIds.size(); ++i) {
    if (log.DataMis[i] != 0) missed += (missed.empty() ? u"" : u",") + Text(log.DataIds[i]);
  }
  if (!missed.empty()) text += u"\nmiss : " + missed;
  if (log.LockTotalTime > 0) {
    text += u"\nlock : " + Text(log.LockTime) + u" / " + Text(log.LockTotalTime) + u" ms";
  }
  VelmoPlugin::ShowToast(text, 0);
}

}  // namespace

struct SaveRecorder::RunningGame : SaveDataMaker::Game {
  explicit RunningGame(SaveRecorder& recorder) : recorder(recorder) {}
  bool IsBreak() override { return recorder.IsBreak(); }
  bool WaitForUpdate() override {
    // The break test comes last, since a cancel may arrive during the two waits before it.
    return Forms().WaitLateUpdate() && recorder.WaitForSaveForm() && !IsBreak();
  }
  int64_t UpdateStamp() override { return Forms().GetUpdateStartTime(); }
  void HoldUpdates() override { Forms().LockUpdate(); }
  int64_t ReleaseUpdates() override { return Forms().UnlockUpdate(); }
  SaveRecorder& recorder;
};

void SaveRecorder::StartAutoSave(PropertyBase& property, Methods methods, bool log) {
  std::vector<const FormBase*> forms = UiThread::Run([] {
    std::vector<const FormBase*> living;
    for (int i = 0; i < Forms().GetFormsNum(); ++i) {
      const FormBase* form = Forms().GetForm(i);
      if (form->IsAlive()) living.push_back(form);
    }
    return living;
  });
  // Taken only after the UI thread has answered. Held during that wait, it would deadlock with a
  // UI thread that is itself waiting for this lock.
  const std::lock_guard guard(asLock_);
  asForms_ = std::move(forms);
  // The running save keeps its own property, methods and log flag; the new request replaces just
  // the forms.
  if (asRunning_) {
    asRedo_ = true;
    return;
  }
  // Only the address is kept, so the property has to live until the save has ended.
  asProperty_ = &property;
  asMethods_ = std::move(methods);
  asLog_ = log;
  asRedo_ = false;
  asRunning_ = true;
  JThread([this] { RunAutoSave(); }).Start();
}

void SaveRecorder::CancelAutoSave() {
  // Stays set until the worker has ended, so that neither WaitForSaveForm nor a pending asRedo_
  // keeps it going.
  asCancel_ = true;
  IApplication::Wait(
      [this] {
        const std::lock_guard guard(asLock_);
        return !asRunning_;
      },
      1, 0);
  asCancel_ = false;
}

bool SaveRecorder::IsAutoSaving() {
  {
    const std::lock_guard guard(asLock_);
    if (!asRunning_) return false;
  }
  return asCheckSaveForm_ && IsOnSaveForm();
}

void SaveRecorder::RunAutoSave() {
  try {
    while (!AutoSaveOnce()) {
    }
  } catch (const std::exception& e) {
    // Without this asRunning_ would stay true, and CancelAutoSave would go on waiting for a thread
    // that is gone.
    EndAutoSave(false);
    Log::Info(e);
    if (asLog_) VelmoPlugin::ShowToast(Describe(e), 0);
  } catch (...) {
    EndAutoSave(false);  // the program ends
    throw;
  }
}

/// False when it has to start over.
bool SaveRecorder::AutoSaveOnce() {
  asCheckSaveForm_ = true;
  asRedo_ = false;
  const int64_t begin = JSystem::CurrentTimeMillis();
  PreSaveGame();
  if (asMethods_.preSave) asMethods_.preSave();
  // A request made during the preparation needs no second round, since packing has not begun yet.
  asRedo_ = false;
  if (asCancel_) return EndAutoSave(false);

  RunningGame game(*this);
  SaveDataMaker maker(*asProperty_, asMethods_, game);
  const int64_t packBegin = JSystem::CurrentTimeMillis();
  const std::optional<Property> save = maker.Run();
  const int64_t packTime = JSystem::CurrentTimeMillis() - packBegin;
  // Without a result, after a break or away from the noted forms, the data never reaches postSave.
  if (!save || IsBreak() || !IsOnSaveForm()) return EndAutoSave(true);

  // From here on IsAutoSaving answers false, although the thread still has postSave and
  // PostSaveGame to run.
  asCheckSaveForm_ = false;
  if (asMethods_.postSave) asMethods_.postSave(save->ToByteArray());
  PostSaveGame();
  if (!IsBreak() && asLog_) Report(maker.Log(), packTime, JSystem::CurrentTimeMillis() - begin);
  return EndAutoSave(true);
}

/// False, and the save goes on, when somebody has asked for another one meanwhile.
bool SaveRecorder::EndAutoSave(bool unlessAskedAgain) {
  // The test of asRedo_ and the end of asRunning_ share one lock. A request either is seen here or
  // finds asRunning_ false and starts a new thread.
  const std::lock_guard guard(asLock_);
  if (unlessAskedAgain && asRedo_ && !asCancel_) return false;
  asRunning_ = false;
  return true;
}

/// False when the save is to end. The screens that it began on may come back.
bool SaveRecorder::WaitForSaveForm() {
  while (!asCancel_) {
    if (IsOnSaveForm()) return true;
    // Tested only when the top form is not one of the noted ones, so a single noted form still
    // passes.
    if (UiThread::Run([] { return Forms().GetFormsNum(); }) < 2) {
      throw Exception(u"serialize failure (changed form)");
    }
    JThread::Sleep(kFormPollMillis);
  }
  return false;
}

bool SaveRecorder::IsOnSaveForm() {
  const FormBase* top = UiThread::Run([] { return Forms().GetTopForm(); });
  const std::lock_guard guard(asLock_);
  // Addresses are compared and not followed, so forms that have closed since may stay in the list.
  return std::ranges::find(asForms_, top) != asForms_.end();
}

}  // namespace velmo::loom
