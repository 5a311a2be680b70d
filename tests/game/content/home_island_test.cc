// The packaged maps and tables under the real rules: what the packer's checks can't see.

#include <algorithm>

#include "game/data/character.h"
#include "game/data/chip_model.h"
#include "game/data/island.h"
#include "game/data/vehicle_model.h"
#include "game/data/world_chip_model.h"
#include "game/island/island_tick.h"
#include "game/world/chart/world_map.h"
#include "game/world/map/map.h"
#include "tests/game/support/hang_watch.h"
#include "tests/game/support/rules_fixture.h"

namespace game {
namespace {

// Runs the island's rules tick by tick without a screen. BuildStalls gives guests something to pay
// for, and the watch gathers what it sees over all calls of Tick, so a test can ask at its end who
// is hanging.
class HomeIslandTest : public RulesTest {
 protected:
  // Nobody is there to answer windows, so those that a tick opens are removed before the next one.
  // The watch looks last and thus sees the state that the tick has left behind.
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
    // The first model with a guest price serves, so the test depends on no particular row of the
    // table.
    const int stall = std::ranges::find_if(app.chipModel_, [](const ChipModel& model) {
                        return model.guestPrice_ > 0;
                      })->id_;
    for (const Cell cell : {Cell{18, 23}, Cell{20, 23}, Cell{18, 22}, Cell{20, 22}}) {
      player().GetHomeMap().mapchips_.At(cell).PutBuilding(stall, true);
    }
    player().UpdataMapInfo();
  }

  HangWatch watch;
};

TEST_F(HomeIslandTest, TheFirstHarvestComesWithinAMinute) {
  // Food and wood are added up because either kind of harvest will do. The comparison is with the
  // stock at the start, which need not be zero.
  const auto stock = [] {
    return player().GetResearchPoint(Player::FOOD) + player().GetResearchPoint(Player::WOOD);
  };
  const int before = stock();
  Tick(1000);
  EXPECT_GT(stock(), before);
}

TEST_F(HomeIslandTest, ShipsHaveOpenWaterWhereTheyWaitAndAtEveryPort) {
  Map& home = player().GetHomeMap();
  for (const MapChip* wharf : home.ports_[Map::kWharf]) {
    // Ships wait in a slanting line from the cell next to the wharf, 48 pixels to the left and 24
    // down for each place. Place 2 is therefore at (-96, +48) from the stop.
    const Pixel stop = home.mapchips_.At(wharf->GetCell() + Cell{0, 1}).GetCenter();
    for (int place = 0; place <= 2; ++place) {
      const Cell cell = Map::GetCellLocation(stop.x - 48 * place, stop.y + 24 * place);
      // Find comes first because a waiting place could lie off the map; the assertion then ends
      // the test before At is asked for that cell.
      ASSERT_TRUE(home.mapchips_.Find(cell)) << place;
      EXPECT_TRUE(home.mapchips_.At(cell).GetModel().CheckType(ChipModel::TYPE_SEA)) << place;
    }
  }
  for (const Island& island : app.islandList_) {
    const WorldChip* port = app.worldMap_->GetPortChip(island.id_);
    ASSERT_TRUE(port) << island.id_;
    // The neighbour may be missing at the edge of the chart, so the pointer is tested before its
    // model is read.
    const WorldChip* next = app.worldMap_->GetAryMapChip(port->GetCell() + Cell{1, 0});
    EXPECT_TRUE(next && next->GetModel()->sea_) << island.id_;
  }
}

// One case of the tests below. The name becomes part of the test's name, so it has to be unique
// and free of spaces.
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
  // The levels start from zero whatever the island's row says, so that the vehicles added below
  // decide how its guests can travel.
  island.visitShipLv_ = island.visitCarLv_ = island.visitTrainLv_ = island.visitSkyLv_ = 0;
  island.AddNewVehicle(GetParam().moveType);
  if (GetParam().moveType == VehicleModel::MOVE_TYPE_SKY) {  // they leave by the nearest port
    island.AddNewVehicle(VehicleModel::MOVE_TYPE_SEA);
    island.AddNewVehicle(VehicleModel::MOVE_TYPE_ROAD);
    island.AddNewVehicle(VehicleModel::MOVE_TYPE_RAILROAD);
  }

  Tick(2 * HangWatch::kMonth);

  const int guests = player().statistics_.allGuestVisitNum_;
  // Four trips in each of two months make 8 trips, and with a single guest on each that is the
  // least number of visits.
  EXPECT_GE(guests, 8) << "four trips a month, and the far islands may send one guest at a time";
  const auto& takings = player().purse_.moneyTable_[Player::MONEY_TYPE_GUEST];
  EXPECT_GE(takings.year.gained, 10 * guests);
  // Guests who have come must also go: after 8 visits at most 4 may still be on the island, and
  // after 9 also 4, as the division rounds down.
  EXPECT_LE(std::ssize(app.humans_[AppData::HUMAN_GUEST]), guests / 2);
  EXPECT_THAT(watch.Hanging(), testing::IsEmpty());
}

// Islands 1 to 5 each have a route by ship; islands 1, 2 and 3 add one by road, air and rail, so
// the four ways of travel are covered.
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
