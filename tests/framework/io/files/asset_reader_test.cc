/*
 * Checks how files of the package are found by name and which of them are unscrambled on reading.
 * The reader and the encrypter keep their settings between tests, so the fixture sets both at the
 * start and again at the end.
 */
#include "framework/io/files/asset_reader.h"

#include <gtest/gtest.h>

#include "framework/io/codecs/encrypter.h"
#include "host/files/files.h"
#include "tests/framework/io/bytes.h"
#include "tests/framework/io/data_folder.h"
#include "tests/support/failures.h"

namespace velmo::loom {
namespace {

class AssetReaderTest : public DataFolderTest {
 protected:
  AssetReaderTest() {
    // Each test has its own package, so a list remembered from an earlier one would name the wrong
    // files.
    AssetReader::ForgetFileList();
    Encrypter::SetEncryptionKey(Bytes{1});
    AssetReader::SetSecurity({}, true);
  }
  ~AssetReaderTest() override {
    Encrypter::SetEncryptionKey(Bytes{0});
    AssetReader::SetSecurity({}, false);
  }
};

TEST_F(AssetReaderTest, TriesDenserVariantsFirstAndThePlainFileLast) {
  const std::vector<std::u16string> files = AssetReader::GetAccessFilesList(u"img/a.gif");
  // Stops the test if the list is too short for the indexes used below.
  ASSERT_GE(files.size(), 10u);
  EXPECT_TRUE(files[0].starts_with(u"img/drawable-"));
  EXPECT_TRUE(files[0].ends_with(u".lproj/a.png"));
  // Even the last entry but one is a variant; only the final one is the plain path, and .gif has
  // become .png throughout.
  EXPECT_TRUE(files[files.size() - 2].ends_with(u".lproj/a.png"));
  EXPECT_EQ(files.back(), u"img/a.png");
}

TEST_F(AssetReaderTest, UnscramblesArchivesAtTheTopOfThePackage) {
  for (const char* name : {"xls.dat", "lang.bytes", "img/xls.dat", "list.txt"}) {
    // All four hold the same byte, and 0x10 ^ 1 = 0x11 shows which were unscrambled: the .dat and
    // .bytes files at the top, but not the one in img or the text file.
    Package(name, {0x10});
  }
  EXPECT_EQ(AssetReader::GetData(u"xls.dat"), Bytes{0x11});
  EXPECT_EQ(AssetReader::GetData(u"lang.bytes"), Bytes{0x11});
  EXPECT_EQ(AssetReader::GetData(u"img/xls.dat"), Bytes{0x10});
  EXPECT_EQ(AssetReader::GetData(u"list.txt"), Bytes{0x10});
  EXPECT_EQ(AssetReader::GetData(u"none.txt"), std::nullopt);
  EXPECT_EQ(AssetReader::GetInputStream(u"none.txt"), nullptr);
}

TEST_F(AssetReaderTest, FindsFilesKeptWithoutTheirExtension) {
  Package("a", FromText("a"));
  // The file is stored as "a"; the blanks around the requested name are dropped as well.
  EXPECT_EQ(AssetReader::GetData(u" a.txt "), FromText("a"));
  EXPECT_TRUE(AssetReader::Exist(u"a.txt"));
  Package("lib/pack/b.png", FromText("b"));
  EXPECT_EQ(AssetReader::GetCustomResource(u"lib\\pack", u"b.png"), FromText("b"));
}

TEST_F(AssetReaderTest, NeverLeavesThePackage) {
  // Creates the folder that the path climbs out of: two levels up from package/Data is where the
  // secret lies, so the path does lead to a real file.
  host::CreateFolder(Folder() + "/package/Data");
  host::WriteFile(Folder() + "/secret", FromText("secret"));
  EXPECT_EQ(AssetReader::GetData(u"../../secret"), std::nullopt);
  EXPECT_FALSE(AssetReader::Exist(u"../../secret"));
}

TEST_F(AssetReaderTest, AFileThatCannotBeReadCountsAsMissingButIsReported) {
  // Also creates the Data folder in which the link is placed.
  Package("other.txt", {1});
  const std::string loop = Folder() + "/package/Data/list.txt";
  // A link to itself has an entry in the folder but cannot be opened.
  std::filesystem::create_symlink(loop, loop);
  EXPECT_EQ(AssetReader::GetData(u"list.txt"), std::nullopt);
  // The empty result looks the same as for a missing file, so the report is checked as well.
  ExpectFailure("list.txt");
}

}  // namespace
}  // namespace velmo::loom
