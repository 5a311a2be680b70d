/*
 * Computes animation values from a frame number, without keeping state between calls. The easing
 * forms turn the frame into a share of the way, bend it with `Ease` and hold the result between
 * the two ends. The Bezier forms weigh three points by a parameter where 4096 is the whole way,
 * and `Lerp` adds up steps that shrink evenly.
 */
#include "framework/util/math/graph.h"

#include <algorithm>

#include "framework/util/math/fast_math.h"
#include "framework/util/math/velmo_math.h"

namespace velmo::loom {
namespace {

/// The share of the way at p: a straight line with half a sine wave on top.
float Ease(float p, float edging) {
  constexpr float kHundredPi = 314.15927f;
  // `Sin` takes degrees, so p from 0 to 1 covers half a wave, 0 to 180. The bend is therefore 0 at
  // both ends; halfway with an edging of 100 the share is 0.5 + 0.318.
  const float sine = FastMath::Sin(p * VelmoMath::PI * 180 / VelmoMath::PI);
  return p + edging / kHundredPi * sine;
}

template <typename T>
T Between(T value, T v0, T v1) {
  // `std::clamp` needs its lower bound first, and a falling movement has v1 below v0.
  return v0 < v1 ? std::clamp(value, v0, v1) : std::clamp(value, v1, v0);
}

template <typename T>
T EaseInteger(T v0, T v1, T length, T frame, int32_t edging) {
  if (frame < 0) return v0;
  // Past these two checks `length` is above 0, so the division is sound.
  if (frame >= length) return v1;
  const float share =
      Ease(static_cast<float>(frame) / static_cast<float>(length), static_cast<float>(edging));
  const float value = static_cast<float>(v0) + share * static_cast<float>(v1 - v0);
  // The cast drops the fraction: from 0 to 100, frame 5 of 10 with an edging of 100 gives 81.
  return Between(static_cast<T>(value), v0, v1);
}

}  // namespace

int32_t Graph::Easing(int32_t v0, int32_t v1, int32_t length, int32_t frame, int32_t edging) {
  return EaseInteger(v0, v1, length, frame, edging);
}

int64_t Graph::Easing(int64_t v0, int64_t v1, int64_t length, int64_t frame, int32_t edging) {
  return EaseInteger(v0, v1, length, frame, edging);
}

float Graph::Easing(float v0, float v1, float length, float frame, float edging) {
  if (frame < 0) return v0;
  if (length <= frame) return v1;
  return Between(v0 + (v1 - v0) * Ease(frame / length, edging), v0, v1);
}

std::array<int32_t, 2> Graph::Bezier(int32_t x1, int32_t y1, int32_t x2, int32_t y2, int32_t x3,
                                     int32_t y3, int32_t t) {
  // The weights add up to 4096 * 4096 = 2^24, which is divided out at the end; 64 bits hold the
  // products. At t = 2048, the values 0, 100 and 0 give 50.
  const int64_t u = 4096 - t, at = t;
  const auto point = [&](int64_t from, int64_t pull, int64_t to) {
    return static_cast<int32_t>(((u * from + 2 * at * pull) * u + at * at * to) /
                                (int64_t{1} << 24));
  };
  return {point(x1, x2, x3), point(y1, y2, y3)};
}

std::array<float, 2> Graph::BezierF(float x1, float y1, float x2, float y2, float x3, float y3,
                                    int32_t t) {
  const auto u = static_cast<float>(4096 - t), at = static_cast<float>(t);
  const auto point = [&](float from, float pull, float to) {
    return (u * from * u + (pull + pull) * at * u + at * to * at) / (1 << 24);
  };
  return {point(x1, x2, x3), point(y1, y2, y3)};
}

int32_t Graph::Lerp(int32_t v1, int32_t v2, int32_t length, int32_t frame) {
  constexpr int64_t kFine = 100000000;
  // Capping at length - 1 leaves out the last and smallest step, so later frames stay where that
  // one left off.
  const int64_t stepCount = frame >= length ? length - 1 : frame;
  // Also catches a length of 0, which would make `total` 0 and the division below fail.
  if (stepCount < 1) return v1;
  const int64_t total = length * (length + 1) / 2;
  const int64_t step = (v2 * kFine - v1 * kFine) / total;
  // Sums length + (length - 1) + ... over `stepCount` terms. From 0 to 100 in 4 frames, `total` is
  // 10 and the frames 1 to 3 give 40, 70 and 90.
  const int64_t steps = stepCount * length - stepCount * (stepCount - 1) / 2;
  return static_cast<int32_t>((v1 * kFine + step * steps) / kFine);
}

}  // namespace velmo::loom
