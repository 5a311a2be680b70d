/*
 * Takes the application through focus changes, pauses, errors and its end. Pausing and resuming
 * mirror each other: notifications, the background flag, the application event, the screens and
 * then the game's own hook. Ending has two stages: Terminate removes the screens and closes the
 * services, and TerminateCheck then requests the quit, at once or after a short countdown.
 * Quitting does the last work, such as storing a replay and the preferences. Failures join this
 * path through Error, whose dialog leads to Terminate, or through BootError.
 */
#include <algorithm>

#include "framework/app/application.h"
#include "framework/app/xbox_manager.h"
#include "framework/forms/library/gameover_form.h"
#include "framework/forms/manager/form_manager_base.h"
#include "framework/input/canvas/canvas.h"
#include "framework/input/surface/action_replay.h"
#include "framework/io/files/player_prefs.h"
#include "framework/online/device/analytics_tracker.h"
#include "framework/online/device/notify_manager.h"
#include "framework/online/device/velmo_account.h"
#include "framework/online/velmo_base.h"
#include "framework/platform/boxes/dialog.h"
#include "framework/platform/plugin/velmo_plugin.h"
#include "framework/platform/time/clock_time.h"
#include "framework/resources/sound/sound_player.h"
#include "framework/settings/config.h"
#include "framework/util/exceptions.h"
#include "framework/util/how_to_mend_files.h"
#include "framework/util/log.h"
#include "host/base/log.h"
#include "host/base/text.h"
#include "host/files/files.h"
#include "host/program/program.h"
#include "host/system/system.h"
#include "javalib/jthread.h"

namespace velmo::loom {
namespace {

constexpr int kFramesForBrowser = 3;     // a browser that just opened must see the program alive
constexpr int64_t kWorkersEndIn = 5000;  // milliseconds

/// Tells every screen, the top one first. One that fails must not keep it from the others.
void TellScreens(FormManagerBase* forms, FormManagerBase::CallMethodType what) {
  if (!forms) return;
  for (int i = forms->GetFormsNum() - 1; i >= 0; --i) {
    try {
      if (FormBase* form = forms->GetForm(i)) forms->DoMethod(*form, what, nullptr);
    } catch (const std::exception& failure) {
      Log::Info(u"A screen failed as the application went or came", failure);
    }
  }
}

/// Whatever fails while the program ends, no worker may outlive what it uses.
struct EndOfWorkers {
  // Quitting declares its EndOfWorkers first, so this runs after all its other steps, and also
  // when one of them throws. The switch has to be set before the wait, or workers that look at it
  // would have no reason to stop. Those still busy after 5000 ms are only logged.
  ~EndOfWorkers() {
    AbortSwitch::Set();
    if (!JThread::WaitForAll(kWorkersEndIn)) {
      host::WriteLog("Workers still run as the program ends.");
    }
  }
};

/// A recording covers one run.
void FinishReplay() {
  if (ActionReplay::Mode() == ActionReplay::Modes::Record) {
    const std::string file = ActionReplay::Folder() + "/default.bin";
    host::CreateFolder(ActionReplay::Folder(), host::System::DataFolder());
    host::WriteFile(file, ActionReplay::Save());
    host::WriteLog(u"リプレイが記録されました。 " + host::ToUtf16(file));
  }
  // Removed whether or not a recording was made, and before Quitting calls PlayerPrefs::Save, so
  // that the removal is part of what gets stored.
  PlayerPrefs::DeleteKey(u"DEVCMD_REPLAY_RECORD");
  ActionReplay::Restore();
}

}  // namespace

void IApplication::FocusChanged(bool focused) {
  // Focus changes that come before the start is complete are dropped. StartStep makes up for this
  // by calling FocusChanged(true) itself once started_ is set.
  if (!started_ || bootError_) return;
  isFocus_ = focused;
  if (focused) {
    OnRestart();
    visible_ = true;
    return;
  }
  visible_ = false;
  Deactivate();
  OnStop();
  SoundPlayer::GetInstance().Suspend();
}

void IApplication::PauseChanged(bool paused) {
  if (!started_ || bootError_) return;
  NotifyManager* notifications = NotifyManager::GetInstance();
  if (paused) {
    if (notifications) notifications->DoNotify();
    VelmoPlugin::SetNotificationBackground(true);
    FormManagerBase::ProcessEvent(AppEventType::Hidden);
    TellScreens(GetFormManager(), FormManagerBase::CallMethodType::Suspend);
    Deactivate();
    OnSuspend();
    return;
  }
  if (notifications) notifications->DoCancel();
  VelmoPlugin::SetNotificationBackground(false);
  FormManagerBase::ProcessEvent(AppEventType::Resume);
  AnalyticsTracker::DispatchPageView();
  TellScreens(GetFormManager(), FormManagerBase::CallMethodType::Resume);
  if (VelmoAccount::IsOpendLoginPage) VelmoAccount::Resume();
  OnResume();
  // Requests may have queued up during the pause. The call returns without a thread when offline,
  // not logged in, or when nothing is queued.
  StartAsyncConnectThread();
  ClockTime::UpdateServerTime();
}

/// No game is saved at the end, so the player is asked; who closes again means it.
bool IApplication::CloseRequested() {
  FormManagerBase* forms = GetFormManager();
  // Without a form manager nothing could show the question, so the close is granted, as it is
  // before the start and after a boot error.
  if (!started_ || bootError_ || !forms || forms->IsAskingForTermination()) return true;
  forms->ShowTerminationDialog();
  return false;
}

void IApplication::Quitting() {
  const EndOfWorkers last;
  if (NotifyManager* notifications = NotifyManager::GetInstance()) notifications->DoNotify();
  VelmoPlugin::SetNotificationBackground(true);
  FormManagerBase::ProcessEvent(AppEventType::Exit);
  XboxManager::Finish();
  OnDestroy();
  VelmoPlugin::Finish();
  FinishReplay();
  PlayerPrefs::Save();
}

void IApplication::Terminate() {
  // Screens are removed on the UI thread only; a call from a worker is handed over and starts
  // again there.
  if (!CheckUiThread()) return UiThread::Run([this] { Terminate(); });
  // The exchange lets one caller through, so the teardown happens once although Error, Restart and
  // TerminateCheck can each ask for it.
  if (termination_.exchange(true)) return;
  AbortSwitch::Set();
  FormManagerBase* forms = GetFormManager();
  if (forms && forms->GetFormsNum() > 0) forms->RemoveAllForms();
  FormManagerBase::ProcessEvent(AppEventType::Exit);
  VelmoBase::GetInstance().Finish();
  ClockTime::Destroy();
}

// Ends the program once no screen is left, or despite open screens when forced;
// TerminateCheckEnable can hold back both. True tells the caller to drop the rest of its step.
// During a countdown the answer is false, so that the countdown is not started anew.
bool IApplication::TerminateCheck(bool force) {
  const FormManagerBase* forms = GetFormManager();
  const bool hasScreens = forms && forms->GetFormsNum() > 0;
  if (!TerminateCheckEnable || (hasScreens && !force) || delayQuitFrames_ > 0) return false;
  Terminate();
  // Both numbers count frames, so they are equal only if the browser was opened in the current
  // one. The quit is then left to DelayQuit.
  if (Canvas::LastOpenBrowserFrame() == totalFrames_) {
    delayQuitFrames_ = kFramesForBrowser;
  } else {
    host::Program::RequestQuit();
  }
  return true;
}

void IApplication::Gameover() {
  const Platforms platform = Config::Platform();
  const bool closesItself = platform != Platforms::NSwitch && platform != Platforms::PS4;
  FormManagerBase* forms = GetFormManager();
  // On the two consoles above, a screen takes the place of the termination. Without a form manager
  // there is nowhere to push it, so the program ends there too.
  if (!forms || closesItself) return Terminate();
  forms->Push(std::make_shared<GameoverForm>());
}

void IApplication::Restart() {
  FormManagerBase* forms = GetFormManager();
  if (forms) forms->RemoveAllForms();
  // A screen that is still there after the removal keeps the program running.
  if (!forms || forms->GetFormsNum() == 0) Terminate();
}

void IApplication::BootError(const std::exception& failure) {
  host::Program::SetFailed();
  // Without GUI dialogs the failure is shown by Error right away. Otherwise only the text is kept:
  // GuiPass draws it, and UpdateStep ends the program after a few seconds.
  if (!Config::GUI_DIALOG) return Error(failure);
  Log::Error(failure);
  const bool signIn = dynamic_cast<const SignInException*>(&failure);
  bootError_ = signIn ? static_cast<const Exception&>(failure).Message() : Describe(failure);
}

void IApplication::Error(const std::exception& failure) {
  Log::Error(failure);
  std::u16string text = Describe(failure);
  std::ranges::replace(text, u'\t', u' ');  // what follows a TAB would be opened as a link
  if (!started_) text += u"\n" + HowToMendFiles();
  Dialog dialog(Dialog::DIALOG_ERROR, u"ｴﾗｰ");
  dialog.SetText(text);
  // A GUI dialog returns at once and terminates from its callback; the other kind is shown first
  // and the termination follows in line.
  if (Config::GUI_DIALOG) {
    dialog.Show([this](int) { Terminate(); });
  } else {
    dialog.ShowSelection();
    Terminate();
  }
}

}  // namespace velmo::loom
