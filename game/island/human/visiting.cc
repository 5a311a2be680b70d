/*
 * Takes a guest from its choice of target to the front of the line and, when it leaves, onto a
 * vehicle. SetVistQueue records the target in visit_ and queues the walk and the wait;
 * SpendStamina drains moveHP_ on the way, and ArriveVisitQueue refills it and queues the next
 * state. Giving up goes through ReturnVisitQueue, which empties both target and script first. For
 * a departure, home_ is the port and visit_.vehicleModelID the kind of vehicle, and the two have
 * to match.
 */
#include "game/island/human/visiting.h"

#include <algorithm>

#include "game/data/chip_model.h"
#include "game/data/vehicle_model.h"
#include "game/island/human/human.h"
#include "game/island/human/remarks.h"
#include "game/island/human/routes.h"
#include "game/island/player.h"
#include "game/numbers/events.h"
#include "game/state/app_data.h"
#include "game/world/map/map.h"
#include "game/world/vehicle/vehicle.h"

namespace game::visiting {
namespace {

constexpr int kUsualWalkCost = 2;
// As much as 500 ticks on ground of the usual cost.
constexpr int kCostOffTheMap = 1000;

// The model ID serves as an index, so each vehicle's id_ must equal its position in vehicleList_.
const VehicleModel& VehicleOf(const Human& guest) {
  return AppData::GetInstance().vehicleList_[guest.visit_.vehicleModelID];
}

/// Aircraft take nobody back, and a port may have been torn down meanwhile.
bool CanLeaveAsItCame(const Human& guest) {
  const VehicleModel& vehicle = VehicleOf(guest);
  if (vehicle.moveType_ == VehicleModel::MOVE_TYPE_SKY) return false;
  const MapChips& ports = guest.map_->ports_.at(vehicle.GetPortType());
  return std::ranges::count(ports, guest.home_, &MapChip::GetCell) > 0;
}

// All three kinds of port compete by straight distance from where the guest stands now. On a tie
// the one met first stays, so a wharf wins over a bus stop and a bus stop over a station.
const MapChip* FindNearestPort(const Human& guest) {
  const auto distance = [&](const MapChip* port) {
    return routes::SquaredLength({port->GetDrawX(), port->GetDrawY()}, guest.GetPosition());
  };
  const MapChip* nearest = nullptr;
  for (const Map::Port kind : {Map::kWharf, Map::kBusStop, Map::kStation}) {
    for (const MapChip* port : guest.map_->ports_[kind]) {
      if (!nearest || distance(port) < distance(nearest)) nearest = port;
    }
  }
  return nearest;
}

const VehicleModel* FindVehicleFor(const MapChip& port) {
  for (const VehicleModel& vehicle : AppData::GetInstance().vehicleList_) {
    if (vehicle.GetPortType() == port.GetModel().GetVehiclePort()) return &vehicle;
  }
  return nullptr;
}

// The port and the vehicle are written together, and only once both are found; on false the guest
// is unchanged.
bool SwitchToNearestPort(Human& guest) {
  const MapChip* port = FindNearestPort(guest);
  const VehicleModel* vehicle = port ? FindVehicleFor(*port) : nullptr;
  if (!vehicle) return false;
  guest.home_ = port->GetCell();
  guest.visit_.vehicleModelID = vehicle->id_;
  return true;
}

// Takes the first side in the order of kSteps that is on the map and not water, and up when there
// is none.
int DirectionOfLand(Map& map, Cell wharf) {
  for (int dir = 0; dir < direction::kCount; ++dir) {
    const MapChip* neighbour = map.GetAryMapChip(wharf + direction::kSteps[dir]);
    if (neighbour && !neighbour->IsWater()) return dir;
  }
  return direction::kUp;
}

int DirectionOfLineAtPort(const Human& guest) {
  switch (VehicleOf(guest).moveType_) {
    case VehicleModel::MOVE_TYPE_SEA:
      return DirectionOfLand(*guest.map_, guest.home_);
    case VehicleModel::MOVE_TYPE_ROAD:
      return direction::kRight;
    default:
      return direction::kUp;
  }
}

// Expects a cleared visit_: queueIndex stays at -1 until VisitQueueWait assigns a place. The model
// noted here is what that command compares in each tick to see whether the target still stands.
void HeadFor(Human& guest, Cell place, int lineDirection) {
  const MapChip* chip = guest.map_->GetAryMapChip(place);
  guest.visit_.cell = place;
  guest.visit_.modelID = static_cast<int16_t>(chip ? chip->GetModelID() : -1);
  guest.visit_.queueDir = static_cast<int8_t>(lineDirection);
  guest.MoveStart(Map::GetCellCenter(place));
  guest.script_.AddCommandVisitQueueWait();
}

/// Cars and trains stand on their stop, a ship on any side of its wharf.
bool WaitsFor(const Vehicle& vehicle, const Human& guest) {
  const int moveType = VehicleOf(guest).moveType_;
  // A ship stopping at (4,5) serves a wharf at (4,6), whereas a bus must stop at (4,6) itself. The
  // match is exact, so a ship on the wharf's own cell does not count.
  const int reach = moveType == VehicleModel::MOVE_TYPE_SEA ? 1 : 0;
  return Distance(vehicle.stop_, guest.visit_.cell) == reach &&
         vehicle.IsBoardingAt(vehicle.stop_) && vehicle.GetModel().moveType_ == moveType;
}

bool Board(const Human& guest) {
  for (const auto& vehicle : AppData::GetPlayer().tourVehicle_) {
    // The kind of movement decides, not the model, so the guest may leave in another vehicle than
    // the one it came by.
    if (!WaitsFor(*vehicle, guest)) continue;
    vehicle->Board();
    return true;
  }
  return false;
}

int CostOfThisTick(const Human& guest) {
  const MapChip* chip = guest.GetUnderChip();
  if (!chip) return kCostOffTheMap;
  // The target cell itself is free, whatever its ground costs.
  return chip->GetCell() == guest.visit_.cell ? 0 : WalkCost(chip);
}

void GiveUpAsTooFar(Human& guest) {
  remarks::ShowFirstTime(guest, EV_FIRST_GUEST_FAR, {},
                         {Talk::TYPE_CHARACTER, guest.characterIndex_});
  // SpendStamina calls this in just two states, so a guest not bound for a hotel is bound for a
  // sight.
  const bool toHotel = guest.state_ == Human::GUEST_STATE_GO_HOTEL;
  guest.SetFukidashi(toHotel ? AppData::BALLOON_YADO_GA_TOOI : AppData::BALLOON_MISEGA_TOOI,
                     remarks::kComplaintTime);
  ReturnVisitQueue(guest);
}

}  // namespace

void SetVistQueue(Human& guest, Cell place) {
  guest.visit_.ClearVisitQueue();
  if (guest.state_ != Human::GUEST_STATE_RETURN_ISLAND) {
    HeadFor(guest, place, direction::kUp);
  } else if (CanLeaveAsItCame(guest) || SwitchToNearestPort(guest)) {
    // Either condition leaves home_ at an existing port with a fitting vehicle, which the
    // direction of the line depends on. The place passed in is not used here.
    HeadFor(guest, guest.home_, DirectionOfLineAtPort(guest));
  } else {
    guest.AddCommandState(Human::GUEST_STATE_DEAD);
  }
}

bool ArriveVisitQueue(Human& guest) {
  guest.MoveHPMax();
  switch (guest.state_) {
    case Human::GUEST_STATE_GO_VISIT:
      guest.AddCommandState(Human::GUEST_STATE_VISIT);
      return true;
    case Human::GUEST_STATE_GO_HOTEL:
      guest.AddCommandState(Human::GUEST_STATE_HOTEL);
      return true;
    case Human::GUEST_STATE_RETURN_ISLAND:
      // Nothing may be queued before a vehicle is found, since a waiting guest comes through here
      // in each tick.
      if (!Board(guest)) return false;
      guest.AddCommandState(Human::GUEST_STATE_DEAD);
      return true;
    default:
      guest.AddCommandState(Human::GUEST_STATE_RETURN_ISLAND);
      return true;
  }
}

void ReturnVisitQueue(Human& guest) {
  const bool toHotel =
      guest.state_ == Human::GUEST_STATE_GO_HOTEL || guest.state_ == Human::GUEST_STATE_HOTEL;
  guest.visit_.ClearVisitQueue();
  // Must come before the new state is queued, or that would be wiped as well. A guest after a
  // hotel goes home; one in any other state, even one that was leaving, looks for a sight again.
  guest.ClearScript();
  guest.AddCommandState(toHotel ? Human::GUEST_STATE_RETURN_ISLAND : Human::GUEST_STATE_GO_VISIT);
}

// A model's cost of 5 is used as it is; 0, a negative cost or a null chip gives 2.
int WalkCost(const MapChip* chip) {
  const int cost = chip ? chip->GetModel().walkCost_ : 0;
  return cost < 1 ? kUsualWalkCost : cost;
}

bool SpendStamina(Human& guest) {
  if (guest.state_ != Human::GUEST_STATE_GO_VISIT && guest.state_ != Human::GUEST_STATE_GO_HOTEL) {
    return true;
  }
  guest.moveHP_ -= CostOfThisTick(guest);
  // Exactly 0 still lets it walk on: with 3 left and a cost of 2, the first tick leaves 1 and the
  // second gives up. After false the script is no longer the one that was running.
  if (guest.moveHP_ >= 0) return true;
  GiveUpAsTooFar(guest);
  return false;
}

}  // namespace game::visiting
