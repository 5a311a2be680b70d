/*
 * Decides what a guest does next, by turning the current state into script commands. A tour goes
 * from sight to sight, with each visited place noted in the history, until the planned number is
 * reached or nothing suitable is left; then the guest heads for a hotel or leaves the island. The
 * queued commands bring the next state, so the states follow one another through the script.
 */
#include <algorithm>
#include <iterator>
#include <utility>

#include "game/island/building.h"
#include "game/island/human/decisions.h"
#include "game/island/human/human.h"
#include "game/island/human/visiting.h"
#include "game/island/player.h"
#include "game/state/app_data.h"
#include "game/world/map/map.h"

namespace game::decisions {
namespace {

/// The places for which more guests are heading than their line holds. Counted once for all
/// places, since an island has far more of those than guests.
std::vector<Cell> FindCrowded() {
  std::vector<Cell> targets;
  const auto& guests = AppData::GetInstance().humans_[Human::TYPE_GUEST];
  targets.reserve(guests.size());
  for (const auto& guest : guests) targets.push_back(guest->visit_.cell);
  std::ranges::sort(targets, {}, [](Cell cell) { return std::pair(cell.x, cell.y); });
  std::vector<Cell> crowded;
  // Equal cells lie side by side after sorting, so a cell equal to the one GUEST_QUEUE_MAX places
  // before it is wanted by more guests than that. With a limit of 3, a fourth guest for the same
  // place matches at index 3 against index 0.
  for (size_t index = Building::GUEST_QUEUE_MAX; index < targets.size(); ++index) {
    if (targets[index] == targets[index - Building::GUEST_QUEUE_MAX]) {
      crowded.push_back(targets[index]);
    }
  }
  // A place far over the limit was added several times; the order is still sorted, so unique finds
  // the duplicates as neighbours.
  crowded.erase(std::unique(crowded.begin(), crowded.end()), crowded.end());
  return crowded;
}

// Takes the places by value, so the map's own list stays whole.
MapChips Without(MapChips places, const std::vector<Cell>& cells) {
  std::erase_if(places, [&](const MapChip* place) {
    return std::ranges::find(cells, place->GetCell()) != cells.end();
  });
  return places;
}

bool HasGoods(const MapChip* sight) {
  return sight->building_ && !sight->building_->shopHarvest_.empty();
}

/// Shops with goods come first, but only within reach.
MapChip* ChooseSight(const Human& guest, MapChips sights) {
  MapChips stocked;
  std::ranges::copy_if(sights, std::back_inserter(stocked), HasGoods);
  if (MapChip* shop = GetVisitChip(guest, stocked, true)) return shop;
  // Stocked shops out of reach are dropped too, or the second search could still pick one of them.
  std::erase_if(sights, HasGoods);
  return GetVisitChip(guest, sights, false);
}

void EndTour(Human& guest, bool wantsHotel) {
  // A guest with no strength left skips the hotel even if one was wanted.
  const bool stays = wantsHotel && !guest.map_->hotelPos_.empty() && guest.moveHP_ > 0;
  guest.AddCommandState(stays ? Human::GUEST_STATE_GO_HOTEL : Human::GUEST_STATE_RETURN_ISLAND);
}

void GoToNextSight(Human& guest) {
  std::vector<Cell>& history = guest.visit_.history;
  // Somebody who has not visited anything yet leaves without a night at a hotel.
  if (std::ssize(history) >= guest.visit_.moveCount) return EndTour(guest, !history.empty());
  MapChips sights =
      Without(Without(AppData::GetPlayer().GetHomeMap().tourPos_, FindCrowded()), history);
  if (sights.empty()) return EndTour(guest, !history.empty());
  const MapChip* sight = ChooseSight(guest, std::move(sights));
  if (!sight) return EndTour(guest, true);
  // Noted when the walk is queued, so the next choice already leaves this sight out.
  history.push_back(sight->GetCell());
  visiting::SetVistQueue(guest, sight->GetCell());
}

void StepInside(Human& guest) {
  guest.script_.AddCommandMove(Map::GetCellCenter(guest.GetCell()));
  guest.script_.AddCommandVisitAction();
  // The position is read now, before the guest goes in, so this move leads back to the same spot.
  guest.script_.AddCommandMove(guest.GetPosition());
  guest.script_.AddCommandState(Human::GUEST_STATE_GO_VISIT);
}

void GoToNearestHotel(Human& guest) {
  const MapChips hotels = Without(guest.map_->hotelPos_, FindCrowded());
  // EndTour asked only whether there are hotels at all; they may all be crowded. The test also
  // keeps an empty range from std::ranges::min, which does not allow one.
  if (hotels.empty()) return guest.AddCommandState(Human::GUEST_STATE_RETURN_ISLAND);
  const Cell from = guest.GetCell();
  const MapChip* hotel = std::ranges::min(
      hotels, {}, [&](const MapChip* chip) { return Distance(from, chip->GetCell()); });
  guest.visit_.history.push_back(hotel->GetCell());
  guest.script_.AddCommandVisitQueue(hotel->GetCell());
}

}  // namespace

void ControlGuest(Human& guest) {
  switch (guest.state_) {
    case Human::GUEST_STATE_GO_VISIT:
      return GoToNextSight(guest);
    case Human::GUEST_STATE_VISIT:
      return StepInside(guest);
    case Human::GUEST_STATE_GO_HOTEL:
      return GoToNearestHotel(guest);
    case Human::GUEST_STATE_HOTEL:
      guest.script_.AddCommandVisitHotel();
      return guest.AddCommandState(Human::GUEST_STATE_RETURN_ISLAND);
    case Human::GUEST_STATE_RETURN_ISLAND:
      return guest.script_.AddCommandVisitQueue(guest.home_);
    case Human::GUEST_STATE_DEAD:
      return guest.script_.AddCommandRemove();
  }
}

}  // namespace game::decisions
