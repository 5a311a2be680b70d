#include "game/fighters/formulas.h"

#include "game/data/equip.h"
#include "tests/game/fighters/skirmish.h"

namespace game {
namespace {

using FormulasTest = SkirmishTest;
using enum Difficulty;
using Throws = std::vector<int>;
constexpr int kPlain = Enemy::ATTRIBUTE_NONE, kFire = Enemy::ATTRIBUTE_FLAME,
              kWater = Enemy::ATTRIBUTE_WATER;

TEST_F(FormulasTest, ABlowFollowsVigourBondGuardAndAttributes) {
  const struct {
    const char* what;
    Throws throws;
    int damage;
    bool aura, bond, guard;
    int attribute = kPlain, targetAttribute = kPlain, attack = 100;
  } cases[] = {
      {"plain", {100}, 80},
      {.what = "guarded", .throws = {100}, .damage = 70, .guard = true},
      {.what = "an aura throws again", .throws = {90, 180}, .damage = 160, .aura = true},
      {.what = "bonded", .throws = {91}, .damage = 89, .bond = true},
      {"water on fire", {100}, 180, false, false, false, kWater, kFire},
      {"fire on fire", {101}, 30, false, false, false, kFire, kFire},
      {"fire on plain", {99}, 98, false, false, false, kFire, kPlain},
      {.what = "too weak", .throws = {100, 2}, .damage = 2, .attack = 20},
  };
  for (const auto& one : cases) {
    Companion().auraTime_ = one.aura;
    Companion().model_->friend_ = one.bond;
    Companion().model_->attribute_ = one.attribute;
    Companion().paramNow_[Fighter::PARAM_ATK] = one.attack;
    Foe().defence_ = one.guard;
    Foe().model_->attribute_ = one.targetAttribute;
    LoadedDice dice(one.throws);
    EXPECT_EQ(GetDamage(Companion(), Foe(), dice), one.damage) << one.what;
  }
}

TEST_F(FormulasTest, SkillsGrowWithWisdomAndLevelAndMoreSoInAHardGame) {
  LoadedDice dice({105, 105, 95, 95});
  EXPECT_EQ(SkillDamage(Companion(), Foe(), 40, kPlain, kNormal, dice), 52 + 5 - 20);
  EXPECT_EQ(SkillDamage(Companion(), Foe(), 40, kPlain, kHard, dice), 52 + 41);
  EXPECT_EQ(SkillHealing(Companion(), 40, kNormal, dice), 47);
  EXPECT_EQ(SkillHealing(Companion(), 40, kHard, dice), 47 + 4 + 15);
  EXPECT_EQ(SkillBoost(Companion(), 25, kNormal), 25);
  EXPECT_EQ(SkillBoost(Companion(), 25, kHard), 25 + 2 + 4);
}

TEST_F(FormulasTest, AFasterTargetIsHarderToHit) {
  const struct {
    int speed, aura, highestHit;
  } cases[] = {{50, 0, 95},  {51, 0, 90},  {99, 0, 90},  {100, 0, 80},
               {150, 0, 70}, {249, 0, 70}, {250, 0, 50}, {100, 1, 70}};
  for (const auto [speed, aura, highestHit] : cases) {
    Foe().paramNow_[Fighter::PARAM_SPD] = speed;
    Foe().auraTime_ = aura;
    LoadedDice dice({highestHit, highestHit + 1});
    EXPECT_TRUE(HitCheck(Companion(), Foe(), dice)) << speed;
    EXPECT_FALSE(HitCheck(Companion(), Foe(), dice)) << speed;
  }
}

TEST_F(FormulasTest, AuraAndGearMakeCriticalHitsLikelier) {
  LoadedDice dice({9, 10, 36, 37, 5});
  EXPECT_TRUE(CriticalCheck(Companion(), dice));
  EXPECT_FALSE(CriticalCheck(Companion(), dice));
  Companion().auraTime_ = 1;
  Companion().model_->equip_ = {0};
  app.equipList_[0].critical_ = 7;
  EXPECT_TRUE(CriticalCheck(Companion(), dice));
  EXPECT_FALSE(CriticalCheck(Companion(), dice));

  EXPECT_EQ(CriticalDamage(1, dice), 5);
  EXPECT_EQ(CriticalDamage(2, dice), 3);
  EXPECT_EQ(CriticalDamage(7, dice), 10);
}

TEST_F(FormulasTest, PoisonCountsOnlyFullHundredsOfLife) {
  const struct {
    int life;
    Throws throws;
    int damage;
  } cases[] = {{99, {110, 4}, 4}, {199, {99, 1}, 1}, {199, {110}, 5}, {1000, {90}, 45}};
  for (const auto& [life, throws, damage] : cases) {
    Foe().paramMax_[Fighter::PARAM_HP] = life;
    LoadedDice dice(throws);
    EXPECT_EQ(PoisonDamage(Foe(), dice), damage) << life;
  }
}

TEST_F(FormulasTest, ExperienceIsReckonedInSingleFloats) {
  // In double precision the second comes out one less.
  const struct {
    int level, rank, worth, experience;
  } cases[] = {{5, 0, 5, 10}, {10, 1, 10, 55}, {10, 0, 10, 37}, {10, 4, 10, 73}, {1, 0, 0, 1}};
  for (const auto [level, rank, worth, experience] : cases) {
    Foe().model_->Lv_ = level;
    Foe().model_->racialLv_ = rank;
    Foe().model_->battleGetExp_ = worth;
    EXPECT_EQ(GetExp(Foe()), experience) << level << ", " << rank;
  }
}

TEST_F(FormulasTest, TheReserveLearnsAQuarterAndTheFallenNothing) {
  const struct {
    const char* what;
    int total, share;
    bool inFront = true, eager = false, fallen = false;
  } cases[] = {
      {"plain", 20, 20},
      {"worthless enemies", 0, 1},
      {.what = "eager", .total = 5, .share = 6, .eager = true},
      {.what = "in reserve", .total = 20, .share = 5, .inFront = false},
      {.what = "in reserve for little", .total = 3, .share = 1, .inFront = false},
      {.what = "fallen", .total = 20, .share = 0, .fallen = true},
  };
  for (const auto& one : cases) {
    Companion().enterBattle_ = one.inFront;
    Companion().dead_ = one.fallen;
    Companion().model_->personality_ =
        one.eager ? Enemy::PERSONALITY_TYPE_EXP : Enemy::PERSONALITY_TYPE_NONE;
    EXPECT_EQ(ExperienceShare(Companion(), one.total), one.share) << one.what;
  }
}

TEST_F(FormulasTest, LootIsTriedOnceForEachRow) {
  app.enemyList_[0].casket_ = {{0, Loot::MONEY, 5}, {20, Loot::ITEM, 3}};
  LoadedDice dice({0, 1, 1, 20, 1, 21, 1, 21});
  EXPECT_EQ(GetCasketInfo(Foe(), dice), (Loot{Loot::ITEM, 3}));
  EXPECT_EQ(GetCasketInfo(Foe(), dice), std::nullopt);
}

TEST_F(FormulasTest, AnEnemyEatsWhenItIsWeakDazedOrTempted) {
  app.enemyList_[0].captureRatio_ = 10;
  const struct {
    const char* what;
    Throws throws;
    bool eats;
    int life = 100, owned, ailments, taste = kFire, largest = 100;
  } cases[] = {
      {.what = "many of its kind", .throws = {6}, .owned = 20},
      {.what = "but never hopeless", .throws = {5, 30, 101}, .eats = true, .owned = 20},
      {"too lively", {100, 31}, false},
      {"not hungry", {100, 30, 100}, false},
      {.what = "its favourite", .throws = {0, 101}, .eats = true, .taste = kPlain},
      {.what = "dazed", .throws = {0, 101}, .eats = true, .ailments = 1},
      {.what = "weak", .throws = {0, 31}, .eats = true, .life = 30},
      {.what = "no life to divide by", .throws = {0, 1}, .eats = true, .life = 0, .largest = 0},
  };
  for (const auto& one : cases) {
    Life(Foe()) = one.life;
    Foe().paramMax_[Fighter::PARAM_HP] = one.largest;
    Foe().bodyStateErrTime_[0] = one.ailments;
    Food().captureType_ = one.taste;
    LoadedDice dice(one.throws);
    EXPECT_EQ(FoodEatCheck(Foe(), Food(), one.owned, kNormal, dice), one.eats) << one.what;
  }
}

TEST_F(FormulasTest, GoodwillGrowsFromMealToMeal) {
  Foe().model_->racialLv_ = 4;
  Life(Foe()) = 50;
  Food().effectNum_ = {1, 9};
  Food().captureType_ = kPlain;
  LoadedDice dice({2, 21, 9, 33, 9, 60});

  EXPECT_FALSE(CheckCapture(Foe(), Food(), kNormal, dice));
  EXPECT_EQ(Foe().captureRatio_, 2 * 5 + 10);
  EXPECT_FALSE(CheckCapture(Foe(), Food(), kNormal, dice));
  EXPECT_EQ(Foe().captureRatio_, 20 + 2 + 10) << "at the limit, taste no longer counts";
  Foe().bodyStateErrTime_[0] = 1;
  EXPECT_TRUE(CheckCapture(Foe(), Food(), kNormal, dice));
  EXPECT_EQ(Foe().captureRatio_, 40 + 10);
}

}  // namespace
}  // namespace game
