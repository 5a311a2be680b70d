/*
 * Checks the heights and text widths that a font reports, with letters half as wide as the font is
 * high. The scale, the language, the localize setting and the text layout are set apart from the
 * single font object, so tests that change the scale or push a setting undo it before they end.
 */
#include "framework/graphics/text/font.h"

#include "tests/framework/graphics/text/text_test.h"

namespace velmo::loom {
namespace {

using FontTest = TextTest;

TEST_F(FontTest, SmallNumbersNameThePresetSizes) {
  struct Case {
    int size;
    bool preset;
    int height;
  };
  Font font;
  // As presets, 0, 1 and 2 stand for 12, 24 and 30, while 18 is taken as it is. Without the preset
  // flag even 1 is a plain height.
  for (const auto& [size, preset, height] : std::vector<Case>{
           {0, true, 12}, {1, true, 24}, {2, true, 30}, {18, true, 18}, {1, false, 1}}) {
    font.SetSize(size, preset);
    EXPECT_EQ(font.GetHeight(), height) << size;
  }
}

TEST_F(FontTest, FollowTheScaleOfTheLanguage) {
  Font::SetScale(50);
  Font font;
  EXPECT_EQ(font.GetHeight(), 6);
  EXPECT_EQ(font.StringWidth2(TextFormat(), u"aa"), 6);
  font.SetHeight(12);
  EXPECT_EQ(font.StringWidth2(TextFormat(), u"aa"), 12);
  // The scale is static and would carry over into later tests if it were not put back.
  Font::SetScale(100);
  font.SetSize(Font::SIZE_MEDIUM, true);
  font.UpdateFontScale();
  EXPECT_EQ(font.GetHeight(), 24);
}

TEST_F(FontTest, SpacesAreMeasuredAsFullStops) {
  // Three half-width letters of 6 make 18; the space of the font itself is narrower.
  EXPECT_EQ(Font().StringWidth(u"a a"), 18);
}

TEST_F(FontTest, ATextOfSeveralLinesIsAsWideAsItsWidest) {
  EXPECT_EQ(Font().StringWidth(u"aa\naaa\r\na"), 18);
}

TEST_F(FontTest, TheLanguageBringsItsTypeface) {
  const auto japanese = Font::GetFont();
  Config::LANGUAGE = Language::ENGLISH;
  EXPECT_NE(Font::GetFont(), japanese);
  Config::LANGUAGE = Language::JAPANESE;
  EXPECT_EQ(Font::GetFont(), japanese);
}

TEST_F(FontTest, OtherLanguagesThanJapaneseAreSetSmallerWhereThatIsAskedFor) {
  const Font font;
  const std::u16string text(10, u'a');
  Font::PushLocalizeSetting(true);
  EXPECT_EQ(font.StringWidth(text), 60);
  Config::LANGUAGE = Language::ENGLISH;
  // Ten letters now take 5 pixels each, the width at a height of 10 instead of 12.
  EXPECT_EQ(font.StringWidth(text), 50);
  EXPECT_EQ(font.StringWidth(TextFormat(u"12"), text), 60) << "a format knows its size";
  {
    const Font::LocalizeLock lock;
    EXPECT_EQ(font.StringWidth(text), 60);
  }
  Font::PopLocalizeSetting();
  EXPECT_EQ(font.StringWidth(text), 60);
}

TEST_F(FontTest, MarkupIsMeasuredWithoutItsTagsWhileTheLayoutReadsThem) {
  const std::u16string_view text = u"<co=ff0000>aa</co>a";
  // With its tags the text has 19 characters, without them 3, hence the 18 below.
  EXPECT_EQ(Font().StringWidth(text), 19 * 6);
  EXPECT_EQ(Font().StringWidth2(TextFormat(), text), 18);
  Graphics::PushAutoTextLayout(true);
  EXPECT_EQ(Font().StringWidth(text), 18);
  Graphics::PopAutoTextLayout();
}

}  // namespace
}  // namespace velmo::loom
