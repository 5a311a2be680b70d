#pragma once

#include "game/util/framework.h"

namespace game {

class Human;

/// The bar about the person that the player has picked.
void DrawHumanInfo(Graphics& g, const Human& person);

}  // namespace game
