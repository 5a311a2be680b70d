#include "game/fighters/tactics.h"

#include "tests/game/fighters/skirmish.h"

namespace game {
namespace {

using enum FighterScript::Opcode;
using Throws = std::vector<int>;

class TacticsTest : public SkirmishTest {
 protected:
  /// The first command of what the foe decides on.
  Command Decide(const Throws& throws) {
    LoadedDice dice(throws);
    Foe().script_.Clear();
    SetActionAI(Foe(), field, dice);
    return Foe().IsBusy() ? *Foe().script_.Head() : Command{-1};
  }
};

TEST_F(TacticsTest, EachTemperHasItsOdds) {
  constexpr int kAttack = SCR_START_AURA;
  Teach(Foe(), Skill::TYPE_ATTACK);
  const struct {
    int temper;
    Throws throws;
    int opcode, magic = 5, allyLife = 51;
  } cases[] = {
      {Fighter::ACTION_AI_ATTACK, {70, 0}, kAttack},
      {Fighter::ACTION_AI_ATTACK, {71, 0, 0}, SCR_SKILL},
      {Fighter::ACTION_AI_ATTACK, {71, 0}, kAttack, 4},
      {Fighter::ACTION_AI_DEFENCE, {50, 0}, kAttack},
      {Fighter::ACTION_AI_DEFENCE, {51, 51}, SCR_DEFENCE},
      {Fighter::ACTION_AI_DEFENCE, {51, 50, 0, 0}, SCR_SKILL},
      {Fighter::ACTION_AI_DEFENCE, {51, 50}, SCR_DEFENCE, 4},
      {Fighter::ACTION_AI_SKILL, {20, 0}, kAttack},
      {Fighter::ACTION_AI_TECHNICAL, {21, 0, 0}, SCR_SKILL},
      {Fighter::ACTION_AI_HEAL, {21, 0}, kAttack},
      {Fighter::ACTION_AI_HEAL, {21, 0, 0}, SCR_SKILL, 5, 50},
      {Fighter::ACTION_ESCAPE, {10}, SCR_ENEMY_ESCAPE},
      {Fighter::ACTION_ESCAPE, {11, 50, 0, 0}, SCR_SKILL},
      {Fighter::ACTION_ESCAPE, {11, 0}, kAttack, 4},
      {Fighter::ACTION_AI_END, {}, -1},
  };
  for (const auto& one : cases) {
    Foe().actionAI_ = one.temper;
    Foe().paramNow_[Fighter::PARAM_MP] = one.magic;
    Life(Foe(1)) = one.allyLife;
    EXPECT_EQ(Decide(one.throws).opcode(), one.opcode) << "case " << &one - cases;
  }
}

TEST_F(TacticsTest, ASkillGoesWhereItIsOfUseOrNowhere) {
  const auto onTarget = [](int index) { return Command{SCR_SKILL, 0, 0, 0, index}; };
  Teach(Foe(), Skill::TYPE_REVIVE);
  EXPECT_EQ(Decide({99, 0}).opcode(), SCR_DEFENCE);
  KnockOut(Foe(1));
  EXPECT_EQ(Decide({99, 0}), onTarget(1));

  Life(Foe(2)) = 60;
  Teach(Foe(), Skill::TYPE_HEAL);
  EXPECT_EQ(Decide({99, 0}), onTarget(2));
  Teach(Foe(), Skill::TYPE_ATK_UP);
  EXPECT_EQ(Decide({99, 0, 1, 1, 2}), onTarget(2));
  Teach(Foe(), Skill::TYPE_ANTIDOTE);
  EXPECT_EQ(Decide({99, 0}).opcode(), SCR_DEFENCE);
}

TEST_F(TacticsTest, ThePartyFeedsTheLastWeakEnemyWithWhatItLikes) {
  for (Consumables& item : app.consList_) item.num_ = 0;
  const auto stock = [&](int offset, int taste, int strength) -> Consumables* {
    Consumables& food = app.consList_[Food().id_ + offset];
    food.num_ = 1;
    food.captureType_ = taste;
    food.effectNum_ = {strength, strength};
    return &food;
  };
  stock(0, Enemy::ATTRIBUTE_NONE, 3);
  const Consumables* liked = stock(1, Enemy::ATTRIBUTE_NONE, 5);
  const Consumables* strongest = stock(2, Enemy::ATTRIBUTE_FLAME, 9);
  const auto feed = [&] { return CheckAutoCapture(field, Dice::Game()); };

  KnockOut(Foe(0));
  Life(Foe(1)) = Life(Foe(2)) = 30;
  EXPECT_FALSE(feed());
  KnockOut(Foe(1));
  EXPECT_EQ(feed().value().enemy, 2);
  EXPECT_EQ(feed().value().food, liked);
  Foe(2).model_->attribute_ = Enemy::ATTRIBUTE_WIND;
  EXPECT_EQ(feed().value().food, strongest);
  Life(Foe(2)) = 31;
  EXPECT_FALSE(feed());
}

TEST_F(TacticsTest, TheConfusedDoNothingWhenNobodyStandsOnTheSideThatTheyTurnTo) {
  for (const auto& enemy : field.Enemies()) KnockOut(*enemy);
  Companion().bodyStateErrTime_[Fighter::BODY_STATE_CONFU] = 1;
  int skipped = 0;
  for (int turn = 0; turn < 100; ++turn) {
    Companion().EndTurn();
    Companion().BeginTurn();
    skipped += Companion().Action(field);
  }
  EXPECT_NEAR(skipped, 49, 20);
}

TEST_F(TacticsTest, WhoWasAsleepWhenTheTurnBeganSitsItOut) {
  Foe().bodyStateErrTime_[Fighter::BODY_STATE_SLEEP] = 2;
  Foe().BeginTurn();
  Foe().script_.AddCommandDamage(1, Fighter::DAMAGE_NORMAL);
  Settle();

  EXPECT_TRUE(Foe().ActCheck());
  EXPECT_TRUE(Foe().Action(field));
  EXPECT_FALSE(Foe().IsBusy());
}

}  // namespace
}  // namespace game
