#pragma once

#include "game/util/framework.h"

namespace game {

class MapSteering;
struct GameScene;

/// The bar of the states that change the island: what to choose next, and what it costs or brings.
void DrawBuildingBar(Graphics& g, const GameScene& scene);

/// While a finger holds the cursor: that it can be moved, and that the edges scroll.
void DrawDragHints(Graphics& g, const GameScene& scene, MapSteering& steering);

}  // namespace game
