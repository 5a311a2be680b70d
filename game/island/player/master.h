#pragma once

#include <cstdint>

namespace game {

class Fields;

/// A retired monster that trains others at a dojo. `Player` keeps them as values.
struct Master {
  int16_t modelID = 0;
  int16_t lv = 0;
  int16_t personality = 0;
  int16_t wise = 0;
  /// The cell of its dojo; -1 while it has none.
  int16_t homeX = -1;
  int16_t homeY = -1;
  /// Its slot, which no other master has.
  int16_t aryID = 0;

  void ListFields(Fields& fields);
  bool operator==(const Master&) const = default;
};

}  // namespace game
