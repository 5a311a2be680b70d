#pragma once

#include "tests/game/support/player/purchase.h"

namespace game::scripted {

/// The cheapest step on any island, priced in money; none too late in the game to pay off.
Wish WishForInvestment();

}  // namespace game::scripted
