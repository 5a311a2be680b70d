#pragma once

#include <map>
#include <optional>
#include <random>
#include <string>

#include "tests/game/support/played_island.h"

namespace game {

/// Plays without a thought: presses keys, clicks and drags anywhere, answers boxes, resizes the
/// window and takes the focus away. When it has quit the game it starts it again, and continues its
/// last save.
class Monkey {
 public:
  /// The folder holds a saved game, or is empty for a new one. The monkey writes into it.
  Monkey(std::string dataFolder, int seed);

  /// Raises when a failure is reported, when it finds no way out of a screen, and when one of its
  /// saves doesn't load.
  void Play(int64_t updates);
  /// How many of its acts met each screen, by the screen's name.
  const std::map<std::string, int>& Met() const { return met_; }

 private:
  void Start();
  static void LoadEverySave();
  void Act();
  void PrepareAnAnswer();
  void PressAKey();
  void ClickAnArea();
  void LeaveAndReturn();
  void CheckOnTheGame();

  int Between(int low, int high);
  PlayedGame::Place Anywhere();

  std::string dataFolder_;
  int seed_;
  std::mt19937 chance_;
  std::optional<PlayedIsland> game_;
  int64_t updates_ = 0;  // of the runs that have ended
  int actsAwayFromIsland_ = 0;
  std::map<std::string, int> met_;
};

}  // namespace game
