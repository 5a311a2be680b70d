#include "framework/graphics/offscreen/offscreen.h"

#include "framework/input/canvas.h"
#include "tests/framework/graphics/picture_test.h"

namespace velmo::loom {
namespace {

class OffscreenTest : public PictureTest {
 protected:
  static void SetUpTestSuite() {
    PictureTest::SetUpTestSuite();
    Canvas::GetInstance();
  }
};

TEST_F(OffscreenTest, TellsApartAllDepthsThatTheCanvasTries) {
  EXPECT_EQ(Offscreen::DepthBits, 24);
}

TEST_F(OffscreenTest, DrawsOnceIntoAnImage) {
  const auto image = MakeImage("....\n....\n....\n");
  Offscreen::Render(image, [](Graphics& g, Offscreen& offscreen) {
    offscreen.Clear(Graphics::BLUE);
    g.FillRect(1, 0, 2, 2, Graphics::RED);
    return true;
  });
  Compare(Read(*image), Picture::FromText("brrb\nbrrb\nbbbb\n"));
}

}  // namespace
}  // namespace velmo::loom
