#pragma once

#include <atomic>
#include <mutex>
#include <string>
#include <vector>

namespace velmo::loom {

/// Posts the game's notifications while it is in the background. The game derives its own.
class NotifyManager {
 public:
  virtual ~NotifyManager();
  NotifyManager(const NotifyManager&) = delete;
  NotifyManager& operator=(const NotifyManager&) = delete;

  /// None before the game has made one.
  static NotifyManager* GetInstance() { return instance_; }

  void DoNotify();
  void DoCancel();

  /// Takes over what arrived from outside; once a frame.
  void UpdateValues();
  /// What arrived so far, in order.
  std::vector<std::u16string> GetValues() const;

 protected:
  NotifyManager();
  virtual void OnNotify() = 0;

 private:
  static inline std::atomic<NotifyManager*> instance_ = nullptr;

  mutable std::mutex lock_;
  std::vector<std::u16string> values_;
};

}  // namespace velmo::loom
