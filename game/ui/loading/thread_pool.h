#pragma once

#include <functional>
#include <memory>

namespace game {

/// Runs jobs on worker threads, beginning them in the order in which they were queued. Workers are
/// started as there is work and end when there is none. A job that fails does not stop the others.
/// One thread, never the UI thread, queues and waits; jobs that have not begun go with the pool.
class ThreadPool {
 public:
  using Job = std::function<void()>;

  /// With one worker.
  ThreadPool();
  /// Waits for the jobs that are running, since they may use what their caller holds.
  ~ThreadPool();
  ThreadPool(const ThreadPool&) = delete;
  ThreadPool& operator=(const ThreadPool&) = delete;

  void SetThreadMin();
  /// One worker a processor, or more if so many are asked for.
  void SetThreadMax(int atLeast = 1);

  void QueueThread(Job job);
  /// The jobs that have not ended.
  int GetWorkCount() const;
  /// Once all jobs have ended, raises the first failure among them and forgets the others.
  bool IsWork();
  /// Until `IsWork` is over; `onProgress` hears from time to time how many jobs are left.
  void Wait(const std::function<void(int left)>& onProgress = {});

 private:
  struct State;
  static void Work(State& state);

  std::shared_ptr<State> state_;
};

}  // namespace game
