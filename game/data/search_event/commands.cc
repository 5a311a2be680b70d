/*
 * Turns the rows of an event's script into calls on a course run. AddCommand walks the script from
 * top to bottom, looks up each row's opcode in kKinds and calls the function found there. That
 * function reads its arguments from the row, starting at row[1], and hands them to a method of the
 * run. No state is kept here, so the order of the rows alone decides the order of the calls.
 */
#include <algorithm>

#include "game/data/battle/group.h"
#include "game/data/course.h"
#include "game/data/island.h"
#include "game/data/search_event.h"
#include "game/numbers/world_animations.h"
#include "game/state/app_data.h"
#include "game/world/search/search_course.h"

namespace game {
namespace {

using E = SearchEvent;
using Row = const ScriptRow&;
using Run = SearchCourse&;

// The command takes no argument, so the loot travels through the run's casketInfo_, which is set
// before the command is added.
void OpenGivenChest(Run run, Row row) {
  run.casketInfo_ = Course::GetInfo(row.ToLootRow());
  run.AddCommandOpenExCasket();
}

void ReserveChest(Run run, Row row) {
  // The loot's numbers start after the opcode, so the first number of the row is left out.
  const std::optional<Loot> loot = Loot::FromNumbers(row.Numbers().subspan(1));
  // Numbers that make no loot, and kinds that come after MONEY in the enum, add no command at all.
  if (loot && loot->kind <= Loot::MONEY) run.AddCommandAddReserveCasket(loot->ToNumbers());
}

void LetLeaderTalk(Run run, Row row) {
  // The last argument is the number of a group, and the group's leader is looked up while the
  // script is being read.
  run.AddCommandEnemy(row[1], AppData::GetInstance().groupList_[row[2]].GetGroupLeader());
}

// Captureless lambdas and plain functions both convert to this function pointer, which lets the
// whole table be constexpr.
struct Kind {
  int opcode;
  void (*add)(Run, Row);
};

// The search stops at the first match, so an opcode may stand here only once; otherwise the order
// is free. Arguments don't always pass in row order: EVENT_TYPE_CHAR_TALK hands over row[2] before
// row[1].
constexpr Kind kKinds[] = {
    {E::EVENT_TYPE_EMOTION_ICON, [](Run run, Row row) { run.AddCommandEmotion(row[1]); }},
    {E::EVENT_TYPE_WAIT, [](Run run, Row row) { run.AddCommandWait(row[1]); }},
    {E::EVENT_TYPE_SEARCH_BATTLE, [](Run run, Row) { run.AddCommandSearchBattle(); }},
    {E::EVENT_TYPE_GET_POINT, [](Run run, Row) { run.AddCommandGetPoint(); }},
    {E::EVENT_TYPE_CASKET, [](Run run, Row) { run.AddCommandShovel(); }},
    {E::EVENT_TYPE_EX_BATTLE, [](Run run, Row row) { run.AddCommandBattle(row[1], -1); }},
    {E::EVENT_TYPE_CHAR_FREE, [](Run run, Row) { run.AddCommandCharFree(); }},
    {E::EVENT_TYPE_CHAR_TALK, [](Run run, Row row) { run.AddCommandTalkChar(row[2], row[1]); }},
    {E::EVENT_TYPE_RESCUE_EVENT,
     [](Run run, Row row) { run.AddCommandResucueEvent(row[1], row[2]); }},
    {E::EVENT_TYPE_CALL_EVENT, [](Run run, Row row) { run.AddCommandCallEvent(row[1]); }},
    {E::EVENT_TYPE_END_SEARCH, [](Run run, Row) { run.AddCommandSearchEnd(); }},
    {E::EVENT_TYPE_SHOVEL, [](Run run, Row) { run.AddCommandShovel(); }},
    {E::EVENT_TYPE_HAMMER, [](Run run, Row) { run.AddCommandDestructObj(anim::body::SMASH); }},
    {E::EVENT_TYPE_HATCHET, [](Run run, Row) { run.AddCommandDestructObj(anim::body::CHOP); }},
    {E::EVENT_TYPE_USE_ITEM_GROW, [](Run run, Row) { run.AddCommandCheckGrow(); }},
    {E::EVENT_TYPE_FLYING_OBJ, [](Run run, Row row) { run.AddCommandFlyingObj(row[1]); }},
    {E::EVENT_TYPE_EX_CASKET, OpenGivenChest},
    {E::EVENT_TYPE_TALK_ENEMY, LetLeaderTalk},
    {E::EVENT_TYPE_SLEEP, [](Run run, Row) { run.AddCommandSleep(); }},
    {E::EVENT_TYPE_USE_ITEM, [](Run run, Row row) { run.AddCommandUseItem(row[1], row[2]); }},
    {E::EVENT_TYPE_BATTLE, [](Run run, Row) { run.AddCommandNormalBattle(); }},
    {E::EVENT_TYPE_IGNORE, [](Run run, Row) { run.AddCommandIgnore(); }},
    {E::EVENT_TYPE_DETOUR, [](Run run, Row) { run.AddCommandDetour(); }},
    {E::EVENT_TYPE_GRASS, [](Run run, Row) { run.AddCommandDestructObj(anim::body::MOW); }},
    {E::EVENT_TYPE_ADD_ACHIEVE, [](Run run, Row) { run.AddAchievePoint(Island::COL_EVENT); }},
    {E::EVENT_TYPE_TALK, [](Run run, Row row) { run.AddCommandTalk(row[1]); }},
    {E::EVENT_TYPE_RESERVE_CASKET, ReserveChest},
};

}  // namespace

void SearchEvent::AddCommand(SearchCourse& run, const Script& script) {
  for (const ScriptRow& row : script) {
    const Kind* kind = std::ranges::find(kKinds, row.Opcode(), &Kind::opcode);
    // An opcode without an entry is passed over and the rest of the script still runs.
    if (kind != std::end(kKinds)) kind->add(run, row);
  }
}

}  // namespace game
