/*
 * Fills empty resource manager fields or runs callbacks, in queue order on one worker thread,
 * while the caller of `StartLoading` sleeps and polls. The two threads meet in the atomic `state_`
 * of a task, which the worker sets last. A failure is kept as an exception and raised again in the
 * calling thread.
 */
#include "framework/resources/loading/load_task.h"

#include <algorithm>

#include "framework/platform/records/record_store.h"
#include "framework/resources/resource_manager.h"
#include "javalib/jthread.h"

namespace velmo::loom {

LoadTask::LoadTask(Field& field, int resRecord, Field res)
    : field_(&field), resource_(std::move(res)), resRecord_(resRecord) {}
LoadTask::LoadTask(Field& field, std::u16string resDirectory, Field res)
    : field_(&field), resource_(std::move(res)), resDirectory_(std::move(resDirectory)) {}
LoadTask::LoadTask(TaskMethod method, std::u16string name)
    : name_(std::move(name)), method_(std::move(method)) {}

// A callback without a name matches nothing, since it has no field either, so several of them can
// stand in the queue.
bool LoadTask::IsSameAs(const LoadTask& other) const {
  return name_.empty() ? field_ && field_ == other.field_ : name_ == other.name_;
}

void LoadTask::Execute() {
  if (!field_) {
    if (method_) method_(name_);
    return;
  }
  // A filled field is left alone. An empty one is set only after loading has succeeded, so a
  // failed task can be tried again.
  if (*field_) return;
  const Field manager = resource_ ? resource_ : std::make_shared<ResourceManager>();
  if (resRecord_ != -1) {
    manager->Load(RecordStore::ReadRecord(1, resRecord_));
  } else {
    manager->Load(resDirectory_);
  }
  *field_ = manager;
}

void LoadTask::Run() {
  try {
    Execute();
    state_ = States::Complete;
  } catch (const std::exception&) {
    // Stored before the state changes, because the waiting thread reads `error_` once it sees
    // Failure.
    error_ = std::current_exception();
    state_ = States::Failure;
  }
}

void ResourceLoader::Add(std::shared_ptr<LoadTask> task) {
  const auto same =
      std::ranges::find_if(tasks_, [&](const auto& other) { return task->IsSameAs(*other); });
  // The replacement keeps the place in the queue but starts in state None, so it runs even if the
  // old task was complete.
  if (same != tasks_.end()) {
    *same = std::move(task);
  } else {
    tasks_.push_back(std::move(task));
  }
}
void ResourceLoader::Add(LoadTask::TaskMethod method, std::u16string name) {
  Add(std::make_shared<LoadTask>(std::move(method), std::move(name)));
}
void ResourceLoader::Add(LoadTask::Field& field, std::u16string resName) {
  Add(std::make_shared<LoadTask>(field, std::move(resName), nullptr));
}
void ResourceLoader::Add(LoadTask::Field& field, int resRecord, LoadTask::Field res) {
  Add(std::make_shared<LoadTask>(field, resRecord, std::move(res)));
}

void ResourceLoader::StartLoading() {
  std::vector<std::shared_ptr<LoadTask>> waiting;
  for (const auto& task : tasks_) {
    if (task->state_ == LoadTask::States::Complete) continue;
    // Marked before the thread starts; otherwise the wait below could find nothing loading and end
    // at once.
    task->state_ = LoadTask::States::Loading;
    waiting.push_back(task);
  }
  JThread([waiting] {
    for (const auto& task : waiting) task->Run();
  }).Start();
  const auto isLoading = [](const auto& task) { return task->state_ == LoadTask::States::Loading; };
  while (std::ranges::any_of(waiting, isLoading)) JThread::Sleep(10);
  for (const auto& task : waiting) {
    if (task->state_ == LoadTask::States::Failure) std::rethrow_exception(task->error_);
  }
}

int ResourceLoader::Progress() const {
  if (tasks_.empty()) return 100;
  const auto complete = std::ranges::count_if(
      tasks_, [](const auto& task) { return task->state_ == LoadTask::States::Complete; });
  // Multiplying first keeps the precision: 2 of 3 tasks give 200 / 3 = 66.
  return static_cast<int>(complete * 100 / static_cast<ptrdiff_t>(tasks_.size()));
}

}  // namespace velmo::loom
