#pragma once

#include <memory>

#include "game/screens/base/fade.h"
#include "game/screens/main/building/construction.h"
#include "game/screens/main/game_form.h"
#include "game/screens/main/input/map_pointer.h"
#include "game/screens/main/input/map_selection.h"
#include "game/screens/main/map_camera.h"

namespace game {

class WorldChip;

/// What the parts of the game screen share: input and ticks change it, pictures and panels show it.
struct GameScene {
  using enum GameForm::State;
  static constexpr int FADE_MAX_FRAME = 5;

  explicit GameScene(GameForm& owner) : form(owner) {}

  bool IsOnTop() const;
  bool IsTimePassing() const { return state == STATE_MAIN || state == STATE_MAP; }
  bool IsBuildState() const { return !IsTimePassing() && state != STATE_MAP_SELECT; }
  bool ShowsWorldMap() const { return camera.mode_ == MapCamera::MODE_MAP; }
  WorldChip* GetCursorWorldChip() const;
  /// The person that the player has picked, or none.
  Human* Focus() const { return focus.lock().get(); }

  GameForm& form;
  GameForm::State state = STATE_MAIN;
  MapCamera camera;
  MapPointer pointer;
  Construction construction{pointer};
  MapSelection selection;
  std::weak_ptr<Human> focus;
  bool pursuing = false;  // the camera follows the focus
  Fade fade{FADE_MAX_FRAME};

  int frame = 0;        // ticks in this state
  int loopCounter = 0;  // updates in which the game ran
};

}  // namespace game
