#pragma once

#include <functional>
#include <string>
#include <vector>

#include "tests/game/support/played_island.h"

namespace game {

/// One way to open a sub-screen, and the keys that lead on to the state worth looking at.
struct Opening {
  std::string name;
  std::function<SubFormPtr(SubScreenGame&)> open;
  std::string keys = {};
  bool needsLateGame = false;
};

/// A file a folder of screens.
std::vector<Opening> GeneralOpenings();
std::vector<Opening> DevelopmentOpenings();
std::vector<Opening> ServiceOpenings();
std::vector<Opening> ExplorationOpenings();
std::vector<Opening> CompanionOpenings();

}  // namespace game
