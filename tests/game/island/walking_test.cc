#include "game/data/area.h"
#include "game/island/human/routes.h"
#include "tests/game/support/small_world.h"

namespace game {
namespace {

using testing::ElementsAre;

class WalkingTest : public SmallWorldTest {
 protected:
  /// Until the hero's queue is empty.
  int CountTicks() {
    int ticks = 0;
    for (; !Hero().script_.empty() && ticks < 1000; ++ticks) Step();
    return ticks;
  }
  void Step() {
    Hero().Update();
    Hero().RecordPosition();
  }
};

TEST_F(WalkingTest, CommandsThatEndLetTheNextRunInTheSameTick) {
  HumanScript& script = Hero().script_;
  script.AddCommandHide(true);
  script.AddCommandWait(1);
  script.AddCommandState(Human::STATE_WORK);
  script.AddCommandWait(3);
  EXPECT_EQ(CountTicks(), 3);
  EXPECT_FALSE(Hero().Visible());
}

TEST_F(WalkingTest, AHalfTurnShowsTheFaceOnTheWay) {
  Hero().dir_ = Human::DIR_UP;
  Hero().script_.AddCommandRotate(Human::DIR_DOWN);
  Step();
  EXPECT_EQ(Hero().dir_, Human::DIR_RIGHT);
  EXPECT_EQ(CountTicks(), 2);
  EXPECT_EQ(Hero().dir_, Human::DIR_DOWN);
}

TEST_F(WalkingTest, AWalkerFacesAlongTheAxisAndIsDrawnHalfAStepBehind) {
  for (int dir = 0; dir < direction::kCount; ++dir) {
    Hero().StandOn({6, 6});
    const Pixel from = Hero().GetPosition();
    const Pixel to = Human::StandingPoint(Cell{6, 6} + direction::kSteps[dir]);
    Hero().script_.AddCommandMove(to);
    Step();
    EXPECT_EQ(Hero().dir_, dir);
    EXPECT_EQ(routes::GetDirect(from, to), dir);
    EXPECT_EQ(std::abs(Hero().drawX_ - from.x), 1);
    EXPECT_EQ(CountTicks(), 15);
  }
}

TEST_F(WalkingTest, NobodyIsSeenWhereTheLandIsStillHidden) {
  Hero().StandOn({11, 2});
  EXPECT_TRUE(Hero().IsInView());
  app.areaList_[0].hide_ = true;
  EXPECT_FALSE(Hero().IsInView());
}

TEST_F(WalkingTest, HalfAPixelAwayCountsAsArrivedAndANegativeSpeedLeaps) {
  Hero().SetPosition(100.4f, 100, Human::DIR_UP);
  EXPECT_TRUE(Hero().Move({100, 100}));
  EXPECT_EQ(Hero().x_, 100.4f);
  EXPECT_TRUE(Hero().Move({50, 120}, -1));
  EXPECT_EQ(Hero().drawX_, 50);
}

TEST_F(WalkingTest, ARouteKeepsToTheLandAndEndsBelowTheMiddleOfItsGoal) {
  Hero().StandOn(kWharf);
  Hero().script_.AddCommandMoveRoute(Map::GetCellCenter(1, 12));
  for (int ticks = 0; !Hero().script_.empty(); ++ticks) {
    ASSERT_LT(ticks, 1000);
    Step();
    ASSERT_FALSE(Hero().CheckOnSea());
  }
  EXPECT_NEAR(Hero().y_, Human::StandingPoint({1, 12}).y, 0.5);

  Hero().StandOn({1, 12});
  Hero().MoveStart(Map::GetCellCenter(1, 12));
  EXPECT_TRUE(Hero().script_.empty());
}

TEST_F(WalkingTest, TheOffsetDrawsABarredGoalBackTowardsTheLastCell) {
  const routes::Request toSea{C3TYPE_DEFAULT, Map::GetCellCenter(11, 6), Map::GetCellCenter(13, 6),
                              -5};
  EXPECT_THAT(routes::MoveStart(Home(), false, toSea, direction::kNone),
              ElementsAre(Map::GetCellCenter(12, 6), Map::GetCellCenter(13, 6) - Pixel{10, 5}));
}

TEST_F(WalkingTest, SmoothingLeavesTheCornersOfARoute) {
  const auto at = [](int x, int y) { return Map::GetCellCenter(x, y); };
  routes::Route route = {at(0, 0), at(1, 0), at(2, 0), at(2, 0), at(2, 1), at(2, 2)};
  routes::Smooth(route, at(0, 0));
  EXPECT_THAT(route, ElementsAre(at(2, 0), at(2, 2)));
}

TEST_F(WalkingTest, ANewPersonNeverGetsAnIdThatIsInUse) {
  int32_t& counter = app.GameInt(AppData::SAVEI_HUMAN_COUNT);
  ASSERT_EQ(Hero().id_, 0);
  counter = 2147483646;
  EXPECT_EQ(AddGuest(0).id_, 2147483646);
  EXPECT_EQ(AddGuest(0).id_, 1);
}

TEST_F(WalkingTest, ALineKeepsOffTheSeaOnlyIfEveryCellOfItDoes) {
  EXPECT_TRUE(Hero().CheckSeaRoute(1.5f, 2.5f, 10.5f, 8.5f));
  EXPECT_FALSE(Hero().CheckSeaRoute(3.5f, 9.5f, 3.5f, 13.5f));
  EXPECT_FALSE(Hero().CheckSeaRoute(1.5f, 13.5f, 1.5f, 15.5f));
}

}  // namespace
}  // namespace game
