#pragma once

// The steps of a person's commands, a file a task. Each takes one tick's step of the command at the
// head of the queue, in which it keeps its progress; `HumanScript` has the layouts.

#include "game/util/command_steps.h"

namespace game {

class Human;

namespace commands {

/// One tick of the queue. False when the person is to be removed.
bool Script(Human& human);
/// Whether a command from a save can be carried out. Unknown ones only block their queue.
bool IsSound(const Human& human, const Command& command);

using Handler = Progress(Human& human, Command& command);

// basic_commands.cc
Handler Move, MoveStep, MoveRoute, Rotate, Wait, Animation, KyoroKyoro, Fukidashi;
Handler State, Hide, ChangeMoveState, SetProcessStep, SetMapMoveMode, SetVehicle, Remove;
// harvest_commands.cc
Handler Work, FindHarvestIcon, PlaceAnime, Gain, CarryHarvest;
Handler WorkChipFrameReset, ResetWorkerSeb, HarvestAllEndCheck;
// build_command.cc, repair_command.cc, dojo_command.cc
Handler Build, RepairSurvival, Dojo;
// rest_commands.cc
Handler SearchHouseOrRest, FirstGetHouse, NoHouseRest, RestHouse, EnemyRestHeal;
// trip_commands.cc
Handler GoPort, MeetPort, IslandOut, Sailing, IslandIn, GoArea, StartSearch;
// flight_commands.cc
Handler BalloonFloatToMove, VelmoManFloatToMove, MapMoveBalloon, BalloonArriveDown;
// visit_commands.cc
Handler VisitQueue, VisitQueueWait, VisitAction, VisitHotel, AddMoney, AddHarvestMoney;

}  // namespace commands
}  // namespace game
