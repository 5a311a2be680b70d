#pragma once

#include <string>
#include <vector>

namespace game::scripted {

/// Everything that the game has brought so far, each by a name of its own: places, creatures,
/// tools, buildings, gear, research, investments and trophies.
std::vector<std::string> ListNovelties();

}  // namespace game::scripted
