#include <benchmark/benchmark.h>
#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <cstdlib>
#include <ctime>
#include <memory>
#include <stdexcept>
#include <vector>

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

[[noreturn]] void EndWithThePicture() {
  host::Renderer::FlushAny();
  glFinish();
  std::_Exit(EXIT_SUCCESS);
}

void ShowBareWindow() {
  host::Program::Start({.headless = true, .stepped = true},
                       [] { return std::make_unique<host::Component>(); });
  host::Program::StepWithPicture();
  EndWithThePicture();
}

/// Painted over all screens, it sees the title's first paint without the rest of that frame's time.
struct TitleWatch : FormBase {
  TitleWatch() : FormBase(AppData::FORMID_PRINT) {}

  bool Update() override { return true; }
  void Draw(Graphics& /*g*/) override {
    const auto& title = dynamic_cast<const MyFormBase&>(*AppData::GetInstance().frmTitle_);
    if (title.draw_ > 0) EndWithThePicture();
  }
};

void ShowTitle() {
  PlayedIsland game({.stepped = false});
  FormManager::GetInstance().SetPrintForm(std::make_shared<TitleWatch>());
  game.Step(200);
}

void WorkUpToTheTitle() {
  PlayedIsland game;
  game.WaitForForm(AppData::FORMID_TITLE);
  host::Program::StepWithPicture();
  EndWithThePicture();
}

/// In a process of its own, so that nothing is warm.
double SecondsToThePicture(void (*show)()) {
  const Clock::time_point start = Clock::now();
  const pid_t process = fork();
  if (process == 0) {
    show();
    std::_Exit(EXIT_FAILURE);
  }
  int status = 0;
  waitpid(process, &status, 0);
  if (status != EXIT_SUCCESS) throw std::runtime_error("The picture did not show.");
  return std::chrono::duration<double>(Clock::now() - start).count();
}

/// The work of a start takes as long as the processor and the graphics driver make it, and so does
/// a bare window: the title comes to 3 or 4 of them, and to 5 or 6 with another 200 ms of work.
/// Pauses last the same everywhere.
void HoldAgainstABareWindow(benchmark::State& state, void (*show)(), double before, double pauses) {
  constexpr double kMostBareWindows = 4.5;
  std::vector<double> title, bare;
  for (auto _ : state) {
    title.push_back(before + SecondsToThePicture(show));
    bare.push_back(SecondsToThePicture(ShowBareWindow));
  }
  HoldAgainst(state, Median(title), "s", Limit::kAtMost, pauses + kMostBareWindows * Median(bare));
}

/// On the wall clock and with the bow, into an empty data folder. What this process has done before
/// it counts too, so it stands first.
void FromTheProcessToTheTitle(benchmark::State& state) {
  constexpr double kBowSeconds = 0.25;
  const double loading = static_cast<double>(std::clock()) / CLOCKS_PER_SEC;
  HoldAgainstABareWindow(state, ShowTitle, loading, kBowSeconds);
}
BENCHMARK(FromTheProcessToTheTitle)->Iterations(9);

/// In a stepped run the bow and the waits between frames take no time, so only work counts.
void TheWorkUpToTheTitle(benchmark::State& state) {
  HoldAgainstABareWindow(state, WorkUpToTheTitle, 0, 0);
}
BENCHMARK(TheWorkUpToTheTitle)->Iterations(9);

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

/// Ours has the frame's tick in it too. Nearly all the time is the software renderer's, whose
/// threads take 0.9 to 2.2 times as long as the plain way, depending on the processor and what else
/// it does.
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
  CompareWith(state, 2.5, frame, [&plain] { plain.Draw(); });
}
BENCHMARK_CAPTURE(AFullIsland, by_day, Scene::kDay)->Iterations(100);
BENCHMARK_CAPTURE(AFullIsland, at_night, Scene::kNight)->Iterations(100);
BENCHMARK_CAPTURE(AFullIsland, under_the_menu, Scene::kUnderTheMenu)->Iterations(100);
BENCHMARK_CAPTURE(AFullIsland, placing_a_dojo, Scene::kPlacingADojo)->Iterations(100);

}  // namespace
}  // namespace game
