/*
 * Checks that saves survive being shared between two computers through a program that copies newer
 * files. PlayAtHome leaves a known score, StartAway starts the game on the other folder, and
 * Synchronise copies both ways. ExpectAllEverywhere then wants the score and the carry-over in
 * both folders. Time stamps decide everything, so the order of these calls is the substance of
 * each test.
 */
#include <gmock/gmock.h>

#include <filesystem>

#include "game/state/app_data.h"
#include "tests/game/support/played_island.h"
#include "tests/support/new_folder.h"

namespace game {
namespace {

namespace fs = std::filesystem;

/// Two computers with a data folder each, and a program between them that lets the newer of two
/// files win.
class SharedSavesTest : public testing::Test {
 protected:
  ~SharedSavesTest() override {
    for (const std::string& folder : {home_, away_}) fs::remove_all(folder);
  }

  /// Leaves a score and a carry-over behind.
  void PlayAtHome() {
    PlayedIsland game({.dataFolder = home_});
    score_ == 0 ? game.StartNewGame() : game.ContinueGame();
    game.Save();
    // The score rises by one each time, so an older file that wins by mistake shows up as a
    // smaller number.
    game.app().SetHighScore(++score_);
    AppData::SaveNextGame();
  }
  // The game lives only for this statement and has ended before anything is copied.
  void StartAway() const { PlayedIsland({.dataFolder = away_}).ReachTitle(); }
  void Synchronise() const {
    BringNewerFiles(home_, away_);
    BringNewerFiles(away_, home_);
  }

  void ExpectAllEverywhere() const {
    for (const std::string& folder : {home_, away_}) {
      PlayedIsland game({.dataFolder = folder});
      game.ReachTitle();
      EXPECT_EQ(game.app().GetHighScore(), score_);
      EXPECT_TRUE(AppData::HasNextGame());
      game.ContinueGame();
    }
  }

  const std::string home_ = MakeNewFolder("home"), away_ = MakeNewFolder("away");
  int64_t score_ = 0;

 private:
  static void BringNewerFiles(const fs::path& from, const fs::path& to) {
    for (const auto& entry : fs::recursive_directory_iterator(from)) {
      const fs::path target = to / fs::relative(entry.path(), from);
      if (entry.is_directory()) {
        fs::create_directories(target);
      } else if (!fs::exists(target) || entry.last_write_time() > fs::last_write_time(target)) {
        fs::copy_file(entry.path(), target, fs::copy_options::overwrite_existing);
        // A copy would otherwise carry the time of copying, look newer than its source and win on
        // the way back.
        fs::last_write_time(target, entry.last_write_time());
      }
    }
  }
};

TEST_F(SharedSavesTest, WhoOnlyStartsTheGameReplacesNothingOfTheOtherComputer) {
  PlayAtHome();
  StartAway();  // before anything has arrived
  Synchronise();
  ExpectAllEverywhere();

  PlayAtHome();
  // This start comes after the play at home, so whatever it wrote would be newer and replace the
  // better files there.
  StartAway();
  Synchronise();
  ExpectAllEverywhere();
}

TEST_F(SharedSavesTest, GamesThatArriveBeforeTheirListMakeNoNewerOne) {
  PlayAtHome();
  Synchronise();
  // Leaves the away folder with the games but without record 0000. If the start below wrote a new
  // one, it would beat the one at home and the score would be lost.
  fs::remove(away_ + "/rs/0000");
  {
    PlayedIsland game({.dataFolder = away_});
    game.WaitFor(SubForm::TYPE_DIALOG);  // since it seems lost
    game.Step(5);
    game.DismissTalks();
    game.ReachTitle();
  }
  Synchronise();
  ExpectAllEverywhere();
}

}  // namespace
}  // namespace game
