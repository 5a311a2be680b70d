#pragma once

#include <cmath>
#include <cstdint>

namespace velmo::loom {

/// Where two numbers don't order (NaN), `Max` and `Min` answer their second argument.
class JMath {
 public:
  static constexpr double E = 2.718281828459045;
  static constexpr double PI = 3.141592653589793;

  /// The most negative integer has no positive twin and stays as it is.
  static constexpr int32_t Abs(int32_t a) { return a >= 0 ? a : -a; }
  static constexpr int64_t Abs(int64_t a) { return a >= 0 ? a : -a; }
  static constexpr float Abs(float a) { return a >= 0 ? a : -a; }
  static constexpr double Abs(double a) { return a >= 0 ? a : -a; }

  static constexpr int32_t Max(int32_t a, int32_t b) { return a >= b ? a : b; }
  static constexpr int64_t Max(int64_t a, int64_t b) { return a >= b ? a : b; }
  static constexpr float Max(float a, float b) { return a >= b ? a : b; }
  static constexpr double Max(double a, double b) { return a >= b ? a : b; }

  static constexpr int32_t Min(int32_t a, int32_t b) { return a <= b ? a : b; }
  static constexpr int64_t Min(int64_t a, int64_t b) { return a <= b ? a : b; }
  static constexpr float Min(float a, float b) { return a <= b ? a : b; }
  static constexpr double Min(double a, double b) { return a <= b ? a : b; }

  /// The lower limit wins when the two are crossed.
  static constexpr int32_t Clamp(int32_t val, int32_t min, int32_t max) {
    return Max(Min(val, max), min);
  }
  static constexpr int64_t Clamp(int64_t val, int64_t min, int64_t max) {
    return Max(Min(val, max), min);
  }
  static constexpr double Clamp(double val, double min, double max) {
    return Max(Min(val, max), min);
  }
  /// Unlike the others, this one keeps a value that is not a number.
  static constexpr float Clamp(float val, float min, float max) {
    const float capped = val > max ? max : val;
    return capped < min ? min : capped;
  }

  static double Ceil(double a) { return std::ceil(a); }
  static double Floor(double a) { return std::floor(a); }
  static double Sin(double a) { return std::sin(a); }
  static double Cos(double a) { return std::cos(a); }
  static double Tan(double a) { return std::tan(a); }
  static double Sqrt(double a) { return std::sqrt(a); }
  static constexpr double ToDegrees(double angrad) { return angrad * 180 / PI; }
  static constexpr double ToRadians(double angdeg) { return angdeg * PI / 180; }
};

}  // namespace velmo::loom
