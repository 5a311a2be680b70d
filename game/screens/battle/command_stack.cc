/*
 * Steps the top entry of a stack of commands and removes finished ones at the start of the next
 * step.
 */
#include "game/screens/battle/command_stack.h"

#include <utility>

namespace game {

BattleCommand* CommandStack::Running() const {
  return !empty() && entries_.back().mode == PROC_UPDATA ? Top() : nullptr;
}

void CommandStack::PushBattleCommand(std::shared_ptr<BattleCommand> command) {
  entries_.push_back({std::move(command)});
}

bool CommandStack::ExecuteCommand() {
  std::erase_if(entries_, [](const Entry& entry) { return entry.mode == PROC_FINISH; });
  if (empty()) return false;
  const size_t top = entries_.size() - 1;  // its step may push another
  // The reference outlasts a growth of `entries_`, since the entry holds a pointer to the command.
  BattleCommand& command = *Top();
  if (std::exchange(entries_[top].mode, PROC_UPDATA) == PROC_INIT) command.Init();
  if (!command.Updata()) entries_[top].mode = PROC_FINISH;
  return true;
}

}  // namespace game
