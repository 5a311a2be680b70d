/*
 * Feeds lines and entries of resource lists to their parsers and compares the fields that come
 * out. Lines pass one by one through ParseLine and then together through AssignIndexes, since the
 * free indexes are known only when all lines have been read.
 */
#include "framework/resources/resource_list.h"

#include <gtest/gtest.h>

#include "javalib/exceptions.h"

namespace velmo::loom::resource_list {
namespace {

std::vector<int> Indexes(std::initializer_list<std::u16string_view> lines) {
  std::vector<Line> parsed;
  for (const std::u16string_view line : lines) parsed.push_back(ParseLine(line));
  // Has to come before the loop, because AssignIndexes fills in the index of the lines that gave
  // none.
  std::vector<int> indexes{AssignIndexes(parsed)};
  for (const Line& line : parsed) indexes.push_back(line.index);
  return indexes;  // the number of slots first
}

TEST(ResourceListTest, LinesWithoutAnIndexGetTheSmallestFreeOnes) {
  EXPECT_EQ(Indexes({u"3\ta.png", u"b.png", u"", u"0\tc.png"}), (std::vector{4, 3, 1, 2, 0}));
  EXPECT_EQ(Indexes({u"5\ta.png"}), (std::vector{6, 5}));
  // An index of -1 counts as none and gets 0. Two lines may share index 1, and three lines still
  // make three slots.
  EXPECT_EQ(Indexes({u"-1\ta.png", u"1\tb.png", u"1\tc.png"}), (std::vector{3, 0, 1, 1}));
  for (const char16_t* const line : {u"x\ta.png", u"-2\ta.png", u"2000000000\ta.png"}) {
    EXPECT_THROW(ParseLine(line), Exception);
  }
}

TEST(ResourceListTest, ImageOptions) {
  const auto parse = [](std::u16string_view entry) { return ParseImage(entry, false); };
  EXPECT_TRUE(parse(u"x.png, BIN ,res").bin);
  EXPECT_EQ(parse(u"x.png,q-3").renderQueue, -3);
  EXPECT_EQ(parse(u"x.png,q+7,q+8").renderQueue, 8);
  EXPECT_EQ(parse(u"x.png,@").atlasId, 0);
  EXPECT_EQ(parse(u"x.png,@12,4444,bi").atlasId, 12);
  EXPECT_EQ(parse(u"x.png,4444,bi").format, Image::Format::ARGB4444);
  EXPECT_EQ(parse(u"x.png,4444,bi").filter, Image::Filter::Bilinear);
  EXPECT_EQ(parse(u"x.png,Red.pal").paletteFile, u"Red.pal");
  EXPECT_EQ(parse(u"x.png,320x240").standardHeight, 240);
  // A size after an e counts only when the second argument is true.
  EXPECT_EQ(parse(u"x.png,e320x240").standardWidth, 0);
  EXPECT_EQ(ParseImage(u"x.png,e320x240", true).standardWidth, 320);
  EXPECT_TRUE(parse(u"x.png,foo").hasUnknownOption);
  EXPECT_THROW(parse(u"x.png,fox"), FormatException);
  EXPECT_THROW(parse(u"x.png,9x"), FormatException);
}

TEST(ResourceListTest, OtherEntries) {
  EXPECT_TRUE(IsShared(u"..\\common/icon.png,bin"));
  EXPECT_EQ(GetFileName(u"..\\common/icon.png,bin"), u"icon.png,bin");
  const SebEntry seb = ParseSeb(u"a.seb,up,c12");
  EXPECT_EQ(seb.file, u"a.seb");
  EXPECT_TRUE(seb.reverseU);
  EXPECT_FALSE(seb.reverseV);
  EXPECT_EQ(ParseSound(u"BGM.mld"), u"bgm.ogg");
  EXPECT_EQ(ParseSound(u"se.wav"), u"");
}

}  // namespace
}  // namespace velmo::loom::resource_list
