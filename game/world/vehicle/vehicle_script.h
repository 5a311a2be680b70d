#pragma once

#include "game/util/command_queue.h"
#include "game/world/grid.h"

namespace game {

/// A vehicle's command queue, with a builder for every command. The builders fix the layouts, which
/// saves hold: the arguments, or the phase and the counters in which the command keeps its
/// progress. What a builder leaves out at the end is 0. A `pace` is one of `Vehicle::Pace`.
class VehicleScript : public CommandQueue {
 public:
  enum Opcode : int {
    SCR_MAP_MOVE_ROUTE,
    SCR_MAP_MOVE,
    SCR_CHANGE_STATE,
    SCR_SET_MAIN_POS,
    SCR_FLOAT_BALLOON,
    SCR_DOWN_BALLOON,
    SCR_MAIN_MOVE_ROUTE,
    SCR_MAIN_MOVE,
    SCR_MAIN_MOVE_STEP,
    SCR_SHIP_IN_QUAY,
    SCR_WAIT,
    SCR_QUEUE,
    SCR_QUEUE_WAIT,
    SCR_CLEAR_QUEUE,
    SCR_CAR_STOP,
    SCR_STATION,
    SCR_BALLOON_STOP,
    SCR_LV_UP_CHECK,
    SCR_ARRIVE_HELI,
  };

  VehicleScript();

  void AddCommandChangeState(int state) { Add({SCR_CHANGE_STATE, state}); }
  void AddCommandWait(int wait) { Add({SCR_WAIT, wait}); }
  void AddCommandLvupCheck() { Add({SCR_LV_UP_CHECK}); }

  // On the sea chart.
  void AddCommandMapMoveRoute(Pixel to) { Add({SCR_MAP_MOVE_ROUTE, to.x, to.y}); }
  void AddCommandMapMove(Pixel to, int pace) { Add({SCR_MAP_MOVE, to.x, to.y, pace}); }
  void AddCommandFloatBalloon() { Add({SCR_FLOAT_BALLOON}); }
  void AddCommandDownBalloon() { Add({SCR_DOWN_BALLOON}); }

  // On the island.
  void AddCommandsetMainPos(Pixel at, int height) { Add({SCR_SET_MAIN_POS, at.x, at.y, height}); }
  void AddCommandMainMoveRoute(Pixel to) { Add({SCR_MAIN_MOVE_ROUTE, to.x, to.y}); }
  void AddCommandMainMove(Pixel to, int pace) { Add({SCR_MAIN_MOVE, to.x, to.y, pace}); }
  /// Along the two axes of the map, round a corner.
  void AddCommandMainMoveStep(Pixel to, int pace) { Add({SCR_MAIN_MOVE_STEP, to.x, to.y, pace}); }

  // In the line at a stop.
  void AddCommandQueue(Cell stop, int dir) { Add({SCR_QUEUE, stop.x, stop.y, dir}); }
  void AddCommandQueueWait(int dir) { Add({SCR_QUEUE_WAIT, dir}); }
  void AddCommandClearQueue() { Add({SCR_CLEAR_QUEUE}); }

  // Letting guests off and on.
  void AddCommandShipInQuay() { Add({SCR_SHIP_IN_QUAY, 0, 0, 0, 0, 0, 0, 0, direction::kNone}); }
  void AddCommandCarStop() { Add({SCR_CAR_STOP}); }
  void AddCommandStation() { Add({SCR_STATION}); }
  void AddCommandBalloonStop() { Add({SCR_BALLOON_STOP}); }
  void AddCommandArriveHeli() { Add({SCR_ARRIVE_HELI}); }
};

}  // namespace game
