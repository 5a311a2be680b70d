#pragma once

#include <ostream>

#include "tests/game/support/player/record.h"

namespace game::scripted {

/// Holds a game that has just ended against what the tables are tuned for: a line a target, with
/// the figure, the range that it should lie in, and whether it does.
void WriteTargets(std::ostream& out, const GameRecord& record);

}  // namespace game::scripted
