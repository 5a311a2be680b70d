#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "framework/app/tasks/task.h"

// This game has no such tasks: whoever acts over time has a `CommandQueue`.
namespace velmo::loom {

/// Runs a script of tasks, one step a call, through one callback. Use from one thread.
class TaskController {
 public:
  /// Does one step of a task; setting `finish` ends it.
  using DoTaskDelegate = std::function<bool(TaskController&, Task&, bool& finish)>;

  explicit TaskController(DoTaskDelegate doTask = nullptr) : DoTask(std::move(doTask)) {}
  virtual ~TaskController() = default;

  void SetDoTaskMethod(DoTaskDelegate method) { DoTask = std::move(method); }
  void Update();

  // Building the script. What is added follows the task that runs, or the last one added.
  /// The next task goes in front of all.
  void BeginInsert() { beginInsert_ = true; }
  virtual Task& Add(std::unique_ptr<Task> task);
  /// What is added until `EndChilds` runs beside the last task added.
  void BeginChilds();
  void EndChilds();
  static void Remove(Task& task) { task.End(); }
  virtual void Clear();

  // Searches go from the first task on, each before its children.
  Task* Search(int id) const;
  std::vector<Task*> SearchAll(int id) const;
  Task* First() const { return first_.get(); }
  Id FirstId() const { return first_ ? first_->Id : Id::Empty; }
  Task* Last() const;
  bool Empty() const { return !first_; }
  /// Without children.
  int GetTotal() const;
  std::u16string ToString() const;

  virtual void Serialize(OutputStream& os) const;
  virtual void Deserialize(InputStream& stream);

 protected:
  virtual void OnBeginTask() {}
  virtual void OnEndTask() {}

  DoTaskDelegate DoTask;

 private:
  void RemoveFromTop(const Task* task);
  bool Step(Task& task);
  void StepChilds(Task& task);
  void Call(Task& task);

  std::unique_ptr<Task> first_;
  Task* pointer_ = nullptr;   // the task that runs, or was added last
  std::vector<Task*> stack_;  // pointers to go back to
  bool beginInsert_ = false;
  std::vector<std::unique_ptr<Task>> cleared_;  // until the update ends
};

}  // namespace velmo::loom
