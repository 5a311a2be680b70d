/*
 * Keeps a list of weighted steps and a position in it. BeginSteps lays down the client's three,
 * AddStartProcess puts the game's behind them, and EndSteps closes the list; the calls need that
 * order. CurrentStep and FinishStep then walk through it, while one lock lets other threads read
 * the progress.
 */
#include "framework/online/start/start_steps.h"

#include <algorithm>

namespace velmo::loom {
namespace {

constexpr int kComplete = 100;
constexpr int kLoginTasks = 2;  // the answer has come; all is done
// Must equal the number of steps that BeginSteps lays down, or EndSteps misjudges whether the game
// added any.
constexpr size_t kOwnFirstSteps = 3;

}  // namespace

void StartSteps::AddStartProcess(std::u16string_view name, int taskCount) {
  const std::lock_guard guard(lock_);
  processList_.push_back({std::u16string(name), taskCount});
}

void StartSteps::BeginSteps() {
  // Stands before the guard because ResetProgress takes the same lock, and a std::mutex cannot be
  // locked twice by one thread.
  ResetProgress();
  const std::lock_guard guard(lock_);
  processNow_ = 0;
  processList_ = {{std::u16string(kLoginStep), kLoginTasks},
                  {std::u16string(kAppListStep), 1},
                  {std::u16string(kGameStep), 1}};
}

void StartSteps::EndSteps() {
  const std::lock_guard guard(lock_);
  // Measured before the end step is added; with it the list would be longer than three even
  // without steps of the game.
  processProgressOn_ = processList_.size() > kOwnFirstSteps;
  processList_.push_back({std::u16string(kEndStep), 1});
}

std::optional<std::u16string> StartSteps::CurrentStep() const {
  const std::lock_guard guard(lock_);
  if (processNow_ >= processList_.size()) return std::nullopt;
  return processList_[processNow_].Name;
}

void StartSteps::FinishStep() {
  const std::lock_guard guard(lock_);
  // With no step left, `at` raises.
  StartProcess& step = processList_.at(processNow_++);
  step.TaskIndex = step.TaskCount;
}

void StartSteps::SetLoginTasksDone(int count) {
  const std::lock_guard guard(lock_);
  // A late report from the login must not change its count once the step is finished.
  if (processNow_ == 0 && !processList_.empty()) processList_.front().TaskIndex = count;
}

int StartSteps::GetStartProgress() const {
  const std::lock_guard guard(lock_);
  if (!processProgressOn_) return (systemProgress_ + gameProgress_) / 2;
  int done = 0, total = 0;
  for (const StartProcess& step : processList_) {
    done += step.TaskIndex;
    total += step.TaskCount;
  }
  // Example: login weighs 2, and applist, start, one step of the game and end weigh 1 each, 6 in
  // all. After the login this gives 2 * 100 / 6 = 33, rounded down.
  return done * kComplete / total;
}

void StartSteps::ResetProgress() {
  const std::lock_guard guard(lock_);
  systemProgress_ = gameProgress_ = 0;
}

void StartSteps::SetOnStartProgress(int progress) {
  const std::lock_guard guard(lock_);
  // The present value is the lower bound: at 40, a report of 30 leaves 40, and one of 130 gives
  // 100.
  gameProgress_ = std::clamp(progress, gameProgress_, kComplete);
}

void StartSteps::SetSystemStartProgress(int progress) {
  const std::lock_guard guard(lock_);
  systemProgress_ = std::clamp(progress, systemProgress_, kComplete);
}

}  // namespace velmo::loom
