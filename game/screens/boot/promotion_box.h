#pragma once

#include <string_view>

#include "game/screens/sub/paint.h"

namespace game {

/// A box over the boot scene that recommends another game, with one button that leads to its page
/// in the store and one that goes on. Owned by the boot screen.
class PromotionBox {
 public:
  enum Button : int { kDownload, kGoOn };

  /// False once the player wants to go on.
  bool Update();
  /// In the middle of the view.
  void Draw(Graphics& g) const;

  int focus_ = kGoOn;

 private:
  void DrawButton(Graphics& g, int button, std::u16string_view label) const;
};

/// From top to bottom in bands `step` high; what is left over continues the last band. Colours are
/// 0xRRGGBB.
void FillGradationRect(Graphics& g, const Rect& area, int startColor, int endColor, int step);

}  // namespace game
