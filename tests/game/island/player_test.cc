#include "game/island/player.h"

#include "game/data/enemy.h"
#include "game/data/research.h"
#include "game/data/survival.h"
#include "game/data/trophy.h"
#include "game/island/building.h"
#include "game/numbers/events.h"
#include "game/numbers/world_animations.h"
#include "tests/game/support/small_world.h"

namespace game {
namespace {

using PlayerTest = SmallWorldTest;
using testing::ElementsAre;

TEST_F(PlayerTest, PointsStopAtTheirLimitsButAreBookedInFull) {
  player().AddResearchPoint(Player::RESEARCH_ADD_HARVEST, Player::FOOD, 25);
  player().AddResearchPoint(Player::RESEARCH_ADD_OTHER, Player::GOLD, -10, GET_COIN_TYPE::EXPIRED);
  player().AddResearchPoint(Player::RESEARCH_ADD_OTHER, Player::GOLD, 0);

  EXPECT_THAT(player().purse_.researchPoint_, ElementsAre(50, 30, 0));
  EXPECT_EQ(player().purse_.pointTables_[Player::FOOD][Player::RESEARCH_ADD_HARVEST].year.gained,
            25);
  EXPECT_EQ(player().purse_.pointTables_[Player::GOLD][Player::RESEARCH_ADD_OTHER].month.spent, 10);
  EXPECT_THAT(player().coinHistory_.Entries(),
              ElementsAre(testing::FieldsAre(testing::_, GET_COIN_TYPE::EXPIRED, 5, 0),
                          testing::FieldsAre(testing::_, GET_COIN_TYPE::IN_GAME, 0, 5)));
}

TEST_F(PlayerTest, StoresMakeRoomAndTakeItAwayWithThem) {
  Put({6, 6}, small::kFoodStore);
  Put({7, 6}, small::kGranary);
  player().AddResearchPoint(Player::RESEARCH_ADD_OTHER, Player::FOOD, 500);
  EXPECT_EQ(Food(), 180);
  Put({7, 6}, small::kGrass);
  EXPECT_EQ(Food(), 80);
}

TEST_F(PlayerTest, AMonthsAccountsEndWithItAndAYearsWithTheYear) {
  const Account<int64_t>& upkeep = player().purse_.moneyTable_[Player::MONEY_TYPE_RUNNING];
  player().AddMoney(Player::MONEY_TYPE_RUNNING, -70);
  EXPECT_EQ(player().GetMoney(), -20);
  player().StartMonth(false);
  EXPECT_EQ(upkeep.month.spent, 0);
  EXPECT_EQ(upkeep.year.spent, 70);
  player().StartMonth(true);
  EXPECT_EQ(upkeep.year.spent, 0);
}

TEST_F(PlayerTest, MoneySetsTheRecordOnlyUntilTheEnding) {
  player().AddMoney(Player::MONEY_TYPE_OTHER, 50);
  player().EventFlagOn(Player::FLAG_ENDING);
  player().AddMoney(Player::MONEY_TYPE_OTHER, 50);
  EXPECT_EQ(app.GetMoneyHighScore(), 100);
}

TEST_F(PlayerTest, WhatWasBoughtHoldsInTheNextGameAndTheStoryDoesNot) {
  player().EventFlagOn(Player::FLAG_HIGH_SPEED);
  player().EventFlagOn(Player::FLAG_MASTER_OK);
  player().EventFlagOn(Player::FLAG_END);
  StartGame();
  EXPECT_TRUE(player().CheckEventFlag(Player::FLAG_HIGH_SPEED));
  EXPECT_FALSE(player().CheckEventFlag(Player::FLAG_MASTER_OK));
  EXPECT_FALSE(player().CheckEventFlag(Player::FLAG_END));
}

TEST(MedalLogTest, AFullLogForgetsItsOldestEntry) {
  MedalLog log;
  for (int64_t time = 0; time <= 65536; ++time) log.Add({.Time = time}, true);
  EXPECT_EQ(log.Entries().size(), 65536u);
  EXPECT_EQ(log.Entries().back().Time, 1);
}

TEST_F(PlayerTest, AReleasedMonsterLeavesItsNumberAndItsDenToTheNext) {
  Put({6, 6}, small::kDen);
  AddMonster();
  EXPECT_FALSE(AddMonster().HasHome());
  player().GoodBayEnemy(0);

  const Human& third = AddMonster();
  player().AddMapEnemy(third.enemyModel_);
  EXPECT_EQ(app.humans_[Human::TYPE_ENEMY].size(), 2u);
  EXPECT_EQ(third.enemyModel_->boxID_, 0);
  EXPECT_EQ(Home().mapchips_.At({6, 6}).building_->GetHouseHuman(), &third);
}

TEST_F(PlayerTest, AReleasedMonsterLeavesItsFormerDenToWhoLivesThereNow) {
  Put({6, 6}, small::kDen);
  AddMonster();
  Put({6, 6}, small::kDen);
  const Human& successor = AddMonster();
  player().GoodBayEnemy(0);
  EXPECT_EQ(Home().mapchips_.At({6, 6}).building_->GetHouseHuman(), &successor);
}

TEST_F(PlayerTest, OnlyThreeLivingMonstersOfOneAttributeInFrontAreBonded) {
  for (const int slot : {3, 1, 0, 2}) AddMonster(slot);
  const Party::Monsters party = player().GetForce();
  const auto bonds = [&] {
    const bool bonded = player().SetEnemyFriend();
    EXPECT_FALSE(party[3]->friend_);
    EXPECT_EQ(party[0]->friend_, bonded);
    return bonded;
  };
  EXPECT_TRUE(bonds());
  party[1]->battleHP_ = 0;
  EXPECT_FALSE(bonds());
  party[1]->battleHP_ = 1;
  party[2]->attribute_ = Enemy::ATTRIBUTE_WATER;
  EXPECT_FALSE(bonds());
  party[2]->RemoveForce();
  EXPECT_FALSE(bonds());
}

TEST_F(PlayerTest, AMasterTakesTheFirstFreeSlotUnlessItIsADouble) {
  for (const int slot : {0, 1, 3, -1})
    player().AddMaster(slot, u"", small::kFireBeast, 9 + slot, 0, 0);
  EXPECT_EQ(player().GetMaster(2)->lv, 8);
  player().AddMaster(-1, u"", small::kFireBeast, 8, 0, 0);
  EXPECT_EQ(player().GetMasterSize(), 4);
  EXPECT_TRUE(app.CheckEvent(EV_EQUAL_MASTER_PARAM));
}

TEST_F(PlayerTest, ResearchNeedsALabAndWhenOneEndsThoseBehindItMissThatHour) {
  for (const int id : {0, 1}) {
    Research& research = app.researchList_.Put(id, {});
    research.info_.resize(1);
    research.find_ = true;
    research.investPoint_ = 1;
  }
  EXPECT_FALSE(player().OneHourProcess());
  Put({6, 6}, small::kLab);
  EXPECT_TRUE(player().OneHourProcess());
  EXPECT_THAT(Opened(), ElementsAre("ResearchEnd"));
  EXPECT_EQ(app.researchList_[1].progressPoint_, 0);
}

TEST_F(PlayerTest, TrophiesQueueInTheirOrderAndOnlyWhileNoneIsAnnounced) {
  for (const int id : {0, 1}) {
    Trophy& trophy = app.trophyList_.Put(id, {});
    trophy.id_ = id;
    trophy.term_ = {Trophy::TERM_MONEY, 1};
  }
  player().OneHourProcess();
  player().OneHourProcess();
  EXPECT_THAT(player().trophyEvent_,
              ElementsAre(testing::FieldsAre(0, 0, 0), testing::FieldsAre(1, 0, 0)));
}

TEST_F(PlayerTest, ACartAddsItsPlacesToTheParty) {
  app.survivalList_[Survival::TYPE_CARRY].lvData_[0].searchEffect_ = {2, 9};
  EXPECT_EQ(player().GetForceMax(), 3);
  Own(Survival::TYPE_CARRY);
  EXPECT_EQ(player().GetForceMax(), 5);
}

TEST_F(PlayerTest, EveryMapKeepsItsOwnCursor) {
  player().map_[Player::MAP_TMP] = Map::CreateMap(small::kNeighbourIsland, false);
  for (int slot = 0; slot <= Player::MAP_END; ++slot) player().SetCursor(slot, slot, 7);
  for (int slot = 0; slot < Player::MAP_END; ++slot) {
    player().currentMapIndex_ = slot;
    EXPECT_EQ(player().GetCursor(), (Pixel{slot, 7}));
  }
}

TEST_F(PlayerTest, AnIslandWithoutAHouseCannotBeBegun) {
  Put(kHeroHouse, small::kGrass);
  EXPECT_THROW(player().InitHuman(), InvalidDataException);
}

TEST_F(PlayerTest, ALoopMarkSendsAnAnimationBackAndItsEndHolds) {
  constexpr int kPose = anim::body::BUILD_HAMMER;
  EXPECT_THAT(Player::GetNextLoopFrame(kPose, 3), testing::FieldsAre(4, false));
  EXPECT_THAT(Player::GetNextLoopFrame(kPose, 11), testing::FieldsAre(testing::Lt(11), true));
  EXPECT_THAT(Player::GetNextLoopFrame(kPose, 15), testing::FieldsAre(15, false));
}

}  // namespace
}  // namespace game
