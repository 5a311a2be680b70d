/*
 * Covers FixedFloat, a number kept in hundredths: building it, its text form, arithmetic with int
 * and float, and replacing its decimals. Most checks compare the two-digit text, which shows the
 * stored hundredths exactly.
 */
#include "framework/util/math/fixed_float.h"

#include <gtest/gtest.h>

#include "javalib/exceptions.h"

namespace velmo::loom {
namespace {

std::u16string Text(FixedFloat value) {
  return value.ToString();
}

TEST(FixedFloatTest, TheSignComesFromEitherNumber) {
  EXPECT_EQ(Text({-1, 50}), u"-1.50");
  EXPECT_EQ(Text({1, -50}), u"-1.50");
  EXPECT_EQ(Text({0, -5}), u"-0.05");
  // Hundredths wrap at 100 without a carry: 250 leaves 50, and 0.999f, rounded to 100, leaves 0.
  EXPECT_EQ(Text({1, 250}), u"1.50");
  EXPECT_EQ(Text(FixedFloat(1.25f)), u"1.25");
  EXPECT_EQ(Text(FixedFloat(0.999f)), u"0.00");
  EXPECT_EQ(Text(FixedFloat::OfTruncated(0.999f)), u"0.99");
}

TEST(FixedFloatTest, WhatItWritesReadsBack) {
  for (int64_t count : {0, 5, -5, 150, -12345, 2147483600}) {
    const FixedFloat value = FixedFloat::OfHundredths(count);
    EXPECT_EQ(FixedFloat::Parse(value.ToString()).Value(), count);
  }
  // Digits after the point count as whole hundredths, so "5" means 0.05.
  EXPECT_EQ(Text(FixedFloat::Parse(u"1.5")), u"1.05");
  EXPECT_EQ(Text(FixedFloat::Parse(u"1.2.x")), u"1.02");
  for (const char16_t* text : {u"5.", u".5", u"", u"abc"}) {
    EXPECT_THROW(FixedFloat::Parse(text), FormatException);
  }
}

TEST(FixedFloatTest, EachPairOfTypesRoundsInItsOwnWay) {
  const FixedFloat one = 1, three = 3, half(1, 50);
  EXPECT_EQ(Text(one / three), u"0.33");
  EXPECT_EQ(Text(half * half), u"2.25");
  EXPECT_EQ(Text(FixedFloat(2, 50) * 3), u"7.50");
  // The float is cut to -28 hundredths, and 100 - 28 = 72.
  EXPECT_EQ(Text(one + -0.29f), u"0.72");
  EXPECT_EQ(5 + half, 6);
  EXPECT_TRUE(one == 1.009f);
  EXPECT_FALSE(half == 1);
  EXPECT_TRUE(half < 1.6f);
  EXPECT_EQ(half.CompareTo(1), 1);
  EXPECT_EQ(half.CompareTo(1.6f), -1);
}

TEST(FixedFloatTest, ReplacingOnePartKeepsTheSizeOfTheOther) {
  FixedFloat value(2, 0);
  value.SetDecimal(150);
  // Here 150 hundredths do carry: 2 + 1.50. Below, the whole part keeps its size 1 but loses its
  // sign.
  EXPECT_EQ(Text(value), u"3.50");
  value = FixedFloat(-1, 50);
  value.SetDecimal(25);
  EXPECT_EQ(Text(value), u"1.25");
}

}  // namespace
}  // namespace velmo::loom
