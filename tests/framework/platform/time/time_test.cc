/*
 * Checks how durations are put into words and digits, how durations and dates stay in range when a
 * part is set, and how the synchronised clock advances. Times are in milliseconds. The fixture
 * fixes the language and the time zone, on which the expected texts and hours depend. The last
 * test uses the static clock with its thread and has to end it again.
 */
#include <gtest/gtest.h>

#include "framework/platform/time/clock_time.h"
#include "framework/platform/time/clock_time_counter.h"
#include "framework/platform/time/time_util.h"
#include "framework/settings/config.h"
#include "javalib/jsystem.h"
#include "javalib/jthread.h"

namespace velmo::loom {
namespace {

constexpr int64_t kSecond = 1000, kMinute = 60 * kSecond, kHour = 60 * kMinute, kDay = 24 * kHour;

class TimeTest : public testing::Test {
 protected:
  void SetUp() override {
    Config::LANGUAGE = 0;
    TimeUtil::SetTimeZone(*JTimeZone::GetTimeZone(u"Asia/Tokyo"));
  }
};

TEST_F(TimeTest, SaysTheTwoLargestUnits) {
  // The minute and the second are dropped without rounding, unlike in GetTimeTextUnit.
  EXPECT_EQ(TimeUtil::GetTimeText(kDay + kHour + kMinute + kSecond), u"1日と1時間");
  EXPECT_EQ(TimeUtil::GetTimeText(kHour), u"1時間");
  EXPECT_EQ(TimeUtil::GetTimeText(kHour + kMinute), u"1時間と1分");
  EXPECT_EQ(TimeUtil::GetTimeText(0), u"0秒");
  // A negative time counts as zero.
  EXPECT_EQ(TimeUtil::GetTimeText(-5, true), u"00:00:00");
  EXPECT_EQ(TimeUtil::GetTimeText(kDay, true), u"1d 00:00:00");
}

TEST_F(TimeTest, WritesAsFewDigitsAsTheTimeNeeds) {
  EXPECT_EQ(TimeUtil::GetTimeDigital(65 * kSecond, false, false), u"1:05");
  EXPECT_EQ(TimeUtil::GetTimeDigital(65 * kSecond, true, false), u"0:01:05");
  // Seconds alone have no minutes in front unless a flag asks for them: the last flag forces
  // minutes, the one before it hours as well.
  EXPECT_EQ(TimeUtil::GetTimeDigital(5 * kSecond, false, false), u"05");
  EXPECT_EQ(TimeUtil::GetTimeDigital(5 * kSecond, false, true), u"0:05");
  EXPECT_EQ(TimeUtil::GetTimeDigital(2 * kDay + kSecond, false, false), u"2d 00:00:01");
}

TEST_F(TimeTest, RoundsUpToTheUnitsItShows) {
  const struct {
    int64_t time;
    bool useDay;
    int units;
    bool fig;
    const char16_t* expected;
  } cases[] = {
      {kHour + kMinute + kSecond, true, 2, false, u"1時間2分"},
      {2 * kHour - kSecond, true, 2, false, u"2時間"},
      {kDay - kSecond, true, 2, false, u"1日"},
      {kDay - kSecond, false, 2, false, u"24時間"},
      {61 * kSecond, true, 1, false, u"2分"},
      {0, true, 1, false, u"0秒"},
      {kHour + 5 * kSecond, true, 2, true, u"1時間01分"},
      {kHour, true, 4, true, u"1時間00分00秒"},
      {kDay + 5 * kSecond, true, 4, false, u"1日5秒"},
      {50 * kHour, false, 2, false, u"50時間"},
  };
  // What lies below the last unit shown is rounded up and may carry: 1:59:59 in two units becomes
  // two hours, and a day less a second becomes one day, or 24 hours when days are not used. With
  // fig the units are padded and zero ones are kept, so one hour in four units ends in 00分00秒.
  for (const auto& test : cases) {
    EXPECT_EQ(TimeUtil::GetTimeTextUnit(test.time, test.useDay, test.units, test.fig, u'0'),
              test.expected);
  }
}

TEST_F(TimeTest, PartsOfADurationCarryOver) {
  TimeElements time(kDay + kHour + kMinute + kSecond + 1);
  // One day and 30 hours carry over to two days and 6 hours; the smaller parts stay.
  time.SetHour(30);
  EXPECT_EQ(time.Days(), 2);
  EXPECT_EQ(time.Hour(), 6);
  EXPECT_EQ(time.Milisecond(), 1);
  EXPECT_EQ(time.GetTime(), 2 * kDay + 6 * kHour + kMinute + kSecond + 1);
}

TEST_F(TimeTest, ACalendarAlwaysHoldsARealDate) {
  // February 2024 has 29 days, so the 30th becomes Friday, 1 March. Setting the weekday to 1 then
  // moves forward to Monday the 4th, not back into February.
  Calendar date(2024, 2, 30, 0, 0, 0, 0);
  EXPECT_EQ(date.Month(), 3);
  EXPECT_EQ(date.Day(), 1);
  EXPECT_EQ(date.DeyOfWeek(), 5);
  date.SetDeyOfWeek(1);
  EXPECT_EQ(date.Day(), 4);
  EXPECT_EQ(TimeUtil::GetCalendar(date.GetTime()).Day(), 4);
  // Tokyo is nine hours ahead of UTC. A true -1 would still be 8:59, so a negative time is treated
  // as 0.
  EXPECT_EQ(TimeUtil::GetCalendar(-1).Hour(), 9);
}

TEST_F(TimeTest, TheSynchronisedClockOnlyCreepsForward) {
  ClockTimeCounter clock;
  clock.SetTime(5'000'000, 10);
  int64_t device = JSystem::CurrentTimeMillis() + kHour;
  // A step adds at most one second, and a backward one adds nothing. The device's time is still
  // remembered, so the 30 ms that follow are measured from the corrected time and count in full.
  clock.Step(device);  // put ahead by an hour
  EXPECT_EQ(clock.Now(), 5'001'000);
  clock.Step(device -= kHour);  // and back
  EXPECT_EQ(clock.Now(), 5'001'000);
  clock.Step(device += 30);
  EXPECT_EQ(clock.Now(), 5'001'030);
}

TEST_F(TimeTest, TheSynchronisedClockRunsUntilTheProgramEnds) {
  Config::LOOM_EDITOR = true;  // where the device keeps no clock
  ClockTime::SetTime(5'000'000, 1);
  while (ClockTime::GetTime() < 5'000'020) JThread::Sleep(1);
  // Setting the time again takes effect at once, without creeping there from 5'000'020.
  ClockTime::SetTime(9'000'000, 1);
  EXPECT_GE(ClockTime::GetTime(), 9'000'000);
  EXPECT_LT(ClockTime::GetTime(), 9'010'000);
  ClockTime::Destroy();
  EXPECT_TRUE(JThread::WaitForAll(5000));
  // With its thread ended, the clock falls back to the device's time, which has been above this
  // number since 2001.
  EXPECT_GT(ClockTime::GetTime(), 1'000'000'000'000);
}

}  // namespace
}  // namespace velmo::loom
