#pragma once

#include <cmath>
#include <concepts>
#include <cstdint>

#include "game/numbers/limits.h"
#include "game/util/fields.h"

// What the records of a saved battle share.
namespace game {

/// A byte each that is 1 for yes, unlike a flag.
void ListBooleans(Fields& fields, std::same_as<bool> auto&... values) {
  const auto list = [&](bool& value) {
    int8_t stored = value;
    fields.Byte(stored);
    value = stored == 1;
  };
  (list(values), ...);
}

/// Whether a number from a save is safe to reckon with in hundredths, and to turn into a place on
/// the screen.
inline bool IsModest(double number) {
  return std::abs(number) <= 100 * limits::FIGHTER;
}

bool AreModest(auto... numbers) {
  return (IsModest(numbers) && ...);
}

}  // namespace game
