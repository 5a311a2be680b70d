#include "game/island/human/commands.h"

#include <algorithm>
#include <iterator>

#include "game/data/harvest.h"
#include "game/data/survival.h"
#include "game/island/human/human.h"
#include "game/island/human/poses.h"
#include "game/state/app_data.h"
#include "game/world/command_checks.h"

namespace game::commands {
namespace {

using namespace command_checks;
using enum HumanScript::Opcode;

struct Kind {
  int32_t opcode;
  std::string_view name;
  size_t length;
  Handler* step;
};

// The most frequent come first.
constexpr Kind kKinds[] = {
    {SCR_MOVE, "move", 4, Move},
    {SCR_WORK, "work", 3, Work},
    {SCR_WAIT, "wait", 3, Wait},
    {SCR_REST_HOUSE, "rest at home", 4, RestHouse},
    {SCR_VISIT_QUEUE_WAIT, "wait in line", 1, VisitQueueWait},
    {SCR_VISIT_ACTION, "visit", 5, VisitAction},
    {SCR_KYORO_KYORO, "look about", 4, KyoroKyoro},

    {SCR_MOVE_STEP, "move round a corner", 5, MoveStep},
    {SCR_MOVE_ROUTE, "plan a route", 5, MoveRoute},
    {SCR_ROTATE, "turn", 3, Rotate},
    {SCR_ANIMATION, "animate", 4, Animation},
    {SCR_FUKIDASHI, "show a balloon", 3, Fukidashi},
    {SCR_STATE, "change state", 3, State},
    {SCR_HIDE, "hide or show", 2, Hide},
    {SCR_CHANGE_MOVE_STATE, "change the class of routes", 2, ChangeMoveState},
    {SCR_SET_PROCESS_STEP, "set the state's step", 2, SetProcessStep},
    {SCR_SET_MAP_MOVE_MODE, "change the way of travel", 2, SetMapMoveMode},
    {SCR_SET_VEHICLE, "change vehicle", 2, SetVehicle},
    {SCR_REMOVE, "vanish", 1, Remove},

    {SCR_FIND_HARVEST_ICON, "find a harvest", 5, FindHarvestIcon},
    {SCR_PLACE_ANIME, "gather", 5, PlaceAnime},
    {SCR_HARVEST, "gain points", 6, Gain},
    {SCR_CARRY_HARVEST, "carry a harvest to a shop", 6, CarryHarvest},
    {SCR_WORK_CHIP_FRAME_RESET, "clear the field", 1, WorkChipFrameReset},
    {SCR_RESET_WORKER_SEB, "put the tool away", 1, ResetWorkerSeb},
    {SCR_HARVEST_ALL_END_CHECK, "end the round of fields", 1, HarvestAllEndCheck},
    {SCR_BUILD, "build", 3, Build},
    {SCR_REPAIR_SURVIVAL, "repair a tool", 5, RepairSurvival},
    {SCR_DOJO, "train", 4, Dojo},

    {SCR_SEARCH_HOUSE_OR_REST, "look for a house", 1, SearchHouseOrRest},
    {SCR_FIRST_GET_HOUSE, "settle in", 1, FirstGetHouse},
    {SCR_NO_HOUSE_REST, "rest outdoors", 6, NoHouseRest},
    {SCR_ENEMY_REST_HEAL, "heal", 9, EnemyRestHeal},

    {SCR_GO_PORT, "go to the wharf", 2, GoPort},
    {SCR_MEET_PORT, "wait for the party", 1, MeetPort},
    {SCR_ISLAND_OUT, "leave the island", 2, IslandOut},
    {SCR_SAILING, "cross the world map", 1, Sailing},
    {SCR_ISLAND_IN, "land", 1, IslandIn},
    {SCR_GO_AREA, "go to the area", 1, GoArea},
    {SCR_START_SEARCH, "start the course", 2, StartSearch},
    {SCR_BALLOON_FLOAT_TO_MOVE, "take off by balloon", 6, BalloonFloatToMove},
    {SCR_VELMOMAN_FLOAT_TO_MOVE, "take off in the suit", 6, VelmoManFloatToMove},
    {SCR_MAP_MOVE_BALLOON, "fly over the world map", 6, MapMoveBalloon},
    {SCR_BALLOON_ARRIVE_DOWN, "touch down", 6, BalloonArriveDown},

    {SCR_VISIT_QUEUE, "head for a line", 3, VisitQueue},
    {SCR_VISIT_HOTEL, "stay at a hotel", 3, VisitHotel},
    {SCR_ADD_MONEY, "pay", 2, AddMoney},
    {SCR_ADD_HARVEST_MONEY, "pay for goods", 2, AddHarvestMoney},
};

constexpr Index kIndexes[] = {
    {SCR_ROTATE, 1, IsBelow<Human::DIR_END>},
    {SCR_FUKIDASHI, 1, NoneOr<IsBelow<AppData::BALLOON_ID_MAX>>},
    {SCR_SET_MAP_MOVE_MODE, 1, IsBelow<Human::MAP_MOVE_MODE_SKY + 1>},
    {SCR_SET_VEHICLE, 1, IsBelow<Human::VEHICLE_TYPE_VELMOMAN + 1>},
    {SCR_PLACE_ANIME, 1, NoneOr<IsRowOf<&Tables::survivalList_>>},
    {SCR_REPAIR_SURVIVAL, 1, IsRowOf<&Tables::survivalList_>},
    {SCR_CARRY_HARVEST, 1, IsRowOf<&Tables::harvestList_>},
    {SCR_ADD_HARVEST_MONEY, 1, IsRowOf<&Tables::harvestList_>},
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
  human.script_.Run(human, kKinds);
  return human.script_.HeadOpcode() != SCR_REMOVE;
}

bool IsSound(const Human& human, const Command& command) {
  const Kind* kind = std::ranges::find(kKinds, command.opcode(), &Kind::opcode);
  if (kind == std::end(kKinds)) return true;
  return command.size() >= kind->length && HasSoundIndexes(command, kIndexes) &&
         Suits(human, command);
}

}  // namespace game::commands
