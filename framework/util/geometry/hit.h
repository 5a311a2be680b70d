#pragma once

#include <cmath>
#include <limits>

#include "framework/util/geometry/point.h"

namespace velmo::loom {

/// What a hit test found: where it met, and how far along the tested segment (0 to 1; 1 where the
/// test tells none). A default one is a miss.
class Hit {
 public:
  constexpr Hit() = default;
  constexpr Hit(bool isHit) : DeltaTime(isHit ? 1 : kNan) {}  // NOLINT: a test without a place
  constexpr Hit(const PointF& cross, float deltaTime) : CrossPoint(cross), DeltaTime(deltaTime) {}

  bool IsHit() const { return !std::isnan(DeltaTime); }
  explicit operator bool() const { return IsHit(); }

  static constexpr float kNan = std::numeric_limits<float>::quiet_NaN();
  PointF CrossPoint{kNan, kNan, kNan};
  float DeltaTime = kNan;
};

}  // namespace velmo::loom
