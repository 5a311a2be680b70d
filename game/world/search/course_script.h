/*
 * Turns calls into commands, each a list of integers led by its opcode, and puts them into one
 * queue. The Add calls append, so commands are carried out in the order of the calls, while the
 * Insert calls go ahead of what is already waiting. Numbers that a call fills in by itself are the
 * command's starting state.
 */
#pragma once

#include <cstdint>
#include <span>

#include "game/util/command_queue.h"

namespace game {

/// What the explorer is going to do, and the ways of telling him. The scripts of the events on a
/// course are made of these commands; `CourseInterpreter` carries them out.
class CourseScript {
 public:
  // These numbers go into saves with the queued commands, so a value must keep its meaning; a new
  // command needs a number of its own.
  enum Opcode : int {
    SCR_EMOTION = 0,
    SCR_WAIT = 1,
    SCR_SEARCH_BATTLE = 2,
    SCR_ANIME = 3,
    SCR_CHECK_TERM = 4,
    SCR_SEARCH_END = 5,
    SCR_EVENT_END = 6,
    SCR_DESTRUCT_OBJ = 7,
    SCR_GET_POINT = 8,
    SCR_SHOVEL = 9,
    SCR_OPEN_CASKET = 10,
    SCR_CALL_EVENT = 12,
    SCR_TALK_CHAR = 13,
    SCR_TALK_ENEMY = 14,
    SCR_FLYING_OBJ = 15,
    SCR_DASH_BATTLE = 16,
    SCR_DINNER = 17,
    SCR_SUSPEND = 18,
    SCR_BATTLE = 19,
    SCR_CHAR_FREE = 21,
    SCR_SLEEP = 22,
    SCR_USE_ITEM = 23,
    SCR_NORMAL_BATTLE = 24,
    SCR_EVENT_ALL_CLEAR = 25,
    SCR_IGNORE = 26,
    SCR_DETOUR = 27,
    SCR_GROW = 28,
    SCR_TALK = 29,
    SCR_ADD_RESERVE_CASKET = 30,
    SCR_ADD_EXENUM = 31,
    SCR_RESCUE_EVENT = 32,
    SCR_CHECK_GROW = 33,
  };

  CourseScript();

  // The course of an event.
  void AddCommandWait(int wait) { script_.Add({SCR_WAIT, wait}); }
  void AddCommandEmotion(int type) { script_.Add({SCR_EMOTION, type}); }
  void AddCommandCheckTerm() { script_.Add({SCR_CHECK_TERM}); }
  void AddCommandAddExeNum() { script_.Add({SCR_ADD_EXENUM}); }
  void AddCommandCharFree() { script_.Add({SCR_CHAR_FREE}); }
  void AddCommandIgnore() { script_.Add({SCR_IGNORE}); }
  void AddCommandDetour() { script_.Add({SCR_DETOUR, 1}); }
  // SearchCourse queues this last, behind the event's own commands and the check before it.
  void AddCommandEventEnd() { script_.Add({SCR_EVENT_END}); }
  void AddCommandEventAllClear() { script_.Add({SCR_EVENT_ALL_CLEAR}); }
  void AddCommandSearchEnd() { script_.Add({SCR_SEARCH_END}); }
  void AddCommandSuspend() { script_.Add({SCR_SUSPEND}); }

  // Windows and the story.
  void AddCommandTalk(int talk) { script_.Add({SCR_TALK, talk}); }
  void AddCommandTalkChar(int talk, int charID) { script_.Add({SCR_TALK_CHAR, talk, charID}); }
  void AddCommandEnemy(int talk, int enemyID) { script_.Add({SCR_TALK_ENEMY, talk, enemyID}); }
  void AddCommandCallEvent(int event) { script_.Add({SCR_CALL_EVENT, event}); }
  void AddCommandResucueEvent(int event, int charID) {
    script_.Add({SCR_RESCUE_EVENT, event, charID});
  }

  // Battles.
  void AddCommandSearchBattle() { script_.Add({SCR_SEARCH_BATTLE}); }
  void AddCommandNormalBattle() { script_.Add({SCR_NORMAL_BATTLE}); }
  // May queue nothing when battles are switched off for debugging, so a caller cannot count on a
  // command being there afterwards.
  void AddCommandBattle(int groupID, int timeZone);

  // Finds.
  void AddCommandDestructObj(int seb) { script_.Add({SCR_DESTRUCT_OBJ, 0, seb}); }
  void AddCommandGetPoint() { script_.Add({SCR_GET_POINT}); }
  void AddCommandShovel() { script_.Add({SCR_SHOVEL, 0, 0, -1}); }
  // Shares its opcode with AddCommandOpenExCasket, which sends no further numbers. Whoever reads
  // the command has to mind its length before using a slot.
  void AddCommandOpenCasket() { script_.Add({SCR_OPEN_CASKET, 0, 0, 0, 0, 0, 1}); }
  /// Opens the chest that was prepared in `casketInfo_`.
  void AddCommandOpenExCasket() { script_.Add({SCR_OPEN_CASKET}); }
  // The numbers keep their order behind the opcode: 3 and 5 become the command 30, 3, 5.
  void AddCommandAddReserveCasket(std::span<const int32_t> info);

  // The camp.
  void AddCommandDinner() { script_.Add({SCR_DINNER}); }
  void AddCommandSleep() { script_.Add({SCR_SLEEP}); }
  void AddCommandUseItem(int tool, int wear) { script_.Add({SCR_USE_ITEM, tool, wear}); }
  void AddCommandCheckGrow() { script_.Add({SCR_CHECK_GROW}); }
  void AddCommandGrow() { script_.Add({SCR_GROW, 0, 0, 0, 1}); }

  // Ahead of whatever he is doing, which he then takes up again.
  void InsertCommandWait(int wait) { script_.InsertFront({SCR_WAIT, wait}); }
  void InsertCommandEmotion(int type) { script_.InsertFront({SCR_EMOTION, type}); }
  void InsertCommandAnime(int seb) { script_.InsertFront({SCR_ANIME, seb}); }
  void InsertCommandDinner() { script_.InsertFront({SCR_DINNER}); }
  void InsertCommandSuspend() { script_.InsertFront({SCR_SUSPEND}); }
  void InsertCommandBattle(int groupID, int timeZone);
  // dashEnemy is an index into DashEnemies::runners_, not an id, so the runners must keep their
  // places while the command waits. Unlike InsertCommandBattle, this does not ask the debug
  // setting.
  void InsertCommandDashBattle(int dashEnemy, int groupID, int timeZone) {
    script_.InsertFront({SCR_DASH_BATTLE, dashEnemy, groupID, timeZone});
  }

  // The explorer only walks on while this is empty. SearchCourse clears it whenever a run starts,
  // resumes or is suspended, and saves it together with its insert index.
  CommandQueue script_;
};

}  // namespace game
