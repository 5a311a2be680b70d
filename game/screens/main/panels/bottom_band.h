#pragma once

#include <algorithm>

#include "game/screens/sub/paint.h"

namespace game {

/// While it lives, drawing counts from the corner of the lowest 240 rows of the screen, between the
/// columns of soft keys. The bars at the bottom are laid out in it.
class BottomBand {
 public:
  static constexpr int kBarY = 218, kTextY = 223;

  explicit BottomBand(Graphics& g);

  int Right() const { return width_; }
  // Half of what it is wider, or narrower, than 240.
  int Extra() const { return std::max((width_ - 240) / 2, 0); }
  int Shortfall() const { return std::max((240 - width_) / 2, 0); }

  void DrawBar(int offset = 0) const;
  /// White, and shrunk to the width.
  void Label(std::u16string_view text, int x, int y, int width, int anchor = paint::kLeft) const;

 private:
  Graphics& g_;
  int width_;
  paint::Origin origin_;
};

}  // namespace game
