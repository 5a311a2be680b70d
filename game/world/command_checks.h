#pragma once

// Commands come back from saves with whatever numbers the save holds. The tables of commands check
// with these the elements that are indexes, so that a damaged save is refused while it is read.

#include "game/numbers/world_animations.h"
#include "game/state/app_data.h"

namespace game::command_checks {

template <int Count>
bool IsBelow(int value) {
  return value >= 0 && value < Count;
}

template <auto Table>
bool IsRowOf(int value) {
  return (AppData::GetInstance().*Table).Has(value);
}

template <bool (*IsSound)(int)>
bool NoneOr(int value) {
  return value == -1 || IsSound(value);
}

inline bool IsBodyAnimation(int value) {
  return IsBelow<anim::body::HAND_OVER + 1>(value);
}

}  // namespace game::command_checks
