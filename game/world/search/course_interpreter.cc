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

namespace game {
namespace {

/// What the boy adds to a hint, once he lives on the island.
constexpr struct {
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

bool CourseInterpreter::Script() {
  using enum CourseScript::Opcode;
  using Self = CourseInterpreter;
  static constexpr CommandKind<Self> kKinds[] = {
      {SCR_WAIT, "wait", &Self::Wait},
      {SCR_EMOTION, "show a feeling", &Self::ShowEmotion},
      {SCR_ANIME, "play an animation", &Self::PlayAnimation},
      {SCR_CHECK_TERM, "check the tools", &Self::CheckTerm},
      {SCR_ADD_EXENUM, "count the event", &Self::CountEvent},
      {SCR_CHAR_FREE, "free the captives", &Self::FreeCaptives},
      {SCR_FLYING_OBJ, "fling an object", &Self::FlingObject},
      {SCR_IGNORE, "walk past", &Self::WalkPast},
      {SCR_DETOUR, "walk around", &Self::WalkAround},
      {SCR_EVENT_END, "end the event", &Self::EndEvent},
      {SCR_EVENT_ALL_CLEAR, "celebrate", &Self::Celebrate},
      {SCR_SEARCH_END, "end the exploration", &Self::EndSearch},
      {SCR_SUSPEND, "suspend the exploration", &Self::Suspend},
      {SCR_CALL_EVENT, "start a story event", &Self::CallEvent},
      {SCR_TALK, "talk", &Self::OpenTalk},
      {SCR_TALK_CHAR, "let an islander talk", &Self::OpenTalk},
      {SCR_TALK_ENEMY, "let a monster talk", &Self::OpenTalk},
      {SCR_RESCUE_EVENT, "rescue", &Self::Rescue},
      {SCR_BATTLE, "fight", &Self::Fight},
      {SCR_NORMAL_BATTLE, "meet a monster", &Self::MeetMonster},
      {SCR_SEARCH_BATTLE, "stir up a monster", &Self::StirUpMonster},
      {SCR_DASH_BATTLE, "get caught", &Self::GetCaught},
      {SCR_DESTRUCT_OBJ, "break an object", &Self::BreakObject},
      {SCR_GET_POINT, "search the ground", &Self::SearchGround},
      {SCR_SHOVEL, "dig", &Self::Dig},
      {SCR_OPEN_CASKET, "open a chest", &Self::OpenChest},
      {SCR_ADD_RESERVE_CASKET, "keep a chest", &Self::KeepChest},
      {SCR_DINNER, "dine", &Self::Dine},
      {SCR_USE_ITEM, "wear a tool", &Self::WearTool},
      {SCR_SLEEP, "sleep", &Self::Sleep},
      {SCR_CHECK_GROW, "offer growth", &Self::OfferGrowth},
      {SCR_GROW, "grow the area", &Self::Grow},
  };
  if (!run_.HasEventsLeft()) return false;
  run_.script_.Run(*this, kKinds);
  return !over_;
}

Progress CourseInterpreter::Wait(Command& command) {
  return CountDown(command);
}

Progress CourseInterpreter::ShowEmotion(Command& command) {
  const auto [icon] = command.Arguments<1>();
  effects_.DeleteEffect(CourseEffects::EFF_TYPE_EMOTION);
  effects_.AddEffectEmotion(icon);
  return Progress::kDone;
}

Progress CourseInterpreter::PlayAnimation(Command& command) {
  auto [seb, frame] = command.Arguments<2>();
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
  if (event.CheckTerm(run_)) {
    event.AddCommandTrue(run_);
    run_.AddCommandAddExeNum();
  } else {
    event.AddCommandFalse(run_);
  }
  return Progress::kDone;
}

Progress CourseInterpreter::CountEvent(Command&) {
  ++events_.Current().GetRecord().exeNum_;
  return Progress::kDone;
}

Progress CourseInterpreter::FreeCaptives(Command&) {
  for (EventObject& object : events_.Current().objects) {
    if (object.type == SearchEvent::SHOW_CAUGHT || object.type == SearchEvent::SHOW_TOBIRAN) {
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

bool CourseInterpreter::WalkUpTo(int x, float reach) {
  if (static_cast<float>(x) - explorer_.x <= reach) return true;
  explorer_.Walk(run_.course_->GetMoveSpeed());
  return false;
}

Progress CourseInterpreter::WalkPast(Command&) {
  explorer_.Walk(run_.course_->GetMoveSpeed());
  return explorer_.x - static_cast<float>(Spot().x) < kArmsLength ? Progress::kWait
                                                                  : LeaveObjectsBehind();
}

// The higher the area's rank, the longer it takes, and the hungrier it makes.
Progress CourseInterpreter::WalkAround(Command& command) {
  enum { kBegin, kCurve, kEnd };
  constexpr int kTicksPerRank = 96, kCurveEnd = CourseEffects::kCurveEnd;
  auto [unused, walked, step, x, y] = command.Arguments<5>();
  explorer_.Walk(0);
  if (run_.CheckHungry()) return Progress::kWait;
  if (step == kEnd) return LeaveObjectsBehind();
  if (step == kBegin) {
    x = explorer_.X();
    y = static_cast<int>(explorer_.y);
    step = kCurve;
    return Progress::kWait;
  }
  walked += kCurveEnd / (kTicksPerRank * (run_.GetArea().GetRankLv() + 1));
  if (walked > kCurveEnd) step = kEnd;
  walked = std::min(walked, kCurveEnd);
  const auto at = Graph::Bezier(x, y, x + 16, y + 10, x + 36, y, walked);
  explorer_.x = static_cast<float>(at[0]);
  explorer_.y = static_cast<float>(at[1]);
  return Progress::kWait;
}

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
  run_.clearFlag_ = true;
  effects_.AddEffectClearFlag({explorer_.X() + static_cast<int>(kArmsLength), 0});
  AppData::Push(Screens::Get().MakeSearchEnd(run_));
}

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
  if (app.StartEvent(event) && app.player_->CheckEventFlag(Player::FLAG_RESEARCH_OK)) {
    for (const auto [hint, remark] : kRemarks) {
      if (hint == event) app.StartEvent(remark);
    }
  }
  return Progress::kDone;
}

Progress CourseInterpreter::OpenTalk(Command& command) {
  if (command.opcode() == CourseScript::SCR_TALK) {
    const auto [talk] = command.Arguments<1>();
    return OpenWindow(Screens::Get().MakeTalk(talk, Talk::TALK_DEFAULT, 0, {}));
  }
  const auto [talk, speaker] = command.Arguments<2>();
  const bool islander = command.opcode() == CourseScript::SCR_TALK_CHAR;
  return OpenWindow(Screens::Get().MakeTalk(
      talk, islander ? Talk::TYPE_CHARACTER : Talk::TYPE_ENEMY, speaker, {}));
}

Progress CourseInterpreter::Rescue(Command& command) {
  const auto [message, character] = command.Arguments<2>();
  return OpenWindow(Screens::Get().MakeRescue(message, character));
}

}  // namespace game
