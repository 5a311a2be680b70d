#pragma once

#include <optional>

#include "game/island/human/routes.h"
#include "game/util/command_queue.h"
#include "game/world/vehicle/vehicle.h"

namespace game {

class Character;

/// Carries out a vehicle's commands for one tick. It keeps nothing itself: all progress lies in the
/// vehicle and its commands. A command that changes its phase goes on in the next tick.
class VehicleDriver {
 public:
  /// Between two guests who get off, and after one who gets on.
  static constexpr int kDoorTicks = 10;

  static const CommandKind<VehicleDriver> kCommands[];

  explicit VehicleDriver(Vehicle& vehicle) : vehicle_(vehicle), script_(vehicle.script_) {}

  void Script();
  /// Whether a command from a save can be carried out. Unknown ones only block their queue.
  static bool IsSound(const Command& command);

  /// The guest who is seen leaving a helicopter.
  struct Jumper {
    int character, pose, frame;
    Pixel place;  // lifted by the height
  };
  static std::optional<Jumper> FindJumper(const Command& command);

 private:
  using Self = VehicleDriver;

  // Getting about (vehicle_driver.cc).
  Progress RouteOverChart(Command& command);
  Progress RouteOverIsland(Command& command);
  Progress MoveStraight(Command& command);
  Progress MoveRoundCorner(Command& command);
  Progress RiseOverChart(Command& command);
  Progress SinkOverChart(Command& command);
  Progress AppearOnIsland(Command& command);
  Progress ChangeState(Command& command);
  Progress Wait(Command& command);
  Progress LevelUp(Command& command);
  routes::Route FindIslandRoute(Pixel goal, int dir) const;
  void AddIslandMoves(const routes::Route& route);
  Progress EaseChartHeight(Command& command, float height);

  // Lining up (vehicle_line.cc).
  Progress SetQueue(Command& command);
  Progress WaitInLine(Command& command);
  Progress LeaveLine(Command& command);
  bool IsStopUsable() const;
  void MoveUpInLine();
  void ArriveQueue();
  void ClearQueue();
  Progress ReturnQueue();

  // At the stop (vehicle_stops.cc).
  Progress Dock(Command& command);
  Progress BeginDocking(Command& command);
  bool Glide(int& counter, Pixel from, Pixel to);
  Progress Halt(Command& command);
  Progress Land(Command& command);
  static float Climb(int from, int to, int ticks);
  bool Unload(int& counter, int& guestsLeft, Cell step = {}, Pixel offset = {});
  const Character* NextGuest();
  void AddGuest(const Character& character, Cell step, Pixel offset);
  Progress Depart(std::optional<Pixel> exit);

  // Over the stop (vehicle_hover.cc).
  Progress Hover(Command& command);
  void DescendToHover(Command& command);
  void SendNextJumper(Command& command);
  void Jump(Command& command);

  static constexpr int kClimbTicks = 30;

  Vehicle& vehicle_;
  VehicleScript& script_;
};

}  // namespace game
