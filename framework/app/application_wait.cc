/*
 * Lets code wait without freezing the program, and moves work between threads. Wait and Sleep keep
 * the touch surfaces fitted to the screen while they hold up the UI thread; Wait also runs queued
 * UI tasks there, since the condition may depend on one of them. StartAsyncConnectThread sends the
 * queued requests on a thread of its own, and the flag connecting keeps a second one from starting
 * meanwhile.
 */
#include "framework/app/application.h"
#include "framework/input/canvas/canvas.h"
#include "framework/input/surface/surface_manager_base.h"
#include "framework/online/velmo_base.h"
#include "framework/util/log.h"
#include "framework/util/scoped_flag.h"
#include "javalib/jsystem.h"
#include "javalib/jthread.h"

namespace velmo::loom {
namespace {

void AdjustSurfaces() {
  Canvas* canvas = Canvas::GetInstance(false);
  SurfaceManagerBase* surfaces = canvas ? canvas->GetSurfaceManager() : nullptr;
  if (surfaces) surfaces->DoAdjustSurfaceLayout();
}

void AdjustSurfacesSafely() {
  try {
    AdjustSurfaces();
  } catch (const std::exception& failure) {
    Log::Info(u"The touch surfaces could not follow the screen", failure);
  }
}

std::atomic<bool> connecting = false;  // the requests that were queued are being sent

void SendQueuedRequests() {
  // Clears the flag even if sending throws. Being declared before the connection, it is destroyed
  // after it, so no new sender starts while this connection is open.
  struct Done {
    ~Done() { connecting = false; }
  } done;
  const VelmoBase::ConnectObject connection = VelmoBase::ReadyConnection();
  VelmoBase::ExecuteAsyncConnects();
}

}  // namespace

bool IApplication::CheckUiThread() {
  return UiThread::IsCurrent();
}

void IApplication::RunOnNextUpdate(std::function<void()> work) {
  updateTasks_.Add(std::move(work));
}

void IApplication::ExecuteUpdateMethods() {
  while (const std::optional<TaskQueue::Task> task = updateTasks_.Take()) (*task)();
}

// The condition is tested before the time, so one that already holds gives true whatever the
// timeout. A timeout of zero or less sets no limit.
bool IApplication::Wait(const std::function<bool()>& condition, int64_t interval, int64_t timeout) {
  const bool onUiThread = CheckUiThread();
  std::optional<ScopedFlag> flag;
  const int64_t begin = JSystem::CurrentTimeMillis();
  while (!condition()) {
    if (timeout > 0 && JSystem::CurrentTimeMillis() - begin > timeout) return false;
    if (onUiThread) {
      // Once the program ends, the worker that would fulfil the condition is gone.
      if (AbortSwitch::IsSet()) return false;
      // Raised only once there is a real wait, and lowered on every way out of the method.
      if (!flag) flag.emplace(uiThreadWaits_);
      UiTasks::GetInstance().Execute();
      AdjustSurfaces();
    }
    AbortSwitch::Check();
    if (interval > 0) JThread::Sleep(interval);
  }
  return true;
}

void IApplication::Sleep(int milliseconds) {
  constexpr int64_t kSlice = 50;
  const int64_t begin = JSystem::CurrentTimeMillis();
  // Stops early if the clock is set back. Sleep(120) goes on at about 0, 50 and 100 ms and ends
  // near 150, so it can overrun by a slice.
  for (int64_t now = begin; now >= begin && now - begin <= milliseconds;) {
    if (CheckUiThread()) AdjustSurfacesSafely();
    try {
      // The time spent adjusting the surfaces is taken off the slice; if it used up more than
      // that, there is no sleep.
      const int64_t rest = now + kSlice - JSystem::CurrentTimeMillis();
      if (rest >= 0) JThread::Sleep(rest);
    } catch (const InterruptedException&) {
      // The time has to pass all the same.
    }
    JThread::Yield();
    now = JSystem::CurrentTimeMillis();
  }
}

void IApplication::StartAsyncConnectThread() {
  VelmoBase& service = VelmoBase::GetInstance();
  if (VelmoBase::OfflineMode() || !service.IsLogin() || service.GetAsyncConnectNum() == 0) return;
  if (connecting.exchange(true)) return;
  JThread([] {
    SendQueuedRequests();
    UiThread::Run([] { VelmoBase::GetInstance().Save(); });
  }).Start();
}

}  // namespace velmo::loom
