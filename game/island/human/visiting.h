#pragma once

// A guest's way to the front of a line: at a sight, at a hotel, or at the port by which it leaves.

#include "game/world/grid.h"

namespace game {

class Human;
class MapChip;

namespace visiting {

/// Makes the place the guest's target, and queues the walk there and the wait in its line. A guest
/// that cannot leave the way it came takes the nearest port, and vanishes when there is none.
void SetVistQueue(Human& guest, Cell place);
/// At the front of the line. False while the guest must wait for its vehicle.
bool ArriveVisitQueue(Human& guest);
/// Gives up the target and all that was queued for it.
void ReturnVisitQueue(Human& guest);

/// What a tick of walking over the cell costs in stamina; the usual amount for none.
int WalkCost(const MapChip* chip);
/// Pays for a tick of walking towards a sight or a hotel. False when the guest has given up.
bool SpendStamina(Human& guest);

}  // namespace visiting
}  // namespace game
