#include <benchmark/benchmark.h>

#include <chrono>
#include <cstdlib>
#include <ctime>
#include <functional>
#include <memory>
#include <utility>

#include "bench/limit.h"
#include "bench/plain_replay.h"
#include "bench/ratio.h"
#include "game/screens/base/form_manager.h"
#include "game/screens/main/game_form.h"
#include "host/program/program.h"
#include "tests/game/support/full_island.h"

// The waits that a player sees, and the cost of a frame.
namespace game {
namespace {

using Clock = std::chrono::steady_clock;

struct Moment {
  Clock::time_point wall = Clock::now();
  std::clock_t processor = std::clock();
};

/// The processor time of all threads tells on a busy machine how long the wait would be at worst.
void Report(benchmark::State& state, const Moment& start, double mostSeconds) {
  const double seconds = std::chrono::duration<double>(Clock::now() - start.wall).count();
  state.SetIterationTime(seconds);
  state.counters["processor_ms"] = 1000.0 * (std::clock() - start.processor) / CLOCKS_PER_SEC;
  HoldAgainst(state, seconds, "s", Limit::kAtMost, mostSeconds);
}

/// Everything found, a full party, and an island to match.
void MakeLateGame(SubScreenGame& game) {
  game.MakeLate();
  FillIsland();
  game.Step(100);
}

/// Painted over all screens, it sees the title's first paint without the rest of that frame's time.
struct TitleWatch : FormBase {
  explicit TitleWatch(std::function<void()> then)
      : FormBase(AppData::FORMID_PRINT), onFirstPaint(std::move(then)) {}

  bool Update() override { return true; }
  void Draw(Graphics& /*g*/) override {
    const auto& title = dynamic_cast<const MyFormBase&>(*AppData::GetInstance().frmTitle_);
    if (title.draw_ == 0 || !onFirstPaint) return;
    host::Renderer::FlushAny();
    glFinish();
    std::exchange(onFirstPaint, nullptr)();
  }

  std::function<void()> onFirstPaint;
};

/// On the wall clock and with the bow, into an empty data folder. It stands first and runs once, so
/// that nothing is warm; what the process has done before it counts too.
void FromTheProcessToTheTitle(benchmark::State& state) {
  constexpr double kBowSeconds = 0.25;
  static const std::chrono::microseconds loading(std::clock() * 1000000 / CLOCKS_PER_SEC);
  for (auto _ : state) {
    const Moment start{Clock::now() - loading, 0};
    PlayedIsland game({.stepped = false});
    const auto watch =
        std::make_shared<TitleWatch>([&] { Report(state, start, 0.5 + kBowSeconds); });
    FormManager::GetInstance().SetPrintForm(watch);
    if (!game.StepUntil([&watch] { return !watch->onFirstPaint; }, 200)) {
      state.SkipWithError("The title did not show.");
    }
  }
}
BENCHMARK(FromTheProcessToTheTitle)->UseManualTime()->Iterations(1)->Unit(benchmark::kMillisecond);

/// In a stepped run the bow and the waits between frames take no time, so only work counts.
void TheWorkUpToTheTitle(benchmark::State& state) {
  for (auto _ : state) {
    const Moment start;
    PlayedIsland game;
    game.WaitForForm(AppData::FORMID_TITLE);
    host::Program::StepWithPicture();
    glFinish();
    Report(state, start, 0.5);
  }
}
BENCHMARK(TheWorkUpToTheTitle)->UseManualTime()->Iterations(3)->Unit(benchmark::kMillisecond);

/// A data folder in LATE_SAVE, such as a copy of the scripted player's, takes the place of ours.
std::string FolderOfALateGame() {
  if (const char* played = std::getenv("LATE_SAVE")) return played;
  SubScreenGame game;
  MakeLateGame(game);
  game.app().SaveGame(true);
  return game.DataFolder();
}

void FromContinueToAFullIsland(benchmark::State& state) {
  const std::string folder = FolderOfALateGame();
  for (auto _ : state) {
    PlayedIsland game({.dataFolder = folder});
    game.ReachTitle();
    host::Program::StepWithPicture();
    game.Press(game.kSelect);
    game.Press(host::Key::kUp);
    glFinish();
    const Moment start;
    game.Press(game.kSelect);
    host::Program::StepWithPicture();
    glFinish();
    Report(state, start, 0.1);
    if (!AppData::GetInstance().save_) state.SkipWithError("The game was not loaded.");
  }
}
BENCHMARK(FromContinueToAFullIsland)->UseManualTime()->Iterations(3)->Unit(benchmark::kMillisecond);

enum class Scene { kDay, kNight, kUnderTheMenu, kPlacingADojo };

void Stage(SubScreenGame& game, Scene scene) {
  game.SetClock(scene == Scene::kNight ? 21 : 9);
  if (scene == Scene::kUnderTheMenu) game.Open(SubForm::Create(SubForm::TYPE_MAIN_MENU));
  if (scene == Scene::kPlacingADojo) {
    GameForm::Current().BuildMode(game.FindModel(ChipModel::TYPE_DOJO).id_);
  }
  game.Step(3);
}

/// Ours has the frame's tick in it too.
void AFullIsland(benchmark::State& state, Scene scene) {
  SubScreenGame game;
  MakeLateGame(game);
  Stage(game, scene);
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
BENCHMARK_CAPTURE(AFullIsland, by_day, Scene::kDay)->Iterations(100);
BENCHMARK_CAPTURE(AFullIsland, at_night, Scene::kNight)->Iterations(100);
BENCHMARK_CAPTURE(AFullIsland, under_the_menu, Scene::kUnderTheMenu)->Iterations(100);
BENCHMARK_CAPTURE(AFullIsland, placing_a_dojo, Scene::kPlacingADojo)->Iterations(100);

}  // namespace
}  // namespace game
