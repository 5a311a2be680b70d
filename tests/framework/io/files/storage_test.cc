#include "framework/io/files/storage.h"

#include <gtest/gtest.h>

#include "framework/io/files/storage_folder.h"
#include "framework/util/exceptions.h"
#include "host/base/failures.h"
#include "host/files/files.h"
#include "javalib/exceptions.h"
#include "tests/framework/io/bytes.h"
#include "tests/framework/io/data_folder.h"
#include "tests/support/fewer_rights.h"

namespace velmo::loom {
namespace {

using Names = std::vector<std::u16string>;

/// Root may look at anything.
constexpr std::initializer_list<int> kLikeAnyUser{CAP_DAC_OVERRIDE, CAP_DAC_READ_SEARCH};

class StorageTest : public DataFolderTest {
 protected:
  std::shared_ptr<Storage> files_ = Storage::Open(Storage::MEDIA_DATAFOLDER, true);
};

TEST_F(StorageTest, KeepsFilesAndFoldersUnderTheirNames) {
  EXPECT_EQ(files_->GetFiles(), Names());
  files_->Write(u"a", FromText("one"));
  files_->Write(u"sub/b.gif", FromText("two"));
  files_->Write(u"empty", {});
  EXPECT_EQ(files_->Read(u"a"), FromText("one"));
  EXPECT_EQ(files_->Read(u"sub/b.png"), FromText("two"));
  EXPECT_EQ(files_->GetSize(u"empty"), 0);
  EXPECT_EQ(files_->GetFiles(), (Names{u"a", u"empty", u"sub/b.png"}));
  EXPECT_TRUE(files_->Exists(u"sub/"));
  EXPECT_FALSE(files_->Exists(u"sub"));
  EXPECT_EQ(host::ReadFile(Folder() + "/files/a"), FromText("one"));

  files_->Delete(u"sub/");
  files_->Delete(u"missing");
  EXPECT_EQ(files_->GetFiles(), (Names{u"a", u"empty"}));
  EXPECT_EQ(files_->Read(u"sub/b.png"), std::nullopt);
  EXPECT_EQ(files_->GetSize(u"sub/b.png"), -1);
  files_->Close();
  EXPECT_EQ(files_->Read(u"a"), std::nullopt);
}

TEST_F(StorageTest, NeverLeavesItsFolder) {
  host::WriteFile(Folder() + "/secret", FromText("secret"));
  files_->Write(u"a", FromText("one"));
  const std::u16string absolute(Folder().begin(), Folder().end());
  for (const std::u16string& name :
       {std::u16string(u"../secret"), absolute + u"/secret", std::u16string(),
        std::u16string(u"./"), std::u16string(u"../files/"), std::u16string(u"a/../../secret")}) {
    EXPECT_EQ(files_->Read(name), std::nullopt);
    EXPECT_FALSE(files_->Exists(name));
    EXPECT_EQ(files_->GetSize(name), -1);
    EXPECT_THROW(files_->Write(name, FromText("x")), ArgumentException);
    EXPECT_THROW(files_->Delete(name), ArgumentException);
  }
  EXPECT_EQ(host::ReadFile(Folder() + "/secret"), FromText("secret"));
  EXPECT_EQ(files_->Read(u"a"), FromText("one"));
  files_->Write(u"c:d", FromText("colon"));
  EXPECT_EQ(host::ReadFile(Folder() + "/files/c:d"), FromText("colon"));
  EXPECT_THROW(Storage::Open(Storage::MEDIA_RECORDSTORE, true, u".."), ArgumentException);
}

TEST_F(StorageTest, HoldsFilesInMemoryInTheirOrder) {
  Storage::Write(Storage::MEDIA_HEAP, false, u"b", FromText("1"));
  Storage::Write(Storage::MEDIA_HEAP, false, u"a", FromText("2"));
  Storage::Write(Storage::MEDIA_HEAP, false, u"b", FromText("3"));
  const auto heap = Storage::Open(Storage::MEDIA_HEAP, false);
  EXPECT_EQ(heap->GetFiles(), (Names{u"b", u"a"}));
  EXPECT_EQ(heap->Read(u"b"), FromText("3"));
  Storage::Delete(Storage::MEDIA_HEAP, u"b");
  Storage::Delete(Storage::MEDIA_HEAP, u"a");
  EXPECT_FALSE(Storage::Exists(Storage::MEDIA_HEAP, u"b"));
}

TEST_F(StorageTest, OpensOnlyTheMediaThatThereAre) {
  EXPECT_EQ(Storage::Open(Storage::MEDIA_MEMORY, false), nullptr);
  EXPECT_EQ(Storage::Open(5, false), nullptr);
}

TEST(StorageBase, MovesToThePackageOnPhones) {
  const std::u16string path = u"/storage/data/org.island/files";
  EXPECT_EQ(StorageBase(Platforms::Android, path, 0), u"data/data/org.island");
  EXPECT_EQ(StorageBase(Platforms::Android, path, 10), u"data/user/10/org.island");
  EXPECT_EQ(StorageBase(Platforms::x86, path, 10), path);
  EXPECT_EQ(StorageBase(Platforms::Android, u"/home/me", 0), u"/home/me");
}

TEST(Storage, KnowsTheNamesOfOldHandsets) {
  for (const char16_t* name : {u"ABCDEFGH", u"ABCDEFGH.TXT", u"A."}) {
    EXPECT_TRUE(Storage::_filenameCheck(name));
  }
  for (const char16_t* name : {u"ABCDEFGHI", u".TXT", u"A.TEXT", u""}) {
    EXPECT_FALSE(Storage::_filenameCheck(name));
  }
}

TEST_F(StorageTest, WhatMayNotBeLookedAtIsNotMissing) {
  files_->Write(u"locked/a", FromText("one"));
  const std::string locked = Folder() + "/files/locked";
  std::filesystem::permissions(locked, std::filesystem::perms::none);
  const FewerRights user(kLikeAnyUser);
  EXPECT_THROW(files_->Exists(u"locked/a"), NotPermitException);
  EXPECT_THROW(files_->GetSize(u"locked/a"), NotPermitException);
  host::Failures::Take();  // the translation of the message may be out of reach, too
  std::filesystem::permissions(locked, std::filesystem::perms::owner_all);
}

TEST_F(StorageTest, ListsItsFilesBesideAFolderOfTheSystem) {
  files_->Write(u"a", FromText("one"));
  files_->Write(u"lost+found/b", {});
  const std::string own = Folder() + "/files", lost = own + "/lost+found";
  const FewerRights user(kLikeAnyUser);
  std::filesystem::permissions(lost, std::filesystem::perms::none);
  EXPECT_EQ(files_->GetFiles(), Names{u"a"});
  std::filesystem::permissions(own, std::filesystem::perms::none);
  EXPECT_THROW(files_->GetFiles(), NotPermitException);
  host::Failures::Take();
  for (const std::string& folder : {own, lost}) {
    std::filesystem::permissions(folder, std::filesystem::perms::owner_all);
  }
}

TEST_F(StorageTest, MakesNoNewDataFolderWhereTheDiskHasGone) {
  std::filesystem::remove_all(Folder());
  EXPECT_THROW(files_->Write(u"a", FromText("one")), IOException);
  EXPECT_FALSE(host::FolderExists(Folder()));
}

}  // namespace
}  // namespace velmo::loom
