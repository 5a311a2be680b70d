/*
 * Walks the courses of the loaded game data from start to goal, first without tools and then with
 * them at their last level. Food is refilled and battles are cut short on the way, so that only
 * the course itself can stop the run, and its save is loaded again at intervals.
 */
#include "game/data/course.h"
#include "game/data/survival.h"
#include "game/world/search/search_course.h"
#include "tests/game/support/rules_fixture.h"
#include "tests/game/support/stored_bytes.h"

namespace game {
namespace {

class PackagedCoursesTest : public RulesTest {
 protected:
  /// With food to spare, and every battle won at once.
  static void ExpectItsSaveToLoad(SearchCourse& run) {
    SavedStream stream(Saved(run));
    EXPECT_NO_THROW(SearchCourse::Load(stream));
  }

  bool ReachesItsGoal(Course& course) {
    SearchCourse run(course);
    run.StartSearch();
    // The tick limit turns a run that is stuck into a failure instead of an endless loop.
    for (int tick = 0; tick < 50000 && !run.ProSearch() && run.IsActive(); ++tick) {
      player().purse_.researchPoint_[Player::FOOD] = 500;
      for (const std::string& call : screens.TakeCalls()) {
        if (call.starts_with("StartBattle")) run.ClearEffect();
      }
      AppData::RemoveAllSubForms();
      if (tick % 50 == 0) ExpectItsSaveToLoad(run);
    }
    // An inactive run may merely be suspended, so its events must be used up as well.
    return !run.IsActive() && !run.HasEventsLeft();
  }
};

TEST_F(PackagedCoursesTest, EveryCourseCanBeWalkedToItsEndWithoutToolsAndWithAllOfThem) {
  // The bare round has to come first, because the tools found in the second stay in the shared
  // list.
  for (const bool equipped : {false, true}) {
    for (Course& course : app.courseList_) {
      if (!course.GetArea()) continue;
      for (Survival& tool : app.survivalList_) {
        if (!equipped) break;
        tool.SetLv(static_cast<int>(tool.lvData_.size()) - 1);
        tool.Find();
      }
      EXPECT_TRUE(ReachesItsGoal(course)) << course.id_ << (equipped ? " with tools" : "");
    }
  }
}

}  // namespace
}  // namespace game
