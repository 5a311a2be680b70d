#include <filesystem>

#include "framework/io/codecs/compressor.h"
#include "framework/io/codecs/encrypter.h"
#include "framework/io/files/player_prefs.h"
#include "game/online/screens/lineup_form.h"
#include "game/online/velmo_service.h"
#include "game/screens/base/form_manager.h"
#include "host/device/desktop_device.h"
#include "host/files/files.h"
#include "host/files/packaged.h"
#include "tests/framework/io/archive.h"
#include "tests/game/online/served_game.h"

namespace game {
namespace {

namespace fs = std::filesystem;

Bytes ToBytes(std::string_view text) {
  return {text.begin(), text.end()};
}

/// Gives the strip its room, but never comes up with an advert.
struct SilentAdNetwork : host::DesktopDevice {
  struct View : host::BannerView {
    void Start() override {}
    bool IsStart() override { return false; }
    bool IsLoad() override { return false; }
    int GetAdHeight() override { return 80; }
  };

  // Registers itself as the device for as long as it lives; the destructor clears the registration
  // outright, so two of these must not overlap.
  SilentAdNetwork() { Set(this); }
  ~SilentAdNetwork() override { Set(nullptr); }
  std::shared_ptr<host::BannerView> CreateAdMobView(int, const std::u16string&, bool,
                                                    int) override {
    return std::make_shared<View>();
  }
};

/// A first run has switched adverts on, and the package can take the files that the game ships
/// without.
class AdvertsTest : public ServedGameTest {
 protected:
  AdvertsTest() {
    LaunchToTitle();
    PlayerPrefs::SetInt(VelmoService::PREF_ADS_OFF, 0);
    PlayerPrefs::Save();
    const std::string copy = game_->DataFolder() + "/package";
    fs::copy(shipped_, copy, fs::copy_options::recursive);
    host::Packaged::SetFolder(copy);
  }
  // Ends the game first: it belongs to the base class and would otherwise outlive `network_`,
  // which is destroyed before the base is.
  ~AdvertsTest() override {
    game_.reset();
    host::Packaged::SetFolder(shipped_);
  }

  static void Package(const std::string& name, const std::vector<ArchiveEntry>& entries) {
    Bytes archive = MakeArchive(entries);
    Encrypter::Encode(archive);
    host::WriteFile(host::Packaged::Locate("Data/" + name), archive);
  }

  SilentAdNetwork network_;
  // Initialised before the constructor's body runs, so it still holds the folder from before
  // SetFolder.
  const std::string shipped_ = host::Packaged::Folder();
};

TEST_F(AdvertsTest, FromTheSecondStartAnotherGameIsRecommendedAndCounted) {
  settings_->service = server_.Address();
  server_.On("appli.php",
             StandInAnswer::Ok(StandInServer::Int(1) + StandInServer::Block("0,12\n2,1")));
  Package("lineup.dat", {{u"list.bin", Compressor::Compress(ToBytes("2\tGrow kelp.@kelp@@0@0,1"))},
                         {u"gm2.png", ToBytes(ReadTestFile("icon.png"))}});
  PlayedIsland& game = Launch();
  game.WaitForForm(LineupForm::FORMID_LINEUP);
  game.Step(45);
  game.Press(game.kSelect);
  game.WaitForForm(AppData::FORMID_TITLE);
  EXPECT_THAT(VelmoService::GetInstance().lineup_.Write(), testing::ElementsAre(0, 3, 0, 0, 1));
}

TEST_F(AdvertsTest, TheGamesOwnBannersTakeTurnsAndAllButTheFirstLeadToTheSite) {
  settings_->gameServer.clear();
  settings_->bannerAdUnit = u"unit";
  settings_->portal = u"https://example.org/";
  const Bytes picture = ToBytes(ReadTestFile("banner.png"));
  Package("banner.dat", {{u"friend_banner_00.png", picture}, {u"park_banner_03.png", picture}});
  const std::string folder = game_->DataFolder();
  // The same data folder carries the preference and the package copy over to the new game.
  PlayedIsland& game =
      game_.emplace(PlayedGame::Setup{.size = PlayedGame::kTall, .dataFolder = folder});
  game.ReachTitle();
  game.Look("own_banner");
  // Tells by the frame of the last browser opening whether a click on the banner opened a page;
  // the two steps let the click take effect.
  const auto opensSite = [&game] {
    const int lastOpened = Canvas::LastOpenBrowserFrame();
    game.Click({120, 390});
    game.Step(2);
    return Canvas::LastOpenBrowserFrame() != lastOpened;
  };
  EXPECT_FALSE(opensSite());
  // Long enough for another banner to take the first one's place at the same spot.
  game.Step(405);
  EXPECT_TRUE(opensSite());
}

}  // namespace
}  // namespace game
