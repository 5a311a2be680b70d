#pragma once

#include <array>

// This game doesn't use it.
namespace velmo::loom {

/// Where an image goes, as a transform in 20.12 fixed point.
class ImageTransform {
 public:
  int x = 0, y = 0;
  float scaleX = 1, scaleY = 1;
  float rotate = 0;            // degrees
  int localX = 0, localY = 0;  // moved before it is turned and scaled

  void Init() { *this = {}; }
  void Copy(const ImageTransform& from) { *this = from; }
  void Set(int x, int y, float scaleX, float scaleY, float rotate, int localX = 0, int localY = 0,
           int imageTransX = 0, int imageTransY = 0, float imageScaleX = 1, float imageScaleY = 1);
  void SetPosition(int x, int y);
  void SetScale(float scale) { SetScale(scale, scale); }
  void SetScale(float sx, float sy);
  void SetRotate(float angle) { rotate = angle; }
  void SetLocalOffset(int x, int y);

  /// a, b, tx, c, d, ty. With `translate` only tx and ty are new, the rest is of the last full
  /// call.
  const std::array<int, 6>& GetTransform(bool translate = false);
  /// Where the origin goes, in pixels.
  std::array<int, 2> GetPoint();
  static std::array<int, 2> GetPoint(int x, int y, float scaleX, float scaleY, float rotate,
                                     int localX, int localY);

 private:
  int imageTransX_ = 0, imageTransY_ = 0;
  float imageScaleX_ = 1, imageScaleY_ = 1;
  std::array<int, 6> transform_{};
};

}  // namespace velmo::loom
