#pragma once

// What a person whose queue has run empty does next. A decision only queues commands.

#include "game/world/map/map_places.h"

namespace game {

class Human;

namespace decisions {

/// Residents and monsters: work, build, rest, or follow the player on a trip.
void ControlChar(Human& worker);
/// Guests: see sights, stay at a hotel, leave.
void ControlGuest(Human& guest);
/// The nearest of the sights, or a far one within the guest's strength. Failing that none with
/// `longCut`, and else one by lot.
MapChip* GetVisitChip(const Human& guest, const MapChips& sights, bool longCut);

}  // namespace decisions
}  // namespace game
