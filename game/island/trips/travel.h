#pragma once

// What the player may do about another island: go there, or invest in it.
namespace game {

class Island;
class Player;

inline constexpr int COLOSSEUM_COST = 2;  // medals
bool CanPayColosseum(const Player& player);

/// What the island's command for exploring reads.
enum class TripOffer { kLook, kOnTheWay, kExplore };
TripOffer GetTripOffer(const Player& player, const Island& island);
/// Whether that command can be chosen beside the one for investing.
bool IsTravelOpen(const Player& player, const Island& island);

/// The first thing that stands in the way of a journey.
enum class TravelCheck {
  kExploringAtHome,
  kAlreadyThere,
  kOnTheWayThere,
  kOnAnotherIsland,
  kOnTheWayElsewhere,
  kNobodyFit,
  kTooFewMedals,
  kMayGo,
};
TravelCheck CheckTravel(const Player& player, const Island& island);
void Travel(Player& player, const Island& island);

/// Somebody other than the player lives there.
bool HasHosts(const Island& island);
bool TakesInvestments(const Island& island);
/// That of the next step, which must exist.
int GetInvestPrice(const Island& island, int kind);
bool CanAffordInvestment(const Player& player, const Island& island, int kind);
/// The step itself is taken when the money arrives.
void PayInvestment(Player& player, const Island& island, int kind);

}  // namespace game
