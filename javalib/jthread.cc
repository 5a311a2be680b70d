/*
 * Runs worker threads behind handles that can be copied and dropped. Copies share a State, which
 * holds the body, the phase and what it takes to wake a sleeper; the Registry keeps the State of a
 * started thread until that thread has ended and been joined. Start enters it there, a
 * thread-local holder marks it finished at the thread's end, and a later Start or WaitForAll joins
 * it. Interrupts and the abort switch reach a worker in Sleep. Where both locks are needed, the
 * registry's comes first, then the State's.
 */
#include "javalib/jthread.h"

#include <algorithm>
#include <atomic>
#include <chrono>
#include <condition_variable>
#include <limits>
#include <mutex>
#include <optional>
#include <thread>
#include <vector>

#include "host/base/failures.h"
#include "host/system/stepped_clock.h"
#include "host/system/thread_priority.h"
#include "javalib/exceptions.h"
#include "javalib/thread_abort.h"
#include "javalib/ui_thread.h"

namespace velmo::loom {
namespace {

constexpr int64_t kLongestSleep = std::numeric_limits<int32_t>::max();

std::optional<host::ThreadPriority> PlatformPriority(int priority) {
  switch (priority) {
    case JThread::NORM_PRIORITY:
      return host::ThreadPriority::Normal;
    case JThread::MAX_PRIORITY:
      return host::ThreadPriority::Highest;
    case JThread::MIN_PRIORITY:
      return host::ThreadPriority::Lowest;
    default:
      return std::nullopt;
  }
}

}  // namespace

/// One thread of the system, ours or not.
struct JThread::State {
  enum class Phase { New, Running, Sleeping, Finished };

  std::function<void()> body;
  std::thread thread;
  std::atomic<Phase> phase = Phase::New;

  // Stays set until a sleep uses it up, so an interrupt that comes while the thread is busy isn't
  // lost.
  std::atomic<bool> interrupted = false;

  std::mutex lock;  // guards what follows
  std::condition_variable woken;
  int number = 0;  // 0 until it runs
  std::optional<host::ThreadPriority> priority;

  void Run();
  void Sleep(int64_t millis);
  void Wake(bool interrupt);
  void SetPriority(host::ThreadPriority wanted);

  /// The calling thread's.
  static std::shared_ptr<State>& Current();
};

/// All threads that were started, and the handles that `CurrentThread` gave out. It is never
/// destroyed, since threads may end later than anything else.
struct JThread::Registry {
  std::mutex lock;
  std::condition_variable finished;
  std::vector<std::shared_ptr<State>> started;
  std::vector<std::shared_ptr<JThread>> handles;

  static Registry& Get() {
    static auto* registry = new Registry;
    return *registry;
  }

  bool AllFinished() const {
    return std::ranges::all_of(started,
                               [](const auto& s) { return s->phase == State::Phase::Finished; });
  }
  /// Lets go of threads that have ended. Called under the lock.
  void Reap() {
    std::erase_if(started, [](const auto& state) {
      if (state->phase != State::Phase::Finished) return false;
      // The phase turns to Finished only as the thread is ending, so this waits for its last
      // steps, not for its body.
      state->thread.join();
      return true;
    });
  }
};

std::shared_ptr<JThread::State>& JThread::State::Current() {
  struct Holder {
    std::shared_ptr<State> state;
    // Runs as the thread ends, after Run has returned. The phase changes under the registry's
    // lock, so WaitForAll can't miss it between its check and its wait.
    ~Holder() {
      if (!state) return;
      Registry& registry = Registry::Get();
      const std::lock_guard guard(registry.lock);
      state->phase = Phase::Finished;
      registry.finished.notify_all();
    }
  };
  thread_local Holder holder;
  return holder.state;
}

void JThread::State::Run() {
  {
    const std::lock_guard guard(lock);
    // Number and priority share a lock with SetPriority: a priority set earlier is applied here, a
    // later one finds the number and is applied there.
    number = host::CurrentThreadNumber();
    if (priority) host::SetThreadPriority(number, *priority);
  }
  try {
    // Moving the body out frees what it captured as soon as it ends, even while handles keep the
    // State alive.
    std::exchange(body, nullptr)();
  } catch (const ThreadAbort&) {  // NOLINT(bugprone-empty-catch): the program ends
  } catch (const std::exception& failure) {
    host::Failures::Report("a worker thread", failure);
  }
}

void JThread::State::Sleep(int64_t millis) {
  const bool mayAbort = !UiThread::IsCurrent();
  // Checked before the first wait too, so an interrupt already pending ends the sleep at once.
  const auto isOver = [&] { return interrupted || (mayAbort && AbortSwitch::IsSet()); };
  if (host::SteppedClock::IsOn()) return host::SteppedClock::Sleep(millis, isOver);
  std::unique_lock guard(lock);
  woken.wait_for(guard, std::chrono::milliseconds(millis), isOver);
}

void JThread::State::Wake(bool interrupt) {
  // Without the lock, the wake-up could fall between a sleeper's check and its wait, and be
  // missed.
  const std::lock_guard guard(lock);
  if (interrupt) interrupted = true;
  woken.notify_all();
  host::SteppedClock::WakeSleepers();
}

void JThread::State::SetPriority(host::ThreadPriority wanted) {
  const std::lock_guard guard(lock);
  priority = wanted;
  if (number != 0) host::SetThreadPriority(number, wanted);
}

JThread::JThread(std::function<void()> start) : thread_(std::make_shared<State>()) {
  thread_->body = std::move(start);
}
JThread::JThread(std::shared_ptr<JRunnable> target)
    : JThread(std::function<void()>([target = std::move(target)] { target->Run(); })) {}

void JThread::Start() {
  if (!thread_) return;
  auto expected = State::Phase::New;
  // Copies of a handle share the phase, so just one of several callers gets past this.
  if (!thread_->phase.compare_exchange_strong(expected, State::Phase::Running)) {
    throw InvalidOperationException(u"The thread was started before.");
  }
  Registry& registry = Registry::Get();
  // Held until the thread is in the list. A body that ends at once must wait for the lock to mark
  // itself finished, so Reap can't meet a State whose `thread` isn't set yet.
  const std::lock_guard guard(registry.lock);
  registry.Reap();
  host::SteppedClock::WorkerStarts();
  thread_->thread = std::thread([state = thread_] {
    // Must come before the body, or CurrentThread inside it would make a second State and this one
    // would never be marked finished.
    State::Current() = state;
    state->Run();
    host::SteppedClock::WorkerEnds();
  });
  registry.started.push_back(thread_);
}

void JThread::Interrupt() {
  if (thread_) thread_->Wake(true);
}

void JThread::SetPriority(int newPriority) {
  priority_ = newPriority;
  const auto priority = PlatformPriority(newPriority);
  if (thread_ && priority) thread_->SetPriority(*priority);
}

void JThread::Sleep(int64_t millis) {
  if (millis <= 0) {
    // No real sleep, so a pending interrupt is left for the next one.
    Yield();
    return AbortSwitch::Check();
  }
  State& self = *CurrentState();
  self.phase = State::Phase::Sleeping;
  // Longer sleeps are cut to 2^31 - 1 ms, nearly 25 days.
  self.Sleep(std::min(millis, kLongestSleep));
  self.phase = State::Phase::Running;
  // Clearing the flag makes one interrupt end one sleep. It comes before the abort check, so with
  // both pending the interrupt is raised first.
  if (self.interrupted.exchange(false)) throw InterruptedException();
  AbortSwitch::Check();
}

void JThread::Yield() {
  std::this_thread::yield();
}

void JThread::WakeAll() {
  Registry& registry = Registry::Get();
  const std::lock_guard guard(registry.lock);
  // False leaves the interrupt flags alone; the sleepers wake only to look at the abort switch
  // again.
  for (const auto& state : registry.started) state->Wake(false);
}

std::shared_ptr<JThread::State> JThread::CurrentState() {
  std::shared_ptr<State>& state = State::Current();
  if (!state) {  // a thread that others started
    state = std::make_shared<State>();
    state->phase = State::Phase::Running;
    state->number = host::CurrentThreadNumber();
  }
  return state;
}

std::shared_ptr<JThread> JThread::CurrentThread() {
  constexpr size_t kMostBeforeCleaning = 6;
  const auto state = CurrentState();
  Registry& registry = Registry::Get();
  const std::lock_guard guard(registry.lock);
  auto& handles = registry.handles;
  const auto known =
      std::ranges::find_if(handles, [&](const auto& handle) { return handle->thread_ == state; });
  if (known != handles.end()) return *known;
  if (handles.size() > kMostBeforeCleaning) {
    std::erase_if(handles, [](const auto& handle) {
      return handle->thread_->phase != State::Phase::Running;
    });
  }
  handles.push_back(std::shared_ptr<JThread>(new JThread(state)));
  return handles.back();
}

bool JThread::IsCurrentThread(const JThread* thread) {
  return thread && thread->thread_ && thread->thread_ == CurrentState();
}

bool JThread::WaitForAll(int64_t millis) {
  Registry& registry = Registry::Get();
  std::unique_lock guard(registry.lock);
  // The wait releases the lock, which ending threads need to mark themselves finished.
  const bool all = registry.finished.wait_for(guard, std::chrono::milliseconds(millis),
                                              [&] { return registry.AllFinished(); });
  registry.Reap();
  return all;
}

bool JThread::operator==(const JThread& other) const {
  // Handles without a thread equal only themselves, not each other.
  return thread_ ? thread_ == other.thread_ : this == &other;
}

}  // namespace velmo::loom
