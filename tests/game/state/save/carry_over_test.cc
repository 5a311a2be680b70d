#include "framework/platform/records/record_store.h"
#include "game/data/consumables.h"
#include "game/data/enemy.h"
#include "game/data/equip.h"
#include "game/data/rebuild.h"
#include "game/data/survival.h"
#include "game/data/trophy.h"
#include "tests/game/state/save/stored_record.h"
#include "tests/game/support/rules_fixture.h"

namespace game {
namespace {

using namespace testing;

class CarryOverTest : public RulesTest {
 protected:
  CarryOverTest() {
    app.enemyList_[kCaught].isCapture_ = app.enemyList_[kCaught].otherFind_ = true;
    app.enemyList_[kMet].otherFind_ = true;
    app.survivalList_[tool_].lv_ = 1;
    app.trophyList_[0].find_ = false;
    app.trophyList_[1].find_ = app.rebuildList_[1].find_ = true;
    app.consList_[0].num_ = 20;
    app.equipList_[1].num_ = 3;
    app.equipList_[1].strengthen_ = 1;
    player().masterList_.push_back(kMaster);
    player().EventFlagOn(Player::FLAG_HIGH_SPEED);
    app.SaveNextGame();
  }

  static constexpr int kCaught = 20, kMet = 21;
  static constexpr Master kMaster{
      .modelID = 2, .lv = 30, .personality = 1, .wise = 9, .homeX = 4, .homeY = 5};
  const int freshItems_ = app.consList_[0].num_;
  const int tool_ = std::ranges::find_if(app.survivalList_,
                                         [](auto& tool) { return tool.lvData_.size() > 1; }) -> id_;
};

TEST_F(CarryOverTest, EachBlockIsACountAndAByteARow) {
  const std::vector<Raw> blocks = StoredRecord::Read(RecordStore::ReadRecord(0, 0)).blocks;
  const auto rows = [&](int block) { return RawReader(blocks[block]).Counted(); };
  EXPECT_THAT(rows(9), SizeIs(app.enemyList_.size()));
  EXPECT_EQ(rows(9)[kCaught], 2);
  EXPECT_EQ(rows(9)[kMet], 1);
  EXPECT_EQ(rows(9)[kMet + 1], 0);
  EXPECT_EQ(rows(1)[tool_], 1);
  EXPECT_EQ(rows(2)[0], 1);  // flags are 0 for yes
  EXPECT_EQ(rows(2)[1], 0);
  EXPECT_EQ(rows(8)[1], 0);
  EXPECT_EQ(rows(3)[0], 20);
  EXPECT_EQ(rows(4)[1], 3);
  EXPECT_EQ(rows(10)[1], 1);

  RawWriter masters;
  masters.Number(1).Number(0, 1).Number(7);
  for (const int value : {2, 30, 1, 9, 4, 5, 0}) masters.Number(value, 2);
  EXPECT_EQ(blocks[5], masters.bytes);
  EXPECT_EQ(blocks[6], RawWriter().Number(1).Number(player().GetForce()[0]->id_).bytes);
  EXPECT_THAT(blocks[7], ElementsAre(1, 0));
  EXPECT_THAT(blocks[11], ElementsAre(0, 0, 0, 0));
  EXPECT_THAT(blocks[14], SizeIs(4 + 8 * app.installList_.size()));
}

TEST_F(CarryOverTest, TheNextGameGetsItOnlyWhenAsked) {
  const int companion = player().GetForce()[0]->id_;
  NewGame();
  EXPECT_FALSE(app.enemyList_[kCaught].isCapture_);
  EXPECT_THAT(AppData::GetNextGameMembers(), ElementsAre(companion));

  NewGame(true);
  EXPECT_EQ(services.carriedOver, true);
  EXPECT_TRUE(app.enemyList_[kCaught].isCapture_);
  EXPECT_TRUE(app.enemyList_[kMet].IsFind() && !app.enemyList_[kMet].isCapture_);
  EXPECT_EQ(app.survivalList_[tool_].lv_, 1);
  EXPECT_TRUE(app.trophyList_[1].find_ && app.rebuildList_[1].find_);
  EXPECT_EQ(app.consList_[0].num_, freshItems_ + 20);
  EXPECT_EQ(app.equipList_[1].strengthen_, 1);
  EXPECT_TRUE(player().CheckEventFlag(Player::FLAG_MASTER_OK));
  Master withoutDojo = kMaster;
  withoutDojo.homeX = withoutDojo.homeY = -1;
  EXPECT_THAT(player().masterList_, ElementsAre(withoutDojo));
}

TEST_F(CarryOverTest, BlocksOfOtherTablesLengthsApplyAsFarAsTheyGo) {
  app.sysSave_.bins[4] = RawWriter().Counted(Raw{5}).bytes;
  app.sysSave_.bins[3] = RawWriter().Counted(Raw(app.consList_.size() + 9, 99)).bytes;
  app.sysSave_.bins[9] = app.sysSave_.bins[14] = Bytes();
  NewGame(true);
  EXPECT_GE(app.equipList_[0].num_, 5);
  EXPECT_LT(app.equipList_[1].num_, 3);
  EXPECT_EQ(app.consList_[app.consList_.size() - 1].num_, 99);
}

TEST_F(CarryOverTest, WhatTheTablesHaveNoLongerIsLoweredToTheirLast) {
  app.sysSave_.bins[1] = RawWriter().Counted(Raw(app.survivalList_.size(), 100)).bytes;
  app.sysSave_.bins[10] = RawWriter().Counted(Raw(app.equipList_.size(), 100)).bytes;
  NewGame(true);
  EXPECT_EQ(app.survivalList_[tool_].lv_, std::ssize(app.survivalList_[tool_].lvData_) - 1);
  EXPECT_EQ(app.equipList_[1].strengthen_, Enemy::EQUIP_MAX);
}

TEST_F(CarryOverTest, AGapInATableTakesAByteThatIsDropped) {
  const int last = app.survivalList_.size() + 1;
  app.survivalList_.Put(last, app.survivalList_[tool_]);
  app.SaveNextGame();
  Bytes& levels = *app.sysSave_.bins[1];
  EXPECT_THAT(Raw(levels.end() - 2, levels.end()), ElementsAre(0, 1));

  app.survivalList_[last].lv_ = 0;
  AppData::LoadNextGame();
  EXPECT_EQ(app.survivalList_[last].lv_, 1);
}

TEST_F(CarryOverTest, ADamagedBlockStartsNoGame) {
  const auto whole = app.sysSave_;
  const std::vector<std::pair<int, Raw>> damages{
      {1, RawWriter().Counted(Raw{200}).bytes},
      {2, RawWriter().Number(3).bytes},
      {3, RawWriter().Number(-1).bytes},
      {5, RawWriter().Number(0x7FFFFFFF).bytes},
      {5, RawWriter().Number(1).Number(0, 1).Number(7).Append(Raw(14, 0x7F)).bytes},
      {10, RawWriter().Counted(Raw{200}).bytes},
  };
  for (const auto& [block, bytes] : damages) {
    app.sysSave_ = whole;
    app.sysSave_.bins[block] = bytes;
    EXPECT_THROW(NewGame(true), Exception) << block;
    EXPECT_FALSE(app.save_) << block;
  }
}

}  // namespace
}  // namespace game
