#pragma once

// Commands come back from saves with whatever numbers the save holds. Each kind of actor lists the
// elements that it uses as indexes, so that a damaged save is refused while it is read.

#include <algorithm>
#include <span>

#include "game/numbers/world_animations.h"
#include "game/state/app_data.h"
#include "game/util/command.h"

namespace game::command_checks {

struct Index {
  int32_t opcode;
  size_t element;
  bool (*isSound)(int value);
};

/// `lengths` go by opcode. Unknown commands pass: they only block their queue.
inline bool IsComplete(const Command& command, std::span<const int> lengths) {
  return !AppData::CheckLength(lengths, command.opcode()) ||
         std::cmp_greater_equal(command.size(), lengths[command.opcode()]);
}

/// The command must be complete.
inline bool HasSoundIndexes(const Command& command, std::span<const Index> indexes) {
  return std::ranges::all_of(indexes, [&](const Index& index) {
    return index.opcode != command.opcode() || index.isSound(command[index.element]);
  });
}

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
