#pragma once

namespace game {

class MapSteering;
struct GameScene;

/// Answers the keys of this update, as the state of the game screen has them.
void HandleKeys(GameScene& scene, MapSteering& steering);

}  // namespace game
