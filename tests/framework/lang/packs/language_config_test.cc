/*
 * Checks how the settings file decides which languages a build offers and in what order it prefers
 * them. Load parses text into settings_, flag_ and version_, and GetLanguageSettings then answers
 * for a language code, with defaults where the file says nothing. Config::LANGUAGE selects the
 * sections and the defaults, so a test sets it before it loads or asks.
 */
#include "framework/lang/packs/language_config.h"

#include <gtest/gtest.h>

#include "framework/lang/packs/language_records.h"
#include "framework/settings/config.h"
#include "host/base/text.h"
#include "javalib/exceptions.h"

namespace velmo::loom {
namespace {

using Flag = LanguageConfig::Flag;

class LanguageConfigTest : public testing::Test {
 protected:
  // The language is shared by the whole process, so it is put back afterwards.
  LanguageConfigTest() : language_(Config::LANGUAGE) {}
  ~LanguageConfigTest() override { Config::LANGUAGE = language_; }

  void Load(std::string_view text) {
    config_.Load({reinterpret_cast<const uint8_t*>(text.data()), text.size()});
  }

  LanguageConfig config_;

 private:
  int language_;
};

TEST_F(LanguageConfigTest, ReadsPrioritiesAndFlagsInTheOrderOfTheFile) {
  Load(
      "; comment\r\nignored = before any section\r\n"
      "[Config]\r\nversion = 3\r\n"
      "[language settings]\r\n"
      "code = en\r\npriority = 2\r\n\r\n"
      "code = ja\r\n"
      "code = fr!\r\nflag = Switch | CREATE\r\n");
  EXPECT_EQ(config_.version_, 3);
  ASSERT_EQ(config_.settings_.size(), 3u);
  // Priority 2 becomes 203 for the first entry, and an entry that states no priority still gets 1.
  EXPECT_EQ(config_.settings_[0].priority_, 203);
  EXPECT_EQ(config_.settings_[1].priority_, 1);
  // The exclamation mark behind the code adds Disable to the flags that are written out.
  EXPECT_EQ(config_.settings_[2].flag_, Flag::Disable | Flag::Switch | Flag::Create);
}

TEST_F(LanguageConfigTest, TakesTheSectionsOfTheBuild) {
  Config::LANGUAGE = 1;
  Load(
      "[language settings.ja]\ncode=ja\n"
      "[languagesettings.EN]\ncode=de\n"
      "[language settings]\ncode=it\n"
      "[global settings]\nflag=create\n"
      "[global settings en]\nflag=switch\n");
  // A section named for the build's language wins over the plain one, whether it comes before it,
  // as here, or after it, as with the global settings. Case and the space inside the name do not
  // matter.
  ASSERT_EQ(config_.settings_.size(), 1u);
  EXPECT_EQ(config_.settings_[0].code_, u"de");
  EXPECT_EQ(config_.flag_, Flag::Switch);
}

TEST_F(LanguageConfigTest, NamesTheLineThatItCannotRead) {
  // Blank lines are not counted: version=x stands third but is reported as 2. A tab is shown as a
  // space, and a priority needs a code before it.
  const std::pair<const char*, const char16_t*> cases[] = {
      {"[config]\n\nversion=x", u"2:version=x"},
      {"[global settings]\nflag=switch|all", u"2:flag=switch|all"},
      {"[language settings]\nno\tvalue", u"2:no value"},
      {"[language settings]\npriority=1", u"2:priority=1"},
  };
  for (const auto& [text, where] : cases) {
    try {
      Load(text);
      FAIL() << text;
    } catch (const InvalidDataException& e) {
      EXPECT_EQ(e.Message(), u"Failed to load language setting.\r\n" + std::u16string(where));
    }
  }
}

TEST_F(LanguageConfigTest, DecidesWhatTheFileLeavesOpen) {
  struct Case {
    int build;
    bool archive;
    std::u16string_view code;
    int priority;
    Flag flag;
  };
  const Flag all = Flag::Switch | Flag::Create;
  // Nothing is loaded here, so these are pure defaults. With an archive, build 1 offers both
  // languages and prefers English, 200 to 100, while build 0 disables French. Without an archive a
  // build disables the other language.
  const Case cases[] = {
      {0, true, u"ja-JP", 200, Flag::None}, {0, true, u"fr", 0, Flag::Disable},
      {0, false, u"ja", 0, Flag::None},     {1, true, u"ja", 100, all},
      {1, true, u"en-US", 200, all},        {1, false, u"ja", 0, Flag::Disable},
      {1, false, u"en", 0, Flag::None},
  };
  for (const Case& c : cases) {
    Config::LANGUAGE = c.build;
    config_.enable_ = c.archive;
    const auto settings = config_.GetLanguageSettings(c.code);
    EXPECT_EQ(settings.priority_, c.priority) << c.build << host::ToUtf8(c.code);
    EXPECT_EQ(settings.flag_, c.flag) << c.build << host::ToUtf8(c.code);
  }
}

TEST_F(LanguageConfigTest, FallsBackToTheLanguageOfACode) {
  Load("[language settings]\ncode=zh\npriority=5\ncode=zh-cn\npriority=7");
  // zh-TW has no entry and takes that of zh. The priority is multiplied by a hundred and an
  // earlier place adds more, so 5 in the first of two entries gives 502 and 7 in the second gives
  // 701.
  EXPECT_EQ(config_.GetLanguageSettings(u" zh-TW ").priority_, 502);
  EXPECT_EQ(config_.GetLanguageSettings(u"zh-CN").priority_, 701);
}

TEST(NameElement, CutsTheVariantOffAName) {
  const NameElement sword(u"1", u"剣+2"), numeral(u"2", u"ⅡⅣ");
  EXPECT_EQ(sword.Text, u"剣");
  EXPECT_EQ(sword.Footer, u"+2");
  // A name made of numerals alone is all variant, which leaves its text empty.
  EXPECT_EQ(numeral.Text, u"");
  EXPECT_EQ(sword.ToString(), u"剣+2");
}

}  // namespace
}  // namespace velmo::loom
