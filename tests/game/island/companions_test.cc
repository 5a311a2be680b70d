#include "game/data/consumables.h"
#include "game/data/enemy.h"
#include "game/island/player/item_use.h"
#include "game/island/player/secret_spell.h"
#include "tests/game/support/rules_fixture.h"

namespace game {
namespace {

class ItemUseTest : public RulesTest {
 protected:
  static Enemy& First() { return *player().party_.enemyBox_.at(0); }
  static void Use(int type, int strength) {
    Consumables item;
    item.type_ = type;
    item.effectNum_ = {strength, strength};
    ASSERT_TRUE(ItemUse::HasEffect(item, First()));
    ItemUse use(item, First());
    for (int frame = 1; frame <= ItemUse::kFrames; ++frame) use.Advance(frame);
  }
};

TEST_F(ItemUseTest, HealingStopsAtTheMaximumAndRevivalGivesAShareButAtLeastOneHp) {
  const int full = First().GetParam(Enemy::PARAM_HP_MAX);
  struct Case {
    int before, type, strength, after;
  };
  for (const Case& one :
       {Case{1, Consumables::TYPE_HP_HEAL, 9999, full},
        Case{0, Consumables::TYPE_REVIVE, 50, full / 2}, Case{0, Consumables::TYPE_REVIVE, 0, 1}}) {
    First().battleHP_ = one.before;
    Use(one.type, one.strength);
    EXPECT_EQ(First().battleHP_, one.after);
  }
}

TEST_F(ItemUseTest, TrainingRaisesExactlyWhatItNames) {
  const Enemy before = First();
  Use(Consumables::TYPE_PARAM_UP_DEF, 3);
  Enemy::Params added = before.addParam_;
  added[Enemy::PARAM_DEF_MAX] += 3;
  added[Enemy::PARAM_DEF_LIMIT] += 3;
  EXPECT_EQ(First().addParam_, added);
  Use(Consumables::TYPE_PARAM_UP_WISE, 2);
  EXPECT_EQ(First().addWise_, before.addWise_ + 2);
  Use(Consumables::TYPE_SLOT_UP, 0);
  EXPECT_EQ(First().equipMax_, before.equipMax_ + 1);
  Use(Consumables::TYPE_LV_UP, 0);
  EXPECT_EQ(First().Lv_, before.Lv_ + 1);
}

using SpellTest = RulesTest;

TEST_F(SpellTest, OnlyTheSpellOfAPossibleMasterIsRead) {
  const Master master{.modelID = 5, .lv = 99, .personality = 6, .wise = 99};
  EXPECT_EQ(ReadSecretSpell(u" " + WriteSecretSpell(master) + u" \b"), master);
  EXPECT_FALSE(ReadSecretSpell(u"abracadabra\b"));
  for (const Master& odd : {Master{-1, 1, 0, 0},
                            {999, 1, 0, 0},
                            {0, 0, 0, 0},
                            {0, 100, 0, 0},
                            {0, 1, 7, 0},
                            {0, 1, -1, 0},
                            {0, 1, 0, 100},
                            {0, 1, 0, -1}}) {
    EXPECT_FALSE(ReadSecretSpell(WriteSecretSpell(odd)));
  }
}

}  // namespace
}  // namespace game
