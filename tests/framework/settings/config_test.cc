/*
 * Hands Config the declarations of a game and checks which of its static settings take them over,
 * then looks at the file names and addresses derived from those settings. The settings outlive a
 * test, so the fixture holds a guard for them, and the tests set the fields they depend on before
 * they call Create or Init.
 */
#include "framework/settings/config.h"

#include <gtest/gtest.h>

#include "framework/app/hosting/hosted_application.h"
#include "tests/framework/app/finished_game_config.h"
#include "tests/framework/app/settings_guard.h"

namespace velmo::loom {
namespace {

class ConfigTest : public testing::Test {
 protected:
  // One test points module at a local CodeModule that is gone when its body ends, so the pointer
  // must not reach the next test.
  ~ConfigTest() override { HostedApplication::Get().module = nullptr; }

 private:
  SettingsGuard settings_;
};

TEST_F(ConfigTest, TakesOverWhatTheGameDeclares) {
  // Starts out false so that a Create which forces all languages would be noticed.
  Config::LANG_TH_ENABLE = false;
  Config::Create(&FinishedGameConfig::Type());
  EXPECT_FALSE(Config::LOOM_EDITOR);
  EXPECT_FALSE(Config::DEBUG);
  EXPECT_FALSE(Config::SHOW_DEBUG);
  EXPECT_EQ(Config::APPLI_NAME, u"Tarvo");
  EXPECT_EQ(Config::APPLI_VERSION, 232);
  EXPECT_TRUE(Config::DEBUG_FAST) << "the game does not declare it";
  EXPECT_FALSE(Config::LANG_TH_ENABLE) << "only developers' builds force all languages";
}

TEST_F(ConfigTest, OnlyTheEditorPlaysTheGamesPlatform) {
  // The field is registered by its address, so the constant is static and has storage of its own.
  static constexpr int kSteam = Config::APPLITYPE_STEAM;
  const TypeInfo game = TypeInfo::Of<int>("game.Settings").Field("APPLI_TYPE", &kSteam);
  Config::LOOM_EDITOR = false;
  Config::Create(&game);
  EXPECT_EQ(Config::APPLI_TYPE, Config::APPLITYPE_ANDROID);
  Config::LOOM_EDITOR = true;
  Config::Create(&game);
  EXPECT_EQ(Config::APPLI_TYPE, Config::APPLITYPE_STEAM);
}

TEST_F(ConfigTest, AHostedGameLeavesTheDevelopersSettingsAlone) {
  const CodeModule hosted("other");
  HostedApplication::Get().module = &hosted;
  Config::Create(&FinishedGameConfig::Type());
  // With a module set, the game's false for DEBUG is not taken over, while its name still is.
  EXPECT_TRUE(Config::DEBUG);
  EXPECT_TRUE(Config::PRINT);
  EXPECT_EQ(Config::APPLI_NAME, u"Tarvo");
}

TEST_F(ConfigTest, ASettingOfAnotherTypeIsRefusedByName) {
  static constexpr int kYes = 1;
  // An int stands where Config has a bool. The exception is caught by hand below, because its
  // message has to name the field.
  const TypeInfo game = TypeInfo::Of<int>("game.Settings").Field("DEBUG", &kYes);
  try {
    Config::Create(&game);
    FAIL();
  } catch (const InvalidCastException& failure) {
    EXPECT_NE(failure.Message().find(u"DEBUG"), std::u16string::npos);
  }
}

TEST_F(ConfigTest, ReadsFilesOfHandsetsUnderTheirNewNames) {
  // An ending is replaced wherever it occurs in the path, not only at the very end, and only in
  // lower case.
  EXPECT_EQ(Config::ConvertExtension(u"a.gif/b.mld.gif"), u"a.png/b.ogg.png");
  EXPECT_EQ(Config::ConvertExtension(u"A.GIF"), u"A.GIF");
  Config::APPLI_TYPE = Config::APPLITYPE_DOCOMO;
  EXPECT_EQ(Config::ConvertExtension(u"song.mld"), u"song.mld");
}

TEST_F(ConfigTest, BuildsTheAddressesOfItsServers) {
  Config::LOOM_EDITOR = Config::DEBUG = false;
  Config::PID = 7;
  Config::PORTAL_ADDRESS = u"https://portal/";
  Config::APPLI_NAME = u"Tarvo";
  // Outside the DOCOMO type the argument is ignored: the address is built from PORTAL_ADDRESS, gm
  // with the PID, and the name.
  Config::Init(u"http://ignored/");
  EXPECT_EQ(Config::URL_PACKAGE, u"https://portal/gm7/Tarvo.jar");
  EXPECT_EQ(Config::URL_RANKING, u"https://portal/gm7/ranking.php?&pid=7");
  EXPECT_EQ(Config::VELMO_ACOUNT_SERVER, Config::ACCOUNT_ADDRESS + u"web/");

  Config::BUILD_TYPE = Config::BUILDTYPE_AMAZON;
  Config::Init();
  EXPECT_TRUE(Config::URL_SITE.starts_with(u"https://portal/android/amazon/"));
  EXPECT_TRUE(Config::URL_SITE.ends_with(u"?pid=7&from=on50"));

  Config::PORTAL_ADDRESS = Config::ACCOUNT_ADDRESS = u"";
  Config::Init();
  // The joined text is empty only if each of the three addresses is.
  EXPECT_EQ(Config::URL_SITE + Config::URL_RANKING + Config::NUMB_SERVER, u"")
      << "without a base, a folder would pass for a host";

  Config::APPLI_TYPE = Config::APPLITYPE_DOCOMO;
  // For this type the argument is the base: the site keeps only its host, the registration address
  // its folder too. Without an argument there is nothing to build on, and Init throws.
  Config::Init(u"http://host/games/a.jar");
  EXPECT_EQ(Config::URL_SITE, u"http://host/?&from=gm7");
  EXPECT_EQ(Config::URL_REGIST, u"http://host/games/../../cgi/regist.php?&pid=7");
  EXPECT_THROW(Config::Init(), ArgumentException);
}

}  // namespace
}  // namespace velmo::loom
