/*
 * Plays battles without a screen, step by step, and checks that they end, that a save and load
 * changes nothing, and that damaged records are refused. Battles start either from a seed, which
 * fixes sea, party and enemies, or from a setup made by hand. A party has to be in the player's
 * box before the battle begins; then SetArea picks the sea and the group, BeginInBackground starts
 * the fight, and StepInBackground carries it on until it returns false.
 */
#include <limits>

#include "game/data/battle/group.h"
#include "game/data/battle/skill.h"
#include "game/data/consumables.h"
#include "game/data/enemy.h"
#include "game/data/fix_event.h"
#include "game/numbers/rows.h"
#include "game/screens/battle/battle_form.h"
#include "javalib/exceptions.h"
#include "tests/game/support/rules_fixture.h"
#include "tests/game/support/stored_bytes.h"

namespace game {
namespace {

constexpr int kMostSteps = 400'000;

class BackgroundBattleTest : public RulesTest {
 protected:
  BackgroundBattleTest() {
    for (FixEvent& event : app.eventList_) event.moveScript_.clear();
    for (Group& group : app.groupList_) {
      group.talkEvent_.clear();
      group.endTalkEvent_.clear();
    }
    player().party_.autoCapture_ = true;
  }

  /// One to five monsters of about the level, with any tactics and some food to throw.
  void RollParty(int level) {
    player().party_.enemyBox_.clear();
    for (int slot = 0, size = app.GetRand(1, 5); slot < size; ++slot) {
      const Enemy& species = app.enemyList_[app.GetRandInt(app.enemyList_.size())];
      // From Begin() the level is at most 70 + 20 = 90; the cap of 99 matters for callers that
      // pass more than 79.
      const auto monster = species.GetInitEnemy(std::min(level + app.GetRand(0, 20), 99));
      monster->LearnSkill(false);
      monster->SetForceID(slot);
      monster->battleAI_ = app.GetRandInt(2) * Fighter::ACTION_AI_SKILL;
      player().AddEnemyBox(monster);
    }
    for (Consumables& item : app.consList_) item.num_ = app.GetRandInt(20) == 0;
  }

  /// Three of a kind.
  void BondParty() {
    player().party_.enemyBox_.clear();
    for (int slot = 0; slot < 3; ++slot) {
      player().AddEnemyBox(app.enemyList_[0].GetInitEnemy(5));
      player().party_.enemyBox_.back()->SetForceID(slot);
    }
  }

  std::shared_ptr<BattleForm> Begin(int seed) {
    // Comes before every draw below, so that the same seed gives the same sea, party and course of
    // the fight.
    app.Randomize(seed);
    Course sea;
    sea.areaTmpLv_ = app.GetRand(1, 70);
    sea.battleBack_ = row::stages::SEA;
    RollParty(sea.areaTmpLv_);
    const auto battle = std::make_shared<BattleForm>();
    battle->SetArea(sea, app.groupList_[seed % app.groupList_.size()], -1);
    battle->BeginInBackground();
    return battle;
  }

  static std::shared_ptr<BattleForm> Loaded(Bytes record) {
    const auto battle = std::make_shared<BattleForm>();
    EXPECT_EQ(LoadInto(*battle, std::move(record)), 0);
    return battle;
  }
};

bool IsWithinBounds(const Battlefield& field) {
  for (const Force& side : field.force_) {
    for (const auto& fighter : side) {
      for (const int param : {Fighter::PARAM_HP, Fighter::PARAM_MP}) {
        const int value = fighter->GetNowParam(param);
        if (value < 0 || value > fighter->GetMaxParam(param)) return false;
      }
    }
  }
  return true;
}

/// In slices, since each leaves a window on a stack that nobody works.
class ManyBattlesTest : public BackgroundBattleTest, public testing::WithParamInterface<int> {};

TEST_P(ManyBattlesTest, AllEndWithLifeAndMagicInBounds) {
  constexpr int kStepsBetweenLooks = 8;  // what a blow or a cure leaves stands for at least ten
  int wins = 0;
  for (int seed = GetParam(); seed < GetParam() + 1000; ++seed) {
    const auto battle = Begin(seed);
    for (int steps = 0; battle->StepInBackground(); ++steps) {
      if (steps % kStepsBetweenLooks != 0) continue;
      ASSERT_LT(steps, kMostSteps) << "seed " << seed;
      ASSERT_TRUE(IsWithinBounds(battle->Scene().field)) << "seed " << seed;
    }
    wins += battle->Scene().endState_ == BattleScene::END_STATE_WIN;
    battle->EndInBackground();
  }
  EXPECT_GT(wins, 100);
  // Each of the 1,000 battles has to count as either a win or a destroyed team, so an escape or a
  // missed count would break the sum.
  EXPECT_EQ(player().statistics_.destroyTeam_, 1000 - wins);
}

// Ten slices start at 0, 1,000 and so on to 9,000; with 1,000 seeds each they cover 0 to 9,999
// without a gap or an overlap.
INSTANTIATE_TEST_SUITE_P(Seeds, ManyBattlesTest, testing::Range(0, 10'000, 1000));

TEST_F(BackgroundBattleTest, ASaveAtAnyStepLeadsToTheSameEnd) {
  // Saves don't hold the generator, so it is set anew for each step.
  const auto play = [&](int seed, bool interrupted) {
    std::shared_ptr<BattleForm> battle = Begin(seed);
    std::vector<Bytes> records;
    do {
      records.push_back(Saved(*battle));
      // Goes on with the copy just loaded and drops the battle it came from, so each later step
      // builds on all the loads before it. The opening is left to the next test.
      if (interrupted && !battle->IsBeginning()) battle = Loaded(records.back());
      // The number depends on the seed and the step alone: for seed 32 the third step gets
      // 3,200,003 in both plays. It is set after the load, so that whatever a load might draw has
      // no effect on the step.
      app.Randomize(seed * 100'000 + std::ssize(records));
    } while (battle->StepInBackground());
    return records;
  };
  for (int seed = 1; seed < 400; seed += 31) {
    EXPECT_TRUE(play(seed, true) == play(seed, false)) << "seed " << seed;
  }
}

// The curtain's count is not saved, so such a battle may be some steps late.
TEST_F(BackgroundBattleTest, ASaveDuringTheOpeningLeadsToTheSameEnd) {
  // Without a step given, the comparison never matches and the battle runs uninterrupted; the same
  // goes for a step after the opening.
  const auto play = [&](std::optional<int> stepOfSave) {
    std::shared_ptr<BattleForm> battle = Begin(1);
    for (int step = 0; battle->IsBeginning(); ++step) {
      if (step == stepOfSave) battle = Loaded(Saved(*battle));
      battle->StepInBackground();
    }
    while (battle->StepInBackground()) {
    }
    const BattleScene& scene = battle->Scene();
    // The draw at the end tells whether both plays left the generator in the same place, since it
    // is seeded only once, in Begin().
    return std::tuple(scene.endState_, scene.field.totalExp_, scene.field.Party()[0]->paramNow_,
                      app.GetRandInt(1'000'000));
  };
  const auto end = play(std::nullopt);
  for (int step = 0; step < 60; ++step) EXPECT_EQ(play(step), end) << "step " << step;
}

TEST_F(BackgroundBattleTest, ItsRecordKeepsItsLayout) {
  app.groupList_[3].data_ = {{4, {3, 3}}};
  Course sea;
  sea.areaTmpLv_ = 7;
  sea.attribute_ = 2;
  sea.battleBack_ = row::stages::SEA;
  BattleForm battle;
  battle.SetArea(sea, app.groupList_[3], 2);
  battle.BeginInBackground();
  BattleScene& scene = battle.Scene();
  Battlefield& field = scene.field;
  // A copy, taken before the last foe leaves the front line. It keeps foe 2 at hand for
  // captureBox_, whose record gives foe 0 by its place, 00000000, but foe 2 as ffffffff and then
  // the whole fighter.
  const Force foes = field.Enemies();
  field.Enemies().pop_back();
  // Saved as pairs of places, party first and enemies second, with ffffffff for the side that
  // doesn't apply: foe 1 is ffffffff 00000001, the party's first is 00000000 ffffffff.
  field.process_ = {foes[1], field.Party().at(0)};
  field.captureBox_ = {foes[0], foes[2]};
  field.telop_.AddTelop(u"a");
  field.totalExp_ = 0x22;
  field.effect_.AddEffDamageNum(9, /*critical=*/true, 5, 6);
  field.stageFade_.SetStageFade(StageFade::STAGE_FADE_OUT);
  scene.state_ = STATE_ACTION;
  scene.processStep_ = 1;
  scene.loopFrame_ = 0x11;
  scene.endState_ = BattleScene::END_STATE_ESCAPE;
  scene.script_.AddCommandChangeState(STATE_WIN);
  scene.friend_ = true;
  scene.firstActionState_ = FIRST_ACTION_STATE_PLAYER;
  scene.opening.battleInFrame_ = 0x28;
  // Fighters are written by the game's own code, so this test fixes what stands around them, not
  // their inner layout.
  const auto record = [](const std::shared_ptr<Fighter>& fighter) {
    return Written([&](OutputStream& os) { Fields::Save(os, *fighter); });
  };

  // Whole numbers take four bytes with the highest first, so areaTmpLv_ 7 is 00000007, and
  // switches take one byte. The pieces stand in the order of writing, so a field that is added,
  // dropped or moved shows up here.
  const Bytes pieces[] = {
      Hex("01 00000007 00000002 0000000c ffffffff 00000003"),  // course, group
      Hex("00000001"),
      record(field.Party()[0]),
      Hex("00000001 00000000 00000002"),  // the front line; so many enemies
      record(foes[0]),
      record(foes[1]),
      Hex("00000002 ffffffff 00000001 00000000 ffffffff"),  // the order of the turn
      Hex("00000005 00000001 00000014 ffffffaf 000000b4"),  // state, step, scenery
      Hex("00000001 00000001 61 00000000"),                 // text
      Hex("00000011 00000022 00000000 ffffffff 00 01"),     // frame, experience, fade, switches
      Hex("00000002 00 00000002 00000002 00000001 00"),     // outcome, music
      Hex("00000001 00 00000008 00000000 00000001 00000009 00000000"),  // a damage number
      Hex("00000005 00000006 00000000 00000003"),
      Hex("00000003 00000004 00000004 00000004"),              // species
      Hex("ffffffff 00000001 00 00000002 00000001 00000008"),  // script
      Hex("00000000 00000002 00000000 ffffffff"),              // skills, those won over
      record(foes[2]),
      Hex("01 00000001 00 00000000 00000002"),         // bond, first strike, haste, flash, time
      Hex("00000002 00000000 ffffffff 01 00000028")};  // shade, who ails, opening
  Bytes expected;
  for (const Bytes& piece : pieces) expected.insert(expected.end(), piece.begin(), piece.end());
  EXPECT_TRUE(IsSavedAs(expected, Saved(battle)));
}

TEST_F(BackgroundBattleTest, TheStrongestEnemiesAreNotTakenForDamageToTheSave) {
  // Hard mode and the highest level push the enemies' values up. The loader's limits have to lie
  // above them, yet below the 30,000,000 that a later test expects to be refused.
  player().EventFlagOn(Player::FLAG_HARD_MODE);
  Course sea;
  sea.areaTmpLv_ = Enemy::LV_MAX;
  for (const Group& group : app.groupList_) {
    BattleForm battle;
    battle.SetArea(sea, group, -1);
    battle.BeginInBackground();
    EXPECT_NO_THROW(Loaded(Saved(battle))) << "group " << group.id_;
  }
}

TEST_F(BackgroundBattleTest, TheBondIsBackAfterALoad) {
  BondParty();
  BattleForm battle;
  battle.SetArea(app.courseList_[0], app.groupList_[0], 2);
  battle.BeginInBackground();
  // Cleared before the save is made, so that friend_ can only become true again through the bond
  // in the battle's record.
  for (const auto& monster : player().party_.enemyBox_) monster->friend_ = false;

  const auto loaded = Loaded(Saved(battle));

  EXPECT_EQ(loaded->Scene().field.Party().at(2)->model_, player().party_.enemyBox_[2]);
  EXPECT_TRUE(player().party_.enemyBox_[2]->friend_);
}

TEST_F(BackgroundBattleTest, TheBondHoldsWhileAllThreeStandWhateverTheirLifeBeforeTheFight) {
  BondParty();
  const Enemy &first = *player().party_.enemyBox_[0], &second = *player().party_.enemyBox_[1];
  // Enters the fight fallen, so there is no bond at first. After that RenewBond goes by dead_ in
  // the field, not by battleHP_, which stays 0.
  player().party_.enemyBox_[1]->battleHP_ = 0;
  BattleForm battle;
  battle.SetArea(app.courseList_[0], app.groupList_[0], 2);
  battle.BeginInBackground();
  BattleScene& scene = battle.Scene();
  EXPECT_FALSE(first.friend_);

  scene.field.Party().at(1)->dead_ = false;
  scene.RenewBond();
  EXPECT_TRUE(first.friend_);
  EXPECT_EQ(second.battleHP_, 0) << "it is told when the battle is over";
  scene.field.Party().at(2)->dead_ = true;
  scene.RenewBond();
  EXPECT_FALSE(first.friend_);
}

TEST_F(BackgroundBattleTest, ARecordThatCouldNotBePlayedIsRefused) {
  using Damage = void (*)(BattleScene&);
  // Each entry spoils one thing in a battle that has just begun. Saving lets it pass; it is the
  // load that must throw.
  const Damage damages[] = {
      [](BattleScene& it) { it.state_ = static_cast<BattleState>(13); },
      [](BattleScene& it) { it.course_.battleBack_ = 99; },
      [](BattleScene& it) { it.script_.AddCommandInputCommand(); },
      [](BattleScene& it) { it.script_.AddCommandCheckEndScript(9999); },
      [](BattleScene& it) { it.field.playerAllForce_.clear(); },
      [](BattleScene& it) {
        // The 2 is a count, so the same enemy stands twice in the order of the turn.
        it.field.process_ = {2, it.field.Enemies()[0]};
      },
      [](BattleScene& it) { it.field.effect_.AddEffectPopEnemy(0, 9999, 0, {}); },
      [](BattleScene& it) { it.field.Party()[0]->model_ = std::make_shared<Enemy>(); },
      [](BattleScene& it) { it.field.Party()[0]->x_ = NAN; },
      [](BattleScene& it) { it.field.Party()[0]->motion_ = 13; },
      [](BattleScene& it) { it.field.Party()[0]->paramNow_.fill(30'000'000); },
      [](BattleScene& it) { it.field.Party()[0]->script_.AddCommandDamage(30'000'000, 0); },
      [](BattleScene& it) { it.field.totalExp_ = std::numeric_limits<int>::max(); },
      [](BattleScene& it) {
        it.field.Party()[0]->script_.commands().push_back({FighterScript::SCR_ATTACK, 1});
      },
      [](BattleScene& it) { it.field.Party()[0]->script_.AddCommandNotEat(9999); },
  };
  for (const Damage& damage : damages) {
    const auto battle = Begin(1);
    damage(battle->Scene());
    EXPECT_THROW(Loaded(Saved(*battle)), InvalidDataException) << "case " << &damage - damages;
  }
}

TEST_F(BackgroundBattleTest, NobodyPaysForASkillOnceTheLastEnemyHasFallen) {
  const Skill& cure = *std::ranges::find(app.skillList_, Skill::TYPE_HEAL, &Skill::type_);
  app.groupList_[0].data_ = {{4, {1, 1}}};
  for (int seed = 0; seed < 10; ++seed) {
    app.Randomize(seed);
    BondParty();
    BattleForm battle;
    battle.SetArea(app.courseList_[0], app.groupList_[0], 2);
    battle.BeginInBackground();
    const BattleScene& scene = battle.Scene();
    const Force &party = scene.field.Party(), &enemies = scene.field.Enemies();
    for (const auto& healer : {party.at(1), party.at(2)}) {
      healer->model_->skill_ = {{cure.id_}};
      healer->actionAI_ = Fighter::ACTION_AI_SKILL;
      healer->paramNow_[Fighter::PARAM_MP] = healer->paramMax_[Fighter::PARAM_MP] = 999;
    }
    // With high speed on the first fighter and 1 life on the only enemy, the fight can be decided
    // while the healers' turns are still to come.
    party[0]->paramNow_[Fighter::PARAM_SPD] = 999;
    enemies.at(0)->paramNow_[Fighter::PARAM_HP] = 1;
    const auto magic = [&] {
      return std::pair(party[1]->GetNowParam(Fighter::PARAM_MP),
                       party[2]->GetNowParam(Fighter::PARAM_MP));
    };

    while (AnyStanding(enemies)) ASSERT_TRUE(battle.StepInBackground());
    // Taken at the fall of the last enemy, not at the start, since cures cast before that may cost
    // magic.
    const auto before = magic();
    while (scene.state_ != STATE_WIN) ASSERT_TRUE(battle.StepInBackground());
    EXPECT_EQ(magic(), before) << "seed " << seed;
  }
}

}  // namespace
}  // namespace game
