#pragma once

#include "game/util/command_queue.h"

namespace game {

/// What a fighter is about to do, and the orders that it can be given. The zeros in a record, and
/// those that it leaves out at its end, are the command's progress. `ActionInterpreter` carries
/// them out.
class FighterScript : public CommandQueue {
 public:
  enum Opcode : int {
    SCR_ATTACK,
    SCR_WAIT,
    SCR_DAMAGE,
    SCR_DEAD_CHECK,
    SCR_PLAY_MOTION,
    SCR_DEFENCE,
    SCR_START_AURA,
    SCR_DELETE_TELOP,
    SCR_HEAL,
    SCR_REVIVE,
    SCR_HEAL_MP,
    SCR_ANTI_STATE_ERR,
    SCR_CAPTURE,
    SCR_NOT_EAT,
    SCR_CAPUTRE_OK,
    SCR_MOVE_X,
    SCR_SKILL,
    SCR_STATE_ERR,
    SCR_STATE_UP,
    SCR_STATE_ALL_HEAL,
    SCR_AURA_UP,
    SCR_ENDWAIT,
    SCR_FADE_IN,
    SCR_EMOTION,
    SCR_MOTION_TO_MOTION,
    SCR_ENEMY_ESCAPE,
    SCR_WEAKNESS,
    SCR_DEAD_POP_ENEMY,
  };

  FighterScript();

  // Timing and show.
  void AddCommandWait(int wait) { Add({SCR_WAIT, wait}); }
  /// Time to read, which the select key cuts short.
  void AddCommandEndWait() { Add({SCR_ENDWAIT, 20}); }
  void AddCommandPlayMotion(int motion) { Add({SCR_PLAY_MOTION, motion}); }
  void AddCommandMotionToMotion(int before, int after) {
    Add({SCR_MOTION_TO_MOTION, 0, before, after});
  }
  void AddCommandMoveX(int dest, int goalFrame) { Add({SCR_MOVE_X, dest, goalFrame}); }
  void AddCommandEmotion(int type, int time) { Add({SCR_EMOTION, type, time}); }
  void AddCommandDeleteTelop() { Add({SCR_DELETE_TELOP}); }
  void AddCommandFadeIn() { Add({SCR_FADE_IN}); }

  // Blows and what follows them.
  void AddCommandAttack(int targetType, int target) {
    Add({SCR_ATTACK, targetType, target, 0, 0, 1, 0, 1});
  }
  void AddCommandDefence() { Add({SCR_DEFENCE}); }
  void AddCommandDamage(int damage, int damageType) { Add({SCR_DAMAGE, damage, damageType}); }
  void AddCommandWeakness() { Add({SCR_WEAKNESS}); }
  void AddCommandDeadPopEnemy() { Add({SCR_DEAD_POP_ENEMY}); }
  void AddCommandDeadCheck() { Add({SCR_DEAD_CHECK}); }
  void AddCommandEnemyEscape() { Add({SCR_ENEMY_ESCAPE}); }

  // Skills, and what they and items do.
  void AddCommandSkill(int skillIndex, int target) { Add({SCR_SKILL, 0, 0, skillIndex, target}); }
  void AddCommandHeal(int point) { Add({SCR_HEAL, point}); }
  void AddCommandHealMP(int point) { Add({SCR_HEAL_MP, point, 0, 0, 0, 1}); }
  void AddCommandRevive(int ratio) { Add({SCR_REVIVE, ratio}); }
  void AddCommandStateErr(int state, int turns) { Add({SCR_STATE_ERR, state, turns}); }
  void AddCommandAntiStateErr(int state) { Add({SCR_ANTI_STATE_ERR, state}); }
  void AddCommandStateAllHeal() { Add({SCR_STATE_ALL_HEAL}); }
  void AddCommandStateUp(int param, int change) { Add({SCR_STATE_UP, param, change}); }
  void AddCommandStartAura() { Add({SCR_START_AURA}); }
  void AddCommandAuraUp(int gain) { Add({SCR_AURA_UP, gain}); }

  // Being fed.
  void AddCommandCapture(int item, int throwerSide, int throwerIndex) {
    Add({SCR_CAPTURE, item, throwerSide, throwerIndex});
  }
  void AddCommandNotEat(int item) { Add({SCR_NOT_EAT, 0, 0, 0, 0, 0, item}); }
  void AddCommandCaptureOk() { Add({SCR_CAPUTRE_OK}); }
};

}  // namespace game
