/*
 * Checks the packed text form in which lists of optional strings are exchanged with the device.
 * Present entries stand in quotes and absent ones are left blank, so an empty string and a missing
 * one stay apart. Writing and reading agree for flat lists but not for nested ones.
 */
#include "framework/platform/string_util.h"

#include <gmock/gmock.h>

namespace velmo::loom::native::util {
namespace {

using testing::ElementsAre;
using List = StringUtil::List;

TEST(PackedListTest, ListsComeBackAsTheyWere) {
  const List lists[] = {
      {u"a,b", std::nullopt},
      {u""},
      {std::nullopt},
      {u"\\", u"&@", u"\"quoted\"", u"行\n次"},
  };
  for (const List& list : lists) {
    EXPECT_EQ(StringUtil::GetStrArray(StringUtil::GetString(list)), list);
  }
}

TEST(PackedListTest, TheFormIsTheDevices) {
  EXPECT_EQ(StringUtil::GetString(List{u"a,b", std::nullopt}), uR"("a\,b",)");
  EXPECT_EQ(StringUtil::GetString(List{}), u"");
  // When writing, the comma separates the outermost lists, then & and then @ the inner ones.
  EXPECT_EQ(StringUtil::GetString(StringUtil::List2{{u"a", u"b"}, {u"c"}}), uR"("a"&"b","c")");
  EXPECT_EQ(StringUtil::GetString(StringUtil::List3{{{u"a", u"b"}, {u"c"}}, {{u"d"}}}),
            uR"("a"@"b"&"c","d")");
}

TEST(PackedListTest, TheDeviceNestsItsSeparatorsTheOtherWay) {
  // When reading, the comma separates the innermost entries instead, so GetStrArray2 does not undo
  // GetString.
  EXPECT_EQ(StringUtil::GetStrArray2(uR"("a","b"&"c")"), (StringUtil::List2{{u"a", u"b"}, {u"c"}}));
  EXPECT_EQ(StringUtil::GetStrArray3(uR"("a","b"&"c"@"d")"),
            (StringUtil::List3{{{u"a", u"b"}, {u"c"}}, {{u"d"}}}));
}

TEST(PackedListTest, DamagedListsAreReadAsFarAsTheyGo) {
  EXPECT_THAT(StringUtil::GetStrArray(u"\""), ElementsAre(u""));
  // An escape or a quote left open at the end closes the entry with what was read so far.
  EXPECT_THAT(StringUtil::GetStrArray(u"\"a\\"), ElementsAre(u"a"));
  EXPECT_THAT(StringUtil::GetStrArray(u"\"a\\\""), ElementsAre(u"a"));
}

}  // namespace
}  // namespace velmo::loom::native::util
