#pragma once

#include <atomic>

namespace velmo::loom {

/// Lets one thread at a time do a long job, without making the others wait: they pass it by.
class Turn {
 public:
  explicit Turn(std::atomic<bool>& taken) : taken_(taken), granted_(!taken.exchange(true)) {}
  ~Turn() {
    if (granted_) taken_ = false;
  }
  Turn(const Turn&) = delete;
  Turn& operator=(const Turn&) = delete;

  bool IsGranted() const { return granted_; }

 private:
  std::atomic<bool>& taken_;
  const bool granted_;
};

}  // namespace velmo::loom
