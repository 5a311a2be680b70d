#include "game/island/clear_points.h"

#include "game/data/trophy.h"
#include "tests/game/support/rules_fixture.h"

namespace game {
namespace {

using ClearPointsTest = RulesTest;

TEST_F(ClearPointsTest, TheScoreCountsTrophiesFundsAndDefeats) {
  app.trophyList_[0].SetClearTime(1, 4);
  app.trophyList_[0].clearPoint_ = 5000;
  player().purse_.money_ = 12349;
  player().statistics_.destroyTeam_ = 3;
  EXPECT_EQ(CountClearPoints(app).Total(), 5000 + 1234 - 3000);
  player().purse_.money_ = -19;
  EXPECT_EQ(CountClearPoints(app).funds, 0);
  player().statistics_.destroyTeam_ = 6;
  EXPECT_EQ(CountClearPoints(app).Total(), 0);
  for (const auto& [points, rank] :
       {std::pair{0, 1}, {99999, 1}, {100000, 2}, {150000, 3}, {249999, 4}, {999999, 5}}) {
    EXPECT_EQ(GetClearPointRank(points), rank) << points;
  }
}

}  // namespace
}  // namespace game
