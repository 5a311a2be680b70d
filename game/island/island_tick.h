#pragma once

// What a game tick does to the island, in three steps. The game screen takes them in this order,
// with the events before, the trophies' announcement after the first, and the calendar behind.

namespace game {

/// The map in view, the sailing panel, the course and the helicopter. False when the helicopter has
/// opened a screen, which ends the tick.
bool UpdateMapAndTrips();
/// What brings the guests.
void UpdateVehicles();
/// Residents, guests and monsters decide and act; those who are done leave their list.
void UpdatePeople();

}  // namespace game
