#include "game/util/fields.h"
#include "tests/game/fighters/skirmish.h"
#include "tests/game/support/stored_bytes.h"

namespace game {
namespace {

using FighterTest = SkirmishTest;

TEST_F(FighterTest, AnAuraFillsByTemperAndThenBurnsForThreeTurns) {
  Fighter& hothead = Companion();
  hothead.model_->personality_ = Enemy::PERSONALITY_TYPE_ATTACK;
  hothead.auraValue_ = 92;
  hothead.AddAuraValue(Fighter::ADD_AURA_TYPE_ATTACK);
  EXPECT_FALSE(hothead.StartAuraTime());
  EXPECT_EQ(hothead.auraValue_, 99);
  hothead.AddAuraValue(Fighter::ADD_AURA_TYPE_DAMAGE);
  EXPECT_TRUE(hothead.StartAuraTime());

  int turns = 0;
  for (; hothead.IsAuraTime(); ++turns) {
    hothead.AddAuraValue(Fighter::ADD_AURA_TYPE_DAMAGE);
    hothead.EndTurn();
  }
  EXPECT_EQ(turns, 3);
  EXPECT_EQ(hothead.auraValue_, 0);
}

TEST_F(FighterTest, AScriptedEnemyNeverHasFlightInMind) {
  app.enemyList_[0].AIType_ = Fighter::ACTION_ESCAPE;
  EXPECT_EQ(Fighter(Foe().model_, u'A', true).actionAI_, Fighter::ACTION_ESCAPE);
  for (int i = 0; i < 30; ++i) {
    EXPECT_LT(Fighter(Foe().model_, u'A', false).actionAI_, Fighter::ACTION_ESCAPE);
  }
}

TEST_F(FighterTest, ItsRecordKeepsItsLayout) {
  Fighter& fighter = Companion();
  player().AddEnemyBox(fighter.model_);
  fighter.oldForceID_ = 2;
  fighter.enterBattle_ = fighter.defence_ = fighter.poisonDamageCheck_ = true;
  fighter.bodyStateErrTime_[Fighter::BODY_STATE_SLEEP] = 3;
  fighter.subCommand_ = 7;
  fighter.script_.AddCommandWait(9);

  const Bytes record =
      Hex("00000000 00000001 42980000 431d0000 00000000"  // side, monster, place
          "00000000 ffffffff 00000000 01 00000000"        // motions, frame, hidden, tactics
          "00 00000006 00000064 00000014 00000064 00000028 00000032 0000000a"
          "00 00000006 00000064 00000014 00000064 00000028 00000032 0000000a"
          "00 00 00 01 00000000 00 00000004 00000000 00000003 00000000 00000000"
          "00000001 00 00000002 00000001 00000009"        // script
          "00 00000000 00000007 00000000 00000000"        // orders
          "00000000 00000000 00 00000000"                 // aura, guard, letter
          "ffffffff 00000000 00000000 00000000 00000000"  // food
          "ffffffff 00000000 00000002 00 01 01 01 ffffffff");
  EXPECT_TRUE(IsSavedAs(record, Written([&](OutputStream& os) { Fields::Save(os, fighter); })));
}

}  // namespace
}  // namespace game
