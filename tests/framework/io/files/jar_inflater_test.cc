#include "framework/io/files/jar_inflater.h"

#include <gtest/gtest.h>

#include "framework/util/exceptions.h"
#include "framework/util/text/string_util.h"
#include "host/files/files.h"
#include "javalib/byte_array_input_stream.h"
#include "tests/framework/io/archive.h"
#include "tests/framework/io/bytes.h"
#include "tests/framework/io/data_folder.h"

namespace velmo::loom {
namespace {

using Names = std::vector<std::u16string>;

using JarInflaterTest = DataFolderTest;

TEST_F(JarInflaterTest, ReadsTheLayoutToTheByte) {
  JarInflater jar(
      FromHex("00000063 00000009 00000002"      // no meaning, data size, count
              "00000001 61  00000004 422E4346"  // "a" and "B.CF"
              "00000004 00000000"               // offsets
              "00000007 00000001"               // sizes
              "00 00"                           // flags
              "00000001 00000001 FF"));         // data that overlaps
  EXPECT_EQ(jar.GetFiles(), (Names{u"a", u"b.cf"}));
  EXPECT_EQ(jar.GetData(u"A"), Bytes{0xFF});
  EXPECT_EQ(jar.GetData(u"b.cf"), Bytes{0x00});
  EXPECT_EQ(jar.GetSize(u"a"), 7);
  EXPECT_EQ(jar.GetData(u"c"), std::nullopt);
  EXPECT_EQ(jar.GetSize(u"c"), -1);
  jar.Close();
  EXPECT_FALSE(jar.Exist(u"a"));
}

TEST_F(JarInflaterTest, FindsNamesInAnyLetterCaseAndVariant) {
  const Bytes archive = MakeArchive({{u"Img/Title.PNG", FromText("plain")},
                                     {u"img/Japanese.lproj/menu.png", FromText("japanese")},
                                     {u"img/English.lproj/menu.png", FromText("english")},
                                     {u"img/drawable-hdpi/icon.png", FromText("dense")},
                                     {u"img/icon.png", FromText("plain")}});
  ByteArrayInputStream stream(archive);
  const JarInflater jar(stream);
  EXPECT_EQ(jar.GetData(u"img/title.gif"), FromText("plain"));
  EXPECT_NE(jar.GetData(u"img/menu.png"), std::nullopt);
  EXPECT_EQ(jar.GetData(u"img/ICON.png"), FromText("dense"));
}

TEST_F(JarInflaterTest, RefusesWhatIsDamagedWhenItIsNeeded) {
  EXPECT_THROW(JarInflater(Bytes{}), EOFException);
  EXPECT_THROW(JarInflater(FromHex("00000000 00000000 FFFFFFFF")), IllegalFileException);
  EXPECT_THROW(JarInflater(FromHex("00000000 00000000 7FFFFFFF 00000001 61")), EOFException);
  EXPECT_THROW(JarInflater(FromHex("00000000 00000009 00000000 0000")), EOFException);

  for (const char* offset : {"00000002", "FFFFFFFF", "7FFFFFFF"}) {
    const JarInflater jar(FromHex("00000000 00000005 00000001 00000001 61 " + std::string(offset) +
                                  "00000001 00 00000001 AA"));
    EXPECT_THROW(jar.GetData(u"a"), IllegalFileException) << offset;
  }
  const JarInflater longer(
      FromHex("00000000 00000005 00000001 00000001 61 00000000 00000001 00"
              "00000002 AA"));
  EXPECT_THROW(longer.GetData(u"a"), IllegalFileException);
}

TEST_F(JarInflaterTest, RefusesCompressedFiles) {
  const JarInflater jar(
      MakeArchive({{u"empty", FromText("x"), 1, 0}, {u"packed", FromText("x"), 1, 10}}));
  EXPECT_EQ(jar.GetData(u"empty"), FromText("x"));
  EXPECT_THROW(jar.GetInputStream(u"packed"), NotSupportedException);
}

TEST_F(JarInflaterTest, PrefersTheLooseFilesOfAFolder) {
  Package("xls/a.txt", FromText("loose"));
  Package("xls.dat", MakeArchive({{u"a.txt", FromText("packed")}, {u"b.txt", FromText("packed")}}));
  const JarInflater jar(u"xls");
  EXPECT_EQ(jar.GetDirectory(), u"xls/");
  EXPECT_EQ(jar.GetFiles(), Names());
  EXPECT_EQ(jar.GetData(u"a.INF"), FromText("loose"));
  EXPECT_EQ(jar.GetSize(u"a.inf"), 5);
  EXPECT_EQ(jar.GetData(u"b.ini"), FromText("packed"));
  EXPECT_EQ(jar.GetData(u"c.txt"), std::nullopt);
}

struct Module : ProgramModule {
  Names ResourceNames() const override { return {u"island.other", u"island.lib.dat.bytes"}; }
  std::unique_ptr<InputStream> OpenResource(std::u16string_view name) const override {
    return std::make_unique<ByteArrayInputStream>(MakeArchive({{u"name", ToBytes(name)}}));
  }
  static Bytes ToBytes(std::u16string_view text) { return {text.begin(), text.end()}; }
};

TEST_F(JarInflaterTest, OpensArchivesInsideTheProgram) {
  EXPECT_EQ(JarInflater(Module(), u"lib.dat").GetData(u"name"), FromText("island.lib.dat.bytes"));
  Package("pack.dat", MakeArchive({{u"a", FromText("packaged")}}));
  EXPECT_EQ(JarInflater(Module(), u"pack.dat").GetData(u"a"), FromText("packaged"));
  try {
    JarInflater(Module(), u"none.dat");
    FAIL();
  } catch (const Exception& e) {
    EXPECT_EQ(e.Message(), u"No resource assmbly. \"none.dat\"");
  }
}

TEST_F(JarInflaterTest, ReadsTextsLineByLine) {
  JarInflater jar(MakeArchive({{u"a.txt", FromText("\xEF\xBB\xBF"
                                                   "a\r\n\nb")}}));
  EXPECT_EQ(StringUtil::LoadStringArray(jar, u"a.txt"), (Names{u"a\r", u"", u"b"}));
  EXPECT_EQ(StringUtil::LoadStringArray(jar, u"a.txt", true), (Names{u"a\r", u"b"}));
  EXPECT_EQ(StringUtil::LoadStringArray(jar, u"b.txt"), std::nullopt);
}

}  // namespace
}  // namespace velmo::loom
