/*
 * Whole games are played through the support classes and judged from outside: by the bytes of a
 * save, by a count of paints and by pixels read back from the screen. PlayedIsland and PlayedGame
 * press keys, step, resize and take the focus away, while the tests read the outcome through
 * AppData and GameView.
 */
#include <gmock/gmock.h>

#include "framework/forms/manager/form_manager_base.h"
#include "game/state/app_data.h"
#include "game/ui/surface/game_view.h"
#include "host/program/program.h"
#include "host/system/stepped_clock.h"
#include "host/window/screen.h"
#include "javalib/jrandom.h"
#include "tests/game/support/played_island.h"

namespace game {
namespace {

struct PaintCounter : FormBase {
  PaintCounter() : FormBase(AppData::FORMID_DEBUG) {}
  bool Update() override { return true; }
  void Draw(Graphics& /*g*/) override { ++paints; }

  int paints = 0;
};

TEST(WholeRun, TheSameSeedAndInputGiveTheSameSaveWhetherOrNotAnybodyLooks) {
  const auto saveOf = [start = host::SteppedClock::Now()](int seed, bool looking) {
    // A run moves the clock on, so the next one turns it back with a negative step to the moment
    // captured in `start`. Otherwise the saves would differ by their times alone.
    host::SteppedClock::Advance(start - host::SteppedClock::Now());  // saves tell their time
    PlayedIsland game({.seed = seed});
    game.StartNewGame();
    for (int round = 0; round < 10; ++round) {
      game.Press(round % 2 == 0 ? host::Key::kLeft : host::Key::kDown);
      game.Play(60);
      looking ? host::Program::StepWithPicture() : host::Program::Step();
    }
    return AppData::GetInstance().WriteGame();
  };
  const Bytes first = saveOf(7, false);
  EXPECT_TRUE(saveOf(7, true) == first);
  // Another seed has to change the save, or the equality above would also hold for a game that
  // ignores its seed.
  EXPECT_FALSE(saveOf(8, false) == first);
}

TEST(WholeRun, AfterItSeedsDecideAgain) {
  { const PlayedGame game; }
  EXPECT_NE(JRandom(1).NextInt(), JRandom(2).NextInt());
}

TEST(WholeRun, WithoutTheFocusNothingIsPainted) {
  PlayedIsland game;
  game.ReachTitle();
  const auto counter = std::make_shared<PaintCounter>();
  AppData::Push(counter);
  game.Step(3);
  game.SetFocus(false);
  // Taken after the focus is lost, so that only paints during the twenty steps count. The rise
  // after the focus returns shows that the counter was still being drawn at all.
  const int before = counter->paints;
  game.Step(20);
  EXPECT_EQ(counter->paints, before);
  game.SetFocus(true);
  game.Step(3);
  EXPECT_GT(counter->paints, before);
}

TEST(WholeRun, TheIslandFillsAWindowThatIsNoWholeNumberOfUnits) {
  PlayedIsland game;
  game.StartNewGame();
  const GameView& view = GameView::GetInstance();
  EXPECT_EQ(view.GetScaleRatio(), 300) << "no room is kept for a banner";
  // 1301 is a prime, so no unit larger than one pixel divides that height evenly.
  for (const PlayedGame::Size size : {PlayedGame::kWide, PlayedGame::Size{720, 1301}}) {
    game.Resize(size);
    game.Look("margins_" + std::to_string(size.width));
    host::Program::StepWithPicture();
    const std::vector<host::Rgba> pixels = host::Screen::ReadPixels();
    // The rows read back run from the bottom up, hence the flip: at a height of 1301, y = 0 lies
    // in row 1300.
    const auto isBlack = [&](int x, int y) {
      return pixels[(size.height - 1 - y) * size.width + x] == host::Rgba{0, 0, 0, 255};
    };
    const int right = view.GetWidth() - 1, bottom = view.GetHeight() - 1;
    EXPECT_FALSE(isBlack(right, bottom / 2)) << size.width;
    EXPECT_FALSE(isBlack(right / 2, bottom)) << size.width;
  }
}

}  // namespace
}  // namespace game
