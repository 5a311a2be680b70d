#pragma once

#include <chrono>
#include <functional>
#include <future>
#include <memory>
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
  /// The work keeps all that it needs, since a caller that is aborted while waiting is gone.
  template <typename Work>
  static auto Run(Work work) -> std::invoke_result_t<Work&> {
    using Result = std::invoke_result_t<Work&>;
    if (IsCurrent()) return work();
    auto task = std::make_shared<std::packaged_task<Result()>>(std::move(work));
    std::future<Result> result = task->get_future();
    Post([task] { (*task)(); });
    while (result.wait_for(std::chrono::milliseconds(1)) != std::future_status::ready) {
      AbortSwitch::Check();
    }
    return result.get();
  }
};

}  // namespace velmo::loom
