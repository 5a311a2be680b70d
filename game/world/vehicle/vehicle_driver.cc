#include "game/world/vehicle/vehicle_driver.h"

#include "framework/util/math/graph.h"
#include "game/data/island.h"
#include "game/data/vehicle_model.h"
#include "game/island/player.h"
#include "game/state/app_data.h"
#include "game/util/command_steps.h"

namespace game {
namespace {

constexpr int kChartFlyingHeight = 40, kChartClimbTicks = 40;

int PaceOfLeg(size_t leg, size_t legs) {
  if (leg + 1 == legs) return Vehicle::kSlowDown;
  return leg == 0 ? Vehicle::kSpeedUp : Vehicle::kCruise;
}

int LevelOfRoute(const Island& island, int moveType) {
  const std::array levels{island.visitShipLv_, island.visitCarLv_, island.visitTrainLv_,
                          island.visitSkyLv_};
  return levels.at(moveType);
}

}  // namespace

void VehicleDriver::Script() {
  using enum VehicleScript::Opcode;
  using Driver = VehicleDriver;
  static constexpr CommandKind<Driver> kKinds[] = {
      {SCR_MAP_MOVE, "move over the chart", &Driver::MoveStraight},
      {SCR_MAIN_MOVE, "move over the island", &Driver::MoveStraight},
      {SCR_MAIN_MOVE_STEP, "move round a corner", &Driver::MoveRoundCorner},
      {SCR_MAP_MOVE_ROUTE, "find a route over the chart", &Driver::RouteOverChart},
      {SCR_MAIN_MOVE_ROUTE, "find a route over the island", &Driver::RouteOverIsland},
      {SCR_FLOAT_BALLOON, "rise", &Driver::RiseOverChart},
      {SCR_DOWN_BALLOON, "sink", &Driver::SinkOverChart},
      {SCR_SET_MAIN_POS, "appear on the island", &Driver::AppearOnIsland},
      {SCR_CHANGE_STATE, "change the state", &Driver::ChangeState},
      {SCR_WAIT, "wait", &Driver::Wait},
      {SCR_LV_UP_CHECK, "level up", &Driver::LevelUp},
      {SCR_QUEUE, "drive to the stop", &Driver::SetQueue},
      {SCR_QUEUE_WAIT, "wait in line", &Driver::WaitInLine},
      {SCR_CLEAR_QUEUE, "leave the line", &Driver::LeaveLine},
      {SCR_SHIP_IN_QUAY, "dock", &Driver::Dock},
      {SCR_CAR_STOP, "halt at the bus stop", &Driver::Halt},
      {SCR_STATION, "halt at the station", &Driver::Halt},
      {SCR_BALLOON_STOP, "land", &Driver::Land},
      {SCR_ARRIVE_HELI, "hover", &Driver::Hover},
  };
  script_.Run(*this, kKinds);
}

Progress VehicleDriver::RouteOverChart(Command& command) {
  const auto [x, y] = command.Arguments<2>();
  const routes::Route route =
      routes::MoveStartWorld({vehicle_.GetRouteClass(), vehicle_.map_.Place(), {x, y}});
  for (size_t leg = 0; leg < route.size(); ++leg) {
    script_.AddCommandMapMove(route[leg], PaceOfLeg(leg, route.size()));
  }
  return Progress::kDone;
}

Progress VehicleDriver::RouteOverIsland(Command& command) {
  const auto [x, y] = command.Arguments<2>();
  AddIslandMoves(FindIslandRoute({x, y}, vehicle_.dir_));
  return Progress::kDone;
}

routes::Route VehicleDriver::FindIslandRoute(Pixel goal, int dir) const {
  return routes::MoveStart(AppData::GetPlayer().GetHomeMap(), /*isHuman=*/false,
                           {vehicle_.GetRouteClass(), vehicle_.main_.Place(), goal}, dir);
}

void VehicleDriver::AddIslandMoves(const routes::Route& route) {
  for (size_t leg = 0; leg < route.size(); ++leg) {
    const Pixel from = leg == 0 ? vehicle_.main_.Place() : route[leg - 1], to = route[leg];
    const int pace = PaceOfLeg(leg, route.size());
    routes::IsAlongAxis(from, to) ? script_.AddCommandMainMove(to, pace)
                                  : script_.AddCommandMainMoveStep(to, pace);
  }
}

Progress VehicleDriver::MoveStraight(Command& command) {
  const auto [x, y, pace] = command.Arguments<3>();
  return vehicle_.Move({x, y}, pace) ? Progress::kDone : Progress::kWait;
}

Progress VehicleDriver::MoveRoundCorner(Command& command) {
  const auto [x, y, pace] = command.Arguments<3>();
  const Pixel from = vehicle_.main_.Place();
  const bool side = vehicle_.dir_ == direction::kRight || vehicle_.dir_ == direction::kLeft;
  const Pixel corner = AppData::GetCrossPoint(from.x, from.y, x, y, side);
  if (corner != from) script_.AddCommandMainMove(corner, pace);
  if (corner != Pixel{x, y}) script_.AddCommandMainMove({x, y}, pace);
  return Progress::kDone;
}

Progress VehicleDriver::RiseOverChart(Command& command) {
  return EaseChartHeight(command, kChartFlyingHeight);
}

Progress VehicleDriver::SinkOverChart(Command& command) {
  return EaseChartHeight(command, 0);
}

// Each tick eases from where the last has left it.
Progress VehicleDriver::EaseChartHeight(Command& command, float height) {
  auto [ticks] = command.Arguments<1>();
  vehicle_.map_.h = Graph::Easing(vehicle_.map_.h, height, float{kChartClimbTicks},
                                  static_cast<float>(++ticks), 0.0f);
  return ticks < kChartClimbTicks ? Progress::kWait : Progress::kDone;
}

Progress VehicleDriver::AppearOnIsland(Command& command) {
  const auto [x, y, height] = command.Arguments<3>();
  vehicle_.main_.x = x;
  vehicle_.main_.y = y;
  vehicle_.main_.h = height;
  return Progress::kDone;
}

Progress VehicleDriver::ChangeState(Command& command) {
  const auto [state] = command.Arguments<1>();
  vehicle_.state_ = static_cast<Vehicle::State>(state);
  vehicle_.processStep_ = vehicle_.frame_ = 0;
  return Progress::kDone;
}

Progress VehicleDriver::Wait(Command& command) {
  return CountDown(command);
}

// By one level a trip at most.
Progress VehicleDriver::LevelUp(Command&) {
  const VehicleModel& model = vehicle_.GetModel();
  if (model.lv_ >= LevelOfRoute(vehicle_.GetIsland(), model.moveType_)) return Progress::kDone;
  const int better = VehicleModel::FindIndex(model.moveType_, model.lv_ + 1);
  if (better != -1) vehicle_.modelID_ = better;
  return Progress::kDone;
}

}  // namespace game
