#pragma once

// What exploring opens. A screen shows each of them first.
namespace game {

class Area;
class Island;

/// An area that has been found: its fog lies on the map, with whoever waits in it.
void RevealArea(Area& area);
/// An area that has been cleared.
void ClearArea(Area& area);
/// Once a game, if the area has brought the first wharf that ships can call at.
void AnnounceFreePort(const Area& area);
/// The road, or else the railway. The client tells of it, and the island sends a first vehicle.
void OpenRoute(bool forCars, int client, Island& island);

}  // namespace game
