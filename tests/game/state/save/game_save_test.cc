#include <sys/syscall.h>
#include <unistd.h>

#include "framework/platform/records/record_store.h"
#include "framework/util/exceptions.h"
#include "game/data/consumables.h"
#include "game/data/enemy.h"
#include "game/data/trophy.h"
#include "game/island/human/human.h"
#include "game/numbers/events.h"
#include "host/files/files.h"
#include "tests/game/state/save/stored_record.h"
#include "tests/game/support/bad_disks.h"
#include "tests/game/support/rules_fixture.h"
#include "tests/support/failures.h"

static int flushes = 0;

/// Stands in for the system's own.
extern "C" int fsync(int file) {
  ++flushes;
  return static_cast<int>(syscall(SYS_fsync, file));
}

namespace game {
namespace {

using namespace testing;

class GameSaveTest : public RulesTest {
 protected:
  static StoredRecord Stored(int record) {
    return StoredRecord::Read(RecordStore::ReadRecord(0, record));
  }
  StoredRecord Written() { return StoredRecord::Read(app.WriteGame()); }
  static int64_t CountOf(const Raw& block) { return RawReader(block).Number(); }

  static constexpr rlim_t kRoomForTheSystemSaveOnly = 2000;
};

TEST_F(GameSaveTest, ANewGameIsStoredItemByItemAndATableABlock) {
  services.gameBlock = {9, 9};
  app.consList_[1].Add(7);
  const StoredRecord game = Written();

  const int people = app.GameInt(AppData::SAVEI_HUMAN_COUNT), version = AppData::SAVEDATA_VERSION;
  EXPECT_THAT(game.ints,
              ElementsAreArray<Matcher<int64_t>>(
                  {1, 1, 4, 25200, _, _, 1, 0, 0, people, version, 1, 0, 0, version, 0, 0, 0, 0}));
  EXPECT_THAT(game.records, ElementsAre(StoredRecord().Write()));
  EXPECT_THAT(game.longs, ElementsAre(0));
  EXPECT_THAT(game.texts, ElementsAre(""));
  ASSERT_THAT(game.blocks, SizeIs(23));
  const std::map<int, int> counts{{1, app.chipModel_.size()},
                                  {2, app.survivalList_.size()},
                                  {4, 3},
                                  {5, app.eventList_.size()},
                                  {6, app.courseList_.size()},
                                  {7, app.searchEventList_.size()},
                                  {8, app.researchList_.size()},
                                  {9, app.consList_.size()},
                                  {10, app.areaList_.size()},
                                  {11, app.equipList_.size()},
                                  {12, app.skillList_.size()},
                                  {13, app.islandList_.size()},
                                  {14, app.charList_.size()},
                                  {15, app.groupList_.size()},
                                  {16, app.rebuildList_.size()},
                                  {18, app.enemyList_.size()},
                                  {19, app.trophyList_.size()},
                                  {20, app.installList_.size()}};
  for (const auto& [block, count] : counts) EXPECT_EQ(CountOf(game.blocks[block]), count) << block;
  EXPECT_EQ(game.blocks[9].at(4 + 3 + 2), app.consList_[1].GetNum());
  EXPECT_THAT(game.blocks[0], IsEmpty());
  EXPECT_THAT(game.blocks[17], IsEmpty());
  EXPECT_THAT(game.blocks[21], ElementsAre(0, 0));
  EXPECT_THAT(game.blocks[22], ElementsAre(9, 9));
}

TEST_F(GameSaveTest, ASaveGoesToItsSlotsRecordAndIntoTheListOfSlots) {
  app.currentSaveSlot_ = 1;
  app.GameInt(AppData::SAVEI_SEC) = 13 * 3600 + 3599;
  player().purse_.money_ = 5'000'000'000;
  app.SaveGame(true);

  EXPECT_EQ(RecordStore::ReadRecord(0, 4), app.WriteGame());
  const StoredRecord system = Stored(0);
  EXPECT_THAT(std::vector(system.ints.begin() + 6, system.ints.begin() + 10),
              ElementsAre(-1, -1, -1, 1'04'1350));
  EXPECT_EQ(system.texts[7], "Eversummer");
  EXPECT_EQ(system.texts[9], "5000000000");
  Raw captured(app.enemyList_.size(), 1);
  captured.at(player().GetForce()[0]->id_) = 0;
  EXPECT_EQ(system.blocks[0], RawWriter().Counted(captured).bytes);
  EXPECT_EQ(AppData::SplitSaveTime(1'04'1350), (AppData::SaveTime{1, 4, 1350}));

  app.SaveGame(false);
  EXPECT_EQ(RecordStore::ReadRecord(0, 2), RecordStore::ReadRecord(0, 4));
  EXPECT_THAT(services.medalLogs,
              ElementsAre(ElementsAre(Field(&Services::MedalChange::change, 5))));
}

TEST_F(GameSaveTest, SaveLoadSaveGivesTheSameBytes) {
  app.trophyList_[0].find_ = true;
  app.StartEvent(EV_FIRST_TALK);
  services.gameBlock = {4};
  app.SaveGame(false);
  const FormBase* oldScreen = app.frmGame_.get();
  NewGame(false, true);
  services.gameBlock = {};

  app.LoadGame(0, false);
  EXPECT_EQ(app.WriteGame(), RecordStore::ReadRecord(0, 1));
  EXPECT_NE(app.frmGame_.get(), oldScreen);
  for (const auto& block : app.save_->bins) EXPECT_THAT(block, Optional(IsEmpty()));
}

TEST_F(GameSaveTest, ASaveOfABuildWithFewerOrMoreRowsLoads) {
  StoredRecord game = Written();
  const int fresh = app.consList_[1].GetNum();
  game.blocks[9] = RawWriter().Number(1).Append(Raw{0, 1, 33}).bytes;
  game.blocks[19] = RawWriter().Number(app.trophyList_.size() + 2).Append(Raw(6 * 400, 0)).bytes;
  game.blocks[20].clear();
  app.consList_[1].Add(9);

  app.ReadGame(game.Write());
  EXPECT_EQ(app.consList_[0].GetNum(), 33);
  EXPECT_EQ(app.consList_[1].GetNum(), fresh);
  EXPECT_TRUE(app.trophyList_[app.trophyList_.size() - 1].find_);
}

TEST_F(GameSaveTest, ASaveWithoutTheLastItemGetsItsFirstMedalEntryOnce) {
  StoredRecord game = Written();
  game.ints.pop_back();
  const size_t entries = player().coinHistory_.Entries().size();
  app.ReadGame(game.Write());
  SaveAndLoad();
  EXPECT_THAT(player().coinHistory_.Entries(), SizeIs(entries + 1));
  EXPECT_EQ(player().coinHistory_.Entries().back().After, 5);
}

TEST_F(GameSaveTest, ADamagedSaveIsRefusedAndLeavesNoGame) {
  const StoredRecord whole = Written();
  const std::map<std::string, std::function<void(StoredRecord&)>> damages{
      {"month", [](StoredRecord& game) { game.ints[2] = 13; }},
      {"player cut", [](StoredRecord& game) { game.blocks[3].resize(game.blocks[3].size() / 2); }},
      {"four lists", [](StoredRecord& game) { game.blocks[4][3] = 4; }},
      {"a crowd", [](StoredRecord& game) { game.blocks[4][4] = 0x7F; }},
      {"nobody", [](StoredRecord& game) { game.blocks[4] = Raw(4, 0); }},
      {"negative rows", [](StoredRecord& game) { game.blocks[9][0] = 0xFF; }},
      {"no rows", [](StoredRecord& game) { game.blocks[18].clear(); }},
  };
  for (const auto& [name, damage] : damages) {
    StoredRecord game = whole;
    damage(game);
    RecordStore::WriteRecord(0, 1, game.Write());
    EXPECT_THROW(app.LoadGame(0, false), Exception) << name;
    EXPECT_FALSE(app.save_ || app.player_) << name;
    EXPECT_THROW(app.SaveGame(false), InvalidOperationException) << name;
    EXPECT_EQ(RecordStore::ReadRecord(0, 1), game.Write()) << name;
  }
  EXPECT_THROW(app.LoadGame(1, true), EOFException);
  EXPECT_THROW(app.LoadGame(2, false), OutOfRangeException);
}

TEST_F(GameSaveTest, AFailedWriteLeavesTheOldSaveAndTheListAsTheyWere) {
  app.SaveGame(false);
  const Bytes before = RecordStore::ReadRecord(0, 1);
  app.GameInt(AppData::SAVEI_YEAR) = 2;
  {
    const FullDisk disk(kRoomForTheSystemSaveOnly);
    EXPECT_THROW(app.SaveGame(false), Exception);
  }
  EXPECT_EQ(app.saveLine_, 6);
  EXPECT_EQ(RecordStore::ReadRecord(0, 1), before);
  EXPECT_EQ(app.SystemInt(AppData::SYSSAVEI_SAVE1_DATE), 1'04'0700);
}

TEST_F(GameSaveTest, ASystemSaveThatCannotBeReadForAMomentStaysAndBothRecordsAreWritten) {
  app.SetHighScore(99);
  app.SaveGame();
  const Bytes before = RecordStore::ReadRecord(0, 0);
  app.GameInt(AppData::SAVEI_YEAR) = 2;
  permissions(RecordFile(0), std::filesystem::perms::none);
  {
    const FewerRights rights{CAP_DAC_OVERRIDE, CAP_DAC_READ_SEARCH};
    EXPECT_THROW(app.SaveGame(), NotPermitException);
  }
  permissions(RecordFile(0), std::filesystem::perms::owner_all);
  EXPECT_EQ(RecordStore::ReadRecord(0, 0), before);
  for (const int record : {AppData::RSSYS_SAVE1, AppData::RSSYS_AUTO1}) {
    EXPECT_EQ(RecordStore::ReadRecord(0, record), app.WriteGame());
  }
  app.SaveSystem();
  EXPECT_EQ(Stored(0).ints[AppData::SYSSAVEI_SAVE1_DATE], 2'04'0700);
}

TEST_F(GameSaveTest, ASaveFlushesEachOfItsFourFilesAndTheirFolderOnce) {
  flushes = 0;
  app.SaveGame();
  EXPECT_EQ(flushes, 5);
}

TEST_F(GameSaveTest, WhatHasChangedSinceTheLastSaveIsKnownWithoutTheClock) {
  const auto lastSave = [this] {
    return app.GetLastSave() ? std::optional(app.GetLastSave()->time) : std::nullopt;
  };
  EXPECT_TRUE(app.HasUnsavedChanges());
  EXPECT_EQ(lastSave(), std::nullopt);

  app.AutoSave();
  EXPECT_FALSE(app.HasUnsavedChanges());
  EXPECT_EQ(lastSave(), 1'04'0700);

  app.consList_[1].Add(1);
  EXPECT_TRUE(app.HasUnsavedChanges());
  app.GameInt(AppData::SAVEI_YEAR) = 2;
  {
    const FullDisk disk(kRoomForTheSystemSaveOnly);
    EXPECT_THROW(app.SaveGame(false), Exception);
  }
  EXPECT_TRUE(app.HasUnsavedChanges());
  EXPECT_EQ(lastSave(), 1'04'0700);

  app.SaveGame(true);
  EXPECT_EQ(lastSave(), 1'04'0700) << "the manual record is still the old one";
  app.LoadGame(0, true);
  EXPECT_FALSE(app.HasUnsavedChanges());
  EXPECT_EQ(lastSave(), 2'04'0700);

  NewGame();
  EXPECT_TRUE(app.HasUnsavedChanges());
  EXPECT_EQ(lastSave(), std::nullopt) << "though the slot still lists the old game";
}

TEST_F(GameSaveTest, OfFailingAutomaticSavesThePlayerIsToldOnceAMonth) {
  const auto failTwice = [this] {
    const FullDisk disk(kRoomForTheSystemSaveOnly);
    app.AutoSave();
    app.AutoSave();
  };
  failTwice();
  EXPECT_THAT(Windows(), ElementsAre(StartsWith("MakeDialog")));
  ++app.GameInt(AppData::SAVEI_MONTH);
  failTwice();
  EXPECT_THAT(Windows(), SizeIs(2));
  app.AutoSave();
  EXPECT_EQ(RecordStore::ReadRecord(0, 1), app.WriteGame());
  failTwice();
  EXPECT_THAT(Windows(), SizeIs(3));
  ExpectFailure("saving the game");
}

TEST_F(GameSaveTest, AfterTheSystemSaveIsLostTheReadableGamesAreListedAgain) {
  app.SaveGame(false);
  RecordStore::WriteRecord(0, AppData::RSSYS_AUTO2, Raw{1, 2, 3});
  app.DropGame();
  host::WriteFile(RecordFile(0), Raw(40, 7));
  ASSERT_FALSE(app.OpenSystemSave());
  ASSERT_TRUE(app.OpenSystemSave());  // that start was cut off

  app.RestoreSlotList();
  const StoredRecord system = Stored(0);
  EXPECT_THAT(std::vector(system.ints.begin() + 6, system.ints.begin() + 10),
              ElementsAre(1'04'0700, -1, -1, -1));
  EXPECT_EQ(system.texts[2], "Eversummer");
  EXPECT_FALSE(app.save_);

  app.SystemInt(AppData::SYSSAVEI_SAVE1_DATE) = AppData::EMPTY_SLOT;
  app.RestoreSlotList();
  EXPECT_EQ(app.SystemInt(AppData::SYSSAVEI_SAVE1_DATE), AppData::EMPTY_SLOT);
  ExpectFailure("looking for the saved games");
}

TEST_F(GameSaveTest, TheListTellsOfTheGameThatWasStoredLast) {
  app.SaveGame(false);
  StoredRecord theirs = Stored(0);
  theirs.ints[AppData::SYSSAVEI_SAVE1_DATE] = 3'04'0700;
  RecordStore::WriteRecord(0, 0, theirs.Write());
  app.SaveGame(false);
  EXPECT_EQ(Stored(0).ints[AppData::SYSSAVEI_SAVE1_DATE], 1'04'0700);
}

TEST_F(GameSaveTest, TheFirstCompanionIsAFineOneAndLivesOnTheIsland) {
  const Enemy& companion = *player().GetForce()[0];
  const Enemy& species = companion.Species();
  EXPECT_TRUE(species.isCapture_);
  EXPECT_EQ(companion.racialLv_, 2);
  EXPECT_EQ(companion.equipMax_, 3);
  EXPECT_THAT(companion.addWise_, AllOf(Ge(1), Le(6)));
  const int usual = species.GetInitEnemy(1)->defParam_[Enemy::PARAM_HP_LIMIT];
  EXPECT_GT(companion.defParam_[Enemy::PARAM_HP_LIMIT], usual);
  EXPECT_THAT(app.humans_[AppData::HUMAN_ENEMY], SizeIs(1));
  EXPECT_EQ(app.GetMoneyHighScore(), player().GetMoney());
  EXPECT_FALSE(player().CheckEventFlag(Player::FLAG_HARD_MODE));

  NewGame(true, true);
  EXPECT_TRUE(player().CheckEventFlag(Player::FLAG_HARD_MODE));
  EXPECT_EQ(services.carriedOver, false);
}

}  // namespace
}  // namespace game
