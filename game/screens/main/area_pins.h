#pragma once

#include "game/util/framework.h"
#include "game/world/grid.h"

// The red pins over cleared areas that stay wild, and so can be explored again. Each floats above
// its area's main cell, in front of cells that may belong to another area.
namespace game {

class MapChip;

/// Of the island in view. That of the area pointed at stands on the ground, below its banner.
void DrawAreaPins(Graphics& g, Pixel viewOffset, const MapChip* pointedAt);
/// The cell whose pin is seen at this point of the island in view, or none.
const MapChip* GetPinnedChipAt(Pixel point);

}  // namespace game
