#include <algorithm>
#include <array>
#include <atomic>

#include "framework/online/velmo_base.h"
#include "framework/platform/time/clock_time.h"
#include "framework/util/log.h"
#include "javalib/exceptions.h"
#include "javalib/jthread.h"

namespace velmo::loom {
namespace {

std::atomic<bool> asksServer = false;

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
    ~Done() { asksServer = false; }
  } done;
  VelmoBase& service = VelmoBase::GetInstance();
  constexpr std::array<int64_t, 4> kWaits{5'000, 15'000, 30'000, 60'000};
  for (size_t tries = 0; !AskServer(service); ++tries) {
    JThread::Sleep(kWaits[std::min(tries, kWaits.size() - 1)]);
  }
}

}  // namespace

void ClockTime::UpdateServerTime() {
  if (!IsCounting() || asksServer.exchange(true)) return;
  JThread(AskServerUntilItAnswers).Start();
}

}  // namespace velmo::loom
