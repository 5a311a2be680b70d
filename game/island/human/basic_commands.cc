#include "game/island/human/commands.h"
#include "game/island/human/human.h"
#include "game/island/human/poses.h"
#include "game/island/human/visiting.h"
#include "game/island/player.h"
#include "game/util/isometric.h"

namespace game::commands {
namespace {

constexpr int kTicksPerLook = 10;

bool FacesAlongColumns(const Human& human) {
  return human.dir_ == Human::DIR_RIGHT || human.dir_ == Human::DIR_LEFT;
}

}  // namespace

Progress Move(Human& human, Command& command) {
  const auto [x, y, rapid] = command.Arguments<3>();
  if (human.IsInBattle()) return Progress::kWait;
  if (human.Move({x, y}, static_cast<float>(rapid))) return Progress::kDone;
  return DoneIf(human.IsGuest() && !visiting::SpendStamina(human));
}

Progress MoveStep(Human& human, Command& command) {
  const auto [x, y, rapid, side] = command.Arguments<4>();
  const Pixel from = human.GetPosition();
  const Pixel to{x, y};
  const bool firstSide = side == HumanScript::kSideByFacing ? FacesAlongColumns(human) : side == 1;
  const Pixel corner = Isometric::GetCrossPoint(from.x, from.y, x, y, firstSide);
  if (corner != from) human.script_.AddCommandMove(corner, rapid);
  if (corner != to) human.script_.AddCommandMove(to, rapid);
  return Progress::kDone;
}

Progress MoveRoute(Human& human, Command& command) {
  const auto [x, y, rapid, offset] = command.Arguments<4>();
  human.MoveStart({x, y}, rapid, offset);
  return Progress::kDone;
}

// Nobody spins round at once: a half turn shows the face on the way.
Progress Rotate(Human& human, Command& command) {
  auto [dir, pause] = command.Arguments<2>();
  if (pause > 0) {
    --pause;
    return Progress::kWait;
  }
  if (dir == direction::Opposite(human.dir_)) {
    human.dir_ = FacesAlongColumns(human) ? Human::DIR_DOWN : Human::DIR_RIGHT;
    pause = 1;
    return Progress::kWait;
  }
  human.dir_ = dir;
  return Progress::kDone;
}

Progress Wait(Human& human, Command& command) {
  auto [ticks, stopAnimation] = command.Arguments<2>();
  if (stopAnimation == 1) human.frame_ = 0;
  return DoneIf(--ticks <= 0);
}

Progress Animation(Human& human, Command& command) {
  auto [seb, frame, ticks] = command.Arguments<3>();
  human.overwriteSeb_ = seb;
  human.frame_ = ++frame;
  return DoneIf(--ticks <= 0);
}

Progress KyoroKyoro(Human& human, Command& command) {
  auto [ticks, started, passed] = command.Arguments<3>();
  started = true;
  if (!human.IsGuest()) {
    human.overwriteSeb_ = poses::Look(human);
    human.frame_ = passed / kTicksPerLook % poses::CountFrames(human, human.overwriteSeb_);
  }
  ++passed;
  return DoneIf(--ticks <= 0);
}

Progress Fukidashi(Human& human, Command& command) {
  const auto [balloon, time] = command.Arguments<2>();
  human.SetFukidashi(balloon, time);
  return Progress::kDone;
}

Progress State(Human& human, Command& command) {
  const auto [state, init] = command.Arguments<2>();
  human.state_ = state;
  if (init == 1) human.ChangeState(state);
  return Progress::kDone;
}

Progress Hide(Human& human, Command& command) {
  const auto [shown] = command.Arguments<1>();
  human.hide_ = shown == 0;
  return Progress::kDone;
}

Progress ChangeMoveState(Human& human, Command& command) {
  std::tie(human.moveState_) = command.Arguments<1>();
  return Progress::kDone;
}

Progress SetProcessStep(Human& human, Command& command) {
  std::tie(human.processStep_) = command.Arguments<1>();
  return Progress::kDone;
}

Progress SetMapMoveMode(Human& human, Command& command) {
  const auto [mode] = command.Arguments<1>();
  human.mapMoveMode_ = static_cast<Human::MapMoveMode>(mode);
  return Progress::kDone;
}

Progress SetVehicle(Human& human, Command& command) {
  const auto [type] = command.Arguments<1>();
  human.vehicleType_ = static_cast<Human::VehicleType>(type);
  return Progress::kDone;
}

// It stays at the head, where `Script` finds it.
Progress Remove(Human& /*human*/, Command& /*command*/) {
  return Progress::kWait;
}

}  // namespace game::commands
