#pragma once

#include <memory>

#include "game/screens/battle/battle_command.h"

// Makes the menus and sequences that a battle's script runs. They refer to the scene, whose stack
// holds them.
namespace game {

class Consumables;
struct BattleScene;

/// Fight, swap or item, once a turn. It queues what the player decides on.
std::shared_ptr<BattleCommand> CreateMainCommand(BattleScene& scene);
/// `target` is a place on the side that the item is meant for.
std::shared_ptr<BattleCommand> CreateItemEffect(BattleScene& scene, Consumables& item, int target);
/// Brings the front line into the order that the party screen has left.
std::shared_ptr<BattleCommand> CreateChangeChar(BattleScene& scene);
/// That of a background battle keeps nothing of the scene, and may outlive it.
std::shared_ptr<BattleCommand> CreateWin(BattleScene& scene);

}  // namespace game
