#pragma once

#include <vector>

#include "game/world/grid.h"

// A road is laid, and taken up, in straight lines on the home island.
namespace game {

class ChipModel;
class MapChip;

/// From `start` towards `cursor`, along the row or the column, whichever is the longer way; an
/// exact diagonal follows the column.
struct RoadLine {
  Cell first, last;  // `first` has the smaller numbers

  static RoadLine Between(Cell start, Cell cursor);
  /// Those that the player can see, in order. They replace what `chips` held.
  void CollectChips(std::vector<MapChip*>& chips) const;
};

/// Wood for the cells that can take the road and don't have it yet.
int GetBuildRoadPrice(const std::vector<MapChip*>& line, const ChipModel& road);
/// The wood that comes back for taking up the roads among the cells.
int GetRoadRefund(const std::vector<MapChip*>& line);

}  // namespace game
