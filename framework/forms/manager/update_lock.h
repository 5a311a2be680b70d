#pragma once

#include <condition_variable>
#include <cstdint>
#include <mutex>

namespace velmo::loom {

/// Keeps the screens from being updated while another thread copies what they change.
class UpdateLock {
 public:
  /// Locks nest, and any thread may end them.
  void Lock();
  /// For how many milliseconds the updates had to wait; 0 while other locks remain.
  int64_t Unlock();

  /// The update step waits here.
  void WaitUntilFree();

 private:
  std::mutex lock_;
  std::condition_variable freed_;
  int count_ = 0;
  int64_t waitsSince_ = 0;  // 0: nobody had to wait
};

}  // namespace velmo::loom
