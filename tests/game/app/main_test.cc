/*
 * Starts the whole game up to its title and checks what has to hold across starts, under key
 * presses and when it is ended early. Each PlayedGame ends with its scope, so the next start finds
 * only what is in the data folder.
 */
#include <gmock/gmock.h>

#include "game/state/app_data.h"
#include "host/input/input.h"
#include "host/program/program.h"
#include "tests/game/support/played_game.h"

namespace game {
namespace {

bool IsOnTitle() {
  return AppData::IsTopForm(AppData::GetInstance().frmTitle_.get());
}

TEST(MainTest, ThreeStartsInARowReachTheTitleAndTheThirdUsesTheAtlasHints) {
  std::string folder;
  Bytes hints;
  for (int start = 1; start <= 3; ++start) {
    PlayedGame game({.dataFolder = folder});
    folder = game.DataFolder();
    ASSERT_TRUE(game.StepUntil(IsOnTitle));
    AppData& app = AppData::GetInstance();
    EXPECT_EQ(app.SystemInt(AppData::SYSSAVEI_BOOT_COUNT), start);
    EXPECT_EQ(host::Program::FrameRate(), 20);
    const Bytes stored = *app.sysSave_.bins[AppData::SYSSAVEB_IMG_ATLAS];
    // The exchange hands back the previous start's hints and keeps the new ones. Start 1 compares
    // with nothing, start 2 must differ in size, and only start 3 must match.
    EXPECT_EQ(std::exchange(hints, stored).size() == stored.size(), start == 3);
  }
}

TEST(MainTest, NoKeyChangesHowFastTheGameRuns) {
  PlayedGame game;
  ASSERT_TRUE(game.StepUntil(IsOnTitle));
  for (const host::Key key : {host::DigitKey(4), host::Key::kKeypadMultiply}) {
    host::Input::ReportKey(key, true);
    game.Step(2);
    EXPECT_EQ(host::Program::FrameRate(), 20);
    host::Input::ReportKey(key, false);
  }
}

TEST(MainTest, TheGameMayBeQuitAtAnyMomentOfItsBoot) {
  for (const int frames : {0, 3, 6, 9, 14}) {
    // Leaving the scope is the test: the game is destroyed after 0 to 14 frames, before its boot
    // is driven any further.
    PlayedGame game({.stepped = false});
    game.Step(frames);
  }
}

}  // namespace
}  // namespace game
