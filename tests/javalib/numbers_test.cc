/*
 * Checks how numbers are read from text, written as text, compared and limited. Reading has two
 * kinds of failure, one for text that is no number and one for a number too large for its type.
 * Hexadecimal text is read as the bits of the type, decimal text as a signed value.
 */
#include "javalib/numbers.h"

#include <gtest/gtest.h>

#include "javalib/exceptions.h"
#include "javalib/jmath.h"

namespace velmo::loom {
namespace {

TEST(NumbersTest, ReadsWholeNumbersAndNothingElse) {
  EXPECT_EQ(JInteger::ParseInt(u" 42\t"), 42);
  EXPECT_EQ(JInteger::ParseInt(u"+7"), 7);
  EXPECT_EQ(JInteger::ParseInt(u"-2147483648"), JInteger::MIN_VALUE);
  EXPECT_EQ(JLong::ParseLong(u"9223372036854775807"), JLong::MAX_VALUE);
  // Radix 2 doesn't turn the digits into binary, so this is 101 and not 5.
  EXPECT_EQ(JInteger::ParseInt(u"101", 2), 101);
  for (const char16_t* text : {u"", u" ", u"-", u"4 2", u"0x10", u"1,000", u"12.0", u"5-", u"１"}) {
    EXPECT_THROW(JInteger::ParseInt(text), FormatException);
  }
  EXPECT_THROW(JInteger::ParseInt(u"2147483648"), OverflowException);
  EXPECT_THROW(JByte::ParseByte(u"-129"), OverflowException);
  // The number is too large as well, but the wrong letter decides which error comes.
  EXPECT_THROW(JInteger::ParseInt(u"99999999999x"), FormatException);
}

TEST(NumbersTest, ReadsHexadecimalDigitsAsABitPattern) {
  EXPECT_EQ(JInteger::ParseInt(u"80000000", 16), JInteger::MIN_VALUE);
  // Leading zeros don't count: sixteen digits, yet the value fits into 32 bits.
  EXPECT_EQ(JInteger::ParseInt(u"000000007fffFFFF", 16), JInteger::MAX_VALUE);
  EXPECT_EQ(JByte::ParseByte(u"ff", 16), -1);
  EXPECT_EQ(JShort::ParseShort(u"ffff", 16), -1);
  // This needs 17 bits, one more than a short has.
  EXPECT_THROW(JShort::ParseShort(u"10000", 16), OverflowException);
  for (const char16_t* text : {u"", u" ff", u"-1", u"0x1", u"g"}) {
    EXPECT_THROW(JInteger::ParseInt(text, 16), FormatException);
  }
}

TEST(NumbersTest, ReadsFractionsTheSameInEveryLanguage) {
  // Unlike whole numbers, fractions may have commas between digits and a minus at the end.
  EXPECT_EQ(JDouble::ParseDouble(u" 1,234.5 "), 1234.5);
  EXPECT_EQ(JDouble::ParseDouble(u"5-"), -5);
  EXPECT_EQ(JFloat::ParseFloat(u"-.25"), -0.25f);
  for (const char16_t* text : {u"1e3", u"", u".", u",1", u"1.2.3", u"-5-", u"1.5,0"}) {
    EXPECT_THROW(JDouble::ParseDouble(text), FormatException);
  }
  // 10 to the 40th is beyond a float's largest value, about 3.4e38. A value too small for it, as
  // below, becomes 0 without an error.
  EXPECT_THROW(JFloat::ParseFloat(u"1" + std::u16string(40, u'0')), OverflowException);
  EXPECT_EQ(JFloat::ParseFloat(u"0." + std::u16string(60, u'0') + u"1"), 0);
}

TEST(NumbersTest, WritesBitPatternsAndSignedHexadecimal) {
  EXPECT_EQ(JInteger::ToHexString(-16), u"fffffff0");
  EXPECT_EQ(JInteger::ToBinaryString(5), u"101");
  EXPECT_EQ(JInteger::ToOctalString(0), u"0");
  EXPECT_EQ(JInteger::ToString(-16, 10), u"-10");
  // The sign is written apart from the digits. The magnitude of this value doesn't fit into a
  // signed 64-bit number, so it can't be had by plain negation.
  EXPECT_EQ(JLong::ToString(JLong::MIN_VALUE, 16), u"-8000000000000000");
  EXPECT_EQ(JFloat::ToString(0.25f), u"0.25");
  EXPECT_EQ(JDouble::ToString(100), u"100");
}

TEST(NumbersTest, BoxesEqualOnlyTheirOwnKind) {
  EXPECT_TRUE(JInteger(5).Equals(JInteger(5)));
  EXPECT_FALSE(JInteger(5).Equals(JShort(5)));
  EXPECT_FALSE(JInteger(5).Equals(Object()));
  const JDouble nan = JDouble::NaN;
  // Java's own boxes differ here: there NaN equals itself, and 0.0 doesn't equal -0.0.
  EXPECT_FALSE(nan.Equals(nan));
  EXPECT_TRUE(JDouble(0.0).Equals(JDouble(-0.0)));
  EXPECT_EQ(JInteger(-7).GetHashCode(), -7);
  // The upper and lower halves are combined by exclusive or: 3 ^ 1 = 2.
  EXPECT_EQ(JLong((int64_t{3} << 32) + 1).GetHashCode(), 2);
}

TEST(NumbersTest, LimitsDecideOddCases) {
  // When the limits are crossed, the lower one wins.
  EXPECT_EQ(JMath::Clamp(5, 10, 0), 10);
  EXPECT_EQ(JMath::Clamp(5.0f, 10.0f, 0.0f), 10);
  EXPECT_EQ(JMath::Abs(JInteger::MIN_VALUE), JInteger::MIN_VALUE);
  // A comparison with NaN is false, and the second argument is then the result. So the order
  // decides.
  EXPECT_TRUE(std::isnan(JMath::Max(1.0, JDouble::NaN)));
  EXPECT_EQ(JMath::Max(JDouble::NaN, 1.0), 1.0);
}

}  // namespace
}  // namespace velmo::loom
