/*
 * Checks how bytes become text and text becomes bytes, and how strings are cut, searched, changed
 * in case and encoded for addresses. Positions and lengths count UTF-16 units in strings and bytes
 * in arrays. Malformed input sometimes throws and sometimes leaves a replacement character,
 * depending on the encoding.
 */
#include <gtest/gtest.h>

#include "javalib/exceptions.h"
#include "javalib/jstring.h"
#include "javalib/string_ex.h"
#include "javalib/url_decoder.h"
#include "javalib/url_encoder.h"

namespace velmo::loom {
namespace {

std::u16string ShiftJis(const Bytes& bytes) {
  return JString::New(bytes, u"shift_jis");
}

TEST(TextTest, DropsAByteOrderMarkOnlyFromWholeArrays) {
  const Bytes marked{0xEF, 0xBB, 0xBF, 'A'};
  EXPECT_EQ(JString::New(marked), u"A");
  EXPECT_EQ(JString::New(marked, u"UTF-8"), u"A");
  // A range keeps the mark even when it covers the whole array.
  EXPECT_EQ(JString::New(marked, 0, 4), u"\uFEFFA");
  EXPECT_EQ(JString::New(Bytes{0xEF, 0xBB, 0xBF}), u"");
  // Two of three bytes are no mark. They are decoded as broken text.
  EXPECT_EQ(JString::New(Bytes{0xEF, 0xBB}).front(), u'\uFFFD');
}

TEST(TextTest, ReadsTheTextOfOldHandsets) {
  EXPECT_EQ(ShiftJis({0x41, 0x5C, 0xB1, 0x82, 0xA0, 0x88, 0x9F, 0x87, 0x40}), u"A\\ｱあ亜①");
  // A handset character is no pair here, and a code without a meaning leaves U+0000.
  EXPECT_EQ(ShiftJis({0xFA, 0x40, 0x81, 0x7F, 0xA0}), std::u16string(u"\0@\0\0", 4));
  // 0x82 begins a pair whose second byte isn't there.
  EXPECT_THROW(ShiftJis({0x41, 0x82}), OutOfRangeException);
  // The range is counted in bytes: three of them make two characters.
  EXPECT_EQ(JString::New(Bytes{0, 0, 0x82, 0xA0, 0x41, 0}, 2, 3, u"Shift_JIS"), u"あA");
}

TEST(TextTest, KnowsOtherEncodingsByName) {
  // Without a mark the low byte comes first: 42 30 is U+3042.
  EXPECT_EQ(JString::New(Bytes{0x42, 0x30}, u"UTF-16"), u"あ");
  // The first escape switches to two-byte characters and the last one back to ASCII.
  EXPECT_EQ(JString::New(Bytes{0x1B, '$', 'B', '$', '"', 0x1B, '(', 'B'}, u"JIS"), u"あ");
  EXPECT_THROW(JString::New(Bytes{'a'}, u"no such"), ArgumentException);
  EXPECT_THROW(JString::New(Bytes{'a'}, 1, 1, u"UTF-8"), OutOfRangeException);
  EXPECT_EQ(StringEx::GetBytes(u"あ", u"Shift_JIS"), (Bytes{0x82, 0xA0}));
}

TEST(TextTest, CutsAndSearchesByUnits) {
  EXPECT_EQ(StringEx::SubstringJ(u"abc", 1, 1), u"");
  EXPECT_EQ(StringEx::SubstringJ(u"abc", 3), u"");
  EXPECT_THROW(StringEx::SubstringJ(u"abc", 2, 1), OutOfRangeException);
  EXPECT_THROW(StringEx::CharAt(u"abc", 3), OutOfRangeException);
  EXPECT_TRUE(StringEx::StartsWith(u"abc", u"bc", 1));
  EXPECT_FALSE(StringEx::StartsWith(u"abc", u"bcd", 1));
  // An empty prefix is found even past the end.
  EXPECT_TRUE(StringEx::StartsWith(u"abc", u"", 5));
  // The search goes backwards from index 2, so the b at 3 isn't seen.
  EXPECT_EQ(StringEx::LastIndexOf(u"abab", u'b', 2), 1);
  EXPECT_EQ(StringEx::LastIndexOf(u"", u'b', 7), -1);
}

TEST(TextTest, LetterCaseNeedsNoLanguage) {
  EXPECT_EQ(StringEx::ToLowerCase(u"IMG.INF"), u"img.inf");
  // One letter becomes two, so the result can be longer than the text.
  EXPECT_EQ(StringEx::ToUpperCase(u"straße"), u"STRASSE");
  EXPECT_TRUE(StringEx::EqualsIgnoreCase(u"Image", u"iMAGE"));
  EXPECT_FALSE(StringEx::EqualsIgnoreCase(u"Image", u"Images"));
}

TEST(TextTest, EncodesAllButFiveCharactersForAddresses) {
  // Even plain letters are written as codes, and a space becomes a plus.
  EXPECT_EQ(URLEncoder::Encode(u"a b.c"), u"%61+%62.%63");
  EXPECT_EQ(URLEncoder::Encode(u"あ"), u"%E3%81%82");
  EXPECT_EQ(URLDecoder::Decode(u"%E3%81%82+x%4a"), u"あ xJ");
  // A real plus has to be encoded, or it would come back as a space.
  const std::u16string text = u"100% +*-._~ 島😀\n";
  EXPECT_EQ(URLDecoder::Decode(URLEncoder::Encode(text)), text);
  // A wrong digit and a code cut short give different errors.
  EXPECT_THROW(URLDecoder::Decode(u"%G1"), FormatException);
  EXPECT_THROW(URLDecoder::Decode(u"abc%4"), OutOfRangeException);
}

}  // namespace
}  // namespace velmo::loom
