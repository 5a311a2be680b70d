#pragma once

#include <array>

#include "game/util/framework.h"

namespace game {

/// The veils of dusk and of night that lie over the maps. That of the night drifts from paint to
/// paint. Owned by the game screen, and lent to the strips of voyages and battles.
class Sky {
 public:
  /// Red, green and blue of what lies behind the maps now.
  static std::array<int, 3> GetBackColor();
  /// Over a picture that is going to be shown at `scale` percent. Nothing at the low quality.
  void Draw(Graphics& g, int scale);

 private:
  int drift_ = 0;
};

}  // namespace game
