/*
 * Pins down the text helpers by exact results: cutting, joining, replacing, filling numbered
 * places, padding and telling encodings apart. The tests call static functions and need no
 * fixture. Config::LANGUAGE and StringUtil::SanSanRemove, however, are global state that outlives
 * the test that sets it.
 */
#include "framework/util/text/string_util.h"

#include <gtest/gtest.h>

#include "framework/settings/config.h"
#include "javalib/bytes.h"
#include "javalib/exceptions.h"

namespace velmo::loom {
namespace {

using Texts = std::vector<std::u16string>;

TEST(StringUtilTest, CutsAtEverySeparator) {
  EXPECT_EQ(StringUtil::Split(u" a ,, b", u","), (Texts{u"a", u"", u"b"}));
  EXPECT_EQ(StringUtil::Split(u" a ,, b,", u",", true), (Texts{u"a", u"b"}));
  EXPECT_EQ(StringUtil::Split(u"a<br><br>", u"<br>"), (Texts{u"a", u"", u""}));
  // With the fourth argument false nothing is trimmed, so the blank, the ideographic space and the
  // carriage return stay.
  EXPECT_EQ(StringUtil::Split(u" a,\u3000b\r", u",", false, false, false),
            (Texts{u" a", u"\u3000b\r"}));
  EXPECT_EQ(StringUtil::Split(u"", u","), Texts());
  EXPECT_EQ(StringUtil::SplitIntegers(u"1, 2,,-3", u","), (std::vector<int32_t>{1, 2, -3}));
  EXPECT_THROW(StringUtil::SplitIntegers(u"1,x", u","), FormatException);
}

TEST(StringUtilTest, ABackslashKeepsASeparatorFromCutting) {
  const auto split = [](std::u16string_view text) {
    return StringUtil::Split(text, u",", false, false, true);
  };
  EXPECT_EQ(split(u"a\\,b,c"), (Texts{u"a,b", u"c"}));
  EXPECT_EQ(split(u"a\\\\,b"), (Texts{u"a\\", u"b"}));
  // An escaped t becomes a tab, while the unknown escape of q vanishes together with its letter.
  EXPECT_EQ(split(u"\\,\\,,x\\ty\\q"), (Texts{u",,", u"x\ty"}));
}

TEST(StringUtilTest, ReplacesWithoutSearchingWhatItPutIn) {
  EXPECT_EQ(StringUtil::Replace(u"aXbX", u"X", u"XX"), u"aXXbXX");
  EXPECT_EQ(StringUtil::Replace(u"abc", u"", u"x"), u"abc");
}

TEST(StringUtilTest, FillsNumberedPlaces) {
  Config::LANGUAGE = 0;
  // A tab parts the values into x and a y that keeps its blank. Place 2 has no value and stays as
  // it is.
  EXPECT_EQ(StringUtil::Replace(u"<0> <1> <0> <2>", u"x\t y"), u"x  y x <2>");
  EXPECT_EQ(StringUtil::Replace(u"[<0>][<1>]", u"\t"), u"[][]");
  // Places are filled in order, so a place 1 that comes in with value 0 is still filled by value
  // 1.
  EXPECT_EQ(StringUtil::Replace(u"<0>", u"<1>\tx"), u"x");
  EXPECT_EQ(StringUtil::Replace(u"<0>", u""), u"<0>");
}

TEST(StringUtilTest, LeavesOneHonorificWhenAskedTo) {
  StringUtil::SanSanRemove = true;
  EXPECT_EQ(StringUtil::Replace(u"<0>さん、<1>", u"島さん\ty"), u"島さん、y");
  EXPECT_EQ(StringUtil::Replace(u"<0>さん", u"<co=ff0000>島さん</co>"), u"<co=ff0000>島さん</co>");
  EXPECT_EQ(StringUtil::Replace(u"<0>さん", u"さんさん"), u"さんさんさん");
  StringUtil::SanSanRemove = false;
  EXPECT_EQ(StringUtil::Replace(u"<0>さん", u"島さん"), u"島さんさん");
}

TEST(StringUtilTest, FillsUpToAWidthCountedInUtf8Bytes) {
  EXPECT_EQ(StringUtil::FormatString(42, 5), u"   42");
  EXPECT_EQ(StringUtil::FormatString(42, 5, u'0'), u"00042");
  EXPECT_EQ(StringUtil::Format(42, 5, u'0', true), u"42000");
  EXPECT_EQ(StringUtil::FormatString(u"abc", 2), u"abc");
  EXPECT_EQ(StringUtil::FormatString(u"島", 4), u" 島");
  // This fill takes three bytes: 1 + 3 = 4 is still below 5, so a second one follows and the
  // result has 7.
  EXPECT_EQ(StringUtil::FormatString(u"a", 5, u'　'), u"　　a");
}

TEST(StringUtilTest, JoinsWithoutSeparatorsInFront) {
  // The empty text in front gets no separator because nothing is written yet, whereas the null
  // after a does get one.
  EXPECT_EQ(StringUtil::Join(u",", {u"", u"a", std::nullopt, Texts{u"b", u"c"}}), u"a,,b,c");
  EXPECT_EQ(StringUtil::ToWideString(u"a ~島"), u"ａ ～島");
}

TEST(StringUtilTest, TellsEncodingsApart) {
  // GetString decodes even where GetCode finds no encoding, with U+FFFD for what it can't read. In
  // the UTF-16 row, 0 and 'a' pair up as 0x6100 and the odd byte is lost.
  const struct {
    Bytes bytes;
    std::optional<std::u16string> code;
    std::u16string text;
  } cases[] = {
      {{}, u"UTF-8", u""},
      {{0xE5, 0xB3, 0xB6}, u"UTF-8", u"島"},
      {{0xEF, 0xBB, 0xBF}, u"UTF-8", u""},
      {{0xEF, 0xBF, 0xBD, 'a'}, u"UTF-8", u"\uFFFDa"},  // a character that was once lost
      {{0x93, 0x87}, u"Shift_JIS", u"島"},
      {{'a', 0x93}, std::nullopt, u"a\uFFFD"},
      {{0, 'a', 0x93}, u"UTF-16", u"愀\uFFFD"},
      {{0x1B, '$', 'B', 0x45, 0x67, 0x1B, '(', 'B', 0x93}, u"JIS", u"島\uFFFD"},
      {{1, 0x93}, std::nullopt, u"\x01\uFFFD"},
  };
  for (const auto& test : cases) {
    EXPECT_EQ(StringUtil::GetCode(test.bytes), test.code);
    EXPECT_EQ(StringUtil::GetString(test.bytes), test.text);
  }
}

}  // namespace
}  // namespace velmo::loom
