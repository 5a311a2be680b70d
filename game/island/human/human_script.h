#pragma once

#include <cstdint>

#include "game/util/command_queue.h"
#include "game/world/grid.h"

namespace game {

/// A person's command queue, with a builder for every command. The builders fix the layouts, which
/// saves hold: the arguments first, then the counters in which the command keeps its progress. What
/// a builder leaves out at the end is 0. A `rapid` of 0 is the person's own speed, and a negative
/// one moves at once.
class HumanScript : public CommandQueue {
 public:
  enum Opcode : int32_t {
    SCR_MOVE = 0,
    SCR_MOVE_STEP = 1,
    SCR_MOVE_ROUTE = 2,
    SCR_MOVE_ACL = 3,  // Has no step.
    SCR_ROTATE = 4,
    SCR_STATE = 5,
    SCR_REMOVE = 6,
    SCR_WAIT = 7,
    SCR_ANIMATION = 8,
    SCR_FUKIDASHI = 9,
    SCR_WORK = 22,
    SCR_SEARCH_HOUSE_OR_REST = 23,
    SCR_HARVEST = 24,
    SCR_BUILD = 25,
    SCR_PLACE_ANIME = 26,
    SCR_RESET_WORKER_SEB = 27,
    SCR_HIDE = 28,
    SCR_KYORO_KYORO = 29,
    SCR_CHANGE_MOVE_STATE = 31,
    SCR_SAILING_MOVE = 32,  // Has no step.
    SCR_SET_PROCESS_STEP = 33,
    SCR_START_SEARCH = 34,
    SCR_FIND_HARVEST_ICON = 35,
    SCR_NO_HOUSE_REST = 36,
    SCR_REST_HOUSE = 37,
    SCR_ENEMY_REST_HEAL = 38,
    SCR_GO_PORT = 39,
    SCR_MEET_PORT = 40,
    SCR_ISLAND_OUT = 41,
    SCR_SAILING = 42,
    SCR_ISLAND_IN = 43,
    SCR_SET_MAP_MOVE_MODE = 44,
    SCR_GO_AREA = 45,
    SCR_WORK_CHIP_FRAME_RESET = 46,
    SCR_REPAIR_SURVIVAL = 47,
    SCR_FIRST_GET_HOUSE = 48,
    SCR_DOJO = 49,
    SCR_CARRY_HARVEST = 50,
    SCR_BALLOON_FLOAT_TO_MOVE = 51,
    SCR_MAP_MOVE_BALLOON = 52,
    SCR_BALLOON_ARRIVE_DOWN = 53,
    SCR_SET_VEHICLE = 54,
    SCR_VELMOMAN_FLOAT_TO_MOVE = 55,
    SCR_VISIT_QUEUE = 200,
    SCR_VISIT_QUEUE_WAIT = 201,
    SCR_VISIT_ACTION = 202,
    SCR_VISIT_HOTEL = 203,
    SCR_ADD_MONEY = 300,
    SCR_ADD_HARVEST_MONEY = 301,
    SCR_HARVEST_ALL_END_CHECK = 500,
  };

  /// The side of a corner move that follows from where the person is facing.
  static constexpr int kSideByFacing = -1;

  HumanScript();

  /// The place of the first command with this opcode, or -1.
  int SearchScript(int opcode) const;

  // Walking and standing.

  void AddCommandMove(Pixel to, int rapid = 0) { Add({SCR_MOVE, to.x, to.y, rapid}); }
  /// Along the two axes of the map, round a corner.
  void AddCommandMoveStep(Pixel to, int rapid = 0, int side = kSideByFacing) {
    Add({SCR_MOVE_STEP, to.x, to.y, rapid, side});
  }
  void AddCommandMoveRoute(Pixel to, int rapid = 0, int offset = 0) {
    Add({SCR_MOVE_ROUTE, to.x, to.y, rapid, offset});
  }
  void InsertCommandMoveRoute(Pixel to) { InsertFront({SCR_MOVE_ROUTE, to.x, to.y}); }
  void AddCommandRotate(int dir) { Add({SCR_ROTATE, dir}); }
  /// Holds the person for `wait` - 1 ticks.
  void AddCommandWait(int wait, bool stopAnimation = true) { Add({SCR_WAIT, wait, stopAnimation}); }
  void InsertCommandwait(int wait) { InsertFront({SCR_WAIT, wait, true}); }
  void AddCommandAnimation(int seb, int frame, int count) {
    Add({SCR_ANIMATION, seb, frame, count});
  }
  /// Looks about.
  void AddCommandKyoroKyoro(int ticks) { Add({SCR_KYORO_KYORO, ticks}); }
  /// Shows a speech balloon.
  void AddCommandFukidashi(int balloon, int time) { Add({SCR_FUKIDASHI, balloon, time}); }

  // Changes that must wait for their turn.

  void AddCommandState(int state, bool init = true) { Add({SCR_STATE, state, init}); }
  void AddCommandHide(bool hide) { Add({SCR_HIDE, hide ? 0 : 1}); }
  void AddCommandChangeMoveState(int routeClass) { Add({SCR_CHANGE_MOVE_STATE, routeClass}); }
  void AddCommandSetProcessStep(int step) { Add({SCR_SET_PROCESS_STEP, step}); }
  void AddCommandSetMapMoveMode(int mode) { Add({SCR_SET_MAP_MOVE_MODE, mode}); }
  void AddCommandSetVehicle(int type) { Add({SCR_SET_VEHICLE, type}); }
  void AddCommandRemove() { Add({SCR_REMOVE}); }

  // Work.

  void AddCommandWork(int time) { Add({SCR_WORK, time}); }
  void AddCommandFindHarvestIcon(int reserve) { Add({SCR_FIND_HARVEST_ICON, 0, 0, 0, reserve}); }
  /// Gathers the harvest with this tool, or by hand for -1.
  void AddCommandPlaceAnime(int tool) { Add({SCR_PLACE_ANIME, tool, 0, 1}); }
  void AddCommandHarvest(int type, int num, int itemIndex, int height) {
    Add({SCR_HARVEST, type, num, itemIndex, height});
  }
  void AddCommandCarryHarvest(int harvest, Cell from) {
    Add({SCR_CARRY_HARVEST, harvest, 0, 0, from.x, from.y});
  }
  void AddCommandWorkChipFrameReset() { Add({SCR_WORK_CHIP_FRAME_RESET}); }
  void AddCommandResetWorkerseb() { Add({SCR_RESET_WORKER_SEB}); }
  void AddCommandHarvestAllEnd() { Add({SCR_HARVEST_ALL_END_CHECK}); }
  void AddCommandBuild(int time) { Add({SCR_BUILD, time}); }
  void AddCommandRepairSurvival(int tool) { Add({SCR_REPAIR_SURVIVAL, tool}); }
  void AddCommandDojo() { Add({SCR_DOJO}); }

  // Rest.

  void AddCommandSearchHouseOrRest() { Add({SCR_SEARCH_HOUSE_OR_REST}); }
  void AddCommandFirstGetHouse() { Add({SCR_FIRST_GET_HOUSE}); }
  void AddCommandNoHouseRest() { Add({SCR_NO_HOUSE_REST}); }
  void AddCommandRestHouse() { Add({SCR_REST_HOUSE}); }
  void AddCommandEnemyRestHeal() { Add({SCR_ENEMY_REST_HEAL}); }

  // Trips.

  void AddCommandGoPort() { Add({SCR_GO_PORT}); }
  void AddCommandMeetPort() { Add({SCR_MEET_PORT}); }
  void AddCommandIslandOut() { Add({SCR_ISLAND_OUT}); }
  void AddCommandSailing() { Add({SCR_SAILING}); }
  void AddCommandIslandIn() { Add({SCR_ISLAND_IN}); }
  void AddCommandGoArea() { Add({SCR_GO_AREA}); }
  void AddCommandStartSearch(int areaID) { Add({SCR_START_SEARCH, areaID}); }
  void AddCommandBalloonFloatToMove(Pixel to) { AddFlight(SCR_BALLOON_FLOAT_TO_MOVE, to); }
  void AddCommandVelmoManFloatToMove(Pixel to) { AddFlight(SCR_VELMOMAN_FLOAT_TO_MOVE, to); }
  void AddCommandMapMoveBalloon(Pixel to) { AddFlight(SCR_MAP_MOVE_BALLOON, to); }
  void AddCommandBalloonArriveDown(Pixel to) { AddFlight(SCR_BALLOON_ARRIVE_DOWN, to); }

  // Visits.

  void AddCommandVisitQueue(Cell place) { Add({SCR_VISIT_QUEUE, place.x, place.y}); }
  void AddCommandVisitQueueWait() { Add({SCR_VISIT_QUEUE_WAIT}); }
  void AddCommandVisitAction() { Add({SCR_VISIT_ACTION}); }
  void AddCommandVisitHotel() { Add({SCR_VISIT_HOTEL}); }
  void InsertCommandAddMoney(int money) { InsertFront({SCR_ADD_MONEY, money}); }
  void InsertCommandHarvestMoney(int harvest) { InsertFront({SCR_ADD_HARVEST_MONEY, harvest}); }

 private:
  void AddFlight(Opcode opcode, Pixel to) { Add({opcode, to.x, to.y}); }
};

}  // namespace game
