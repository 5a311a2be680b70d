/*
 * Keeps requests until they are delivered or given up. Run copies the front task, sends it without
 * holding the lock, and lets Advance remove it or move it to the end. AfterFailure makes that
 * choice from the kind of failure and the task's own limits. Two guards are at work: `running_`
 * admits one run at a time, and `lock_` covers the list for short moments only.
 */
#include "framework/online/state/retry_queue.h"

#include <algorithm>

#include "framework/io/streams/stream_util.h"
#include "framework/online/http.h"
#include "framework/online/transport/wire.h"
#include "framework/platform/time/clock_time.h"
#include "framework/util/log.h"
#include "framework/util/turn.h"

namespace velmo::loom {
namespace {

// Milliseconds, in 64 bits: a limit of 30 days is 2,592,000,000, too much for a 32-bit int.
constexpr int64_t kDay = 86'400'000;

/// The service turns such a request away for good.
bool IsFinal(const std::exception& failure) {
  // Other refusals, and failures that are no refusal, leave the decision to the task's limits.
  const auto* refusal = dynamic_cast<const RefusalException*>(&failure);
  return refusal && refusal->Code() == ErrorCode::ERROR_MAINTENANCE;
}

std::optional<ConnectTask> AfterFailure(ConnectTask task, const std::exception& failure) {
  Log::Info(u"A queued request to " + Http::ForLog(task.url_) + u" failed: " + Describe(failure));
  // Counted before the limits are asked: with countMax_ 3, the third failure makes 3 < 3 false and
  // the task is dropped.
  ++task.count_;
  if (IsFinal(failure) || !task.MayBeTriedAgain(ClockTime::GetTime())) return std::nullopt;
  return task;
}

}  // namespace

bool ConnectTask::MayBeTriedAgain(int64_t now) const {
  // Both limits must allow the try. The days run from when the task was queued, not from its last
  // try.
  return (dayMax_ == kNoLimit || time_ > now - dayMax_ * kDay) &&
         (countMax_ == kNoLimit || count_ < countMax_);
}

void ConnectTask::Serialize(OutputStream& os) const {
  wire::WriteText(os, url_);
  // The flag tells a request without a body from one whose body is empty.
  StreamUtil::WriteBoolean(os, send_.has_value());
  if (send_) StreamUtil::Write(os, *send_, true);
  StreamUtil::WriteLong(os, time_);
  // Deserialize reads these three back in the same order, one byte each.
  for (const int small : {count_, dayMax_, countMax_}) StreamUtil::WriteByte(os, small);
}

ConnectTask ConnectTask::Deserialize(InputStream& stream) {
  ConnectTask task{.url_ = wire::ReadText(stream)};
  if (StreamUtil::ReadBoolean(stream)) task.send_ = StreamUtil::Read(stream, true);
  task.time_ = StreamUtil::ReadLong(stream);
  for (int* small : {&task.count_, &task.dayMax_, &task.countMax_}) {
    *small = StreamUtil::ReadByte(stream);
  }
  return task;
}

void RetryQueue::Add(ConnectTask task) {
  const std::lock_guard guard(lock_);
  tasks_.push_back(std::move(task));
}

int RetryQueue::Size() const {
  const std::lock_guard guard(lock_);
  return static_cast<int>(tasks_.size());
}

void RetryQueue::Clear() {
  const std::lock_guard guard(lock_);
  tasks_.clear();
}

void RetryQueue::Run(const std::function<void(const ConnectTask&)>& send) {
  const Turn turn(running_);
  if (!turn.IsGranted()) return;
  while (const std::optional<ConnectTask> task = First()) {
    try {
      send(*task);
    } catch (const std::exception& failure) {
      // A failure ends the run even if the task is kept. Going on would come round to it again at
      // once, and with no limits set the loop might not end while the service is out of reach.
      return Advance(*task, AfterFailure(*task, failure));
    }
    // Removed only after `send` has returned, so a save made in the meantime still holds the task.
    Advance(*task, std::nullopt);
  }
}

std::optional<ConnectTask> RetryQueue::First() const {
  const std::lock_guard guard(lock_);
  if (tasks_.empty()) return std::nullopt;
  // A copy, since the list may change while the request is on its way.
  return tasks_.front();
}

void RetryQueue::Advance(const ConnectTask& sent, std::optional<ConnectTask> retry) {
  const std::lock_guard guard(lock_);
  // Looked up by value, because the front may be another task by now. Of two equal tasks it does
  // not matter which one goes, as all their fields agree.
  const auto listed = std::ranges::find(tasks_, sent);
  if (listed == tasks_.end()) return;
  tasks_.erase(listed);
  if (retry) tasks_.push_back(*std::move(retry));
}

void RetryQueue::Serialize(OutputStream& os) const {
  const std::lock_guard guard(lock_);
  StreamUtil::WriteInt(os, static_cast<int32_t>(tasks_.size()));
  for (const ConnectTask& task : tasks_) task.Serialize(os);
}

void RetryQueue::Deserialize(InputStream& stream) {
  // Filled apart from the list and without the lock; a stream that raises leaves the queue as it
  // was.
  std::deque<ConnectTask> tasks;
  for (int left = StreamUtil::ReadInt(stream); left > 0; --left) {
    tasks.push_back(ConnectTask::Deserialize(stream));
  }
  const std::lock_guard guard(lock_);
  tasks_ = std::move(tasks);
}

}  // namespace velmo::loom
