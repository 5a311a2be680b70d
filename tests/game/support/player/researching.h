#pragma once

#include "tests/game/support/player/purchase.h"

namespace game::scripted {

/// Wood for the next stage, unless the laboratory is busy: what the story waits for, else the
/// cheapest.
Wish WishForResearch();
/// The same, if the story waits for that stage, or if it takes so long that the laboratory must not
/// stand idle before it.
Wish WishForUrgentResearch();
/// Whether even the cheapest stage would drag on, since the store holds too little wood.
bool IsStoreTooSmallForResearch();
/// So that a long stage is not followed by a long wait for the next.
int WoodKeptForResearch();

}  // namespace game::scripted
