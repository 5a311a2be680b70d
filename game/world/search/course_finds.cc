// A chest is the player's as soon as it is rolled, points once their figure has been seen, and a
// monster is fought. Without any loot a command just ends; the end of the event frees the explorer.

#include <algorithm>

#include "game/data/course.h"
#include "game/data/island.h"
#include "game/island/battle.h"
#include "game/island/player.h"
#include "game/numbers/world_animations.h"
#include "game/state/app_data.h"
#include "game/world/search/course_interpreter.h"

namespace game {
namespace {

namespace breaking {
enum Step { kBegin, kSwing, kLastBlow, kTake, kEnd };
constexpr int kBlows = 3;
}  // namespace breaking

namespace digging {
enum Step { kBegin, kDig, kPause, kWatchChest, kStare };
// Stored as the group of a dig when the chest was kept, so that TakeDugUpChest knows there is
// nobody to fight.
constexpr int kNoMonster = -1;
}  // namespace digging

namespace opening {
enum Step { kApproach, kLook, kEnd };
constexpr int kPauseTicks = 10;
}  // namespace opening

bool IsChest(const EventObject& object) {
  return object.type == SearchEvent::SHOW_CASKET || object.type == SearchEvent::SHOW_WOOD_CASKET;
}

bool IsBreakable(const EventObject& object) {
  return object.type == SearchEvent::SHOW_OBJ_ROCK || object.type == SearchEvent::SHOW_OBJ_WOOD ||
         object.type == SearchEvent::SHOW_OBJ_GRASS;
}

/// The first, or 0.
int IndexOfBreakable(const EventObjects& objects) {
  // The index goes to Fling, which raises if the event has no objects at all.
  const auto found = std::ranges::find_if(objects, IsBreakable);
  return found == objects.end() ? 0 : static_cast<int>(found - objects.begin());
}

// For loot that consists of points, the kind passed here is the loot's index, not its own kind.
void Pay(int kind, int amount) {
  AppData::GetPlayer().AddResearchPoint(Player::RESEARCH_ADD_OTHER,
                                        static_cast<Player::POINT>(kind), amount);
}

void Keep(Casket::Type type, const Loot& loot) {
  AppData::GetPlayer().AddReserveCasket(type, loot);
}

// The table of courses is only accepted when this comes to an end.
const Course::PointChance& PickPoints(const Course& course) {
  for (;;) {
    // A row is drawn evenly and then has to pass its chance, or the draw is repeated. A row with a
    // chance of 80 therefore comes up about twice as often as one with 40.
    const auto& row =
        course.getPoint_.at(AppData::GetRandInt(static_cast<int>(course.getPoint_.size())));
    if (AppData::GetRandInt(101) <= row.chance) return row;
  }
}

}  // namespace

Progress CourseInterpreter::FightInstead(int group) {
  run_.InsertCommandBattle(group, Battle::kNoTimeZone);
  return Released();
}

// Swings until kBlows loops are done, plays the animation once more to knock the object away, then
// hands over what lay under it. The names bound to the arguments write into the command itself,
// which is how the step and the counters last from one tick to the next.
Progress CourseInterpreter::BreakObject(Command& command) {
  using namespace breaking;
  auto [step, seb, counter, blows] = command.Arguments<4>();
  switch (step) {
    case kBegin:
      effects_.DeleteEffect(CourseEffects::EFF_TYPE_EMOTION);
      explorer_.Play(seb);
      step = kSwing;
      return Progress::kWait;
    case kSwing:
      Swing(blows);
      if (blows >= kBlows) step = kLastBlow;
      return Progress::kWait;
    case kLastBlow:
      // The object flies off shortly before the swing ends: with 12 frames, at frame 10. The wrap
      // to frame 0 then leads to the loot.
      if (explorer_.Animate() == explorer_.CountFrames() - 2) {
        Fling(IndexOfBreakable(events_.Current().objects));
        effects_.AddEffect(anim::effect::HIT_LARGE, Spot() + Pixel{0, -8});
      }
      return explorer_.frame == 0 ? FinishBreaking(command) : Progress::kWait;
    case kTake:
      return TakeWhatWasUnder(command);
    default:
      return Released();
  }
}

// A blow counts only when the animation loops, not on each tick. The spark lands up to 8 to either
// side of a point 8 above the spot.
void CourseInterpreter::Swing(int& blows) {
  const Player::LoopFrame next = Player::GetNextLoopFrame(explorer_.action, explorer_.frame);
  explorer_.frame = next.frame;
  if (!next.looped) return;
  const Pixel stray{AppData::GetRand(-8, 8), AppData::GetRand(-8, 8) - 8};
  effects_.AddEffect(anim::effect::HIT_SMALL, Spot() + stray);
  ++blows;
}

Progress CourseInterpreter::FinishBreaking(Command& command) {
  auto [step, seb, counter, blows, kind, index, amount] = command.Arguments<7>();
  explorer_.Hold();
  const std::optional<Loot> loot = RollLootOfBroken(events_.FirstObject().type);
  if (!loot) return Progress::kDone;
  step = breaking::kTake;
  // The loot is rolled once and written into the command, because TakeWhatWasUnder needs the same
  // result on later ticks.
  kind = loot->kind;
  index = loot->index;
  amount = loot->amount;
  if (kind == Loot::POINT) {
    effects_.AddEffectGetPoint(index, amount, Spot());
  } else if (kind == Loot::ENEMY) {
    effects_.AddEffectApperSmokeEnemy(LeaderOf(index), Spot());
  } else {
    Keep(Casket::CASKET_TYPE_WOOD, *loot);
    effects_.AddEffectgetCasket(Spot(), SearchEvent::SHOW_CASKET);
  }
  return Progress::kWait;
}

std::optional<Loot> CourseInterpreter::RollLootOfBroken(int objectType) {
  switch (objectType) {
    case SearchEvent::SHOW_OBJ_ROCK:
      // Breaking the object counts as an achievement even if the roll that follows yields nothing.
      run_.AddAchievePoint(Island::COL_BREAK_ROCK);
      return run_.course_->GetRockInfo();
    case SearchEvent::SHOW_OBJ_WOOD:
      run_.AddAchievePoint(Island::COL_BREAK_WOOD);
      return run_.course_->GetWoodInfo();
    case SearchEvent::SHOW_OBJ_GRASS:
      run_.AddAchievePoint(Island::COL_BREAK_GRASS);
      return run_.course_->GetGrassInfo();
    default:
      return std::nullopt;
  }
}

Progress CourseInterpreter::TakeWhatWasUnder(Command& command) {
  auto [step, seb, counter, blows, kind, index, amount] = command.Arguments<7>();
  ++counter;
  if (kind == Loot::ENEMY)
    return IsTimeToFight(counter, 22, 25) ? FightInstead(index) : Progress::kWait;
  const bool points = kind == Loot::POINT;
  // Waits for the figure or the chest to disappear. Only points are still owed by then, since
  // FinishBreaking has already stored a chest.
  if (effects_.GetFirstEffect(points ? CourseEffects::EFF_TYPE_GET_POINT
                                     : CourseEffects::EFF_TYPE_GET_CASKET)) {
    return Progress::kWait;
  }
  if (points) Pay(index, amount);
  step = breaking::kEnd;
  return Progress::kWait;
}

// True on the single tick at which something is found, so that the caller starts its effect once.
// The first object vanishes on that tick, and the step moves on when the animation wraps. The
// animation must have more than 40 frames for the find to happen.
bool CourseInterpreter::Rummage(int& step) {
  constexpr int kFindFrame = 40;
  const int frame = explorer_.Animate();
  if (frame == kFindFrame) events_.FirstObject().show = false;
  if (frame == 0) {
    explorer_.Hold();
    ++step;
  }
  return frame == kFindFrame;
}

Progress CourseInterpreter::SearchGround(Command& command) {
  enum { kBegin, kRummage, kTake };
  auto [step, kind, amount] = command.Arguments<3>();
  if (step == kBegin) {
    // Kind and amount are settled before the rummaging starts, so the figure shown later and the
    // points paid after it agree.
    const Course::PointChance& row = PickPoints(*run_.course_);
    kind = row.kind;
    amount = row.amount.Roll();
    explorer_.Play(anim::body::SEARCH);
    step = kRummage;
  } else if (step == kRummage) {
    if (Rummage(step)) effects_.AddEffectGetPoint(kind, amount, Spot());
  } else if (!effects_.GetFirstEffect(CourseEffects::EFF_TYPE_GET_POINT)) {
    Pay(kind, amount);
    return Released();
  }
  return Progress::kWait;
}

Progress CourseInterpreter::Dig(Command& command) {
  using namespace digging;
  auto [step, counter, group] = command.Arguments<3>();
  switch (step) {
    case kBegin:
      // A chest that stands in the open needs no digging: the command for opening is added and
      // this one ends.
      if (IsChest(events_.FirstObject())) {
        effects_.DeleteEffect(CourseEffects::EFF_TYPE_EMOTION);
        run_.AddCommandOpenCasket();
        return Progress::kDone;
      }
      explorer_.Play(anim::body::DIG);
      step = kDig;
      return Progress::kWait;
    case kDig:
      // The chest is struck three frames before the animation would start over, and StrikeChest
      // holds the explorer there, so the wrap is never played.
      return explorer_.Animate() == explorer_.CountFrames() - 3 ? StrikeChest(command)
                                                                : Progress::kWait;
    case kPause:
      counter = 0;
      step = kWatchChest;
      return Progress::kWait;
    case kWatchChest:
      return TakeDugUpChest(command);
    default:
      return IsTimeToFight(++counter, 14, 15) ? FightInstead(group) : Progress::kWait;
  }
}

// The mark vanishes before the roll and stays hidden even if there is no loot. A chest with a
// monster is not stored; its group is remembered in the command instead.
Progress CourseInterpreter::StrikeChest(Command& command) {
  auto [step, counter, group] = command.Arguments<3>();
  events_.FirstObject().show = false;
  const std::optional<Loot> loot = run_.course_->GetCasketInfo();
  if (!loot) return Progress::kDone;
  const bool kept = loot->kind != Loot::ENEMY;
  if (kept) Keep(Casket::CASKET_TYPE_WOOD, *loot);
  group = kept ? digging::kNoMonster : loot->index;
  effects_.AddEffectFindCasket(Spot(), kept);
  explorer_.Hold();
  step = digging::kPause;
  return Progress::kWait;
}

// Once the find effect is over, a kept chest ends the command. Otherwise the chest opens on its
// monster, and Dig counts the ticks until the fight.
Progress CourseInterpreter::TakeDugUpChest(Command& command) {
  auto [step, counter, group] = command.Arguments<3>();
  if (effects_.GetFirstEffect(CourseEffects::EFF_TYPE_FIND_CASKET)) return Progress::kWait;
  if (group == digging::kNoMonster) return Released();
  effects_.AddEffectOpenCasket(Spot(), {Loot::ENEMY, group});
  step = digging::kStare;
  return Progress::kWait;
}

// ReachChest does the walking and rolls the loot; the later ticks only watch the outcome. The kind
// it stored decides whether to wait for the chest effect or for the fight.
Progress CourseInterpreter::OpenChest(Command& command) {
  using namespace opening;
  auto [step, counter, kind, unused, group] = command.Arguments<5>();
  if (step == kApproach) return ReachChest(command);
  if (step == kEnd) return Released();
  ++counter;
  if (kind != Loot::ENEMY) {
    if (!effects_.GetFirstEffect(CourseEffects::EFF_TYPE_GET_CASKET)) step = kEnd;
    return Progress::kWait;
  }
  if (!IsTimeToFight(counter, 14, 15)) return Progress::kWait;
  run_.InsertCommandBattle(group, Battle::kNoTimeZone);
  // Unlike in FightInstead the command is not finished here. The step is moved on first, so that
  // its next turn merely releases the explorer and does not start a second battle.
  step = kEnd;
  return Progress::kYield;
}

Progress CourseInterpreter::ReachChest(Command& command) {
  auto [step, counter, kind, unused, group, fromTable, paused] = command.Arguments<7>();
  const EventObjects& objects = events_.Current().objects;
  const auto chest = std::ranges::find_if(objects, IsChest);
  if (chest == objects.end()) return Progress::kDone;
  // The pause is counted only once he stands at the chest, because the test stops early while he
  // walks. The chest opens on the tenth such tick.
  if (!WalkUpTo(chest->x, kArmsLength) || ++paused < opening::kPauseTicks) return Progress::kWait;
  explorer_.Play(anim::body::OPEN_CHEST);
  // Either a fresh roll from the course's table or the loot that the run already holds.
  const std::optional<Loot> loot = fromTable ? run_.course_->GetCasketInfo() : run_.casketInfo_;
  if (!loot) return Progress::kDone;
  EventObject& shown = events_.FirstObject();
  kind = loot->kind;
  if (kind == Loot::ENEMY) {
    group = loot->index;
    effects_.AddEffectApperSmokeEnemy(LeaderOf(group), Spot());
  } else {
    const bool wooden = shown.type == SearchEvent::SHOW_WOOD_CASKET;
    Keep(wooden ? Casket::CASKET_TYPE_WOOD : Casket::CASKET_TYPE_RED, *loot);
    effects_.AddEffectgetCasket(Spot(), shown.type);
  }
  shown.show = false;
  step = opening::kLook;
  return Progress::kWait;
}

Progress CourseInterpreter::KeepChest(Command& command) {
  // The first element is passed over and the rest is read as loot. Numbers that form no loot store
  // nothing, and the command ends all the same.
  const std::optional<Loot> loot = Loot::FromNumbers(command.elements().subspan(1));
  if (loot) Keep(Casket::CASKET_TYPE_RED, *loot);
  return Progress::kDoneAndWait;
}

}  // namespace game
