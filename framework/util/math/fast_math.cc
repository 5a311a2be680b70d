/*
 * Wraps the standard trigonometry in degrees: angles going in are turned into radians, and angles
 * coming out pass through `Degrees`. The methods share no state and differ mainly in how they
 * treat input outside their range.
 */
#include "framework/util/math/fast_math.h"

#include <cmath>
#include <limits>

#include "javalib/exceptions.h"
#include "javalib/jmath.h"
#include "javalib/numbers.h"

namespace velmo::loom {
namespace {

float Degrees(double radians) {
  return static_cast<float>(JMath::ToDegrees(radians));
}

}  // namespace

float FastMath::Sin(float a) {
  return static_cast<float>(std::sin(JMath::ToRadians(a)));
}
float FastMath::Cos(float a) {
  return static_cast<float>(std::cos(JMath::ToRadians(a)));
}
float FastMath::Acos(float a) {
  return Degrees(std::acos(static_cast<double>(a)));
}
float FastMath::Atan(float a) {
  return Degrees(std::atan(static_cast<double>(a)));
}
float FastMath::Sqrt(float x) {
  return std::sqrt(x);
}

float FastMath::Tan(float a) {
  return std::isfinite(a) ? static_cast<float>(std::tan(JMath::ToRadians(a))) : 0;
}

float FastMath::Asin(float a) {
  // NaN fails both comparisons below, so it would slip through the range check if it weren't
  // caught first.
  if (std::isnan(a)) throw ArgumentException(u"");
  if (a < -1 || a > 1) {
    throw ArithmeticException(u"asin OutOfRange:" + JFloat::ToString(a) + u" / [-1, 1]");
  }
  return Degrees(std::asin(static_cast<double>(a)));
}

float FastMath::Atan2(float a, float b) {
  const float angle = Degrees(std::atan2(static_cast<double>(b), static_cast<double>(a)));
  // Turns the lower half by 180: (1, -1) gives -45 and becomes 135, the same as (-1, 1).
  return b < 0 ? angle + 180 : angle;
}

int32_t FastMath::FloatToInnerInt(float v) {
  constexpr float kLimit = 2147483648.0f;
  const float scaled = v * 4096;
  if (std::isnan(scaled)) return 0;
  if (scaled > kLimit || scaled < -kLimit) throw ArgumentException(u"");
  // 2^31 passes the check above but doesn't fit an int32_t, so it becomes the maximum. In range,
  // 1.5 gives 6144.
  return scaled == kLimit ? std::numeric_limits<int32_t>::max() : static_cast<int32_t>(scaled);
}

}  // namespace velmo::loom
