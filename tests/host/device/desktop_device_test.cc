/*
 * Runs the desktop device against a real but temporary data folder and checks what it stores,
 * reports about the computer and draws. The fixture points `System` at a new folder for each test
 * and puts the old one back afterwards. Tests that change the environment, the screen size, the
 * launch arguments or the clock set them back themselves, since all of these are shared by the
 * whole program.
 */
#include "host/device/desktop_device.h"

#include <gmock/gmock.h>
#include <pwd.h>
#include <sys/syscall.h>
#include <unistd.h>

#include <cstdlib>
#include <ctime>
#include <filesystem>
#include <fstream>

#include "host/base/exception.h"
#include "host/device/power_supply.h"
#include "host/gpu/context.h"
#include "host/system/system.h"
#include "host/window/screen.h"
#include "tests/support/new_folder.h"

/// How long the computer has slept.
static time_t slept = 0;
// Stands in for the C library's function of the same name, so the device's calls land here when
// the program is linked. It asks the kernel directly, because calling `clock_gettime` would only
// call itself.
extern "C" int clock_gettime(clockid_t clock, timespec* time) noexcept {
  const long status = syscall(SYS_clock_gettime, clock, time);
  // Only the clock that also counts sleep moves on; the others keep the kernel's time.
  if (clock == CLOCK_BOOTTIME) time->tv_sec += slept;
  return static_cast<int>(status);
}

namespace host {
namespace {

using testing::ElementsAre;

class DesktopDeviceTest : public testing::Test {
 protected:
  static void SetUpTestSuite() { HeadlessContext::Ensure(); }

  // The members are ready before this body runs: `before_` has already kept the old folder, and
  // `device_` was made while that one was still set. The tests therefore need a device that looks
  // up the folder later.
  DesktopDeviceTest() { System::SetDataFolder(folder_); }
  ~DesktopDeviceTest() override {
    System::SetDataFolder(before_);
    DeleteFolder(folder_);
  }

  const std::string folder_ = MakeNewFolder("device"), before_ = System::DataFolder();
  DesktopDevice device_;
};

TEST_F(DesktopDeviceTest, PreferencesOfAnyNameStayInTheirFolder) {
  const std::u16string keys[] = {u"..", u"../up", u"a/b", u"a_new", u"島"};
  for (const std::u16string& key : keys) {
    device_.PutPreference(key, {1, 2});
    EXPECT_EQ(device_.GetPreference(key), (Bytes{1, 2}));
  }
  EXPECT_EQ(device_.GetPreferenceKeys(), uR"("島","..","../up","a/b","a_new")");
  // One folder and no loose file: neither `..` nor `../up` climbed out, and `a/b` made no folder
  // of its own.
  EXPECT_THAT(ListFolders(folder_), ElementsAre("device_preferences"));
  EXPECT_TRUE(ListFiles(folder_).empty());
  device_.RemovePreference(u"..");
  EXPECT_FALSE(device_.ExistPreference(u".."));
  EXPECT_TRUE(device_.ExistPreference(u"a/b"));
}

TEST_F(DesktopDeviceTest, PicturesGoToTheirFolderWhateverPathTheyCarry) {
  setenv("XDG_PICTURES_DIR", (folder_ + "/pictures").c_str(), 1);
  // Only the last part of the path counts. `..` has none that could name a file, so it is refused.
  EXPECT_TRUE(device_.SaveToSd(u"../../shot.png", {7}));
  EXPECT_THAT(ListFiles(folder_ + "/pictures"), ElementsAre("shot.png"));
  EXPECT_THROW(device_.SaveToSd(u"..", {7}), ArgumentException);
  unsetenv("XDG_PICTURES_DIR");
}

TEST_F(DesktopDeviceTest, TheAccountKnowsItsFolderWithoutHome) {
  const std::string home = System::Environment("HOME").value_or("");
  const passwd* account = getpwuid(getuid());
  if (!account) GTEST_SKIP() << "This user has no account.";
  for (const bool empty : {false, true}) {
    // An empty HOME must count like a missing one, or the folder would become `/Pictures`.
    empty ? setenv("HOME", "", 1) : unsetenv("HOME");
    EXPECT_EQ(System::PicturesFolder(), account->pw_dir + std::string("/Pictures"));
  }
  setenv("HOME", home.c_str(), 1);
}

TEST_F(DesktopDeviceTest, TheScaleCountsAtFullResolution) {
  Screen::SetResolution(240, 400);
  Screen::SetFullSize(480, 800);
  EXPECT_EQ(device_.GetAppWidth(), 480);
  // The result is a percentage, the smaller of both directions: 480 / 240 is 2 and 800 / 240 is
  // more, so 200.
  EXPECT_FLOAT_EQ(device_.GetScaleRatio(240, 240, 0, 0), 200);
  // The banner's 50 are doubled like the screen, from 400 to 800, and take 100 off the height: 700
  // / 400 gives 175, less than 480 / 100.
  EXPECT_FLOAT_EQ(device_.GetScaleRatio(100, 400, 0, -50), 175);
  Screen::SetFullSize(0, 0);
}

// LC_ALL outranks the other locale variables, so it decides alone. A bare `C` counts as American
// English, what follows `.` or `@` is dropped, and a missing country stays empty.
TEST_F(DesktopDeviceTest, TheLocaleIsThatOfTheSession) {
  const std::tuple<const char*, const char16_t*, const char16_t*> locales[] = {
      {"ja_JP.UTF-8", u"ja", u"JP"},
      {"C", u"en", u"US"},
      {"C.UTF-8", u"en", u"US"},
      {"de_DE@euro", u"de", u"DE"},
      {"fr", u"fr", u""}};
  for (const auto& [name, language, country] : locales) {
    setenv("LC_ALL", name, 1);
    EXPECT_EQ(device_.GetLocale().language, language);
    EXPECT_EQ(device_.GetLocale().country, country);
  }
  unsetenv("LC_ALL");
  // Offsets are in milliseconds, and an unknown zone counts as 0.
  EXPECT_EQ(device_.GetRawOffset(u"Asia/Tokyo"), 9 * 3600 * 1000);
  EXPECT_EQ(device_.GetRawOffset(u"nowhere"), 0);
}

TEST_F(DesktopDeviceTest, TheServersClockGoesOnWhileTheComputerSleeps) {
  device_.SetClockTime(5000, 10);
  slept = 3600;
  // 5000 and 3600 seconds of sleep make 3605000. The real time that passes during the test comes
  // on top, hence no exact value.
  EXPECT_GE(device_.GetClockTime(), 3605000);
  slept = 0;
}

TEST_F(DesktopDeviceTest, NotificationsWaitOverARestart) {
  const int64_t now = System::CurrentTimeMillis();
  device_.SendNotification(now + 60000, u"late", u"");
  device_.SendNotification(now - 1, u"due", u"option");
  Preferences store(folder_ + "/device_settings");
  // A second list over the same folder stands for the restarted program: it knows only what the
  // device has written there. Taking a due text also removes it, so the second call finds none.
  NotificationList again(store);
  EXPECT_THAT(again.TakeDue(now), ElementsAre(u"due"));
  EXPECT_THAT(again.TakeDue(now), ElementsAre());
  EXPECT_THAT(again.TakeDue(now + 60000), ElementsAre(u"late"));
}

TEST_F(DesktopDeviceTest, OnlyTheComputersOwnBatteryCounts) {
  // Lays out a supply as the Linux kernel does, a folder with one short file for each property.
  // All of them claim to be charging at 73, so only type and scope can tell them apart.
  const auto add = [&](const std::string& name, const char* type, const char* scope) {
    const std::string supply = folder_ + "/" + name;
    CreateFolder(supply);
    std::ofstream(supply + "/type") << type << "\n";
    std::ofstream(supply + "/scope") << scope << "\n";
    std::ofstream(supply + "/status") << "Charging\n";
    std::ofstream(supply + "/capacity") << "73\n";
  };
  add("mouse", "Battery", "Device");
  add("cable", "Mains", "System");
  EXPECT_EQ(PowerSupply::Read(folder_).state, PowerSupply::kNone);
  add("own", "Battery", "System");
  EXPECT_EQ(PowerSupply::Read(folder_).state, PowerSupply::kCharging);
  EXPECT_EQ(PowerSupply::Read(folder_).level, 73);
}

TEST_F(DesktopDeviceTest, ArgumentsWithBlanksComeInQuotes) {
  System::SetArguments({"one", "two words", ""});
  // An empty argument needs its quotes too, or it would vanish between the blanks.
  EXPECT_EQ(device_.GetLaunchArguments(), uR"(one "two words" "")");
  System::SetArguments({});
}

// Reads four bytes, the highest first, so `at` + 3 must still lie inside. The bytes 0, 0, 1, 2
// give 258.
int NumberAt(const Bytes& bytes, size_t at) {
  return bytes[at] << 24 | bytes[at + 1] << 16 | bytes[at + 2] << 8 | bytes[at + 3];
}

// A picture is its width and height in four bytes each, then four bytes a pixel with the opacity
// first. An outline of 3 needs room on both sides, which makes 6 more each way.
TEST_F(DesktopDeviceTest, DrawnTextHasTheColourAndRoomForItsOutline) {
  const Bytes plain = device_.MakeFontTexture(u"島 A", static_cast<int>(0xFF102030), 20);
  const Bytes bold = device_.MakeFontTextureBold(u"島 A", static_cast<int>(0xFF102030), 20, 3, 1);
  const int width = NumberAt(plain, 0), height = NumberAt(plain, 4);
  ASSERT_EQ(plain.size(), 8u + 4u * static_cast<size_t>(width * height));
  EXPECT_EQ(NumberAt(bold, 0), width + 6);
  EXPECT_EQ(NumberAt(bold, 4), height + 6);
  const auto covered = [](const Bytes& picture) {
    int sum = 0;
    for (size_t at = 8; at < picture.size(); at += 4) {
      // Even pixels that are fully transparent must carry the text's colour.
      EXPECT_EQ(NumberAt(picture, at) & 0xFFFFFF, 0x102030);
      sum += picture[at] > 128;
    }
    return sum;
  };
  EXPECT_GT(covered(plain), 50);
  EXPECT_GT(covered(bold), 2 * covered(plain));
  EXPECT_TRUE(device_.MakeFontTexture(u"", -1, 20).empty());
}

}  // namespace
}  // namespace host
