/*
 * Checks how a text with tags becomes placed and coloured letters. Most tests go through Draw,
 * which gives the layout its box and text, shows the text whole, paints it on a cleared screen and
 * returns the rectangles that Letters finds in the pixels. Anchor, line space and format stay in
 * the layout between calls, so later steps of a test build on earlier ones.
 */
#include "framework/graphics/text/text_layout.h"

#include "framework/resources/resource_manager.h"
#include "framework/resources/seb/seb.h"
#include "tests/framework/graphics/text/text_test.h"
#include "tests/framework/resources/contents.h"

namespace velmo::loom {
namespace {

using testing::ElementsAre;

/// Half-width letters are 6 wide and 12 high.
class TextLayoutTest : public TextTest {
 protected:
  void SetUp() override {
    TextTest::SetUp();
    // Three lines of 12 need 36 rows, more than the 32 that the base class sets, so this has to
    // come after it.
    Resize(80, 60);
  }

  /// The letters of a text in a box at the corner of the screen.
  std::vector<std::string> Draw(std::u16string_view text, float width = -1, float height = -1) {
    layout_.SetColor(Graphics::WHITE);
    layout_.SetSize(width, height);
    layout_.SetText(text);
    // A new text begins with no letter shown, so without this the screen would stay black.
    layout_.Flush();
    Clear();
    layout_.Draw(*screen_, 0, 0);
    return Letters();
  }

  TextLayout layout_;
};

TEST_F(TextLayoutTest, TagsGiveTheFollowingLettersTheirLooks) {
  // A letter fills 5*11 of its 6*12 cell, and the gap keeps neighbours apart when they are cut
  // out. One closing tag leads back to white, not to the red before the green.
  EXPECT_THAT(Draw(u"a<co=FF0000>a<co=0,255,0>a</co>a"),
              ElementsAre("0,0 5*11", "6,0 5*11 r", "12,0 5*11 g", "18,0 5*11"));
  // The high letter is second in the text but first in the list, which goes by rows. The small
  // ones stand at (24 - 12) / 2 = 6.
  EXPECT_THAT(Draw(u"a<si=24>a</si>a"), ElementsAre("6,0 10*22", "0,6 5*11", "18,6 5*11"))
      << "the line is as high as its highest letter, and the others stand in its middle";
  EXPECT_THAT(Draw(u"a<br>a\na"), ElementsAre("0,0 5*11", "0,12 5*11", "0,24 5*11"));
}

TEST_F(TextLayoutTest, WhatIsNoTagIsText) {
  EXPECT_EQ(Draw(u"a<b>").size(), 4);
  EXPECT_EQ(Draw(u"a<b").size(), 3);
  Draw(u"<aaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaa>");
  EXPECT_EQ(layout_.GetTextWidth(), 33 * 6) << "a tag that is too long loses its beginning";
  Draw(u"<aaaaaaaaaaaaaaaaaaaaaaaaaaaaaaaa<br>");
  EXPECT_EQ(layout_.GetTextWidth(), 33 * 6) << "a line break ends no tag";
  // Words, negative numbers and numbers too big for 32 bits must not throw; what they draw is left
  // open.
  EXPECT_NO_THROW(
      Draw(u"<si=x>a<si=-1>a<si=999999999999>a<st=9>a<co=1,x,2>a<btn=x><btn=-9,99><pic=x,y>"));
}

TEST_F(TextLayoutTest, LinesEndAtTheEdgeOfTheBox) {
  EXPECT_THAT(Draw(u"aaa", 12), ElementsAre("0,0 5*11", "6,0 5*11", "0,12 5*11"));
  EXPECT_THAT(Draw(u"aaa", 18).size(), 3) << "exactly as wide";
  // The full stop is the third sign of 12 in a box of 24, so it begins the second line.
  EXPECT_THAT(Draw(u"漢漢。漢", 24),
              ElementsAre("0,0 11*11", "12,0 11*11", "0,12 11*11", "12,12 11*11"));
  // With this on, a full stop may stand past the edge, at 24, and the letter after it begins the
  // new line.
  layout_.SetTextFormat(true);
  EXPECT_THAT(Draw(u"漢漢。漢", 24),
              ElementsAre("0,0 11*11", "12,0 11*11", "24,0 11*11", "0,12 11*11"));
}

TEST_F(TextLayoutTest, LanguagesWithWordsKeepThemWhole) {
  Config::LANGUAGE = Language::ENGLISH;
  // The second word is partly red, yet stays one word: with it the line would be 30 wide, so both
  // its letters move down.
  EXPECT_THAT(Draw(u"aa a<co=ff0000>a</co>", 24),
              ElementsAre("0,0 5*11", "6,0 5*11", "0,12 5*11", "6,12 5*11 r"));
  EXPECT_THAT(Draw(u"aa aaaaa", 24).size(), 7);
  // The five letters need 30 of 24, so they take two lines of their own below the first: 3 * 12.
  EXPECT_EQ(layout_.GetHeight(), 36) << "a word longer than a line is cut";
}

TEST_F(TextLayoutTest, StandsInItsBoxAsItsAnchorSays) {
  layout_.SetAnchor(Graphics::ANCHOR_CENTER | Graphics::ANCHOR_MIDDLE);
  // Two lines are 24 high, so they begin at (48 - 24) / 2 = 12; each line is centred by its own
  // width, (40 - 12) / 2 = 14 and (40 - 6) / 2 = 17.
  EXPECT_THAT(Draw(u"aa\na", 40, 48), ElementsAre("14,12 5*11", "20,12 5*11", "17,24 5*11"));
  // Both spellings of the tag overrule the anchor: 40 - 6 = 34 and 48 - 12 = 36.
  for (const std::u16string_view text : {u"<po=rb>a", u"<po=r,b>a"}) {
    EXPECT_THAT(Draw(text, 40, 48), ElementsAre("34,36 5*11"));
  }
  layout_.SetAnchor(Graphics::ANCHOR_MIDDLE);
  EXPECT_THAT(Draw(u"a\na\na", 40, 20), ElementsAre("0,0 5*11", "0,12 5*8"))
      << "too high a text begins at the top and ends with the box";
}

TEST_F(TextLayoutTest, ShrinksToItsBox) {
  layout_ = TextLayout(true, true);
  // At size 12 four letters fit a line and two lines need 24 of 20; at size 10 they need just 20.
  Draw(u"aaaaaa", 24, 20);
  EXPECT_EQ(layout_.GetRenderingFontSize(), 10);
  EXPECT_EQ(layout_.GetRenderingRequestFontSize(), 12);
  EXPECT_THAT(Draw(u"aaa", 24, 20), ElementsAre("0,0 5*11", "6,0 5*11", "12,0 5*11"))
      << "the next text begins with the whole size";
  // No size makes this fit, so the search has to stop at 1.
  Draw(std::u16string(100, u'a'), 2, 2);
  EXPECT_EQ(layout_.GetRenderingFontSize(), 1);
}

TEST_F(TextLayoutTest, PageBreaksGoOnAtTheTopOfTheNextPage) {
  layout_.SetLineSpace(2);
  layout_.SetSize(80, 40);
  layout_.SetText(u"a<ff>a");
  // A page of 40 holds three lines, 12 + 14 + 14, so the second page begins at 3 * 14.
  EXPECT_EQ(layout_.GetHeight(), 3 * 14 + 12);
  layout_.SetSize(80, 1);
  layout_.SetText(u"a<FF>a<ff>");
  EXPECT_GT(layout_.GetHeight(), 0) << "every page has a line";
}

TEST_F(TextLayoutTest, PictographsStandInTheLine) {
  ResourceManager archive;
  archive.img = {MakeImage("rrrr\nrrrr\nrrrr\nrrrr\n")};
  const auto seb = std::make_shared<Seb>(MakeSeb(2, 0, 0, 0, 4, 4));
  seb->SetResource(&archive);
  TextLayout::AddPictograph(u"icon", seb, 0, 1, 1, 2, 3, 100, false);
  // The icon has gaps of 1 before, 2 above and 3 behind it, so it takes 1 + 4 + 3 = 8 and the next
  // letter stands at 14.
  EXPECT_THAT(Draw(u"a<pic=icon>a"), ElementsAre("0,0 5*11", "14,0 5*11", "7,2 4*4 r"));
  // The tag sets the gaps before and above to 0; the one behind stays and doubles with the size: 8
  // + 6 = 14.
  EXPECT_THAT(Draw(u"<si=24><pic=icon,99,,0,0>a"), ElementsAre("0,0 8*8 r", "14,0 10*22"))
      << "a frame past the end is the last one; it grows with the letters";
  Draw(u"<pic=icon>a");
  Clear();
  TextLayout::SetPictographVisible(false);
  layout_.Draw(*screen_, 0, 0);
  EXPECT_THAT(Letters(), ElementsAre("8,0 5*11")) << "its place stays free";
  TextLayout::SetPictographVisible(true);
  // The pictographs are shared by all layouts, and this one leads to the local archive, so it has
  // to go before the test ends.
  TextLayout::ClearPictographs();
  EXPECT_THAT(Draw(u"<pic=icon>a"), ElementsAre("0,0 5*11"));
}

TEST_F(TextLayoutTest, MarksBelongToTheLetterBeforeThem) {
  // The combining mark gets no cell of its own, and the surrogate pair below counts as one letter,
  // even where a line holds just one.
  EXPECT_EQ(Draw(u"漢\u3099漢", 12).size(), 2);
  EXPECT_EQ(Draw(u"𠮷𠮷", 12).size(), 2);
}

}  // namespace
}  // namespace velmo::loom
