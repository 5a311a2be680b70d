/*
 * Carries out the script of an exploration: walking, talking, leaving events behind and finishing
 * the course. A table ties each opcode to its handler, and the script calls the handlers through
 * it. A handler keeps its progress in the arguments of its own command and answers whether it
 * needs more ticks. Handlers share the explorer, the effects and the line of events, whose front
 * event they work on until the end of the event removes it. Ending or suspending sets a flag that
 * makes Script() answer false.
 */
#include "game/world/search/course_interpreter.h"

#include <algorithm>

#include "framework/util/math/graph.h"
#include "game/data/area.h"
#include "game/data/course.h"
#include "game/data/talk.h"
#include "game/island/player.h"
#include "game/numbers/events.h"
#include "game/numbers/world_animations.h"
#include "game/state/app_data.h"
#include "game/state/screens.h"
#include "game/util/command_steps.h"
#include "game/world/command_checks.h"

namespace game {
namespace {

using namespace command_checks;

// These test whether an argument is a row of the named table. The list of commands uses them to
// turn down a number before a handler looks it up.
constexpr auto IsGroup = IsRowOf<&Tables::groupList_>;
constexpr auto IsTalk = IsRowOf<&Tables::talkList_>;
constexpr auto IsEvent = IsRowOf<&Tables::eventList_>;
constexpr auto IsTool = IsRowOf<&Tables::survivalList_>;
constexpr auto IsMonster = IsRowOf<&Tables::enemyList_>;
constexpr auto IsCharacter = IsRowOf<&Tables::charList_>;

/// What the boy adds to a hint, once he lives on the island.
constexpr struct {
  // Both are story events. The remark is started right after its hint.
  int hint, remark;
} kRemarks[] = {
    {EV_HEAL_SPOT_ADD_TALK, EV_HEAL_SPOT_TOBIRAN},
    {EV_BREAK_STONE_ADD_TALK, EV_BREAK_STONE_TOBIRAN},
    {EV_BREAK_WOOD_ADD_TALK, EV_BREAK_WOOD_TOBIRAN},
    {EV_BREAK_GLASS_ADD_TALK, EV_BREAK_GLASS_TOBIRAN},
    {EV_SHOVEL_ADD_TALK, EV_SHOVEL_TOBIRAN},
    {EV_GROW_ADD_TALK, EV_GROW_TOBIRAN},
};

Progress OpenWindow(Screens::Form window) {
  AppData::Push(std::move(window));
  return Progress::kDoneAndWait;
}

}  // namespace

using enum CourseScript::Opcode;

// The length counts the opcode too, and arguments are numbered from 1: a rescue has length 3, with
// the message as argument 1 and the character as argument 2. A handler must not ask for more
// arguments than the length leaves, so the two have to change together.
constexpr CommandKind<CourseInterpreter> CourseInterpreter::kCommands[] = {
    {SCR_WAIT, 2, "wait", &Self::Wait},
    {SCR_EMOTION, 2, "show a feeling", &Self::ShowEmotion},
    {SCR_ANIME, 3, "play an animation", &Self::PlayAnimation, {{1, IsBodyAnimation}}},
    {SCR_CHECK_TERM, 1, "check the tools", &Self::CheckTerm},
    {SCR_ADD_EXENUM, 1, "count the event", &Self::CountEvent},
    {SCR_CHAR_FREE, 1, "free the captives", &Self::FreeCaptives},
    {SCR_FLYING_OBJ, 5, "fling an object", &Self::FlingObject},
    {SCR_IGNORE, 6, "walk past", &Self::WalkPast},
    {SCR_DETOUR, 7, "walk around", &Self::WalkAround},
    {SCR_EVENT_END, 1, "end the event", &Self::EndEvent},
    {SCR_EVENT_ALL_CLEAR, 4, "celebrate", &Self::Celebrate},
    {SCR_SEARCH_END, 1, "end the exploration", &Self::EndSearch},
    {SCR_SUSPEND, 1, "suspend the exploration", &Self::Suspend},
    {SCR_CALL_EVENT, 2, "start a story event", &Self::CallEvent, {{1, IsEvent}}},
    {SCR_TALK, 2, "talk", &Self::OpenTalk, {{1, IsTalk}}},
    {SCR_TALK_CHAR, 3, "let an islander talk", &Self::OpenTalk, {{1, IsTalk}, {2, IsCharacter}}},
    {SCR_TALK_ENEMY, 3, "let a monster talk", &Self::OpenTalk, {{1, IsTalk}, {2, IsMonster}}},
    {SCR_RESCUE_EVENT, 3, "rescue", &Self::Rescue, {{2, IsCharacter}}},
    {SCR_BATTLE, 4, "fight", &Self::Fight, {{1, IsGroup}}},
    {SCR_NORMAL_BATTLE, 5, "meet a monster", &Self::MeetMonster, {{3, IsGroup}}},
    {SCR_SEARCH_BATTLE, 5, "stir up a monster", &Self::StirUpMonster, {{2, IsGroup}}},
    {SCR_DASH_BATTLE, 5, "get caught", &Self::GetCaught, {{2, IsGroup}}},
    {SCR_DESTRUCT_OBJ, 8, "break an object", &Self::BreakObject, {{2, IsBodyAnimation}}},
    {SCR_GET_POINT, 4, "search the ground", &Self::SearchGround, {{2, IsBelow<Points::KINDS>}}},
    {SCR_SHOVEL, 4, "dig", &Self::Dig, {{3, NoneOr<IsGroup>}}},
    {SCR_OPEN_CASKET, 8, "open a chest", &Self::OpenChest, {{5, IsGroup}}},
    {SCR_ADD_RESERVE_CASKET, 3, "keep a chest", &Self::KeepChest},
    {SCR_DINNER, 2, "dine", &Self::Dine},
    {SCR_USE_ITEM, 3, "wear a tool", &Self::WearTool, {{1, IsTool}}},
    {SCR_SLEEP, 4, "sleep", &Self::Sleep},
    {SCR_CHECK_GROW, 2, "offer growth", &Self::OfferGrowth},
    {SCR_GROW, 5, "grow the area", &Self::Grow},
};

CourseScript::CourseScript() : script_(LengthIn<CourseInterpreter>) {}

bool CourseInterpreter::Script() {
  // Tested before the script runs, since handlers reach for the current event, which raises when
  // there is none.
  if (!run_.HasEventsLeft()) return false;
  run_.script_.Run(*this, kCommands);
  return !over_;
}

bool CourseInterpreter::IsSound(const Command& command) {
  const auto* kind = KindOf(kCommands, command.opcode());
  // An opcode without an entry in the table has no arguments to test and passes.
  return !kind || Admits(*kind, command);
}

Progress CourseInterpreter::Wait(Command& command) {
  return CountDown(command);
}

Progress CourseInterpreter::ShowEmotion(Command& command) {
  const auto [icon] = command.Arguments<1>();
  // Removing the old feeling first keeps two from showing at once.
  effects_.DeleteEffect(CourseEffects::EFF_TYPE_EMOTION);
  effects_.AddEffectEmotion(icon);
  return Progress::kDone;
}

Progress CourseInterpreter::PlayAnimation(Command& command) {
  auto [seb, frame] = command.Arguments<2>();
  // Action and frame are set again from the command on each tick, so the animation goes on from
  // its own count whatever the explorer showed in between. It is over when the frame wraps to 0.
  explorer_.action = seb;
  explorer_.frame = frame;
  frame = explorer_.Animate();
  return frame == 0 ? Released() : Progress::kWait;
}

Progress CourseInterpreter::Released() {
  explorer_.Release();
  return Progress::kDone;
}

Progress CourseInterpreter::CheckTerm(Command&) {
  const SearchEvent& event = events_.Current().GetRecord();
  // Only a passed check adds the command that counts the event, and it is added after the event's
  // own commands.
  if (event.CheckTerm(run_)) {
    event.AddCommandTrue(run_);
    run_.AddCommandAddExeNum();
  } else {
    event.AddCommandFalse(run_);
  }
  return Progress::kDone;
}

Progress CourseInterpreter::CountEvent(Command&) {
  // The count belongs to the shared record in AppData, not to this run's copy of the objects.
  ++events_.Current().GetRecord().exeNum_;
  return Progress::kDone;
}

Progress CourseInterpreter::FreeCaptives(Command&) {
  for (EventObject& object : events_.Current().objects) {
    if (object.type == SearchEvent::SHOW_CAUGHT || object.type == SearchEvent::SHOW_TOBIRAN) {
      // From now on Animate shows a captive standing instead of tied up.
      object.caught = 1;
    }
  }
  return Progress::kDone;
}

Progress CourseInterpreter::FlingObject(Command& command) {
  const auto [object] = command.Arguments<1>();
  Fling(object);
  return Progress::kDone;
}

void CourseInterpreter::Fling(int object) {
  const EventObject& flung = events_.Current().objects.at(object);
  effects_.AddEffectPopEventObj(object, {flung.x, flung.y});
}

// Takes one step per call until x is within reach, and answers true without moving once it is. The
// difference is signed, so a point behind him counts as reached: with a reach of 16 and x at 200,
// any position from 184 on will do.
bool CourseInterpreter::WalkUpTo(int x, float reach) {
  if (static_cast<float>(x) - explorer_.x <= reach) return true;
  explorer_.Walk(run_.course_->GetMoveSpeed());
  return false;
}

Progress CourseInterpreter::WalkPast(Command&) {
  // He steps first and is tested afterwards, so the objects are left on the very tick that takes
  // him an arm's length beyond the spot.
  explorer_.Walk(run_.course_->GetMoveSpeed());
  return explorer_.x - static_cast<float>(Spot().x) < kArmsLength ? Progress::kWait
                                                                  : LeaveObjectsBehind();
}

// The higher the area's rank, the longer it takes, and the hungrier it makes.
Progress CourseInterpreter::WalkAround(Command& command) {
  enum { kBegin, kCurve, kEnd };
  constexpr int kTicksPerRank = 96, kCurveEnd = CourseEffects::kCurveEnd;
  auto [unused, walked, step, x, y] = command.Arguments<5>();
  // Moves his legs only; his position comes from the curve below.
  explorer_.Walk(0);
  // While this holds, the curve does not advance, and he goes on later from the same point.
  if (run_.CheckHungry()) return Progress::kWait;
  if (step == kEnd) return LeaveObjectsBehind();
  if (step == kBegin) {
    // The start is stored once, because the curve needs a fixed origin while his own position
    // changes.
    x = explorer_.X();
    y = static_cast<int>(explorer_.y);
    step = kCurve;
    return Progress::kWait;
  }
  // Rank level 0 takes about 96 ticks and level 2 about 288. The division drops the remainder,
  // which can make the way slightly longer.
  walked += kCurveEnd / (kTicksPerRank * (run_.GetArea().GetRankLv() + 1));
  if (walked > kCurveEnd) step = kEnd;
  walked = std::min(walked, kCurveEnd);
  // Leads from the start by way of a point 16 on and 10 lower to one 36 on at the old height: from
  // x 100 to 136. The clamp above keeps him from overshooting.
  const auto at = Graph::Bezier(x, y, x + 16, y + 10, x + 36, y, walked);
  explorer_.x = static_cast<float>(at[0]);
  explorer_.y = static_cast<float>(at[1]);
  return Progress::kWait;
}

// The objects are copied, and the event itself stays in front until EndEvent erases it. Clearing
// the effects also spares EndEvent the wait for them.
Progress CourseInterpreter::LeaveObjectsBehind() {
  events_.LeaveObjectsBehind();
  effects_.ClearEffect();
  return Progress::kDone;
}

// The last event stays until the celebration is over.
Progress CourseInterpreter::EndEvent(Command&) {
  if (!effects_.empty()) return Progress::kWait;
  if (events_.ahead_.size() > 1) {
    events_.ahead_.erase(events_.ahead_.begin());
  } else {
    run_.AddCommandEventAllClear();
  }
  return Released();
}

// Each step returns early until its count is full; falling through to the bottom moves to the next
// step and resets the counter.
Progress CourseInterpreter::Celebrate(Command& command) {
  enum { kBegin, kPause, kAfterResults, kCheer };
  constexpr int kPauseTicks = 21, kAfterResultsTicks = 11, kCheers = 3;
  auto [step, counter] = command.Arguments<2>();
  if (step == kBegin) {
    run_.GetArea().drawObject_ = false;
    for (EventObject& object : events_.Current().objects) object.show = false;
    explorer_.frame = 0;
  } else if (step == kPause) {
    if (++counter < kPauseTicks) return Progress::kWait;
    ReachGoal();
  } else if (step == kAfterResults) {
    if (++counter < kAfterResultsTicks) return Progress::kWait;
    explorer_.Play(anim::body::CHEER_RIGHT);
  } else {
    // The counter grows only when the animation wraps, so this waits for three whole cheers, not
    // three ticks.
    if (explorer_.Animate() != 0 || ++counter < kCheers) return Progress::kWait;
    run_.courseClear_ = true;
    events_.ahead_.clear();
    return EndSearch(command);
  }
  ++step;
  counter = 0;
  return Progress::kWait;
}

void CourseInterpreter::ReachGoal() {
  // Set before the window of results is made, which is given the run. The run's courseClear_
  // follows only after the cheers.
  run_.clearFlag_ = true;
  effects_.AddEffectClearFlag({explorer_.X() + static_cast<int>(kArmsLength), 0});
  AppData::Push(Screens::Get().MakeSearchEnd(run_));
}

// Drops the commands that are still waiting, whereas Suspend alone leaves them in the script.
// Suspend does not use its command, so the script can be cleared first.
Progress CourseInterpreter::EndSearch(Command& command) {
  run_.script_.Clear();
  return Suspend(command);
}

Progress CourseInterpreter::Suspend(Command&) {
  over_ = true;
  return Progress::kDoneAndWait;
}

Progress CourseInterpreter::CallEvent(Command& command) {
  AppData& app = AppData::GetInstance();
  const auto [event] = command.Arguments<1>();
  // The event is started whatever the flag says; the flag only decides about the remark. An event
  // that does not start gets no remark either.
  if (app.StartEvent(event) && app.player_->CheckEventFlag(Player::FLAG_RESEARCH_OK)) {
    for (const auto [hint, remark] : kRemarks) {
      if (hint == event) app.StartEvent(remark);
    }
  }
  return Progress::kDone;
}

Progress CourseInterpreter::OpenTalk(Command& command) {
  // Serves three opcodes. A plain talk has no second argument, so it must be sorted out before two
  // are read.
  if (command.opcode() == CourseScript::SCR_TALK) {
    const auto [talk] = command.Arguments<1>();
    return OpenWindow(Screens::Get().MakeTalk(talk, Talk::TALK_DEFAULT, 0, {}));
  }
  const auto [talk, speaker] = command.Arguments<2>();
  const bool islander = command.opcode() == CourseScript::SCR_TALK_CHAR;
  return OpenWindow(Screens::Get().MakeTalk(
      talk, islander ? Talk::TYPE_CHARACTER : Talk::TYPE_ENEMY, speaker, {}));
}

// The command is finished as soon as the window is pushed, so it keeps no step of its own.
Progress CourseInterpreter::Rescue(Command& command) {
  const auto [message, character] = command.Arguments<2>();
  return OpenWindow(Screens::Get().MakeRescue(message, character));
}

}  // namespace game
