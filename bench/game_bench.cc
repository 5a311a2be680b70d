#include <benchmark/benchmark.h>

#include <chrono>
#include <iterator>

#include "bench/limit.h"
#include "game/data/area.h"
#include "game/data/chip_model.h"
#include "game/data/island.h"
#include "game/island/player.h"
#include "game/state/app_data.h"
#include "game/world/map/map.h"
#include "host/program/program.h"
#include "tests/game/support/played_island.h"

// The waits that a player sees. In a stepped run fades and the bow take no time, so only work
// counts.
namespace game {
namespace {

using Clock = std::chrono::steady_clock;

void Report(benchmark::State& state, Clock::time_point start, double mostSeconds) {
  const double seconds = std::chrono::duration<double>(Clock::now() - start).count();
  state.SetIterationTime(seconds);
  HoldAgainst(state, seconds, "s", Limit::kAtMost, mostSeconds);
}

/// All land is open, every other cell built on, and twenty more people live there.
void FillIsland() {
  AppData& app = AppData::GetInstance();
  Player& player = AppData::GetPlayer();
  for (const int area : player.GetHomeIsland().area_) app.areaList_[area].forceBreak_ = true;
  const ChipModel* models[] = {&PlayedIsland::FindModel(ChipModel::TYPE_HOME),
                               &PlayedIsland::FindModel(ChipModel::TYPE_FARM),
                               &PlayedIsland::FindModel(ChipModel::TYPE_SHOP)};
  for (MapChip& chip : player.GetHomeMap().mapchips_) {
    const ChipModel* model = models[chip.GetAY() % std::size(models)];
    if (chip.GetAX() % 2 == 0 && chip.CheckBuild(model)) chip.PutBuilding(model->id_, true);
  }
  player.UpdataMapInfo();
  for (int character = 1; character <= 20; ++character) player.AddMapResident(character);
}

void FromTheStartToTheTitle(benchmark::State& state) {
  for (auto _ : state) {
    const Clock::time_point start = Clock::now();
    PlayedIsland game;
    game.WaitForForm(AppData::FORMID_TITLE);
    host::Program::StepWithPicture();
    Report(state, start, 0.5);
  }
}
BENCHMARK(FromTheStartToTheTitle)->UseManualTime()->Iterations(3)->Unit(benchmark::kMillisecond);

void FromContinueToAFullIsland(benchmark::State& state) {
  std::string folder;
  {
    PlayedIsland game;
    game.StartNewGame();
    FillIsland();
    game.Play(100);
    game.Save();
    folder = game.DataFolder();
  }
  for (auto _ : state) {
    PlayedIsland game({.dataFolder = folder});
    game.ReachTitle();
    host::Program::StepWithPicture();
    game.Press(game.kSelect);
    game.Press(host::Key::kUp);
    const Clock::time_point start = Clock::now();
    game.Press(game.kSelect);
    host::Program::StepWithPicture();
    Report(state, start, 0.1);
  }
}
BENCHMARK(FromContinueToAFullIsland)->UseManualTime()->Iterations(3)->Unit(benchmark::kMillisecond);

void AFrameOfAFullIsland(benchmark::State& state) {
  PlayedIsland game;
  game.StartNewGame();
  FillIsland();
  game.Play(100);
  game.Look("full_island");
  for (auto _ : state) host::Program::StepWithPicture();
}
BENCHMARK(AFrameOfAFullIsland)->Iterations(100)->UseRealTime()->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace game
