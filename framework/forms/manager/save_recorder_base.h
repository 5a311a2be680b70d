#pragma once

#include <atomic>

namespace velmo::loom {

/// What the screen manager knows of the game's save logic: it is locked while screens are updated.
class SaveRecorderBase {
 public:
  /// The recorder made last; none when the game has no such thing.
  static SaveRecorderBase* GetInstance() { return objectInstance_; }

  SaveRecorderBase() { objectInstance_ = this; }
  SaveRecorderBase(const SaveRecorderBase&) = delete;
  SaveRecorderBase& operator=(const SaveRecorderBase&) = delete;
  virtual ~SaveRecorderBase() {
    SaveRecorderBase* self = this;
    objectInstance_.compare_exchange_strong(self, nullptr);
  }

  /// Taken as each update step begins; once a batch of them ends, `Unlock(true)` releases all.
  virtual void Lock() = 0;
  virtual void Unlock(bool forced = false) = 0;

 private:
  static inline std::atomic<SaveRecorderBase*> objectInstance_ = nullptr;
};

}  // namespace velmo::loom
