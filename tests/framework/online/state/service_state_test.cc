/*
 * Compares the service's saved block byte for byte with one put together by hand, and checks what
 * remains of a damaged one. StoredBlock joins its fields in the stored order, Boot reads the
 * result and Write returns the block for the next run. The flags that belong to a game go through
 * WriteGame and LoadGame instead. The last test covers reserved saves on a service of its own.
 */
#include "framework/online/state/service_state.h"

#include "framework/io/files/storage.h"
#include "tests/framework/online/online_fixture.h"
#include "tests/support/failures.h"

namespace velmo::loom {
namespace {

using namespace testing;

/// A block as it is stored, field by field.
struct StoredBlock {
  std::string version = Byte(1);
  std::string ids = Block("7001") + Block("9002") + Byte(1);
  int starts = 4;
  // All eight bytes of the spare number differ, so writing it back in another order would show.
  std::string spareAndFlags = Long(0x0102030405060708) + Int(3);
  std::string coinTime = Long(5000);
  int boots = 2;
  std::string userCounters = Byte(1) + Block("shop") + Long(-1);
  // Two requests follow their count. The byte after each address tells whether a body comes next:
  // 1 before "body", 0 where the time follows directly.
  std::string queue = Int(2) + Block("http://h/a") + Byte(1) + Block("body") + Long(9) + Byte(1) +
                      Byte(-1) + Byte(100) + Block("http://h/b") + Byte(0) + Long(10) + Byte(0) +
                      Byte(1) + Byte(2);
  std::string ofGame = Block("note");

  // The boot counter has the same form as the user counters: how many there are, then name and
  // value.
  Bytes Join() const {
    return ToBytes(version + ids + Int(starts) + spareAndFlags + coinTime + Byte(1) +
                   Block("boot") + Long(boots) + userCounters + queue + ofGame);
  }
};

using ServiceStateTest = OnlineTest;

TEST_F(ServiceStateTest, TheBlockIsWrittenAsItWasReadWithOneMoreStart) {
  // Both flags lie above the lower 16 bits, so they must not appear in the block, whose flags stay
  // 3.
  Boot(StoredBlock().Join()).On(0x210000);
  EXPECT_EQ(service_->GetAsyncConnectNum(), 2);
  EXPECT_EQ(service_->note, u"note");
  // Booting itself counts, so 4 starts become 5 and 2 boots become 3.
  EXPECT_EQ(service_->Write(), (StoredBlock{.starts = 5, .boots = 3}.Join()));

  // A version 0 block has no coin time. It is read as 0 and written back in the version 1 form.
  EXPECT_EQ(Boot(StoredBlock{.version = Byte(0), .coinTime = ""}.Join()).Write(),
            (StoredBlock{.starts = 5, .coinTime = Long(0), .boots = 3}.Join()));
  // The start count stops at its largest value instead of overflowing.
  EXPECT_EQ(Boot(StoredBlock{.starts = INT32_MAX}.Join()).GetStartCount(), INT32_MAX);
}

TEST_F(ServiceStateTest, ABlockCutAnywhereKeepsTheIdsThatItStillHolds) {
  const Bytes whole = StoredBlock().Join();
  for (size_t size = 1; size < whole.size(); ++size) {
    const Bytes cut(whole.begin(), whole.begin() + static_cast<int>(size));
    Boot(cut);
    ExpectFailure("The service block is damaged");
    // The version takes 1 byte and each id a 4-byte length plus 4 characters, so the first id is
    // complete at 1 + 8 = 9 bytes and the second at 17.
    EXPECT_EQ(service_->GetUserId(), size >= 9 ? u"7001" : u"") << size;
    EXPECT_EQ(service_->GetFriendId(), size >= 17 ? u"9002" : u"") << size;
    EXPECT_EQ(service_->GetAsyncConnectNum(), 0);
    // The flags are dropped even when the cut lies behind them, since only the ids are kept from a
    // damaged block.
    EXPECT_FALSE(service_->Check(3));
    EXPECT_EQ(Storage::Read(Storage::MEDIA_DATAFOLDER, true, VelmoBase::DAMAGED_BLOCK_FILE), cut);
    // The damaged boot counts as start 1 and saves a new block, so booting from that gives 2.
    EXPECT_EQ(Boot(service_->saved).GetStartCount(), 2) << "what it saved is sound";
  }
}

TEST_F(ServiceStateTest, MoreCountersThanTheBlockHoldsLeaveItReadable) {
  Boot().note = u"behind the counters";
  // The number of counters is stored in a single byte, which 200 exceeds. The note comes after
  // them and would be misread if that number didn't match what was written.
  for (char16_t name = u'A'; name < u'A' + 200; ++name) {
    service_->AccessCounter(VelmoBase::ACCESSCOUNT_USER, std::u16string(1, name), 1, false);
  }
  EXPECT_EQ(Boot(service_->Write()).note, u"behind the counters");
}

TEST_F(ServiceStateTest, TheUpperFlagsTravelWithTheGame) {
  struct Wall : IOfferboard {
    void CallBalance() override { ++calls; }
    int calls = 0;
  } wall;
  VelmoBase::SetOfferboard(&wall);
  Boot().On(0x10003);
  EXPECT_EQ(service_->WriteGame(), ToBytes(Int(0x10000)));

  // Empty data leaves the flags as they are but still starts the game, whereas the next load
  // replaces them.
  service_->LoadGame({});
  EXPECT_TRUE(service_->Check(0x10000));
  EXPECT_TRUE(service_->IsGamePlaying());
  service_->LoadGame(ToBytes(Int(0x200000)));
  EXPECT_EQ(service_->WriteGame(), ToBytes(Int(0x200000)));
  service_->NewGame(false);
  // A new game clears the upper flags only, as flag 2 from the lower half is still set below.
  EXPECT_EQ(service_->WriteGame(), ToBytes(Int(0)));
  EXPECT_TRUE(service_->Check(2));
  // Two loads and one new game.
  EXPECT_EQ(wall.calls, 3);
  // The board is a local variable, so the client must let go of its address before the test
  // returns.
  VelmoBase::SetOfferboard(nullptr);
}

TEST_F(ServiceStateTest, AReservedSaveWaitsUntilItMayAndIsNeverLowered) {
  TestService service;
  service.SetReserveSave(true);
  service.SetReserveSave(false);
  service.SetReserveSaveEnable(false);
  service.DoReservedSave();
  EXPECT_THAT(service.calls, IsEmpty());
  service.SetReserveSaveEnable(true);
  service.DoReservedSave();
  service.DoReservedSave();
  service.SetReserveSave(false);
  service.DoReservedSave();
  // The full save outranks the plain one reserved after it and is kept while saving is disabled.
  // Once it has been done, a new plain reservation counts again.
  EXPECT_THAT(service.calls, ElementsAre("SaveAll", "Save"));
}

}  // namespace
}  // namespace velmo::loom
