/*
 * Takes the time from one of three sources: the system's clock before the first SetTime, then the
 * plugin's clock if the device accepted the time, or else a ClockTimeCounter that a background
 * thread moves on.
 */
#include "framework/platform/time/clock_time.h"

#include <atomic>
#include <memory>
#include <mutex>

#include "framework/platform/plugin/velmo_plugin.h"
#include "framework/platform/time/clock_time_counter.h"
#include "javalib/jsystem.h"
#include "javalib/jthread.h"

namespace velmo::loom {
namespace {

std::atomic<bool> isSet = false;
std::mutex counterLock;
std::shared_ptr<ClockTimeCounter> counter;  // none while the device keeps the clock

std::shared_ptr<ClockTimeCounter> Counter() {
  // The caller gets its own pointer, so the counter stays alive while it is read even if Destroy
  // drops it meanwhile.
  const std::lock_guard guard(counterLock);
  return counter;
}

}  // namespace

void ClockTime::SetTime(int64_t time, int precision) {
  if (!VelmoPlugin::SetClockTime(time, precision)) {
    const std::lock_guard guard(counterLock);
    const bool starts = !counter;
    if (starts) counter = std::make_shared<ClockTimeCounter>();
    // The counter needs its time before its thread takes the first step.
    counter->SetTime(time, precision);
    // A counter that already runs just gets the new time, not a second thread. The lambda's
    // pointer keeps the counter alive until Run ends.
    if (starts) JThread([counter = counter] { counter->Run(); }).Start();
  }
  // Comes last, so that GetTime doesn't turn to the counter or the plugin before one of them has
  // the time.
  isSet = true;
}

int64_t ClockTime::GetTime() {
  if (!isSet) return JSystem::CurrentTimeMillis();
  const auto running = Counter();
  return running ? running->Now() : VelmoPlugin::GetClockTime();
}

bool ClockTime::IsCounting() {
  return isSet && Counter();
}

void ClockTime::Destroy() {
  const std::lock_guard guard(counterLock);
  if (counter) counter->Stop();
  counter = nullptr;
}

}  // namespace velmo::loom
