/*
 * Plays the short effects of a battle frame by frame and turns them into plain numbers for a save.
 * UpdataEffect advances each effect and drops it once its Advance answers false. SaveEffect and
 * LoadEffect walk the same pointer lists from NumbersOf, so the order in those lists is the save
 * layout, and a change there must keep old saves in mind.
 */
#include "game/fighters/field/battle_effects.h"

#include <algorithm>

#include "framework/resources/resource_manager.h"
#include "game/data/enemy.h"
#include "game/fighters/saved_fields.h"
#include "game/numbers/world_animations.h"
#include "game/state/app_data.h"
#include "game/world/animations.h"

namespace game {
namespace {

// A save holds an effect as an array of its kind and these numbers.

std::vector<int*> NumbersOf(DamageNumber& it) {
  return {&it.type, &it.points, &it.ordinary, &it.x, &it.y, &it.frame, &it.delay};
}

std::vector<int*> NumbersOf(OneShot& it) {
  return {&it.animation, &it.spot.x, &it.spot.y, &it.spot.z, &it.frame};
}

std::vector<int*> NumbersOf(FlyingMonster& it) {
  // x and y stand in the list twice, so a saved monster takes ten numbers after its kind. On
  // loading, the second pair overwrites the first.
  auto& [x, y, z] = it.spot;
  return {&it.side, &it.species, &it.animation, &x, &y, &x, &y, &z, &it.arc, &it.frame};
}

std::vector<int*> NumbersOf(DroppedBag& it) {
  return {&it.spot.x, &it.spot.y, &it.spot.z, &it.wait, &it.frame};
}

std::vector<int*> NumbersOf(BattleEffect& effect) {
  return std::visit([](auto& kind) { return NumbersOf(kind); }, effect);
}

bool HasAnimation(const ResourceManager& archive, int animation) {
  return AppData::CheckLength(archive.seb, animation) && archive.seb[animation];
}

bool CanBeShown(const BattleEffect& effect) {
  const AppData& app = AppData::GetInstance();
  if (const auto* shot = std::get_if<OneShot>(&effect)) {
    return HasAnimation(*app.resEffect_, shot->animation) && shot->frame >= 0;
  }
  const auto* flyer = std::get_if<FlyingMonster>(&effect);
  return !flyer ||
         (app.enemyList_.Has(flyer->species) && HasAnimation(*app.resEnemy_, flyer->animation));
}

void SaveEffect(Fields& fields, BattleEffect& effect) {
  std::vector<int> stored{static_cast<int>(effect.index())};
  for (const int* number : NumbersOf(effect)) stored.push_back(*number);
  fields.IntArray(stored);
}

void LoadEffect(Fields& fields, BattleEffect& effect) {
  constexpr std::string_view kWhat = "an effect in a battle";
  constexpr BattleEffect kKinds[] = {DamageNumber{}, OneShot{}, FlyingMonster{}, DroppedBag{}};
  std::vector<int> stored;
  // Each check comes before the line that relies on it: not empty before the kind is read, the
  // kind in range before kKinds, the count before the numbers are written.
  fields.IntArray(stored).Check(kWhat, !stored.empty() && std::ranges::all_of(stored, IsModest));
  fields.CheckIndex(kWhat, stored[0], std::size(kKinds));
  effect = kKinds[stored[0]];
  const std::vector<int*> numbers = NumbersOf(effect);
  fields.Check(kWhat, numbers.size() + 1 == stored.size());
  for (size_t i = 0; i < numbers.size(); ++i) *numbers[i] = stored[i + 1];
  fields.Check(kWhat, CanBeShown(effect));
}

}  // namespace

bool DamageNumber::Advance() {
  constexpr int kLingering = 16;
  // With a delay of 3 the first two calls just wait and the third plays frame 1.
  if (--delay > 0) return true;
  return ++frame <= AppData::GetNumWidth(points) * std::ssize(damageTable) + kLingering;
}

bool OneShot::Advance() {
  return ++frame < AppData::GetEffectMaxFrame(animation);
}

bool FlyingMonster::Advance() {
  ++frame;
  // From -113 the first step gives 57, the 24th 3967 and the 25th 4137, which is past 4096 and
  // ends the flight.
  arc += 170;
  return arc <= kWholeArc;
}

bool DroppedBag::Advance() {
  // A wait of 20 passes in 20 calls, and frame starts to count in the 21st.
  return --wait >= 0 || ++frame < SparkleTicks() + 5;
}

void BattleEffects::UpdataEffect() {
  for (auto effect = effects_.begin(); effect != effects_.end();) {
    const bool goesOn = std::visit([](auto& kind) { return kind.Advance(); }, *effect);
    // The erase already answers the next effect, so stepping on as well would skip one.
    effect = goesOn ? effect + 1 : effects_.erase(effect);
  }
}

void BattleEffects::ListFields(Fields& fields) {
  fields.List(effects_, [&](BattleEffect& effect) {
    fields.Saving() ? SaveEffect(fields, effect) : LoadEffect(fields, effect);
  });
}

}  // namespace game
