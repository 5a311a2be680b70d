#pragma once

#include <vector>

// The rules of turning a facility into another, and of the book of its recipes.
namespace game {

class MapChip;
class Rebuild;

/// In medals, for the conditions of a recipe that has not been found.
inline constexpr int REBUILD_OPEN_COST = 5;

/// All that the building on this cell may follow now; from then on they count as found.
std::vector<Rebuild*> OfferRebuilds(const MapChip& chip);
/// One of those. Free of charge; the resident stays, and says a word.
void StartRebuild(MapChip& chip, Rebuild& recipe);

/// A recipe for a certain occupation is left out until it is found.
std::vector<Rebuild*> ListBookRecipes();
bool CanRevealRecipe();
void RevealRecipe(Rebuild& recipe);

}  // namespace game
