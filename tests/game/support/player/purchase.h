#pragma once

#include <functional>
#include <optional>

#include "tests/game/support/player/hands.h"

namespace game::scripted {

/// Something that the player would spend wood or money on, and the way to get it.
struct Purchase {
  int64_t price = 0;
  std::function<void(Hands&)> make;
};

/// None when there is nothing of the kind to want just now.
using Wish = std::optional<Purchase>;

}  // namespace game::scripted
