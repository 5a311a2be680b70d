#pragma once

#include "tests/game/support/player/purchase.h"

namespace game::scripted {

// Priced in money.
Wish WishForGear();
Wish WishForPotion();
/// A sight, a hotel or an ornament of which the island has none.
Wish WishForShopBuilding();
/// The next thing that the medal shop unlocks.
Wish WishForPermit();

// For medals. These answer whether there was anything to do.
bool VisitSmith(Hands& hands);
bool VisitAgency(Hands& hands);

}  // namespace game::scripted
