#include "framework/lang/hindi.h"

#include <gtest/gtest.h>

#include "framework/lang/language.h"
#include "framework/lang/language_state.h"

namespace velmo::loom {
namespace {

TEST(HindiTest, WritesSignsWhereTheFontHasThem) {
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
  for (const auto& [text, glyphs] : cases) EXPECT_EQ(ConvertToChanakya(text), glyphs);
}

TEST(HindiTest, KeepsTextsForAnInstalledFont) {
  LanguageState::Update([](LanguageState& state) { state.langPackCode_ = u"hi"; });
  EXPECT_EQ(Language::UnicodeToChanakya(SharedText(u"\u0915\u093F")), u"\u0915\u093F");
  LanguageState::Update([](LanguageState& state) { state = {}; });
}

}  // namespace
}  // namespace velmo::loom
