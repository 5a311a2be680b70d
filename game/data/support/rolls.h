#pragma once

#include <iterator>

#include "game/state/chance.h"

namespace game {

/// Each is as likely as the others. The list must not be empty.
auto AnyOf(const auto& list) {
  return list[Chance::GetRandInt(static_cast<int>(std::size(list)))];
}

// Rolling for a row, where all have a `chance` from 0 to 100.

/// Even a chance of 0 passes once in 101 rolls.
inline bool PassesChance(int chance) {
  return chance >= Chance::GetRandInt(101);
}

/// Picks any row and keeps it with its chance; -1 when it is not kept.
int TryAnyRow(const auto& rows) {
  const int index = Chance::GetRandInt(static_cast<int>(std::size(rows)));
  return PassesChance(rows[index].chance) ? index : -1;
}

/// Some row's chance must be 0 or more, which the loader sees to.
const auto& RollByWeight(const auto& rows) {
  int index = -1;
  while (index == -1) index = TryAnyRow(rows);
  return rows[index];
}

/// Tries the rows from the top, again and again; gives up in the end with the first.
int RollInOrder(const auto& rows) {
  constexpr int PASSES = 100;
  for (int pass = 0; pass < PASSES; ++pass) {
    for (int index = 0; index < std::ssize(rows); ++index) {
      if (PassesChance(rows[index].chance)) return index;
    }
  }
  return 0;
}

}  // namespace game
