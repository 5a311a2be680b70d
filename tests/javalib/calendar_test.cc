/*
 * Checks a calendar that holds a moment and a time zone, and reads or changes it by fields. Most
 * tests build a calendar from local date and time, change it by a field or by milliseconds, and
 * compare its text. The zone decides how milliseconds since 1970 turn into fields.
 */
#include <gtest/gtest.h>

#include "javalib/exceptions.h"
#include "javalib/jcalendar.h"

namespace velmo::loom {
namespace {

JCalendar At(const char16_t* zone, int year, int month, int day, int hour = 0, int minute = 0,
             int second = 0) {
  JCalendar calendar = JCalendar::GetInstance(*JTimeZone::GetTimeZone(zone));
  // Set names no milliseconds, so they are cleared first. Otherwise two calendars of the same date
  // could differ.
  calendar.Clear();
  // Months count from 0 in the calendar, while the tests write them from 1.
  calendar.Set(year, month - 1, day, hour, minute, second);
  return calendar;
}
JCalendar InTokyo(int year, int month, int day, int hour = 0, int minute = 0, int second = 0) {
  return At(u"Asia/Tokyo", year, month, day, hour, minute, second);
}
std::u16string Shown(const JCalendar& calendar) {
  return calendar.GetString(u"[YYYY]-[MM]-[DD] [HH]:[mm]");
}

TEST(CalendarTest, ReadsTheEpochInItsZone) {
  JCalendar calendar = InTokyo(2000, 1, 1);
  calendar.SetTimeInMillis(0);
  EXPECT_EQ(Shown(calendar), u"1970-01-01 09:00");
  EXPECT_EQ(calendar.Get(JCalendar::DAY_OF_WEEK), JCalendar::THURSDAY);
  // One millisecond before the epoch is the last one of the second before, so the field reads 999
  // and not -1.
  calendar.SetTimeInMillis(-1);
  EXPECT_EQ(calendar.Get(JCalendar::MILLISECOND), 999);
  EXPECT_EQ(calendar.GetString(u"[date]"), u"-1");
}

TEST(CalendarTest, NeverSavesDaylight) {
  const int64_t summer = At(u"America/New_York", 2024, 7, 1).GetTimeInMillis();
  const int64_t winter = At(u"America/New_York", 2024, 1, 1).GetTimeInMillis();
  // With daylight saving, midnight in July would come an hour earlier in UTC, and the difference
  // would be no whole number of days.
  EXPECT_EQ((summer - winter) % 86'400'000, 0);
  EXPECT_EQ(winter % 86'400'000, 5 * 3'600'000);
}

TEST(CalendarTest, RollsOverAndStaysInShortMonths) {
  // Setting a month or year shortens the day where needed: 31 January becomes 28 or 29 February.
  // Values outside a field roll over, so month 12 is next January and date 0 the last day of the
  // month before. HOUR keeps its half of the day: 16:20 set to 3 gives 15:20. Weeks begin on
  // Sunday, so Wednesday the 17th goes back to the 14th.
  const struct {
    JCalendar start;
    int field, value;
    const char16_t* expected;
  } cases[] = {
      {InTokyo(2023, 1, 31), JCalendar::MONTH, JCalendar::FEBRUARY, u"2023-02-28 00:00"},
      {InTokyo(2024, 1, 31), JCalendar::MONTH, JCalendar::FEBRUARY, u"2024-02-29 00:00"},
      {InTokyo(2024, 2, 29), JCalendar::YEAR, 2025, u"2025-02-28 00:00"},
      {InTokyo(2024, 5, 5), JCalendar::MONTH, 12, u"2025-01-05 00:00"},
      {InTokyo(2024, 5, 5), JCalendar::MONTH, -1, u"2023-12-05 00:00"},
      {InTokyo(2024, 1, 15), JCalendar::DATE, 32, u"2024-02-01 00:00"},
      {InTokyo(2024, 1, 15), JCalendar::DATE, 0, u"2023-12-31 00:00"},
      {InTokyo(2024, 1, 15), JCalendar::HOUR_OF_DAY, 24, u"2024-01-16 00:00"},
      {InTokyo(2024, 1, 15, 16, 20), JCalendar::HOUR, 3, u"2024-01-15 15:20"},
      {InTokyo(2024, 1, 15, 4, 20), JCalendar::HOUR, 3, u"2024-01-15 03:20"},
      {InTokyo(2024, 1, 15, 15), JCalendar::AM_PM, JCalendar::AM, u"2024-01-15 03:00"},
      {InTokyo(2024, 1, 17), JCalendar::DAY_OF_WEEK, JCalendar::SUNDAY, u"2024-01-14 00:00"},
      {InTokyo(2024, 1, 17), JCalendar::DAY_OF_YEAR, 366, u"2024-12-31 00:00"},
  };
  // A copy, because the cases are const and Set changes the calendar.
  for (auto test : cases) {
    test.start.Set(test.field, test.value);
    EXPECT_EQ(Shown(test.start), test.expected);
  }
}

TEST(CalendarTest, RefusesWhatItCantSayAndStaysAsItWas) {
  JCalendar calendar = InTokyo(2024, 1, 15);
  const JCalendar before = calendar;
  EXPECT_THROW(calendar.Get(3), NotSupportedException);
  EXPECT_THROW(calendar.Set(8, 0), NotSupportedException);
  EXPECT_THROW(calendar.Set(JCalendar::YEAR, 10000), OutOfRangeException);
  EXPECT_THROW(calendar.Set(JCalendar::DATE, 2'000'000'000), OutOfRangeException);
  // A refused value must leave no field half changed.
  EXPECT_TRUE(calendar == before);
}

TEST(CalendarTest, FillsPatterns) {
  const JCalendar morning = InTokyo(2024, 3, 5, 7, 8, 9);
  EXPECT_EQ(morning.GetString(u"[YYYY]/[MM]/[DD] [HH]:[mm]:[ss]"), u"2024/03/05 07:08:09");
  // The short year is 24, still filled up to four digits.
  EXPECT_EQ(morning.GetString(u"[M]/[D]([wj]) [w] [YY] [ms] [tz]"),
            u"3/5(火) Tue. 0024 000 Asia/Tokyo");
  // Hours of a half day run from 0 to 11, so noon is 00 PM.
  EXPECT_EQ(InTokyo(2024, 3, 5, 12, 5).GetString(u"[hh]:[m] [ap]"), u"00:5 PM");
  // Unknown names and brackets without a partner stay as they are.
  EXPECT_EQ(morning.GetString(u"[[H][x] [h"), u"[7[x] [h");
}

TEST(CalendarTest, AnUnknownZoneKeepsItsName) {
  // An empty name gives no zone at all, while an unknown one gives a zone at UTC.
  EXPECT_FALSE(JTimeZone::GetTimeZone(u""));
  const auto zone = JTimeZone::GetTimeZone(u"Nowhere/Else");
  EXPECT_EQ(zone->GetID(), u"Nowhere/Else");
  EXPECT_EQ(zone->UtcOffset(), 0);
}

}  // namespace
}  // namespace velmo::loom
