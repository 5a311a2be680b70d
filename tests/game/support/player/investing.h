#pragma once

#include "tests/game/support/player/purchase.h"

namespace game::scripted {

/// The cheapest step on any island, priced in money; none too late in the game to pay off.
Wish WishForInvestment();
/// The same in all islands but the last.
Wish WishForNearInvestment();

}  // namespace game::scripted
