#pragma once

#include <algorithm>
#include <cstdint>
#include <iterator>
#include <string_view>

#include "game/util/command.h"

namespace game {

/// What a handler answers after one step of its command.
enum class Progress {
  kWait,         // The command stays, and this tick's work is over.
  kDone,         // The command goes, and the next one runs in the same tick.
  kDoneAndWait,  // The command goes, and the next one runs in the next tick.
  kYield,        // The command stays, and what was put in front of it runs in the same tick.
};

/// An element that names something, such as the row of a table.
struct CommandIndex {
  size_t element;
  bool (*exists)(int value);
};

/// A row of an actor's table of commands, and all that is written down about an opcode: the length
/// of its commands, which saves depend on, what carries them out, and which elements are indexes.
/// `Step` is a member function of the actor, or a function that takes it.
template <class Actor, class Step = Progress (Actor::*)(Command& command)>
struct CommandKind {
  int32_t opcode;
  uint32_t length;  // with the opcode
  std::string_view name;
  Step step;
  CommandIndex indexes[2];
};

/// None for an unknown opcode.
const auto* KindOf(const auto& kinds, int32_t opcode) {
  const auto found =
      std::ranges::find_if(kinds, [&](const auto& kind) { return kind.opcode == opcode; });
  return found == std::end(kinds) ? nullptr : &*found;
}

/// How long the owner's table, `kCommands`, makes a new command with that opcode.
template <class Owner>
size_t LengthIn(int32_t opcode) {
  constexpr auto& kinds = Owner::kCommands;
  static_assert(std::ranges::all_of(
      kinds, [](const auto& kind) { return kind.length <= Command::kMaxLength; }));
  const auto* kind = KindOf(kinds, opcode);
  return kind ? kind->length : 1;
}

/// Whether a command from a save is whole and names only what exists.
bool Admits(const auto& kind, const Command& command) {
  return command.size() >= kind.length &&
         std::ranges::all_of(kind.indexes, [&](const CommandIndex& index) {
           return !index.exists || index.exists(command[index.element]);
         });
}

}  // namespace game
