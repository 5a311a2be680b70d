#include "framework/platform/records/record_store.h"
#include "tests/game/state/save/stored_record.h"
#include "tests/game/support/rules_fixture.h"
#include "tests/support/failures.h"

namespace game {
namespace {

using namespace testing;

class OldBuildTest : public StateTest {
 protected:
  /// The least significant byte first.
  static void Put(Raw& record, size_t offset, int value) {
    for (size_t i = 0; i < 4; ++i) record.at(offset + i) = static_cast<uint8_t>(value >> 8 * i);
  }
  static Raw Settings() {
    Raw record(6200);
    for (int i = 0; i < 24; ++i) Put(record, 40 + 4 * i, 100 + i);
    Put(record, 136 + 16, 5000);
    std::ranges::copy(std::string("auto one"), record.begin() + 168 + 2 * 64);
    Put(record, 936 + 4 * 2, 1);
    record[984 + 256 * 2] = 42;
    Put(record, 32, 2);
    record[6104] = 7;
    return record;
  }
  static Raw GameItems() {
    Raw record(4600);
    Put(record, 76 + 4 * 538, 77);
    Put(record, 4388 + 4, 3);
    Put(record, 4388 + 4 * 14, 9);
    Put(record, 4520 + 4, 2);
    Put(record, 4520 + 4 * 19, 1);
    return record;
  }
  void Convert(bool force = false) {
    app.RestorationData([this](const std::u16string& name) { return old_[name]; }, force);
  }
  static StoredRecord Stored(int record) {
    return StoredRecord::Read(RecordStore::ReadRecord(0, record));
  }

  std::map<std::u16string, std::optional<Bytes>> old_;
};

TEST_F(OldBuildTest, SettingsMoveToTheirNewPlaces) {
  old_[u"CONFIGDATA"] = Settings();
  Convert();
  const StoredRecord system = Stored(0);
  EXPECT_THAT(std::vector(system.ints.begin() + 5, system.ints.begin() + 12),
              ElementsAre(105, 107, 109, 106, 108, 1, 111));
  EXPECT_EQ(system.ints[31], 1);
  EXPECT_THAT(system.longs, ElementsAre(0, 0, 5000, 0));
  EXPECT_EQ(system.texts[6], "auto one");
  EXPECT_THAT(system.blocks[2], ElementsAre(42));
  EXPECT_THAT(system.blocks[5], ElementsAre(7, 0));
}

TEST_F(OldBuildTest, TheAccountGetsTheTailOfTodaysBlock) {
  RawWriter account;
  account.Number(3, 1).Counted(std::string("user")).Counted(std::string("friend"));
  account.Number(1, 1).Number(12).Number(99, 8).Number(5);
  RawWriter memo;
  memo.Number(1).Number(7).Number(1).Number(8, 8).Number(1).Counted(std::string("note"));
  old_[u"MEMO_DATE"] = memo.Number(3).Number(0).Number(0).Counted(account.bytes).bytes;
  Convert();
  account.Number(0, 2).Number(0).Number(6).Number(0, 6).Number(2).Number(0, 2);
  EXPECT_EQ(Stored(0).blocks[12], account.bytes);
}

TEST_F(OldBuildTest, GamesAreMarkedAsOldAndAnEmptySlotIsSkipped) {
  old_[u"SAVEDATA0"] = old_[u"SAVEDATA1"] = GameItems();
  old_[u"SAVEBINS1"] = Raw{1, 2, 3};
  Convert();
  EXPECT_THAT(RecordStore::ReadRecord(0, AppData::RSSYS_AUTO1), IsEmpty());
  const StoredRecord game = Stored(AppData::RSSYS_SAVE1);
  EXPECT_THAT(game.ints,
              ElementsAreArray({0, 3, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 0, 1, 0, 0, 0}));
  EXPECT_EQ(StoredRecord::Read(game.records.at(0)).ints.at(538), 77);
  ASSERT_THAT(game.blocks, SizeIs(20));
  EXPECT_THAT(game.blocks[1], ElementsAre(1, 2));
  EXPECT_THAT(game.blocks[19], ElementsAre(3));
}

TEST_F(OldBuildTest, AnUnreadableRecordSetsTheMarkAndNothingElse) {
  app.SetHighScore(99);
  old_[u"CONFIGDATA"] = Settings();
  old_[u"SAVEDATA0"] = old_[u"SAVEDATA3"] = GameItems();
  old_[u"SAVEBINS0"] = Raw{1, 2, 3};
  old_[u"SAVEBINS3"] = Raw{1};
  Convert();
  ExpectFailure("old build");
  EXPECT_THAT(Stored(0).longs, ElementsAre(99, 0, 0, 0));
  EXPECT_THAT(RecordStore::ReadRecord(0, AppData::RSSYS_AUTO1), IsEmpty());

  old_.erase(u"SAVEBINS3");
  Convert();
  EXPECT_EQ(app.GetHighScore(), 99);
  Convert(true);
  EXPECT_EQ(app.GetMoneyHighScore(), 5000);
}

}  // namespace
}  // namespace game
