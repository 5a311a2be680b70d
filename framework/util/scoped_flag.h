#pragma once

#include <atomic>

namespace velmo::loom {

/// Sets a flag for as long as it lives, then gives it its old value.
class ScopedFlag {
 public:
  explicit ScopedFlag(std::atomic<bool>& flag) : flag_(flag), before_(flag.exchange(true)) {}
  ~ScopedFlag() { flag_ = before_; }
  ScopedFlag(const ScopedFlag&) = delete;
  ScopedFlag& operator=(const ScopedFlag&) = delete;

 private:
  std::atomic<bool>& flag_;
  const bool before_;
};

}  // namespace velmo::loom
