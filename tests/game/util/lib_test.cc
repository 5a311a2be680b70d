/*
 * Pins the small services of Lib at their edges: chance, sums, sorting, anchors, texts, addresses,
 * frame pacing and stored holders. Several of them depend on state that outlives a call, such as
 * the language, the host and the stepped clock. The tests that change it have to set it up first
 * and leave it harmless for those that follow.
 */
#include "game/util/lib.h"

#include <gmock/gmock.h>

#include "framework/graphics/graphics.h"
#include "game/util/lib/blocked_words.h"
#include "game/util/online_settings.h"
#include "host/system/stepped_clock.h"
#include "javalib/byte_array_input_stream.h"
#include "javalib/byte_array_output_stream.h"
#include "tests/framework/app/settings_guard.h"

namespace game {
namespace {

using namespace testing;

TEST(LibTest, ChanceEndsWhateverItsBounds) {
  EXPECT_EQ(Lib::Random(0), 0);
  EXPECT_EQ(Lib::GetRand(-5, -2), -2);
  // Drawn fifty times, since a single draw could land on 0 or 1 by luck.
  for (int i = 0; i < 50; ++i) EXPECT_THAT(Lib::GetRand(1, -5), AnyOf(0, 1));
  EXPECT_THAT(Lib::GetRandTable(5, 8), UnorderedElementsAre(0, 1, 2));
  EXPECT_EQ(Lib::GetRatioValue(-1, 50, 50), -1);
}

TEST(LibTest, SumsHaveAnAnswerForEveryOperand) {
  EXPECT_EQ(Lib::Col(Lib::COL_MOD, 7, 0), 0);
  // The true quotient does not fit into an int and the plain division is undefined in C++, so the
  // wrapped value is expected.
  EXPECT_EQ(Lib::Col(Lib::COL_DIV, INT32_MIN, -1), INT32_MIN);
  EXPECT_TRUE(Lib::Comp(1, Lib::COMPARA_OVER_UP, 2));
  EXPECT_FALSE(Lib::Comp(1, 6, 2));
  // 120 of 100 counts as the whole, which gives 150 and not 180.
  EXPECT_EQ(Lib::GetRatio(120, 100, 150), 150);
  EXPECT_EQ(Lib::GetRatio(50, 100, 1000), 500);
  // 2048 is the middle of the curve, where a quarter of 0, half of 100 and a quarter of 40 add up
  // to 60.
  EXPECT_EQ(Lib::Bezier(0, 100, 40, 2048), 60);
  EXPECT_THAT((std::array{Lib::Sin(-90), Lib::Sin(210), Lib::Cos(0), Lib::Sin(1)}),
              ElementsAre(-1, -0.5f, 1, 0.0175f));
}

TEST(LibTest, SortingMayExchangeEqualKeys) {
  std::vector<std::string> list{"a", "b", "cc"};
  // The keys are sorted downwards. "a" and "b" have equal keys and come out exchanged, so callers
  // must not count on a stable order.
  EXPECT_THAT(Lib::Sort(true, list, [](auto& text) { return text.size(); }),
              ElementsAre("cc", "b", "a"));
}

TEST(LibTest, ALaterAnchorOverridesTheCentre) {
  // Across, the centre gives (100 - 10) / 2 = 45. Down, the top wins over the centre, leaving just
  // the offset of 1.
  EXPECT_EQ(
      Lib::GetAnchorPos(10, 10, 0, 1, 100, 50, Graphics::ANCHOR_CENTER | Graphics::ANCHOR_TOP),
      (Pixel{45, 1}));
}

TEST(LibTest, TimesLeaveOutLeadingUnitsAndTagsAreErased) {
  EXPECT_EQ(Lib::GetTimeStr(3605), u"1時間00分05秒");
  EXPECT_EQ(Lib::GetTimeStr(65), u"01分05秒");
  EXPECT_EQ(Lib::GetTimeStr(-5), u"00秒");
  EXPECT_EQ(Lib::GetEraseTagStr(u"a<co=FF0000>b</co>>c", u""), u"abc");
}

TEST(LibTest, InsultsAreMaskedOnlyInABuildForJapanese) {
  const SettingsGuard settings;
  EXPECT_EQ(Lib::ConvBlockWord(u"ばかなばか"), u"ばかなばか");
  // With the language set before this line the text came back unchanged. Now each letter of a
  // blocked word becomes one asterisk, so the length stays the same.
  Config::LANGUAGE = 0;
  EXPECT_EQ(Lib::ConvBlockWord(u"ばかなばか"), u"**な**");
}

TEST(LibTest, BlockedWordsStandInEverySpelling) {
  const std::vector<std::u16string> words = BlockedWords();
  EXPECT_EQ(words.size(), 505u);
  // The spellings of a word stand next to each other, which is why the three entries from the
  // first match on can be compared.
  const auto first = std::ranges::find(words, u"ぱちんこ");
  EXPECT_THAT(std::vector(first, first + 3), ElementsAre(u"ぱちんこ", u"パチンコ", u"ﾊﾟﾁﾝｺ"));
  EXPECT_THAT(std::vector(words.end() - 4, words.end()),
              ElementsAre(u"ＷＷ雑魚", u"ｗｗ雑魚", u"WW雑魚", u"ww雑魚"));
}

TEST(LibTest, AnEmptyBaseGivesNoAddress) {
  for (const auto& [host, address] :
       std::map<std::u16string, std::u16string>{{u"", u""},
                                                {u"a.test", u"http://a.test/"},
                                                {u"https://a.test:1/", u"https://a.test:1/"}}) {
    // A bare host gets a scheme and a closing slash, a full address stays as it is, and an empty
    // one stays empty.
    Lib::SetHost(host);
    EXPECT_EQ(Lib::GetHost(), address);
  }
  // The loop leaves the last host set, so it must be cleared before the calls without a base.
  Lib::SetHost(u"");
  EXPECT_EQ(Lib::GetNotesUrl(), u"");
  EXPECT_THROW(Lib::ConnectPHP(u"news"), IOException);
}

TEST(LibTest, ASlowGameRunsSomeFramesTwice) {
  host::SteppedClock::Start();
  // Runs six seconds at the given rate, then adds up the steps of one more second. Returns whether
  // the boost is on and how many steps were run.
  const auto stepsASecond = [](int fps) {
    Lib::InitFpsBoost();
    for (int second = 0; second < 6; ++second) {
      for (int frame = 0; frame < fps; ++frame) Lib::CheckFpsBoost();
      // A little over a second, so that each round completes a full second of measuring.
      host::SteppedClock::Advance(1001);
    }
    int steps = 0;
    for (int frame = 0; frame < fps; ++frame) steps += Lib::GetFpsSkipNum();
    return std::pair(Lib::CheckFpsBoost(), steps);
  };
  // Ten frames with two steps each make 20, while 14 frames give 17 because just three of them are
  // doubled.
  EXPECT_THAT(stepsASecond(10), Pair(true, 20));
  EXPECT_THAT(stepsASecond(14), Pair(true, 17));
  EXPECT_THAT(stepsASecond(16), Pair(false, 18));
  EXPECT_THAT(stepsASecond(20), Pair(false, 20));
  // The clock is shared, so without this later tests would still see stepped time.
  host::SteppedClock::Stop();
}

TEST(LibTest, HoldersWrapAndAreNeverStoredInTheLegacyForm) {
  ExByte small(100);
  // 200 does not fit into a signed byte and wraps to 200 - 256 = -56.
  small.Add(100);
  EXPECT_EQ(small.ToString(), u"-56");

  ByteArrayOutputStream os;
  Lib::WriteExIntArray(os, std::vector{ExInt(-2)});
  EXPECT_THAT(os.ToByteArray(), ElementsAre(0, 0, 0, 0, 1, 255, 255, 255, 254));
  // The bytes begin with a mark, which plain arrays in the legacy form lack. These arrays must
  // read the same inside the scope.
  const Lib::LegacyForm legacy(true);
  ByteArrayInputStream stream(os.ToByteArray());
  EXPECT_EQ(Lib::ReadExIntArray(stream)->at(0).Get(), -2);
}

}  // namespace
}  // namespace game
