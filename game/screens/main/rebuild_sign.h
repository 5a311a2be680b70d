#pragma once

#include "game/util/framework.h"
#include "game/world/grid.h"

// The sign on a building at home that can be rebuilt. It hangs in front of the cells behind, and is
// what one clicks on. One that has fallen back shows another for a while.
namespace game {

class MapChip;

/// Whichever the building has, if any.
void DrawRebuildSign(Graphics& g, Pixel viewOffset, const MapChip& chip);
/// The building whose sign is seen at this point of the island in view, or none.
const MapChip* GetSignedChipAt(Pixel point);

}  // namespace game
