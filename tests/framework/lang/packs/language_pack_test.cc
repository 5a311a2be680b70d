/*
 * Runs language packs through the whole program: Init reads templates, tables and archives from
 * the package, SetLanguagePack switches the shared state, and TranslateText shows what came of it.
 * Further tests export a pack and import it again, remember the choice across restarts, and
 * convert table files. A recurring rule is that a pack which fails leaves the language, the texts
 * and the preferences as they were. Preferences and package outlive ForgetLanguage, which is how
 * Restart imitates a new start of the program.
 */
#include <atomic>
#include <thread>

#include "framework/io/files/player_prefs.h"
#include "framework/io/files/storage.h"
#include "framework/lang/language_prefs.h"
#include "framework/lang/packs/language_catalog.h"
#include "host/base/text.h"
#include "javalib/exceptions.h"
#include "javalib/jlocale.h"
#include "javalib/string_ex.h"
#include "tests/framework/lang/language_fixture.h"
#include "tests/support/failures.h"

namespace velmo::loom {
namespace {

// Rows of the two templates belong together by their number. In this one the places of the text
// records point to column 1 of text.txt, in the Japanese one to column 0. Record 13 has two lines,
// which fill columns 1 and 2.
constexpr std::string_view kEnglishTemplate =
    "1,lib.language,0-0,OK\n"
    "2,lib.language,1-0,Confirm\n"
    "10,text,0-1,<po=c>Hello\n"
    "11,text,1-1,Sword+1\n"
    "12,text,2-1,Sword+2\n"
    "13,text,3-1,one\n"
    ",,,two\n"
    "20,softkey,0-1,List\n";
constexpr std::string_view kJapaneseTemplate =
    "1,lib.language,0-0,了解\n"
    "2,lib.language,1-0,決定\n"
    "10,text,0-0,こんにちは\n"
    "11,text,1-0,剣+1\n"
    "12,text,2-0,剣+2\n"
    "13,text,3-0,<po=c>盾</po>\n";
// The formula of 12 takes the first five characters of "Épée+1" and adds 2, which makes "Épée+2".
constexpr std::string_view kFrench =
    "\"@title\",\"Français\"\r\n"
    "\"@language\",\"fr-FR\"\r\n"
    "\"@scale\",\"90\"\r\n"
    "\"#00001\",\"D'accord\"\r\n"
    "\"#00010\",\"Bonjour \"\"toi\"\"\"\r\n"
    "\"#00011\",\"Épée+1\"\r\n"
    "\"#00012\",\"=MID(#00011,1,5)&'2'\"\r\n"
    "\"#00013\",\"un\"\r\n,\"deux\"\r\n"
    "\"#00020\",\"Liste\"\r\n";

class LanguagePackTest : public LanguageFixture {
 protected:
  LanguagePackTest() {
    Package("language_pack_template_en.txt", kEnglishTemplate);
    Package("language_pack_template_ja.txt", kJapaneseTemplate);
    Package("language_pack_format.txt", "text,10,9\r\nsoftkey,10,9\r\n\r\n");
    PackageArchive("xls.dat", {{"softkey.txt", "一覧\tList\n"},
                               {"text.txt",
                                "こんにちは\t<po=c>Hello\n剣+1\tSword+1\n剣+2\tSword+2\n"
                                "列\tone\ttwo\n島\tIsland\n"}});
    PackageArchive("language.dat",
                   {{"de.csv", "@title,Deutsch\n@language,de-DE\n#10,Hallo\n"},
                    {"fr(cpy).csv", "@title,Français\n@language,fr-FR\n#10,copie\n"},
                    {"fr.csv", std::string(kFrench)}});
    // Comes after the files are written, since Init is what reads them.
    Language::Init();
  }

  static void Restart() {
    ForgetLanguage();
    Language::Init();
  }

  static void ExpectFrench() {
    // The text that is asked for brings its own leading tag, which stays in front of the
    // translation.
    EXPECT_EQ(Language::TranslateText(u"<po=r>こんにちは"), u"<po=r>Bonjour \"toi\"");
    EXPECT_EQ(Language::TranslateText(u"剣+1"), u"Épée+1");
    EXPECT_EQ(Language::TranslateText(u"剣+2"), u"Épée+2");
    // The record has two lines, and a plain translation shows the first.
    EXPECT_EQ(Language::TranslateText(u"列"), u"un");
    // No record covers this row, so it keeps the English of the table.
    EXPECT_EQ(Language::TranslateText(u"島"), u"Island");
    EXPECT_EQ(Language::TranslateSoftLabel(u"一覧"), u"Liste");
    EXPECT_EQ(Language::TranslateText(u"了解"), u"D'accord");
    EXPECT_EQ(Language::GetLanguageCode(), u"fr-FR");
    EXPECT_EQ(Language::GetLanguage(), Language::Languages::French);
  }
};

TEST_F(LanguagePackTest, LeavesOutAPackThatNamesNoLanguage) {
  PackageArchive("language.dat",
                 {{"fr.csv", std::string(kFrench)}, {"nameless.csv", "@title,None\n"}});
  Restart();
  EXPECT_EQ(Language::GetSystemLanguagePackFiles().back().File, u"fr.csv");
  ExpectFailure("nameless.csv");
}

TEST_F(LanguagePackTest, ListsThePacksWithTheirFiles) {
  std::vector<std::u16string> files;
  for (const LanguagePackEntry& pack : Language::GetSystemLanguagePackFiles()) {
    files.push_back(pack.File);
  }
  // An asterisk marks the built-in languages, which need no pack file. A copy is listed with its
  // main pack as one entry, the main pack first.
  EXPECT_EQ(files, (std::vector<std::u16string>{u"*English", u"*Japanese", u"de.csv",
                                                u"fr.csv,fr(cpy).csv"}));
}

TEST_F(LanguagePackTest, TranslatesTablesLabelsAndBuiltInTexts) {
  ASSERT_TRUE(Language::SetLanguagePack(u"fr.csv", std::nullopt, true));
  ExpectFrench();
  EXPECT_EQ(PlayerPrefs::GetString(PREF_LANG_PACK), u"fr.csv");
  EXPECT_EQ(PlayerPrefs::GetInt(PREF_USER_CHANGED), 1);
}

TEST_F(LanguagePackTest, GivesTheSameLanguageAfterExportAndImport) {
  Config::DEBUG = true;
  ASSERT_TRUE(Language::SetLanguagePack(u"fr.csv", std::nullopt, false));
  const LangPackExport exported = Language::MakeLangPackTemplate(false, 232);
  EXPECT_EQ(exported.File, u"output_fr_FR.csv");
  EXPECT_NE(exported.OrgData.find(u"\"@version\",\"2.32 - Do not change\""), std::u16string::npos);
  // The export finds that the names share a stem: leaving two characters off "Épée+1" and adding
  // "+2" gives "Épée+2" again.
  EXPECT_NE(exported.OrgData.find(u"\"#00012\",\"=MID(#00011,1,-2)&'+2'\""), std::u16string::npos)
      << "refers to the first sword";

  // Switching to English in between proves that the French texts below come from the imported
  // bytes.
  ASSERT_TRUE(Language::SetLanguagePack(u"*English", std::nullopt, false));
  EXPECT_EQ(Language::TranslateText(u"了解"), u"OK") << "nothing of the pack is left";
  EXPECT_EQ(Language::TranslateText(u"こんにちは"), u"Hello");
  ASSERT_TRUE(Language::SetLanguagePack(u"http://example.com/fr",
                                        StringEx::GetBytes(exported.OrgData), false));
  ExpectFrench();
}

TEST_F(LanguagePackTest, SetsTextsOfOfficialPacksApartInTheExport) {
  ForgetLanguage();
  // The official pack is written for the locale of the machine that runs the test, so that the
  // export picks it anywhere.
  const std::string locale = host::ToUtf8(JLocale::GetDefault().ToString());
  PackageArchive("language.dat",
                 {{"game/language_pack_template_ja.txt", "5,text,0-0,剣+1\n6,text,1-0,盾\n"},
                  {"game/pack_xx.csv", "\"@title\",\"Official\"\n\"@language\",\"" + locale +
                                           "\"\n\"#00005\",\"Blade+1\"\n\"#00006\",\"=#5\"\n"}});
  const LangPackExport exported = Language::MakeLangPackTemplate(true, 1205, true);
  EXPECT_EQ(exported.File, u"output_xx.csv");
  // Cuts off the header by starting at the first line that begins with a quoted number.
  const auto rows = [](std::u16string_view pack) { return pack.substr(pack.find(u"\n\"#") + 1); };
  EXPECT_EQ(
      rows(exported.OrgData),
      u"\"#00001\",\"了解\"\n\"#00002\",\"決定\"\n\"#00010\",\"こんにちは\"\n\"#00013\",\"盾\"");
  EXPECT_EQ(rows(exported.CopyData),
            u"\"#00011\",\"Blade+1\"\n\"#00012\",\"=MID(#00011,1,-2)&'+2'\"");
  EXPECT_TRUE(exported.CopyData.starts_with(u"\"@title\",\"Official\"\n"));
}

TEST_F(LanguagePackTest, LeavesEverythingAsItWasWhenAPackFails) {
  Config::LANGUAGE = Language::JAPANESE;
  Language::SetLanguagePack(u"*Japanese", std::nullopt, false);
  // This row is in no file. If it still answers at the end, the tables were not rebuilt along the
  // way.
  Language::SetTextTable({{u"こんにちは", u"やあ"}});
  for (const std::u16string_view damaged :
       {u"@language,it\n#10,ciao\n#9999,?", u"<p>Gone, sorry</p>\n@media print,tv {}", u""}) {
    const Bytes pack = StringEx::GetBytes(damaged);
    EXPECT_FALSE(Language::SetLanguagePack(u"http://example.com/it", pack, true));
  }
  EXPECT_FALSE(Language::SetLanguagePack(u"http://example.com/gone", std::nullopt, false));
  EXPECT_TRUE(Language::Japanese());
  EXPECT_EQ(Language::GetLanguageCode(), u"ja-JP");
  EXPECT_EQ(Language::GetLanguagePackFile(), u"*Japanese");
  EXPECT_EQ(Language::TranslateText(u"こんにちは"), u"やあ");
  ExpectFailure("language pack");
}

TEST_F(LanguagePackTest, KeepsTheAnswerAboutSharingWhenANewPackCannotBeStored) {
  PlayerPrefs::SetString(PREF_CUSTOM_LANG_LOCATION, u"http://example.com/old");
  PlayerPrefs::SetInt(PREF_CUSTOM_LANG_SEND, 1);
  // Writing a file below this name turns the name itself into a folder, so the pack cannot be
  // stored there.
  Storage::Write(Storage::MEDIA_DATAFOLDER, false, u"_custom_lang_pack.csv/in the way", Bytes{1});
  const Bytes pack = StringEx::GetBytes(u"@language,it\n#10,ciao");
  EXPECT_FALSE(Language::SetLanguagePack(u"http://example.com/it", pack, true));
  EXPECT_EQ(PlayerPrefs::GetInt(PREF_CUSTOM_LANG_SEND), 1);
  EXPECT_EQ(Language::GetCustomLanguagePackLocation(), u"http://example.com/old");
  EXPECT_EQ(Language::GetLanguageCode(), u"en-US");
  ExpectFailure("_custom_lang_pack.csv");
}

TEST_F(LanguagePackTest, SwitchesAJapaneseGameToAPackAndBack) {
  Config::LANGUAGE = Language::JAPANESE;
  ASSERT_TRUE(Language::SetLanguagePack(u"de.csv", std::nullopt, false));
  EXPECT_FALSE(Language::Japanese());
  EXPECT_EQ(Language::TranslateText(u"こんにちは"), u"Hallo");
  ASSERT_TRUE(Language::SetLanguagePack(u"*Japanese", std::nullopt, false));
  EXPECT_TRUE(Language::Japanese());
  EXPECT_EQ(Language::TranslateText(u"了解"), u"了解");
}

TEST_F(LanguagePackTest, LetsWorkersTranslateWhileThePackChanges) {
  std::atomic<bool> done = false;
  std::vector<std::thread> workers;
  for (int i = 0; i < 3; ++i) {
    workers.emplace_back([&done] {
      // Four rows, the last with three cells, offer a cell for each place in the template. A
      // missing cell would throw, and an exception that leaves a thread ends the program.
      const Bytes file = StringEx::GetBytes(u"a\tb\nc\td\ne\tf\ng\th\ti");
      while (!done) {
        const SharedText text = Language::TranslateText(u"こんにちは");
        // A worker may meet the language before the first switch or either pack, but not a mixture
        // or the untranslated text.
        EXPECT_TRUE(text == u"Hello" || text == u"Hallo" || text == u"Bonjour \"toi\"");
        Language::ConvertLanguagePack(u"text.txt", file);
      }
    });
  }
  for (int round = 0; round < 5; ++round) {
    Language::SetLanguagePack(u"fr.csv", std::nullopt, false);
    Language::SetLanguagePack(u"de.csv", std::nullopt, false);
  }
  // The workers loop until they see this, so it has to come before the joins.
  done = true;
  for (std::thread& worker : workers) worker.join();
  EXPECT_EQ(Language::TranslateText(u"こんにちは"), u"Hallo");
}

TEST_F(LanguagePackTest, StartsWithTheLanguageThatThePlayerChose) {
  // The remembered name lists the pack and its copy, just as the catalogue does.
  PlayerPrefs::SetString(PREF_LANG_PACK, u"fr.csv,fr(cpy).csv");
  PlayerPrefs::SetInt(PREF_LANG_MATCH, 1);
  Restart();
  ExpectFrench();

  // When the remembered locale is not that of the device, the old choice no longer holds and a
  // language is picked again.
  PlayerPrefs::SetString(PREF_LAST_LOCALE, u"another device");
  Restart();
  EXPECT_NE(Language::GetLanguagePackFile(), u"fr.csv,fr(cpy).csv");
}

TEST_F(LanguagePackTest, StartsWithoutAPackThatIsDamaged) {
  PlayerPrefs::SetString(PREF_LANG_PACK, u"http://example.com/it");
  PlayerPrefs::SetInt(PREF_LANG_MATCH, 1);
  // An address is remembered as the pack, and its text is read from this stored file. Record 9999
  // does not exist, which makes the pack fail.
  Storage::Write(Storage::MEDIA_DATAFOLDER, false, u"_custom_lang_pack.csv",
                 StringEx::GetBytes(u"#9999,?"));
  Restart();
  EXPECT_EQ(Language::GetLanguageCode(), u"en-US");
  EXPECT_EQ(Language::TranslateText(u"了解"), u"OK");
  // The failed choice is forgotten, so the next start does not run into the same pack again.
  EXPECT_EQ(Language::GetLanguagePackFile(), u"");
  Restart();
  EXPECT_NE(Language::GetLanguagePackFile(), u"") << "chosen anew";
  ExpectFailure("9999");
}

TEST_F(LanguagePackTest, ConvertsOnlyTheRowsOfItsRecords) {
  Language::SetLanguagePack(u"fr.csv", std::nullopt, false);
  const auto convert = [](std::u16string_view file, std::u16string_view text) {
    const Bytes converted = Language::ConvertLanguagePack(file, StringEx::GetBytes(text));
    return std::string(converted.begin(), converted.end());
  };
  // A backslash before a tab keeps the tab inside the cell, so z is column 1 of its row. Other
  // cells, even an empty last one, stay as they are, and <po=c> comes from the template.
  EXPECT_EQ(convert(u"data/Text.txt", u"a\tb\tc\nx\\\ty\tz\t\nd\te"),
            "a\t<po=c>Bonjour \"toi\"\tc\nx\\\ty\tÉpée+1\t\nd\tÉpée+2");
  // The capital in Text.txt above does no harm, but an extension in capitals is not recognised and
  // the file passes through unchanged.
  EXPECT_EQ(convert(u"text.TXT", u"a\tb"), "a\tb");
  EXPECT_EQ(convert(u"other.txt", u"a\tb"), "a\tb");
  EXPECT_THROW(convert(u"text.txt", u"a"), InvalidDataException);
}

TEST(MatchLocale, FindsThePackForACountryThenForALanguage) {
  const std::vector<LanguagePackEntry> packs = {{u"", u"tw", u"zh-TW"},
                                                {u"", u"cn", u"zh-CN"},
                                                {u"", u"fr", u"fr-FR"},
                                                {u"", u"ja", u"ja-JP"}};
  struct Case {
    const char16_t *language, *country, *file;
  };
  // Hong Kong and Singapore have no pack of their own and get the one in their script. French
  // Canada gets the pack of the language, and German finds nothing.
  for (const Case& c : {Case{u"zh", u"HK", u"tw"}, Case{u"zh", u"SG", u"cn"},
                        Case{u"fr", u"CA", u"fr"}, Case{u"de", u"DE", u""}}) {
    const auto match = MatchLocale(packs, c.language, c.country);
    EXPECT_EQ(match ? match->File : u"", c.file);
  }
}

}  // namespace
}  // namespace velmo::loom
