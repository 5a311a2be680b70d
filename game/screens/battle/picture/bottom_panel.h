#pragma once

#include "game/screens/battle/battle_scene.h"

namespace game {

/// The panel under the stage, with the open menu or else the running text.
void DrawBottomInfo(Graphics& g, const BattleScene& scene);
void DrawTelop(Graphics& g, const Telops& telops);

}  // namespace game
