#include <gmock/gmock.h>

#include <set>

#include "game/data/all_rows.h"
#include "game/island/building.h"
#include "game/island/human/human.h"
#include "game/island/player.h"
#include "game/world/map/map.h"
#include "game/world/vehicle/vehicle.h"
#include "tests/game/data/row_lines.h"
#include "tests/game/support/outcomes.h"
#include "tests/game/support/rules_fixture.h"

namespace game {
namespace {

using testing::ElementsAre;
using Rows = RulesTest;

TEST_F(Rows, AnAreasLevelFollowsItsExperienceAndNeverFalls) {
  Area& area = AddRow(app.areaList_, "Wood 0 1 10 5 0 Before -1 After -1 -1 0");
  EXPECT_EQ(area.exp_, 45);
  EXPECT_TRUE(area.AddExp(1000));
  EXPECT_EQ(std::tuple(area.lv_, area.GetRankLv(), area.GetNowExp(), area.GetNextExp()),
            std::tuple(25, 3, 70, 78));
  EXPECT_FALSE(area.AddExp(-500));
  EXPECT_EQ(area.lv_, 25);
  EXPECT_TRUE(area.AddExp(INT32_MAX));
  EXPECT_EQ(std::tuple(area.lv_, area.exp_, area.GetRankLv()), std::tuple(99, 14850, 4));
}

TEST_F(Rows, AStationIsOffshoreWaterUntilTheRailwayOpens) {
  ChipModel station;
  station.type_ = ChipModel::TYPE_STATION;
  EXPECT_TRUE(station.CheckType(ChipModel::TYPE_PERFECT_BLUE));
  EXPECT_EQ(station.GetVehiclePort(), ChipModel::VEHICLE_PORT_NONE);
  player().EventFlagOn(Player::FLAG_RAIL_ROAD_OK);
  EXPECT_EQ(station.GetVehiclePort(), ChipModel::VEHICLE_PORT_STATION);
}

TEST_F(Rows, HarvestsYieldEveryKindThatTheirRowNames) {
  Harvest& crop = AddRow(app.harvestList_, "Crop 0 0 2 4 3 50 1 1 4 0 100 1 5 7 0");
  Harvest& rich = AddRow(app.harvestList_, "Rich 0 0 1 4 1 100 2 9 7 0");
  EXPECT_THAT(crop.GetHarvest(0), ElementsAre(Points{0, 1}, Points{1, 1}));
  EXPECT_THAT(crop.GetHarvest(1), ElementsAre(Points{0, 1}));
  ChipModel field;
  field.harvest_ = {{100, crop.id_}, {-1, rich.id_}};
  EXPECT_EQ(field.GetHarvestList(), (std::array{4, 1, 0}));
  EXPECT_THAT(Outcomes([&] { return field.GetHarvestReserve(); }), ElementsAre(0));
  EXPECT_THAT(Outcomes([&] { return field.GetHarvest(0); }), ElementsAre(0, 1));
}

TEST_F(Rows, ACourseRollsLootAndTheGroupsOfTheHour) {
  Course course;
  course.getRock_ = {{100, Loot::POINT, 2, {5, 7}}};
  course.battleGroup_ = {{1, 50}};
  course.battleExtGroup_ = {{AppData::TIME_ZONE_NIGHT, 2, 50},
                            {AppData::TIME_ZONE_DAY_TIME, 3, 50}};
  app.GameInt(AppData::SAVEI_SEC) = 23 * AppData::TIME_HOUR;
  EXPECT_THAT(Outcomes([&] { return course.GetRockInfo()->amount; }), ElementsAre(5, 6, 7));
  EXPECT_EQ(course.GetWoodInfo(), std::nullopt);
  EXPECT_THAT(Outcomes([&] { return course.ChoiceEnemyGroupIndex().group; }), ElementsAre(1, 2));
  EXPECT_THAT(Outcomes([&] { return course.ChoiceEnemyGroupIndex().timeZone; }),
              ElementsAre(-1, AppData::TIME_ZONE_NIGHT));
}

TEST_F(Rows, StrengtheningRaisesBonusesAndCostsAndFreesSlots) {
  Equip& sword = AddRow(
      app.equipList_,
      "Sword 0 0 0 3 0 7 10 0 50 -4 0 0 0 0 0 -1 -1 -1 0 -1 2 0 500 <HP>/<attack>/<defence> 0");
  EXPECT_EQ(sword.GetStrengthenCost(), 14);
  sword.strengthen_ = 2;
  EXPECT_EQ(sword.GetExplain(), u"16/60/-4");
  EXPECT_EQ(std::tuple(sword.GetSlotNum(), sword.GetStrengthenCost()), std::tuple(1, 32));
  sword.effectArea_ = Equip::ATTACK_AREA_ALL;
  EXPECT_EQ(sword.GetStrengthenCost(), 84);
  EXPECT_EQ(sword.GetStrengthenStr(), u"攻撃力");
  EXPECT_EQ(sword.GetSalePrice(), (Equip::Price{Equip::PRICE_MONEY, 25}));
}

TEST_F(Rows, AStockStaysBetweenNoneAndNinetyNine) {
  Consumables& item = AddRow(app.consList_, "Tea 0 0 0 0 0 -1 0 2 1 1 0 0 3 0 5 0 12 Text");
  item.Add(-5);
  EXPECT_EQ(std::tuple(item.num_, item.find_, item.IsCreate()),
            std::tuple(0, false, Consumables::CREATE_OK));
  item.Add(150);
  EXPECT_EQ(std::tuple(item.num_, item.find_, item.IsCreate()),
            std::tuple(99, true, Consumables::CREATE_NO_ROOM));
  EXPECT_THAT(item.GetCreatePoint(), ElementsAre(Points{1, 5}));
}

TEST_F(Rows, AToolHelpsOnlyWhileItIsOwnedAndWhole) {
  Survival& axe =
      AddRow(app.survivalList_, "Axe 0 0 0 9 1 0 Text 3 2 0 4 5 1 2 0 2 0 0 8 1 2 0 3 0 0 8 0 0");
  const Character& hero = app.charList_[0];
  const int bare = hero.GetWorkPow();
  axe.Find();
  EXPECT_EQ(hero.GetWorkPow(), bare + 2);
  EXPECT_EQ(axe.GetAddLvName(), u"Axe Lv 2");
  EXPECT_THAT(axe.AddLvText(), ElementsAre(u"耐久度があがった", u"収穫量があがった"));
  EXPECT_FALSE(axe.UseSubLife(4));
  EXPECT_TRUE(axe.UseSubLife(1));
  EXPECT_EQ(std::tuple(hero.GetWorkPow(), axe.GetHarvestSeb()), std::tuple(bare, 11));
  axe.LvUp();
  EXPECT_EQ(axe.GetAddLvName(), u"AxeLv Max");
}

TEST_F(Rows, ResearchCountsItsWoodEveryHourAndGetsDearer) {
  Consumables& item = app.consList_[0];
  item.num_ = 0;
  Research& research =
      AddRow(app.researchList_, "Study 0 0 1 1 50 2 100 1 3 2 0 4 -1 First 1000 0 -1 Second");
  research.find_ = true;
  research.investPoint_ = 60;
  EXPECT_FALSE(research.OneHourProcess());
  EXPECT_TRUE(research.OneHourProcess());
  EXPECT_THAT(Windows(), ElementsAre("MakeResearchEnd()"));
  research.ResearchEnd();
  EXPECT_EQ(
      std::tuple(item.num_, research.GetCost(), research.GetOneHourRatio(5), research.IsExeNow()),
      std::tuple(4, 1050, 1, false));
  research.ResearchEnd();
  EXPECT_EQ(research.CheckStart(), Research::CHECK_STATE_ALL_END);
  EXPECT_EQ(research.GetNowInfo().explain_, u"Second");
}

TEST_F(Rows, ResearchingTheRaftOpensTheWorldMap) {
  const Survival& raft =
      *std::ranges::find(app.survivalList_, Survival::TYPE_MOVE_SEA, &Survival::searchPlace_);
  AddRow(app.researchList_, "Raft 0 0 1 1 0 1 100 1 2 0 " + std::to_string(raft.id_) + " -1 Text")
      .ResearchEnd();
  EXPECT_TRUE(raft.IsUsable());
  EXPECT_TRUE(player().CheckEventFlag(Player::FLAG_WORLD_MAP_OK));
  EXPECT_TRUE(app.CheckEvent(EV_COMPLETE_SHIP));
}

TEST_F(Rows, AnIslandStartsOneMilestoneACallAndEachInvestmentStepOnce) {
  Island& island = AddRow(
      app.islandList_,
      "Isle 1 1 1 1 1 1 0 0 100 1 2 1 5 2 2 20 1 2 50 2 -1 2 1 3 2 1 1 1 1 2 500 4 0 1 0 1 0");
  const auto& queue = player().delayEventStock_;
  island.achieveNow_ = 6 * island.GetAchievePoint(std::array{1, 1, 2});
  island.StartAchieveEvent();
  EXPECT_EQ(queue.size(), 1u);
  for (int i = 0; i < 2; ++i) {
    island.StartAchieveEvent();
    island.AddLvInvest(Island::INVEST_TYPE_POPULATION);
  }
  ASSERT_EQ(queue.size(), 3u);
  EXPECT_EQ(std::tuple(queue[2].eventID_, queue[1].eventID_, queue[0].eventID_),
            std::tuple(1, 2, 4));
  EXPECT_EQ(island.GetTotalInvestRatio(), 100);
  EXPECT_THAT(Outcomes([&] { return island.GetVehicleGuestNum(); }), ElementsAre(2, 3, 4));
}

TEST_F(Rows, ARebuildNeedsItsValuesNeighboursAndDweller) {
  Map& home = player().GetHomeMap();
  const MapChip& house = *home.housePos_.at(0);
  const int neighbour = home.GetAryMapChip(house.GetAX() + 1, house.GetAY())->GetModelID();
  Human& hero = *player().human_;
  hero.firstGetHouse_ = true;
  Rebuild rule;
  rule.srcChip_ = house.GetModelID();
  const auto holds = [&] { return rule.CheckRebuild(&hero, home, &house, house.GetModelID()); };

  rule.requireChips_ = {neighbour, neighbour};
  rule.requirePoint_ = {house.building_->GetParam(0)};
  rule.useChar_ = {Rebuild::USE_RESIDENT, hero.GetCharacter()->occupationID_};
  EXPECT_TRUE(holds());
  const Rebuild met = rule;
  rule.requireChips_.push_back(rule.srcChip_);
  EXPECT_FALSE(holds());
  ++(rule = met).requirePoint_[0];
  EXPECT_FALSE(holds());
  (rule = met).useChar_->kind = Rebuild::USE_ENEMY_ALL;
  EXPECT_FALSE(holds());
}

TEST_F(Rows, ATrophyIsDueOnceAndKeepsItsMonth) {
  Trophy& trophy = AddRow(app.trophyList_, "Rich;very 1 0 2 2 1000000 Have<0> -1 10 1");
  EXPECT_EQ(trophy.name_, u"Rich,very");
  EXPECT_EQ(trophy.GetExplainText(), u"Have1,000,000");
  player().purse_.money_ = 999'999;
  EXPECT_FALSE(trophy.CheckTerm());
  ++player().purse_.money_;
  EXPECT_TRUE(trophy.CheckTerm());
  trophy.new_ = false;
  trophy.SetClearTime(3, 11);
  EXPECT_TRUE(trophy.new_) << "although the list has been looked at";
  trophy.new_ = false;
  trophy.SetClearTime(4, 1);
  EXPECT_FALSE(trophy.new_);
  EXPECT_EQ(std::tuple(trophy.CheckTerm(), trophy.find_, trophy.clearTime_),
            std::tuple(false, true, 311));
}

TEST_F(Rows, EachKindOfTrophyIsDueWhenItsOwnCountIsReached) {
  using T = Trophy;
  const auto found = [](const auto& table) {
    return static_cast<int>(
        std::ranges::count_if(table, [](const auto& row) { return row.find_; }));
  };
  Island& island = app.islandList_[1];
  const auto clearIsland = [&] {
    for (const int area : island.area_) app.areaList_[area].searchEnd_ = true;
  };
  struct Case {
    int kind, value;
    std::function<void()> reach;
  };
  const Case cases[] = {
      {T::TERM_CAPTURE_NUM, 3, [&] { player().statistics_.allCaptureNum_ = 3; }},
      {T::TERM_GUEST_VISIT_NUM, 1, [&] { player().statistics_.CountGuest(); }},
      {T::TERM_GOLD, player().GetGoldPoint() + 2,
       [&] { player().AddResearchPoint(Player::RESEARCH_ADD_OTHER, Player::GOLD, 2); }},
      {T::TERM_RESCUE_NUM, 1, [&] { player().AddMapResident(1); }},
      {T::TERM_TROPHY_NUM, 1, [&] { app.trophyList_[0].SetClearTime(1, 4); }},
      {T::TERM_SUBJUGATION_ENEMY, 2, [&] { app.enemyList_[2].downMaxLv_ = 9; }},
      {T::TERM_LV_DOWN_ENEMY, 10, [&] { app.enemyList_[5].downMaxLv_ = 10; }},
      {T::TERM_ISLAND_FRONTIER, 1, clearIsland},
      {T::TERM_ISLAND_ACHIEVE, 1, [&] { island.achieveNow_ = island.achieveMax_; }},
      {T::TERM_CONQUEST_AREA_NUM, 1, [&] { app.areaList_[3].perfect_ = true; }},
      {T::TERM_EVENT, EV_WELCOME_BACK, [&] { app.StartEvent(EV_WELCOME_BACK); }},
      {T::TERM_FIND_EQUIP, found(app.equipList_) + 1,
       [&] { app.equipList_[app.equipList_.size() - 1].Add(1); }},
      {T::TERM_FIND_CONSUMABLES, found(app.consList_) + 1,
       [&] { app.consList_[app.consList_.size() - 1].Add(1); }},
  };
  for (const auto& [kind, value, reach] : cases) {
    Trophy trophy;
    trophy.term_ = {kind, value};
    EXPECT_FALSE(trophy.CheckTerm()) << kind;
    reach();
    EXPECT_TRUE(trophy.CheckTerm()) << kind;
  }
}

TEST_F(Rows, NoPackagedTrophyIsDueAtTheStart) {
  for (const Trophy& trophy : app.trophyList_) EXPECT_FALSE(trophy.CheckTerm()) << trophy.id_;
}

TEST(Skill, ExplainsItselfWhereItsRowDoesNot) {
  EXPECT_EQ(Skill::UnPack(Line("0 Flame 0 0 1 2 1 1 1 0 100 ")).GetExplain(), u"1体に火属性攻撃");
  EXPECT_EQ(Skill::UnPack(Line("0 Slow 16 1 0 2 1 1 1 0 100 ")).GetExplain(),
            u"全体の素早さをダウン");
}

}  // namespace

}  // namespace game
