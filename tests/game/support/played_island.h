#pragma once

#include <functional>

#include "game/screens/sub/sub_form.h"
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

  /// Also a message, news, a gift or a discovery: whatever only wants to be seen.
  static bool ShowsTalk();
  void DismissTalks();
  // Time on the island, during which whatever is said is dismissed.
  void Play(int frames);
  [[nodiscard]] bool PlayUntil(const std::function<bool()>& condition, int mostFrames = 4000);
  /// The game's clock jumps; nothing that the hours between would bring happens.
  static void SetClock(int hour, int minute = 0);

  /// Pushes a screen as its opener would, and steps until it can be seen.
  void Open(SubFormPtr form);
  /// Through the menu.
  void Save();

  /// The first model of this `ChipModel::TYPE_` that has a price.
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

}  // namespace game
