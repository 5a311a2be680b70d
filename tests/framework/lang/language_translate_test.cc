/*
 * Checks the way from a Japanese text to the text on screen, and the cache behind it. The
 * fixture's package is empty, so translations come from the built-in texts unless a test sets
 * tables of its own. The cache tests use a TranslationCache of their own and pass the time in as a
 * number, so they depend on neither a clock nor the shared state.
 */
#include "framework/lang/translation_cache.h"
#include "host/base/text.h"
#include "tests/framework/lang/language_fixture.h"
#include "tests/support/allocations.h"

namespace velmo::loom {
namespace {

class TranslateTest : public LanguageFixture {
 protected:
  static void Expect(std::u16string_view text, std::u16string_view translation) {
    EXPECT_EQ(Language::TranslateText(text), translation) << host::ToUtf8(text);
  }
};

TEST_F(TranslateTest, ShowsJapaneseAsItStandsWithoutAnyData) {
  Config::LANGUAGE = Language::JAPANESE;
  for (const std::u16string_view text :
       {u"島を開拓しよう", u"<po=c><co=ff0000>赤</co>", u"一\n二", u"a\tb", u"『<0>』", u"了解"}) {
    Expect(text, text);
  }
  // The yen sign replaces a backslash even where the text is otherwise left as it is.
  Expect(u"\\100", u"¥100");
  Expect(u"", u"");
}

TEST_F(TranslateTest, FindsBuiltInTextsInEveryFormThatCallersWrite) {
  // One entry answers for several spellings: a line break may be \n or <br>, and a colour may be
  // decimal, where 0,128,0 equals 008000. Parts between tabs are looked up one by one, so an
  // unknown part stays Japanese beside translated ones. An empty translation counts as found, and
  // \b keeps a text from being translated and is itself removed.
  const std::pair<std::u16string_view, std::u16string_view> cases[] = {
      {u"了解", u"OK"},
      {u"設定します", u""},
      {u"円", u"¥"},
      {u"<po=c>了解", u"<po=c>OK"},
      {u"了解</co>", u"OK</co>"},
      {u"<0>さん\nを削除しますか?", u"Delete<br><0>?"},
      {u"<0>さん<br>を削除しますか?", u"Delete<br><0>?"},
      {u"『<co=008000><0></co>』が完了", u"<co=008000><0></co> is complete."},
      {u"『<co=0,128,0><0></co>』が完了", u"<co=008000><0></co> is complete."},
      {u"<co=0070FF><0>さん</co><br>を承認しました。", u"<co=0070FF><0></co><br>added."},
      {u"了解\tはい\t島", u"OK\tYes\t島"},
      {u"ﾒﾆｭｰ", u"Menu"},
      {u"広告まで <0>秒", u"Ad in <0> sec."},
      {u"了\b解", u"了解"},
      {u"島", u"島"},
  };
  for (const auto& [text, translation] : cases) Expect(text, translation);
}

TEST_F(TranslateTest, PrefersThePackagedTables) {
  // The pair ¥t stands for a tab in both columns, and a row with a single column does no harm. The
  // leading <po=...> of the text that was asked for replaces the one in the table.
  Language::SetTextTable({{u"了解", u"<po=r>Understood"}, {u"一¥t二", u"one¥ttwo"}, {u"broken"}});
  Language::SetSoftLabelTable({{u"ﾒﾆｭｰ", u"List"}});
  Expect(u"<po=c>了解", u"<po=c>Understood");
  Expect(u"一\t二", u"one\ttwo");
  Expect(u"ﾒﾆｭｰ", u"List");
  Language::ClearTextTable();
  Language::ClearSoftLabelTable();
  Expect(u"了解", u"OK");
}

TEST_F(TranslateTest, TranslatesNothingWhileItIsSwitchedOff) {
  Language::SetTranslateEnable(false);
  Expect(u"了解", u"了解");
  // The yen sign and the removal of \b do not depend on the switch.
  Expect(u"\\5\b", u"¥5");
  EXPECT_EQ(Language::TranslateSoftLabel(u"ﾒﾆｭｰ"), u"ﾒﾆｭｰ");
}

TEST_F(TranslateTest, FillsPlacesWithTranslatedArguments) {
  // The argument is split at its tab: <0> becomes 1 and <1> becomes the translation of the second
  // part. <2> has no argument and stays as written.
  EXPECT_EQ(Language::LT(u"<0>年<1>月<2>週", u"1\t了解"), u"Yr 1 Mn OK Wk <2>");
  EXPECT_EQ(Language::LT(u"<0>年", int64_t{-12}), u"Yr -12");
  EXPECT_EQ(Language::LT(u"<0>年"), u"Yr <0>");
}

TEST_F(TranslateTest, AllocatesNothingForATextOnScreen) {
  const std::u16string text = u"『<co=008000><0></co>』が完了しました。とても長い文章です。";
  // The first calls fill the cache, so that the two counts enclose repeated lookups alone.
  Language::TranslateText(text);
  Language::LT(text, u"島");
  const int before = CountAllocations();
  Language::TranslateText(text);
  Language::LT(text, u"島");
  EXPECT_EQ(CountAllocations(), before);
}

TEST(TranslationCache, KeepsWhatWasAskedInTheLastFrames) {
  TranslationCache cache;
  const TranslationCache::Key key{u"text", std::nullopt};
  cache.Store(key, SharedText(u"result"), cache.Generation(), 100);
  cache.RemoveExpired(119);
  // Finding an entry renews it. Stored at 100 and found at 110, it survives 129 and goes at 130,
  // 20 after its last use.
  ASSERT_TRUE(cache.Find(key, 110));
  cache.RemoveExpired(129);
  const std::optional<SharedText> held = cache.Find(key, 110);
  cache.RemoveExpired(130);
  EXPECT_FALSE(cache.Find(key, 130));
  EXPECT_EQ(*held, u"result") << "outlives its entry";
}

TEST(TranslationCache, TellsDevicesAndArgumentsApart) {
  TranslationCache cache;
  // No argument and an empty argument are different keys, as are two devices.
  const TranslationCache::Key touch{u"text", std::nullopt, 1}, pad{u"text", std::nullopt, 4},
      filled{u"text", u"", 1};
  cache.Store(touch, SharedText(u"tap"), cache.Generation(), 0);
  EXPECT_FALSE(cache.Find(pad, 0));
  EXPECT_FALSE(cache.Find(filled, 0));
  EXPECT_EQ(cache.Find(touch, 0).value(), u"tap");
}

TEST(TranslationCache, DropsATranslationThatBeganInAnotherLanguage) {
  TranslationCache cache;
  const uint64_t before = cache.Generation();
  cache.Clear();
  // Clear has moved the generation on, so a result that was begun under the old number is dropped
  // instead of bringing back the old language.
  cache.Store({u"text"}, SharedText(u"old"), before, 0);
  EXPECT_FALSE(cache.Find({u"text"}, 0));
}

}  // namespace
}  // namespace velmo::loom
