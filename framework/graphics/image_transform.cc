/*
 * Turns a position, scale, rotation and offsets into a 2x3 matrix of whole numbers. The setters
 * just store their values, and GetTransform does the work when asked. It rewrites transform_ in
 * place, so an array reference handed out earlier changes with the next call, GetPoint included.
 */
#include "framework/graphics/image_transform.h"

#include "framework/util/math/fast_math.h"

namespace velmo::loom {
namespace {

constexpr int kOne = 4096;

int ToFixed(float value) {
  // Cuts toward zero; 1.5 becomes 6144. The value must stay below 524288 in size, as 4096 times
  // that no longer fits an int.
  return static_cast<int>(value * kOne);
}

}  // namespace

void ImageTransform::Set(int x, int y, float scaleX, float scaleY, float rotate, int localX,
                         int localY, int imageTransX, int imageTransY, float imageScaleX,
                         float imageScaleY) {
  SetPosition(x, y);
  SetScale(scaleX, scaleY);
  SetRotate(rotate);
  SetLocalOffset(localX, localY);
  imageTransX_ = imageTransX;
  imageTransY_ = imageTransY;
  imageScaleX_ = imageScaleX;
  imageScaleY_ = imageScaleY;
}

void ImageTransform::SetPosition(int x, int y) {
  this->x = x;
  this->y = y;
}
void ImageTransform::SetScale(float sx, float sy) {
  scaleX = sx;
  scaleY = sy;
}
void ImageTransform::SetLocalOffset(int x, int y) {
  localX = x;
  localY = y;
}

const std::array<int, 6>& ImageTransform::GetTransform(bool translate) {
  const float sin = FastMath::Sin(rotate), cos = FastMath::Cos(rotate);
  if (!translate) {
    transform_[0] = ToFixed(cos * scaleX * imageScaleX_);
    transform_[1] = ToFixed(-sin * scaleY * imageScaleY_);
    transform_[3] = ToFixed(sin * scaleX * imageScaleX_);
    transform_[4] = ToFixed(cos * scaleY * imageScaleY_);
  }
  const auto fromX = static_cast<float>(imageTransX_ + localX);
  const auto fromY = static_cast<float>(imageTransY_ + localY);
  // The offsets are scaled and turned before x and y are added: x 10, offset 5, scaleX 2 and no
  // rotation give 20, stored as 81920. The image scale has no part in this.
  transform_[2] = ToFixed(cos * scaleX * fromX - sin * scaleY * fromY + static_cast<float>(x));
  transform_[5] = ToFixed(cos * scaleY * fromY + sin * scaleX * fromX + static_cast<float>(y));
  return transform_;
}

std::array<int, 2> ImageTransform::GetPoint() {
  GetTransform(true);
  // The division drops the fraction toward zero, so -0.5 gives 0.
  return {transform_[2] / kOne, transform_[5] / kOne};
}

std::array<int, 2> ImageTransform::GetPoint(int x, int y, float scaleX, float scaleY, float rotate,
                                            int localX, int localY) {
  ImageTransform transform;
  transform.Set(x, y, scaleX, scaleY, rotate, localX, localY);
  return transform.GetPoint();
}

}  // namespace velmo::loom
