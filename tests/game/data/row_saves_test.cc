#include "game/data/all_rows.h"
#include "javalib/exceptions.h"
#include "tests/game/data/row_lines.h"
#include "tests/game/support/rules_fixture.h"
#include "tests/game/support/stored_bytes.h"

namespace game {
namespace {

using RowSaves = RulesTest;

/// Loads the bytes into a row and expects to get them back, and that a new game forgets them.
template <typename Row>
Row Loaded(std::string_view hex, const Row& blank = {}) {
  Row row = blank;
  EXPECT_EQ(LoadInto(row, Hex(hex)), 0) << kSavedFieldAdvice;
  EXPECT_TRUE(IsSavedAs(Hex(hex), Saved(row)));
  Row next = row, first = blank;
  next.NewGame();
  first.NewGame();
  EXPECT_EQ(ToHex(Saved(next)), ToHex(Saved(first)))
      << "A new game keeps a value of the one before. Let the row's `NewGame` set each saved "
         "field.";
  return row;
}

Island IslandWithTwoMilestonesAndOneInvestment() {
  return Island::UnPack(
      Line("0 Isle 1 1 1 1 1 1 0 0 100 0 2 2 20 0 2 50 1 -1 0 0 1 1 2 500 0 0 1 0 1 0"));
}

TEST_F(RowSaves, PlacesKeepTheirLayout) {
  const auto area = Loaded<Area>("00 01 05 00 01 0000002D 01 00 01");
  EXPECT_EQ(std::tuple(area.hide_, area.break_, area.lv_, area.searchEnd_, area.new_),
            std::tuple(true, false, 5, true, false));
  EXPECT_EQ(std::tuple(area.exp_, area.forceBreak_, area.drawObject_, area.perfect_),
            std::tuple(45, false, true, false));

  const auto course = Loaded<Course>("00 00000002");
  EXPECT_EQ(std::tuple(course.hide_, course.clearNum_), std::tuple(true, 2));

  const Island island = Loaded(
      "00 00000002 0001  00000028  00 00000005 0000010101  00 01  00000003 00000004"
      "00 00000004 00000001 00000000 00000000 00000000  00  00 00000000"
      "00000000 00000001 FFFFFFFF 00000002  00 00000004 01010100",
      IslandWithTwoMilestonesAndOneInvestment());
  EXPECT_EQ(std::tuple(island.achieveEvent_[0].started, island.achieveNow_, island.getGold_[1]),
            std::tuple(true, 40, true));
  EXPECT_EQ(std::tuple(island.hide_, island.hideSea_, island.addGuestNum_, island.addGuestMove_),
            std::tuple(true, false, 3, 4));
  EXPECT_EQ(
      std::tuple(island.visitShipLv_, island.visitCarLv_, island.visitTrainLv_, island.visitSkyLv_),
      std::tuple(0, 1, -1, 2));
  EXPECT_EQ(island.GetOpenInvest(), std::vector<int>{Island::INVEST_TYPE_TRAFFIC});
  EXPECT_EQ(island.GetTotalInvestMoney(), 500);
}

TEST_F(RowSaves, PossessionsKeepTheirLayout) {
  const auto chip = Loaded<ChipModel>("01 00 00000003");
  EXPECT_EQ(std::tuple(chip.new_, chip.find_, chip.num_), std::tuple(false, true, 3));
  const auto item = Loaded<Consumables>("00 01 63");
  EXPECT_EQ(std::tuple(item.find_, item.new_, item.num_), std::tuple(true, false, 99));
  Equip twoSlots;
  twoSlots.slot_ = 2;
  const Equip gear = Loaded("01 00 04 01 02", twoSlots);
  EXPECT_EQ(std::tuple(gear.new_, gear.find_, gear.num_, gear.compOk_, gear.strengthen_),
            std::tuple(false, true, 4, false, 2));
  const auto tool = Loaded<Survival>("00 01 00 00000000 00000009");
  EXPECT_EQ(std::tuple(tool.find_, tool.new_, tool.break_, tool.life_),
            std::tuple(true, false, true, 9));
}

TEST_F(RowSaves, WhatThePlayerKnowsKeepsItsLayout) {
  const auto species = Loaded<Enemy>("00000001 FFFFFFFF 0000000C 00000003 01 00 000B");
  EXPECT_EQ(std::tuple(species.lastFindIsland_, species.lastFindLv_, species.lastFindRacialLv_,
                       species.isCapture_, species.downMaxLv_),
            std::tuple(1, 12, 3, true, 11));
  Research oneStage;
  oneStage.info_.resize(1);
  const Research research = Loaded("00 00000000 00000005 0000000A 00000032 01", oneStage);
  EXPECT_EQ(std::tuple(research.find_, research.investPoint_, research.progressPoint_,
                       research.totalAddCost_),
            std::tuple(true, 5, 10, 50));
  EXPECT_EQ(Loaded<Trophy>("00 01 00000137").GetClearMonth(), 11);
  EXPECT_TRUE(Loaded<Skill>("00 01").find_);
  EXPECT_TRUE(Loaded<Rebuild>("01 00").find_);
  EXPECT_TRUE(Loaded<Character>("00").find_);
  EXPECT_FALSE(Loaded<Group>("01").exeEvent_);
  EXPECT_EQ(Loaded<FixEvent>("00000002").exeNum_, 2);
  EXPECT_EQ(Loaded<SearchEvent>("00000003").exeNum_, 3);

  Install received;
  LoadInto(received, Hex("0000000000000001 00"));
  EXPECT_FALSE(received.new_);
}

TEST_F(RowSaves, AnIslandLoadsASaveFromWhenItHadFewerMilestones) {
  Island older = IslandWithTwoMilestonesAndOneInvestment(), newer = older;
  older.achieveEvent_ = {{.started = true}};
  newer.achieveEvent_[1].started = true;
  EXPECT_EQ(LoadInto(newer, Saved(older)), 0);
  EXPECT_TRUE(newer.achieveEvent_.at(0).started);
  EXPECT_FALSE(newer.achieveEvent_.at(1).started);
}

template <typename Row>
void ExpectRefused(Row row, const auto& damage) {
  Row damaged = row;
  damage(damaged);
  EXPECT_THROW(LoadInto(row, Saved(damaged)), InvalidDataException);
}

TEST_F(RowSaves, NumbersThatWouldLeadOutOfATableAreRefused) {
  ExpectRefused(app.survivalList_[0], [](Survival& tool) { tool.lv_ = -1; });
  ExpectRefused(app.researchList_[0], [](Research& research) { research.end_ = -1; });
  ExpectRefused(app.researchList_[0],
                [](Research& research) { research.totalAddCost_ = -research.GetCost(); });
  ExpectRefused(app.islandList_[1], [](Island& island) { island.investEnventStep_[0] = -1; });
  ExpectRefused(app.equipList_[0], [](Equip& gear) { gear.strengthen_ = -1; });
  ExpectRefused(app.enemyList_[0], [](Enemy& species) { species.lastFindArea_ = 5000; });
}

/// The row as it comes back from a save of a table that offered more.
template <typename Row>
Row LoadedFromRicherTable(Row row, const auto& enrich) {
  Row richer = row;
  enrich(richer);
  EXPECT_EQ(LoadInto(row, Saved(richer)), 0);
  return row;
}

TEST_F(RowSaves, GearKeepsItsSmithingThoughItMayNotBeSmithedAsOftenNow) {
  app.equipList_[0].slot_ = 3;
  const Equip gear =
      LoadedFromRicherTable(app.equipList_[0], [](Equip& gear) { gear.strengthen_ = 5; });
  EXPECT_EQ(gear.strengthen_, 5);
  EXPECT_FALSE(gear.IsStrengthen());
}

TEST_F(RowSaves, WhatATableHasNoLongerIsLoweredToItsLast) {
  const Survival tool =
      LoadedFromRicherTable(app.survivalList_[0], [](Survival& tool) { tool.lv_ = 50; });
  EXPECT_EQ(tool.lv_, std::ssize(tool.lvData_) - 1);
  const Equip gear =
      LoadedFromRicherTable(app.equipList_[0], [](Equip& gear) { gear.strengthen_ = 50; });
  EXPECT_EQ(gear.strengthen_, Enemy::EQUIP_MAX);
  const Island island = LoadedFromRicherTable(
      app.islandList_[1], [](Island& island) { island.investEnventStep_[0] = 50; });
  EXPECT_TRUE(island.IsInvestMax(0));

  const Research research = LoadedFromRicherTable(app.researchList_[0], [](Research& research) {
    research.end_ = 50;
    research.investPoint_ = 5;  // under way
  });
  EXPECT_EQ(research.end_, std::ssize(research.info_));
  EXPECT_FALSE(research.IsExeNow());
}

TEST_F(RowSaves, ACourseOpenedInOneGameIsClosedAgainInTheNext) {
  Course& course = *std::ranges::find_if(app.courseList_, &Course::hide_);
  course.hide_ = false;
  app.ResetRowsForNewGame();
  EXPECT_TRUE(course.hide_);
}

}  // namespace

}  // namespace game
