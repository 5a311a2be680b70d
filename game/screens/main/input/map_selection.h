#pragma once

#include "game/util/framework.h"

namespace game {

class MapCamera;

/// The strip of tabs by which the player chooses the map to look at. Each choice shows at once.
class MapSelection {
 public:
  enum Choice : int { kHomeIsland, kWorldMap, kExploredIsland };

  /// With the map in view chosen.
  void Open(const MapCamera& camera);
  void Choose(int choice);
  /// Round the tabs.
  void Move(int step) { choice_ = (choice_ + count_ + step) % count_; }
  /// Turns the camera to the choice.
  void Apply(MapCamera& camera);

  void Draw(Graphics& g, int y) const;

 private:
  void DrawTab(Graphics& g, int tab, int x, int y) const;

  int count_ = 2;
  int choice_ = kHomeIsland, applied_ = kHomeIsland;
};

}  // namespace game
