#pragma once

#include <cstdint>
#include <functional>
#include <memory>

namespace velmo::loom {

/// Runs work on the UI thread: now, at a time, or after a delay in milliseconds. Usable from any
/// thread. What still waits when the handler goes is dropped.
class Handler {
 public:
  using Work = std::function<void()>;

  Handler();
  ~Handler();
  Handler(const Handler&) = delete;
  Handler& operator=(const Handler&) = delete;

  bool Post(Work work);
  bool PostAtTime(Work work, int64_t uptimeMillis);
  bool PostDelayed(Work work, int64_t delayMillis);

 private:
  struct Queue;
  std::shared_ptr<Queue> queue_;
};

}  // namespace velmo::loom
