/*
 * Plays the animations of skills and items frame by frame and turns each one that ends into a
 * command in its target's script. `UseItem` fills the caller's list of item animations, while
 * those of skills lie in the field. `UpdataItem` and `UpdataSkill` both step their list through
 * `Play`, which hands back at most one ended animation, and pass it on to `ApplyItem` or
 * `ApplySkill`. Thrown food takes another way: it is queued at once on the enemy, without an entry
 * in the list.
 */
#include "game/fighters/skill_outcomes.h"

#include <optional>
#include <utility>

#include "framework/util/log.h"
#include "game/data/battle/skill.h"
#include "game/data/consumables.h"
#include "game/data/enemy.h"
#include "game/fighters/formulas.h"
#include "game/numbers/rows.h"
#include "game/state/app_data.h"

namespace game {
namespace {

// The user matters only to an animation that carries a skill, because `UpdataSkill` looks the user
// up for nothing else.
bool HasLostItsFighters(const Battlefield& field, const SkillEffect& animation) {
  const bool hasUser = animation.userSkillID_ != Fighter::kNone;
  return !field.Find(animation.hitType_, animation.hitIndex_) ||
         (hasUser && !field.Find(animation.userType_, animation.userIndex_));
}

/// Plays them from the last to the first, up to one that ends, which it takes out and answers.
std::optional<SkillEffect> Play(const Battlefield& field, std::vector<SkillEffect>& animations) {
  // Going backwards makes erasing simple: `erase` answers the place behind the gap, and the next
  // step back from there reaches the neighbour not yet played. When one ends, those before it in
  // the list are not advanced in this frame.
  for (auto animation = animations.end(); animation != animations.begin();) {
    const bool ended = (--animation)->Updata();
    // Checked after the step but before the end is looked at, so an animation that ends just as
    // its fighter disappears has no effect. What is handed back therefore has fighters that can be
    // found.
    if (HasLostItsFighters(field, *animation)) {
      Log::Info(u"a skill's target or user has left the battle");
      animation = animations.erase(animation);
      continue;
    }
    field.Find(animation->hitType_, animation->hitIndex_)->model_->SetFlash(animation->hitTiming_);
    if (!ended) continue;
    // Moved out first, since erasing destroys the element or overwrites it with the next one.
    SkillEffect played = std::move(*animation);
    animations.erase(animation);
    return played;
  }
  return std::nullopt;
}

void ApplySkill(const Skill& skill, const Fighter& user, Fighter& target, Dice& dice) {
  // Thrown for every type, even for cures that ignore it. Rolling it only where it is needed would
  // shift all later throws.
  const int strength = dice.Within(skill.effectNum_);
  const Difficulty difficulty = CurrentDifficulty();
  const int boost = SkillBoost(user, strength, difficulty);
  FighterScript& script = target.script_;
  switch (skill.type_) {
    case Skill::TYPE_ATTACK:
      return script.AddCommandDamage(
          SkillDamage(user, target, strength, skill.attribute_, difficulty, dice),
          DamageKind(target, skill.attribute_));
    case Skill::TYPE_HEAL:
      return script.AddCommandHeal(SkillHealing(user, strength, difficulty, dice));
    case Skill::TYPE_REVIVE:
      // A rolled 0 is passed on as 1.
      return script.AddCommandRevive(strength == 0 ? 1 : strength);
    case Skill::TYPE_ANTIDOTE:
      return script.AddCommandAntiStateErr(Fighter::BODY_STATE_POISON);
    case Skill::TYPE_ANTICONFU:
      return script.AddCommandAntiStateErr(Fighter::BODY_STATE_CONFU);
    case Skill::TYPE_ANTIPARA:
      return script.AddCommandAntiStateErr(Fighter::BODY_STATE_PARALYSIS);
    case Skill::TYPE_ANTISLEEP:
      return script.AddCommandAntiStateErr(Fighter::BODY_STATE_SLEEP);
    case Skill::TYPE_POISON:
      return script.AddCommandStateErr(Fighter::BODY_STATE_POISON, strength);
    case Skill::TYPE_CONFU:
      return script.AddCommandStateErr(Fighter::BODY_STATE_CONFU, strength);
    case Skill::TYPE_PARALYSIS:
      return script.AddCommandStateErr(Fighter::BODY_STATE_PARALYSIS, strength);
    case Skill::TYPE_SLEEP:
      return script.AddCommandStateErr(Fighter::BODY_STATE_SLEEP, strength);
    case Skill::TYPE_ATK_UP:
      return script.AddCommandStateUp(Fighter::PARAM_ATK, boost);
    case Skill::TYPE_DEF_UP:
      return script.AddCommandStateUp(Fighter::PARAM_DEF, boost);
    case Skill::TYPE_SPD_UP:
      return script.AddCommandStateUp(Fighter::PARAM_SPD, boost);
    case Skill::TYPE_ATK_DOWN:
      // Lowering is the same command as raising, with the sign turned.
      return script.AddCommandStateUp(Fighter::PARAM_ATK, -boost);
    case Skill::TYPE_DEF_DOWN:
      return script.AddCommandStateUp(Fighter::PARAM_DEF, -boost);
    case Skill::TYPE_SPD_DOWN:
      return script.AddCommandStateUp(Fighter::PARAM_SPD, -boost);
    case Skill::TYPE_ALL_STATE_HEAL:
      return script.AddCommandStateAllHeal();
    case Skill::TYPE_AURA_UP:
      return script.AddCommandAuraUp(strength);
  }
}

// `target` is a place among the enemies, and `at` throws when it is out of range. With nobody in
// the party to throw, nothing is queued and no text appears.
void ThrowFood(Battlefield& field, const Consumables& food, int target, Dice& dice) {
  const int thrower = GetRandomTarget(field.Party(), dice);
  if (thrower == Fighter::kNone) return;
  field.Enemies().at(target)->script_.AddCommandCapture(food.id_, Fighter::TYPE_PLAYER, thrower);
  field.telop_.Tell(u"<0>を投げた", food.name_);
}

// Called once for each ended animation, so an item for the whole party needs no loop here: each
// fighter has an animation of their own. Types that aren't listed queue nothing.
void ApplyItem(const Consumables& item, FighterScript& script) {
  const int strength = item.GetEffectNum();
  switch (item.type_) {
    case Consumables::TYPE_HP_HEAL:
    case Consumables::TYPE_HP_ALL_HEAL:
      return script.AddCommandHeal(strength);
    case Consumables::TYPE_MP_HEAL:
    case Consumables::TYPE_MP_ALL_HEAL:
      return script.AddCommandHealMP(strength);
    case Consumables::TYPE_REVIVE:
      return script.AddCommandRevive(strength);
    case Consumables::TYPE_ANTIDOTE:
      return script.AddCommandAntiStateErr(Fighter::BODY_STATE_POISON);
    case Consumables::TYPE_ANTICONFU:
      return script.AddCommandAntiStateErr(Fighter::BODY_STATE_CONFU);
    case Consumables::TYPE_ANTIPARA:
      return script.AddCommandAntiStateErr(Fighter::BODY_STATE_PARALYSIS);
  }
}

}  // namespace

bool IsForWholeParty(const Consumables& item) {
  return item.type_ == Consumables::TYPE_HP_ALL_HEAL || item.type_ == Consumables::TYPE_MP_ALL_HEAL;
}

void UseItem(Battlefield& field, const Consumables& item, int target,
             std::vector<SkillEffect>& animations, Dice& dice) {
  constexpr int kStagger = 10;
  if (item.type_ == Consumables::TYPE_CAPTURE) return ThrowFood(field, item, target, dice);
  // An item without an animation has an empty one, which ends at once.
  const SkillEffect animation = item.GetBattleEffect().value_or(SkillEffect());
  // The reference points into the vector and holds only until the next one is added, so it has to
  // be used at once.
  const auto animate = [&](int index) -> SkillEffect& {
    return animations.emplace_back(field.Aim(animation, Fighter::TYPE_PLAYER, index));
  };
  if (!IsForWholeParty(item)) {
    // Whether the target stands isn't checked, so an item can also be aimed at the fallen.
    animate(target);
    return;
  }
  for (int index = 0; index < std::ssize(field.Party()); ++index) {
    // The wait follows the place and not the number of those standing: with the second of three
    // fallen, the others wait 0 and 20.
    if (IsStanding(field.Party(), index)) animate(index).InsertCommandWait(kStagger * index);
  }
}

void UpdataSkill(Battlefield& field) {
  const std::optional<SkillEffect> played = Play(field, field.skillEffect_);
  // An animation without a skill has done its work by being shown.
  if (!played || played->userSkillID_ == Fighter::kNone) return;
  const Skill& skill = AppData::GetInstance().skillList_[played->userSkillID_];
  // No check for null is needed, as `Play` has just found both fighters and nothing has removed
  // them since.
  Fighter& target = *field.Find(played->hitType_, played->hitIndex_);
  // A ratio of 90 hits on a throw of 90 and misses on 91. A miss returns before the strength is
  // rolled.
  if (Dice::Game().UpToHundred() > skill.hitRatio_) return Dodge(target, field);
  ApplySkill(skill, *field.Find(played->userType_, played->userIndex_), target, Dice::Game());
}

// The effect is read from `item` and not from the animation, so this must be the same item that
// `UseItem` was given.
void UpdataItem(Battlefield& field, const Consumables& item, std::vector<SkillEffect>& animations) {
  if (const std::optional<SkillEffect> played = Play(field, animations)) {
    ApplyItem(item, field.Find(played->hitType_, played->hitIndex_)->script_);
  }
}

void Dodge(Fighter& target, Battlefield& field) {
  target.script_.AddCommandPlayMotion(row::motions::EVADE);
  field.telop_.Tell(u"<0>はすばやくよけた!", target.GetName());
}

}  // namespace game
