/*
 * Keeps a time that moves only when it is advanced, and lets workers sleep by it. The thread that
 * called `Start` passes its own sleeps by advancing the time, while others wait until it reaches
 * their end, their condition holds or the clock stops.
 */
#include "host/system/stepped_clock.h"

#include <algorithm>
#include <atomic>
#include <condition_variable>
#include <mutex>
#include <thread>
#include <vector>

namespace host {
namespace {

constexpr int64_t kFirstDay = 1'780'315'200'000;  // 1 June 2026, at noon in Greenwich

struct Sleeper {
  int64_t until;
  const std::function<bool()>& is_over;
};

struct State {
  std::atomic<bool> on = false;
  std::atomic<int64_t> now = kFirstDay;

  std::mutex lock;  // guards what follows
  std::condition_variable changed;
  std::thread::id stepper;
  std::vector<const Sleeper*> sleepers;
  int workers = 0;

  bool Sleeps(const Sleeper& sleeper) const {
    return on && now < sleeper.until && !sleeper.is_over();
  }
};

State& TheState() {
  static auto* state = new State;  // threads may outlive the program's statics
  return *state;
}

}  // namespace

void SteppedClock::Start() {
  State& state = TheState();
  const std::lock_guard guard(state.lock);
  state.stepper = std::this_thread::get_id();
  state.on = true;
}

void SteppedClock::Stop() {
  TheState().on = false;
  WakeSleepers();
}

bool SteppedClock::IsOn() {
  return TheState().on;
}

int64_t SteppedClock::Now() {
  return TheState().now;
}

void SteppedClock::Advance(int64_t millis) {
  TheState().now += millis;
  WakeSleepers();
}

void SteppedClock::Sleep(int64_t millis, const std::function<bool()>& is_over) {
  State& state = TheState();
  std::unique_lock guard(state.lock);
  if (state.stepper == std::this_thread::get_id()) {
    // `Advance` takes the same lock through `WakeSleepers`.
    guard.unlock();
    Advance(millis);
    return std::this_thread::yield();
  }
  const Sleeper sleeper{state.now + millis, is_over};
  // The list points into this stack frame, so the entry is removed before returning. `is_over`
  // runs under the lock and must not call back into what takes it.
  state.sleepers.push_back(&sleeper);
  state.changed.wait(guard, [&] { return !state.Sleeps(sleeper); });
  std::erase(state.sleepers, &sleeper);
}

void SteppedClock::WakeSleepers() {
  // The lock keeps a change from slipping in between a sleeper's check and its wait, where the
  // notification would be lost.
  const std::lock_guard guard(TheState().lock);
  TheState().changed.notify_all();
}

void SteppedClock::WorkerStarts() {
  const std::lock_guard guard(TheState().lock);
  ++TheState().workers;
}

void SteppedClock::WorkerEnds() {
  const std::lock_guard guard(TheState().lock);
  --TheState().workers;
}

bool SteppedClock::AllWorkersSleep() {
  State& state = TheState();
  const std::lock_guard guard(state.lock);
  // Asked anew, since a sleeper whose time has come stays listed until its thread runs, yet
  // already counts as busy.
  const auto sleeps = [&](const Sleeper* sleeper) { return state.Sleeps(*sleeper); };
  return std::ranges::count_if(state.sleepers, sleeps) >= state.workers;
}

}  // namespace host
