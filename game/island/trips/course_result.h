#pragma once

// What a course that was walked to its end earns.
namespace game {

class Island;
class Player;
class SearchCourse;

struct CourseResult {
  bool firstPerfect = false;  // the first run of the area that was never broken off
  int achievedBefore = 0;     // of the island
  int achievePoints = 0;
  int medals = 0;  // one for each fifth of the island's achievement, once a game
};

/// Enters the run in the records of its course, area and island.
CourseResult ScoreCourse(SearchCourse& run);
/// Gives the medals and what is in the chests, and starts the events that the island has earned.
void HandOut(Player& player, Island& island, const CourseResult& result);

}  // namespace game
