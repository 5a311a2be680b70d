#include "game/data/search_event.h"

#include <gmock/gmock.h>

#include "game/data/all_rows.h"
#include "game/world/search/search_course.h"
#include "tests/game/data/row_lines.h"
#include "tests/game/support/rules_fixture.h"

namespace game {
namespace {

using testing::ElementsAre;
using S = SearchCourse;

class SearchEvents : public RulesTest {
 protected:
  SearchCourse run{app.courseList_[0]};
};

TEST_F(SearchEvents, ObjectsStandAtTheirOffsets) {
  const auto objects =
      AddRow(app.searchEventList_, "1 3 2 7 10 4 4 3 5 -6 3 2 9 9 0 0 0 0").GetEventObj(100, 50);
  ASSERT_EQ(objects.size(), 3u);
  EXPECT_EQ(std::tuple(objects[0].x, objects[0].y), std::tuple(110, 50));
  EXPECT_EQ(std::tuple(objects[1].index, objects[1].x, objects[1].y), std::tuple(3, 105, 44));
  EXPECT_EQ(std::tuple(objects[2].x, objects[2].y), std::tuple(100, 50));
}

TEST_F(SearchEvents, ScriptsBecomeCommandsOfTheRun) {
  run.script_.Clear();
  SearchEvent::AddCommand(run, {{0, 2}, {15}, {7, 3, 8}, {18, 4, 0}, {27, 9, 1}, {99}, {20, 1, 5}});
  EXPECT_THAT(run.script_.commands(),
              ElementsAre(Command{S::SCR_EMOTION, 2}, Command{S::SCR_TALK_CHAR, 8, 3},
                          Command{S::SCR_TALK_ENEMY, 4, app.groupList_[0].GetGroupLeader()},
                          Command{S::SCR_USE_ITEM, 1, 5}));
  SearchEvent::AddCommand(run, {{17, Loot::POINT, 1, 6, 6}});
  EXPECT_EQ(run.casketInfo_, (Loot{Loot::POINT, 1, 6}));
}

TEST_F(SearchEvents, AToolMustBeWholeAndForObstaclesAsGoodAsTheArea) {
  Survival& tool = app.survivalList_[0];
  const auto holds = [&](int kind) {
    SearchEvent event;
    event.termScript_ = {{kind, tool.id_}};
    return event.CheckTerm(run);
  };
  EXPECT_TRUE(holds(5));
  EXPECT_FALSE(holds(SearchEvent::TERM_GROW_CHECK));
  tool.Find();
  EXPECT_TRUE(holds(SearchEvent::TERM_DIG_CHECK));
  run.GetCourse().GetArea()->lv_ = 8;
  EXPECT_TRUE(holds(SearchEvent::TERM_GROW_CHECK));
  EXPECT_FALSE(app.CheckEvent(EV_FIRST_NOT_BREAK_STAR));
  EXPECT_FALSE(holds(SearchEvent::TERM_DIG_CHECK));
  EXPECT_TRUE(app.CheckEvent(EV_FIRST_NOT_BREAK_STAR));
}

}  // namespace

}  // namespace game
