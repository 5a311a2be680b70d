#pragma once

#include <cstdint>
#include <string>

#include "game/util/framework.h"

namespace game {

/// One of the four saves, as the list in the system save knows it.
struct SaveChoice {
  enum Kind : int { kAutomatic, kManual };

  int slot = 0;
  int kind = kManual;

  bool operator==(const SaveChoice&) const = default;
  bool IsUsed() const;
  /// The other save of the same slot.
  SaveChoice Twin() const { return {slot, kind == kManual ? kAutomatic : kManual}; }
  /// Neither of the two holds a game.
  bool IsSlotFree() const { return !IsUsed() && !Twin().IsUsed(); }
  int32_t& Date() const;
  const std::u16string& IslandName() const;
  int64_t Money() const;
};

/// The window with both saves of the chosen slot. Hand and arrows show while it is `onTop`, and the
/// arrows bob by `frame`.
void DrawSaveSlot(Graphics& g, SaveChoice chosen, bool onTop, int frame);

}  // namespace game
