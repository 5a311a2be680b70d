/*
 * Sends vehicles between a neighbour island and a small home map and checks their trips, stops,
 * queues and saves. A trip goes over the chart, then over the home map to a stop where guests get
 * off, and back again; the tests follow it through the vehicle's state, the command it is working
 * on and the number of visits. Tests that hold for different kinds of vehicle run once for each
 * kind with its own stop, and single tests cover what is special to one kind.
 */
#include "game/world/vehicle/vehicle.h"

#include <set>

#include "game/data/island.h"
#include "game/numbers/interface_animations.h"
#include "game/util/save_arrays.h"
#include "game/world/chart/world_map.h"
#include "tests/game/support/small_world.h"
#include "tests/game/support/stored_bytes.h"
#include "tests/support/allocations.h"

namespace game {
namespace {

class VehicleTest : public SmallWorldTest {
 protected:
  VehicleTest() {
    player().EventFlagOn(Player::FLAG_ROAD_OK);
    player().EventFlagOn(Player::FLAG_RAIL_ROAD_OK);
    // The park gives the guests something to visit. Without it nobody gets off, as a test below
    // shows.
    Put({6, 6}, small::kPark);
  }

  // The list holds pointers, so the returned reference outlives the sending of a second vehicle,
  // but not a load, which rebuilds the list.
  static Vehicle& Send(int model) {
    auto& vehicles = player().tourVehicle_;
    Vehicle& vehicle =
        *vehicles.emplace_back(std::make_unique<Vehicle>(model, small::kNeighbourIsland));
    EXPECT_TRUE(vehicle.Init());
    return vehicle;
  }
  /// An island sends one more than its row says.
  void SetGuestsPerTrip(int guests) {
    // For 3 guests the row gets 2 at both ends, which leaves no room for chance.
    app.islandList_[small::kNeighbourIsland].defGuestNum_ = {guests - 1, guests - 1};
  }
  static Vehicle& First() { return *player().tourVehicle_.front(); }
  static int Visits() { return player().statistics_.allGuestVisitNum_; }
  bool RunUntilState(Vehicle::State state) {
    return RunUntil([&] { return First().state_ == state; });
  }
  bool RunUntilCommand(int opcode) {
    return RunUntil([&] { return First().GetScriptID() == opcode; });
  }
  // A vehicle at home is already in STATE_GO_TOUR_ISLAND, so waiting for that state alone would
  // end before the trip began.
  bool RunWholeTrip() {
    return RunUntilState(Vehicle::STATE_RETURN_HOME_ISLAND) &&
           RunUntilState(Vehicle::STATE_GO_TOUR_ISLAND);
  }
};

// The cell is where guests of this vehicle step onto the map, and with that the home they are
// given.
struct Service {
  int model;
  Cell guestsGetOffAt;
};

class EveryVehicleTest : public VehicleTest, public testing::WithParamInterface<Service> {
 protected:
  static constexpr Cell kHeliport{9, 5};
  // The small world has no heliport of its own at this cell, and the three flying kinds need one.
  EveryVehicleTest() { Put(kHeliport, small::kHeliport); }
};

INSTANTIATE_TEST_SUITE_P(, EveryVehicleTest,
                         testing::Values(Service{small::kShip, SmallWorld::kWharf},
                                         Service{small::kCar, SmallWorld::kBusStop},
                                         Service{small::kExpress, {2, 2}},
                                         Service{small::kBalloon, {9, 5}},
                                         Service{small::kHelicopter, {9, 5}},
                                         Service{small::kSuit, {9, 5}}));

TEST_P(EveryVehicleTest, BringsItsGuestsToItsStopAndGoesHome) {
  SetGuestsPerTrip(3);
  const Vehicle& vehicle = Send(GetParam().model);
  // Stops at the first visit, so that the first guest can be looked at before the others follow.
  ASSERT_TRUE(RunUntil([] { return Visits() == 1; }));
  EXPECT_EQ(app.humans_[Human::TYPE_GUEST].at(0)->home_, GetParam().guestsGetOffAt);
  EXPECT_THAT(Opened(), testing::ElementsAre("MoveCamera"));
  ASSERT_TRUE(RunWholeTrip());
  EXPECT_EQ(Visits(), 3);
  // At home again the stop is released and the vehicle stands on its own cell of the chart.
  EXPECT_EQ(vehicle.stop_, kNoCell);
  EXPECT_EQ(WorldMap::GetCellLocation(vehicle.map_.x, vehicle.map_.y), vehicle.home_);
}

TEST_P(EveryVehicleTest, SavedAtEveryTickItMakesTheSameTrip) {
  Send(GetParam().model);
  const Bytes start = app.WriteGame();
  const auto trip = [&](bool saving) {
    Load(start);
    std::vector<std::array<float, 5>> places;
    for (int tick = 0; tick < 600; ++tick) {
      if (saving) SaveAndLoad();
      // The seed is set after the save and load, so both trips draw the same numbers in the tick
      // that follows.
      AppData::Randomize(tick);
      Tick();
      // Fetched anew in each tick, since a load puts another object in its place.
      const Vehicle& vehicle = First();
      places.push_back(
          {vehicle.main_.x, vehicle.main_.y, vehicle.main_.h, vehicle.map_.x, vehicle.map_.y});
    }
    // Guards against two trips that are equal only because nothing happened.
    EXPECT_GT(Visits(), 0);
    return places;
  };
  // The floats are compared exactly: a save that rounded a place would show up here.
  EXPECT_TRUE(trip(true) == trip(false));
}

TEST_P(EveryVehicleTest, WithoutItsStopItTurnsBackWithItsGuests) {
  // The four kinds of stop are removed, so the same test serves every vehicle. The trip still has
  // to finish, only without visits.
  for (const Cell port : {kWharf, kBusStop, kHeliport, Cell{2, 2}}) Put(port, small::kGrass);
  Send(GetParam().model);
  ASSERT_TRUE(RunWholeTrip());
  EXPECT_EQ(Visits(), 0);
}

TEST_F(VehicleTest, TheSecondShipWaitsBehindTheFirstAndMovesUp) {
  Send(small::kShip);
  const Vehicle& second = Send(small::kShip);
  SetGuestsPerTrip(3);
  // Two of the first ship's three guests are ashore, so it still holds the berth and the second
  // has to wait.
  ASSERT_TRUE(RunUntil([] { return Visits() == 2; }));
  EXPECT_EQ(second.queueIndex_, 1);
  // Ships lie one cell below the wharf, and the one waiting stands 48 to the left of that and 24
  // further down.
  const Pixel berth = Map::GetCellCenter(kWharf.x, kWharf.y + 1);
  EXPECT_NEAR(second.main_.x, berth.x - 48, 0.5);
  EXPECT_NEAR(second.main_.y, berth.y + 24, 0.5);
  ASSERT_TRUE(RunWholeTrip());
  // Three guests from each of the two ships, so the second did move up and unload.
  EXPECT_EQ(Visits(), 6);
}

TEST_F(VehicleTest, AGuestWhoBoardsHoldsTheShipElevenTicks) {
  SetGuestsPerTrip(1);
  Vehicle& ship = Send(small::kShip);
  ASSERT_TRUE(RunUntil([] { return Visits() == 1; }));
  // Copied now, because the ship gives up its stop when it leaves.
  const Cell berth = ship.stop_;
  Tick(11);
  ship.Board();
  Tick(10);
  // Ten ticks after boarding it still waits, and the eleventh lets it go. Only its own berth
  // counts as a place to board.
  EXPECT_TRUE(ship.IsBoardingAt(berth));
  EXPECT_FALSE(ship.IsBoardingAt(kBusStop));
  Tick();
  EXPECT_FALSE(ship.IsBoardingAt(berth));
}

TEST_F(VehicleTest, AStopThatIsTornDownOnTheWayIsGivenUp) {
  for (const auto& [model, port] : {std::pair(small::kShip, kWharf), {small::kCar, kBusStop}}) {
    player().tourVehicle_.clear();
    Send(model);
    // The vehicle has already chosen its stop and is on its way there when the port vanishes.
    ASSERT_TRUE(RunUntilCommand(Vehicle::SCR_MAIN_MOVE));
    Put(port, small::kGrass);
    ASSERT_TRUE(RunUntilState(Vehicle::STATE_RETURN_HOME_ISLAND));
    EXPECT_EQ(Visits(), 0);
    EXPECT_EQ(First().stop_, kNoCell);
    // It turned round at most one cell away, so the loss is noticed on arrival and not at once.
    EXPECT_LE(Distance(Map::GetCellLocation(First().main_.x, First().main_.y), port), 1);
  }
}

TEST_F(VehicleTest, NobodyGetsOffWhereThereIsNothingToSee) {
  Put({6, 6}, small::kGrass);
  Send(small::kShip);
  ASSERT_TRUE(RunWholeTrip());
  EXPECT_EQ(Visits(), 0);
}

TEST_F(VehicleTest, ItRisesByOneLevelATrip) {
  // Two is the highest level here, so it goes from balloon to helicopter to suit, and another trip
  // changes nothing.
  app.islandList_[small::kNeighbourIsland].visitSkyLv_ = 2;
  Send(small::kBalloon);
  for (const int model : {small::kHelicopter, small::kSuit, small::kSuit}) {
    ASSERT_TRUE(RunWholeTrip());
    EXPECT_EQ(First().modelID_, model);
  }
}

TEST_F(VehicleTest, WithoutAWayOverTheChartItStaysAtHome) {
  // Nothing but one cell of rail and the neighbour's port.
  app.worldMap_->UnPack(u"0,1,2\n4,0,-1,1\n2,0,1,1");
  // The car cannot even be set up, while the other three are accepted and then do not leave.
  EXPECT_FALSE(Vehicle(small::kCar, small::kNeighbourIsland).Init());
  for (const int model : {small::kTrain, small::kShip, small::kBalloon}) {
    const Vehicle& vehicle = Send(model);
    const Pixel home = vehicle.map_.Place();
    Tick(100);
    // The state looks as if a trip could begin, so the unmoved place on the chart is the real
    // proof.
    EXPECT_EQ(vehicle.state_, Vehicle::STATE_GO_TOUR_ISLAND);
    EXPECT_EQ(vehicle.map_.Place(), home);
  }
}

// The old form stores places as whole numbers scaled by 10000, so 00004E20 is 20000 and stands for
// 2, just as the float 40000000 does. It also lacks one byte, which is passed as an empty string.
TEST_F(VehicleTest, ItsRecordKeepsItsLayoutAndIsAlsoReadInTheOldForm) {
  const auto record = [](const std::string& two, const std::string& four,
                         const std::string& present) {
    const std::string zero = "00000000";
    return Hex("00000001 00000002 00000000 00000001" +  // model, island, guests, state
               two + zero + zero + zero + four + zero + zero + zero + zero + zero +
               "00000003 00000007 01 00000001" + present + "00000002 0000000A 00000014" +  // waits
               "FFFFFFFF 00000000 00000004 00000005" + zero +    // its home
               "00000000 00000001 0000000D 00000010 FFFFFFFF");  // its stop
  };
  const Bytes current = record("40000000", "40800000", "00");
  for (const bool old : {false, true}) {
    const SaveArrays::LegacyForm form(old);
    Vehicle vehicle;
    EXPECT_EQ(LoadInto(vehicle, old ? record("00004E20", "00009C40", "") : current), 0);
    EXPECT_EQ(vehicle.main_.x, 2);
    EXPECT_EQ(vehicle.map_.y, 4);
    EXPECT_EQ(vehicle.stop_, kBusStop);
    // Whichever form was read, the vehicle is written in the current one.
    EXPECT_TRUE(IsSavedAs(current, Saved(vehicle)));
  }
}

TEST_F(VehicleTest, AGuestGetsOffBeforeLinesOfFiveButNotOfSix) {
  // Places 0 to 4 make a line of five before the only sight, and the long wait keeps the guests
  // standing there during both trips.
  for (int place = 0; place < 5; ++place) {
    Human& waiting = AddGuest(1);
    waiting.visit_.cell = {6, 6};
    waiting.visit_.queueIndex = static_cast<int16_t>(place);
    waiting.AddCommandWait(100'000);
  }
  SetGuestsPerTrip(1);
  Send(small::kShip);
  ASSERT_TRUE(RunWholeTrip());
  EXPECT_EQ(Visits(), 1);
  // Place 5 means a line of six. The count of visits stays at 1, so the guest of the second trip
  // did not get off.
  app.humans_[Human::TYPE_GUEST].front()->visit_.queueIndex = 5;
  ASSERT_TRUE(RunWholeTrip());
  EXPECT_EQ(Visits(), 1);
}

TEST_F(VehicleTest, AHelicoptersRotorTurnsAtEitherSpeed) {
  Vehicle& helicopter = Send(small::kHelicopter);
  // At speed 2 only ticks 2, 4 and 6 are looked at. A rotor that changed its picture in each tick
  // would show the same one there, and the set would hold one picture instead of two.
  for (const int ticksAPicture : {1, 2}) {
    std::set<int> pictures;
    for (int tick = 1; tick <= 6; ++tick) {
      helicopter.Updata();
      if (tick % ticksAPicture == 0) pictures.insert(helicopter.frame_ % 2);
    }
    EXPECT_EQ(pictures.size(), 2u) << ticksAPicture;
  }
}

TEST_F(VehicleTest, FogCoversATrainWhereTheRailwayLeavesTheMap) {
  const Vehicle& train = Send(small::kTrain);
  ASSERT_TRUE(RunUntilState(Vehicle::STATE_GO_PORT));
  app.ClearZSortObjects();
  train.RegistMainZSort(0, 0);
  // Read while the train is the only thing in the list, before the map adds its own entries.
  const int depth = app.GetZSortObjects(AppData::ZLIST_NORMAL).front().depth;
  // Limits the map to its top row, over its full width.
  Home().viewArea_ = {0, 0, Home().GetWidthNum(), 1};
  Home().RegistZSort(0, 0, nullptr);
  EXPECT_EQ(std::ranges::count_if(app.GetZSortObjects(AppData::ZLIST_NORMAL),
                                  [&](const AppData::GameObject& object) {
                                    return object.seb == anim::game::UNEXPLORED &&
                                           object.depth > depth;
                                  }),
            4);
}

TEST_F(VehicleTest, TravellingAllocatesNothing) {
  Vehicle& suit = Send(small::kSuit);
  ASSERT_TRUE(RunUntilCommand(Vehicle::SCR_MAP_MOVE));
  // These ticks let the trail fill up first, so that growing it is not counted.
  Tick(6);
  const int allocations = CountAllocations();
  for (int tick = 0; tick < 5; ++tick) suit.Updata();
  EXPECT_EQ(CountAllocations(), allocations);
  // The trail keeps five places while the suit moves on, so old ones make room for new ones
  // without fresh memory.
  EXPECT_EQ(suit.map_.trail.size(), 5u);
}

TEST_F(VehicleTest, ASaveWithAnImpossibleVehicleIsRefused) {
  Send(small::kShip);
  const Bytes sound = app.WriteGame();
  const std::function<void(Vehicle&)> damages[] = {
      [](Vehicle& vehicle) { vehicle.modelID_ = 99; },
      [](Vehicle& vehicle) { vehicle.islandID_ = -1; },
      [](Vehicle& vehicle) { vehicle.dir_ = 4; },
      [](Vehicle& vehicle) { vehicle.rideChar_ = 99; },
      [](Vehicle& vehicle) { vehicle.main_.x = NAN; },
      [](Vehicle& vehicle) {
        vehicle.script_.commands().push_back({Vehicle::SCR_SHIP_IN_QUAY, 0});
      },
      [](Vehicle& vehicle) { vehicle.script_.AddCommandChangeState(3); },
  };
  for (const auto& damage : damages) {
    Load(sound);
    // The vehicle is looked up after the load, since the one sent at the start no longer exists.
    damage(First());
    const Bytes damaged = app.WriteGame();
    EXPECT_ANY_THROW(Load(damaged));
  }
}

}  // namespace
}  // namespace game
