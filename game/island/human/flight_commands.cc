/*
 * Runs the flights by balloon or suit as scripted commands. A command keeps its target, step,
 * counter and height in its own arguments, so the handler picks up on the next run where it
 * stopped. The climb comes first and then hands over to the movement; MapMoveBalloon also glides
 * down at its target, and BalloonArriveDown is a descent alone.
 */
#include "framework/util/math/graph.h"
#include "game/island/human/commands.h"
#include "game/island/human/human.h"

namespace game::commands {
namespace {

enum FlightStep : int { kClimb, kCruise, kDescend };

constexpr int kEdging = 80;
constexpr int kArrivalHeight = 2 * Human::kFlyingHeight;
constexpr int kBalloonTakeOffTime = 60;
constexpr int kSuitTakeOffTime = 30;

/// The way up or down over the world map and at the arrival.
int GlideTime(const Human& flyer) {
  return flyer.vehicleType_ == Human::VEHICLE_TYPE_VELMOMAN ? 20 : 40;
}

/// Changes the height at which the flyer is drawn; true when the time is over.
bool Glide(Command& flight, int from, int to, int ticks) {
  // The bindings refer to the command's arguments, so the new counter and height outlast this
  // call. When the time is over, the height is left as it was.
  auto [x, y, step, counter, height] = flight.Arguments<5>();
  if (CountUpTo(counter, ticks)) return true;
  height = Graph::Easing(from, to, ticks, counter, kEdging);
  return false;
}

Progress Climb(Command& flight, int ticks) {
  auto [x, y, step] = flight.Arguments<3>();
  if (Glide(flight, 0, Human::kFlyingHeight, ticks)) step = kCruise;
  return Progress::kWait;
}

}  // namespace

Progress BalloonFloatToMove(Human& flyer, Command& flight) {
  const auto [x, y, step] = flight.Arguments<3>();
  return step == kClimb ? Climb(flight, kBalloonTakeOffTime) : DoneIf(flyer.Move({x, y}));
}

Progress VelmoManFloatToMove(Human& flyer, Command& flight) {
  const auto [x, y, step] = flight.Arguments<3>();
  if (step == kClimb) return Climb(flight, kSuitTakeOffTime);
  // The suit's way is left to a route command queued behind this one, while the balloon moves
  // within its own command.
  flyer.script_.AddCommandMoveRoute({x, y});
  return Progress::kDone;
}

Progress MapMoveBalloon(Human& flyer, Command& flight) {
  auto [x, y, step] = flight.Arguments<3>();
  // Halts the flight in its current step while the player is in battle.
  if (flyer.IsInBattle()) return Progress::kWait;
  if (step == kClimb) return Climb(flight, GlideTime(flyer));
  if (step == kDescend) return DoneIf(Glide(flight, Human::kFlyingHeight, 0, GlideTime(flyer)));
  if (flyer.Move({x, y})) step = kDescend;
  return Progress::kWait;
}

Progress BalloonArriveDown(Human& flyer, Command& flight) {
  return DoneIf(Glide(flight, kArrivalHeight, 0, GlideTime(flyer)));
}

}  // namespace game::commands
