#include "game/island/human/commands.h"

#include <algorithm>
#include <iterator>

#include "game/data/harvest.h"
#include "game/data/survival.h"
#include "game/island/human/human.h"
#include "game/island/human/poses.h"
#include "game/state/drawing/balloons.h"
#include "game/world/command_checks.h"

namespace game::commands {
namespace {

using namespace command_checks;
using enum HumanScript::Opcode;

constexpr auto IsBalloon = IsBelow<Balloons::BALLOON_ID_MAX>;
constexpr auto IsWayOfTravel = IsBelow<Human::MAP_MOVE_MODE_SKY + 1>;
constexpr auto IsVehicle = IsBelow<Human::VEHICLE_TYPE_VELMOMAN + 1>;
constexpr auto IsTool = IsRowOf<&Tables::survivalList_>;
constexpr auto IsHarvest = IsRowOf<&Tables::harvestList_>;

// The most frequent come first.
constexpr CommandKind<Human, Handler*> kCommands[] = {
    {SCR_MOVE, 4, "move", Move},
    {SCR_WORK, 3, "work", Work},
    {SCR_WAIT, 3, "wait", Wait},
    {SCR_REST_HOUSE, 4, "rest at home", RestHouse},
    {SCR_VISIT_QUEUE_WAIT, 1, "wait in line", VisitQueueWait},
    {SCR_VISIT_ACTION, 5, "visit", VisitAction},
    {SCR_KYORO_KYORO, 4, "look about", KyoroKyoro},

    {SCR_MOVE_STEP, 5, "move round a corner", MoveStep},
    {SCR_MOVE_ROUTE, 5, "plan a route", MoveRoute},
    {SCR_ROTATE, 3, "turn", Rotate, {{1, IsBelow<Human::DIR_END>}}},
    {SCR_ANIMATION, 4, "animate", Animation},
    {SCR_FUKIDASHI, 3, "show a balloon", Fukidashi, {{1, NoneOr<IsBalloon>}}},
    {SCR_STATE, 3, "change state", State},
    {SCR_HIDE, 2, "hide or show", Hide},
    {SCR_CHANGE_MOVE_STATE, 2, "change the class of routes", ChangeMoveState},
    {SCR_SET_PROCESS_STEP, 2, "set the state's step", SetProcessStep},
    {SCR_SET_MAP_MOVE_MODE, 2, "change the way of travel", SetMapMoveMode, {{1, IsWayOfTravel}}},
    {SCR_SET_VEHICLE, 2, "change vehicle", SetVehicle, {{1, IsVehicle}}},
    {SCR_REMOVE, 1, "vanish", Remove},

    {SCR_FIND_HARVEST_ICON, 5, "find a harvest", FindHarvestIcon},
    {SCR_PLACE_ANIME, 5, "gather", PlaceAnime, {{1, NoneOr<IsTool>}}},
    {SCR_HARVEST, 6, "gain points", Gain},
    {SCR_CARRY_HARVEST, 6, "carry a harvest to a shop", CarryHarvest, {{1, IsHarvest}}},
    {SCR_WORK_CHIP_FRAME_RESET, 1, "clear the field", WorkChipFrameReset},
    {SCR_RESET_WORKER_SEB, 1, "put the tool away", ResetWorkerSeb},
    {SCR_HARVEST_ALL_END_CHECK, 1, "end the round of fields", HarvestAllEndCheck},
    {SCR_BUILD, 3, "build", Build},
    {SCR_REPAIR_SURVIVAL, 5, "repair a tool", RepairSurvival, {{1, IsTool}}},
    {SCR_DOJO, 4, "train", Dojo},

    {SCR_SEARCH_HOUSE_OR_REST, 1, "look for a house", SearchHouseOrRest},
    {SCR_FIRST_GET_HOUSE, 1, "settle in", FirstGetHouse},
    {SCR_NO_HOUSE_REST, 6, "rest outdoors", NoHouseRest},
    {SCR_ENEMY_REST_HEAL, 9, "heal", EnemyRestHeal},

    {SCR_GO_PORT, 2, "go to the wharf", GoPort},
    {SCR_MEET_PORT, 1, "wait for the party", MeetPort},
    {SCR_ISLAND_OUT, 2, "leave the island", IslandOut},
    {SCR_SAILING, 1, "cross the world map", Sailing},
    {SCR_ISLAND_IN, 1, "land", IslandIn},
    {SCR_GO_AREA, 1, "go to the area", GoArea},
    {SCR_START_SEARCH, 2, "start the course", StartSearch},
    {SCR_BALLOON_FLOAT_TO_MOVE, 6, "take off by balloon", BalloonFloatToMove},
    {SCR_VELMOMAN_FLOAT_TO_MOVE, 6, "take off in the suit", VelmoManFloatToMove},
    {SCR_MAP_MOVE_BALLOON, 6, "fly over the world map", MapMoveBalloon},
    {SCR_BALLOON_ARRIVE_DOWN, 6, "touch down", BalloonArriveDown},

    {SCR_VISIT_QUEUE, 3, "head for a line", VisitQueue},
    {SCR_VISIT_HOTEL, 3, "stay at a hotel", VisitHotel},
    {SCR_ADD_MONEY, 2, "pay", AddMoney},
    {SCR_ADD_HARVEST_MONEY, 2, "pay for goods", AddHarvestMoney, {{1, IsHarvest}}},
};

/// Owns the table for `LengthIn`, since no class carries these commands out.
struct Table {
  static constexpr auto& kCommands = commands::kCommands;
};

/// Where an index depends on who carries the command out, and on the job.
bool Suits(const Human& human, const Command& command) {
  switch (command.opcode()) {
    case SCR_ANIMATION:
      return poses::Exists(human, command[1]);
    case SCR_NO_HOUSE_REST:
      return poses::Exists(human, command[5]);
    case SCR_FIND_HARVEST_ICON:
    case SCR_PLACE_ANIME:
      return command[4] >= 0;  // the field may offer less by now
    default:
      return true;
  }
}

}  // namespace

bool Script(Human& human) {
  human.script_.Run(human, kCommands);
  return human.script_.HeadOpcode() != SCR_REMOVE;
}

bool IsSound(const Human& human, const Command& command) {
  const auto* kind = KindOf(kCommands, command.opcode());
  return !kind || (Admits(*kind, command) && Suits(human, command));
}

}  // namespace game::commands

namespace game {

HumanScript::HumanScript() : CommandQueue(LengthIn<commands::Table>) {}

}  // namespace game
