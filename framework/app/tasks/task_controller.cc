/*
 * Runs a tree of tasks through one callback. Update steps the head of the main chain, and Step
 * handles a task's child chains before the task itself. pointer_ marks where Add and BeginChilds
 * build, both inside the callback and between updates. Tasks are owned through Next and Childs,
 * and those that Clear takes away stay in cleared_ until an update is through, so the running task
 * outlives its own callback.
 */
#include "framework/app/tasks/task_controller.h"

#include "framework/io/streams/stream_util.h"
#include "framework/util/log.h"
#include "javalib/numbers.h"

namespace velmo::loom {
namespace {

/// Calls `visit` for a chain, each task before its children, until it answers true.
template <typename Visit>
bool VisitChain(Task* task, const Visit& visit) {
  for (; task; task = task->Next.get()) {
    if (visit(*task)) return true;
    for (const std::unique_ptr<Task>& child : task->Childs) {
      if (VisitChain(child.get(), visit)) return true;
    }
  }
  return false;
}

}  // namespace

void TaskController::Update() {
  if (!first_) return;
  OnBeginTask();
  // A head that ends makes way at once: if A and B end in their step and C does not, one update
  // steps all three.
  while (first_) {
    Task* const head = first_.get();
    if (!Step(*head)) break;
    RemoveFromTop(head);
  }
  cleared_.clear();
  OnEndTask();
}

/// The callback may have put others in front of the task, or cleared the script.
void TaskController::RemoveFromTop(const Task* task) {
  std::unique_ptr<Task>* link = &first_;
  while (*link && link->get() != task) link = &(*link)->Next;
  // The rest of the chain is taken out before the old task is deleted, so it survives. With X put
  // in front of A, the link changed is the one in X.
  if (*link) *link = std::move((*link)->Next);
}

bool TaskController::Step(Task& task) {
  while (true) {
    // Children go on even when their parent has ended, and the parent stays in its chain until
    // they are done.
    StepChilds(task);
    if (task.IsEnded()) break;
    const bool hadChilds = !task.Childs.empty();
    Call(task);
    // Its first children begin in the same update, and then it runs once more.
    if (hadChilds || task.Childs.empty()) break;
  }
  return task.IsEnded() && task.Childs.empty();
}

void TaskController::StepChilds(Task& task) {
  for (size_t i = 0; i < task.Childs.size();) {
    // Indexed afresh each time, since a callback may add to the list and move its storage.
    while (task.Childs[i] && Step(*task.Childs[i])) {
      task.Childs[i] = std::move(task.Childs[i]->Next);
    }
    if (task.Childs[i]) {
      ++i;
    } else {
      task.Childs.erase(task.Childs.begin() + static_cast<std::ptrdiff_t>(i));
    }
  }
}

void TaskController::Call(Task& task) {
  ++task.Frame;
  ++task.Count;
  if (task.Paint && task.Paint->AutoReset) task.Paint->Reset();
  // Without a callback each task ends as it is reached, so the script runs empty.
  if (!DoTask) return task.End();
  task.FrameChecker.Init(task.Frame);
  // What the callback adds goes behind this task.
  pointer_ = &task;
  bool finish = false;
  try {
    DoTask(*this, task, finish);
  } catch (const std::exception& failure) {
    pointer_ = nullptr;
    Log::Info(u"タスクの実行に失敗しました:" + task.ToString() + u" : " + Describe(failure));
    throw;
  }
  pointer_ = nullptr;
  if (finish) task.End();
}

Task& TaskController::Add(std::unique_ptr<Task> task) {
  Task* const added = task.get();
  if (beginInsert_ || !first_) {
    task->Next = std::move(first_);
    first_ = std::move(task);
  } else {
    Task& before = pointer_ ? *pointer_ : *Last();
    // Adding B and then C while A runs before Z gives A, B, C, Z. The added task's own Next is
    // overwritten, so tasks go in one at a time.
    task->Next = std::move(before.Next);
    before.Next = std::move(task);
  }
  beginInsert_ = false;
  pointer_ = added;
  return *added;
}

void TaskController::BeginChilds() {
  if (!first_) Add(std::make_unique<Task>());
  if (!pointer_) pointer_ = first_.get();
  // Remembers the parent for EndChilds, so pairs may be nested.
  stack_.push_back(pointer_);
  // A blank task heads the new chain, because Add needs one to follow.
  pointer_->Childs.push_back(std::make_unique<Task>());
  pointer_ = pointer_->Childs.back().get();
}

void TaskController::EndChilds() {
  if (stack_.empty()) return;
  pointer_ = stack_.back();
  stack_.pop_back();
}

void TaskController::Clear() {
  // The running task may be one of them.
  cleared_.push_back(std::move(first_));
  pointer_ = nullptr;
  stack_.clear();
}

Task* TaskController::Search(int id) const {
  Task* found = nullptr;
  VisitChain(first_.get(), [&](Task& task) {
    // An ended task has lost its id and is no longer found under it.
    if (task.Id == id) found = &task;
    return found != nullptr;
  });
  return found;
}

std::vector<Task*> TaskController::SearchAll(int id) const {
  std::vector<Task*> found;
  VisitChain(first_.get(), [&](Task& task) {
    if (task.Id == id) found.push_back(&task);
    return false;
  });
  return found;
}

Task* TaskController::Last() const {
  Task* last = first_.get();
  while (last && last->Next) last = last->Next.get();
  return last;
}

int TaskController::GetTotal() const {
  int total = 0;
  for (const Task* task = first_.get(); task; task = task->Next.get()) ++total;
  return total;
}

std::u16string TaskController::ToString() const {
  std::u16string text;
  int position = 0;
  for (const Task* task = first_.get(); task; task = task->Next.get()) {
    if (position > 0) text += u'\n';
    text += u"[" + JInteger::ToString(position++) + u"] " + task->ToString();
  }
  return text;
}

void TaskController::Serialize(OutputStream& os) const {
  StreamUtil::WriteBoolean(os, first_ != nullptr);
  if (first_) first_->Serialize(os);
}

void TaskController::Deserialize(InputStream& stream) {
  // The old script goes even when the stream holds none.
  Clear();
  if (StreamUtil::ReadBoolean(stream)) first_ = Task::Deserialize(stream);
}

}  // namespace velmo::loom
