/*
 * Checks small parsers and value types of the application with fixed input and exact results: key
 * and value bundles, launch arguments, named ids and the fading of the logo. The tests share no
 * fixture, and each builds the values it needs.
 */
#include <gmock/gmock.h>

#include "framework/app/common_control.h"
#include "framework/app/launch_arguments.h"
#include "framework/app/splash_screen.h"
#include "framework/platform/bundle.h"
#include "javalib/exceptions.h"

namespace velmo::loom {
namespace {

using testing::ElementsAre;

TEST(BundleTest, ReadsPairsInAndOutOfQuotes) {
  // Blanks around keys, signs and commas are skipped, also the full-width one before d. A quote
  // within an unquoted value is an ordinary character, and a key without a sign still counts.
  const Bundle bundle(uR"( a = "1" , b = "x, \"y\" \\" ,c=2.5,　d = plain"text , b2 = "" , last)");
  EXPECT_EQ(bundle.GetInt(u"a"), 1);
  EXPECT_EQ(bundle.GetString(u"b"), uR"(x, "y" \)");
  EXPECT_EQ(bundle.GetFloat(u"c"), 2.5f);
  EXPECT_EQ(bundle.GetString(u"d"), u"plain\"text");
  EXPECT_EQ(bundle.GetString(u"b2"), u"");
  EXPECT_TRUE(bundle.ContainsKey(u"last"));
  EXPECT_EQ(bundle.Keys().size(), 6u);
  EXPECT_TRUE(Bundle(u" ").IsEmpty());
}

TEST(BundleTest, OnlyDefaultsForgive) {
  const Bundle bundle(u"a = \"one\"");
  // A default covers both a value that is no number and a missing key. Without one the two cases
  // throw different exceptions.
  EXPECT_EQ(bundle.GetInt(u"a", 7), 7);
  EXPECT_EQ(bundle.GetLong(u"b", 8), 8);
  EXPECT_THROW(bundle.GetInt(u"a"), FormatException);
  EXPECT_THROW(bundle.GetString(u"b"), ArgumentException);
}

TEST(LaunchArgumentsTest, SplitsOutsideQuotes) {
  // The quote right behind two ends that argument and starts the next, and a pair of quotes gives
  // an empty one.
  EXPECT_THAT(SplitLaunchArguments(u"  one　two\"three four\"  \"\" five"),
              ElementsAre(u"one", u"two", u"three four", u"", u"five"));
  EXPECT_THAT(SplitLaunchArguments(u""), ElementsAre());
}

TEST(IdTest, KnowsItsNameInItsClass) {
  EXPECT_EQ(CommonControl::EVT_HIDDEN, 1);
  EXPECT_EQ(CommonControl::EVT_RESUME, 5);
  EXPECT_EQ(CommonControl::EVT_EXIT.ToString(), u"CommonControl.EVT_EXIT(4)");
  EXPECT_EQ(CommonControl::EVT_EXIT.Key(), CommonControl::EVT_EXIT.Type() + u".4");
  EXPECT_EQ(Id(4), CommonControl::EVT_EXIT);
  EXPECT_EQ(Id::Empty.Key(), u"");
  EXPECT_EQ(Id::Empty.Name(), u"Unknown");
}

TEST(SplashScreenTest, TheLogoFadesInAndOut) {
  // The values fit straight ramps of 500 from 300 and from 2000: at 550 it is 255 * 250 / 500 =
  // 127.5, cut to 127.
  for (const auto& [time, opacity] : std::map<int, int>{
           {0, 0}, {299, 0}, {550, 127}, {800, 255}, {1999, 255}, {2250, 127}, {2500, 0}}) {
    EXPECT_EQ(SplashScreen::Opacity(time), opacity) << time;
  }
}

}  // namespace
}  // namespace velmo::loom
