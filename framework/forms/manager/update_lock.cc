/*
 * Counts nested locks under a mutex and lets WaitUntilFree sleep until the last Unlock, which
 * reports how long the wait lasted.
 */
#include "framework/forms/manager/update_lock.h"

#include <utility>

#include "javalib/jsystem.h"

namespace velmo::loom {

void UpdateLock::Lock() {
  const std::lock_guard guard(lock_);
  ++count_;
}

int64_t UpdateLock::Unlock() {
  const std::lock_guard guard(lock_);
  if (count_ > 1) {
    --count_;
    return 0;
  }
  // An Unlock without a Lock ends here too, so the count never falls below 0.
  count_ = 0;
  freed_.notify_all();
  const int64_t since = std::exchange(waitsSince_, 0);
  return since == 0 ? 0 : JSystem::CurrentTimeMillis() - since;
}

void UpdateLock::WaitUntilFree() {
  std::unique_lock guard(lock_);
  if (count_ == 0) return;
  if (waitsSince_ == 0) waitsSince_ = JSystem::CurrentTimeMillis();
  freed_.wait(guard, [this] { return count_ == 0; });
}

}  // namespace velmo::loom
