/*
 * Turns the values of fighters and throws of the dice into damage, hits, healing, rewards and the
 * taming of monsters. Ordinary blows and skills work out their power differently, then share
 * `Land` for attributes, gear and guard. Most steps are whole-number percentages that drop the
 * fraction, so changing their order changes results. `CheckCapture` also alters the enemy, whose
 * goodwill carries over to the next meal.
 */
#include "game/fighters/formulas.h"

#include <algorithm>

#include "game/data/consumables.h"
#include "game/data/course.h"
#include "game/data/enemy.h"
#include "game/data/equip.h"
#include "game/island/player.h"
#include "game/state/app_data.h"

namespace game {
namespace {

// Read from the monster, so a change of `PARAM_KNOW` during the battle has no effect on skills.
int Wisdom(const Fighter& fighter) {
  return fighter.model_->GetParam(Enemy::PARAM_WISE);
}

int HealthPercent(const Fighter& fighter) {
  return fighter.GetNowParam(Fighter::PARAM_HP) * 100 /
         std::max(fighter.GetMaxParam(Fighter::PARAM_HP), 1);
}

/// In percent. With an aura the ordinary throw is made all the same.
int RollVigour(const Fighter& attacker, Dice& dice) {
  const int ordinary = dice.Between(90, 110);
  return attacker.IsAuraTime() ? dice.Between(150, 180) : ordinary;
}

// Half the defence, and half as much again for one who defends: 50 gives 25, or 37.
int Guard(const Fighter& target) {
  const int half = target.GetNowParam(Fighter::PARAM_DEF) / 2;
  return target.defence_ ? half * 15 / 10 : half;
}

int WithAttribute(int power, int match) {
  switch (match) {
    case Enemy::MATCH_GOOD:
      return power * 2;
    case Enemy::MATCH_BAD:
      return power / 2;
    case Enemy::MATCH_PLAIN_TARGET:
      return power * 120 / 100;
    default:
      return power;
  }
}

struct Blow {
  int power, attribute, guard;
};

// Gear wards off the attacker's own attribute, even when a skill has another.
int Land(const Fighter& attacker, const Fighter& target, Blow blow, Dice& dice) {
  // A power of 100 becomes 120 for a friend and 240 on a good match. Gear that wards off 25
  // percent leaves 180, and a guard of 30 leaves 150. The guard comes off last, so the attribute
  // does not multiply it.
  const int bonded = attacker.model_->friend_ ? blow.power * 120 / 100 : blow.power;
  const int power = WithAttribute(bonded, target.model_->CheckAttribute(blow.attribute));
  const int warded = target.model_->SubAttackAttribute(attacker.model_->GetAttackAttribute());
  const int damage = power - power * warded / 100 - blow.guard;
  // A blow that the guard swallows whole still does a little harm.
  return damage < 1 ? dice.Between(1, 2) : damage;
}

/// The highest throw that hits a target which is so much faster.
int HitThreshold(int lead) {
  // Even a slower target is missed by a throw above 95. The bounds belong to the next step: a lead
  // of 49 gives 90, one of 50 gives 80.
  if (lead <= 0) return 95;
  if (lead < 50) return 90;
  if (lead < 100) return 80;
  return lead < 200 ? 70 : 50;
}

}  // namespace

Difficulty CurrentDifficulty() {
  return AppData::GetPlayer().CheckEventFlag(Player::FLAG_HARD_MODE) ? Difficulty::kHard
                                                                     : Difficulty::kNormal;
}

int GetDamage(const Fighter& attacker, const Fighter& target, Dice& dice) {
  const int power = attacker.GetNowParam(Fighter::PARAM_ATK) * RollVigour(attacker, dice) / 100;
  return Land(attacker, target, {power, attacker.model_->GetAttackAttribute(), Guard(target)},
              dice);
}

bool HitCheck(const Fighter& attacker, const Fighter& target, Dice& dice) {
  const int speed = target.GetNowParam(Fighter::PARAM_SPD);
  // An aura makes the target harder to hit: a speed of 100 counts as 150, so an attacker with 90
  // faces a lead of 60 and needs 80 or less.
  const int evasion = target.IsAuraTime() ? speed * 15 / 10 : speed;
  return dice.UpToHundred() <= HitThreshold(evasion - attacker.GetNowParam(Fighter::PARAM_SPD));
}

bool CriticalCheck(const Fighter& attacker, Dice& dice) {
  // The bonus of each piece of gear is added in points, and from 100 on every blow is critical.
  int chance = attacker.IsAuraTime() ? 30 : 10;
  for (const int worn : attacker.model_->equip_) {
    if (const Equip* gear = AppData::GetInstance().equipList_.Find(worn)) chance += gear->critical_;
  }
  return dice.Below(100) < chance;
}

int CriticalDamage(int damage, Dice& dice) {
  // A blow of 1 would stay at 1 after the increase, so the weakest ones get a throw of their own.
  // A damage of 2 becomes 3.
  return damage < 2 ? dice.Between(4, 6) : 150 * damage / 100;
}

int DamageKind(const Fighter& target, int attribute) {
  switch (target.model_->CheckAttribute(attribute)) {
    case Enemy::MATCH_GOOD:
      return Fighter::DAMAGE_GOOD_ATTRIBUTE;
    case Enemy::MATCH_BAD:
      return Fighter::DAMAGE_BAD_ATTRIBUTE;
    // `MATCH_PLAIN_TARGET` ends up here as well: its extra 20 percent is dealt but not shown as a
    // good match.
    default:
      return Fighter::DAMAGE_NORMAL;
  }
}

// Five percent of each full hundred; on the young it is only a nuisance.
int PoisonDamage(const Fighter& victim, Dice& dice) {
  // The division comes first, so 250 HP count as 200: with a throw of 100 that makes 1000
  // hundredths, or 10 points. Below 100 HP the product is 0 and the small throw decides.
  const int hundredths = victim.GetMaxParam(Fighter::PARAM_HP) / 100 * 5 * dice.Between(90, 110);
  return hundredths < 500 ? dice.Between(1, 5) : hundredths / 100;
}

int SkillDamage(const Fighter& user, const Fighter& target, int strength, int attribute,
                Difficulty difficulty, Dice& dice) {
  const bool hard = difficulty == Difficulty::kHard;
  const int wisdom = Wisdom(user), level = user.model_->Lv_;
  const int base = (strength + wisdom) * RollVigour(user, dice) / 100;
  // With strength 40, wisdom 20, level 10 and a vigour of 100, the base is 60. Normally 10 percent
  // is added, which makes 66. In hard mode it is (10 + 60) * 2 = 140 percent, which makes 144, and
  // the target's guard is ignored.
  const int bonusPercent = hard ? (level + 3 * wisdom) * 2 : level;
  const int power = base + base * bonusPercent / 100;
  return Land(user, target, {power, attribute, hard ? 0 : Guard(target)}, dice);
}

int SkillHealing(const Fighter& user, int strength, Difficulty difficulty, Dice& dice) {
  const int wisdom = Wisdom(user), base = strength + wisdom;
  const int points = (base == 0 ? 1 : base) * dice.Between(90, 110) / 100;
  if (difficulty == Difficulty::kNormal) return points;
  // With strength 30, wisdom 20, level 10 and a throw of 100, the 50 points grow by 10 for wisdom
  // and 15 for level, to 75. The level is halved first, so 11 gives no more than 10.
  return points + points * wisdom / 100 + user.model_->Lv_ / 2 * 3;
}

int SkillBoost(const Fighter& user, int strength, Difficulty difficulty) {
  if (difficulty == Difficulty::kNormal) return strength;
  // A strength of 10 with wisdom 50 and level 12 becomes 10 + 5 + 4 = 19.
  return strength + strength * Wisdom(user) / 100 + user.model_->Lv_ / 5 * 2;
}

int GetExp(const Fighter& enemy) {
  const Enemy& monster = *enemy.model_;
  // The factor is 0.6 for a `racialLv_` of 0, 0.9 for 1, and 1.2 from 2 on.
  const float rank =
      monster.racialLv_ >= 2 ? 1.2f : static_cast<float>(monster.racialLv_ + 2) * .3f;
  const float level = static_cast<float>(monster.Lv_) * .6f;
  return static_cast<int>(1 + level * static_cast<float>(monster.battleGetExp_) * rank);
}

int ExperienceShare(const Fighter& companion, int total) {
  if (companion.dead_) return 0;
  int share = std::max(total, 1);
  const int eagerness = companion.model_->GetPersonalityRatio(Enemy::PERSONALITY_ADD_EXP);
  if (eagerness > 0) share = share * eagerness / 100;
  // One who never stood in the front line gets a quarter, but at least 1: a share of 120 shrinks
  // to 30.
  return companion.enterBattle_ ? share : std::max(share / 4, 1);
}

std::optional<Loot> GetCasketInfo(const Fighter& enemy, Dice& dice) {
  const std::vector<LootRow>& rows = enemy.model_->Species().casket_;
  // There are as many attempts as rows, but each picks its row at random, so one may come up twice
  // and another not at all. The first success ends it. An empty list gives nothing and throws no
  // dice.
  for (size_t attempt = 0; attempt < rows.size(); ++attempt) {
    const LootRow& row = rows[dice.Below(std::ssize(rows))];
    if (dice.UpToHundred() <= row.chance) return Course::GetInfo(row);
  }
  return std::nullopt;
}

bool IsFavourite(const Fighter& enemy, const Consumables& food) {
  return enemy.model_->attribute_ == food.captureType_;
}

bool FoodEatCheck(const Fighter& enemy, const Consumables& food, int owned, Difficulty difficulty,
                  Dice& dice) {
  const int wariness = enemy.model_->Species().captureRatio_;
  // The more of this food is owned, the likelier a refusal: 3 at a wariness of 20 leave a limit of
  // 40. It never falls below 5.
  if (dice.UpToHundred() > std::max(100 - owned * wariness, 5)) return false;

  const bool favourite = IsFavourite(enemy, food);
  const int health = HealthPercent(enemy);
  const int daze = enemy.CountAilments() * (difficulty == Difficulty::kHard ? 5 : 20);
  // At a wariness of 20 the limit is 80, or 100 for a favourite. Health of 90 percent with one
  // ailment counts as 70 in normal mode, which is calm enough.
  const bool tooLively = health - daze > (favourite ? 120 : 100) - wariness;
  if (tooLively && dice.Below(100) > (favourite ? 70 : 30)) return false;
  // Even a calm one must pass this throw, which gets easier as its health drops.
  return health < dice.Below(150);
}

bool CheckCapture(Fighter& enemy, const Consumables& food, Difficulty difficulty, Dice& dice) {
  const int rank = enemy.model_->racialLv_, limit = 100 - rank * 20;
  const int taste = dice.Within(food.effectNum_) * (IsFavourite(enemy, food) ? 5 : 1);
  int& goodwill = enemy.captureRatio_;
  // For a `racialLv_` of 1 the limit is 80. Below it a meal adds its taste, from there on only 2.
  // Past 120 the goodwill jumps to 160, which no throw up to 100 exceeds.
  goodwill += goodwill >= limit ? 2 : taste;
  if (goodwill > limit * 15 / 10) goodwill = limit * 2;
  // Lost health counts anew with each meal: at 40 percent and a `racialLv_` of 1 it adds 60 / 2 =
  // 30.
  goodwill += (100 - HealthPercent(enemy)) / (rank + 1);

  const int daze = enemy.CountAilments() * (difficulty == Difficulty::kHard ? 5 : 10);
  return dice.UpToHundred() - daze <= goodwill;
}

}  // namespace game
