/*
 * Checks how ImageTransform combines scale, rotation and position, for a point and for a matrix.
 */
#include "framework/graphics/image_transform.h"

#include <gmock/gmock.h>

namespace velmo::loom {
namespace {

using testing::ElementsAre;

TEST(ImageTransformTest, TheOffsetIsTurnedAndScaledBeforeItIsMoved) {
  EXPECT_THAT(ImageTransform::GetPoint(100, 50, 1, 1, 90, 10, 0), ElementsAre(100, 60));
  EXPECT_THAT(ImageTransform::GetPoint(100, 50, 2, 2, 0, 10, 1), ElementsAre(120, 52));
}

TEST(ImageTransformTest, MovingAloneKeepsTheLinearPart) {
  ImageTransform transform;
  transform.SetScale(2, 3);
  transform.GetTransform();
  transform.SetScale(5);
  transform.SetPosition(1, 2);
  // In units of 4096: the scales 2 and 3 of the earlier GetTransform stay, the later 5 is passed
  // over, and the new position (1, 2) is taken.
  EXPECT_THAT(transform.GetTransform(true), ElementsAre(8192, 0, 4096, 0, 12288, 8192));
}

}  // namespace
}  // namespace velmo::loom
