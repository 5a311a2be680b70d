#pragma once

#include <gmock/gmock.h>

#include <fstream>
#include <sstream>

#include "game/state/app_data.h"
#include "tests/game/online/service_settings.h"
#include "tests/game/support/played_island.h"
#include "tests/server/stand_in_server.h"

namespace game {

inline std::string ReadTestFile(const std::string& name) {
  std::ostringstream bytes;
  bytes << std::ifstream(TEST_DATA "/" + name).rdbuf();
  return bytes.str();
}

/// Games whose service is the stand-in server. They run by the clock on the wall.
class ServedGameTest : public testing::Test {
 protected:
  ServedGameTest() {
    settings_->httpsOnly = false;
    settings_->gameServer = server_.Address();
  }

  /// Ends the running game; the next one finds its files.
  PlayedIsland& Launch() {
    const std::string folder = game_ ? game_->DataFolder() : "";
    return game_.emplace(
        PlayedGame::Setup{.size = PlayedGame::kTall, .dataFolder = folder, .stepped = false});
  }
  void LaunchToTitle() { Launch().WaitForForm(AppData::FORMID_TITLE); }

  StandInServer server_;
  ServiceSettings settings_;
  std::optional<PlayedIsland> game_;
};

}  // namespace game
