#pragma once

#include "game/util/framework.h"
#include "game/world/grid.h"

// The red pins over cleared areas that stay wild, and so can be explored again. Each floats above
// its area's main cell, in front of cells that may belong to another area.
namespace game {

class MapChip;

/// Of the island in view. The cell under the cursor shows its pin by itself.
void DrawAreaPins(Graphics& g, Pixel viewOffset, const MapChip* cursor);
/// The cell whose pin is seen at this point of the island in view, or none.
const MapChip* GetPinnedChipAt(Pixel point);

}  // namespace game
