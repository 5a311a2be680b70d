#pragma once

#include "game/screens/battle/battle_scene.h"

namespace game {

/// Takes a battle one step further: first everything on the field, then the battle's script, and
/// only when that is empty the state it is in. It is made for that step and keeps nothing.
class BattleFlow {
 public:
  explicit BattleFlow(BattleScene& scene) : scene_(scene), field_(scene.field) {}

  /// False after the last step of a battle in the background, and for one on the screen when it has
  /// just faded out.
  bool Step();

 private:
  void RunState();

  void Open();
  void CheckFirstStrike();
  void TakeOrders();
  void TryAutoCapture();
  void CheckForEnemies();
  void DecideOrder();
  void RunActions();
  void EndTurn();
  void ProStateErrReturn();
  void Recover(Fighter& companion);

  // battle_ending.cc
  void Win();
  void Lose();
  void Escape();
  void FadeOut();
  void End();

  BattleScene& scene_;
  Battlefield& field_;
};

}  // namespace game
