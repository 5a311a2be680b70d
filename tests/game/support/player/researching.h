#pragma once

#include "tests/game/support/player/purchase.h"

namespace game::scripted {

/// Wood for the next stage, unless the laboratory is busy: what the story waits for, else the
/// cheapest.
Wish WishForResearch();

}  // namespace game::scripted
