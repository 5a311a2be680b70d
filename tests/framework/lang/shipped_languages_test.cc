/*
 * Loads the languages from the source tree and checks their texts against the built-in ones. The
 * fixture packs the loose files and archive folders into the temporary package and then calls
 * Init, so the packs take the usual way through the program. Translations are compared by their
 * marks, which a text needs for its values, buttons and colours whatever its wording.
 */
#include <algorithm>
#include <fstream>
#include <sstream>

#include "framework/lang/tables/builtin_tables.h"
#include "host/base/regex.h"
#include "host/base/text.h"
#include "tests/framework/lang/language_fixture.h"

namespace velmo::loom {
namespace {

// TEST_DATA is a path fixed at build time. The steps upwards are resolved in the text of the path,
// without looking at the disk.
const std::filesystem::path kAssets =
    (std::filesystem::path(TEST_DATA) / "../../../../assets").lexically_normal();

/// The languages that come with the program, as they lie in its sources.
class ShippedLanguagesTest : public LanguageFixture {
 protected:
  ShippedLanguagesTest() {
    for (const auto& [name, text] : ReadFolder(kAssets / "files")) {
      if (name.starts_with("language_pack")) Package(name, text);
    }
    // In the sources an archive is a folder of the same name, which is packed here.
    for (const char* archive : {"language.dat", "ZuvarEzarary.resource.langpack.bytes"}) {
      PackageArchive(archive, ReadFolder(kAssets / "archives" / archive));
    }
    Language::Init();
  }

  /// What a translation has to keep: places for values, buttons and colours.
  static std::vector<std::u16string> Marks(std::u16string_view text) {
    std::vector<std::u16string> marks;
    for (size_t at = text.find(u'<'); at != text.npos; at = text.find(u'<', at + 1)) {
      // If a mark is not closed, find gives npos, and npos + 1 wraps to 0. The length then becomes
      // huge and substr takes the rest of the text, so a damaged mark differs from a proper one.
      const std::u16string_view mark = text.substr(at, text.find(u'>', at) + 1 - at);
      // Other tags, such as <br> and <po=c>, are left out, as a translation may break its lines
      // differently.
      const bool kept = host::Regex(u"^<([0-9]|btn|co|/co|friend)").Finds(mark);
      if (kept) marks.emplace_back(mark);
    }
    // Sorted, because another language may need its values in another order.
    std::ranges::sort(marks);
    return marks;
  }

 private:
  static Files ReadFolder(const std::filesystem::path& folder) {
    Files files;
    for (const auto& entry : std::filesystem::directory_iterator(folder)) {
      std::stringstream text;
      text << std::ifstream(entry.path()).rdbuf();
      // Notes in .md files lie beside the data and do not go into the package.
      if (entry.path().extension() != ".md") files[entry.path().filename()] = text.str();
    }
    return files;
  }
};

TEST_F(ShippedLanguagesTest, TranslateEveryBuiltInTextAndKeepItsPlaces) {
  int languages = 0;
  for (const LanguagePackEntry& pack : Language::GetSystemLanguagePackFiles()) {
    if (pack.File.starts_with(u'*')) continue;
    ++languages;
    ASSERT_TRUE(Language::SetLanguagePack(pack.File, std::nullopt, false));
    const auto state = LanguageState::Get();
    for (const BuiltInText& text : BUILTIN_TRANSLATE_TABLE) {
      const std::u16string translation = Language::TranslateText(text.Japanese);
      const auto marks = Marks(translation);
      // The Japanese and English texts may differ in their marks, and a translation may follow
      // either of them.
      EXPECT_TRUE(marks == Marks(text.Japanese) || marks == Marks(text.English)) << host::ToUtf8(
          pack.Code + u": " + std::u16string(text.Japanese) + u" -> " + translation);
    }
    for (const BuiltInMessage& message : BUILTIN_MULTI_LANG_TABLE) {
      // A message equal to the English one is taken as not translated.
      EXPECT_NE(Language::TranslateBuiltInMultiLangText(message.Japanese), message.English)
          << host::ToUtf8(pack.Code + u": " + std::u16string(message.English));
    }
  }
  // Without this count the test would also pass if no pack were found and the loop did nothing.
  EXPECT_EQ(languages, 2);
}

TEST_F(ShippedLanguagesTest, TellEqualTextsOfLabelsAndMessagesApart) {
  ASSERT_TRUE(Language::SetLanguagePack(u"de.csv", std::nullopt, false));
  // The same Japanese word is a heading here and a key label below, so the two lookups must not
  // share one entry.
  EXPECT_EQ(Language::TranslateText(u"確認"), u"Meldung");
  EXPECT_EQ(Language::TranslateSoftLabel(u"確認"), u"Prüfen");
  EXPECT_EQ(Language::TranslateText(u"設定します"), u"im Spiel.");
}

}  // namespace
}  // namespace velmo::loom
