#pragma once

#include <optional>
#include <vector>

#include "game/world/grid.h"

// The places of the player's island by which vehicles come, stop and leave. Those that are chosen
// at random take from the game's chance.

namespace game {

class Character;
class MapChip;

namespace landmarks {

/// None of an empty list.
MapChip* PickAny(const std::vector<MapChip*>& chips);
Character* PickAny(const std::vector<Character*>& people);

Pixel ShipEntry();
Pixel ShipExit(int heading);
Pixel RoadEnd();
std::optional<Pixel> RailEnd();
/// Somewhere over the sea at the map's edge.
Pixel PickSkyGate();

/// A heliport, or else a wharf.
const MapChip* PickLandingPlace();
/// The water beside a wharf, across from its pier.
Cell Berth(const MapChip& wharf);
/// The first direction in which a cell of this type lies next to `cell`, or -1.
int FindNeighbour(Cell cell, int chipType);

}  // namespace landmarks
}  // namespace game
