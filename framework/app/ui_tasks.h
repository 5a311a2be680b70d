#pragma once

#include <atomic>
#include <deque>
#include <functional>
#include <mutex>
#include <optional>
#include <thread>

#include "javalib/ui_thread.h"

namespace velmo::loom {

/// Work in the order in which any thread added it.
class TaskQueue {
 public:
  using Task = std::function<void()>;

  void Add(Task task);
  std::optional<Task> Take();

 private:
  std::mutex lock_;
  std::deque<Task> tasks_;
};

/// The way of all other threads to the UI thread. It outlives the application, since workers may
/// still ask for work while the program ends; they are aborted as they wait.
class UiTasks : public UiThread::Shell {
 public:
  static UiTasks& GetInstance();

  /// Makes the calling thread the UI thread.
  void Start();

  bool IsUiThread() const override;
  /// Runs at once on the UI thread. What the work raises is dropped, with a word in the log.
  void Post(std::function<void()> work) override;

  /// Runs all that waits, also what is added meanwhile; gives how much that was. UI thread only.
  int Execute();

 private:
  TaskQueue queue_;
  std::atomic<std::thread::id> uiThread_;
};

}  // namespace velmo::loom
