/*
 * Checks how records are kept as scrambled files with a checksum, one file for each record, in the
 * folder rs. The tests write through RecordStore and look at the files directly, or damage them
 * and read back through it. Several threads, killed processes and a full disk show that a save is
 * replaced as a whole or not at all. The key and the list of resource files are static state,
 * which the fixture resets or a child process keeps to itself.
 */
#include "framework/platform/records/record_store.h"

#include <gmock/gmock.h>
#include <gtest/gtest.h>
#include <sys/resource.h>
#include <sys/wait.h>
#include <unistd.h>

#include <chrono>
#include <csignal>
#include <thread>

#include "framework/io/codecs/encrypter.h"
#include "framework/platform/plugin/velmo_plugin.h"
#include "framework/util/exceptions.h"
#include "host/files/files.h"
#include "tests/framework/io/bytes.h"
#include "tests/framework/io/data_folder.h"
#include "tests/support/failures.h"

namespace velmo::loom {
namespace {

class RecordStoreTest : public DataFolderTest {
 protected:
  RecordStoreTest() {
    Encrypter::SetEncryptionKey(key_);
    RecordStore::Setup();
  }
  // The key is static in Encrypter and would otherwise stay in force for the tests that follow.
  ~RecordStoreTest() override { Encrypter::SetEncryptionKey(Bytes{0}); }

  std::string Path(const std::string& name) const { return Folder() + "/rs/" + name; }

  const Bytes key_ = {0x11, 0x22, 0x33};
};

TEST_F(RecordStoreTest, StoresAChecksumAndThePayloadScrambledTogether) {
  RecordStore::WriteRecord(0, 1, FromText("abc"));
  Bytes stored = *host::ReadFile(Path("0001"));
  Encrypter::Decode(stored, key_);
  // Eight bytes of checksum come before the payload, so three bytes of text make a file of eleven.
  EXPECT_EQ(stored, FromHex("00000000 359A67D0 616263"));
  EXPECT_EQ(RecordStore::ReadRecord(0, 1), FromText("abc"));

  const Bytes ownKey = {0x7F};
  RecordStore hosted = RecordStore::OpenRecordStore(3, u"other/", ownKey);
  hosted.WriteRecord(1234, {});
  // The file name is the store's digit followed by the record number, padded to at least three
  // digits: store 3 and record 1234 give 31234, store 0 and record 1 give 0001. An empty record
  // still has its eight bytes of checksum, which GetRecordSize counts and ReadRecord leaves out.
  EXPECT_EQ(host::ReadFile(Path("other/31234")), Bytes(8, 0x7F));
  EXPECT_EQ(hosted.ReadRecord(1234), Bytes());
  EXPECT_EQ(hosted.GetRecordSize(1234), 8);
}

TEST_F(RecordStoreTest, RaisesOnDamagedRecordsAndFindsMissingOnesEmpty) {
  RecordStore::WriteRecord(0, 1, FromText("abc"));
  const Bytes stored = *host::ReadFile(Path("0001"));
  for (size_t i = 0; i < stored.size(); ++i) {
    Bytes damaged = stored;
    // One flipped bit at any position, in the checksum or in the payload, has to be noticed.
    damaged[i] ^= 0x40;
    host::WriteFile(Path("0001"), damaged);
    EXPECT_THROW(RecordStore::ReadRecord(0, 1), IllegalFileException) << i;
    host::WriteFile(Path("0001"), std::span(stored).first(i));
    // Cut to no bytes at all, the file counts as a missing record and raises nothing, which is
    // checked after the loop.
    if (i == 0) continue;
    EXPECT_THROW(RecordStore::ReadRecord(0, 1), IllegalFileException) << i;
  }
  host::WriteFile(Path("0001"), {});
  EXPECT_EQ(RecordStore::ReadRecord(0, 1), Bytes());
  EXPECT_EQ(RecordStore::ReadRecord(0, 2), Bytes());
}

TEST_F(RecordStoreTest, CountsUpToTheHighestRecordOfTheStore) {
  RecordStore store = RecordStore::OpenRecordStore(0);
  EXPECT_EQ(store.GetNumRecords(), 0);
  EXPECT_EQ(store.AddRecord(FromText("a")), 0);
  store.WriteRecord(4, FromText("e"));
  RecordStore::WriteRecord(2, 9, FromText("x"));
  // Neither this leftover, nor the record of store 2, nor the backup made next may count: the
  // highest record of store 0 is 4, so the number of records is 5.
  host::WriteFile(Path("0007_new"), FromText("left by a crash"));
  EXPECT_TRUE(RecordStore::Backup(0, 4));
  EXPECT_EQ(store.GetNumRecords(), 5);
  EXPECT_EQ(store.AddRecord(), 5);
  EXPECT_TRUE(store.ExistRecord(5));
  EXPECT_EQ(store.ReadRecord(5), Bytes());
  store.RemoveLastRecord();
  EXPECT_EQ(store.GetNumRecords(), 5);

  store.WriteRecord(4, FromText("changed"));
  EXPECT_TRUE(RecordStore::Restore(0, 4));
  // Restoring uses the backup up.
  EXPECT_FALSE(RecordStore::ExistBackup(0, 4));
  EXPECT_EQ(store.ReadRecord(4), FromText("e"));
  store.RemoveAllRecord();
  // RemoveAllRecord empties the whole folder, including the leftover file and the record that was
  // written to store 2.
  EXPECT_EQ(host::ListFiles(Folder() + "/rs"), std::vector<std::string>());
}

TEST_F(RecordStoreTest, DumpsAllRecordsAndLoadsThemBack) {
  EXPECT_EQ(RecordStore::ReadAllRecords({}, false), Bytes{0});
  for (int number : {0, 1, 2}) {
    RecordStore::WriteRecord(0, number, Bytes{static_cast<uint8_t>(number + 1)});
  }
  const Bytes dump = RecordStore::ReadAllRecords(std::vector{1}, false);
  // The numbers given are left out of the dump. After a first byte of 0 for an unpacked dump, each
  // record has its number and its length in four bytes each, then its payload.
  EXPECT_EQ(dump, FromHex("00 00000000 00000001 01 00000002 00000001 03"));
  const Bytes packed = RecordStore::ReadAllRecords({}, true);

  // The last three begin with a sound record 0 and then go wrong: two bytes promised but one
  // present, a record number of 1000, and a length far beyond the end. Record 0 must keep its old
  // value, so a dump has to be checked completely before its first record is written.
  for (const char* damaged : {"", "00 00000000 00000001 09 00000001 00000002 09",
                              "00 00000000 00000001 09 000003E8 00000001 09",
                              "00 00000000 00000001 09 00000001 FFFFFFFF"}) {
    EXPECT_THROW(RecordStore::WriteAllRecords(FromHex(damaged)), Exception) << damaged;
    EXPECT_EQ(RecordStore::ReadRecord(0, 0), Bytes{1}) << damaged;
  }
  RecordStore::OpenRecordStore(0).RemoveAllRecord();
  RecordStore::WriteAllRecords(FromHex("00 00000003 00000001 07"));
  // Record 3 alone makes the count 4, and the gaps below it have size 0.
  EXPECT_EQ(RecordStore::OpenRecordStore(0).GetNumRecords(), 4);
  EXPECT_EQ(RecordStore::OpenRecordStore(0).GetRecordSize(2), 0);
  RecordStore::WriteAllRecords(packed);
  EXPECT_EQ(RecordStore::ReadRecord(0, 2), Bytes{3});
}

TEST_F(RecordStoreTest, StaysWholeWhenSeveralThreadsSaveAtOnce) {
  std::vector<std::thread> savers;
  for (uint8_t mark = 1; mark <= 4; ++mark) {
    savers.emplace_back([mark] {
      for (int i = 0; i < 20; ++i) {
        RecordStore::WriteRecord(0, 1, Bytes(20000u * mark, mark));
        const Bytes save = RecordStore::ReadRecord(0, 1);
        // Length and content both follow from the mark: a save that starts with 3 must be 60000
        // bytes of 3. A mixture of two savers would break one or the other.
        EXPECT_EQ(save, Bytes(20000u * save.at(0), save.at(0)));
      }
    });
  }
  for (std::thread& saver : savers) saver.join();
}

/// Runs `work` in a process of its own and tells what it answered, or -1 when it was killed.
template <typename Work>
int InProcess(Work work, std::chrono::microseconds life = std::chrono::microseconds::max()) {
  const pid_t child = fork();
  // Leaving with _exit skips destructors and exit handlers, so the child does not clean up the
  // fixture it shares with its parent. Just the low eight bits of the answer get through.
  if (child == 0) _exit(work());
  if (life != std::chrono::microseconds::max()) {
    std::this_thread::sleep_for(life);
    kill(child, SIGKILL);
  }
  int status = 0;
  waitpid(child, &status, 0);
  // A child ended by a signal has no exit code, which is how a killed one is told from one that
  // finished.
  return WIFEXITED(status) ? WEXITSTATUS(status) : -1;
}

TEST_F(RecordStoreTest, KeepsTheOldSaveOrTheNewOneWhenTheProgramIsKilled) {
  constexpr size_t kSaveSize = 130000;
  RecordStore::WriteRecord(0, 1, Bytes(kSaveSize, 0));
  // Killed ever later, until it was in the middle of some saves on any disk.
  int saved = 0;
  for (int round = 0; saved < 20; ++round) {
    const auto saveForEver = [&]() -> int {
      // This never returns; the return type is declared because InProcess hands the result to
      // _exit. The mark wraps from 255 to 0.
      for (uint8_t mark = 1;; ++mark) RecordStore::WriteRecord(0, 1, Bytes(kSaveSize, mark));
    };
    EXPECT_EQ(InProcess(saveForEver, std::chrono::microseconds(round * 297)), -1);
    const Bytes save = RecordStore::ReadRecord(0, 1);
    // Either the old or the new save is fine as long as it is one of them entirely. ASSERT leaves
    // the loop at the first torn save.
    ASSERT_EQ(save, Bytes(kSaveSize, save.at(0)));
    saved += save[0] != 0;
  }
}

TEST_F(RecordStoreTest, KeepsTheOldSaveWhenTheDiskIsFull) {
  RecordStore::WriteRecord(0, 1, FromText("old"));
  const auto save = [] {
    const rlimit limit = {50000, 50000};  // stands in for a disk with so much left
    setrlimit(RLIMIT_FSIZE, &limit);
    // By default this signal would kill the process at the limit. Ignored, it lets the write fail
    // with an error, which arrives as an IOException. The limit stays with the child, so the
    // parent can go on writing.
    std::signal(SIGXFSZ, SIG_IGN);
    try {
      RecordStore::WriteRecord(0, 1, Bytes(130000));
    } catch (const IOException&) {
      return 7;
    }
    return 0;
  };
  EXPECT_EQ(InProcess(save), 7);
  EXPECT_EQ(RecordStore::ReadRecord(0, 1), FromText("old"));
  // The part of the new save that was written must not stay behind as a file.
  EXPECT_EQ(host::ListFiles(Folder() + "/rs"), std::vector<std::string>{"0001"});
}

TEST_F(RecordStoreTest, MovesRecordsFromThePreferencesIntoFiles) {
  RecordStore::WriteRecord(0, 1, FromText("newer"));
  const Bytes newer = *host::ReadFile(Path("0001"));
  VelmoPlugin::PutPreference(u"0001", FromText("older"));
  VelmoPlugin::PutPreference(u"1003", FromText("moved"));
  VelmoPlugin::PutPreference(u"0002", {});
  VelmoPlugin::PutPreference(u"abcd", FromText("other"));
  VelmoPlugin::PutPreference(u"17", FromText("other"));
  VelmoPlugin::PutPreference(u"\u0130004", FromText("other"));  // its low byte is a digit
  // Keys of four ASCII digits are taken as records and leave the preferences. An existing file
  // wins over the preference, and the bytes are copied as they stand, without adding a checksum.
  RecordStore::PreferencesToFile();
  EXPECT_EQ(host::ReadFile(Path("1003")), FromText("moved"));
  EXPECT_EQ(host::ReadFile(Path("0001")), newer);
  EXPECT_THAT(VelmoPlugin::GetPreferenceKeys(),
              testing::UnorderedElementsAre(u"abcd", u"17", u"\u0130004"));

  VelmoPlugin::PutPreference(u"0005", FromText("the only copy"));
  host::CreateFolder(Path("0005"));  // no file can be written there
  RecordStore::PreferencesToFile();
  // A preference may be removed only once its file has been written, or the record would be lost.
  EXPECT_EQ(VelmoPlugin::GetPreference(u"0005"), FromText("the only copy"));
  ExpectFailure("0005");
}

TEST_F(RecordStoreTest, ReadsPackagedArchivesThroughStoreOne) {
  RecordStore::WriteRecord(1, 0, FromText("a record"));
  Package("img.dat", FromText("pictures"));
  Package("xls.dat", FromText("tables"));
  const auto check = [] {
    // The extension .dat may be left out. From here on the numbers of store 1 are positions in
    // this list, and the store can't be changed: adding gives -1 and removing does nothing.
    RecordStore::SetResourceFiles({u"img", u"xls.dat"});  // holds until the process ends
    RecordStore store = RecordStore::OpenRecordStore(1);
    EXPECT_EQ(store.ReadRecord(0), FromText("pictures"));
    EXPECT_EQ(store.ReadRecord(1), FromText("tables"));
    EXPECT_EQ(store.ReadRecord(7), Bytes());
    EXPECT_EQ(store.AddRecord(), -1);
    EXPECT_TRUE(store.ExistRecord(7));
    store.RemoveAllRecord();
    // Expectations that fail in the child do not fail the parent's test, so they are carried over
    // as the exit code.
    return HasFailure() ? 1 : 0;
  };
  EXPECT_EQ(InProcess(check), 0);
  EXPECT_TRUE(host::FileExists(Path("1000")));
}

}  // namespace
}  // namespace velmo::loom
