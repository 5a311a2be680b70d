#pragma once

#include <cstdint>

#include "game/util/command.h"
#include "game/util/command_queue.h"

namespace game {

// What the handlers of all actors share.

constexpr Progress DoneIf(bool done) {
  return done ? Progress::kDone : Progress::kWait;
}

/// Counts a tick. True, and back at 0, when so many have passed.
constexpr bool CountUpTo(int32_t& counter, int ticks) {
  if (++counter < ticks) return false;
  counter = 0;
  return true;
}

/// A tick of a command whose first argument is the ticks that it has left.
inline Progress CountDown(Command& command) {
  auto [ticks] = command.Arguments<1>();
  return DoneIf(--ticks <= 0);
}

}  // namespace game
