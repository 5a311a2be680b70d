/*
 * Moves a clock on by the device time that passed between two steps.
 */
#include "framework/platform/time/clock_time_counter.h"

#include <algorithm>

#include "javalib/jsystem.h"
#include "javalib/jthread.h"

namespace velmo::loom {

void ClockTimeCounter::SetTime(int64_t time, int precision) {
  const std::lock_guard guard(lock_);
  now_ = time;
  lastUpdateTime_ = JSystem::CurrentTimeMillis();
  precision_ = precision;
}

void ClockTimeCounter::Run() {
  while (!stop_) {
    Step(JSystem::CurrentTimeMillis());
    JThread::Sleep(precision_);
  }
}

void ClockTimeCounter::Step(int64_t deviceTime) {
  const std::lock_guard guard(lock_);
  // A device clock put back an hour adds 0, one put ahead an hour adds 1000. The new reading is
  // taken over either way, so later steps count normally again.
  now_ += std::clamp<int64_t>(deviceTime - lastUpdateTime_, 0, 1000);
  lastUpdateTime_ = deviceTime;
}

}  // namespace velmo::loom
