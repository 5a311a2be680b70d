#pragma once

#include <gmock/gmock.h>

#include <string>
#include <vector>

#include "game/island/player.h"
#include "game/screens/sub/sub_form.h"
#include "game/state/app_data.h"
#include "tests/game/support/played_game.h"

namespace game {

class MapChip;

/// The real program on the game screen of a new game, over which a test opens sub-screens. The
/// story is silent: events count as run, but show nothing and start none by themselves.
class SubScreenGame : public PlayedGame {
 public:
  explicit SubScreenGame(Setup setup = {});

  /// In place of the running one.
  void StartGame();
  /// Everything found and open, full stores, a full party and a facility of each kind of shop.
  void MakeLate();
  /// Finished, on free land of the home island.
  MapChip& Build(int modelID);
  static int FindModel(int type);

  /// Pushes it and waits until it takes keys.
  SubFormPtr Open(SubFormPtr form);
  /// That of the top screen; -1 for the game screen.
  static int TopType();
  static constexpr int kGameScreen = -1;

  /// One letter a key: u, d, l, r for the arrows, s for select, b and a for the right and the left
  /// soft key. A dot waits for a second.
  void Play(std::string_view keys);
  /// Presses select until a screen of this type is on top.
  [[nodiscard]] bool SelectUntil(int type);

  static AppData& app() { return AppData::GetInstance(); }
  static Player& player() { return AppData::GetPlayer(); }
  static int32_t& Stock(Player::POINT point) { return player().purse_.researchPoint_.at(point); }
};

class SubScreenTest : public testing::Test, protected SubScreenGame {};

}  // namespace game
