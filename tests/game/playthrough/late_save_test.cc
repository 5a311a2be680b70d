/*
 * Loads stored saves into the current game and plays on with them, so that a change to the save
 * format or the tables can't lock players out unnoticed. Each test works on a copy of the same
 * late save. The scripted player steers the game, and its journal keeps the figures that the tests
 * compare.
 */
#include <gtest/gtest.h>

#include <filesystem>
#include <sstream>

#include "framework/platform/records/record_store.h"
#include "tests/game/support/player/facts.h"
#include "tests/game/support/player/milestones.h"
#include "tests/game/support/player/scripted_player.h"

namespace game::scripted {
namespace {

namespace fs = std::filesystem;

/// The saves of a player who is nearly through.
PlayedGame::Setup LateGame(const char* folder) {
  // Each test names a folder of its own, so what it plays and saves stays clear of the others and
  // of the test data.
  const fs::path data = fs::path(testing::TempDir()) / folder;
  fs::copy(TEST_DATA "/late", data, fs::copy_options::recursive);
  return {.dataFolder = data};
}

// The folder stands for the saves that players hold. When this fails, mend the game or its tables:
// a fresh folder would only hide that theirs are lost.
TEST(LateSave, OfTheFirstVersionLoadsAndPlaysOn) {
  std::ostringstream report;
  ScriptedPlayer player(LateGame("late"), Journal(report, /*details=*/false));

  ASSERT_NO_THROW(player.ContinueGame())
      << "Players' saves no longer load. If there is a new saved field, they lack it: put "
         "`if (fields.Since(VERSION))` before it, as CONTRIBUTING.md says under \"a saved value\".";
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

TEST(LateSave, OfTheOldBuildHasNoMedalLogToRead) {
  std::ostringstream report;
  ScriptedPlayer player(LateGame("old"), Journal(report, /*details=*/false));
  player.Game().ReachTitle();
  Property save;
  save.Load(RecordStore::ReadRecord(AppData::RS_SYSTEM, AppData::RSSYS_SAVE1));
  // Version 1 goes first and fills the log, so an empty one after version 0 shows that reading
  // such a save also clears what was there.
  for (const int version : {1, 0}) {
    save.ints[AppData::SAVEI_LOOM_VIERSION] = version;
    App().ReadGame(save.ToByteArray());
    EXPECT_EQ(Me().EnumerateCoinLog().empty(), version == 0);
  }
}

/// As a retuned table might lose its last entry.
constexpr auto kShorten = [](auto& entries) {
  // A table with a single entry keeps it, as nothing would be left to look up.
  if (entries.size() > 1) entries.pop_back();
};

TEST(LateSave, LoadsAndPlaysOnWithTablesThatAreOneEntryShorter) {
  std::ostringstream report;
  ScriptedPlayer player(LateGame("retuned"), Journal(report, /*details=*/false));
  player.Game().ReachTitle();
  // The title is up but the game not yet continued: tables cut now are the ones that ContinueGame
  // meets with a save made for the longer ones.
  for (Survival& tool : App().survivalList_) kShorten(tool.lvData_);
  for (Research& research : App().researchList_) kShorten(research.info_);
  for (Island& island : App().islandList_) std::ranges::for_each(island.investEnvent_, kShorten);
  for (ChipModel& building : App().chipModel_) kShorten(building.harvest_);
  for (Harvest& harvest : App().harvestList_) kShorten(harvest.script_);

  player.ContinueGame();
  player.PlayMonth([] {});
  EXPECT_GT(player.GetJournal().Record().months.at(0).takings, Upkeep()) << report.str();
}

}  // namespace
}  // namespace game::scripted
