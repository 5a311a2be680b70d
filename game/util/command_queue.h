#pragma once

#include <cstdint>
#include <functional>
#include <string_view>
#include <vector>

#include "game/util/command_kind.h"

namespace game {

/// What a person, a vehicle, an explorer or a fighter is going to do, head first; its actor owns
/// it. A handler may add, insert and clear as it likes and still write to the command it was
/// handed. That writing reaches the queue when the handler returns. `kDone` removes the handler's
/// own command wherever it then stands, and nothing when the queue was cleared meanwhile.
class CommandQueue {
 public:
  static constexpr int32_t kAppend = -1;
  using Lengths = size_t(int32_t opcode);

  CommandQueue() = default;
  /// New commands get these lengths: whoever makes one leaves out the zeros at its end.
  explicit CommandQueue(Lengths& lengthOf) : lengthOf_(&lengthOf) {}

  bool empty() const { return commands_.empty(); }
  size_t size() const { return commands_.size(); }
  auto begin() const { return commands_.begin(); }
  auto end() const { return commands_.end(); }
  /// None when the queue is empty.
  Command* Head() { return empty() ? nullptr : &commands_.front(); }
  const Command* Head() const { return empty() ? nullptr : &commands_.front(); }
  /// -1 when the queue is empty.
  int32_t HeadOpcode() const { return empty() ? -1 : commands_.front().opcode(); }

  /// At the end; during a step right behind the running command, in the order of the calls.
  void Add(const Command& command);
  /// Ahead of everything, also of the running command, which resumes afterwards.
  void InsertFront(const Command& command) { Insert(0, command); }
  void Clear();

  /// One tick: steps the head with `step(Command&)`, and the next, until one asks to wait.
  template <class Step>
  void Run(Step&& step) {
    while (!empty()) {
      RunningCommand running(*this);
      if (!running.Conclude(step(running.command))) return;
    }
  }

  /// The same with a table. A command that is not in it stays at the head and is logged once.
  void Run(auto& actor, const auto& kinds) {
    Run([&](Command& command) { return Dispatch(actor, kinds, command); });
  }

  std::vector<Command>& commands() { return commands_; }

  // Saves hold these two, though not always side by side.
  void ListCommands(Fields& fields);
  /// Where `Add` puts the next command, or `kAppend`.
  int32_t& insert_index() { return insert_index_; }

 private:
  static constexpr int32_t kNotRunning = -1;

  Progress Dispatch(auto& actor, const auto& kinds, Command& command) {
    const auto* kind = KindOf(kinds, command.opcode());
    if (!kind) {
      LogUnknown(command);
      return Progress::kWait;
    }
    try {
      return std::invoke(kind->step, actor, command);
    } catch (...) {
      LogFailed(kind->name, command);
      throw;
    }
  }

  /// The handler's copy of the head. It is written back also when the handler fails.
  class RunningCommand {
   public:
    explicit RunningCommand(CommandQueue& queue) : command(queue.commands_.front()), queue_(queue) {
      queue_.running_index_ = 0;
      queue_.insert_index_ = 1;
    }
    RunningCommand(const RunningCommand&) = delete;
    ~RunningCommand() {
      if (queue_.running_index_ != kNotRunning) queue_.commands_[queue_.running_index_] = command;
      queue_.running_index_ = kNotRunning;
      queue_.insert_index_ = kAppend;
    }

    /// Answers whether the tick goes on.
    bool Conclude(Progress progress) {
      if (progress == Progress::kDone || progress == Progress::kDoneAndWait) queue_.RemoveRunning();
      return progress == Progress::kDone || progress == Progress::kYield;
    }

    Command command;

   private:
    CommandQueue& queue_;
  };

  void Insert(int32_t index, Command command);
  void RemoveRunning();
  static void LogFailed(std::string_view name, const Command& command);
  void LogUnknown(const Command& command);

  Lengths* lengthOf_ = nullptr;
  std::vector<Command> commands_;
  int32_t insert_index_ = kAppend;
  int32_t running_index_ = kNotRunning;
  bool logged_unknown_ = false;
};

}  // namespace game
