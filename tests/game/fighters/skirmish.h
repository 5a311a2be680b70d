#pragma once

#include <deque>
#include <functional>

#include "game/data/battle/group.h"
#include "game/data/battle/skill.h"
#include "game/data/consumables.h"
#include "game/data/enemy.h"
#include "game/fighters/battlefield.h"
#include "game/fighters/dice.h"
#include "tests/game/support/rules_fixture.h"

namespace game {

/// Falls as it is told. Every throw must be used, and must lie in the range that is asked for.
class LoadedDice final : public Dice {
 public:
  explicit LoadedDice(const std::vector<int>& throws) : throws_(throws.begin(), throws.end()) {}
  ~LoadedDice() override { EXPECT_THAT(throws_, testing::IsEmpty()); }

  int Below(int count) override { return Between(0, count - 1); }
  int Between(int low, int high) override {
    if (throws_.empty()) throw std::logic_error("One throw too many.");
    const int next = throws_.front();
    throws_.pop_front();
    EXPECT_TRUE(next >= low && next <= high) << next << " is not in " << low << ".." << high;
    return next;
  }

 private:
  std::deque<int> throws_;
};

/// Three against three on a bare field. All are alike and plain: level 10, 100 HP, 20 MP, attack
/// 100, defence 40, speed 50, wisdom 10, no attribute, no skills, no temper.
class SkirmishTest : public RulesTest {
 protected:
  SkirmishTest() {
    field.group_ = &app.groupList_[0];
    for (char16_t letter = u'A'; letter <= u'C'; ++letter) {
      field.Party().push_back(Levelled(Fighter(Plain())));
      field.Enemies().push_back(Levelled(Fighter(Plain(), letter, true)));
    }
  }

  Fighter& Companion(int index = 0) { return *field.Party().at(index); }
  Fighter& Foe(int index = 0) { return *field.Enemies().at(index); }
  static int& Life(Fighter& fighter) { return fighter.paramNow_[Fighter::PARAM_HP]; }
  static void KnockOut(Fighter& fighter) {
    Life(fighter) = 0;
    fighter.dead_ = true;
  }

  /// It becomes the fighter's only skill: one that costs 5 MP, never misses, and has this strength.
  Skill& Teach(Fighter& fighter, int type, int strength = 20, int range = Skill::RANGE_SINGLE) {
    Skill& skill = app.skillList_[0];
    skill.type_ = type;
    skill.range_ = range;
    skill.attribute_ = Enemy::ATTRIBUTE_NONE;
    skill.effectNum_ = {strength, strength};
    skill.hitRatio_ = 100;
    skill.useMP_ = 5;
    fighter.model_->skill_ = {{skill.id_}};
    return skill;
  }
  Consumables& Food() {
    return *std::ranges::find(app.consList_, Consumables::TYPE_CAPTURE, &Consumables::type_);
  }

  /// How many frames it took.
  int RunUntil(const std::function<bool()>& condition) {
    for (int frames = 0; frames < 2000; ++frames) {
      if (condition()) return frames;
      field.Advance(/*endWaitSkip=*/false);
    }
    throw std::runtime_error("It never came to that.");
  }
  int Settle() {
    return RunUntil([&] { return !field.IsAnybodyBusy(); });
  }

  Battlefield field;

 private:
  std::shared_ptr<Enemy> Plain() {
    const auto monster = app.enemyList_[0].GetInitEnemy(10);
    monster->attribute_ = Enemy::ATTRIBUTE_NONE;
    monster->personality_ = Enemy::PERSONALITY_TYPE_NONE;
    monster->racialLv_ = monster->addWise_ = 0;
    monster->defWise_ = 10;
    monster->ClearSkill();
    return monster;
  }
  static std::shared_ptr<Fighter> Levelled(Fighter fighter) {
    fighter.paramNow_ = fighter.paramMax_ = {100, 20, 100, 40, 50, 10};
    fighter.auraValue_ = 0;
    fighter.actionAI_ = Fighter::ACTION_AI_ATTACK;
    fighter.x_ = fighter.IsCompanion() ? 76 : 192;
    fighter.y_ = fighter.IsCompanion() ? 157 : 115;
    return std::make_shared<Fighter>(std::move(fighter));
  }
};

}  // namespace game
