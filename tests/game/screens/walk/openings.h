#pragma once

#include <functional>
#include <string>
#include <vector>

#include "tests/game/support/played_island.h"

namespace game {

/// One way to open a sub-screen, and the keys that lead on to the state worth looking at.
struct Opening {
  std::string name;
  /// Answers the screen to push, or none when it has brought one up by playing.
  std::function<SubFormPtr(SubScreenGame&)> open;
  std::string keys = {};
  bool needsLateGame = false;
  /// A key for each further record that the screen shows in a late game.
  std::string browsing = {};
};

/// Through all rows of a table.
std::string Browse(char key, const auto& table) {
  return std::string(static_cast<size_t>(table.size()), key);
}

/// A file a folder of screens.
std::vector<Opening> GeneralOpenings();
std::vector<Opening> DevelopmentOpenings();
std::vector<Opening> ServiceOpenings();
std::vector<Opening> ExplorationOpenings();
std::vector<Opening> CompanionOpenings();

}  // namespace game
