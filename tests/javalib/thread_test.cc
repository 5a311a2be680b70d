/*
 * Checks worker threads, the way they hand work to the UI thread, and how they end. The fixture is
 * the shell: Post puts work into a queue from any thread, and RunQueue runs it on the test's
 * thread. A worker that waits for an answer stands still until then or until AbortSwitch is set.
 * That switch concerns the whole process, so it is reset after each test.
 */
#include <gtest/gtest.h>

#include <atomic>
#include <deque>
#include <latch>
#include <mutex>
#include <thread>

#include "javalib/exceptions.h"
#include "javalib/jsystem.h"
#include "javalib/jthread.h"
#include "javalib/thread_abort.h"
#include "javalib/ui_thread.h"
#include "tests/support/failures.h"

namespace velmo::loom {
namespace {

/// Makes the test's thread the UI thread, which runs what workers hand over when it is told to.
class ThreadTest : public testing::Test, public UiThread::Shell {
 protected:
  void SetUp() override { UiThread::SetShell(this); }
  // The order matters. The switch ends workers that still run, and the wait makes sure they are
  // gone. Just then may the switch be reset and the shell be taken away, since a worker could
  // still use either.
  void TearDown() override {
    AbortSwitch::Set();
    EXPECT_TRUE(JThread::WaitForAll(5000));
    AbortSwitch::Reset();
    UiThread::SetShell(nullptr);
  }

  bool IsUiThread() const override { return std::this_thread::get_id() == uiThread_; }
  void Post(std::function<void()> work) override {
    const std::lock_guard guard(lock_);
    queue_.push_back(std::move(work));
  }
  void RunQueue() {
    std::deque<std::function<void()>> work;
    {
      const std::lock_guard guard(lock_);
      // The queue is emptied under the lock but run outside it. Work that posts again would
      // otherwise wait for a lock its own thread holds.
      work.swap(queue_);
    }
    for (const auto& one : work) one();
  }

 private:
  const std::thread::id uiThread_ = std::this_thread::get_id();
  std::mutex lock_;
  std::deque<std::function<void()>> queue_;
};

TEST_F(ThreadTest, WorkersHandOverWorkUntilTheProgramEnds) {
  constexpr int kWorkers = 16;
  std::atomic<int> raised = 0;
  int64_t sum = 0;  // only the UI thread touches it
  for (int i = 0; i < kWorkers; ++i) {
    // The handle is gone after this statement, but its thread runs on. The loop has no end of its
    // own, so the switch has to stop it.
    JThread([&] {
      for (int round = 1;; ++round) {
        if (UiThread::Run([&sum, round] { return sum += 1, round; }) != round) std::abort();
        try {
          // What is thrown on the UI thread comes out of Run in the worker.
          UiThread::Run([]() -> int { throw FormatException(u"no"); });
        } catch (const FormatException&) {
          ++raised;
        }
        JThread::Sleep(0);
      }
    }).Start();
  }
  while (raised < 500) RunQueue();
  AbortSwitch::Set();
  // Nobody runs the queue now, so workers that wait for an answer must be released by the switch.
  EXPECT_TRUE(JThread::WaitForAll(5000));
  // Each round adds to sum before it can raise, so sum is never behind.
  EXPECT_GE(sum, raised);
  RunQueue();  // what was still waiting harms nobody
}

TEST_F(ThreadTest, TheEndOfTheProgramWakesSleepersButSparesTheUiThread) {
  std::atomic<bool> wentOn = false;
  std::latch asleep(1);
  JThread worker([&] {
    // Tells that the worker runs, a moment before it sleeps. The switch has to work on either side
    // of that moment.
    asleep.count_down();
    JThread::Sleep(60'000);
    wentOn = true;
  });
  worker.Start();
  asleep.wait();
  AbortSwitch::Set();
  EXPECT_TRUE(JThread::WaitForAll(5000));
  EXPECT_FALSE(wentOn);
  const int64_t before = JSystem::CurrentTimeMillis();
  // The switch is still set, yet the UI thread sleeps its full time.
  EXPECT_NO_THROW(JThread::Sleep(20));
  // One millisecond less allows for a clock that counts whole ones.
  EXPECT_GE(JSystem::CurrentTimeMillis() - before, 19);
}

TEST_F(ThreadTest, AnInterruptEndsOneSleep) {
  std::atomic<int> interrupts = 0;
  JThread worker([&] {
    for (int i = 0; i < 2; ++i) {
      try {
        JThread::Sleep(i == 0 ? 60'000 : 1);
      } catch (const InterruptedException&) {
        ++interrupts;
      }
    }
  });
  worker.Start();
  // May come before the worker sleeps, and then still has to end the first sleep. The second one
  // runs undisturbed, so the count is 1.
  worker.Interrupt();
  EXPECT_TRUE(JThread::WaitForAll(5000));
  EXPECT_EQ(interrupts, 1);
  EXPECT_THROW(worker.Start(), InvalidOperationException);
}

TEST_F(ThreadTest, AThreadHasOneHandleThatEqualsItsMaker) {
  std::shared_ptr<JThread> inside;
  JThread worker([&] {
    inside = JThread::CurrentThread();
    EXPECT_EQ(inside, JThread::CurrentThread());
    EXPECT_TRUE(JThread::IsCurrentThread(inside.get()));
  });
  worker.Start();
  EXPECT_TRUE(JThread::WaitForAll(5000));
  // The thread's own handle is another object than worker, but both mean the same thread. Handles
  // without a thread, as below, aren't equal.
  EXPECT_TRUE(*inside == worker);
  EXPECT_FALSE(JThread::IsCurrentThread(&worker));
  EXPECT_FALSE(JThread() == JThread());
  worker.SetPriority(5);
  EXPECT_EQ(worker.GetPriority(), 5);
}

TEST_F(ThreadTest, AFailureEndsOnlyItsOwnThread) {
  JThread([] { throw IOException(u"expected by the test"); }).Start();
  EXPECT_TRUE(JThread::WaitForAll(5000));
  // The failure is reported rather than lost, and this test expects it.
  ExpectFailure("expected by the test");
}

}  // namespace
}  // namespace velmo::loom
