/*
 * Queues jobs in a pool and checks how Wait passes failures on and whether jobs can run at once.
 */
#include "game/ui/loading/thread_pool.h"

#include <gmock/gmock.h>

#include <latch>
#include <thread>

#include "javalib/jthread.h"

namespace game {
namespace {

using namespace testing;

class ThreadPoolTest : public Test {
  void TearDown() override { EXPECT_TRUE(JThread::WaitForAll(5000)) << "idle workers end"; }
};

TEST_F(ThreadPoolTest, TheFirstFailureIsRaisedOnceAndStopsNoOtherJob) {
  ThreadPool pool;
  // Has no lock and must end as 1, 2, 3, so these jobs have to run one after another in the order
  // queued.
  std::vector<int> done;
  pool.QueueThread([&] { done.push_back(1); });
  pool.QueueThread([] { throw std::range_error("first"); });
  pool.QueueThread([] { throw std::domain_error("second"); });
  pool.QueueThread([&] { done.push_back(2); });
  EXPECT_THROW(pool.Wait(), std::range_error);

  pool.QueueThread([&] { done.push_back(3); });
  // Throws nothing: the first failure was used up by the earlier Wait, and the second is dropped.
  pool.Wait();
  EXPECT_THAT(done, ElementsAre(1, 2, 3));
}

TEST_F(ThreadPoolTest, WithAWorkerAProcessorJobsRunSideBySide) {
  if (std::thread::hardware_concurrency() < 2) GTEST_SKIP();
  // Each job waits for the other, so a single worker would hang in the first.
  std::latch bothRun(2);
  ThreadPool pool;
  pool.SetThreadMax();
  for (int i = 0; i < 2; ++i) pool.QueueThread([&] { bothRun.arrive_and_wait(); });
  pool.Wait();
}

}  // namespace
}  // namespace game
