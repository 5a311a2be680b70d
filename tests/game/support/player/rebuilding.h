#pragma once

#include "tests/game/support/player/purchase.h"

namespace game {
class MapChip;
}

namespace game::scripted {

/// Takes up an offer to rebuild. False when there is none.
bool TakeRebuildOffer(Hands& hands);
/// An ornament or a neighbour that brings one of them nearer to such an offer.
Wish WishToAdornSight();
Wish WishToAdornHome();
/// Whether a building beside it would lose such an offer, or fall back, without it.
bool IsNeededByNeighbour(const MapChip& chip);

}  // namespace game::scripted
