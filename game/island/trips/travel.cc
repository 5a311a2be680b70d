#include "game/island/trips/travel.h"

#include "game/data/area.h"
#include "game/data/island.h"
#include "game/island/player.h"
#include "game/island/trips/departure.h"
#include "game/world/map/map.h"
#include "game/world/search/search_course.h"

namespace game {
namespace {

bool IsBoundFor(const Player& player, const Island& island) {
  return player.search_.searchIslandIndex_ == island.id_;
}

bool HasLandedOn(const Player& player, const Island& island) {
  return player.GetSearchMap() && player.GetSearchMap()->id_ == island.id_;
}

bool IsBusyAbroad(const Player& player) {
  return player.state_ != Player::STATE_NORMAL && !IsBoundFor(player, player.GetHomeIsland());
}

bool IsExploringAtHome(const Player& player) {
  const SearchCourse* run = player.search_.searchCourse_.get();
  return player.state_ != Player::STATE_NORMAL && run && run->GetArea().GetIsLand().homeIsland_ &&
         IsBoundFor(player, player.GetHomeIsland());
}

}  // namespace

bool CanPayColosseum(const Player& player) {
  return player.GetGoldPoint() >= COLOSSEUM_COST;
}

TripOffer GetTripOffer(const Player& player, const Island& island) {
  if (HasLandedOn(player, island)) return TripOffer::kLook;
  if (IsBoundFor(player, island) || IsBusyAbroad(player)) return TripOffer::kOnTheWay;
  return TripOffer::kExplore;
}

bool IsTravelOpen(const Player& player, const Island& island) {
  if (IsBoundFor(player, player.GetHomeIsland())) return true;
  const bool atSea = player.state_ == Player::STATE_GOING && !player.GetSearchMap();
  return IsBoundFor(player, island) && !atSea;
}

TravelCheck CheckTravel(const Player& player, const Island& island) {
  using enum TravelCheck;
  if (IsExploringAtHome(player)) return kExploringAtHome;
  if (HasLandedOn(player, island)) return kAlreadyThere;
  if (IsBoundFor(player, island)) return kOnTheWayThere;
  if (player.GetSearchMap()) return kOnAnotherIsland;
  if (IsBusyAbroad(player)) return kOnTheWayElsewhere;
  if (!IsPartyFit(player)) return kNobodyFit;
  if (island.colosseumFlag_ && !CanPayColosseum(player)) return kTooFewMedals;
  return kMayGo;
}

void Travel(Player& player, const Island& island) {
  player.GoSearchMap(island.id_);
  if (island.colosseumFlag_) {
    player.AddResearchPoint(Player::RESEARCH_ADD_OTHER, Player::GOLD, -COLOSSEUM_COST);
  }
}

bool HasHosts(const Island& island) {
  return !island.homeIsland_ && !island.noHuman_;
}

bool TakesInvestments(const Island& island) {
  return HasHosts(island) && island.CheckInvest();
}

int GetInvestPrice(const Island& island, int kind) {
  return island.investEnvent_.at(kind).at(island.investEnventStep_.at(kind)).cost;
}

bool CanAffordInvestment(const Player& player, const Island& island, int kind) {
  return player.GetMoney() >= GetInvestPrice(island, kind);
}

void PayInvestment(Player& player, const Island& island, int kind) {
  player.AddMoney(Player::MONEY_TYPE_OTHER, -GetInvestPrice(island, kind));
}

}  // namespace game
