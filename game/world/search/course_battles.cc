// A command that stages an encounter puts the battle in front of itself and goes on after it. A
// battle that is not won suspends the run, which empties the queue.

#include <cmath>

#include "game/data/battle/group.h"
#include "game/data/course.h"
#include "game/island/battle.h"
#include "game/island/player.h"
#include "game/numbers/world_animations.h"
#include "game/state/app_data.h"
#include "game/state/screens.h"
#include "game/world/search/course_interpreter.h"

namespace game {
namespace {

// A group from an event always gets the battle screen, whatever the player's setting; other groups
// do only while automatic battles are off. Otherwise the player holds the battle, which runs in
// the background.
void BeginBattle(const Course& course, const Group& group, int timeZone) {
  Player& player = AppData::GetPlayer();
  if (group.eventGroup_ || !player.party_.autoBattleMode_) {
    return Screens::Get().StartBattle(course, group, timeZone);
  }
  player.frmBattle_ = Screens::Get().MakeBackgroundBattle();
  player.frmBattle_->SetArea(course, group, timeZone);
  player.frmBattle_->BeginInBackground();
}

}  // namespace

int CourseInterpreter::LeaderOf(int group) {
  return AppData::GetInstance().groupList_[group].GetGroupLeader();
}

// The surprise shows only on an exact match, so the tick must pass through every value; one that
// jumped from 19 to 21 would lose the icon.
bool CourseInterpreter::IsTimeToFight(int tick, int surpriseTick, int fightTick) {
  if (tick == surpriseTick) effects_.AddEffectEmotion(SearchEvent::EMOTION_ICON_BIKKURI);
  return tick >= fightTick;
}

// The run gets no ticks during a battle, on the screen or not: the second step comes after it.
Progress CourseInterpreter::Fight(Command& command) {
  // The bindings write through to the command's own arguments, so `begun` is still set when the
  // run comes back here after the battle.
  auto [group, timeZone, begun] = command.Arguments<3>();
  if (begun) return Progress::kDone;
  begun = 1;
  BeginBattle(*run_.course_, AppData::GetInstance().groupList_[group], timeZone);
  return Progress::kWait;
}

// The explorer keeps walking in every step, until he is within arm's length of the first object
// and is held there. The group is drawn once and kept in the arguments, so the monster that
// appears is the one he fights. The icon comes on the 20th tick of staring, the battle on the
// 22nd.
Progress CourseInterpreter::MeetMonster(Command& command) {
  enum { kBegin, kStare, kFought };
  auto [step, counter, group, timeZone] = command.Arguments<4>();
  const EventObject& object = events_.FirstObject();
  explorer_.Walk(run_.course_->GetMoveSpeed());
  if (std::abs(static_cast<float>(object.x) - explorer_.x) <= kArmsLength) {
    explorer_.x = static_cast<float>(object.x) - kArmsLength;
    explorer_.frame = 0;
  }
  if (step == kFought) return Released();
  if (step == kBegin) {
    const Course::Encounter encounter = run_.course_->ChoiceEnemyGroupIndex();
    group = encounter.group;
    timeZone = encounter.timeZone;
    effects_.AddEffectApperEnemy(LeaderOf(group), {object.x, object.y});
    step = kStare;
    return Progress::kWait;
  }
  if (!IsTimeToFight(++counter, 20, 22)) return Progress::kWait;
  run_.InsertCommandBattle(group, timeZone);
  // Has to be set before yielding: the inserted battle runs first, and this command then resumes
  // at its last step.
  step = kFought;
  return Progress::kYield;
}

Progress CourseInterpreter::StirUpMonster(Command& command) {
  enum { kBegin, kRummage, kStare, kFought };
  auto [step, group, timeZone] = command.Arguments<3>();
  switch (step) {
    case kBegin:
      explorer_.Play(anim::body::SEARCH);
      step = kRummage;
      return Progress::kWait;
    case kRummage:
      // `step` is handed over because the move on to `kStare` is not made here. Until the
      // rummaging answers true, no group is chosen.
      if (Rummage(step)) {
        const Course::Encounter encounter = run_.course_->ChoiceEnemyGroupIndex();
        group = encounter.group;
        timeZone = encounter.timeZone;
        effects_.AddEffectApperSmokeEnemy(LeaderOf(group), Spot());
      }
      return Progress::kWait;
    case kStare:
      // The effect's own age is the clock here: surprise at 22, battle at 25. Should the effect
      // already be gone, the battle starts at once instead of waiting for ever.
      if (const Command* puff =
              effects_.GetFirstEffect(CourseEffects::EFF_TYPE_APPER_SMOKE_ENEMY)) {
        const auto [x, y, age] = puff->Arguments<3>();
        if (!IsTimeToFight(age, 22, 25)) return Progress::kWait;
      }
      run_.InsertCommandBattle(group, timeZone);
      step = kFought;
      return Progress::kYield;
    default:
      return Released();
  }
}

Progress CourseInterpreter::GetCaught(Command& command) {
  enum { kCrash, kReel, kFight };
  constexpr int kImpactTicks = 5;
  auto [index, group, timeZone, step] = command.Arguments<4>();
  auto& runners = run_.dashEnemies_.runners_;
  // Eight pixels from the runner in the direction he heads: at 100 with a heading of -1, the hit
  // shows at 92. It is worked out on every call, so the runner must stay in the list until the
  // last step.
  const Pixel impact{runners.at(index).x + 8 * runners.at(index).Heading(), -8};
  if (step == kCrash) {
    effects_.AddEffect(anim::effect::HIT_LARGE, impact);
    step = kReel;
  } else if (step == kFight) {
    // Erasing shifts the runners behind this one, so `index` must not be used afterwards. The
    // command is done here and needs no step after the battle.
    runners.erase(runners.begin() + index);
    run_.InsertCommandBattle(group, timeZone);
    return Progress::kDone;
  } else if (!effects_.GetFirstEffect(CourseEffects::EFF_TYPE_EFFECT)) {
    effects_.AddEffectEmotion2(SearchEvent::EMOTION_ICON_IMPACT, impact, kImpactTicks);
    step = kFight;
  }
  return Progress::kWait;
}

}  // namespace game
