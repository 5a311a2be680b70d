#pragma once

#include <optional>
#include <string>

#include "game/util/framework.h"
#include "game/world/grid.h"

namespace game {

class BottomBand;
class MapChip;
struct GameScene;

/// The bar that names the cell under the cursor, and the banner of the area that it lies in. It
/// slides in and out with the cursor. Owned by the game screen.
class ChipBar {
 public:
  void Draw(Graphics& g, const GameScene& scene);

 private:
  /// How far below its place it stands in this paint; none while it is away.
  std::optional<int> Slide(bool shown);
  void DrawChipInfo(Graphics& g, const MapChip& chip, int offset);
  void DrawAddress(Graphics& g, const BottomBand& band, const MapChip& chip, int offset);

  static constexpr int kSlidePaints = 5;
  int openFrame_ = 0, closeFrame_ = kSlidePaints;
  Cell addressed_ = kNoCell;
  std::u16string address_;
};

}  // namespace game
