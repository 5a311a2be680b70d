#pragma once

// Whether the party may set out for a course, and what that costs.
namespace game {

class Area;
class Course;
class Player;

/// Somebody in the front line is on their feet.
bool IsPartyFit(const Player& player);
/// 0 when there is enough for the area.
int GetMissingFood(const Player& player, const Area& area);
/// The chests of a suspended run are lost by taking another course.
bool WouldLoseChests(const Player& player, const Course& course);

/// The food is paid at every departure, also to take up a suspended run. False, and free, when the
/// party could not be sent.
bool SetOut(Player& player, Course& course);

}  // namespace game
