#pragma once

#include <cstdint>
#include <functional>
#include <memory>

namespace velmo::loom {

struct JRunnable {
  virtual ~JRunnable() = default;
  virtual void Run() = 0;
};

/// A worker thread. This object is a handle: the thread runs on when it goes away, and copies stand
/// for the same thread. A failure that leaves the body ends the thread and is reported.
///
/// Workers wait with `Sleep`, which is also what ends them: once the program terminates, it raises
/// `ThreadAbort`. In a stepped run they sleep by its clock.
class JThread {
 public:
  static constexpr int NORM_PRIORITY = 0;
  static constexpr int MAX_PRIORITY = 1;
  static constexpr int MIN_PRIORITY = 2;

  /// A handle without a thread: nothing can be started or interrupted.
  JThread() = default;
  explicit JThread(std::function<void()> start);
  explicit JThread(std::shared_ptr<JRunnable> target);

  /// A second start is an `InvalidOperationException`.
  void Start();
  /// Ends the thread's sleep, or the next one, with an `InterruptedException`.
  void Interrupt();

  int GetPriority() const { return priority_; }
  /// What is none of the three priorities is kept and changes nothing.
  void SetPriority(int newPriority);

  static void Sleep(int64_t millis);
  /// Lets other threads run; never aborts.
  static void Yield();

  /// The handle of the calling thread, the same one at each call.
  static std::shared_ptr<JThread> CurrentThread();
  static bool IsCurrentThread(const JThread* thread);

  /// Waits until every started thread has ended; false when `millis` weren't enough. The program
  /// calls this last, after the abort switch: no worker may outlive what it uses.
  static bool WaitForAll(int64_t millis);

  /// Whether both stand for the same thread.
  bool operator==(const JThread& other) const;

 private:
  friend class AbortSwitch;
  struct State;
  struct Registry;
  explicit JThread(std::shared_ptr<State> thread) : thread_(std::move(thread)) {}
  static std::shared_ptr<State> CurrentState();
  /// Ends all sleeps, so that the abort switch takes effect at once.
  static void WakeAll();

  std::shared_ptr<State> thread_;
  int32_t priority_ = 0;
};

}  // namespace velmo::loom
