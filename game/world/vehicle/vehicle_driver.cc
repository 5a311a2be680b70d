/*
 * Carries out the commands in a vehicle's script. Script runs the queue against kCommands, which
 * ties an opcode to its length, its handler and the checks on its arguments. A handler returns
 * kWait while its work goes on and kDone when it is over. Route commands move nothing themselves:
 * they queue a move for each leg, and those moves call Vehicle::Move tick by tick. Because a route
 * is found when its command runs, it starts from where the vehicle is by then.
 */
#include "game/world/vehicle/vehicle_driver.h"

#include "framework/util/math/graph.h"
#include "game/data/island.h"
#include "game/data/vehicle_model.h"
#include "game/island/player.h"
#include "game/state/app_data.h"
#include "game/util/command_steps.h"
#include "game/world/command_checks.h"

namespace game {
namespace {

using namespace command_checks;

constexpr auto IsCharacter = IsRowOf<&Tables::charList_>;
// The bound itself is excluded, so adding 1 lets the last state through.
constexpr auto IsState = IsBelow<Vehicle::STATE_RETURN_HOME_ISLAND + 1>;
constexpr auto IsHeading = IsBelow<direction::kCount>;

constexpr int kChartFlyingHeight = 40, kChartClimbTicks = 40;

int PaceOfLeg(size_t leg, size_t legs) {
  // Tested before the first leg, so a route of a single leg brakes instead of speeding up. Three
  // legs give speed up, cruise, slow down.
  if (leg + 1 == legs) return Vehicle::kSlowDown;
  return leg == 0 ? Vehicle::kSpeedUp : Vehicle::kCruise;
}

int LevelOfRoute(const Island& island, int moveType) {
  // In the order of the move types, sea, road, rail and sky, since the type is the index.
  const std::array levels{island.visitShipLv_, island.visitCarLv_, island.visitTrainLv_,
                          island.visitSkyLv_};
  return levels.at(moveType);
}

}  // namespace

using enum VehicleScript::Opcode;

// The length counts the opcode too: a move has 4 for opcode, x, y and pace. The checks count the
// same way, so index 1 is the first argument. A handler that reads more arguments needs a greater
// length here.
constexpr CommandKind<VehicleDriver> VehicleDriver::kCommands[] = {
    {SCR_MAP_MOVE, 4, "move over the chart", &Self::MoveStraight},
    {SCR_MAIN_MOVE, 4, "move over the island", &Self::MoveStraight},
    {SCR_MAIN_MOVE_STEP, 4, "move round a corner", &Self::MoveRoundCorner},
    {SCR_MAP_MOVE_ROUTE, 3, "find a route over the chart", &Self::RouteOverChart},
    {SCR_MAIN_MOVE_ROUTE, 3, "find a route over the island", &Self::RouteOverIsland},
    {SCR_FLOAT_BALLOON, 2, "rise", &Self::RiseOverChart},
    {SCR_DOWN_BALLOON, 2, "sink", &Self::SinkOverChart},
    {SCR_SET_MAIN_POS, 4, "appear on the island", &Self::AppearOnIsland},
    {SCR_CHANGE_STATE, 2, "change the state", &Self::ChangeState, {{1, IsState}}},
    {SCR_WAIT, 2, "wait", &Self::Wait},
    {SCR_LV_UP_CHECK, 1, "level up", &Self::LevelUp},
    {SCR_QUEUE, 4, "drive to the stop", &Self::SetQueue},
    {SCR_QUEUE_WAIT, 2, "wait in line", &Self::WaitInLine},
    {SCR_CLEAR_QUEUE, 1, "leave the line", &Self::LeaveLine},
    {SCR_SHIP_IN_QUAY, 10, "dock", &Self::Dock, {{8, NoneOr<IsHeading>}, {9, IsHeading}}},
    {SCR_CAR_STOP, 4, "halt at the bus stop", &Self::Halt},
    {SCR_STATION, 4, "halt at the station", &Self::Halt},
    {SCR_BALLOON_STOP, 4, "land", &Self::Land},
    {SCR_ARRIVE_HELI, 10, "hover", &Self::Hover, {{4, IsCharacter}, {5, IsBodyAnimation}}},
};

VehicleScript::VehicleScript() : CommandQueue(LengthIn<VehicleDriver>) {}

void VehicleDriver::Script() {
  script_.Run(*this, kCommands);
}

bool VehicleDriver::IsSound(const Command& command) {
  const auto* kind = KindOf(kCommands, command.opcode());
  // An opcode without a row passes, as there is nothing to check it against.
  return !kind || Admits(*kind, command);
}

Progress VehicleDriver::RouteOverChart(Command& command) {
  const auto [x, y] = command.Arguments<2>();
  const routes::Route route =
      routes::MoveStartWorld({vehicle_.GetRouteClass(), vehicle_.map_.Place(), {x, y}});
  // An empty route queues nothing, and the command is done all the same.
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
    // Each leg starts where the one before it ends, and only the first at the vehicle. The start
    // is needed to tell whether the leg follows an axis of the grid; one that does not is split at
    // a corner when its turn comes.
    const Pixel from = leg == 0 ? vehicle_.main_.Place() : route[leg - 1], to = route[leg];
    const int pace = PaceOfLeg(leg, route.size());
    routes::IsAlongAxis(from, to) ? script_.AddCommandMainMove(to, pace)
                                  : script_.AddCommandMainMoveStep(to, pace);
  }
}

Progress VehicleDriver::MoveStraight(Command& command) {
  const auto [x, y, pace] = command.Arguments<3>();
  // Called again every tick until Move reports the arrival, since a velocity lasts only one tick.
  return vehicle_.Move({x, y}, pace) ? Progress::kDone : Progress::kWait;
}

Progress VehicleDriver::MoveRoundCorner(Command& command) {
  const auto [x, y, pace] = command.Arguments<3>();
  const Pixel from = vehicle_.main_.Place();
  // The present heading chooses between the two possible corners.
  const bool side = vehicle_.dir_ == direction::kRight || vehicle_.dir_ == direction::kLeft;
  const Pixel corner = AppData::GetCrossPoint(from.x, from.y, x, y, side);
  // A corner that falls on the start or on the goal would make a leg of no length, so that half is
  // left out. Both halves keep the pace of the whole leg.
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
  // The tick count is the command's own argument and is raised before use. Counting from 0, the
  // first tick eases with 1, and the one that reaches 40 ends the climb.
  vehicle_.map_.h = Graph::Easing(vehicle_.map_.h, height, float{kChartClimbTicks},
                                  static_cast<float>(++ticks), 0.0f);
  return ticks < kChartClimbTicks ? Progress::kWait : Progress::kDone;
}

Progress VehicleDriver::AppearOnIsland(Command& command) {
  const auto [x, y, height] = command.Arguments<3>();
  // Sets only the motion on the island; the place on the chart stays as it was for the way back.
  vehicle_.main_.x = x;
  vehicle_.main_.y = y;
  vehicle_.main_.h = height;
  return Progress::kDone;
}

Progress VehicleDriver::ChangeState(Command& command) {
  const auto [state] = command.Arguments<1>();
  // This also switches IsMap, so moves that run from now on drive the motion of the other map, at
  // its speeds.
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
  // Compares with the level of the island's route for this kind of travel, so a vehicle never
  // outgrows its route.
  if (model.lv_ >= LevelOfRoute(vehicle_.GetIsland(), model.moveType_)) return Progress::kDone;
  const int better = VehicleModel::FindIndex(model.moveType_, model.lv_ + 1);
  // Without a model of the next level the old one stays. Only the model changes: position, script
  // and place in the line are kept.
  if (better != -1) vehicle_.modelID_ = better;
  return Progress::kDone;
}

}  // namespace game
