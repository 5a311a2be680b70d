#include "game/world/search/course_script.h"

#include <vector>

#include "game/data/survival.h"
#include "game/state/my_config.h"
#include "game/world/command_checks.h"

namespace game {
namespace {

using namespace command_checks;
using enum CourseScript::Opcode;

/// By opcode.
constexpr std::array kLengths{2, 2, 5, 3, 1, 1, 1, 8, 4, 4, 8, 1, 2, 3, 3, 5, 5,
                              2, 1, 4, 1, 1, 4, 3, 5, 4, 6, 7, 5, 2, 3, 1, 3, 2};

constexpr auto IsGroup = IsRowOf<&Tables::groupList_>;
constexpr auto IsTalk = IsRowOf<&Tables::talkList_>;
constexpr auto IsCharacter = IsRowOf<&Tables::charList_>;

constexpr Index kCommandIndexes[] = {
    {SCR_ANIME, 1, IsBodyAnimation},
    {SCR_DESTRUCT_OBJ, 2, IsBodyAnimation},
    {SCR_GET_POINT, 2, IsBelow<Points::KINDS>},
    {SCR_USE_ITEM, 1, IsRowOf<&Tables::survivalList_>},
    {SCR_CALL_EVENT, 1, IsRowOf<&Tables::eventList_>},
    {SCR_TALK, 1, IsTalk},
    {SCR_TALK_CHAR, 1, IsTalk},
    {SCR_TALK_CHAR, 2, IsCharacter},
    {SCR_TALK_ENEMY, 1, IsTalk},
    {SCR_TALK_ENEMY, 2, IsRowOf<&Tables::enemyList_>},
    {SCR_RESCUE_EVENT, 2, IsCharacter},
    {SCR_BATTLE, 1, IsGroup},
    {SCR_SEARCH_BATTLE, 2, IsGroup},
    {SCR_NORMAL_BATTLE, 3, IsGroup},
    {SCR_DASH_BATTLE, 2, IsGroup},
    {SCR_SHOVEL, 3, NoneOr<IsGroup>},
    {SCR_OPEN_CASKET, 5, IsGroup},
};

bool AreBattlesOff() {
  return MyConfig::DEBUG && MyConfig::noBattle_;
}

}  // namespace

void CourseScript::AddCommandBattle(int groupID, int timeZone) {
  if (!AreBattlesOff()) script_.Add({SCR_BATTLE, groupID, timeZone, 0});
}

void CourseScript::InsertCommandBattle(int groupID, int timeZone) {
  if (!AreBattlesOff()) script_.InsertFront({SCR_BATTLE, groupID, timeZone, 0});
}

void CourseScript::AddCommandAddReserveCasket(std::span<const int32_t> info) {
  std::vector<int32_t> elements{SCR_ADD_RESERVE_CASKET};
  elements.insert(elements.end(), info.begin(), info.end());
  script_.Add(Command(elements));
}

bool CourseScript::IsSound(const Command& command) {
  return IsComplete(command, kLengths) && HasSoundIndexes(command, kCommandIndexes);
}

}  // namespace game
