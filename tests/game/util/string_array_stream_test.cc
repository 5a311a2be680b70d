/*
 * Checks the reader for lines of separated fields. Each call takes the next field, or for a
 * counted array the count and as many fields as it names, so the calls must follow the order of
 * the line. Fields are split at tabs unless another separator is given.
 */
#include "game/util/string_array_stream.h"

#include <gtest/gtest.h>

#include "game/util/framework.h"
#include "javalib/exceptions.h"

namespace game {
namespace {

using Texts = std::vector<std::u16string>;

TEST(StringArrayStream, TrimsNumbersButNotTexts) {
  StringArrayStream line(u" 42\u3000\t a \t\t200\t1,000.25\t7\r\t");
  EXPECT_EQ(line.GetInt(), 42);
  EXPECT_EQ(line.GetString(), u" a ");
  EXPECT_EQ(line.GetString(), u"");
  EXPECT_EQ(line.GetByte(), -56);
  EXPECT_EQ(line.GetFloat(), 1000.25f);
  EXPECT_EQ(line.GetLong(), 7);
  EXPECT_EQ(line.GetString(), u"");
  EXPECT_FALSE(line.IsRead());
}

TEST(StringArrayStream, ReadsCountedArraysAndTellsNoneFromEmpty) {
  // Read in turn: 2 with 1 and 2; 0 for an empty array; -1 for none; two rows, 5 and then 6, 7;
  // and one row of two bytes, where -1 becomes 255.
  StringArrayStream line(u"2,1,2,0,-1,2,1,5,2,6,7,1,2,200,-1", u",");
  EXPECT_EQ(line.GetIntArray(), (std::vector{1, 2}));
  EXPECT_EQ(line.GetIntArray(), std::vector<int>());
  EXPECT_EQ(line.GetShortArray(), std::nullopt);
  EXPECT_EQ(line.GetDoubleArray(), (std::vector<std::vector<int>>{{5}, {6, 7}}));
  EXPECT_EQ(line.GetByteDoubleArray()->at(0), (std::vector<uint8_t>{200, 255}));
}

TEST(StringArrayStream, CutsUpSingleFields) {
  // The whole array sits in one field with its count in front, so the surplus x is ignored.
  StringArrayStream line(u"2|ab| cd |x\t-1\t1,,2, ");
  EXPECT_EQ(line.GetStringArray(), (Texts{u"ab", u"cd"}));
  EXPECT_EQ(line.GetStringArray(), std::nullopt);
  EXPECT_EQ(line.GetSplit(u","), (Texts{u"1", u"2"}));
}

TEST(StringArrayStream, RaisesOnWhatIsMissingOrMalformed) {
  EXPECT_THROW(StringArrayStream(u"").GetString(), OutOfRangeException);
  EXPECT_THROW(StringArrayStream(u"2000000000\t1").GetIntArray(), OutOfRangeException);
  EXPECT_THROW(StringArrayStream(u"3|a").GetStringArray(), OutOfRangeException);
  // A count of -1 means none for a whole array, but a row inside a table may not have it.
  EXPECT_THROW(StringArrayStream(u"1\t-1").GetDoubleArray(), FormatException);
  EXPECT_THROW(StringArrayStream(u"1.5").GetInt(), FormatException);
  EXPECT_THROW(StringArrayStream(u"40000").GetShort(), OverflowException);
}

}  // namespace

}  // namespace game
