/*
 * Checks the records behind texts: a format whose comma-separated fields change font, place and
 * anchor, a text with its size, colour and style, and a table that finds texts by number. The
 * table is filled either from an archive file or by registering texts under the current tag. It is
 * static, so its contents and tag carry over from one step to the next, and the numbers expected
 * here count on no text having been registered before.
 */
#include "framework/graphics/text/text_contents.h"
#include "framework/graphics/text/text_format.h"
#include "framework/graphics/text/text_table.h"
#include "framework/io/files/jar_inflater.h"
#include "javalib/byte_array_input_stream.h"
#include "javalib/byte_array_output_stream.h"
#include "javalib/exceptions.h"
#include "tests/framework/graphics/text/text_test.h"
#include "tests/framework/io/archive.h"

namespace velmo::loom {
namespace {

using testing::Optional;

TEST(TextFormatTest, ChangesWhatItsFieldsName) {
  // An empty field leaves the value it is asked with, and a sign makes the field a change: 50 + 1
  // = 51.
  const TextFormat moved(u"10,,+1");
  EXPECT_EQ(moved.GetFont(), 10);
  EXPECT_EQ(moved.GetX(50), 50);
  EXPECT_EQ(moved.GetY(50), 51);
  EXPECT_EQ(moved.GetAnchor(34), 34);

  // Spaces around fields don't count. An empty font reads as -1, 10 * 1.5 gives 15 and 10 / 2
  // gives 5.
  const TextFormat scaled(u" , *1.5 , /2 , 17 ");
  EXPECT_EQ(scaled.GetFont(), -1);
  EXPECT_EQ(scaled.GetX(10), 15);
  EXPECT_EQ(scaled.GetY(10), 5);
  EXPECT_EQ(scaled.GetAnchor(34), 17);

  EXPECT_EQ(TextFormat(u",7,-1.25").GetX(50), 7) << "without an operator it is the place";
  // The second decimal is dropped: 50 - 1.2 = 48.8.
  EXPECT_FLOAT_EQ(TextFormat(u",7,-1.25").GetY(50), 48.8f) << "tenths count";
  // Of 33 = 32 + 1 the 4 replaces the 1, while the 32 stays: 36. The 17 above replaced both parts
  // of 34.
  EXPECT_EQ(TextFormat(u",,,4").GetAnchor(33), 36) << "the other direction stays";
  EXPECT_THROW(TextFormat(u"ten"), FormatException);
}

TEST(TextContentsTest, ItsStyleBringsTheSecondColour) {
  TextContents contents(u"text");
  EXPECT_TRUE(contents.IsSizeDefault() && contents.IsColorDefault() && contents.IsStyleDefault());
  contents.SetFontSize(10);
  EXPECT_FALSE(contents.IsSizeDefault());
  EXPECT_TRUE(contents.IsColorDefault());
  contents.SetStyle(TextContents::Styles::Shadow);
  // The later style takes the place of the earlier one instead of adding to it.
  contents.SetStyle(TextContents::Styles::Bold);
  EXPECT_FALSE(contents.IsShadow());
  EXPECT_EQ(contents.Color2, Graphics::BLACK);
}

using TextContentsPictureTest = TextTest;

TEST_F(TextContentsPictureTest, ShrinkToTheirWidthAndStayOnTheirLine) {
  TextContents contents(u"aa", Graphics::WHITE, 24);
  contents.WidthMax = 12;
  contents.Draw(*screen_, 0, 0, Graphics::ANCHOR_LEFT | Graphics::ANCHOR_TOP);
  // Two letters of size 24 are 24 wide, so they shrink to size 12, and (24 - 12) / 2 = 6 keeps
  // them in the middle of their old line.
  EXPECT_THAT(Letters(), testing::ElementsAre("0,6 5*11", "6,6 5*11"));
  contents.WidthMax = 1;
  contents.Draw(*screen_, 0, 0, Graphics::ANCHOR_LEFT | Graphics::ANCHOR_TOP);  // ends all the same
}

TEST(TextTableTest, ReadsTheLinesThatAreOnes) {
  // A good line is a number, a tag and a text, with \n written out for a line break. The empty
  // line, the one without a number, the numbers outside the range and the line without a text are
  // skipped, and reading goes on after them.
  const std::string file = "3\ta\tx\\ny\n\nno number\ta\tb\n-1\ta\tb\n1000000\ta\tb\n0\tb\tz\n7\tb";
  JarInflater jar(MakeArchive({{u"strtbl.txt", Bytes(file.begin(), file.end())}}));
  TextTable::Load(jar);
  EXPECT_THAT(TextTable::Get(3), Optional(std::u16string(u"x\ny")));
  EXPECT_THAT(TextTable::Get(0), Optional(std::u16string(u"z")));
  for (const int id : {-1, 1, 7, 999999, 1000000}) EXPECT_FALSE(TextTable::Get(id)) << id;
}

TEST(TextTableTest, RegisteredTextsKeepTheirNumbers) {
  TextTable::SetTag(u"first");
  const int kept = TextTable::Regist(u"a");
  EXPECT_EQ(kept, 1000000);
  EXPECT_EQ(TextTable::Regist(u"a"), kept);
  TextTable::SetTag(u"second");
  // The same text under another tag is a separate entry with its own number.
  EXPECT_EQ(TextTable::Regist(u"a"), 1000001);
  TextTable::SetTag(u"first");
  // Clearing drops the texts of the current tag alone, so the one of the second tag is still
  // found.
  TextTable::Clear();
  EXPECT_FALSE(TextTable::Get(kept));
  EXPECT_THAT(TextTable::Get(1000001), Optional(std::u16string(u"a")));

  ByteArrayOutputStream saved;
  TextTable::Serialize(saved);
  EXPECT_EQ(TextTable::Regist(u"b"), kept) << "free numbers are used again";
  // Reading replaces the whole table: the text registered since the saving is gone again.
  ByteArrayInputStream stream(saved.ToByteArray());
  TextTable::Deserialize(stream);
  EXPECT_FALSE(TextTable::Get(kept));
  EXPECT_THAT(TextTable::Get(1000001), Optional(std::u16string(u"a")));

  ByteArrayInputStream damaged(Bytes{0, 0, 0, 1, 0x7F, 0xFF, 0xFF, 0xFF});
  EXPECT_THROW(TextTable::Deserialize(damaged), InvalidDataException);
  // The entry comes from the good stream before; a table emptied before the reading would have
  // lost it.
  EXPECT_TRUE(TextTable::Get(1000001)) << "the table stays as it was";
}

}  // namespace
}  // namespace velmo::loom
