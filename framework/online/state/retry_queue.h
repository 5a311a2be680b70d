#pragma once

#include <atomic>
#include <cstdint>
#include <deque>
#include <functional>
#include <mutex>
#include <optional>
#include <string>

#include "framework/online/transport/answer.h"

namespace velmo::loom {

class InputStream;
class OutputStream;

/// A request whose answer nobody waits for.
struct ConnectTask {
  static constexpr int kNoLimit = -1;

  std::u16string url_;  // in its envelope
  RequestBody send_;
  int64_t time_ = 0;  // when it was queued
  int count_ = 0;     // tries so far
  int dayMax_ = kNoLimit;
  int countMax_ = kNoLimit;

  bool MayBeTriedAgain(int64_t now) const;
  void Serialize(OutputStream& os) const;
  static ConnectTask Deserialize(InputStream& stream);
  bool operator==(const ConnectTask&) const = default;
};

/// The requests that still have to reach the service, oldest first. Usable from any thread, and
/// nobody waits for a request: one that is on its way stays in the list, and so in every save,
/// until its answer has come.
class RetryQueue {
 public:
  void Add(ConnectTask task);
  int Size() const;
  void Clear();

  /// Sends one after the other until `send` raises. Nothing happens while another run is on.
  void Run(const std::function<void(const ConnectTask&)>& send);

  void Serialize(OutputStream& os) const;
  void Deserialize(InputStream& stream);

 private:
  std::optional<ConnectTask> First() const;
  /// Takes what was sent off; `retry` goes to the end in its place. Nothing happens when the list
  /// was cleared meanwhile.
  void Advance(const ConnectTask& sent, std::optional<ConnectTask> retry);

  std::atomic<bool> running_ = false;
  mutable std::mutex lock_;
  std::deque<ConnectTask> tasks_;
};

}  // namespace velmo::loom
