#pragma once

#include <array>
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

/// One of the building's values, by its `PARAM_` number, and the least that it must show on its
/// card; 0 when any will do.
struct LeastValue {
  int type = 0;
  int value = 0;
  bool operator==(const LeastValue&) const = default;
};
/// The book has room for three. Comfort is listed in place of the first that isn't needed.
std::array<LeastValue, 3> ListLeastValues(const Rebuild& recipe);

}  // namespace game
