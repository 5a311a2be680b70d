#pragma once

#include "game/util/framework.h"

// The box in which the trophies that the player has earned are announced, one after the other.
namespace game {

void DrawTrophyEvent(Graphics& g, int x, int y);

}  // namespace game
