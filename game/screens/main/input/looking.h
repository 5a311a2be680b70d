#pragma once

#include "game/world/grid.h"

// Looking round an island: picking people, following them, and asking about what is there.
namespace game {

class Human;
struct GameScene;

/// The player's character on another island, with nothing to do: picking it leads home.
bool IsIdleAbroad(const Human& person);

/// Once an update, with what was pointed at before the cursor `moved`, or did not.
void UpdateFocus(GameScene& scene, Pixel point, bool moved);

/// A person is followed at the first press, and asked about at the second.
void OpenWhatIsPointedAt(GameScene& scene);

}  // namespace game
