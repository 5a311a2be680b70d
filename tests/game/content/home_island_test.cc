// The packaged maps and tables under the real rules: what the packer's checks can't see.

#include <algorithm>

#include "game/data/character.h"
#include "game/data/chip_model.h"
#include "game/data/island.h"
#include "game/data/vehicle_model.h"
#include "game/island/island_tick.h"
#include "game/world/map/map.h"
#include "tests/game/support/hang_watch.h"
#include "tests/game/support/rules_fixture.h"

namespace game {
namespace {

class HomeIslandTest : public RulesTest {
 protected:
  void Tick(int ticks) {
    while (ticks-- > 0) {
      app.UpdataEffect();
      int step = TickResult::kNone;
      AdvanceIsland(true, step);
      AppData::RemoveAllSubForms();
      watch.Look();
    }
  }

  /// On the land that a new game has, along the road from the wharf.
  void BuildStalls() {
    const int stall = std::ranges::find_if(app.chipModel_, [](const ChipModel& model) {
                        return model.guestPrice_ > 0;
                      })->id_;
    for (const Cell cell : {Cell{18, 24}, Cell{20, 24}, Cell{18, 22}, Cell{23, 22}}) {
      player().GetHomeMap().mapchips_.At(cell).PutBuilding(stall, true);
    }
    player().UpdataMapInfo();
  }

  HangWatch watch;
};

TEST_F(HomeIslandTest, TheFirstHarvestComesWithinAMinute) {
  const auto stock = [] {
    return player().GetResearchPoint(Player::FOOD) + player().GetResearchPoint(Player::WOOD);
  };
  const int before = stock();
  Tick(1000);
  EXPECT_GT(stock(), before);
}

struct Route {
  const char* name;
  int island, moveType;
};

class RoutesTest : public HomeIslandTest, public testing::WithParamInterface<Route> {};

TEST_P(RoutesTest, GuestsComeAndPayAndLeave) {
  player().EventFlagOn(Player::FLAG_ROAD_OK);
  player().EventFlagOn(Player::FLAG_RAIL_ROAD_OK);
  BuildStalls();
  Island& island = app.islandList_[GetParam().island];
  island.GetGuest().front()->find_ = true;
  island.visitShipLv_ = island.visitCarLv_ = island.visitTrainLv_ = island.visitSkyLv_ = 0;
  island.AddNewVehicle(GetParam().moveType);
  if (GetParam().moveType == VehicleModel::MOVE_TYPE_SKY) {  // they leave by the nearest port
    island.AddNewVehicle(VehicleModel::MOVE_TYPE_SEA);
    island.AddNewVehicle(VehicleModel::MOVE_TYPE_ROAD);
    island.AddNewVehicle(VehicleModel::MOVE_TYPE_RAILROAD);
  }

  Tick(2 * HangWatch::kMonth);

  const int guests = player().statistics_.allGuestVisitNum_;
  EXPECT_GE(guests, 8) << "four trips a month, and the far islands may send one guest at a time";
  const auto& takings = player().purse_.moneyTable_[Player::MONEY_TYPE_GUEST];
  EXPECT_GE(takings.year.gained, 10 * guests);
  EXPECT_LE(std::ssize(app.humans_[AppData::HUMAN_GUEST]), guests / 2);
  EXPECT_THAT(watch.Hanging(), testing::IsEmpty());
}

INSTANTIATE_TEST_SUITE_P(, RoutesTest,
                         testing::Values(Route{"CockleShip", 1, VehicleModel::MOVE_TYPE_SEA},
                                         Route{"CockleCar", 1, VehicleModel::MOVE_TYPE_ROAD},
                                         Route{"FernShip", 2, VehicleModel::MOVE_TYPE_SEA},
                                         Route{"FernAir", 2, VehicleModel::MOVE_TYPE_SKY},
                                         Route{"DuneShip", 3, VehicleModel::MOVE_TYPE_SEA},
                                         Route{"DuneTrain", 3, VehicleModel::MOVE_TYPE_RAILROAD},
                                         Route{"FrostShip", 4, VehicleModel::MOVE_TYPE_SEA},
                                         Route{"EmberShip", 5, VehicleModel::MOVE_TYPE_SEA}),
                         [](const auto& each) { return each.param.name; });

}  // namespace
}  // namespace game
