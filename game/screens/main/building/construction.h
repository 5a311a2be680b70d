#pragma once

#include <optional>
#include <vector>

#include "game/island/building/building_work.h"
#include "game/world/grid.h"

namespace game {

class MapPointer;

/// What the player is about to build, demolish or swap, and how far the choice of cells has come.
/// Each `Confirm` answers a press of the select key. Owned by the game screen.
class Construction {
 public:
  explicit Construction(const MapPointer& pointer) : pointer_(pointer) {}

  /// With the model to build, or the one that demolishing and swapping leave behind.
  void Begin(int model);
  ChipModel& Model() const;
  /// The cell pointed at, if the model can go there.
  MapChip* Target() const;

  void ConfirmBuilding(MapChip& target);
  void ConfirmDemolition(MapChip& target);
  void ConfirmRoad();
  void ConfirmSwap(MapChip& target);

  bool HasRoadStart() const { return roadStart_.has_value(); }
  void CancelRoad() { roadStart_.reset(); }
  /// From the start to the cell pointed at; none without a start. Holds until the next call.
  const std::vector<MapChip*>& GetBuildRoadList() const;
  /// The end of the road that follows the player; without a road, the cell pointed at.
  Cell GetBuildRoadLastLocation() const;
  MapChip* GetBuildRoadLast() const;

  /// The facility that was picked first for a swap, or none.
  MapChip* Picked() const;

  // The cell of the last confirmation stays marked for a while, unless the player moves on.
  bool IsEffectRunning() const { return buildEffectWait_ > 0; }
  void AdvanceEffect() { buildEffectWait_ -= IsEffectRunning(); }
  void EndEffectUnlessOn(const MapChip* target);

 private:
  /// If not, says what is missing.
  bool Allows(Obstacle obstacle) const;
  void StartEffect(const MapChip& chip);

  const MapPointer& pointer_;
  int buildNo_ = 0;
  std::optional<Cell> roadStart_, picked_;
  mutable std::vector<MapChip*> road_;  // kept for its memory
  Cell buildEffect_;
  int buildEffectWait_ = 0;
};

}  // namespace game
