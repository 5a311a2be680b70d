#pragma once

#include "host/base/geometry.h"

namespace velmo::loom {

/// A rectangle by its edges, in pixels. Nothing keeps the right edge right of the left one, so
/// width and height may be negative.
struct Rectangle {
  int left = 0, top = 0, right = 0, bottom = 0;

  int Width() const { return right - left; }
  int Height() const { return bottom - top; }
  host::Area ToRect() const {
    return {static_cast<float>(left), static_cast<float>(top), static_cast<float>(Width()),
            static_cast<float>(Height())};
  }
  bool operator==(const Rectangle&) const = default;
};

/// The same with fractions.
struct RectangleF {
  float left = 0, top = 0, right = 0, bottom = 0;

  RectangleF() = default;
  RectangleF(float left, float top, float right, float bottom)
      : left(left), top(top), right(right), bottom(bottom) {}
  explicit RectangleF(const Rectangle& other)
      : RectangleF(static_cast<float>(other.left), static_cast<float>(other.top),
                   static_cast<float>(other.right), static_cast<float>(other.bottom)) {}

  float Width() const { return right - left; }
  float Height() const { return bottom - top; }
  host::Area ToRect() const { return {left, top, Width(), Height()}; }
  bool operator==(const RectangleF&) const = default;
};

}  // namespace velmo::loom
