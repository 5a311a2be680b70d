#pragma once

#include <vector>

#include "game/util/framework.h"

namespace game {

class Character;
class Island;
class WorldChip;

/// The window of an island, with its name above an empty box. Leaves the origin at its corner.
void DrawIslandWindow(Graphics& g, const Island& island);

/// What that box tells of the island. Owned by the screen that shows it.
class IslandFacts {
 public:
  /// The cell labels an island.
  explicit IslandFacts(const WorldChip& chip);

  void Draw(Graphics& g) const;

 private:
  void DrawPicture(Graphics& g) const;
  void DrawFigures(Graphics& g) const;
  void DrawDescription(Graphics& g) const;
  void DrawInvestments(Graphics& g) const;

  const WorldChip& chip_;
  const Island& island_;
  std::vector<Character*> guests_;
};

}  // namespace game
