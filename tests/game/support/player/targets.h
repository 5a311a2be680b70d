#pragma once

#include <cstdint>
#include <istream>
#include <optional>
#include <ostream>

#include "tests/game/support/player/habit.h"
#include "tests/game/support/player/record.h"

namespace game::scripted {

/// How a game ended. Its report has a line of it, by which other habits are judged.
struct Outcome {
  int64_t score = 0;
  int lastBoss = 0;  // the month in which it was beaten; 0 for never
};
Outcome GetOutcome(const GameRecord& record);
void WriteOutcome(std::ostream& out, const Outcome& outcome);
/// None when the report has no such line.
std::optional<Outcome> ReadOutcome(std::istream& report);

/// Holds a game that has just ended against what the tables are tuned for: a line a target, with
/// the figure, the range that it should lie in, and whether it does. What is to be worse than the
/// normal game of the same seed needs the outcome of that.
void WriteTargets(std::ostream& out, const GameRecord& record, Habit habit,
                  const std::optional<Outcome>& normal);

}  // namespace game::scripted
