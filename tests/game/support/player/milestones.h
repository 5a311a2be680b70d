#pragma once

#include <span>

namespace game::scripted {

/// A step in the game's chain of unlocks, and the months in which a diligent player should take it.
struct Milestone {
  const char* name;
  int earliest, latest;
  bool (*isReached)();
};

/// The last is the last boss.
std::span<const Milestone> Milestones();
bool IsLastBossBeaten();

}  // namespace game::scripted
