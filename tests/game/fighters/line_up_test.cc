#include "game/fighters/line_up.h"

#include "game/data/area.h"
#include "game/data/course.h"
#include "game/numbers/limits.h"
#include "tests/game/fighters/skirmish.h"

namespace game {
namespace {

using LineUpTest = SkirmishTest;

TEST_F(LineUpTest, EnemiesAreLetteredAcrossTheRowsOfTheirGroupAndCentred) {
  app.groupList_[0].data_ = {{3, {1, 1}}, {4, {0, 0}}, {5, {1, 1}}, {3, {1, 1}}};
  field.Enemies().clear();
  LineUpEnemies(field, Course());
  const Force& enemies = field.Enemies();

  ASSERT_EQ(enemies.size(), 3);
  EXPECT_EQ(enemies[1]->GetName(), app.enemyList_[5].name_ + u" A");
  EXPECT_EQ(enemies[2]->GetName(), app.enemyList_[3].name_ + u" B");
  EXPECT_EQ(enemies[0]->GetSpot(), (Spot{160, 115, 42}));
  EXPECT_EQ(enemies[2]->GetSpot(), (Spot{224, 115, 42}));
  EXPECT_TRUE(app.enemyList_[3].otherFind_);
}

TEST_F(LineUpTest, TheStrongestThatTablesMayHoldFitIntoSaves) {
  constexpr int kSpecies = 3;
  player().EventFlagOn(Player::FLAG_HARD_MODE);
  app.groupList_[0].data_ = {{kSpecies, {3, 3}}};
  Course course;
  course.areaTmpLv_ = Area::LV_MAX;
  Enemy& species = app.enemyList_[kSpecies];
  course.attribute_ = species.attribute_;
  species.growStart_ = 0;
  for (const int growth : {0, 99}) {
    species.growEnd_ = growth;
    const int most = limits::FIGHTER * 100 / (9 * (100 + 15 * growth));  // as the packer has it
    for (int type = 0; type < Enemy::PARAM_END; type += 2) {
      species.defParam_[type] = 1;
      species.defParam_[type + 1] = most;
    }
    for (int battle = 0; battle < 200; ++battle) {
      field.Enemies().clear();
      LineUpEnemies(field, course);
      for (const auto& enemy : field.Enemies())
        ASSERT_LE(std::ranges::max(enemy->paramMax_), limits::FIGHTER);
    }
  }
}

TEST_F(LineUpTest, ASwapCountsWhenItTouchesTheFrontLine) {
  Force& all = field.playerAllForce_ = field.Party();
  for (int reserve = 0; reserve < 2; ++reserve) {
    all.push_back(std::make_shared<Fighter>(app.enemyList_[0].GetInitEnemy(1)));
  }
  for (int slot = 0; const auto& member : all) member->model_->SetForceID(slot++);
  const auto changesFront = [&](int one, int other) {
    field.NoteSlots();
    std::swap(all[one]->model_->forceID_, all[other]->model_->forceID_);
    return HasFrontLineChanged(field);
  };

  EXPECT_FALSE(changesFront(3, 4));
  EXPECT_TRUE(changesFront(0, 2));
  EXPECT_TRUE(changesFront(1, 4));
  FormFrontLine(field);
  EXPECT_EQ(field.Party(), (Force{all[2], all[4], all[0]}));
  EXPECT_TRUE(all[4]->enterBattle_);
  EXPECT_FALSE(all[3]->enterBattle_);
}

TEST_F(LineUpTest, SlotsForGearFollowTheRank) {
  const struct {
    int rank;
    std::vector<int> throws;
    int slots;
  } cases[] = {{0, {4}, 2},          {0, {14, 26}, 1},   {1, {69, 50}, 2}, {1, {94, 1, 51}, 1},
               {2, {95, 25}, 2},     {2, {95, 26}, 3},   {4, {0, 71}, 5},  {3, {50, 50, 70}, 2},
               {4, {50, 70, 71}, 4}, {5, {0, 100, 0}, 4}};
  for (const auto& [rank, throws, slots] : cases) {
    LoadedDice dice(throws);
    EXPECT_EQ(RollEquipSlots(rank, dice), slots) << rank << " after " << throws[0];
  }
}

}  // namespace
}  // namespace game
