#pragma once

#include <cstdint>
#include <string>

namespace velmo::loom::inline util {

/// Numbers taken apart at the decimal point.
class Extensions {
 public:
  /// What stands behind the point, with the number's sign.
  static float GetDecimals(float v) { return v - static_cast<float>(static_cast<int64_t>(v)); }
  static double GetDecimals(double v) { return v - static_cast<double>(static_cast<int64_t>(v)); }

  /// At least `figures` places before the point, filled with spaces; the rest is cut off after
  /// `decimals` places, not rounded.
  static std::u16string ToString(double v, int figures, int decimals);
};

}  // namespace velmo::loom::inline util
