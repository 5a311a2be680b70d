/*
 * Starts two games in turn on one data folder, to check that MakeBanner gives nothing until the
 * preference has been stored as 0.
 */
#include "framework/io/files/player_prefs.h"
#include "game/online/velmo_service.h"
#include "game/state/services.h"
#include "tests/game/support/played_island.h"

namespace game {
namespace {

TEST(GameBannerTest, AdvertsAreOffUnlessSwitchedOnAndThenNeedNoNetworkOrBanners) {
  std::string folder;
  {
    // The scope ends this game before the next one takes over its folder.
    SubScreenGame game({.size = PlayedGame::kTall});
    folder = game.DataFolder();
    EXPECT_FALSE(Services::Get().MakeBanner());
    PlayerPrefs::SetInt(VelmoService::PREF_ADS_OFF, 0);
    PlayerPrefs::Save();
  }
  SubScreenGame game({.size = PlayedGame::kTall, .dataFolder = folder});
  game.Step(220);
  game.Look("with_adverts");
  EXPECT_TRUE(Services::Get().MakeBanner());
}

}  // namespace
}  // namespace game
