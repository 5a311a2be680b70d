#pragma once

#include <functional>

#include "game/world/map/map.h"

// Where things go on the home island: two streets by the wharf with the sights along them, and the
// homes further off, each among its own fields. A place is null when there is no room.
namespace game::scripted {

Map& Home();
/// Building sites count. Hidden and unexplored land does not.
MapChips Standing(const std::function<bool(const ChipModel&)>& is);
int CountStanding(const ChipModel& model);
/// Of the eight cells around, those on the player's land.
MapChips Around(Cell cell);
/// Bare ground that no street is meant to cross.
bool IsVacant(const MapChip& chip);

MapChip* PlaceForStreet();
MapChip* PlaceForHome();
MapChip* PlaceForSight();
/// For what needs neither guests nor workers.
MapChip* PlaceOutOfTheWay();
MapChip* PlaceForField(Cell home);
/// The nearer the better; `reach` counts steps.
MapChip* PlaceNear(Cell cell, int reach);

}  // namespace game::scripted
