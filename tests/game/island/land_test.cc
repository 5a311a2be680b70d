#include <gmock/gmock.h>

#include "game/data/chip_model.h"
#include "game/data/rebuild.h"
#include "game/data/survival.h"
#include "game/island/building.h"
#include "game/island/building/building_work.h"
#include "game/island/building/road_line.h"
#include "tests/game/support/small_world.h"

namespace game {
namespace {

/// Everything can be built on grass and beach, for 8 wood, and torn down again.
class LandTest : public SmallWorldTest {
 protected:
  LandTest() {
    for (ChipModel& model : app.chipModel_) {
      model.buildPlace_ = ChipModel::BUILD_PLACE_BUILD;
      model.buildInfo_ = ChipModel::BUILD_INFO_REMOVE;
      model.buildCost_ = 8;
    }
    app.chipModel_[small::kGrass].removeChip_ = true;
    for (const int ground : {small::kGrass, small::kBeach}) {
      app.chipModel_[ground].buildInfo_ = ChipModel::BUILD_INFO_BUILD_OK;
    }
  }

  static MapChip& At(Cell cell) { return Home().mapchips_.At(cell); }
  static int32_t& Wood() { return player().purse_.researchPoint_[Player::WOOD]; }
  ChipModel& Model(int id) { return app.chipModel_[id]; }

  static constexpr Cell kPlot{6, 6}, kOtherPlot{9, 7}, kBeach{12, 9}, kSea{0, 0};
};

TEST_F(LandTest, TheFirstThingInTheWayOfAFacilityIsNamed) {
  ChipModel& shop = Model(small::kShop);
  shop.noNumLimit_ = 1;
  EXPECT_EQ(CheckFacility(At(kSea), shop), Obstacle::kPlace);
  Wood() = 7;
  EXPECT_EQ(CheckFacility(At(kPlot), shop), Obstacle::kWood);
  Wood() = 8;
  EXPECT_EQ(CheckFacility(At(kPlot), shop), Obstacle::kStock);
  shop.num_ = 1;
  ASSERT_EQ(CheckFacility(At(kPlot), shop), Obstacle::kNone);
  BuildFacility(At(kPlot), shop);
  EXPECT_TRUE(At(kPlot).IsBuildingSite());
  EXPECT_EQ(Wood(), 0);
  EXPECT_EQ(shop.num_, 0);
}

TEST_F(LandTest, ANewDenGoesToTheCompanionWithoutOne) {
  Human& companion = AddMonster();
  ASSERT_EQ(companion.GetHouseChip(), nullptr);
  BuildFacility(At(kPlot), Model(small::kDen));
  EXPECT_EQ(companion.GetHouseChip(), &At(kPlot));
}

TEST(RoadLineTest, FollowsTheLongerWayAndForADiagonalTheColumn) {
  const struct {
    Cell cursor, first, last;
  } cases[] = {{{1, 6}, {1, 5}, {5, 5}}, {{6, 9}, {5, 5}, {5, 9}}, {{2, 2}, {5, 2}, {5, 5}}};
  for (const auto& c : cases) {
    const RoadLine line = RoadLine::Between({5, 5}, c.cursor);
    EXPECT_EQ(line.first, c.first);
    EXPECT_EQ(line.last, c.last);
  }
}

TEST_F(LandTest, ARoadIsPaidByTheNewCellAndRefundedByTheCell) {
  const ChipModel& road = Model(small::kRoad);
  Put(kPlot + Cell{1, 0}, small::kRoad);
  Put(kPlot + Cell{2, 0}, small::kShop);
  std::vector<MapChip*> line;
  RoadLine::Between(kPlot, kPlot + Cell{3, 0}).CollectChips(line);
  Wood() = 15;
  EXPECT_EQ(CheckRoad(line, road), Obstacle::kWood);
  Wood() = 16;
  ASSERT_EQ(CheckRoad(line, road), Obstacle::kNone);
  LayRoad(line, road);
  EXPECT_EQ(Wood(), 0);
  EXPECT_EQ(At(kPlot + Cell{2, 0}).GetModelID(), small::kShop);

  Own(Survival::TYPE_RECYCLE);
  EXPECT_EQ(GetRoadRefund(line), 12) << "as the panel shows it";
  DemolishRoad(line, small::kGrass);
  EXPECT_EQ(Wood(), 12);
  for (const int step : {0, 1, 3}) {
    EXPECT_EQ(At(kPlot + Cell{step, 0}).GetModelID(), small::kGrass);
  }
}

TEST_F(LandTest, DemolishingPaysBackHalfOnlyWithTheTool) {
  Wood() = 0;
  EXPECT_EQ(CheckDemolition(At(kPlot), small::kGrass), Obstacle::kPlace);
  for (const int refund : {0, 4}) {
    Put(kPlot, small::kShop);
    ASSERT_EQ(CheckDemolition(At(kPlot), small::kGrass), Obstacle::kNone);
    DemolishFacility(At(kPlot), small::kGrass);
    EXPECT_EQ(At(kPlot).GetModelID(), small::kGrass);
    EXPECT_EQ(Wood(), refund);
    Own(Survival::TYPE_RECYCLE);
  }
}

TEST_F(LandTest, SwappedFacilitiesTakeTheirBelongingsAlong) {
  const auto masterAt = [](Cell home) {
    return Master{.homeX = static_cast<int16_t>(home.x), .homeY = static_cast<int16_t>(home.y)};
  };
  Model(small::kShop).buildInfo_ |= ChipModel::BUILD_INFO_BUILD_OK;
  Put(kPlot, small::kDojo);
  Put(kOtherPlot, small::kShop).building_->shopHarvest_ = {small::kCrop};
  player().masterList_ = {masterAt(kPlot)};
  Wood() = 19;
  EXPECT_EQ(CheckPick(At(kPlot)), Obstacle::kWood);
  EXPECT_EQ(CheckPick(At(kSea)), Obstacle::kPlace) << "where nothing can be swapped at any price";
  Wood() = 20;
  EXPECT_EQ(CheckPick(At(kPlot)), Obstacle::kNone);
  EXPECT_EQ(CheckSwap(At(kPlot), At(kPlot)), Obstacle::kPlace);
  ASSERT_EQ(CheckSwap(At(kPlot), At(kOtherPlot)), Obstacle::kNone);
  SwapFacilities(At(kPlot), At(kOtherPlot), small::kGrass);
  EXPECT_EQ(Wood(), 0);
  EXPECT_THAT(player().masterList_, testing::ElementsAre(masterAt(kOtherPlot)));
  EXPECT_THAT(At(kPlot).building_->shopHarvest_, testing::ElementsAre(small::kCrop));
  EXPECT_THAT(At(kOtherPlot).building_->shopHarvest_, testing::IsEmpty());
}

TEST_F(LandTest, ASwappedInnFallsBackOnlyWhereItsNewPlaceLacksTheView) {
  const Cell park = kPlot + Cell{1, 0};
  Rebuild rule;
  rule.srcChip_ = small::kHouse;
  rule.dstChip_ = small::kInn;
  rule.requirePoint_ = {0, 0, 0, 4};
  rule.useChar_ = {.kind = Rebuild::USE_RESIDENT_ALL};
  app.rebuildList_.Put(0, rule);
  Hero().firstGetHouse_ = true;
  for (const auto& [goal, model] : {std::pair(park, small::kInn), {kOtherPlot, small::kHouse}}) {
    Put(park, small::kPark);
    Put(kPlot, small::kInn).building_->buildHistory_ = {small::kHouse};
    Hero().MoveInto(At(kPlot));
    SwapFacilities(At(kPlot), At(goal), small::kGrass);
    EXPECT_EQ(At(goal).GetModelID(), model);
    EXPECT_TRUE(At(goal).IsBuildingSite());
    EXPECT_EQ(At(goal).building_->GetHouseHuman(), &Hero());
  }
}

TEST_F(LandTest, ABeachStaysWhereItIsInASwap) {
  Put(kPlot, small::kShop);
  SwapFacilities(At(kPlot), At(kBeach), small::kGrass);
  EXPECT_EQ(At(kBeach).GetModelID(), small::kShop);
  EXPECT_EQ(At(kPlot).GetModelID(), small::kGrass);
}

TEST_F(LandTest, AskingChangesNothing) {
  Put(kPlot, small::kShop);
  Wood() = 100;
  const Bytes before = app.WriteGame();
  for (MapChip& chip : Home().mapchips_) {
    for (const ChipModel& model : app.chipModel_) CheckFacility(chip, model);
    CheckDemolition(chip, small::kGrass);
    CheckPick(chip);
    CheckSwap(At(kPlot), chip);
    CheckRoad({&chip}, Model(small::kRoad));
  }
  EXPECT_EQ(app.WriteGame(), before);
  EXPECT_EQ(app.GetPopupCount(), 0);
}

}  // namespace
}  // namespace game
