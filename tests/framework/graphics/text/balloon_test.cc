/*
 * Draws speech balloons at a point and checks the boxes they leave, written as "x,y width*height
 * colour". The fixture builds a frame from one red image, and Make sets up a balloon with that
 * frame, no shadow and no tail, so that the expected boxes stay simple. The tests then vary the
 * text, the frame, the width, the masks and the target.
 */
#include "framework/graphics/text/balloon.h"

#include "framework/resources/image/image_tasks.h"
#include "framework/resources/resource_manager.h"
#include "framework/resources/seb/seb.h"
#include "tests/framework/graphics/text/text_test.h"
#include "tests/framework/resources/contents.h"

namespace velmo::loom {
namespace {

using testing::ElementsAre;
using testing::IsEmpty;

/// Every part of the frame is a red square of 4 pixels. Texts are 8 high, their letters 4 wide.
class BalloonTest : public TextTest {
 protected:
  void SetUp() override {
    TextTest::SetUp();
    archive_.img = {MakeImage("rrrr\nrrrr\nrrrr\nrrrr\n")};
    frame_ = std::make_shared<Seb>(MakeSeb(10, 0, 0, 0, 4, 4));
    frame_->SetResource(&archive_);
  }

  Balloon Make(std::u16string_view text) {
    Balloon balloon(text, Graphics::WHITE);
    balloon.Seb = frame_;
    balloon.FontSize = 8;
    balloon.SetShadow(false, 0);
    balloon.SetTail(false);
    return balloon;
  }

  // Declared before frame_, so it is destroyed after it; the frame was given its address.
  ResourceManager archive_;
  std::shared_ptr<Seb> frame_;
};

TEST_F(BalloonTest, StandsAboveItsPoint) {
  Make(u"").Draw(*screen_, 20, 20);
  EXPECT_THAT(Letters(), ElementsAre("15,10 8*8 r"));
  Clear();
  Make(u"    ").Draw(*screen_, 20, 20);  // 16 wide as it is measured
  // The box grows from 8 to 20, and half of those 12 pixels go to the left: 15 - 6 = 9.
  EXPECT_THAT(Letters(), ElementsAre("9,10 20*8 r"))
      << "12 pixels more: the text reaches into the corners";
}

TEST_F(BalloonTest, ShowsItsTextWithoutAFrameToo) {
  Balloon balloon = Make(u"aaa");
  balloon.Seb = std::make_shared<Seb>();
  balloon.FontSize = 12;
  balloon.Draw(*screen_, 20, 25);
  EXPECT_EQ(Letters().size(), 3);
}

TEST_F(BalloonTest, ShrinksItsFontToFive) {
  // Ten letters cannot fit a width of 1, so the font shrinks until it stops at 5, where each
  // letter takes 2.5 pixels.
  Balloon balloon = Make(u"aaaaaaaaaa");
  balloon.WidthMax = 1;
  balloon.Draw(*screen_, 20, 20);
  EXPECT_THAT(Letters().front(), testing::StartsWith("4,10 "));  // 25 pixels of text
}

TEST_F(BalloonTest, GivesWayToMasksOrHides) {
  struct Case {
    Rect mask;
    std::vector<std::string> visible;
  };
  // Unmasked, the balloon covers 15 to 23 across and 10 to 18 down. A mask from 20 on leaves 5
  // columns, and one down to 14 leaves 4 rows. The small one lies inside and leaves nothing, while
  // the last does not touch it.
  for (const auto& [mask, visible] : std::vector<Case>{{{20, 0, 20, 40}, {"15,10 5*8 r"}},
                                                       {{0, 0, 40, 14}, {"15,14 8*4 r"}},
                                                       {{17, 12, 2, 2}, {}},
                                                       {{30, 0, 5, 5}, {"15,10 8*8 r"}}}) {
    Clear();
    Balloon balloon = Make(u"");
    balloon.AddMask(mask.X, mask.Y, mask.Width, mask.Height);
    balloon.Draw(*screen_, 20, 20);
    EXPECT_EQ(Letters(), visible);
  }
}

TEST_F(BalloonTest, DrawnIntoAnImageWaitsForItAndItsClip) {
  const auto image = Image::CreateImage(40, 30, Image::Format::ARGB32, Image::Filter::Point);
  Graphics g(image);
  g.SetImageClip(0, 0, 20, 30);
  Balloon balloon = Make(u"");
  balloon.Draw(g, 20, 20);
  EXPECT_EQ(balloon.Frame, 1);
  EXPECT_THAT(Letters(), IsEmpty());
  // The clip of the image ends at 20, which leaves 5 of the 8 columns; drawing at 3, 2 then moves
  // 15,10 to 18,12.
  screen_->DrawImage(image, 3, 2);
  EXPECT_THAT(Letters(), ElementsAre("18,12 5*8 r")) << "the clip moves with the image";
}

}  // namespace
}  // namespace velmo::loom
