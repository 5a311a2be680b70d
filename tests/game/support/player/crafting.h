#pragma once

#include "tests/game/support/player/purchase.h"

// The list of items, and the workshop behind it.
namespace game::scripted {

/// The next level of the tool that limits levels, as the party nears that limit.
Wish WishForHigherLevels();
/// The cheapest next level of a tool whose food and medals are at hand.
Wish WishForBetterTool();
/// Makes spare gear into a kind that is new.
Wish WishToCombineGear();

// These answer whether there was anything to do.
bool MakeBait(Hands& hands);
/// Between battles, with what is in the bag or can be made from spare food.
bool NurseParty(Hands& hands);
/// Gives beans and books to the front line.
bool FeedTreats(Hands& hands);
/// What makes whoever eats or reads it better for good.
bool IsTreat(const Consumables& item);

}  // namespace game::scripted
