#include "game/data/course.h"
#include "game/data/island.h"
#include "game/data/survival.h"
#include "game/world/chart/world_map.h"
#include "game/world/search/search_course.h"
#include "tests/game/support/short_battle.h"
#include "tests/game/support/small_world.h"
#include "tests/support/failures.h"

namespace game {
namespace {

using enum HumanScript::Opcode;
using testing::ElementsAre;
using testing::IsEmpty;

class TripsTest : public SmallWorldTest {
 protected:
  bool RunUntilAbroad() {
    return RunUntil([&] { return Hero().state_ == Human::STATE_SEARCH_ISLAND; });
  }
  bool RunUntilAsked() {
    return RunUntil([&] { return !Opened().empty(); });
  }
};

struct Way {
  int choice;
  Human::VehicleType vehicle;
  Human::MapMoveMode mode;
};
class VoyageTest : public TripsTest, public testing::WithParamInterface<Way> {
 protected:
  void SetOut() {
    for (const int tool :
         {Survival::TYPE_MOVE_SEA, Survival::TYPE_MOVE_SKY, Survival::TYPE_VELMO_MAN})
      Own(tool);
    screens.choice = GetParam().choice;
    player().GoSearchMap(small::kNeighbourIsland);
  }
};

TEST_P(VoyageTest, ThePartyGathersCrossesTheChartAndLands) {
  const Human& companion = AddMonster(0);
  SetOut();

  ASSERT_TRUE(RunUntilAsked());
  EXPECT_EQ(companion.GetCell(), kWharf);
  EXPECT_FALSE(companion.Visible());
  ASSERT_TRUE(RunUntil([&] { return player().IsSailing(); }));
  EXPECT_EQ(Hero().vehicleType_, GetParam().vehicle);
  EXPECT_EQ(Hero().mapMoveMode_, GetParam().mode);

  ASSERT_TRUE(RunUntilAbroad());
  EXPECT_GT(player().voyage_.sailingMoveLengthMax_, 0);
  EXPECT_NEAR(player().voyage_.sailingMoveLengthNow_, player().voyage_.sailingMoveLengthMax_, 1);
  EXPECT_TRUE(player().IsCharSearchMap());
  EXPECT_EQ(Hero().GetUnderChip()->GetModelID(), small::kWharf);
  EXPECT_EQ(Hero().vehicleType_, Human::VEHICLE_TYPE_NONE);
  EXPECT_THAT(Opened(), ElementsAre("VehicleSelect", "ArriveSearchIsland", "ArriveIsland"));
  Tick(100);
  EXPECT_EQ(player().state_, Player::STATE_NORMAL);
  EXPECT_EQ(player().voyage_.sailingBottomHeight_, 0);
}

TEST_P(VoyageTest, TheTravellerWaitsWhileABattleRunsInTheBackground) {
  SetOut();
  ASSERT_TRUE(RunUntil([&] { return player().IsSailing(); }));
  const auto battle = std::make_shared<ShortBattle>();
  player().frmBattle_ = battle;
  const auto progress = [&] { return std::pair(Hero().x_, Hero().script_.commands()); };
  const auto before = progress();
  Tick(9);
  EXPECT_EQ(progress(), before);
  Tick();
  EXPECT_NE(progress(), before);
  EXPECT_TRUE(battle->ended);
}

INSTANTIATE_TEST_SUITE_P(
    InSuitByBalloonByRaft, VoyageTest,
    testing::Values(Way{0, Human::VEHICLE_TYPE_VELMOMAN, Human::MAP_MOVE_MODE_SKY},
                    Way{1, Human::VEHICLE_TYPE_BALLOON, Human::MAP_MOVE_MODE_SKY},
                    Way{2, Human::VEHICLE_TYPE_RAFT, Human::MAP_MOVE_MODE_SEA}));

TEST_F(TripsTest, WhoCannotFlyIsNotAskedAndAKnownIslandOnlyGetsANotice) {
  app.islandList_[small::kNeighbourIsland].firstArrive_ = true;
  player().GoSearchMap(small::kNeighbourIsland);
  ASSERT_TRUE(RunUntilAbroad());
  EXPECT_THAT(Opened(), ElementsAre("ArriveSearchIsland"));
  EXPECT_EQ(app.GetPopupCount(), 1);
}

TEST_F(TripsTest, AChoiceOfVehicleThatALoadHasLostIsAskedAnewAndOffersOnlyWhatIsOwned) {
  const Survival& balloon = Own(Survival::TYPE_MOVE_SKY);
  player().GoSearchMap(small::kNeighbourIsland);
  ASSERT_TRUE(RunUntilAsked());
  SaveAndLoad();
  Tick();
  EXPECT_THAT(Opened(), ElementsAre("VehicleSelect", "VehicleSelect"));
  EXPECT_THAT(screens.offeredTools, ElementsAre(&balloon));
  EXPECT_TRUE(RunUntilAbroad());
}

TEST_F(TripsTest, AnIslandWithoutAWharfSendsThePartyHome) {
  const Human& companion = AddMonster(0);
  player().GoSearchMap(small::kIslandWithoutWharf);
  ASSERT_TRUE(RunUntil([&] { return player().state_ == Player::STATE_NORMAL; }));
  Tick(20);
  EXPECT_TRUE(player().IsCharHomeMap());
  EXPECT_EQ(Hero().GetCell(), kHeroHouse);
  EXPECT_EQ(Hero().moveState_, C3TYPE_DEFAULT);
  EXPECT_TRUE(companion.Visible());
  EXPECT_FALSE(player().IsSailing());
}

TEST_F(TripsTest, EvenWithoutAHouseTheWayHomeLeadsOffTheMapAbroad) {
  player().GoSearchMap(small::kNeighbourIsland);
  ASSERT_TRUE(RunUntilAbroad());
  Hero().home_ = kNoCell;
  Hero().GoHome(true);
  EXPECT_EQ(Hero().GetUnderChip(), &Home().mapchips_.At(kWharf));
}

TEST_F(TripsTest, ADayOfIdlingAbroadEndsWithTheQuestionOfGoingHome) {
  player().GoSearchMap(small::kNeighbourIsland);
  ASSERT_TRUE(RunUntilAbroad());
  Tick();
  for (int hour = 1; hour < 10; ++hour) player().OneHourProcess();
  player().state_ = Player::STATE_SEARCH;
  player().OneHourProcess();
  player().state_ = Player::STATE_NORMAL;
  for (int hour = 1; hour < 24; ++hour) ASSERT_FALSE(player().OneHourProcess());
  EXPECT_TRUE(player().OneHourProcess());
  EXPECT_EQ(Opened().back(), "ReturnHome");
}

TEST_F(TripsTest, TheMeetingToolHurriesThePartyToTheWharf) {
  const auto ticksToWharf = [&](int level) {
    StartGame();
    if (level != -1) Own(Survival::TYPE_HIGH_SPEED_MEETING).lv_ = level;
    player().GoSearchMap(small::kNeighbourIsland);
    int ticks = 0;
    EXPECT_TRUE(RunUntil([&] { return ++ticks, Hero().GetCell() == kWharf; }));
    return ticks;
  };
  const int usual = ticksToWharf(-1);
  EXPECT_NEAR(ticksToWharf(0), usual / 2, 6);
  EXPECT_LE(ticksToWharf(2), 3);
  EXPECT_EQ(ticksToWharf(3), usual);
}

TEST_F(TripsTest, ACourseAtHomeStartsWhenTheWholePartyHasReachedItsArea) {
  Human& straggler = AddMonster(0);
  straggler.StandOn({1, 12});

  player().GoSearchArea(app.courseList_[small::kCourse]);
  ASSERT_TRUE(RunUntil([&] { return !Hero().Visible(); }));
  EXPECT_FALSE(player().search_.searchCourse_->IsActive());
  ASSERT_TRUE(RunUntil([&] { return player().state_ == Player::STATE_SEARCH; }));
  EXPECT_TRUE(player().search_.searchCourse_->IsActive());
  EXPECT_FALSE(straggler.Visible());
  EXPECT_NE(straggler.GetUnderChip()->GetArea(), nullptr);
}

TEST_F(TripsTest, SettingOutAgainKeepsTheChestsOfTheSameCourseAndAFailureSendsNobody) {
  player().GoSearchArea(app.courseList_[small::kCourse]);
  player().AddReserveCasket(Player::CASKET_TYPE_RED, {});
  player().GoSearchArea(app.courseList_[small::kCourse]);
  EXPECT_EQ(player().search_.reserveCasket_.size(), 1u);

  Course nowhere;
  player().GoSearchArea(nowhere);
  ExpectFailure("lies in no area");
  EXPECT_EQ(player().state_, Player::STATE_NORMAL);
  EXPECT_THAT(player().search_.reserveCasket_, IsEmpty());
}

TEST_F(TripsTest, TheHelicopterTakesAnInvestmentAbroadAndComesBack) {
  using Step = Helicopter::Step;
  Helicopter& heli = player().heli_;
  const WorldChip& abroad = *app.worldMap_->GetParentChip(app.islandList_[small::kNeighbourIsland]);
  heli.GoInvestHeli(abroad, Island::INVEST_TYPE_TRADE);
  std::map<Step, int> ticks;
  do {
    ASSERT_LT(++ticks[heli.heliStep_], 1000);
  } while (!heli.ProHeli());
  ticks.erase(Step::kFly);
  EXPECT_EQ(
      ticks,
      (std::map<Step, int>{
          {Step::kSpinUp, 51}, {Step::kClimb, 41}, {Step::kDescend, 81}, {Step::kSpinDown, 51}}));
  EXPECT_EQ(heli.heliPosX_ / 4096, abroad.GetCenter().x);
  EXPECT_THAT(Opened(), ElementsAre("InvestIsland"));

  heli.ReturnInvestHeli();
  ASSERT_TRUE(RunUntil([&] { return !heli.IsFlying(); }));
  EXPECT_EQ(heli.heliPosX_ / 4096, app.worldMap_->homeIslandChip_->GetCenter().x);
  EXPECT_EQ(app.GetPopupCount(), 1);
}

}  // namespace
}  // namespace game
