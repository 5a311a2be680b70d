/*
 * Follows a language pack from its bytes to finished lines. ReadTemplate lists the program's
 * records, PackReader writes the lines of a pack into their To, and ResolveFormulas afterwards
 * replaces formulas that refer to other records. The order matters, because a formula sees
 * whatever its target holds at that moment. The remaining tests cover decoding, the header that
 * can be read without the rest, and limits on the size and time that a pack may cost.
 */
#include <gtest/gtest.h>

#include <chrono>

#include "framework/lang/language.h"
#include "framework/lang/packs/pack_formula.h"
#include "framework/lang/packs/pack_info.h"
#include "framework/lang/packs/pack_reader.h"
#include "framework/lang/packs/pack_text.h"
#include "javalib/exceptions.h"
#include "javalib/numbers.h"
#include "javalib/string_ex.h"

namespace velmo::loom {
namespace {

Bytes ToBytes(std::string_view text) {
  return {text.begin(), text.end()};
}

// A row holds a number, a file, places and a text, and a place is a line and a column. The text is
// the rest of the row and may contain commas. A row without a number adds a line to the record
// above it.
constexpr std::u16string_view kTemplate =
    u"3,Text,0-1,One, two\n"
    u",,,more\n"
    u"4,text,1-1&2-1,<po=c>Four</po>\n"
    u"5,text,3-1,Five\n"
    u"12,text,4-1,Twelve\n";

TEST(LanguageTemplate, KeepsRecordsWithTheirPlacesAndAllTheirLines) {
  const LangPackTemplate read =
      Language::ReadTemplate(u"700,b,9-2,x\n" + std::u16string(kTemplate));
  // Records are found by their number as index, so numbers that no row uses, such as 6, hold null.
  // Rows need not be sorted: 700 comes first here.
  ASSERT_EQ(read.Records.size(), 1024u);
  EXPECT_EQ(read.Records[3]->From, (std::vector<std::u16string>{u"One, two", u"more"}));
  EXPECT_EQ(read.Records[4]->Positions.back().Line, 2);
  EXPECT_EQ(read.Files.at(u"text").size(), 4u);
  EXPECT_EQ(read.Records[6], nullptr);
}

TEST(LanguageTemplate, RefusesDamagedLines) {
  // In turn: a missing text, a number that is none, a place without its hyphen, a negative number,
  // and one far too large to serve as an index.
  for (const std::u16string_view text : {u"3,text,0-1", u"x,text,0-1,a", u"3,text,01,a",
                                         u"-3,text,0-1,a", u"2000000000,text,0-1,a"}) {
    EXPECT_THROW(Language::ReadTemplate(text), InvalidDataException);
  }
}

class PackReaderTest : public testing::Test {
 protected:
  std::vector<std::u16string> To(int record) const {
    return template_.Records[static_cast<size_t>(record)]->To;
  }

  // Must be declared before reader_, which is built from its records. What the reader writes is
  // seen through this template.
  LangPackTemplate template_ = Language::ReadTemplate(kTemplate);
  PackReader reader_{template_.Records};
};

TEST_F(PackReaderTest, GivesRecordsTheirTranslatedLines) {
  // Lines without a comma or with an unreadable number are passed over and do not end a record, so
  // "third" still belongs to 3. A number without a record does end it: the line after #6 is
  // dropped instead of being added to 4. The doubled <po=c> is reduced to one and closed as in the
  // template.
  reader_.Read(
      ToBytes("\"@title\",\"x\"\r\n"
              "no comma here\r\n"
              "\"#00003\",\"say \"\"hi\"\"\"\r\n"
              ",\"and more\"\r\n"
              "#x,ignored\r\n"
              ",third\r\n"
              "#4,<po=c><po=c>vier\r\n"
              "#6,no such record\r\n,nor this"));
  EXPECT_EQ(To(3), (std::vector<std::u16string>{u"say \"hi\"", u"and more", u"third"}));
  EXPECT_EQ(To(4), std::vector<std::u16string>{u"<po=c>vier</po>"});
}

TEST_F(PackReaderTest, LetsTheMainPackWinOverItsCopy) {
  // The copy is read first, so the main pack overwrites 5, while 3, which it lacks, keeps the text
  // of the copy.
  reader_.Read(ToBytes("#3,copy\n#5,copy"));
  reader_.Read(ToBytes("#5,main\n#12,main"));
  EXPECT_EQ(To(3).front(), u"copy");
  EXPECT_EQ(To(5).front(), u"main");
  EXPECT_EQ(To(12).front(), u"main");
}

TEST_F(PackReaderTest, NamesTheLineOfATextThatTheProgramDoesNotHave) {
  try {
    // Record 6 was skipped quietly in an earlier test, but a number as high as 512 is refused.
    reader_.Read(ToBytes("#3,a\n#512,b"));
    FAIL();
  } catch (const InvalidDataException& e) {
    EXPECT_NE(e.Message().find(u"Line 2"), std::u16string::npos);
  }
}

TEST_F(PackReaderTest, ReadsTheHeader) {
  struct Case {
    const char* pack;
    std::u16string_view code, title;
    int scale;
  };
  // Without a header the language is en-US. A missing scale and AUTO both give -1, and a scale
  // that is not a number gives 100. An empty title falls back to the code, and @Title with a
  // capital is not taken for @title here.
  const Case cases[] = {
      {"#3,a", u"en-US", u"English", -1},
      {"@title,Mine", u"en-US", u"Mine", -1},
      {"\"@language\",\"pt-br\"\n@title,\n@scale,120%", u"pt-BR", u"pt-BR", 120},
      {"@language,fr_FR\n@Title,x\n@scale,AUTO", u"frFR", u"English", -1},
      {"@language,zh-Hant-TW\n@title,中\n@scale,abc", u"zh-Hant-TW", u"中", 100},
  };
  for (const Case& c : cases) {
    PackReader reader(template_.Records);
    reader.Read(ToBytes(c.pack));
    const PackHeader header = reader.Header();
    EXPECT_EQ(header.Code, c.code) << c.pack;
    EXPECT_EQ(header.Title, c.title) << c.pack;
    EXPECT_EQ(header.Scale, c.scale) << c.pack;
  }
}

TEST_F(PackReaderTest, NamesTheFoldersOfALanguage) {
  const auto folders = [](std::u16string code) {
    return PackHeader{.Code = std::move(code)}.Folders();
  };
  using Texts = std::vector<std::u16string>;
  EXPECT_EQ(folders(u"fr-FR"), (Texts{u"fr-FR", u"fr"}));
  // Between the exact code and the bare language, Chinese tries the pack of the related script:
  // Hong Kong goes by way of zh-TW and Singapore by way of zh-CN.
  EXPECT_EQ(folders(u"zh-HK"), (Texts{u"zh-HK", u"zh-TW", u"zh"}));
  EXPECT_EQ(folders(u"zh-SG"), (Texts{u"zh-SG", u"zh-CN", u"zh"}));
  EXPECT_EQ(folders(u"fr"), Texts{u"fr"});
}

TEST(PackFormula, PutsTextsTogether) {
  const std::u16string potion = u"Potion";
  const auto lineOf = [&](int record) { return record == 12 ? &potion : nullptr; };
  // MID takes a start counted from 1 and a length. A negative start counts from the end, so -3
  // gives "ion". A negative length leaves that many characters off the end, so 1,-2 gives "Poti";
  // -0 leaves off none, whereas a plain 0 takes nothing. A missing record yields its own reference
  // as text.
  const std::pair<std::u16string_view, std::u16string_view> cases[] = {
      {u"=MID(#00012,1,-0)&'2'", u"Potion2"},
      {u"=MID(#12,2)", u"otion"},
      {u"=MID(#12,-3)", u"ion"},
      {u"=MID(#12, 1, -2)&' +'", u"Poti +"},
      {u"=#12&'x'", u""},
      {u"=mid(#12,1,3)&'x'　&'y'", u"Potxy"},
      {u"=MID(#13,1)", u"#13"},
  };
  for (const auto& [formula, text] : cases) EXPECT_EQ(EvaluateFormula(formula, lineOf), text);
  // "Potion" has six characters, so a start of 8, a length of 7 and leaving off 9 are errors and
  // are not cut to fit.
  for (const std::u16string_view formula :
       {u"=MID(#12)", u"=MID(#12,x)", u"=MID(#12,8)", u"=MID(#12,1,7)", u"=MID(#12,3,-9)"}) {
    EXPECT_THROW(EvaluateFormula(formula, lineOf), InvalidDataException);
  }
}

TEST_F(PackReaderTest, ResolvesReferencesInTheOrderOfTheRecords) {
  // Record 4 takes over the lines of 12 while they still hold a formula. When 12 is evaluated
  // later, "five" is cut to "five" and joined with "zehn", and 4 shows the result too.
  reader_.Read(ToBytes("#3,a\n,=MID(#5,1)&'!'\n#4,=#12\n#5,five\n#12,=MID(#5,1,4)&'zehn'"));
  ResolveFormulas(template_.Records);
  EXPECT_EQ(To(3), (std::vector<std::u16string>{u"a", u"five!"}));
  EXPECT_EQ(To(4).front(), u"fivezehn") << "shares the lines of a formula that comes later";

  reader_.Read(ToBytes("#3,=#4\n#4,=#5\n#5,= #999 "));
  ResolveFormulas(template_.Records);
  EXPECT_EQ(To(3).front(), u"=#5") << "as it stood at that moment";
  EXPECT_EQ(To(4).front(), u"= #999 ") << "no such record";
}

TEST(PackFormula, StopsAPackThatGrowsWithoutEnd) {
  std::u16string lines, pack = u"#0,0123456789\n";
  for (char16_t digit = u'0'; digit <= u'9'; ++digit) {
    lines += std::u16string(1, digit) + u",text,0-1,a\n";
    // A record joins four copies of the one before it, starting from ten characters. Record 9
    // would have 10 * 4^9, about 2.6 million, from a pack of a few hundred characters.
    const std::u16string term = u"MID(#" + std::u16string(1, digit) + u",1)";
    const char16_t next = digit + 1;
    if (digit < u'9')
      pack += std::u16string{u'#', next, u',', u'='} + term + term + term + term + u"\n";
  }
  const LangPackTemplate growing = Language::ReadTemplate(lines);
  PackReader(growing.Records).Read(StringEx::GetBytes(pack));
  EXPECT_THROW(ResolveFormulas(growing.Records), InvalidDataException);
}

TEST(PackFormula, TakesNoLongerThanItsLengthWarrants) {
  std::u16string terms = u"=";
  // Copying the whole text for each of the 100,000 terms would move 100 billion characters to
  // produce nothing.
  for (int term = 0; term < 100'000; ++term) terms += u"MID(#1,1,0)";
  const std::u16string text(1'000'000, u'x');
  const auto lineOf = [&](int) { return &text; };
  const auto begin = std::chrono::steady_clock::now();
  EXPECT_EQ(EvaluateFormula(terms, lineOf), u"") << "little of a long text, again and again";
  // The formula goes on for 300,000 characters in which no term starts. Searching the rest anew
  // from each place would take some 45 billion steps.
  EXPECT_EQ(EvaluateFormula(u"=#1" + text.substr(700'000), lineOf), u"")
      << "a term that never begins";
  EXPECT_LT(std::chrono::steady_clock::now() - begin, std::chrono::seconds(10));
}

TEST(PackFormula, CountsWhatRecordsShareOnceItIsEvaluated) {
  constexpr int last = 399;
  std::u16string lines, pack = u"#0," + std::u16string(60000, u'x') + u"\n";
  for (int record = 0; record <= last; ++record) {
    const std::u16string number = JInteger::ToString(record);
    lines += number + u",text,0-1,a\n";
    // Records 1 to 398 share the lines of 399, which are still a short formula at that time.
    // Evaluated last, it grows to 60,000 characters, which then count for 400 records, 24 million
    // in all, so the limit has to look at sizes again after evaluation.
    if (record > 0) pack += u"#" + number + (record < last ? u",=#399\n" : u",=MID(#0,1)\n");
  }
  const LangPackTemplate sharing = Language::ReadTemplate(lines);
  PackReader(sharing.Records).Read(StringEx::GetBytes(pack));
  EXPECT_THROW(ResolveFormulas(sharing.Records), InvalidDataException);
}

TEST(PackText, FollowsTheByteOrderMark) {
  EXPECT_EQ(DecodePack(ToBytes("\xEF\xBB\xBF\xC3\xA9\r\n")), u"é\n");
  // The length is given because the text contains a zero byte, at which a plain literal would end.
  EXPECT_EQ(DecodePack(ToBytes({"\xFF\xFE\xE9\0", 4})), u"é");
  EXPECT_EQ(DecodePack(ToBytes({"\xFE\xFF\0\xE9", 4})), u"é");
}

TEST(LanguagePackInfo, ReadsTheHeaderWithoutTheRest) {
  // Here the keys may have capitals and spaces around them. Reading stops at the blank line, the
  // version is reduced to its digits and dots, and a pack without @language is refused.
  const auto info = Language::GetLanguagePackInfo(ToBytes(
      " \"@Title\" ,\"Français\"\n@language,\"fr-FR\"\n@version,ver 1.2.3 beta\n\n@scale,80"));
  EXPECT_EQ(info.Title, u"Français");
  EXPECT_EQ(info.Code, u"fr-FR");
  EXPECT_EQ(info.Version, u"1.2.3");
  EXPECT_EQ(info.Scale, u"") << "behind a blank line";
  EXPECT_EQ(info.Author, u"Velmosoft");
  EXPECT_THROW(Language::GetLanguagePackInfo(ToBytes("@title,x")), InvalidDataException);
}

TEST(LanguagePackInfo, KnowsWhatCommonLanguagesCallThemselves) {
  EXPECT_EQ(GetLanguageTitle(u"EN-us"), u"English");
  EXPECT_EQ(GetLanguageTitle(u"en-GB"), std::nullopt);
  // Chinese without a country counts as traditional, while an English variant that is not listed
  // has no title.
  EXPECT_EQ(GetLanguageTitle(u"zh"), u"中文(繁體)");
  EXPECT_EQ(GetLanguageTitle(u"zh-SG"), u"中文(简体)");
}

}  // namespace
}  // namespace velmo::loom
