/*
 * Plans a vehicle's trips, one stage at a time, whenever its script has run empty. The state picks
 * the stage: over the sea chart to the player's island, the visit to a stop there, or the way
 * home. A plan only queues commands and normally closes with a change of state, which selects the
 * next stage once the script is empty again, so the three follow each other in a circle. If the
 * chart offers no way, only a short wait is queued and the same stage is planned again.
 */
#include <utility>

#include "framework/settings/config.h"
#include "framework/util/log.h"
#include "game/data/character.h"
#include "game/data/island.h"
#include "game/data/vehicle_model.h"
#include "game/island/player.h"
#include "game/state/app_data.h"
#include "game/world/chart/world_map.h"
#include "game/world/map/map.h"
#include "game/world/vehicle/landmarks.h"
#include "game/world/vehicle/vehicle.h"
#include "host/base/failures.h"

namespace game {
namespace {

constexpr int kRestTicks = 20;

std::optional<Cell> CellOf(const MapChip* chip) {
  return chip ? std::optional(chip->GetCell()) : std::nullopt;
}

std::optional<Cell> First(const MapChips& chips) {
  return CellOf(chips.empty() ? nullptr : chips.front());
}

/// Where a vehicle of this type comes onto the island.
std::optional<Pixel> ChooseEntry(int vehicleType) {
  switch (vehicleType) {
    case VehicleModel::TYPE_SHIP:
      return landmarks::ShipEntry();
    case VehicleModel::TYPE_CAR:
      return landmarks::RoadEnd();
    case VehicleModel::TYPE_TRAIN:
      return landmarks::RailEnd();
    case VehicleModel::TYPE_HELI: {
      // It enters right above the place where it will stop, because ChooseStop later takes
      // whatever chip lies under it.
      const MapChip* place = landmarks::PickLandingPlace();
      return place ? std::optional(place->GetCenter()) : std::nullopt;
    }
    default:
      return landmarks::PickSkyGate();
  }
}

int EntryHeight(const VehicleModel& model) {
  // The helicopter is tested first because it has an entry height of its own; other flying
  // vehicles use SKY_HEIGHT, and the rest start at 0.
  if (model.vehicleType_ == VehicleModel::TYPE_HELI) return Vehicle::kHelicopterHeight;
  return model.moveType_ == VehicleModel::MOVE_TYPE_SKY ? Vehicle::SKY_HEIGHT : 0;
}

}  // namespace

void Vehicle::Control() {
  // Planning on top of unfinished commands would mix two stages, so nothing happens until the last
  // command is gone.
  if (!script_.empty()) return;
  try {
    if (state_ == STATE_GO_TOUR_ISLAND) return PlanWayThere();
    state_ == STATE_GO_PORT ? PlanVisit() : PlanWayBack();
  } catch (const std::exception& failure) {
    // The failure ends here, so the other vehicles carry on. Commands queued before it stay; if
    // there are none, the next call plans again.
    host::Failures::Report("planning the trip of a vehicle, state=" + std::to_string(state_) +
                               " model=" + std::to_string(modelID_),
                           failure);
  }
}

void Vehicle::PlanWayThere() {
  const std::optional<Pixel> goal = FindChartGoal();
  if (!goal) {
    // This runs again after every wait, and the flag keeps the message to one per vehicle object.
    if (!std::exchange(loggedStranding_, true)) {
      Log::Info(GetModel().name_ +
                u" stays at home: the sea chart has no way to the player's island");
    }
    return script_.AddCommandWait(kRestTicks);
  }
  PlanChartLeg(*goal);
  PlanArrival();
  script_.AddCommandChangeState(STATE_GO_PORT);
}

std::optional<Pixel> Vehicle::FindChartGoal() const {
  WorldMap& chart = *AppData::GetInstance().worldMap_;
  const int type = GetModel().vehicleType_;
  if (type == VehicleModel::TYPE_CAR) {
    const WorldChips road = chart.GetRoadChip(true);
    return road.empty() ? std::nullopt : std::optional(road.front()->GetCenter());
  }
  if (type == VehicleModel::TYPE_TRAIN) {
    // A train is long: it halts a cell before the end.
    const WorldChips rails = chart.GetRoadChip(false);
    // With five rail chips the goal is the one at index 3. A single chip has no cell before its
    // end, so it counts as no way.
    return rails.size() < 2 ? std::nullopt : std::optional(rails[rails.size() - 2]->GetCenter());
  }
  const WorldChip* port = chart.GetPortChip(AppData::GetPlayer().GetHomeIsland().id_);
  // Ships and flying vehicles both need the port of the player's island: a ship heads for a sea
  // cell by it, the others for the port itself.
  if (!port) return std::nullopt;
  return WorldMap::GetCellCenter(type == VehicleModel::TYPE_SHIP ? GetPortCircleSea(*port)
                                                                 : port->GetCell());
}

void Vehicle::PlanChartLeg(Pixel to) {
  if (GetModel().moveType_ != VehicleModel::MOVE_TYPE_SKY) {
    return script_.AddCommandMapMoveRoute(to);
  }
  // Flying vehicles ignore routes: they rise, cross in a straight line and sink, and the three
  // commands must stay in this order.
  script_.AddCommandFloatBalloon();
  script_.AddCommandMapMove(to, kCruise);
  script_.AddCommandDownBalloon();
}

void Vehicle::PlanArrival() {
  const VehicleModel& model = GetModel();
  // Without an entry no position is set, and the vehicle keeps its former place on the island.
  if (const std::optional<Pixel> entry = ChooseEntry(model.vehicleType_)) {
    script_.AddCommandsetMainPos(*entry, EntryHeight(model));
  }
  if (model.vehicleType_ == VehicleModel::TYPE_BALLOON) {
    const Character* rider = landmarks::PickAny(GetIsland().GetGuest());
    // NextGuest lets this rider off first; -1 stands for an empty basket.
    rideChar_ = rider ? rider->id_ : -1;
  }
}

void Vehicle::PlanVisit() {
  // With no stop to go to, the change of state is all that is queued, so the vehicle turns back
  // without visiting.
  if (const std::optional<Cell> stop = ChooseStop()) {
    const bool hovers = GetModel().vehicleType_ == VehicleModel::TYPE_HELI;
    script_.AddCommandQueue(*stop, hovers ? direction::kLeft : direction::kUp);
  }
  script_.AddCommandChangeState(STATE_RETURN_HOME_ISLAND);
}

std::optional<Cell> Vehicle::ChooseStop() const {
  const auto& ports = AppData::GetPlayer().GetHomeMap().ports_;
  switch (GetModel().vehicleType_) {
    case VehicleModel::TYPE_SHIP: {
      const MapChip* wharf = landmarks::PickAny(ports[Map::kWharf]);
      if (!wharf && Config::DEBUG) Log::Info(u"港がないので帰る");
      return wharf ? std::optional(landmarks::Berth(*wharf)) : std::nullopt;
    }
    case VehicleModel::TYPE_CAR:
      return First(ports[Map::kBusStop]);
    case VehicleModel::TYPE_TRAIN:
      return First(ports[Map::kStation]);
    case VehicleModel::TYPE_HELI:
      // It came in right above its stop, if there is one.
      if (ports[Map::kHeliport].empty() && ports[Map::kWharf].empty()) return std::nullopt;
      return CellOf(GetUnderChip());
    default:
      return CellOf(landmarks::PickLandingPlace());
  }
}

void Vehicle::PlanWayBack() {
  PlanChartLeg(WorldMap::GetCellCenter(home_));
  // The check for a new level waits until the vehicle is home, and a rest of 20 ticks follows
  // before the next trip.
  script_.AddCommandLvupCheck();
  script_.AddCommandWait(kRestTicks);
  script_.AddCommandChangeState(STATE_GO_TOUR_ISLAND);
}

}  // namespace game
