#pragma once

#include <chrono>
#include <functional>
#include <future>
#include <memory>
#include <mutex>
#include <type_traits>
#include <utility>

#include "javalib/thread_abort.h"

namespace velmo::loom {

/// The one thread that may touch windows, textures and sounds. The application shell tells how to
/// reach it; before it does, and in programs without a shell, work runs where it is asked for.
class UiThread {
 public:
  struct Shell {
    virtual ~Shell() = default;
    virtual bool IsUiThread() const = 0;
    /// Queues work; what it raises is dropped.
    virtual void Post(std::function<void()> work) = 0;
  };
  static void SetShell(Shell* shell);

  static bool IsCurrent();
  static void Post(std::function<void()> work);

  /// Runs `work` on the UI thread, waits for it, and gives its result or raises its failure here.
  /// The work may use what its caller holds: a caller that is aborted leaves only when the work has
  /// ended or will never run.
  template <typename Work>
  static auto Run(Work work) -> std::invoke_result_t<Work&> {
    using Result = std::invoke_result_t<Work&>;
    if (IsCurrent()) return work();
    struct Turn {
      std::mutex running;
      bool calledOff = false;
    };
    auto turn = std::make_shared<Turn>();
    auto task = std::make_shared<std::packaged_task<Result()>>([&work, turn]() -> Result {
      const std::lock_guard guard(turn->running);
      if (turn->calledOff) throw ThreadAbort();
      return work();
    });
    std::future<Result> result = task->get_future();
    Post([task] { (*task)(); });
    while (result.wait_for(std::chrono::milliseconds(1)) != std::future_status::ready) {
      if (!AbortSwitch::IsSet()) continue;
      const std::lock_guard guard(turn->running);
      turn->calledOff = true;
      throw ThreadAbort();
    }
    return result.get();
  }
};

}  // namespace velmo::loom
