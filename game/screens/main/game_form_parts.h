#pragma once

#include "game/screens/main/day_music.h"
#include "game/screens/main/game_scene.h"
#include "game/screens/main/input/map_steering.h"
#include "game/screens/main/panels/chip_bar.h"
#include "game/screens/main/panels/sailing_panel.h"
#include "game/screens/main/picture/map_layers.h"
#include "game/screens/main/picture/sky.h"

namespace game {

/// What the game screen is put together from.
struct GameForm::Parts {
  explicit Parts(GameForm& form) : scene(form) {}

  GameScene scene;
  MapSteering steering{scene};
  DayMusic music;
  Sky sky;
  MapLayers layers{scene, sky};
  ChipBar chipBar;
  SailingPanel sailingPanel{sky};
};

}  // namespace game
