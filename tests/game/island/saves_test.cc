#include "game/data/course.h"
#include "game/data/enemy.h"
#include "game/data/survival.h"
#include "game/data/vehicle_model.h"
#include "game/util/fields.h"
#include "tests/game/support/small_world.h"
#include "tests/game/support/stored_bytes.h"

namespace game {
namespace {

using SavesTest = SmallWorldTest;

// clang-format off
const Bytes kPersonHead = {
    0, 0, 0, 7,  0, small::kTourist,  Human::TYPE_RESIDENT,
    0x42, 0xC8, 0, 0,  0x42, 0x48, 0, 0,  0, 0, 0, 0,  0, 0, 0, 0,  // at 100, 50
    3,  0, 0, 0, 4,  0, 0, 0, 0,  0, 0, 16, 0,  255, 255, 255, 255,  // its look
    0,  0, 0, 0, 0,                                                  // hidden
    0, 0, 0, 3,  255, 255, 255, 255,  0, 0, 0, 1,  0, 0, 0, 2,       // state, map, routes, step
    0, 0, 0, 5,  0, 0, 0, 40,  0, 0, 0, 33,                          // balloon
    0, 0, 0, 1,  0,  0, 0, 0, 3,  0, 0, 0, 7,  0, 0, 0, 9,  0, 0, 0, 1,  // waits
    0, 0, 0, 60,  0, 8,  0, 11};                                     // stamina, home
const Bytes kWorkerTail = {
    0, 4,  0, 5,  0,  0, 0, 0, 3,
    0,  0, 0, 0, 3,  1, 1, 1,   0,  0, 0, 0, 3,  1, 0, 1,   0,  0, 0, 0, 3,  0, 1, 1,
    1,  0, 0, 0, 11,  0, 0, 0, 2,  0, 0, 0, 4,
    1,  0,  255, 255,  0,  2};
const Bytes kGuestTail = {
    0, 3,  0, 0, 0, small::kTrain,
    0, 0, 0, 1,  0,  0, 0, 0, 2,  0, 6,  0, 7,
    0, small::kShop,  0, 6,  0, 7,  0, 2,  1};
// clang-format on

Bytes PersonRecord(Human::Type type) {
  Bytes record = kPersonHead;
  record[6] = static_cast<uint8_t>(type);
  const Bytes& tail = type == Human::TYPE_GUEST ? kGuestTail : kWorkerTail;
  record.insert(record.end(), tail.begin(), tail.end());
  return record;
}

Human ReadPerson(const Bytes& record) {
  Human person;
  LoadInto(person, record);
  return person;
}

TEST_F(SavesTest, TheRecordsOfWorkersAndGuestsKeepTheirLayout) {
  Human worker = ReadPerson(PersonRecord(Human::TYPE_RESIDENT));
  EXPECT_EQ(worker.drawX_, 100);
  EXPECT_TRUE(worker.hide_ && worker.firstGetHouse_ && worker.job_.searched[2][0]);
  EXPECT_FALSE(worker.job_.searched[0][2]);
  EXPECT_EQ(worker.vehicleType_, Human::VEHICLE_TYPE_BALLOON);
  EXPECT_TRUE(IsSavedAs(PersonRecord(Human::TYPE_RESIDENT), Saved(worker)));

  Human guest = ReadPerson(PersonRecord(Human::TYPE_GUEST));
  EXPECT_THAT(guest.visit_.history, testing::ElementsAre(Cell{6, 7}));
  EXPECT_EQ(guest.visit_.queueIndex, 2);
  EXPECT_TRUE(IsSavedAs(PersonRecord(Human::TYPE_GUEST), Saved(guest)));
}

TEST_F(SavesTest, ThePlayersBlockEndsAsItAlwaysHas) {
  player().islandName_ = u"A";
  player().statistics_ = {
      .guestsThisYear_ = 4, .guestsThisMonth_ = 3, .playTime_ = 1, .destroyTeam_ = 2};
  player().voyage_.mapEnemy_ = {{.waiting = true, .x = 5, .shown = false}};
  player().party_.autoCapture_ = true;
  player().coinHistory_ = {};
  // clang-format off
  const Bytes end = {
      0, 0, 0, 1,  0, 0, 0, 2,  0, 0, 0, 0,                 // time, defeats, masters
      0, 0, 0, 1,  0,  0, 0, 0, 9,  0, 0, 0, 1,  0, 0, 0, 5,  // an encounter
      0, 0, 0, 0,  0, 0, 0, 0,  0, 0, 0, 0,  0, 0, 0, 0,  0, 0, 0, 0,  0, 0, 0, 0,  0, 0, 0, 0,
      255, 255, 255, 255,  0, 0, 0, 1, 'A',
      0,  0, 0, 0, 2,  0, 0, 0, 4,  0, 0, 0, 3,             // guests
      0, 0, 0, 0,  1,  1,  0,  0, 0, 0, 0};                 // texts, battles, the medal log
  // clang-format on
  const Bytes block = Saved(player());
  const auto start = std::ranges::find_end(block, std::span(end).first(12)).begin();
  EXPECT_TRUE(IsSavedAs(end, Bytes(start, block.end())));
}

TEST(MedalLog, ItsGapsAreClosed) {
  const MedalLog::Entry entry{9, GET_COIN_TYPE::SUPPORT, 5, 7};
  MedalLog log;
  log.Add(entry, false);
  Bytes block = Written([&](OutputStream& os) { Fields::Save(os, log); });
  block[3] = 2;        // entries,
  block.push_back(1);  // of which the second is none
  SavedStream stream(block);
  Fields::Load(stream, log);
  EXPECT_THAT(log.Entries(), testing::ElementsAre(entry));
}

TEST_F(SavesTest, WhatThePlayerHasComesBack) {
  const Human& monster = AddMonster(1);
  const int monsterId = monster.id_;
  player().AddMoney(Player::MONEY_TYPE_RUNNING, -5'000'000'000);
  player().AddResearchPoint(Player::RESEARCH_ADD_OTHER, Player::GOLD, 2, GET_COIN_TYPE::SUPPORT);
  player().EventFlagOn(Player::FLAG_GACHA_OK);
  player().masterList_ = {{.modelID = small::kWaterBeast, .lv = 9, .aryID = 3}};
  player().delayEventStock_.emplace_back(30, 4, 1, u"rep").delayFrame_ = 6;
  player().GoSearchArea(app.courseList_[small::kCourse]);
  player().AddReserveCasket(Player::CASKET_TYPE_BAG,
                            {.kind = Loot::POINT, .index = 1, .amount = 8});
  const auto medals = player().coinHistory_.Entries();

  SaveAndLoad();
  EXPECT_EQ(player().purse_.moneyTable_[Player::MONEY_TYPE_RUNNING].month.spent, 5'000'000'000);
  EXPECT_EQ(player().coinHistory_.Entries(), medals);
  EXPECT_TRUE(player().CheckEventFlag(Player::FLAG_GACHA_OK));
  EXPECT_EQ(player().GetMaster(3)->lv, 9);
  EXPECT_THAT(player().delayEventStock_.at(0), testing::FieldsAre(30, 0, true, 6, 4, 1, u"rep"));
  EXPECT_EQ(player().search_.reserveCasket_.at(0).info.amount, 8);
  EXPECT_EQ(Hero().GetHouseChip(), &Home().mapchips_.At(kHeroHouse));
  const Human& loaded = *app.humans_[Human::TYPE_ENEMY].at(0);
  EXPECT_EQ(loaded.id_, monsterId);
  EXPECT_EQ(loaded.enemyModel_, player().GetForce().at(0));
}

TEST_F(SavesTest, WithoutACourseTheChestsOfAnEarlierVersionCameFromAVoyage) {
  player().AddReserveCasket(Player::CASKET_TYPE_BAG, {.kind = Loot::MONEY, .amount = 5});
  SaveAndLoad();
  player().GoSearchArea(app.courseList_[small::kCourse]);
  EXPECT_EQ(player().search_.reserveCasket_.size(), 1);
}

TEST_F(SavesTest, ASaveThatNamesWhatDoesNotExistIsRefused) {
  const std::function<void()> damages[] = {
      [] { player().currentMapIndex_ = 3; },
      [] { player().search_.searchIslandIndex_ = 99; },
      [] { player().search_.searchAreaIndex_ = 99; },
      [] { player().purse_.researchPoint_[Player::WOOD] = -1; },
      [] { player().heli_.heliGoIsland_ = 99; },
      [] { player().trophyEvent_ = {{.trophy = 99}}; },
      [] { player().masterList_ = {{.modelID = 99}}; },
      [] { player().voyage_.mapEnemy_ = {{.group = 99}}; },
      [] { player().delayEventStock_.emplace_back(9999); },
      [] { player().human_ = nullptr; },
      [] { Hero().SetMap(nullptr); },
      [] { Hero().characterIndex_ = 99; },
      [] { Hero().x_ = std::numeric_limits<float>::quiet_NaN(); },
      [] { Hero().dir_ = 4; },
      [] { Hero().SetFukidashi(99, 1); },
      [] { Hero().job_.carriedHarvest = 99; },
      [] {
        Hero().script_.commands().push_back({HumanScript::SCR_MOVE, 1});
      },
      [] { Hero().script_.AddCommandRepairSurvival(99); },
      [] { Hero().script_.AddCommandFukidashi(99, 1); },
      [] { Hero().script_.AddCommandAnimation(999, 0, 1); },
      [] { Hero().job_.seb = 999; },
      [] { Hero().job_.modelID = small::kField, Hero().script_.AddCommandFindHarvestIcon(-1); },
      [&] { AddGuest(1).visit_.vehicleModelID = 99; },
      [&] { AddMonster(), player().party_.enemyBox_.clear(); },
  };
  for (const auto& damage : damages) {
    StartGame();
    damage();
    EXPECT_THROW(SaveAndLoad(), InvalidDataException) << "case " << &damage - damages;
  }
  StartGame();
  player().AddReserveCasket(Player::CASKET_TYPE_RED, {Loot::ITEM, 99});
  EXPECT_THROW(SaveAndLoad(), OutOfRangeException);
}

}  // namespace
}  // namespace game
