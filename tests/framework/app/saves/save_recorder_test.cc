/*
 * Tests saving at two levels: a recorder that packs and stores a record through callbacks and
 * holds saves back while locked, and a maker that builds one consistent record from a game that
 * may change meanwhile. The recorder under test writes its hooks down as letters. The maker's log
 * tells how often it tried and how long it held the game.
 */
#include "framework/app/saves/save_recorder.h"

#include <gtest/gtest.h>

#include "framework/app/saves/save_data_maker.h"
#include "tests/framework/io/bytes.h"

namespace velmo::loom {
namespace {

class Recorder : public SaveRecorder {
 public:
  Recorder() : SaveRecorder(false) {}
  std::string order;
  // Block 0 has bytes of its own, while block 1 is absent and has to come from pack.
  Property record{nullptr, {1}, nullptr, nullptr, {FromText("own"), std::nullopt}};
  Bytes stored;

 protected:
  void PreSaveGame() override { order += '<'; }
  void PostSaveGame() override { order += '>'; }
  void OnSaveSystem() override { order += 's'; }
  void OnSaveGame(bool automatic) override {
    order += automatic ? 'a' : 'm';
    const auto pack = [](int id) { return Bytes{static_cast<uint8_t>(id)}; };
    const auto store = [this](const Bytes& save) { stored = save; };
    SaveGame(false, record, {.pack = pack, .postSave = store}, false);
  }
};

TEST(SaveRecorder, StoresTheBlocksThatItPackedAndGivesTheOwnOnesBack) {
  Recorder recorder;
  recorder.SaveGame(false, true);
  recorder.SaveSystem();
  EXPECT_EQ(recorder.order, "<m>s");
  EXPECT_EQ(recorder.record.bins[0], FromText("own"));
  Property loaded;
  loaded.Load(recorder.stored);
  // The pack callback returns the block's number as its only byte, so block 1 reads back as 1.
  EXPECT_EQ(loaded.bins[1], Bytes{1});
}

TEST(SaveRecorder, HoldsSavesBackUntilTheScreensWereUpdated) {
  Recorder recorder;
  ASSERT_EQ(SaveRecorderBase::GetInstance(), &recorder);
  // Locks are counted: after two of them the first Unlock must not let a save through.
  recorder.Lock();
  recorder.Lock();
  recorder.SaveGame(true, false);
  recorder.SaveGame(false, false);
  recorder.Unlock();
  EXPECT_EQ(recorder.order, "");
  recorder.Unlock(true);
  // The automatic save was asked for first, yet the manual one runs before it.
  EXPECT_EQ(recorder.order, "<m><a>");
}

/// A game whose blocks 0 and 2 change with every update, and which is updated whenever it is not
/// held.
class BusyGame : public SaveDataMaker::Game {
 public:
  explicit BusyGame(int stillAfter) : stillAfter_(stillAfter) {}
  bool IsBreak() override { return false; }
  bool WaitForUpdate() override { return true; }
  int64_t UpdateStamp() override { return time_; }
  void HoldUpdates() override { held_ = true; }
  int64_t ReleaseUpdates() override {
    held_ = false;
    return 5;
  }
  // Time moves only while the game is not held and only during the first stillAfter_ packs, so 0
  // gives a game that never changes. Block 1 packs as 0 whatever the time is.
  Bytes Pack(int id) {
    ++packed_;
    if (!held_ && packed_ <= stillAfter_) ++time_;
    return {static_cast<uint8_t>(id == 1 ? 0 : time_)};
  }

 private:
  const int stillAfter_;
  int packed_ = 0;
  uint8_t time_ = 0;
  bool held_ = false;
};

const Property kRecord(nullptr, {7}, nullptr, nullptr, {Bytes(), Bytes(), Bytes()});

TEST(SaveDataMaker, HoldsNothingUpWhenTheGameStandsStill) {
  BusyGame game(0);
  const SaveRecorder::Methods methods = {.pack = [&game](int id) { return game.Pack(id); }};
  SaveDataMaker maker(kRecord, methods, game);
  const auto save = maker.Run();
  ASSERT_TRUE(save);
  EXPECT_EQ(save->ints[0], 7);
  EXPECT_EQ(maker.Log().TryCount, 1);
  EXPECT_EQ(maker.Log().LockTotalTime, 0);
}

TEST(SaveDataMaker, PacksWhatKeepsChangingWhileTheScreensAreHeld) {
  BusyGame game(1000);
  const SaveRecorder::Methods methods = {.pack = [&game](int id) { return game.Pack(id); }};
  SaveDataMaker maker(kRecord, methods, game);
  const auto save = maker.Run();
  ASSERT_TRUE(save);
  // Both blocks carry the time at which they were packed, so equal bytes show that they belong to
  // the same moment.
  EXPECT_EQ(save->bins[0], save->bins[2]);
  EXPECT_EQ(maker.Log().TryCount, 2);
  // The 5 is what ReleaseUpdates returned, so the game was held once.
  EXPECT_EQ(maker.Log().LockTotalTime, 5);
  // The changing blocks 0 and 2 are listed before the steady block 1.
  EXPECT_EQ(maker.Log().DataIds, (std::vector{0, 2, 1}));
}

}  // namespace
}  // namespace velmo::loom
