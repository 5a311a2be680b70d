#pragma once

#include "tests/game/support/player/purchase.h"

namespace game::scripted {

// Priced in money.
Wish WishForGear();
Wish WishForPotion();
/// A bean or a book that somebody in the party gains from.
Wish WishForTreat();
/// One of each kind, since what has been owned can be made at home.
Wish WishForNewItem();
/// A kind that is new, or an attraction that outshines one on the island.
Wish WishForShopBuilding();
/// The next thing that the medal shop unlocks.
Wish WishForPermit();

// For medals. These answer whether there was anything to do.
bool VisitSmith(Hands& hands);
bool VisitAgency(Hands& hands);

}  // namespace game::scripted
