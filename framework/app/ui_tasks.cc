/*
 * Carries work from any thread to the UI thread. Post queues it and wakes the program, and Execute
 * runs it there. Work posted on the UI thread itself runs at once, ahead of what is waiting.
 */
#include "framework/app/ui_tasks.h"

#include "framework/util/log.h"
#include "host/program/program.h"

namespace velmo::loom {
namespace {

/// Nobody waits for the work, so its failure ends here.
void RunAlone(const TaskQueue::Task& task) {
  try {
    task();
  } catch (const std::exception& failure) {
    Log::Info(u"A task of the UI thread failed", failure);
  }
}

}  // namespace

void TaskQueue::Add(Task task) {
  const std::lock_guard guard(lock_);
  tasks_.push_back(std::move(task));
}

std::optional<TaskQueue::Task> TaskQueue::Take() {
  const std::lock_guard guard(lock_);
  if (tasks_.empty()) return std::nullopt;
  // Moved out under the lock but run after it is released, so a task may add more work without a
  // deadlock.
  Task task = std::move(tasks_.front());
  tasks_.pop_front();
  return task;
}

UiTasks& UiTasks::GetInstance() {
  // Never deleted, so threads still running at exit find it intact.
  static auto* tasks = new UiTasks;
  return *tasks;
}

void UiTasks::Start() {
  // Set before the shell is known, so that IsUiThread is right from the first call through it.
  uiThread_ = std::this_thread::get_id();
  UiThread::SetShell(this);
}

bool UiTasks::IsUiThread() const {
  return uiThread_ == std::this_thread::get_id();
}

void UiTasks::Post(std::function<void()> work) {
  if (IsUiThread()) return RunAlone(work);
  queue_.Add(std::move(work));
  host::Program::Wake();
}

int UiTasks::Execute() {
  int count = 0;
  for (std::optional<TaskQueue::Task> task; (task = queue_.Take()); ++count) RunAlone(*task);
  return count;
}

}  // namespace velmo::loom
