#pragma once

#include "game/util/framework.h"

namespace game {

class Enemy;
class Equip;

/// Over `DrawEquipSlot` at the same place: the slots that a piece would take, blinking by `tick`.
/// Nothing for a piece that does not fit.
void DrawSlotPreview(Graphics& g, const Enemy& wearer, const Equip& piece, int x, int y, int tick,
                     int changeIndex = -1);

}  // namespace game
