/*
 * Keeps vehicles in line at a stop without a separate list: the line is whichever tour vehicles
 * share the same stop_, ordered by queueIndex_, where 0 is the front and -1 means no place yet.
 * SetQueue records the stop and adds the way to it, then WaitInLine takes a place, moves up and,
 * at the front, adds the commands for unloading. ClearQueue takes a vehicle out of the line, which
 * lets the next one advance.
 */
#include <algorithm>
#include <ranges>

#include "game/data/vehicle_model.h"
#include "game/island/player.h"
#include "game/state/app_data.h"
#include "game/world/map/map.h"
#include "game/world/vehicle/vehicle_driver.h"

namespace game {
namespace {

constexpr Pixel kGapInLine{-48, 24};

auto VehiclesAt(Cell stop) {
  return AppData::GetPlayer().tourVehicle_ |
         std::views::filter([stop](const auto& vehicle) { return vehicle->stop_ == stop; });
}

int GetLastLineQueueIndex(Cell stop) {
  int last = -1;
  for (const auto& vehicle : VehiclesAt(stop)) last = std::max(last, vehicle->queueIndex_);
  return last;
}

Pixel GetOrderPosition(Cell stop, int place) {
  // Place 0 is the centre of the stop's cell, and place 2 lies at (-96, 48) from it.
  return Map::GetCellCenter(stop) + Pixel{kGapInLine.x * place, kGapInLine.y * place};
}

const MapChip* ChipAt(Cell stop) {
  return AppData::GetPlayer().GetHomeMap().mapchips_.Find(stop);
}

void AddUnloading(VehicleScript& script, int vehicleType) {
  switch (vehicleType) {
    case VehicleModel::TYPE_SHIP:
      return script.AddCommandShipInQuay();
    case VehicleModel::TYPE_CAR:
      return script.AddCommandCarStop();
    case VehicleModel::TYPE_TRAIN:
      return script.AddCommandStation();
    case VehicleModel::TYPE_HELI:
      return script.AddCommandArriveHeli();
    default:
      return script.AddCommandBalloonStop();
  }
}

}  // namespace

Progress VehicleDriver::SetQueue(Command& command) {
  const auto [x, y, dir] = command.Arguments<3>();
  const MapChip* stop = ChipAt({x, y});
  if (!stop) return ReturnQueue();
  vehicle_.stop_ = stop->GetCell();
  // The model is remembered so that IsStopUsable can notice when something else has been built on
  // the cell.
  vehicle_.queueModelID_ = stop->GetModelID();
  vehicle_.queueIndex_ = -1;
  routes::Route route = FindIslandRoute(stop->GetCenter(), direction::kNone);
  routes::Smooth(route, vehicle_.main_.Place());
  AddIslandMoves(route);
  script_.AddCommandQueueWait(dir);
  return Progress::kDone;
}

Progress VehicleDriver::WaitInLine(Command&) {
  if (!IsStopUsable()) return ReturnQueue();
  int& place = vehicle_.queueIndex_;
  // Its own index is still -1 here and cannot raise the maximum: with places 0 and 1 taken it gets
  // 2, at an empty stop 0.
  if (place == -1) place = GetLastLineQueueIndex(vehicle_.stop_) + 1;
  if (!vehicle_.Move(GetOrderPosition(vehicle_.stop_, place), Vehicle::kSpeedUp))
    return Progress::kWait;
  if (place > 0) {
    MoveUpInLine();
    return Progress::kWait;
  }
  ArriveQueue();
  return Progress::kDone;
}

bool VehicleDriver::IsStopUsable() const {
  const MapChip* stop = ChipAt(vehicle_.stop_);
  return stop && stop->GetModelID() == vehicle_.queueModelID_ && !stop->IsBuildingSite();
}

// Those behind move up with it.
void VehicleDriver::MoveUpInLine() {
  const int place = vehicle_.queueIndex_;
  auto line = VehiclesAt(vehicle_.stop_);
  // A vehicle advances only into a gap. If 0 has left while 1 and 2 wait, vehicle 1 finds no 0,
  // lowers 2 to 1 and then itself to 0, so no place is held twice.
  if (std::ranges::count(line, place - 1, &Vehicle::queueIndex_) > 0) return;
  for (const auto& other : line) {
    if (other->queueIndex_ > place) --other->queueIndex_;
  }
  --vehicle_.queueIndex_;
}

void VehicleDriver::ArriveQueue() {
  if (vehicle_.IsMap()) return;
  AddUnloading(script_, vehicle_.GetModel().vehicleType_);
  script_.AddCommandClearQueue();
  script_.AddCommandChangeState(Vehicle::STATE_RETURN_HOME_ISLAND);
}

Progress VehicleDriver::LeaveLine(Command&) {
  ClearQueue();
  return Progress::kDone;
}

void VehicleDriver::ClearQueue() {
  vehicle_.stop_ = kNoCell;
  vehicle_.queueIndex_ = vehicle_.queueModelID_ = -1;
}

Progress VehicleDriver::ReturnQueue() {
  ClearQueue();
  // Clear also drops the running command's queue, so callers return this result at once and do not
  // touch their command again.
  script_.Clear();
  script_.AddCommandChangeState(Vehicle::STATE_RETURN_HOME_ISLAND);
  return Progress::kWait;
}

}  // namespace game
