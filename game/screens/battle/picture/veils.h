#pragma once

#include "game/screens/battle/battle_scene.h"

// What covers the whole view when a battle begins and ends.
namespace game {

/// The curtain, and the map over which it closes. Its colour tells who has the first strike.
void DrawBattleIn(Graphics& g, const BattleScene& scene);
void DrawScreenFade(Graphics& g, const BattleScene& scene);

/// Starts and ends gently, a frame early.
int GetPosByCos(int maxFrame, int counter, int startPos, int endPos);

}  // namespace game
