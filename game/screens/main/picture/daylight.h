#pragma once

#include <array>

// The colours of the hours. Times are minutes of the day, 0 to 1439.
namespace game {

/// Red, green and blue of what lies behind the maps. Without `blend` it jumps to the next hour's
/// colour.
std::array<int, 3> BackColor(int minute, bool blend);

/// How opaque the veils of dusk and of night are, 0 to 96 of 255.
std::array<int, 2> VeilAlphas(int minute);

}  // namespace game
