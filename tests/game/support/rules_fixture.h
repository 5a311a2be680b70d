#pragma once

#include <gmock/gmock.h>

#include "game/island/player.h"
#include "tests/game/support/screenless_game.h"

namespace game {

/// The bare state: no pictures, no tables, no game. A test puts in what it needs.
class StateTest : public testing::Test, protected ScreenlessGame {};

/// A new game on the packaged tables, without screens.
class RulesTest : public StateTest {
 protected:
  RulesTest() {
    LoadPackage();
    NewGame();
  }

  static Player& player() { return AppData::GetPlayer(); }
  /// Goes on from a save made now. Whatever pointed into the old game is stale afterwards.
  void SaveAndLoad() { app.ReadGame(app.WriteGame()); }
};

}  // namespace game
