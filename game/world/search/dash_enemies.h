#pragma once

#include <vector>

#include "game/util/framework.h"
#include "game/util/places.h"

namespace game {

class Course;
class Fields;
class SearchCourse;

/// The monsters that charge at the party out of the blue, from ahead or from behind, but not near
/// the end of a course. A part of `SearchCourse`.
class DashEnemies {
 public:
  struct Runner {
    /// Towards the end of the course, as 1 or -1.
    int Heading() const { return fromBehind ? 1 : -1; }

    int fromBehind = 0;  // 0 or 1
    int x = 0, y = 0;
    int group = 0, timeZone = 0;
    int age = 0;
    bool hasCaught = false;  // its battle is queued
  };

  /// Sends them all away and begins the wait for the next.
  void Reset(const Course& course);
  /// True while one of them holds the party up.
  bool UpdataDashEnemy(SearchCourse& run);
  void DrawDashEnemy(Graphics& g, Pixel origin) const;
  void ListFields(Fields& fields);

  std::vector<Runner> runners_;

 private:
  void SendOne(const Course& course, int explorerX);

  int wait_ = 0;
};

}  // namespace game
