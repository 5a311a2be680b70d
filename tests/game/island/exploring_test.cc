#include "tests/game/support/exploring.h"

#include "game/island/trips/course_result.h"
#include "game/island/trips/travel.h"
#include "tests/game/support/rules_fixture.h"

namespace game {
namespace {

using namespace exploring;

using ExploringTest = RulesTest;

TEST_F(ExploringTest, OneJourneyBarsTheNext) {
  const Island &goal = Neighbour(), &other = IslandWith(&Island::noHuman_);
  player().GoSearchArea(CourseOf(FirstArea()));
  EXPECT_EQ(CheckTravel(player(), goal), TravelCheck::kExploringAtHome);
  player().state_ = Player::STATE_NORMAL;  // suspended
  EXPECT_EQ(CheckTravel(player(), goal), TravelCheck::kMayGo);

  Travel(player(), goal);
  EXPECT_EQ(CheckTravel(player(), goal), TravelCheck::kOnTheWayThere);
  EXPECT_EQ(CheckTravel(player(), other), TravelCheck::kOnTheWayElsewhere);
  EXPECT_FALSE(IsTravelOpen(player(), goal));

  player().LoadSearchMap();
  EXPECT_EQ(CheckTravel(player(), goal), TravelCheck::kAlreadyThere);
  EXPECT_EQ(CheckTravel(player(), other), TravelCheck::kOnAnotherIsland);
  EXPECT_TRUE(IsTravelOpen(player(), goal));
}

TEST_F(ExploringTest, EveryFifthOfTheAchievementPaysOneMedalOnce) {
  struct Case {
    int max, before, points, medals, after;
  };
  Island& island = FirstArea().GetIsLand();
  for (const Case c : {Case{100, 0, 19, 0, 19}, Case{100, 19, 1, 1, 20}, Case{7, 1, 2, 2, 3},
                       Case{100, 90, 50, 5, 100}, Case{100, 100, 0, 5, 100}, Case{0, 0, 5, 0, 0}}) {
    SCOPED_TRACE(testing::Message() << c.before << "+" << c.points << " of " << c.max);
    island.getGold_ = {};
    island.achieveMax_ = c.max;
    island.achieveNow_ = c.before;
    island.achieveCol_ = {{Island::COL_COURSE_CLEAR, c.points}};
    CourseOf(FirstArea()).clearNum_ = 0;
    EXPECT_EQ(ScoreCourse(BeginRun(CourseOf(FirstArea()))).medals, c.medals);
    EXPECT_EQ(ScoreCourse(BeginRun(CourseOf(FirstArea()))).medals, 0);
    EXPECT_EQ(island.achieveNow_, c.after);
  }
}

TEST_F(ExploringTest, OnlyTheFirstUnbrokenRunIsCelebrated) {
  SearchCourse& run = BeginRun(CourseOf(FirstArea()));
  run.perfect_ = false;
  EXPECT_FALSE(ScoreCourse(run).firstPerfect);
  EXPECT_FALSE(FirstArea().perfect_);
  run.perfect_ = true;
  EXPECT_TRUE(ScoreCourse(run).firstPerfect);
  EXPECT_FALSE(ScoreCourse(run).firstPerfect);
}

}  // namespace
}  // namespace game
