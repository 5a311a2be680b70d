/*
 * Runs queued jobs on short-lived threads that share one `State` under a single mutex.
 * `QueueThread` adds a job and starts a worker while fewer than `workerMax` exist; a worker takes
 * jobs from the front and leaves when none are queued. Each job that ends wakes the waiters:
 * `Wait` follows the falling count, and `IsWork` rethrows the first failure once it reaches zero.
 */
#include "game/ui/loading/thread_pool.h"

#include <algorithm>
#include <condition_variable>
#include <deque>
#include <exception>
#include <mutex>
#include <thread>
#include <utility>

#include "framework/util/log.h"
#include "game/util/framework.h"
#include "javalib/exceptions.h"
#include "javalib/jthread.h"

namespace game {

struct ThreadPool::State {
  std::mutex lock;
  std::condition_variable jobEnded;
  std::deque<Job> queued;
  int running = 0;
  int workers = 0, workerMax = 1;
  std::exception_ptr firstFailure;

  int JobsLeft() const { return static_cast<int>(queued.size()) + running; }
};

ThreadPool::ThreadPool() : state_(std::make_shared<State>()) {}

ThreadPool::~ThreadPool() {
  std::unique_lock guard(state_->lock);
  state_->queued.clear();
  state_->jobEnded.wait(guard, [this] { return state_->running == 0; });
}

void ThreadPool::SetThreadMin() {
  const std::lock_guard guard(state_->lock);
  state_->workerMax = 1;
}

void ThreadPool::SetThreadMax(int atLeast) {
  const std::lock_guard guard(state_->lock);
  state_->workerMax = std::max(static_cast<int>(std::thread::hardware_concurrency()), atLeast);
}

void ThreadPool::QueueThread(Job job) {
  const std::lock_guard guard(state_->lock);
  state_->queued.push_back(std::move(job));
  if (state_->workers >= state_->workerMax) return;
  // The worker holds its own share of the state, since it still uses the lock after its last job,
  // when the pool itself may be gone.
  JThread([state = state_] { Work(*state); }).Start();
  ++state_->workers;
}

void ThreadPool::Work(State& state) {
  std::unique_lock guard(state.lock);
  while (!state.queued.empty()) {
    const Job job = std::move(state.queued.front());
    state.queued.pop_front();
    ++state.running;
    guard.unlock();
    std::exception_ptr failure;
    try {
      job();
    } catch (...) {  // also the end of the program, which then ends the waiting thread
      failure = std::current_exception();
      Log::Info(Describe(failure));  // only the first one reaches the caller
    }
    guard.lock();
    if (!state.firstFailure) state.firstFailure = failure;
    --state.running;
    state.jobEnded.notify_all();
  }
  // Done under the same hold of the lock as the last look at the queue, so `QueueThread` can't
  // count on a worker that has already given up.
  --state.workers;
}

int ThreadPool::GetWorkCount() const {
  const std::lock_guard guard(state_->lock);
  return state_->JobsLeft();
}

bool ThreadPool::IsWork() {
  const std::lock_guard guard(state_->lock);
  if (state_->JobsLeft() > 0) return true;
  if (state_->firstFailure) std::rethrow_exception(std::exchange(state_->firstFailure, nullptr));
  return false;
}

void ThreadPool::Wait(const std::function<void(int left)>& onProgress) {
  for (int left = GetWorkCount(); IsWork();) {
    std::unique_lock guard(state_->lock);
    // With 5 jobs last seen, this ends at 4 or fewer, so several quick jobs may share one report.
    state_->jobEnded.wait(guard, [&] { return state_->JobsLeft() < left; });
    left = state_->JobsLeft();
    guard.unlock();
    if (onProgress) onProgress(left);
  }
}

}  // namespace game
