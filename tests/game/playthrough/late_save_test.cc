#include <gtest/gtest.h>

#include <filesystem>
#include <sstream>

#include "tests/game/support/player/facts.h"
#include "tests/game/support/player/milestones.h"
#include "tests/game/support/player/scripted_player.h"

namespace game::scripted {
namespace {

namespace fs = std::filesystem;

// The folder stands for the saves that players hold. When this fails, mend the game or its tables:
// a fresh folder would only hide that theirs are lost.
TEST(LateSave, OfTheFirstVersionLoadsAndPlaysOn) {
  const fs::path data = fs::path(testing::TempDir()) / "late";
  fs::copy(TEST_DATA "/late", data, fs::copy_options::recursive);
  std::ostringstream report;
  ScriptedPlayer player({.dataFolder = data}, Journal(report, /*details=*/false));

  player.ContinueGame();
  EXPECT_EQ(Month(), 55);
  EXPECT_EQ(PartyLevel(), 51);
  EXPECT_EQ(CountWorkers(), 30);
  EXPECT_EQ(Me().GetMasterSize(), 1);
  EXPECT_EQ(CountIslandsWithGuests(), 5);
  EXPECT_TRUE(IsLastBossBeaten());

  player.PlayMonth([] {});
  EXPECT_GT(player.GetJournal().Record().months.at(0).takings, Upkeep()) << report.str();
  EXPECT_GT(player.GetJournal().CountFights(), 0) << report.str();
  EXPECT_TRUE(std::ranges::all_of(App().researchList_, &Research::IsFind));
  player.Save();
}

}  // namespace
}  // namespace game::scripted
