#pragma once

#include "game/util/framework.h"

// Pictures of the party that other screens show too.
namespace game {

class Enemy;

/// The strip of all party members; `search` gives it the frame that it needs over a map.
void DrawBattleMembar(Graphics& g, int x, int y, int anchor, bool search);
/// The piece at `changeIndex` is left out.
void DrawEquipSlot(Graphics& g, const Enemy& enemy, int x, int y, int changeIndex = -1);

}  // namespace game
