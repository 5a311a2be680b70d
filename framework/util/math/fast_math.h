#pragma once

#include <cstdint>

namespace velmo::loom {

/// Single-precision math with angles in degrees, and numbers in 20.12 fixed point (4096 is 1.0).
class FastMath {
 public:
  static float Sin(float a);
  static float Cos(float a);
  /// 0 for infinities and NaN.
  static float Tan(float a);
  /// Raises outside -1 to 1.
  static float Asin(float a);
  static float Acos(float a);
  static float Atan(float a);
  /// The direction of the point (a, b), where opposite directions count as one: 0 to 180.
  static float Atan2(float a, float b);
  static float Sqrt(float x);

  static constexpr float Abs(float a) { return a < 0 ? -a : a; }
  static constexpr float Add(float x, float y) { return x + y; }
  static constexpr float Sub(float x, float y) { return x - y; }
  static constexpr float Mul(float x, float y) { return x * y; }
  static constexpr float Div(float x, float y) { return x / y; }

  /// Raises when the number is too large for the format.
  static int32_t FloatToInnerInt(float v);
  static constexpr float InnerIntToFloat(int32_t v) { return static_cast<float>(v) / 4096; }
};

}  // namespace velmo::loom
