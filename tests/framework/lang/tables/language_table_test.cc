#include "framework/lang/tables/language_table.h"

#include <gtest/gtest.h>

#include "framework/lang/text_markup.h"

namespace velmo::loom {
namespace {

struct Case {
  const char* what;
  std::u16string_view source, asked;
  bool found;
};

TEST(LanguageTable, FindsASourceInTheFormsInWhichCallersWriteIt) {
  const Case cases[] = {
      {"upper-case colour, asked in lower case", u"<co=FF0000>赤", u"<co=ff0000>赤", true},
      {"upper-case colour, asked as decimals and closed", u"<co=FF0000>赤", u"<co=255,0,0>赤</co>",
       true},
      {"decimal colour, asked as decimals", u"<co=60, 100,200>青</co>の",
       u"<co=60,100,200>青</co>の", true},
      {"decimal colour, asked in hexadecimal", u"<co=60,100,200>青</co>", u"<co=3c64c8>青</co>",
       true},
      {"position tag in the table", u"<po=c>中央", u"中央", true},
      {"full-width tilde, asked with a wave dash", u"3～5", u"3〜5", true},
      {"wave dash, asked with a full-width tilde", u"3〜5", u"3～5", false},
      {"another text", u"赤", u"青", false},
  };
  for (const Case& c : cases) {
    const LanguageTable table = LanguageTable::Make({{std::u16string(c.source), u"found"}}, false);
    EXPECT_EQ(table.Find(c.asked) != nullptr, c.found) << c.what;
  }
}

TEST(LanguageTable, GivesTheFirstOfEqualSourcesWithoutItsPosition) {
  const LanguageTable table =
      LanguageTable::Make({{u"円"}, {u"円", u"<po=c><co=ff0000>\\"}, {u"円", u"yen"}}, true);
  EXPECT_EQ((*table.Find(u"円"))[1], u"<co=ff0000>¥</co>");
}

TEST(TextMarkup, ClosesOpenSpansInTheOrderOfTheirOpening) {
  EXPECT_EQ(CloseSpans(u"<co=ff0000>a<si=2>b"), u"<co=ff0000>a<si=2>b</co></si>");
  EXPECT_EQ(CloseSpans(u"<co=1>a<co=2>b</co>c"), u"<co=1>a<co=2>b</co>c</co>");
  EXPECT_EQ(CloseSpans(u"</co><br>a"), u"</co><br>a");
}

TEST(TextMarkup, LeavesDamagedTagsAlone) {
  for (const std::u16string_view text : {u"<co=1,2>", u"<co=300,0,0>", u"<co=", u"<co=1,2,3,4>"}) {
    EXPECT_EQ(HexColorTags(text), text);
  }
  EXPECT_EQ(DecimalColorTags(u"<co=ff00>"), u"<co=ff00>");
  EXPECT_EQ(PositionTag(u"<po=c"), u"");
}

}  // namespace
}  // namespace velmo::loom
