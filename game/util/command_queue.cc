/*
 * Changes the queue, also while a handler is at work on its head. `running_index_` follows that
 * command as others go in front of it, and `insert_index_` tells `Add` where to insert.
 */
#include "game/util/command_queue.h"

#include <algorithm>
#include <string>
#include <utility>

#include "framework/util/log.h"
#include "game/util/fields.h"

namespace game {
namespace {

void LogLine(const std::string& ascii) {
  velmo::loom::Log::Info(std::u16string(ascii.begin(), ascii.end()));
}

}  // namespace

void CommandQueue::Add(const Command& command) {
  const auto end = static_cast<int32_t>(size());
  if (insert_index_ == kAppend) return Insert(end, command);
  // The index may come from a save.
  insert_index_ = std::clamp(insert_index_, 0, end);
  // Moving on keeps the order of the calls: from index 1, the first goes to 1 and the second to 2.
  Insert(insert_index_++, command);
}

void CommandQueue::Clear() {
  commands_.clear();
  // Keeps the end of the step from writing back or removing a command that is gone.
  running_index_ = kNotRunning;
  if (insert_index_ != kAppend) insert_index_ = 0;
}

void CommandQueue::ListCommands(Fields& fields) {
  fields.List(commands_, [&](Command& command) { command.ListFields(fields); });
}

void CommandQueue::Insert(int32_t index, Command command) {
  if (lengthOf_) command.LengthenTo(lengthOf_(command.opcode()));
  commands_.insert(commands_.begin() + index, command);
  if (index <= running_index_) ++running_index_;
}

void CommandQueue::RemoveRunning() {
  if (running_index_ == kNotRunning) return;
  // The index is reset too, or `~RunningCommand` would overwrite the command that moved up.
  commands_.erase(commands_.begin() + std::exchange(running_index_, kNotRunning));
}

void CommandQueue::LogFailed(std::string_view name, const Command& command) {
  LogLine("script=" + command.ToString() + " (" + std::string(name) + ")");
}

void CommandQueue::LogUnknown(const Command& command) {
  if (std::exchange(logged_unknown_, true)) return;
  LogLine("the unknown command " + command.ToString() + " blocks its queue");
}

}  // namespace game
