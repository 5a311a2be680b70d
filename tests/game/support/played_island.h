#pragma once

#include <gmock/gmock.h>

#include <functional>
#include <string_view>

#include "game/island/player.h"
#include "game/screens/sub/sub_form.h"
#include "game/state/app_data.h"
#include "game/world/grid.h"
#include "tests/game/support/played_game.h"

namespace game {

class ChipModel;
class MapChip;

/// A played game that knows the way to the island and round it. What can't get where it should
/// raises, and says which screen was in the way.
class PlayedIsland : public PlayedGame {
 public:
  using PlayedGame::PlayedGame;

  static AppData& app() { return AppData::GetInstance(); }
  static Player& player() { return AppData::GetPlayer(); }
  static int32_t& Stock(Player::POINT point) { return player().purse_.researchPoint_.at(point); }

  /// That of the sub-screen on top, or else `kGameScreen`.
  static int TopType();
  static constexpr int kGameScreen = -1;
  static bool ShowsForm(int formId);
  static bool Shows(SubForm::Type type);
  /// Steps until it does.
  void WaitForForm(int formId);
  void WaitFor(SubForm::Type type);

  /// Through the boot and the opening, to the title's menu.
  void ReachTitle();
  // From the start of the program or the title's menu, to the game screen with nothing left to say.
  void StartNewGame();
  void ContinueGame();
  /// Only until the title has gone: the game may begin with a bonus, a capture or a battle.
  void LoadSavedGame();

  // Short cuts that no player has (played_island_setup.cc).
  /// From now on events count as run, but show nothing and start none by themselves.
  void SilenceStory();
  /// A new one in place of whatever runs, without the title's questions.
  void StartGame();
  /// Everything found and open, full stores, a full party and a facility of each kind of shop.
  void MakeLate();
  /// Finished, on free land of the home island.
  MapChip& Build(int modelID);

  /// One letter a key: u, d, l, r for the arrows, s for select, b and a for the right and the left
  /// soft key. A dot waits for a second.
  void Play(std::string_view keys);
  /// Presses select until a screen of this type is on top.
  [[nodiscard]] bool SelectUntil(int type);

  /// Also a message, news, a gift or a discovery: whatever only wants to be seen.
  static bool ShowsTalk();
  void DismissTalks();
  // Time on the island, during which whatever is said is dismissed.
  void Play(int frames);
  [[nodiscard]] bool PlayUntil(const std::function<bool()>& condition, int mostFrames = 4000);
  /// The game's clock jumps; nothing that the hours between would bring happens.
  static void SetClock(int hour, int minute = 0);

  /// Pushes a screen as its opener would, and steps until it takes keys.
  SubFormPtr Open(SubFormPtr form);
  /// Through the menu.
  void Save();

  /// The first model of this `ChipModel::TYPE_` that has a price, or else the first of all.
  static ChipModel& FindModel(int type);
  /// The open cell nearest to the player's home on which it can be built.
  static MapChip& FindRoomFor(const ChipModel& model);
  /// Puts the cursor into the middle of the cell.
  void PointAt(Cell cell);
  /// Where that middle is on the screen.
  static Place PlaceOf(Cell cell);

 private:
  void WaitUntil(const std::function<bool()>& condition, const std::string& what);
  void SettleOnIsland();
};

/// Begins on the game screen of a new game with a silent story, over which a test opens
/// sub-screens.
class SubScreenGame : public PlayedIsland {
 public:
  explicit SubScreenGame(Setup setup = {}) : PlayedIsland(std::move(setup)) {
    SilenceStory();
    StartGame();
  }
};

class SubScreenTest : public testing::Test, protected SubScreenGame {};

}  // namespace game
