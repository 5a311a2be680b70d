#include <benchmark/benchmark.h>

#include <algorithm>
#include <chrono>
#include <vector>

#include "bench/limit.h"
#include "game/data/vehicle_model.h"
#include "game/state/app_data.h"
#include "game/world/vehicle/vehicle.h"
#include "game/world/vehicle/vehicle_driver.h"
#include "tests/game/support/small_world.h"
#include "tests/support/allocations.h"

// The rules alone, without drawing: an island of 40 by 40 that is built full, with 200 people and
// every kind of vehicle, runs 20,000 ticks a second or more, and allocates nothing in a tick in
// which all only go on with what they are doing.

namespace game {
namespace {

constexpr int kSide = 40;
constexpr int kResidents = 55, kMonsters = Player::ENEMY_BOX_MAX, kGuests = 100;
constexpr int kSightsAGuest = 6;
constexpr int kWarmUpTicks = 2000, kMeasuredTicks = 20'000;
/// Among 200 people, only one tick in some hundreds sees nobody begin anything.
constexpr int kWatchedTicks = 100'000, kLeastSteadyTicks = 100;
constexpr double kLeastTicksASecond = 20'000;

/// Homes and dens among their fields, between streets of sights, and the four ports on the shore.
small::Drawing DrawFullIsland() {
  const std::string block[] = {"fffS", "fHfP", "fffS", "SIPS", "fffP", "fDfS", "fffS", "PSSI"};
  small::Drawing island(kSide, std::string(kSide, '~'));
  for (int y = 2; y < kSide - 4; ++y) {
    for (int x = 1; x < kSide - 1; ++x) island[y][x] = block[(y - 2) % 8][(x - 1) % 4];
  }
  island[0][4] = island[1][4] = '|';
  island[2][4] = 'T';
  island[21][20] = 'A';
  island[kSide - 4][20] = '=';
  island[kSide - 3][20] = 'W';
  for (int y = kSide - 4; y < kSide - 1; ++y) island[y][1] = '.';
  island.back() = "~B" + std::string(kSide - 2, '-');
  return island;
}

class FullIsland : public SmallWorld {
 public:
  FullIsland() : SmallWorld(DrawFullIsland()) {
    for (int count = 1; count < kResidents; ++count) player().AddMapResident(small::kTourist);
    for (int count = 0; count < kMonsters; ++count) AddMonster();
    ServePort(VehicleModel::MOVE_TYPE_ROAD);
    ServePort(VehicleModel::MOVE_TYPE_RAILROAD);
    for (const int model : {small::kShip, small::kBus, small::kExpress, small::kBalloon,
                            small::kHelicopter, small::kSuit}) {
      auto& vehicles = player().tourVehicle_;
      vehicles.emplace_back(std::make_unique<Vehicle>(model, small::kNeighbourIsland))->Init();
    }
    player().EventFlagOn(Player::FLAG_SHOP_HARVEST_OK);
  }

  /// New guests, anywhere on the island, take the place of those who have left.
  void FillUp() {
    while (app.humans_[Human::TYPE_GUEST].size() < kGuests) {
      AddGuest(kSightsAGuest)
          .StandOn({AppData::GetRand(1, kSide - 2), AppData::GetRand(2, kSide - 5)});
    }
  }

  void TickWithStory() {
    app.ExeEvent(AppData::FORMID_GAME);
    Tick();
  }

  void Play(int ticks) {
    while (ticks-- > 0) {
      FillUp();
      TickWithStory();
    }
  }

  /// Everybody's and every vehicle's command at hand; -1 for who is about to decide.
  std::vector<int64_t> Activities() const {
    std::vector<int64_t> activities;
    for (const auto& people : app.humans_) {
      for (const auto& person : people) {
        activities.push_back(person->script_.HeadOpcode());
        // One walk may follow on another, but planning it is a beginning.
        activities.push_back(
            std::ranges::count(person->script_, HumanScript::SCR_MOVE_ROUTE, &Command::opcode));
      }
    }
    for (const auto& vehicle : player().tourVehicle_) {
      activities.push_back(vehicle->GetScriptID());
      // So is calling a guest to the helicopter's door, some ticks before the guest joins the
      // others.
      const bool hovers = vehicle->GetScriptID() == Vehicle::SCR_ARRIVE_HELI;
      activities.push_back(hovers && VehicleDriver::FindJumper(*vehicle->script_.Head()));
    }
    return activities;
  }
};

void TicksOfAFullIsland(benchmark::State& state) {
  FullIsland island;
  island.Play(kWarmUpTicks);
  const auto start = std::chrono::steady_clock::now();
  for (auto _ : state) island.Play(1);
  const std::chrono::duration<double> time = std::chrono::steady_clock::now() - start;
  const double rate = kMeasuredTicks / time.count();
  state.counters["guests"] = static_cast<double>(island.app.humans_[Human::TYPE_GUEST].size());
  HoldAgainst(state, rate, "ticks a second", Limit::kAtLeast, kLeastTicksASecond);
}
BENCHMARK(TicksOfAFullIsland)->Iterations(kMeasuredTicks)->Unit(benchmark::kMicrosecond);

// Its time means nothing: most of it goes into telling which ticks are steady.
void AllocationsOfSteadyTicks(benchmark::State& state) {
  FullIsland island;
  island.Play(kWarmUpTicks);
  int steadyTicks = 0, allocations = 0;
  for (auto _ : state) {
    island.FillUp();
    const std::vector<int64_t> before = island.Activities();
    const int counted = CountAllocations();
    island.TickWithStory();
    const int made = CountAllocations() - counted;
    if (std::ranges::count(before, -1) > 0 || island.Activities() != before) continue;
    ++steadyTicks;
    allocations += made;
  }
  state.counters["steady"] = steadyTicks;
  if (steadyTicks < kLeastSteadyTicks) return state.SkipWithError("too few steady ticks to tell");
  HoldAgainst(state, allocations, "allocations", Limit::kAtMost, 0);
}
BENCHMARK(AllocationsOfSteadyTicks)->Iterations(kWatchedTicks)->Unit(benchmark::kMicrosecond);

}  // namespace
}  // namespace game
