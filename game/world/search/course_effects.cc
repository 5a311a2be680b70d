/*
 * Moves the effects of an exploration on by one tick and checks them after loading. An effect is a
 * row of numbers, and its kind picks the entry in `kRules` that gives its length, its step
 * function and the index to check. `Add` brings a new effect to that length, so that the step
 * function finds its counters. `UpdataEffect` then lets the function change the numbers in place,
 * and removes the effect once it answers false. The painter reads the same numbers, so a change of
 * layout concerns both.
 */
#include "game/world/search/course_effects.h"

#include <algorithm>

#include "framework/resources/resource_manager.h"
#include "framework/util/math/graph.h"
#include "game/data/battle/group.h"
#include "game/data/enemy.h"
#include "game/numbers/world_animations.h"
#include "game/state/app_data.h"
#include "game/util/command_kind.h"
#include "game/util/fields.h"
#include "game/world/animations.h"
#include "game/world/command_checks.h"
#include "game/world/search/course_events.h"
#include "game/world/search/explorer.h"

namespace game {
namespace {

using namespace command_checks;
using Effect = CourseEffects::Effect;

constexpr int kLeapTicks = CourseEffects::kLeap.size(), kHopTicks = CourseEffects::kHop.size();

struct Scene {
  Explorer& explorer;
  CourseEvents& events;
};

int PuffTicks() {
  return AppData::GetEffectMaxFrame(anim::effect::CHANGE_SMOKE);
}
// Each of these takes an effect one tick further, and answers whether it lives on.

bool StepEmotion(Effect& effect, Scene) {
  auto [icon, unused, age] = effect.Arguments<3>();
  return ++age <= 30;
}

bool StepSmoke(Effect& effect, Scene) {
  auto [x, y, age] = effect.Arguments<3>();
  // The age serves as the frame to draw, so it has to stay below the number of frames.
  return ++age < AppData::GetEffectMaxFrame(anim::effect::BIG_SMOKE);
}

bool StepPuff(Effect& effect, Scene) {
  auto [x, y, age] = effect.Arguments<3>();
  return ++age < PuffTicks();
}

bool StepMonsterFromSmoke(Effect& effect, Scene) {
  auto [x, y, age] = effect.Arguments<3>();
  // The time covers the puff and the 17 ticks of the leap.
  return ++age <= PuffTicks() + kLeapTicks;
}

bool StepFlyingObject(Effect& effect, Scene scene) {
  auto [flown, event, object] = effect.Arguments<3>();
  // The painter draws a copy of the object in flight, so the one on the ground has to vanish.
  scene.events.ahead_.at(event).objects.at(object).show = false;
  if (flown == 0) AppData::GetInstance().PlaySe(RESSND_SE_DEATH);
  // 28 steps reach 4088; the 29th would pass 4096 and ends the flight.
  return (flown += 146) <= CourseEffects::kCurveEnd;
}

bool StepAnimation(Effect& effect, Scene) {
  auto [seb, x, y, age] = effect.Arguments<4>();
  return ++age < AppData::GetEffectMaxFrame(seb);
}

bool StepPoints(Effect& effect, Scene) {
  auto [kind, amount, x, y, age] = effect.Arguments<5>();
  // Each figure hops for 12 ticks, and the 2 adds time beyond the digits: a width of 3 lasts 60
  // ticks.
  return ++age <= kHopTicks * (AppData::GetNumWidth(amount) + 2);
}

// A chest with a monster goes once puff and leap are over. A kept one starts to twinkle 7 ticks
// after the puff's length, and from then on `twinkleAge` alone decides when it ends.
bool StepDugUpChest(Effect& effect, Scene) {
  auto [x, y, age, twinkles, twinkleAge, kept] = effect.Arguments<6>();
  ++age;
  if (!kept) return age <= PuffTicks() + kLeapTicks;
  if (age > PuffTicks() + 6) twinkles = 1;
  if (twinkles) ++twinkleAge;
  return twinkleAge < SparkleTicks();
}

bool StepOpenChest(Effect& effect, Scene) {
  auto [x, y, age, lootKind] = effect.Arguments<4>();
  ++age;
  if (lootKind != Loot::POINT) return true;
  // The amount is the sixth argument, one more than the length in `kRules` guarantees. It may be
  // read only after the kind of loot is known to be points.
  return age <= kHopTicks * AppData::GetNumWidth(std::get<5>(effect.Arguments<6>()));
}

bool StepEmotionAt(Effect& effect, Scene) {
  auto [icon, x, y, ticksLeft] = effect.Arguments<4>();
  // Counts down, because the caller chooses the time: 5 ticks end on the fifth step.
  return --ticksLeft > 0;
}

bool StepMonsterFromBelow(Effect& effect, Scene) {
  auto [x, y, flown] = effect.Arguments<3>();
  return (flown += 170) <= CourseEffects::kCurveEnd;
}

bool StepGoalFlag(Effect&, Scene) {
  return true;
}

// He bends down, lifts it, and holds it up while it twinkles.
bool StepLiftedChest(Effect& effect, Scene scene) {
  constexpr int kBendTicks = 10, kLiftTicks = 10, kOverhead = -17, kLingerTicks = 20;
  auto [x, y, isUp, ticks, age] = effect.Arguments<5>();
  if (++age <= kBendTicks) scene.explorer.Play(anim::body::OPEN_CHEST);
  if (age < kBendTicks) return true;
  // `ticks` passes 1 a second time once the chest is up; `isUp` keeps him from being held again.
  if (++ticks == 1 && !isUp) scene.explorer.Hold();
  if (isUp) {
    if (ticks < SparkleTicks() + kLingerTicks) return true;
    scene.explorer.Release();
    return false;
  }
  if (ticks < kLiftTicks) {
    y = Graph::Easing(0, kOverhead, kLiftTicks, ticks, 0);
    return true;
  }
  AppData::GetInstance().PlaySe(RESSND_SE_KIRAN);
  ticks = 0;
  isUp = 1;
  return true;
}

bool StepLevelUp(Effect& effect, Scene) {
  auto [x, y, age] = effect.Arguments<3>();
  return ++age <= SparkleTicks();
}

bool IsEffectAnimation(int seb) {
  return AppData::CheckLength(AppData::GetInstance().resEffect_->seb, seb);
}

// The entries stand in the order of the kinds. Positions in `indexes` count the kind as 0, so a
// monster after x, y and age is at 4.
struct Rule {
  uint32_t length;  // with the kind
  bool (*step)(Effect&, Scene);
  CommandIndex indexes[1];
};

/// By kind.
constexpr std::array<Rule, CourseEffects::EFF_TYPE_END> kRules{{
    {4, StepEmotion},
    {4, StepSmoke},
    {4, StepPuff},
    {5, StepMonsterFromSmoke, {{4, IsRowOf<&Tables::enemyList_>}}},
    {6, StepFlyingObject},
    {5, StepAnimation, {{1, IsEffectAnimation}}},
    {6, StepPoints},
    {7, StepDugUpChest},
    {6, StepOpenChest},
    {5, StepEmotionAt},
    {5, StepMonsterFromBelow, {{4, IsRowOf<&Tables::enemyList_>}}},
    {3, StepGoalFlag},
    {7, StepLiftedChest},
    {4, StepLevelUp},
}};

// The loot follows kind, x, y and age, hence the 4. A monster's loot index must be a row of the
// groups, because the painter looks up the leader there.
bool HoldsSoundLoot(const Effect& chest) {
  const std::optional<Loot> loot = Loot::FromNumbers(chest.elements().subspan(4));
  return loot && (loot->kind != Loot::ENEMY || IsRowOf<&Tables::groupList_>(loot->index));
}

// The order matters: a negative kind becomes a huge number and fails the range test, and the
// arguments are read only after `Admits` has passed the effect. The event has to exist before its
// objects can be counted.
bool IsSound(const Effect& effect, const CourseEvents& events) {
  const auto kind = static_cast<size_t>(effect.opcode());
  if (kind >= kRules.size() || !Admits(kRules[kind], effect)) return false;
  if (kind == CourseEffects::EFF_TYPE_OPEN_CASKET) return HoldsSoundLoot(effect);
  if (kind != CourseEffects::EFF_TYPE_POP_EVENT_OBJ) return true;
  const auto [flown, event, object] = effect.Arguments<3>();
  return AppData::CheckLength(events.ahead_, event) &&
         AppData::CheckLength(events.ahead_[event].objects, object);
}

}  // namespace

void CourseEffects::Add(Effect effect) {
  effect.LengthenTo(kRules[effect.opcode()].length);
  list_.push_back(effect);
}

// Goes past `Add`, since the loot decides how long this effect is.
void CourseEffects::AddEffectOpenCasket(Pixel at, const Loot& loot) {
  std::vector<int32_t> elements = loot.ToNumbers();
  elements.insert(elements.begin(), {EFF_TYPE_OPEN_CASKET, at.x, at.y, 0});
  list_.emplace_back(elements);
}

int CourseEffects::CheckEffectNum(Kind kind) const {
  return static_cast<int>(std::ranges::count(list_, kind, &Effect::opcode));
}

// The pointer leads into the list, so it holds only until an effect is added or removed.
const Effect* CourseEffects::GetFirstEffect(Kind kind) const {
  const auto found = std::ranges::find(list_, kind, &Effect::opcode);
  return found == list_.end() ? nullptr : &*found;
}

void CourseEffects::DeleteEffect(Kind kind) {
  std::erase_if(list_, [&](const Effect& effect) { return effect.opcode() == kind; });
}

void CourseEffects::UpdataEffect(Explorer& explorer, CourseEvents& events) {
  // Runs from the back, so that erasing shifts only effects which have already had their tick.
  for (size_t i = list_.size(); i-- > 0;) {
    if (!kRules[list_[i].opcode()].step(list_[i], {explorer, events}))
      list_.erase(list_.begin() + i);
  }
}

void CourseEffects::ListFields(Fields& fields, const CourseEvents& events) {
  fields.List(list_, [&](Effect& effect) {
    effect.ListFields(fields);
    // Later code uses the kind and the indexes without asking again, so loaded numbers have to be
    // checked here.
    if (fields.Loading()) fields.Check("an effect of the exploration", IsSound(effect, events));
  });
}

}  // namespace game
