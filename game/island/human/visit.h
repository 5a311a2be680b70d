#pragma once

#include <cstdint>
#include <vector>

#include "game/world/grid.h"

namespace game {

/// A guest's stay on the island: what it has seen, and where it is heading or queueing. A part of
/// `Human`.
struct Visit {
  void ClearVisitQueue() {
    cell = kNoCell;
    modelID = -1;
    queueIndex = -1;
    queueDir = 0;
  }

  /// The model of the vehicle it came by.
  int32_t vehicleModelID = 0;
  /// How many places it wants to see.
  int16_t moveCount = 0;
  /// The places chosen so far, hotels too.
  std::vector<Cell> history;

  /// The sight, hotel or port it is heading for, and what stood there when it chose it.
  Cell cell = kNoCell;
  int16_t modelID = -1;
  /// Its place in the line there, 0 at the front; -1 while it has none.
  int16_t queueIndex = -1;
  /// The direction in which that line extends.
  int8_t queueDir = 0;
};

}  // namespace game
