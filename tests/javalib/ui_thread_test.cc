/*
 * Checks that `UiThread::Run`, given work for another thread, throws `ThreadAbort` only after that
 * work has ended, although the abort is set while it is still running.
 */
#include "javalib/ui_thread.h"

#include <gtest/gtest.h>

#include <atomic>
#include <thread>

namespace velmo::loom {
namespace {

/// Runs each piece of work on a thread of its own.
struct OtherThread : UiThread::Shell {
  OtherThread() { UiThread::SetShell(this); }
  ~OtherThread() override {
    UiThread::SetShell(nullptr);
    AbortSwitch::Reset();
  }
  bool IsUiThread() const override { return std::this_thread::get_id() == thread.get_id(); }
  void Post(std::function<void()> work) override { thread = std::jthread(std::move(work)); }

  std::jthread thread;
};

TEST(UiThreadTest, AnAbortedCallerLeavesOnlyOnceItsWorkHasEnded) {
  OtherThread shell;
  std::atomic<bool> ended = false;
  const auto work = [&] {
    AbortSwitch::Set();
    // Gives a caller that leaves too early the time to reach the last check while `ended` is still
    // false.
    std::this_thread::sleep_for(std::chrono::milliseconds(20));
    ended = true;
  };
  EXPECT_THROW(UiThread::Run(work), ThreadAbort);
  EXPECT_TRUE(ended);
}

}  // namespace
}  // namespace velmo::loom
