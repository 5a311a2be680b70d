/*
 * Runs the application's frame apart from its drawing. UpdateStep polls input, looks for a pending
 * quit or termination and then lets UpdateGame run the game's code; LateUpdateStep serves the UI
 * tasks that have been queued since. A boot error replaces the update with a timed wait that ends
 * in a forced termination. Termination is checked before and after the work, because game code or
 * a task may close the last screen on the way.
 */
#include "framework/app/application.h"
#include "framework/app/xbox_manager.h"
#include "framework/input/canvas/canvas.h"
#include "framework/input/kinput.h"
#include "framework/lang/language.h"
#include "framework/online/device/trophy.h"
#include "framework/platform/boxes/fep_panel.h"
#include "framework/platform/plugin/velmo_plugin.h"
#include "framework/resources/sound/sound_player.h"
#include "framework/settings/config.h"
#include "framework/settings/display_metrics.h"
#include "framework/util/profiler.h"
#include "framework/util/scoped_flag.h"
#include "host/program/program.h"
#include "javalib/jsystem.h"

namespace velmo::loom {
namespace {

constexpr int64_t kBootErrorShows = 3000;   // milliseconds
constexpr int64_t kMetricsInterval = 1000;  // milliseconds

void PollInput() {
  XboxManager::Update();
  Canvas::GetInstance().Update();
  KInput::Update();
  Trophy::Update();
}

void CheckTranslationKey() {
  if (Config::DEBUG && Config::Platform() == Platforms::Android &&
      KInput::GetKeyDown(host::Key::kQ)) {
    Language::SetTranslateEnable(!Language::TranslateEnable());
  }
}

}  // namespace

void IApplication::UpdateStep() {
  if (bootError_) return EndBootError();
  Profiler::FrameUpdate();
  {
    const auto sample = Profiler::BeginSample("Update");
    PollInput();
    // ServeLoaders measures its budget from here, so the time spent polling input is not charged
    // to it.
    frameBeginTime_ = JSystem::CurrentTimeMillis();
    WatchScreenHeight(totalFrames_);
    if (!splash_) UpdateAdvertisingId();
    // These returns come before the counter below, so totalFrames_ stands still while a delayed
    // quit runs down.
    if (DelayQuit() || TerminateCheck(false)) return;
    CheckTranslationKey();
    UpdateResolution();
    ++totalFrames_;
    commonFramesUpdate_ = true;
    UpdateGame();
  }
  TerminateCheck(false);
}

void IApplication::EndBootError() {
  const int64_t now = JSystem::CurrentTimeMillis();
  if (bootErrorBeginTime_ == 0) bootErrorBeginTime_ = now;
  // The first call only notes the time. If that was at 10000, a call at 13000 still waits and one
  // at 13001 forces the termination.
  if (now - bootErrorBeginTime_ > kBootErrorShows) TerminateCheck(true);
}

// TerminateCheck sets the counter to 3: two updates bring it to 1 and the third requests the quit.
// It then stays at 1, so further updates repeat the request and still skip the game.
bool IApplication::DelayQuit() {
  if (delayQuitFrames_ == 0) return false;
  if (delayQuitFrames_ == 1) {
    host::Program::RequestQuit();
  } else {
    --delayQuitFrames_;
  }
  return true;
}

void IApplication::UpdateAdvertisingId() {
  constexpr int kStillSearching = 2;
  // A result of 2 or more leaves updateAdvertisingId_ set, so the question is put again in the
  // next frame.
  if (!updateAdvertisingId_ || VelmoPlugin::CheckAdvertisingId() >= kStillSearching) return;
  const std::lock_guard guard(advertisingIdLock_);
  advertisingId_ = VelmoPlugin::GetAdvertisingId();
  updateAdvertisingId_ = false;
}

std::u16string IApplication::GetAdvertisingId() const {
  const std::lock_guard guard(advertisingIdLock_);
  return advertisingId_;
}

void IApplication::UpdateGame() {
  const int64_t begin = JSystem::CurrentTimeMillis();
  const ScopedFlag updating(updating_);
  if (begin - lastUpdateDisplayMetrics_ > kMetricsInterval && !FepPanel::Current()) {
    DisplayMetrics::Update();
    lastUpdateDisplayMetrics_ = begin;
  }
  try {
    if (!splash_) {
      SoundPlayer::GetInstance().UpdateJingle();
      UiTasks::GetInstance().Execute();
      ExecuteUpdateMethods();
      OnUpdate();
    }
    // Listeners are told during the splash screen too, when the game's own update is held back. An
    // exception above skips them for this frame.
    Updated.Raise();
  } catch (const std::exception& failure) {
    Error(failure);
  }
  updateTime_ = JSystem::CurrentTimeMillis() - begin;
}

void IApplication::LateUpdateStep() {
  if (bootError_ || TerminateCheck(false)) return;
  UpdateResolution();
  ServeTasks();
  TerminateCheck(false);
}

void IApplication::ServeTasks() {
  if (!splash_) UiTasks::GetInstance().Execute();
}

void IApplication::ScreenResized() {
  TakeScreenSize();
}

}  // namespace velmo::loom
