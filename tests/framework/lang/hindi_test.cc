#include <gtest/gtest.h>

#include "framework/lang/language.h"
#include "framework/lang/language_state.h"

namespace velmo::loom {
namespace {

class HindiTest : public testing::Test {
 protected:
  void SetUp() override { Speak(u"hi"); }
  void TearDown() override {
    LanguageState::Update([](LanguageState& state) { state = {}; });
  }

  static void Speak(const std::u16string& code) {
    LanguageState::Update([&](LanguageState& state) { state.langPackCode_ = code; });
  }
  static std::u16string Convert(std::u16string text) {
    return Language::UnicodeToChanakya(SharedText(std::move(text)));
  }
};

TEST_F(HindiTest, WritesSignsWhereTheFontHasThem) {
  const std::pair<const char16_t*, const char16_t*> cases[] = {
      {u"\u0915\u093F", u"\u00E7\u00B7\u00A4"},              // the vowel I before its consonant
      {u"\u0915\u094D\u0937\u093F", u"\u00E7\u00FF\u00E6"},  // and before a whole cluster
      {u"\u0905\u0930\u094D\u0915", u"\u00A5\u00B7\u00A4\u00FC"},  // the repha behind its cluster
      {u"\u0905\u0930\u094D\u0915^", u"\u00A5\u00B7\u00A4\u00FC^"},
      {u"\u0905\u0930\u094D\u0915\\", u"\u00A5\u00B7\u00A4\u00FC\\"},
      {u"\u0930\u094D\u0915", u"\u00DA\u0115\u00F7\u00B7\u00A4"},  // but not at the very start
      {u"\u093F\u0915", u"\u00E7\u00B7\u00A4"},                    // a sign without its consonant
      {u"\u094D\u0915\u093F", u"\u00F7\u00E7\u00B7\u00A4"},
      {u"abc 1", u"abc 1"},
  };
  for (const auto& [text, glyphs] : cases) EXPECT_EQ(Convert(text), glyphs);
}

TEST_F(HindiTest, LeavesOtherLanguagesAndConvertedTextsAlone) {
  const SharedText ka(u"\u0915");
  Speak(u"hi-IN");
  EXPECT_EQ(Language::UnicodeToChanakya(ka), ka.str());
  Speak(u"hi");
  Language::SetUnicodeToChanakyaEnable(false);
  EXPECT_EQ(Language::UnicodeToChanakya(ka), ka.str());
  Language::SetUnicodeToChanakyaEnable(true);
  EXPECT_EQ(Language::UnicodeToChanakya(ka), u"\u00B7\u00A4");
}

}  // namespace
}  // namespace velmo::loom
