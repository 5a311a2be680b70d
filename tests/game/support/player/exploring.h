#pragma once

#include <map>

#include "tests/game/support/player/hands.h"

namespace game {
class Course;
}

namespace game::scripted {

/// Sends the party to the lowest area that is still to be cleared, or to train while that is too
/// hard; across the sea if need be, and home when it is worn out.
class Explorer {
 public:
  explicit Explorer(Habit habit) : habit_(habit) {}

  /// False when the party is busy or has to wait.
  bool SendParty(Hands& hands);

 private:
  void LearnFromLastRun();
  int LevelNeededFor(const Course& course) const;
  const Course* ChooseCourse() const;

  Habit habit_;
  int lastCourse_ = -1;
  int clearsBefore_ = 0;
  /// By course, the party's level when it last failed there.
  std::map<int, int> failedAt_;
};

}  // namespace game::scripted
