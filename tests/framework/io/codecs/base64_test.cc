/*
 * Checks Base64 in both directions, including padding, white space and malformed text, and MD5
 * against known digests.
 */
#include "framework/io/codecs/base64.h"

#include <gtest/gtest.h>

#include "framework/io/codecs/md5.h"
#include "tests/framework/io/bytes.h"

namespace velmo::loom {
namespace {

TEST(Base64, FillsUpToFourCharacters) {
  // The data are C strings, so none may contain a zero byte.
  const struct {
    const char* data;
    const char16_t* text;
  } cases[] = {{"", u""},        {"f", u"Zg=="},        {"fo", u"Zm8="},
               {"foo", u"Zm9v"}, {"foob", u"Zm9vYg=="}, {"\xFB\xFF\xBF", u"+/+/"}};
  for (const auto& [data, text] : cases) {
    EXPECT_EQ(Base64::Encode(FromText(data)), text);
    EXPECT_EQ(Base64::Decode(text), FromText(data));
  }
  // The letter becomes two bytes in UTF-8, C3 A9, which leaves one padding sign.
  EXPECT_EQ(Base64::Encode(u"é"), u"w6k=");
}

TEST(Base64, SkipsWhiteSpaceAndRefusesAllElse) {
  EXPECT_EQ(Base64::Decode(u" Zm\r\n9v\tZg==\n"), FromText("foof"));
  // Text after the padding is refused, and so is the wide blank U+3000, which does not count as
  // white space here.
  for (const char16_t* text :
       {u"Zg", u"Zg=", u"Z===", u"====", u"Zg==Zg==", u"Z=g=", u"Zm9*", u"Zm9\u3000", u"Zm9v="}) {
    EXPECT_EQ(Base64::Decode(text), std::nullopt);
  }
}

TEST(MD5, GivesLowerCaseDigits) {
  EXPECT_EQ(MD5::GetValue({}), u"d41d8cd98f00b204e9800998ecf8427e");
  EXPECT_EQ(MD5::GetValue(FromText("abc")), u"900150983cd24fb0d6963f7d28e17f72");
}

}  // namespace
}  // namespace velmo::loom
