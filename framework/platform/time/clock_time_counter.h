#pragma once

#include <atomic>
#include <cstdint>
#include <mutex>

namespace velmo::loom {

/// Keeps the synchronised clock where the device does not. It follows the device's clock in steps:
/// never back, and never more than a second at once, however far that clock jumps or however long
/// the program stood still. A thread runs it.
class ClockTimeCounter {
 public:
  void SetTime(int64_t time, int precision);
  int64_t Now() const { return now_; }

  /// Steps until `Stop`.
  void Run();
  void Stop() { stop_ = true; }
  void Step(int64_t deviceTime);

 private:
  std::atomic<int64_t> now_ = 0;
  std::atomic<int32_t> precision_ = 10;
  std::atomic<bool> stop_ = false;
  std::mutex lock_;  // a step and a new time never mix
  int64_t lastUpdateTime_ = 0;
};

}  // namespace velmo::loom
