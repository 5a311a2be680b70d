#pragma once

#include <optional>

#include "game/util/framework.h"

namespace game {

/// How the party's window looks in one paint: a card a slot, tall ones while there is only the
/// front line. Touching a card sets `VALUE_SELECT` to its slot.
struct PartyBoard {
  /// Into a window that has been drawn.
  void Draw(Graphics& g) const;

  /// Behind the front line, when there are others.
  ResourceManager& scenery;
  int cursor = 0;
  /// The slot that is being moved to the cursor.
  std::optional<int> held;
  bool showsHand = true;
  int tick = 0;
  /// Counts down while a bonded front line is announced.
  int bondCheer = 0;
};

}  // namespace game
