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
  return Map::GetCellCenter(stop) + Pixel{kGapInLine.x * place, kGapInLine.y * place};
}

const MapChip* ChipAt(Cell stop) {
  return AppData::GetPlayer().GetHomeMap().mapchips_.Find(stop);
}

Command UnloadingCommand(int vehicleType) {
  switch (vehicleType) {
    case VehicleModel::TYPE_SHIP:
      return {Vehicle::SCR_SHIP_IN_QUAY, 0, 0, 0, 0, 0, 0, 0, direction::kNone, 0};
    case VehicleModel::TYPE_CAR:
      return {Vehicle::SCR_CAR_STOP, 0, 0, 0};
    case VehicleModel::TYPE_TRAIN:
      return {Vehicle::SCR_STATION, 0, 0, 0};
    case VehicleModel::TYPE_HELI:
      return {Vehicle::SCR_ARRIVE_HELI, 0, 0, 0, 0, 0, 0, 0, 0, 0};
    default:
      return {Vehicle::SCR_BALLOON_STOP, 0, 0, 0};
  }
}

}  // namespace

Progress VehicleDriver::DriveToStop(Command& command) {
  const auto [x, y, dir] = command.Arguments<3>();
  const MapChip* stop = ChipAt({x, y});
  if (!stop) return GiveUpStop();
  vehicle_.stop_ = stop->GetCell();
  vehicle_.queueModelID_ = stop->GetModelID();
  vehicle_.queueIndex_ = -1;
  routes::Route route = FindIslandRoute(stop->GetCenter(), direction::kNone);
  routes::Smooth(route, vehicle_.main_.Place());
  AddIslandMoves(route);
  script_.Add({Vehicle::SCR_QUEUE_WAIT, dir});
  return Progress::kDone;
}

Progress VehicleDriver::WaitInLine(Command&) {
  if (!IsStopUsable()) return GiveUpStop();
  int& place = vehicle_.queueIndex_;
  if (place == -1) place = GetLastLineQueueIndex(vehicle_.stop_) + 1;
  if (!vehicle_.Move(GetOrderPosition(vehicle_.stop_, place), Vehicle::kSpeedUp))
    return Progress::kWait;
  if (place > 0) {
    MoveUpInLine();
    return Progress::kWait;
  }
  BeginUnloading();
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
  if (std::ranges::count(line, place - 1, &Vehicle::queueIndex_) > 0) return;
  for (const auto& other : line) {
    if (other->queueIndex_ > place) --other->queueIndex_;
  }
  --vehicle_.queueIndex_;
}

void VehicleDriver::BeginUnloading() {
  if (vehicle_.IsMap()) return;
  script_.Add(UnloadingCommand(vehicle_.GetModel().vehicleType_));
  script_.Add({Vehicle::SCR_CLEAR_QUEUE});
  script_.Add({Vehicle::SCR_CHANGE_STATE, Vehicle::STATE_RETURN_HOME_ISLAND});
}

Progress VehicleDriver::LeaveLine(Command&) {
  ForgetStop();
  return Progress::kDone;
}

void VehicleDriver::ForgetStop() {
  vehicle_.stop_ = kNoCell;
  vehicle_.queueIndex_ = vehicle_.queueModelID_ = -1;
}

Progress VehicleDriver::GiveUpStop() {
  ForgetStop();
  script_.Clear();
  script_.Add({Vehicle::SCR_CHANGE_STATE, Vehicle::STATE_RETURN_HOME_ISLAND});
  return Progress::kWait;
}

}  // namespace game
