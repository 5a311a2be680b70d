/*
 * Checks the plugin as the layer between the program and the device: which questions reach the
 * device, which answers are kept, and how raw answers are turned into usable values. The tests set
 * answers with Say, call the plugin and compare the calls noted in device_. Some answers are kept
 * for the whole run, so a test that changes one of those, or the settings behind it, has to call
 * Restart before it asks again.
 */
#include "framework/platform/plugin/velmo_plugin.h"

#include "framework/platform/loom_util.h"
#include "framework/util/geometry/alignment.h"
#include "framework/util/geometry/size.h"
#include "tests/framework/platform/platform_fixture.h"

namespace velmo::loom {
namespace {

using host::Screen;
using testing::ElementsAre;
using testing::IsEmpty;

using VelmoPluginTest = PlatformTest;

TEST_F(VelmoPluginTest, TheDeviceLearnsTheLanguageAndTheEngine) {
  VelmoPlugin::Init(1, true);
  EXPECT_THAT(device_.calls,
              ElementsAre("Init(1, true)", R"(SetParam("LOOM_VERSION", "2021.3.11"))"));
}

TEST_F(VelmoPluginTest, ABuildWithoutADeviceHasFixedAnswers) {
  Config::LOOM_EDITOR = true;
  Restart();
  EXPECT_EQ(VelmoPlugin::GetSDK(), 21);
  EXPECT_EQ(VelmoPlugin::GetReleaseNumber(), u"5.0");
  EXPECT_EQ(VelmoPlugin::GetModel(), u"Editor");
  EXPECT_FALSE(VelmoPlugin::SetClockTime(1, 1));
  EXPECT_EQ(VelmoPlugin::GetPreference(u"key"), std::nullopt);
  EXPECT_TRUE(VelmoPlugin::SupportsDepth24());
  EXPECT_THAT(device_.calls, IsEmpty());
}

TEST_F(VelmoPluginTest, WhatNeverChangesIsAskedOnce) {
  device_.Say("GetRelease", std::u16string(u"4.4.2"));
  for (int i = 0; i < 2; ++i) {
    EXPECT_EQ(VelmoPlugin::GetSDK(), 33);
    EXPECT_EQ(VelmoPlugin::GetRelease(), u"4.4.2");
  }
  EXPECT_THAT(device_.calls, ElementsAre("GetSdk()", "GetRelease()"));
}

TEST_F(VelmoPluginTest, AReleaseIsReducedToItsNumber) {
  // The leading number is kept and the rest cut off, so "8.1.0 beta" gives 8.1.0. A release that
  // has no number at all falls back to 7.0.
  const std::pair<const char16_t*, const char16_t*> releases[] = {
      {u"4.4.2", u"4.4.2"}, {u"9", u"9"}, {u"8.1.0 beta", u"8.1.0"}, {u"Tiramisu", u"7.0"}};
  for (const auto& [release, number] : releases) {
    device_.Say("GetRelease", std::u16string(release));
    Restart();
    EXPECT_EQ(VelmoPlugin::GetReleaseNumber(), number);
  }
}

TEST_F(VelmoPluginTest, OnlyOldDevicesHaveAStatusBar) {
  device_.Say("GetStatusBarHeight", 50);
  EXPECT_EQ(VelmoPlugin::GetStatusBarHeight(), 0);
  // At the fixture's SDK of 33 the 50 told by the device is ignored and 0 comes back; at 25 it
  // counts.
  device_.Say("GetSdk", 25);
  Restart();
  EXPECT_EQ(VelmoPlugin::GetStatusBarHeight(), 50);
}

TEST_F(VelmoPluginTest, TheApplicationsAreaTurnsWithTheScreen) {
  device_.Say("GetAppWidth", 108);
  device_.Say("GetAppHeight", 192);
  EXPECT_EQ(VelmoPlugin::GetAppWidth(), 108);
  EXPECT_EQ(VelmoPlugin::GetAppHeight(), 192);
  // The kept size of 108 x 192 is swapped to follow the wide screen, without asking the device
  // again. The second pass shows that UpdateAppSize does not swap a size that already matches.
  Screen::SetResolution(192, 108);
  for (int i = 0; i < 2; ++i) {
    VelmoPlugin::UpdateAppSize();
    EXPECT_EQ(VelmoPlugin::GetAppWidth(), 192);
    EXPECT_EQ(VelmoPlugin::GetAppHeight(), 108);
  }
  EXPECT_THAT(device_.calls, ElementsAre("GetAppWidth()", "GetAppHeight()"));
}

TEST_F(VelmoPluginTest, TheScaleIsAskedOnceAFrame) {
  device_.Say("GetScaleRatio", 300.0f);
  // Asking for the scale needs the application's size too, so it is fetched here and its calls are
  // cleared away, leaving just the scale's own call to count.
  VelmoPlugin::GetAppWidth();
  VelmoPlugin::GetAppHeight();
  device_.calls.clear();
  EXPECT_EQ(VelmoPlugin::GetScaleRatio(240, 280), 300);
  EXPECT_EQ(VelmoPlugin::GetScaleRatio(240, 280), 300);
  EXPECT_THAT(device_.calls, ElementsAre("GetScaleRatio(240, 280, 0, 0)"));
}

TEST_F(VelmoPluginTest, WithoutADeviceTheScaleFillsTheScreen) {
  Config::LOOM_EDITOR = true;
  Restart();
  Screen::SetResolution(72, 128);
  // The scale is a percentage and the tighter side decides: 72 / 24 is 3, 128 / 28 is about 4.57,
  // so the answer is 300.
  EXPECT_EQ(VelmoPlugin::GetScaleRatio(24, 28), 300);
}

TEST_F(VelmoPluginTest, DesktopWindowsAreNeverNarrowerThanTheirPicture) {
  // The height is limited to three quarters of the width: 100 x 100 becomes 100 x 75, while 140 x
  // 105 is exactly at the limit and 300 x 100 is below it.
  const std::pair<std::array<int, 2>, Size> screens[] = {
      {{300, 100}, {300, 100}}, {{100, 100}, {100, 75}}, {{140, 105}, {140, 105}}};
  for (const auto& [screen, size] : screens) {
    Screen::SetResolution(screen[0], screen[1]);
    EXPECT_EQ(VelmoPlugin::GetSteamScreenSize(), size);
  }
}

TEST_F(VelmoPluginTest, AScreenWithACutOutKeepsItsEdgesFree) {
  Screen::SetResolution(10, 20);
  EXPECT_EQ(VelmoPlugin::GetSafeArea(false), std::nullopt);
  device_.Say("GetModel", std::u16string(u"CPH1851"));
  // The insets depend on the model and on which way the screen is turned, not on its size: they
  // are larger here than the 10 x 20 screen itself.
  EXPECT_THAT(*VelmoPlugin::GetSafeArea(false), ElementsAre(0, 44, 0, 34));
  EXPECT_EQ(VelmoPlugin::GetSensorHousing(), Alignment::Top);
  Screen::SetResolution(20, 10);
  EXPECT_THAT(*VelmoPlugin::GetSafeArea(true), ElementsAre(44, 0, 44, 21));
  EXPECT_EQ(VelmoPlugin::GetSensorHousing(), Alignment::Left);
}

TEST_F(VelmoPluginTest, ADepthBufferNeedsTheExtension) {
  EXPECT_FALSE(VelmoPlugin::SupportsDepth24());
  // The extension is found between others and with capitals unlike those of GL_OES_depth24. The
  // earlier false was not kept, as no Restart is needed.
  device_.Say("GetGlExtensions", std::u16string(u"gl_a gl_oes_Depth24 gl_b"));
  EXPECT_TRUE(VelmoPlugin::SupportsDepth24());
}

TEST_F(VelmoPluginTest, PreferencesOfHostedApplicationsStayApart) {
  // The list has an absent entry between the two commas, which must be skipped. Without a root
  // folder, keys that contain a folder are left out; with one, its keys come back with the folder
  // still in front.
  device_.Say("GetPreferenceKeys", host::OptionalText(uR"("0001","ab/0001",,"ab/0002")"));
  EXPECT_THAT(VelmoPlugin::GetPreferenceKeys(), ElementsAre(u"0001"));
  Config::ROOT_FOLDER = u"ab/";
  EXPECT_THAT(VelmoPlugin::GetPreferenceKeys(), ElementsAre(u"ab/0001", u"ab/0002"));
  device_.calls.clear();
  VelmoPlugin::PutPreference(u"0003", {});
  // The plugin asks whether the key exists first, and a missing one is not read.
  EXPECT_EQ(VelmoPlugin::GetPreference(u"0004"), std::nullopt);
  EXPECT_THAT(device_.calls,
              ElementsAre(R"(PutPreference("ab/0003", {}))", R"(ExistPreference("ab/0004"))"));
  // ROOT_FOLDER is static, so a prefix left here could reach the keys of later tests.
  Config::ROOT_FOLDER.clear();
}

TEST_F(VelmoPluginTest, PicturesAreNamedByTheDate) {
  device_.Say("SaveToSd", true);
  VelmoPlugin::OptionalText saved;
  const auto isDate = testing::MatchesRegex("shot_[0-9]{8}-[0-9]{6}[.]png");
  EXPECT_TRUE(VelmoPlugin::SaveToSd(u"shot_{date}.png", {}, saved));
  EXPECT_THAT(host::ToUtf8(*saved), isDate);
  // A name without {date} is taken as the extension, and the date becomes the whole name. The test
  // puts "shot_" in front to use the same pattern.
  EXPECT_TRUE(VelmoPlugin::SaveToSd(u"png", {}, saved));
  EXPECT_THAT("shot_" + host::ToUtf8(*saved), isDate);
  device_.Say("SaveToSd", false);
  // The variable still holds the name of the last picture, so this shows that a failed save resets
  // it.
  EXPECT_FALSE(VelmoPlugin::SaveToSd(u"png", {}, saved));
  EXPECT_EQ(saved, std::nullopt);
}

TEST(LoomUtilTest, VersionsCompareNumberByNumber) {
  // The version reached is 2021.3.11. Parts compare as numbers, so 2021.10 is later than 2021.3
  // although its text sorts before it. A fourth part is ignored, and missing parts do not count
  // against a version.
  const std::pair<const char16_t*, bool> versions[] = {
      {u"5.6.4", true},       {u"2018.1.0", true},   {u"2021.3.11", true}, {u"2021.3", true},
      {u"2021.3.11.9", true}, {u"2021.3.12", false}, {u"2021.10", false},  {u"2022", false}};
  for (const auto& [version, reached] : versions) {
    EXPECT_EQ(LoomUtil::CheckLoomVersion(version), reached) << host::ToUtf8(version);
  }
}

}  // namespace
}  // namespace velmo::loom
