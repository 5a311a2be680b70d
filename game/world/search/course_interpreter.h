#pragma once

#include <optional>

#include "game/util/command_queue.h"
#include "game/world/search/search_course.h"

namespace game {

/// Carries out the commands of an exploration for one tick. All progress lies in the commands, so a
/// save can catch any of them halfway. A window or a battle that a command opens stops the ticks
/// until it is over.
class CourseInterpreter {
 public:
  static const CommandKind<CourseInterpreter> kCommands[];

  explicit CourseInterpreter(SearchCourse& run)
      : run_(run), explorer_(run.explorer_), events_(run.events_), effects_(run.effects_) {}

  /// False when the exploration is over.
  bool Script();
  /// Whether a command from a save can be carried out. Unknown ones only block their queue.
  static bool IsSound(const Command& command);

 private:
  using Self = CourseInterpreter;

  /// How near he comes to a thing.
  static constexpr float kArmsLength = 16;

  // The course of an event (course_interpreter.cc).
  Progress Wait(Command& command);
  Progress ShowEmotion(Command& command);
  Progress PlayAnimation(Command& command);
  Progress CheckTerm(Command& command);
  Progress CountEvent(Command& command);
  Progress FreeCaptives(Command& command);
  Progress FlingObject(Command& command);
  Progress WalkPast(Command& command);
  Progress WalkAround(Command& command);
  Progress EndEvent(Command& command);
  Progress Celebrate(Command& command);
  Progress EndSearch(Command& command);
  Progress Suspend(Command& command);
  Progress CallEvent(Command& command);
  Progress OpenTalk(Command& command);
  Progress Rescue(Command& command);
  /// A step towards x, unless he is within `reach` of it or past it; true then.
  bool WalkUpTo(int x, float reach);
  Progress LeaveObjectsBehind();
  void Fling(int object);
  void ReachGoal();
  Progress Released();
  /// On the ground under the first object of the event.
  Pixel Spot() { return {events_.FirstObject().x, 0}; }

  // Battles (course_battles.cc).
  Progress Fight(Command& command);
  Progress MeetMonster(Command& command);
  Progress StirUpMonster(Command& command);
  Progress GetCaught(Command& command);
  /// Shows the explorer's surprise at one tick; true at the other.
  bool IsTimeToFight(int tick, int surpriseTick, int fightTick);
  static int LeaderOf(int group);

  // Finds (course_finds.cc).
  Progress BreakObject(Command& command);
  Progress FinishBreaking(Command& command);
  Progress TakeWhatWasUnder(Command& command);
  Progress SearchGround(Command& command);
  Progress Dig(Command& command);
  Progress StrikeChest(Command& command);
  Progress OpenChest(Command& command);
  Progress ReachChest(Command& command);
  Progress KeepChest(Command& command);
  Progress TakeDugUpChest(Command& command);
  /// One frame of it; true at the one at which he finds something. At its end `step` goes on.
  bool Rummage(int& step);
  void Swing(int& blows);
  std::optional<Loot> RollLootOfBroken(int objectType);
  Progress FightInstead(int group);

  // The camp (course_camp.cc).
  Progress Dine(Command& command);
  Progress WearTool(Command& command);
  Progress Sleep(Command& command);
  Progress OfferGrowth(Command& command);
  Progress Grow(Command& command);
  Progress AskAboutGrowth(int cost);
  Progress SkipRestOfEvent(bool refused);

  SearchCourse& run_;
  Explorer& explorer_;
  CourseEvents& events_;
  CourseEffects& effects_;
  bool over_ = false;
};

}  // namespace game
