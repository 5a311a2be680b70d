#pragma once

#include "game/util/command_queue.h"

namespace game {

enum BattleState : int {
  STATE_BATTLE_IN,
  STATE_FIRST_CHECK,  // has one side been surprised?
  STATE_MAIN_INPUT,   // a turn begins: the party gets its orders
  STATE_ENEMY_THINK,
  STATE_ACT_DECIDE,  // who acts when
  STATE_ACTION,
  STATE_TURN_END,
  STATE_STATE_ERR_RETURN,  // ailments wear off
  STATE_WIN,
  STATE_LOSE,
  STATE_ESCAPE,
  STATE_FADE_OUT,
  STATE_BATTLE_END,
};

/// What takes a battle several steps: its opening, talks, menus and the win. The states stand still
/// while anything is queued here. The zeros in a record, and those that it leaves out at its end,
/// are progress.
class BattleScript : public CommandQueue {
 public:
  enum Opcode : int {
    SCR_BATTLE_IN,
    SCR_CHANGE_STATE,
    SCR_INPUT_COMMAND,
    SCR_ITEM_EFFECT,
    SCR_CHANGE_CHAR,
    SCR_WIN,
    SCR_FIRST_SURPRISE,
    SCR_FIRST_TALK,
    SCR_END_TALK,
    SCR_CHECK_END_SCRIPT,
  };

  BattleScript();

  void AddCommandBattleIn() { Add({SCR_BATTLE_IN}); }
  void AddCommandChangeState(BattleState state) { Add({SCR_CHANGE_STATE, state}); }
  void AddCommandInputCommand() { Add({SCR_INPUT_COMMAND}); }
  void AddCommandItemEffect(int item, int target) { Add({SCR_ITEM_EFFECT, 0, item, target}); }
  void AddCommandChangeChar() { Add({SCR_CHANGE_CHAR}); }
  void AddCommandWin() { Add({SCR_WIN}); }
  void AddCommandFirstSurprise(int side) { Add({SCR_FIRST_SURPRISE, 0, 1, side}); }
  void AddCommandFirstTalk() { Add({SCR_FIRST_TALK}); }
  void AddCommandEndTalk() { Add({SCR_END_TALK}); }
  /// Waits for the food that the party has thrown by itself, and uses it up.
  void AddCommandCheckEndScript(int item) { Add({SCR_CHECK_END_SCRIPT, item}); }
};

}  // namespace game
