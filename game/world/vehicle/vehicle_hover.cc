/*
 * Runs the helicopter's stop as one long command, a step per tick: move from the entry height to
 * the hover height, let guests jump one after another, then climb away. The progress, down to the
 * jumper's pose and height, sits in the command's elements, which saves keep, so their order must
 * not change. Picking a guest and jumping alternate until the guest count is used up. FindJumper
 * reads the same elements to tell who is in the air and where.
 */
#include "framework/util/math/graph.h"
#include "game/data/character.h"
#include "game/data/island.h"
#include "game/numbers/world_animations.h"
#include "game/state/app_data.h"
#include "game/world/vehicle/landmarks.h"
#include "game/world/vehicle/vehicle_driver.h"

// The helicopter hangs over its stop, and its guests jump.
namespace game {
namespace {

namespace hover {
enum Element { kPhase = 1, kGuestsLeft, kCounter, kGuest, kPose, kFrame, kX, kY, kHeight };
enum Phase { kDescend, kNextGuest, kInDoor, kJump, kRise };
// The jump curve runs to 4096 in steps of 204: tick 20 gives 4080 and still moves the jumper, tick
// 21 gives 4284 and hands the guest to AddGuest.
constexpr int kDoorX = -4, kCurveStep = 204, kCurveEnd = 4096;
}  // namespace hover

}  // namespace

Progress VehicleDriver::Hover(Command& command) {
  using namespace hover;
  switch (command[kPhase]) {
    case kDescend:
      DescendToHover(command);
      break;
    case kNextGuest:
      SendNextJumper(command);
      break;
    case kInDoor:
    case kJump:
      Jump(command);
      break;
    default:
      if (++command[kCounter] >= kClimbTicks) return Progress::kDone;
      vehicle_.main_.h = Climb(Vehicle::SKY_HEIGHT, Vehicle::kHelicopterHeight, command[kCounter]);
  }
  return Progress::kWait;
}

void VehicleDriver::DescendToHover(Command& command) {
  auto [phase, guestsLeft, counter] = command.Arguments<3>();
  // Two small steps bring its door over the middle of the cell.
  if (++counter <= 2) {
    vehicle_.main_.x += 2;
    vehicle_.main_.y += 1;
  }
  if (counter < kClimbTicks) {
    vehicle_.main_.h = Climb(Vehicle::kHelicopterHeight, Vehicle::SKY_HEIGHT, counter);
    return;
  }
  guestsLeft = vehicle_.GetIsland().GetVehicleGuestNum();
  phase = hover::kNextGuest;
}

void VehicleDriver::SendNextJumper(Command& command) {
  auto [phase, guestsLeft, counter, guest, pose, frame, x, y, height] = command.Arguments<9>();
  counter = 0;
  if (guestsLeft <= 0) {
    phase = hover::kRise;
    return;
  }
  // Counted down before the pick, so a tick that finds nobody still uses up a turn and the command
  // cannot stay in this phase for ever.
  --guestsLeft;
  const Character* next = landmarks::PickAny(vehicle_.GetIsland().GetFindGuest());
  if (!next) return;
  guest = next->id_;
  pose = anim::body::WALK_DOWN;
  frame = 0;
  x = vehicle_.main_.Place().x + hover::kDoorX;
  y = vehicle_.main_.Place().y;
  height = vehicle_.main_.Height();
  phase = hover::kInDoor;
}

void VehicleDriver::Jump(Command& command) {
  using namespace hover;
  const int ticks = ++command[kCounter];
  if (command[kPhase] == kInDoor) {
    // The guest stands in the door for ten ticks; the eleventh starts the jump with a fresh
    // counter.
    if (ticks <= kDoorTicks) return;
    command[kPose] = anim::body::JUMP_DOWN;
    command[kCounter] = 0;
    command[kPhase] = kJump;
  } else if (ticks * kCurveStep < kCurveEnd) {
    constexpr int kFall = Vehicle::SKY_HEIGHT;
    const int door = vehicle_.main_.Height();
    command[kHeight] =
        Graph::Bezier(0, door, 0, door + kFall, 0, door - kFall, ticks * kCurveStep)[1];
  } else {
    AddGuest(AppData::GetInstance().charList_[command[kGuest]], {}, {});
    command[kPhase] = kNextGuest;
  }
}

std::optional<VehicleDriver::Jumper> VehicleDriver::FindJumper(const Command& command) {
  using namespace hover;
  if (command.opcode() != Vehicle::SCR_ARRIVE_HELI) return std::nullopt;
  // Before the first pick the guest element is still 0, which would read as character 0, so the
  // other phases must yield nothing.
  if (command[kPhase] != kInDoor && command[kPhase] != kJump) return std::nullopt;
  return Jumper{command[kGuest],
                command[kPose],
                command[kFrame],
                {command[kX], command[kY] - command[kHeight]}};
}

}  // namespace game
