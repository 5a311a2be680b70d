/*
 * Tests how worker threads hand work to the UI thread, whose part the test's own thread plays. Run
 * waits for the result or the exception of its task, while Post returns without waiting. Work from
 * the workers is done when the test calls Execute, so a test whose workers wait in Run has to keep
 * executing or set the abort switch; otherwise they could not be joined.
 */
#include "framework/app/ui_tasks.h"

#include <gtest/gtest.h>

#include "javalib/exceptions.h"
#include "tests/support/failures.h"

namespace velmo::loom {
namespace {

/// Makes the test's thread the UI thread.
class UiTasksTest : public testing::Test {
 protected:
  UiTasksTest() { tasks_.Start(); }
  ~UiTasksTest() override {
    UiThread::SetShell(nullptr);
    // The switch is global and would reach the next test if it stayed set.
    AbortSwitch::Reset();
  }

  /// Serves the others until they have ended.
  void ServeUntilDone(const std::atomic<int>& running) {
    while (running > 0) tasks_.Execute();
  }

  UiTasks& tasks_ = UiTasks::GetInstance();
};

TEST_F(UiTasksTest, WorkersGetTheResultsAndFailuresOfTheirOwnTasks) {
  std::atomic<int> running = 4;
  std::vector<int> sums(4);
  std::vector<std::jthread> workers;
  for (int id = 0; id < 4; ++id) {
    workers.emplace_back([&, id] {
      for (int i = 0; i < 100; ++i) {
        try {
          sums[id] += UiThread::Run([&] {
            EXPECT_TRUE(UiThread::IsCurrent());
            if (i % 2) throw FormatException(u"odd");
            return id;
          });
        } catch (const FormatException&) {
          sums[id] += 1000;
        }
      }
      // Counted down after the worker's last Run, so the serving loop cannot stop while a task is
      // still to come.
      --running;
    });
  }
  ServeUntilDone(running);
  // Joins the workers before their sums are read.
  workers.clear();
  // Half of the 100 rounds fail and add 50 * 1000, the other 50 add the id: worker 3 gets 50000 +
  // 150.
  EXPECT_EQ(sums, (std::vector{50000, 50050, 50100, 50150}));
}

TEST_F(UiTasksTest, WhatATaskPostsRunsInTheSameDrain) {
  std::vector<int> order;
  std::jthread([&] {
    UiThread::Post([&] {
      order.push_back(1);
      // Joined at once, so this task is queued before the next line posts. That one still runs
      // first, because a post from the UI thread is done on the spot; Execute therefore counts 2
      // tasks, not 3.
      std::jthread([&] { UiThread::Post([&] { order.push_back(3); }); }).join();
      UiThread::Post([&] { order.push_back(2); });
    });
  }).join();
  EXPECT_TRUE(order.empty());
  EXPECT_EQ(tasks_.Execute(), 2);
  EXPECT_EQ(order, (std::vector{1, 2, 3}));
}

TEST_F(UiTasksTest, AFailureWithoutAListenerStopsNothing) {
  bool ran = false;
  std::jthread([&] {
    UiThread::Post([] { throw FormatException(u"nobody waits"); });
    UiThread::Post([&] { ran = true; });
  }).join();
  tasks_.Execute();
  EXPECT_TRUE(ran);
  ExpectFailure("nobody waits");
}

TEST_F(UiTasksTest, WorkersThatWaitLeaveWhenTheProgramEnds) {
  std::atomic<int> aborted = 0;
  {
    std::vector<std::jthread> workers;
    for (int i = 0; i < 4; ++i) {
      workers.emplace_back([&] {
        try {
          UiThread::Run([] { ADD_FAILURE() << "the UI thread never came"; });
        } catch (const ThreadAbort&) {
          ++aborted;
        }
      });
    }
    // Has to come before the block ends: the workers are joined there, and nobody serves them.
    AbortSwitch::Set();
  }
  EXPECT_EQ(aborted, 4);
  // Their work is called off: it would use what they have left behind.
  tasks_.Execute();
}

}  // namespace
}  // namespace velmo::loom
