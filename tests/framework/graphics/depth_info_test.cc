/*
 * Checks the integer geometry of DepthInfo: a bounding rectangle that follows the mirroring of its
 * Seb, and lines built from the fields of a Sprite.
 */
#include "framework/graphics/depth_info.h"

#include <gmock/gmock.h>

#include "framework/resources/seb/seb.h"

namespace velmo::loom {
namespace {

using testing::ElementsAre;

TEST(DepthInfoTest, TheRectangleIsMirroredWithItsAnimation) {
  Seb seb;
  DepthInfo info(seb);
  info.SetBoundingRect(-3, 5, 20, 10);
  // Plain, the left edge is 100 - 3 = 97; mirrored about x = 100 it is 100 + 3 - 20 = 83.
  EXPECT_THAT(info.GetBoundingRect(100, 50), ElementsAre(97, 55, 20, 10));
  seb.Reverse(true, false);
  EXPECT_THAT(info.GetBoundingRect(100, 50), ElementsAre(83, 55, 20, 10));
  info.SetBoundingRect(1, 0, 5, 1);
  EXPECT_THAT(info.GetBoundingRect(0, 0),
              ElementsAre(-5, 0, 5, 1));  // odd widths lose half a pixel
}

TEST(DepthInfoTest, DirectionsBecomeLinesWithScaledHeights) {
  const Seb seb;
  DepthInfo info(seb);
  Sprite line;
  line[Sprite::SP_TRANS_X] = 10;
  line[Sprite::SP_TRANS_Y] = 20;
  info.CreateDepthLines(line, 2);
  EXPECT_THAT(info.depthLines, ElementsAre(0, 0, 0, 0));
  line[Sprite::SP_W] = 5;
  line[Sprite::SP_H] = -4;
  info.CreateDepthLines(line, 2);
  // Only heights are scaled: from 10, 20 * 2 = 40 to 10 + 5 = 15, (20 - 4) * 2 = 32.
  EXPECT_THAT(info.depthLines, ElementsAre(10, 40, 15, 32));
  line[Sprite::SP_U] = 1;
  info.CreateDepthLines(line, 1);
  EXPECT_THAT(info.depthLines, ElementsAre(10, 20, 11, 20, 10, 20, 15, 16));
}

}  // namespace
}  // namespace velmo::loom
