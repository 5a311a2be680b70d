#pragma once

namespace game {

/// A place on the battle's stage. A greater z is further from the viewer.
struct Spot {
  static Spot At(float x, float y, float z) {
    return {static_cast<int>(x), static_cast<int>(y), static_cast<int>(z)};
  }
  Spot operator+(Spot step) const { return {x + step.x, y + step.y, z + step.z}; }
  bool operator==(const Spot&) const = default;

  int x = 0, y = 0, z = 0;
};

/// The bend of the battle's moves and gauges, for `Graph::Easing`: quick at first, gentle at last.
inline constexpr int kBattleEdging = 80;

}  // namespace game
