#pragma once

#include <atomic>
#include <cstdint>
#include <exception>
#include <functional>
#include <memory>
#include <string>
#include <vector>

// This game doesn't use them.
namespace velmo::loom {

class ResourceManager;

/// Loads a resource archive into a field that is still empty, or runs a callback with a name.
class LoadTask {
 public:
  enum class States { None, Loading, Complete, Failure };
  using Field = std::shared_ptr<ResourceManager>;
  using TaskMethod = std::function<void(const std::u16string& name)>;

  /// Loads the packaged archive of that number, or of that directory, into `res` or into a new
  /// manager. The field must live until the task has run.
  LoadTask(Field& field, int resRecord, Field res);
  LoadTask(Field& field, std::u16string resDirectory, Field res);
  LoadTask(TaskMethod method, std::u16string name);

  void Execute();

  /// Whether both do the same: by name, without one by field.
  bool IsSameAs(const LoadTask& other) const;

 private:
  friend class ResourceLoader;
  /// Executes the task and keeps how it went.
  void Run();

  const std::u16string name_;
  const TaskMethod method_;
  Field* const field_ = nullptr;
  const Field resource_;
  const int32_t resRecord_ = -1;
  const std::u16string resDirectory_;
  std::atomic<States> state_ = States::None;
  std::exception_ptr error_;
};

/// A queue of load tasks that run one after another on a worker thread.
class ResourceLoader {
 public:
  // A task that does the same as an earlier one takes its place.
  void Add(LoadTask::TaskMethod method, std::u16string name);
  void Add(LoadTask::Field& field, std::u16string resName);
  void Add(LoadTask::Field& field, int resRecord, LoadTask::Field res);

  /// Runs what is not complete yet and waits for it. The first failure is raised once all have run;
  /// another call then tries the failed ones again. Loading needs the UI thread, so don't wait
  /// there.
  void StartLoading();
  /// How much is complete, in percent; 100 when there is nothing to do.
  int Progress() const;

 private:
  void Add(std::shared_ptr<LoadTask> task);

  std::vector<std::shared_ptr<LoadTask>> tasks_;
};

/// Tells others how far a job has come.
class Progress {
 public:
  int32_t Value() const { return value_; }
  void SetValue(int32_t value) { value_ = value; }

 private:
  std::atomic<int32_t> value_ = 0;
};

}  // namespace velmo::loom
