#pragma once

#include <string_view>

#include "game/fighters/battlefield.h"
#include "game/util/command_steps.h"

namespace game {

/// Plays one frame of one fighter's script. It is made for that frame and keeps nothing: all
/// progress stands in the commands, so a saved battle goes on in the middle of a blow. A command
/// affects another fighter by adding to that one's script.
class ActionInterpreter {
 public:
  static const CommandKind<ActionInterpreter> kCommands[];

  ActionInterpreter(Fighter& self, Battlefield& field, bool endWaitSkip)
      : self_(self), field_(field), endWaitSkip_(endWaitSkip) {}

  void Run();
  /// Whether a command from a save can be played.
  static bool IsSound(const Command& command);

 private:
  using Self = ActionInterpreter;

  /// With the fighter's name in place of "<0>".
  void Tell(std::u16string_view text, const auto&... more) {
    field_.telop_.Tell(text, self_.GetName(), more...);
  }
  /// The end of a motion counts too, or one drawn without a mark would hang the battle.
  static bool HasReachedAction(const Fighter& fighter, bool motionIsOver);

  // action_interpreter.cc
  Progress Wait(Command& command);
  Progress EndWait(Command& command);
  Progress PlayMotion(Command& command);
  Progress MotionToMotion(Command& command);
  Progress MoveX(Command& command);
  Progress ShowEmotion(Command& command);
  Progress DeleteTelop(Command& command);
  Progress FadeIn(Command& command);

  // attacking.cc
  struct Blow;
  Progress Attack(Command& command);
  void Prepare(Blow& blow);
  void AnnounceAttack(bool critical);
  /// Whether anybody was hit.
  bool Strike(const Blow& blow);
  bool StrikeAt(int side, int index, bool critical);
  void DealDamage(const Blow& blow);
  Progress Defend(Command& command);
  Progress Flee(Command& command);

  // suffering.cc
  Progress TakeDamage(Command& command);
  void ShowDamage(int damage, int kind);
  void ReactToDamage(int kind);
  Progress Weaken(Command& command);
  Progress FlyOff(Command& command);
  bool IsBoss() const;
  void DropLoot();
  Progress CheckKnockOut(Command& command);
  void CountAsBeaten();

  // casting.cc
  Progress Cast(Command& command);
  void Launch(const Skill& skill, int chosen);
  void LaunchAt(const Skill& skill, int index, int delay);
  Progress StartAura(Command& command);

  // recovering.cc
  Progress Heal(Command& command);
  Progress Revive(Command& command);
  Progress Refill(int param, int start, int points, int& step, int& counter);
  Progress CatchAilment(Command& command);
  Progress Cure(Command& command);
  Progress CureAll(Command& command);
  Progress ChangeValue(Command& command);
  Progress GatherAura(Command& command);
  /// Ends it, and says so. False when it didn't have it.
  bool ShakeOff(int bodyState);
  void TellNoEffect();
  Progress LeaveTimeToRead();

  // feeding.cc
  Progress BeFed(Command& command);
  void WindUp(int item, Fighter& thrower);
  /// True when it has let go.
  bool HoldFood(const Fighter& thrower);
  void FlyFood(Spot release, int frame, int& landed);
  /// Whether it eats.
  bool Sniff(int item);
  /// True when all is gone.
  bool Munch();
  void MakeUpMind(int item);
  Progress RefuseFood(Command& command);
  Progress LeaveWonOver(Command& command);

  Fighter& self_;
  Battlefield& field_;
  const bool endWaitSkip_;
};

}  // namespace game
