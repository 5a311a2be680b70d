/*
 * Draws strings and checks where their letters land, as boxes "x,y width*height" with a colour
 * where it is not the usual one. At size 12 a half-width letter advances by 6 and shows 5*11, a
 * full-width one advances by 12 and shows 11*11. Strings drawn in GL mode or into an image are
 * held back and appear later, so those tests check both moments. Outlines and shadows are compared
 * pixel by pixel instead.
 */
#include "framework/resources/image/image_tasks.h"
#include "tests/framework/graphics/text/text_test.h"

namespace velmo::loom {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

class StringsTest : public TextTest {};

TEST_F(StringsTest, StandAtTheirAnchor) {
  struct Case {
    int anchor;
    std::string half, full;
  };
  // The text is 6 + 12 = 18 wide and 12 high. Centred on 20,16 it starts at 20 - 9 = 11 and 16 - 6
  // = 10; from the right and the bottom it starts at 2,4.
  const std::vector<Case> cases{
      {Graphics::ANCHOR_LEFT | Graphics::ANCHOR_TOP, "20,16 5*11", "26,16 11*11"},
      {Graphics::ANCHOR_CENTER | Graphics::ANCHOR_MIDDLE, "11,10 5*11", "17,10 11*11"},
      {Graphics::ANCHOR_RIGHT | Graphics::ANCHOR_BOTTOM, "2,4 5*11", "8,4 11*11"}};
  for (const auto& [anchor, half, full] : cases) {
    Clear();
    screen_->SetColor(Graphics::WHITE);
    screen_->DrawString(u"a漢", 20, 16, anchor);
    EXPECT_THAT(Letters(), ElementsAre(half, full));
  }
}

TEST_F(StringsTest, TakeTheSizeOfThePushedFontAndTheScaleOfTheContext) {
  screen_->PushFont(Font::SIZE_MEDIUM);
  screen_->DrawString(u"a", 0, 0);
  screen_->PopFont();
  screen_->Scale(200);
  screen_->DrawString(u"a", 10, 0);
  // The scale is now 2 across and 1 down. The place still follows both, so 17 becomes 34, but the
  // letter keeps its shape at the size for 1.
  screen_->PushMatrix(Matrix::Scale(1, 0.5f));
  screen_->DrawString(u"a", 17, 0);
  screen_->PopMatrix();
  EXPECT_THAT(Letters(), ElementsAre("0,0 10*22", "20,0 10*22", "34,0 5*11"));
}

TEST_F(StringsTest, AreClippedWhereverTheyAreDrawn) {
  screen_->SetClip(3, 4, 10, 5);
  screen_->DrawString(u"aa", 0, 0);
  // The clip spans 3 to 13 across and 4 to 9 down, so the first letter keeps columns 3 and 4 and
  // the second all five of its own.
  EXPECT_THAT(Letters(), ElementsAre("3,4 2*5", "6,4 5*5"));
}

TEST_F(StringsTest, WaitForTheEndOfGLModeWithTheirClip) {
  screen_->BeginGLRender(true);
  screen_->SetClip(0, 0, 3, 12);
  screen_->DrawString(u"a", 0, 0, 17, Graphics::RED);
  screen_->ClearClip();
  screen_->DrawString(u"a", 12, 0);
  screen_->FillRect(0, 0, 40, 11, Graphics::BLUE);
  EXPECT_THAT(Letters(), IsEmpty());
  screen_->EndGLRender(false);
  // The fill came last but lies under the letters, as they wait for the end of the mode. The red
  // one keeps the clip of 3 columns it was drawn with, although that was cleared since.
  EXPECT_THAT(Letters(), ElementsAre("0,0 3*11 r", "3,0 9*11 b", "12,0 5*11", "17,0 23*11 b"));
}

TEST_F(StringsTest, DrawnIntoAnImageWaitForIt) {
  const auto image = Image::CreateImage(30, 20, Image::Format::ARGB32, Image::Filter::Point);
  Graphics g(image);
  g.SetColor(Graphics::WHITE);
  g.SetOrigin(5, 5);
  g.DrawString(u"a", 3, 2);
  g.PushMatrix(Matrix::Translate(10, 0));
  g.DrawString(u"a", 3, 2);
  ASSERT_TRUE(image->Tasks());
  const auto tasks = image->Tasks()->texts.Current();
  // Stops the test here if the number is wrong, before the two tasks are read by index.
  ASSERT_EQ(tasks.size(), 2);
  EXPECT_EQ(tasks[0].X, 3) << "whoever draws the image adds the origin";
  EXPECT_EQ(tasks[0].Y, 2);
  EXPECT_EQ(tasks[1].X, 13) << "where the matrix puts it";
  screen_->DrawImage(image, 1, 1);
  EXPECT_THAT(Letters(), ElementsAre("4,3 5*11", "14,3 5*11"));
}

TEST_F(StringsTest, ShowTheirTagsUnlessTheLayoutReadsThem) {
  screen_->DrawString(u"<a>", 0, 0);
  EXPECT_EQ(Letters().size(), 3);
  Clear();
  Graphics::PushAutoTextLayout(true);
  screen_->SetColor(Graphics::WHITE);
  screen_->DrawString(u"<co=ff0000>a</co>a", 0, 0);
  EXPECT_THAT(Letters(), ElementsAre("0,0 5*11 r", "6,0 5*11"));
  // A colour tag holds for its own letters and leaves the colour of the context as it was.
  EXPECT_EQ(screen_->GetColor(), Graphics::WHITE);
}

TEST_F(StringsTest, MoveByTheirFormatOutsideJapanese) {
  const TextFormat format(u"24,*2,+1,17");
  screen_->DrawString(format, u"a", 5, 0, Graphics::ANCHOR_LEFT);
  EXPECT_THAT(Letters(), ElementsAre("5,0 5*11"));
  Config::LANGUAGE = Language::ENGLISH;
  Clear();
  screen_->SetColor(Graphics::WHITE);
  screen_->DrawString(format, u"a", 5, 0, Graphics::ANCHOR_RIGHT | Graphics::ANCHOR_BOTTOM);
  // Size 24 gives the box of 10*22, x is 5 * 2 = 10 and y is 0 + 1 = 1. The last value replaces
  // the anchor passed in, so the letter starts at that point. In Japanese none of this applies.
  EXPECT_THAT(Letters(), ElementsAre("10,1 10*22"));
}

TEST_F(StringsTest, AreSmallerOnTheirLineInLanguagesThatNeedRoom) {
  Config::LANGUAGE = Language::ENGLISH;
  Config::LOCALIZE_FONT_SCALE = true;
  screen_->PushFont(29);
  screen_->DrawString(u"a", 0, 0.5f);
  // A box of 10*22 belongs to size 24. The 5 pixels missing from 29 are split above and below,
  // which puts the top at 0.5 + 2.5 = 3.
  EXPECT_THAT(Letters(), ElementsAre("0,3 10*22"));
}

TEST_F(StringsTest, OutlinesAndShadowsLieBehindThem) {
  Resize(20, 14);
  screen_->SetColor(Graphics::WHITE);
  screen_->DrawStringBold(u"a", 1, 1, Graphics::RED);
  screen_->DrawStringShadow(u"a", 10, 1, Graphics::RED);
  // The outline goes one pixel around the letter on all sides, the shadow only one column to the
  // right and one row below.
  ExpectPicture(R"(
rrrrrrr.............
r#####r...#####r....
r#####r...#####r....
r#####r...#####r....
r#####r...#####r....
r#####r...#####r....
r#####r...#####r....
r#####r...#####r....
r#####r...#####r....
r#####r...#####r....
r#####r...#####r....
r#####r...#####r....
rrrrrrr...rrrrrr....
....................
)");
}

TEST_F(StringsTest, TaggedOnesHaveAnOutlineOfOneColour) {
  Resize(20, 14);
  Graphics::PushAutoTextLayout(true);
  screen_->SetColor(Graphics::WHITE);
  screen_->DrawStringBold(u"<co=00ff00>a</co>", 1, 1, Graphics::RED);
  // The pixel 0, 0 belongs to the outline and stays red in spite of the tag, which colours just
  // the letter from 1, 1 on.
  EXPECT_EQ(ReadScreen().At(0, 0), (host::Rgba{255, 0, 0, 255}));
  EXPECT_EQ(ReadScreen().At(1, 1), (host::Rgba{0, 255, 0, 255}));
}

TEST_F(StringsTest, ShrinkToABox) {
  const int middle = Graphics::ANCHOR_LEFT | Graphics::ANCHOR_MIDDLE;
  EXPECT_EQ(screen_->DrawText(u"漢", 40, 12, -20, middle), 12);
  // The box runs from 40 - 20 = 20, and the middle anchor lifts the text by half its height, from
  // 12 to 6.
  EXPECT_THAT(Letters(), ElementsAre("20,6 11*11")) << "a negative width ends at the point";
  EXPECT_EQ(screen_->DrawText(u"漢漢", 0, 12, 12, middle), 12);
  EXPECT_EQ(screen_->TextWidth(u"漢漢", 30), 24);
  // Two full-width letters need 24 pixels at size 12, so size 10 fits them into 20. At the least
  // size of 4 they still take 8.
  EXPECT_EQ(screen_->TextWidth(u"漢漢", 20), 20);
  EXPECT_EQ(screen_->TextWidth(u"漢漢", 1), 8) << "no text is set smaller than 4";
}

}  // namespace
}  // namespace velmo::loom
