#pragma once

#include <memory>
#include <vector>

#include "game/screens/battle/battle_command.h"

namespace game {

/// The open menus of a battle. Only the top one runs; whoever pushes one may keep it, and reads its
/// answer in its own next step, which comes once that one has ended.
class CommandStack {
 public:
  bool empty() const { return entries_.empty(); }
  /// None when there is none.
  BattleCommand* Top() const { return empty() ? nullptr : entries_.back().command.get(); }
  /// None also while the top one has not begun, or has just ended.
  BattleCommand* Running() const;

  void PushBattleCommand(std::shared_ptr<BattleCommand> command);
  /// One step of the top one. False once all have ended.
  bool ExecuteCommand();

 private:
  enum Mode { PROC_INIT, PROC_UPDATA, PROC_FINISH };
  struct Entry {
    std::shared_ptr<BattleCommand> command;
    Mode mode = PROC_INIT;
  };

  std::vector<Entry> entries_;  // the top one last
};

}  // namespace game
