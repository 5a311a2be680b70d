#pragma once

#include <array>
#include <cstdint>

namespace velmo::loom {

/// Curves for animations that count frames: a movement of `length` frames asks for the value at
/// `frame`.
class Graph {
 public:
  /// From v0 to v1 with a bend in percent: 0 is straight, above it starts fast and ends slowly,
  /// below it the other way. The value never leaves the two ends.
  static int32_t Easing(int32_t v0, int32_t v1, int32_t length, int32_t frame, int32_t edging);
  static int64_t Easing(int64_t v0, int64_t v1, int64_t length, int64_t frame, int32_t edging);
  static float Easing(float v0, float v1, float length, float frame, float edging);

  /// The quadratic curve from (x1, y1) to (x3, y3) pulled towards (x2, y2), at t / 4096.
  static std::array<int32_t, 2> Bezier(int32_t x1, int32_t y1, int32_t x2, int32_t y2, int32_t x3,
                                       int32_t y3, int32_t t);
  static std::array<float, 2> BezierF(float x1, float y1, float x2, float y2, float x3, float y3,
                                      int32_t t);

  /// Slows down evenly, and stops one step short of v2.
  static int32_t Lerp(int32_t v1, int32_t v2, int32_t length, int32_t frame);
};

}  // namespace velmo::loom
