#pragma once

#include "game/screens/battle/battle_scene.h"

namespace game {

/// The bar over the stage: name, HP, MP and aura of the front line. A tall window shows the voyage
/// or the exploration above it.
void DrawUpinfo(Graphics& g, const BattleScene& scene);

/// A value in hundredths. While a battle opens it counts up from nothing.
int ShownHundredths(const BattleScene& scene, int value);

}  // namespace game
