#include "framework/platform/time/clock_time.h"

#include <algorithm>
#include <array>
#include <atomic>
#include <memory>
#include <mutex>

#include "framework/online/velmo_base.h"
#include "framework/platform/plugin/velmo_plugin.h"
#include "framework/platform/time/clock_time_counter.h"
#include "framework/util/log.h"
#include "javalib/exceptions.h"
#include "javalib/jsystem.h"
#include "javalib/jthread.h"

namespace velmo::loom {
namespace {

std::atomic<bool> is_set = false;
std::atomic<bool> asks_server = false;
std::mutex counter_lock;
std::shared_ptr<ClockTimeCounter> counter;  // none while the device keeps the clock

std::shared_ptr<ClockTimeCounter> Counter() {
  const std::lock_guard guard(counter_lock);
  return counter;
}

/// False when another try may help.
bool AskServer(VelmoBase& service) {
  const VelmoBase::ConnectObject connection = VelmoBase::ReadyConnection();
  try {
    service.ConnectTime();
    return true;
  } catch (const std::exception& failure) {
    const std::u16string text = Describe(failure);
    if (text.find(u"404") == text.npos) return false;
    Log::Info(u"time.php : " + text);
    return true;
  }
}

void AskServerUntilItAnswers() {
  const struct Done {
    ~Done() { asks_server = false; }
  } done;
  VelmoBase& service = VelmoBase::GetInstance();
  constexpr std::array<int64_t, 4> kWaits{5'000, 15'000, 30'000, 60'000};
  for (size_t tries = 0; !AskServer(service); ++tries) {
    JThread::Sleep(kWaits[std::min(tries, kWaits.size() - 1)]);
  }
}

}  // namespace

void ClockTime::SetTime(int64_t time, int precision) {
  if (!VelmoPlugin::SetClockTime(time, precision)) {
    const std::lock_guard guard(counter_lock);
    const bool starts = !counter;
    if (starts) counter = std::make_shared<ClockTimeCounter>();
    counter->SetTime(time, precision);
    if (starts) JThread([counter = counter] { counter->Run(); }).Start();
  }
  is_set = true;
}

int64_t ClockTime::GetTime() {
  if (!is_set) return JSystem::CurrentTimeMillis();
  const auto running = Counter();
  return running ? running->Now() : VelmoPlugin::GetClockTime();
}

void ClockTime::UpdateServerTime() {
  if (!is_set || !Counter() || asks_server.exchange(true)) return;
  JThread(AskServerUntilItAnswers).Start();
}

void ClockTime::Destroy() {
  const std::lock_guard guard(counter_lock);
  if (counter) counter->Stop();
  counter = nullptr;
}

}  // namespace velmo::loom
