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

  void Synchronise() const {
    BringNewerFiles(home_, away_);
    BringNewerFiles(away_, home_);
  }

  const std::string home_ = MakeNewFolder("home"), away_ = MakeNewFolder("away");

 private:
  static void BringNewerFiles(const fs::path& from, const fs::path& to) {
    for (const auto& entry : fs::recursive_directory_iterator(from)) {
      const fs::path target = to / fs::relative(entry.path(), from);
      if (entry.is_directory()) {
        fs::create_directories(target);
      } else if (!fs::exists(target) || entry.last_write_time() > fs::last_write_time(target)) {
        fs::copy_file(entry.path(), target, fs::copy_options::overwrite_existing);
        fs::last_write_time(target, entry.last_write_time());
      }
    }
  }
};

TEST_F(SharedSavesTest, WhoOnlyStartsTheGameReplacesNothingOfTheOtherComputer) {
  {
    PlayedIsland game({.dataFolder = home_});
    game.StartNewGame();
    game.Save();
  }
  PlayedIsland({.dataFolder = away_}).ReachTitle();  // before anything has arrived
  Synchronise();
  for (const std::string& folder : {home_, away_}) {
    PlayedIsland game({.dataFolder = folder});
    game.ContinueGame();
  }

  {
    PlayedIsland game({.dataFolder = home_});
    game.ContinueGame();
    game.app().SetHighScore(4321);
    AppData::SaveNextGame();
  }
  PlayedIsland({.dataFolder = away_}).ReachTitle();
  Synchronise();
  for (const std::string& folder : {home_, away_}) {
    PlayedIsland game({.dataFolder = folder});
    game.ReachTitle();
    EXPECT_EQ(game.app().GetHighScore(), 4321);
    EXPECT_TRUE(AppData::HasNextGame());
  }
}

}  // namespace
}  // namespace game
