/*
 * Pins the rules for a single monster: its values by level, personality and growth, its skills,
 * its gear and the layout in which it is saved. The fixture adds one species with round numbers
 * and one group of lessons to the tables, and Make and AddGear derive individuals and gear from
 * them. Expected values are written as sums, so that the share of level, gear and training can be
 * told apart. The last tests send monsters through a stream and check both what comes back and
 * what is refused.
 */
#include "game/data/enemy.h"

#include <gmock/gmock.h>

#include "game/data/all_rows.h"
#include "javalib/exceptions.h"
#include "tests/game/data/row_lines.h"
#include "tests/game/support/rules_fixture.h"
#include "tests/game/support/stored_bytes.h"

namespace game {
namespace {

using testing::ElementsAre;
using Known = Enemy::KnownSkill;

// The two rows are members, so each test gets them afresh in its own tables.
class Monsters : public RulesTest {
 protected:
  Enemy Make(int level) {
    Enemy monster = *species.GetInitEnemy(level);
    // A personality would raise some limits, so it is taken away here; tests about personalities
    // set their own.
    monster.personality_ = Enemy::PERSONALITY_TYPE_NONE;
    return monster;
  }

  /// Five in stock, each with 10 HP and 5 wisdom.
  Equip& AddGear(int type, int slots, int skill = -1) {
    // Each call adds a new row, so two pieces of gear made here never share a stock. The fields
    // that matter to a test are then overwritten.
    Equip& gear =
        AddRow(app.equipList_, "Gear 0 0 0 1 -1 7 10 0 0 0 0 0 5 0 0 -1 -1 -1 0 -1 0 Text 0");
    std::tie(gear.type_, gear.slot_, gear.skill_, gear.num_) = std::tuple(type, slots, skill, 5);
    return gear;
  }

  // Has to stay above `species`, whose row is built with the id of these lessons; members are
  // initialised in the order of their declaration.
  SkillGroup& lessons = AddRow(app.skillGroup_, "2 2 2 1 0 2 3 1 0");
  /// Of fire; it grows at levels 10 and 11.
  Enemy& species =
      AddRow(app.enemyList_,
             "A 1 7 0 1 50 20 95 14 100 999 10 109 100 199 1 1 1 1 100 199 1 1 Text Hit Down 0 " +
                 std::to_string(lessons.id_) + " 4 2 0 0 10 12");
};

TEST_F(Monsters, ValuesLieOnALineUpToLevel99) {
  // Life is 100 + 899 * level / 99 in whole numbers: 109 at level 1 and 554 at level 50. A request
  // for level 120 is cut to 99 and gives 999.
  for (const auto& [level, hp, exp] :
       {std::tuple(1, 109, 0), {50, 554, 250'000}, {120, 999, 1'940'400}}) {
    const Enemy monster = Make(level);
    EXPECT_EQ(std::tuple(monster.Lv_, monster.battleHP_, monster.exp_),
              std::tuple(std::min(level, 99), hp, exp));
  }
  EXPECT_EQ(species.GetParamRank(Enemy::PARAM_RANK_HP), 4);
}

TEST_F(Monsters, PersonalityAndTheGrowthWindowRaiseTheLimits) {
  Enemy monster = Make(1);
  const auto valueAt = [&](int level, int type) {
    monster.AdjustParam(level);
    return monster.GetParam(type);
  };
  // Level 9 lies before the growth window: 8091 / 99 is 81, so the limit is 181. Level 10 adds 29
  // to the 899, and from level 11 on it is 2 * 29.
  EXPECT_EQ(valueAt(9, Enemy::PARAM_HP_MAX), 100 + 899 * 9 / 99);
  EXPECT_EQ(valueAt(10, Enemy::PARAM_HP_MAX), 100 + (899 + 29) * 10 / 99);
  EXPECT_EQ(valueAt(99, Enemy::PARAM_HP_MAX), 999 + 2 * 29);
  // AdjustParam does not stop at 99 as GetInitEnemy does. At level 198 the whole span counts
  // twice: 100 + 2 * 957 = 2014.
  EXPECT_EQ(valueAt(198, Enemy::PARAM_HP_MAX), 100 + 2 * (899 + 2 * 29)) << "wild ones go on";
  EXPECT_EQ(valueAt(99, Enemy::PARAM_WORK_MAX), 199);
  monster.personality_ = Enemy::PERSONALITY_TYPE_ATTACK;
  EXPECT_EQ(valueAt(99, Enemy::PARAM_ATK_MAX), 218 + 2 * 6);
  monster.personality_ = Enemy::PERSONALITY_TYPE_WORK;
  EXPECT_EQ(valueAt(99, Enemy::PARAM_WORK_MAX), 258);
}

TEST_F(Monsters, ExperienceBringsLevelsAndSkills) {
  Enemy monster = Make(1);
  monster.workExp_ = 1600;
  EXPECT_EQ(monster.AddExp(), 1);
  // The second value of a known skill tells its source: -1 for one learned by level, or the id of
  // the gear that lends it.
  EXPECT_THAT(monster.skill_, ElementsAre(Known{0, -1}));
  monster.ItemLvUp();
  EXPECT_EQ(std::tuple(monster.Lv_, monster.exp_), std::tuple(3, 51));
  EXPECT_THAT(monster.skill_, ElementsAre(Known{0, -1}, Known{1, -1}));
}

TEST_F(Monsters, ALevelFillsLifeAsFarAsGearAndTrainingAllow) {
  Enemy monster = Make(1);
  monster.Equip(&AddGear(Equip::TYPE_ACCESSORIES, 1));
  monster.AddParam(Enemy::PARAM_HP_MAX, 7);
  monster.ItemLvUp();
  // Level 2 gives 100 + 18, the gear 10 and the training 7, so life is filled to 135.
  EXPECT_EQ(monster.battleHP_, 100 + 899 * 2 / 99 + 10 + 7);
}

TEST_F(Monsters, NothingTakesThemPastTheLevelLimit) {
  Enemy monster = Make(20);
  monster.ItemLvUp();
  // A gain this large would leave the 32-bit range if it were simply added to the 16,000 already
  // there. At the limit nothing is added, and the answer is false.
  EXPECT_FALSE(monster.DojoLvup(INT32_MAX));
  EXPECT_EQ(std::tuple(monster.Lv_, monster.exp_), std::tuple(20, 16'000));
}

TEST_F(Monsters, ALotteryPrizeStaysInItsBoundsAndMakesItsSpeciesKnown) {
  // The prize is drawn at random, so the bounds are tested over fifty draws. The highest limit,
  // 1248, is 999 + 249, a quarter more rounded down.
  for (int i = 0; i < 50; ++i) {
    const auto prize = species.GetGachaEnemy(5, 1);
    EXPECT_THAT(prize->defParam_[Enemy::PARAM_HP_LIMIT],
                testing::AllOf(testing::Ge(999), testing::Le(1248)));
    EXPECT_THAT(prize->equipMax_, testing::AnyOf(1, 2, 3));
    EXPECT_THAT(Enemy::GetRacialLv(100), testing::AnyOf(2, 3, 4));
  }
  EXPECT_EQ(std::tuple(species.IsFind(), species.lastFindLv_, species.lastFindRacialLv_),
            std::tuple(true, 5, 1));
}

TEST_F(Monsters, WearOneWeaponAndWhatTheirSlotsHold) {
  Enemy monster = Make(1);
  monster.equipMax_ = 3;
  Equip &sword = AddGear(Equip::TYPE_WEPON, 2), &cloak = AddGear(Equip::TYPE_ACCESSORIES, 2);
  EXPECT_TRUE(monster.Equip(&sword));
  // The sword takes 2 of the 3 slots. A second one breaks both rules, and the answer names the
  // weapon rule, so that one goes first.
  EXPECT_EQ(monster.CheckEquip(&sword), Enemy::EQUIP_ERR_WEPON_OVER);
  EXPECT_EQ(monster.CheckEquip(&cloak), Enemy::EQUIP_ERR_SLOT_OVER);
  // Given a place, the check counts the gear there as taken off: the cloak needs 2 slots and all 3
  // are free again.
  EXPECT_EQ(monster.CheckEquip(&cloak, 0), Enemy::EQUIP_ERR_NO);
  monster.ChangeEquip(cloak, 0);
  // The exchange puts the sword back into stock, from 4 to 5, and takes one cloak out.
  EXPECT_EQ(std::tuple(sword.num_, cloak.num_), std::tuple(5, 4));

  monster.personality_ = Enemy::PERSONALITY_TYPE_WISE;
  EXPECT_EQ(monster.GetParam(Enemy::PARAM_WISE), 99 + 5);
}

TEST_F(Monsters, ClumsyGearTakesAwayNoMoreThanThereIs) {
  Enemy monster = Make(1);
  Equip& broom = AddGear(Equip::TYPE_WEPON, 1);
  // One more than the monster has, so the plain sum would be -1; the value has to stop at 0.
  broom.param_[Equip::PARAM_ATK] = -1 - monster.GetParam(Enemy::PARAM_ATK_MAX);
  monster.Equip(&broom);
  EXPECT_EQ(monster.GetParam(Enemy::PARAM_ATK_MAX), 0);
}

TEST_F(Monsters, TakingOffOneOfTwoRingsTakesTheSkillOfBothAndTheLifeOfOne) {
  Enemy monster = Make(1);
  monster.equipMax_ = 2;
  Equip& ring = AddGear(Equip::TYPE_ACCESSORIES, 1, 2);
  monster.Equip(&ring);
  monster.Equip(&ring);
  // Full life with both rings on: 109 + 2 * 10. Life is full on purpose, so that the loss of one
  // ring's 10 HP shows.
  monster.battleHP_ = 129;
  // Two equal rings lend the skill once. As there is just this one entry, taking off either ring
  // removes it, though the other is still worn.
  EXPECT_THAT(monster.skill_, ElementsAre(Known{2, ring.id_}));
  monster.RemoveEquip(0);
  EXPECT_FALSE(monster.CheckSkill(&app.skillList_[ring.skill_]));
  EXPECT_EQ(monster.battleHP_, 119);
}

TEST_F(Monsters, TakingOffARingLeavesWhatTheirLevelHasTaughtThemSince) {
  Enemy monster = Make(1);
  monster.Equip(&AddGear(Equip::TYPE_ACCESSORIES, 1, 0));
  // Level 2 teaches skill 0, the same that the ring lends. From then on it belongs to the monster
  // and must survive the ring.
  monster.ItemLvUp();
  monster.RemoveEquip(0);
  EXPECT_THAT(monster.skill_, ElementsAre(Known{0, -1}));
}

TEST_F(Monsters, AttributesBeatEachOtherInARing) {
  // A row for each attribute of the monster, a column for each of the attack.
  const std::string matches[] = {"033333", "421000", "402001", "410200", "400120", "400012"};
  Enemy monster;
  // The 1 in rows 1 to 5 forms the ring: attribute 1 has it against attack 2, 2 against 5, 5
  // against 4, 4 against 3, and 3 against 1.
  for (monster.attribute_ = 0; monster.attribute_ < Enemy::ATTRIBUTE_END; ++monster.attribute_) {
    std::string row;
    for (int attack = 0; attack < Enemy::ATTRIBUTE_END; ++attack)
      row += std::to_string(monster.CheckAttribute(attack));
    EXPECT_EQ(row, matches[monster.attribute_]);
  }
}

/// As saves hold the player's.
struct Individual : Enemy {
  void Load(InputStream& stream) { BoxLoad(stream); }
  void Save(OutputStream& os) { BoxSave(os); }
};

TEST_F(Monsters, AnIndividualKeepsItsLayoutAndGetsTheRestFromItsSpecies) {
  // One array of values as it is saved: a byte, the length 0000000E, which is 14, then the given
  // first value and 13 zeros.
  const auto params = [](const std::string& first) {
    return "00 0000000E" + first + std::string(13 * 8, '0');
  };
  const Bytes bytes = Hex(
      "00000000 0000000141 00000007 00000001 00000002 00000003" + params("00000064") +
      "00000010 00000011 00000012 00000013 00 FF  00000005 000000F0 00000002 00000003  00000001 "
      "00000001" +
      params("00000004") + "00000006  00000001 00 00000002 00000002 00000001  00000001 FFFFFFFF" +
      params("00000050") + "00000008 00000009 01");
  // The bytes hold no AIType_. The 5 set on the species must therefore turn up in the loaded
  // monster.
  app.enemyList_[0].AIType_ = 5;
  Individual monster;
  EXPECT_EQ(LoadInto(monster, bytes), 0) << kSavedFieldAdvice;
  EXPECT_TRUE(IsSavedAs(bytes, Saved(monster)));
  EXPECT_EQ(std::tuple(monster.imgID_, monster.size_, monster.attribute_, monster.battleHP_,
                       monster.battleAura_, monster.work_),
            std::tuple(7, 1, 2, 16, 18, true));
  EXPECT_EQ(std::tuple(monster.Lv_, monster.racialLv_, monster.equipMax_, monster.personality_,
                       monster.captureIsland_),
            std::tuple(5, 2, 3, 6, 1));
  // The limit without gear is the sum of two saved arrays, 0x64 + 0x04 = 104. The third array
  // begins with 0x50, which is 80.
  EXPECT_EQ(std::tuple(monster.GetParam(Enemy::PARAM_HP_MAX, false), monster.originParam[0],
                       monster.addWise_, monster.AIType_),
            std::tuple(104, 80, 8, 5));
}

// Each function spoils one field of a sound monster. Saving lies outside the EXPECT_THROW, so the
// refusal has to come from loading. The attribute 6, for example, is one past the last.
TEST_F(Monsters, ASavedOneThatNamesNoRowIsRefused) {
  for (void (*damage)(Enemy&) : std::initializer_list<void (*)(Enemy&)>{
           [](Enemy& e) { e.id_ = 5000; }, [](Enemy& e) { e.equip_ = {5000}; },
           [](Enemy& e) {
             e.skill_ = {{-1, -1}};
           },
           [](Enemy& e) { e.personality_ = 7; }, [](Enemy& e) { e.attribute_ = 6; },
           [](Enemy& e) { e.racialLv_ = 5; }}) {
    Enemy monster = Make(1);
    damage(monster);
    SavedStream stream(Written([&](OutputStream& os) { monster.BoxSave(os); }));
    EXPECT_THROW(Enemy().BoxLoad(stream), InvalidDataException);
  }
}

}  // namespace

}  // namespace game
