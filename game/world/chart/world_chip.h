#pragma once

#include <optional>
#include <string_view>

#include "framework/util/geometry/rect.h"
#include "game/util/framework.h"
#include "game/world/grid.h"

namespace game {

class Island;
class WorldChipModel;

/// One cell of the sea chart, which owns it: open sea, or a piece of an island.
class WorldChip {
 public:
  explicit WorldChip(Cell cell = {});

  /// One line of the chart's text: model, height, island, and 0 for the cell that labels the
  /// island.
  void UnPack(std::u16string_view text);

  Cell GetCell() const { return cell_; }
  int GetAX() const { return cell_.x; }
  int GetAY() const { return cell_.y; }
  int GetDrawX() const { return drawX_; }
  int GetDrawY() const { return drawY_; }
  /// The middle of its diamond, at height 0.
  Pixel GetCenter() const;
  /// Its height in pixels.
  int GetLift() const;
  /// Every cell of a chart that was read has one.
  WorldChipModel* GetModel() const;
  /// None on the open sea.
  Island* GetIsland() const;
  bool IsOnHiddenIsland() const;
  /// Whether it belongs to an island that shows. With `seaCheck`, the island's water doesn't count.
  bool IsSelect(bool seaCheck) const;

  int modelId_ = -1;
  int height_ = 0;
  int islandID_ = -1;
  bool areaParent_ = false;  // the cell that labels its island
  int drawX_, drawY_;        // the top left of its box
  /// From the chart's origin. Set while a screen lets the island appear.
  std::optional<Rect> clip_;

 private:
  Cell cell_;
};

}  // namespace game
