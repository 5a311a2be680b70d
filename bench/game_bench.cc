#include <benchmark/benchmark.h>

#include <chrono>

#include "bench/limit.h"
#include "bench/plain_replay.h"
#include "bench/ratio.h"
#include "host/program/program.h"
#include "tests/game/support/full_island.h"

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

/// Everything found, a full party, and an island to match.
void MakeLateGame(SubScreenGame& game) {
  game.MakeLate();
  FillIsland();
  game.Step(100);
}

void FromTheStartToTheTitle(benchmark::State& state) {
  for (auto _ : state) {
    const Clock::time_point start = Clock::now();
    PlayedIsland game;
    game.WaitForForm(AppData::FORMID_TITLE);
    host::Program::StepWithPicture();
    glFinish();
    Report(state, start, 0.5);
  }
}
BENCHMARK(FromTheStartToTheTitle)->UseManualTime()->Iterations(3)->Unit(benchmark::kMillisecond);

void FromContinueToAFullIsland(benchmark::State& state) {
  std::string folder;
  {
    SubScreenGame game;
    MakeLateGame(game);
    game.app().SaveGame(true);
    folder = game.DataFolder();
  }
  for (auto _ : state) {
    PlayedIsland game({.dataFolder = folder});
    game.ReachTitle();
    host::Program::StepWithPicture();
    game.Press(game.kSelect);
    game.Press(host::Key::kUp);
    glFinish();
    const Clock::time_point start = Clock::now();
    game.Press(game.kSelect);
    host::Program::StepWithPicture();
    glFinish();
    Report(state, start, 0.1);
    if (!AppData::GetInstance().save_) state.SkipWithError("The game was not loaded.");
  }
}
BENCHMARK(FromContinueToAFullIsland)->UseManualTime()->Iterations(3)->Unit(benchmark::kMillisecond);

/// Ours has the frame's tick in it too. The argument is the hour: nights bring veils and lights.
void AFrameOfAFullIsland(benchmark::State& state) {
  SubScreenGame game;
  MakeLateGame(game);
  game.SetClock(static_cast<int>(state.range(0)));
  game.Look("full_island");
  const auto frame = [] {
    host::Program::StepWithPicture();
    glFinish();
  };
  frame();
  const PlainReplay plain(frame);
  state.counters["quads"] = plain.CountQuads();
  CompareWith(state, 1.5, frame, [&plain] { plain.Draw(); });
}
BENCHMARK(AFrameOfAFullIsland)->Arg(9)->Arg(21)->Iterations(100);

}  // namespace
}  // namespace game
