/*
 * Holds the queueing calls that need more than a fixed list of numbers: battles, which a debug
 * setting can keep out of the queue altogether, and reserve chests, whose numbers are appended
 * behind the opcode.
 */
#include "game/world/search/course_script.h"

#include <vector>

#include "game/state/my_config.h"

namespace game {
namespace {

bool AreBattlesOff() {
  return MyConfig::DEBUG && MyConfig::noBattle_;
}

}  // namespace

void CourseScript::AddCommandBattle(int groupID, int timeZone) {
  if (!AreBattlesOff()) script_.Add({SCR_BATTLE, groupID, timeZone});
}

void CourseScript::InsertCommandBattle(int groupID, int timeZone) {
  if (!AreBattlesOff()) script_.InsertFront({SCR_BATTLE, groupID, timeZone});
}

void CourseScript::AddCommandAddReserveCasket(std::span<const int32_t> info) {
  std::vector<int32_t> elements{SCR_ADD_RESERVE_CASKET};
  elements.insert(elements.end(), info.begin(), info.end());
  script_.Add(Command(elements));
}

}  // namespace game
