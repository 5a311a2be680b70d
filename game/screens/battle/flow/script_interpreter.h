#pragma once

#include <memory>
#include <span>

#include "game/data/battle/group.h"
#include "game/screens/battle/battle_scene.h"

namespace game {

/// Plays one step of a battle's script. It is made for that step and keeps nothing.
class ScriptInterpreter {
 public:
  static const CommandKind<ScriptInterpreter> kCommands[];

  explicit ScriptInterpreter(BattleScene& scene) : scene_(scene), field_(scene.field) {}

  void Run();
  /// Whether a command from a save can be played by a battle that has no menus.
  static bool IsSoundInBackground(const Command& command);

 private:
  using Self = ScriptInterpreter;

  Progress ChangeState(Command& command);
  Progress TakeOrders(Command& command);
  Progress UseItem(Command& command);
  Progress SwapParty(Command& command);
  Progress Win(Command& command);
  Progress FinishFeeding(Command& command);
  Progress Open(std::shared_ptr<BattleCommand> menu);
  /// Until the last menu has closed.
  Progress RunMenus();

  // script_opening.cc
  Progress ProBattleIn(Command& command);
  void AnnounceEnemies();
  Progress SlideIn();
  Progress Surprise(Command& command);
  Progress FirstTalk(Command& command);
  Progress EndTalk(Command& command);
  Progress Say(std::span<const Group::Speech> speeches, int& next);

  BattleScene& scene_;
  Battlefield& field_;
};

}  // namespace game
