#pragma once

#include <functional>
#include <optional>
#include <stdexcept>

#include "game/ui/surface/game_view.h"
#include "tests/game/support/played_island.h"
#include "tests/game/support/player/aim.h"
#include "tests/game/support/player/habit.h"

namespace game::scripted {

/// Something came between an errand and its screen: a fight, a window of the story, a passer-by
/// under the cursor. The errand is dropped, and taken up again if it is still worth doing.
struct Sidetracked : std::runtime_error {
  using std::runtime_error::runtime_error;
};

/// The only way in which the scripted player acts: keys and clicks on the real program. It changes
/// between keyboard and mouse all game long, and takes the keys for whatever the mouse can't reach.
class Hands {
 public:
  using Key = host::Key;

  /// Starts the program. `watch` is called after every frame.
  Hands(PlayedGame::Setup setup, Habit habit, std::function<void()> watch);

  PlayedIsland& Game() { return *game_; }
  /// Of whom they belong to.
  Habit GetHabit() const { return habit_; }
  /// Ends the program, unless it has quit, and starts it again on the same data.
  void Restart();

  void Wait(int frames = 1);
  void Hold(Key key, bool down);
  /// On the mouse's turn, it clicks what stands for the key, if anything does.
  void Press(Key key, int times = 1);
  void Select() { Press(PlayedGame::kSelect); }
  void PressLeftLabel() { Press(PlayedGame::kLeftLabel); }
  void PressRightLabel() { Press(PlayedGame::kRightLabel); }
  void Back() { PressRightLabel(); }

  bool IsMouseReady() const;
  // False when nothing was done: it is the keyboard's turn, or the place can't be clicked.
  /// Chooses the row, button or tab with this touch value.
  [[nodiscard]] bool TouchValue(int value);
  [[nodiscard]] bool TouchMap(Pixel point);

  /// Listens to whatever is said until this screen is on top and has unfolded.
  void Expect(SubForm::Type type);
  /// Presses the key until the cursor, or another of the top screen's values, is there.
  void MoveTo(int place, Key key = Key::kDown, int valueType = GameView::VALUE_SELECT);
  void Choose(int row, Key key = Key::kDown);
  /// Of the question that is about to be asked.
  void Answer(int button);
  /// Presses select until this screen is on top again, or for `kIsland` the game screen.
  void SelectThroughTo(std::optional<SubForm::Type> type);
  static constexpr std::nullopt_t kIsland = std::nullopt;

  /// None when a main screen is on top.
  static std::optional<SubForm::Type> TopType();
  static std::string NameOfTop();

  int CountKeys() const { return keys_; }
  int CountTouches() const { return touches_; }

 private:
  void FollowTopScreen();
  bool Click(std::optional<Spot> spot);

  PlayedGame::Setup setup_;
  const Habit habit_;
  const std::function<void()> watch_;
  std::optional<PlayedIsland> game_;
  std::weak_ptr<FormBase> top_;
  int framesOnTop_ = 0;
  int keys_ = 0, touches_ = 0;
};

}  // namespace game::scripted
