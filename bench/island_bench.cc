#include <benchmark/benchmark.h>

#include <chrono>

#include "bench/limit.h"
#include "game/data/island.h"
#include "game/data/vehicle_model.h"
#include "game/world/vehicle/vehicle.h"
#include "tests/game/support/small_world.h"

// The rules alone, without drawing: an island of 40 by 40 that is built full, with 200 people and
// every kind of vehicle, runs 20,000 ticks a second or more.

namespace game {
namespace {

constexpr int kSide = 40;
constexpr int kResidents = 55, kMonsters = Player::ENEMY_BOX_MAX, kGuests = 100;
constexpr int kSightsAGuest = 6;
constexpr int kWarmUpTicks = 2000, kMeasuredTicks = 20'000;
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
    for (const int model : {small::kShip, small::kBalloon, small::kHelicopter, small::kSuit}) {
      auto& vehicles = player().tourVehicle_;
      vehicles.emplace_back(std::make_unique<Vehicle>(model, small::kNeighbourIsland))->Init();
    }
    player().EventFlagOn(Player::FLAG_SHOP_HARVEST_OK);
  }

  /// New guests, anywhere on the island, take the place of those who have left.
  void Play(int ticks) {
    while (ticks-- > 0) {
      while (app.humans_[Human::TYPE_GUEST].size() < kGuests) {
        AddGuest(kSightsAGuest)
            .StandOn({AppData::GetRand(1, kSide - 2), AppData::GetRand(2, kSide - 5)});
      }
      Tick();
    }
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

}  // namespace
}  // namespace game
