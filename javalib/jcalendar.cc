/*
 * Computes calendar fields from a time in milliseconds and changes that time field by field.
 * Reading adds the zone's offset and splits the resulting wall time. Setting reads the field's
 * present value, moves the wall time by the difference and takes the offset off again. No field is
 * stored, so each change works on the result of the one before.
 */
#include "javalib/jcalendar.h"

#include <chrono>

#include "javalib/exceptions.h"
#include "javalib/numbers.h"

namespace velmo::loom {
namespace {

using std::chrono::days;
using std::chrono::hours;
using std::chrono::milliseconds;
using std::chrono::minutes;
using std::chrono::seconds;
using std::chrono::sys_days;
using std::chrono::year_month_day;

/// What the clocks of the zone show, as if they stood in UTC.
using WallTime = std::chrono::sys_time<milliseconds>;

[[noreturn]] void ThrowUnknown(int field) {
  throw NotSupportedException(u"Calendars have no field " + JInteger::ToString(field) + u".");
}

int ReadField(WallTime wall, int field) {
  // Rounding down rather than towards zero keeps the time of day positive before 1970: -1 ms is
  // 23:59:59.999 of the previous day.
  const auto day = std::chrono::floor<days>(wall);
  const year_month_day date(day);
  const std::chrono::hh_mm_ss time(wall - day);
  const auto hour = static_cast<int>(time.hours().count());
  switch (field) {
    case JCalendar::YEAR:
      return static_cast<int>(date.year());
    case JCalendar::MONTH:
      // Months count from 0 here, so January is 0 and December 11.
      return static_cast<int>(static_cast<unsigned>(date.month())) - 1;
    case JCalendar::DATE:
      return static_cast<int>(static_cast<unsigned>(date.day()));
    case JCalendar::DAY_OF_YEAR:
      return static_cast<int>((day - sys_days(date.year() / 1 / 1)).count()) + 1;
    case JCalendar::DAY_OF_WEEK:
      // The library counts from Sunday as 0, which lands on `SUNDAY`.
      return static_cast<int>(std::chrono::weekday(day).c_encoding()) + JCalendar::SUNDAY;
    case JCalendar::AM_PM:
      return hour >= 12 ? JCalendar::PM : JCalendar::AM;
    case JCalendar::HOUR:
      // Noon and midnight are both hour 0 of their half day.
      return hour % 12;
    case JCalendar::HOUR_OF_DAY:
      return hour;
    case JCalendar::MINUTE:
      return static_cast<int>(time.minutes().count());
    case JCalendar::SECOND:
      return static_cast<int>(time.seconds().count());
    case JCalendar::MILLISECOND:
      return static_cast<int>(time.subseconds().count());
    default:
      ThrowUnknown(field);
  }
}

/// The same day and time some months away, or that month's last day when it is shorter.
WallTime AddMonths(WallTime wall, int64_t count) {
  const auto day = std::chrono::floor<days>(wall);
  const year_month_day date(day);
  // Months are counted through from year 0: January 2023 is 2023 * 12 = 24276, and one more gives
  // 24277, which splits into year 2023 and month 2 below.
  const int64_t month =
      static_cast<int>(date.year()) * int64_t{12} + static_cast<unsigned>(date.month()) - 1 + count;
  // 12 is January of year 1 and 120000 would be January of year 10000. The test also keeps the
  // division and the remainder below free of negative numbers.
  if (month < 12 || month >= 120'000) {
    throw OutOfRangeException(u"The date lies outside the years 1 to 9999.");
  }
  const auto first = std::chrono::year(static_cast<int>(month / 12)) /
                     std::chrono::month(static_cast<unsigned>(month % 12 + 1));
  const auto last = (first / std::chrono::last).day();
  // 31 January moved by one month in 2023 becomes 28 February, at the same time of day.
  return sys_days(first / std::min(date.day(), last)) + (wall - day);
}

/// How far one step of a field moves the time; months and years have no fixed length.
milliseconds UnitOf(int field) {
  switch (field) {
    case JCalendar::AM_PM:
      return hours(12);
    case JCalendar::HOUR:
    case JCalendar::HOUR_OF_DAY:
      return hours(1);
    case JCalendar::MINUTE:
      return minutes(1);
    case JCalendar::SECOND:
      return seconds(1);
    case JCalendar::MILLISECOND:
      return milliseconds(1);
    default:
      // Left for the day fields. `Set` has read the field by then, which has already thrown for an
      // unknown one.
      return days(1);
  }
}

}  // namespace

JCalendar JCalendar::GetInstance() {
  return JCalendar(JTimeZone::GetDefault());
}
JCalendar JCalendar::GetInstance(JTimeZone zone) {
  return JCalendar(std::move(zone));
}

int JCalendar::Get(int field) const {
  return ReadField(WallTime(milliseconds(GetTimeInMillis() + timezone_.UtcOffset())), field);
}

void JCalendar::Set(int field, int value) {
  const WallTime wall(milliseconds(GetTimeInMillis() + timezone_.UtcOffset()));
  // Only the difference counts, so a value beyond the field's range carries over: minute 75 set at
  // 10:20 moves by 55 minutes to 11:15, and date 0 is the last day of the month before.
  const int64_t change = int64_t{value} - ReadField(wall, field);
  // A year moves as twelve months, so 29 February 2024 set to 2023 becomes 28 February.
  const WallTime moved = field == YEAR    ? AddMonths(wall, change * 12)
                         : field == MONTH ? AddMonths(wall, change)
                                          : wall + change * UnitOf(field);
  SetTimeInMillis(moved.time_since_epoch().count() - timezone_.UtcOffset());
}

// The date comes last because changing the month may shorten the day. From 31 March, month 3 gives
// 30 April, and date 15 then 15 April. The time of day stays as it was.
void JCalendar::Set(int year, int month, int date) {
  Set(YEAR, year);
  Set(MONTH, month);
  Set(DATE, date);
}
void JCalendar::Set(int year, int month, int date, int hourOfDay, int minute) {
  Set(year, month, date);
  Set(HOUR_OF_DAY, hourOfDay);
  Set(MINUTE, minute);
}
void JCalendar::Set(int year, int month, int date, int hourOfDay, int minute, int second) {
  Set(year, month, date, hourOfDay, minute);
  Set(SECOND, second);
}

void JCalendar::Clear() {
  // The wall clock then shows midnight of 1 January 1970: with an offset of 3600000 the time is
  // -3600000, and `Get` adds the two up to 0.
  SetTimeInMillis(-timezone_.UtcOffset());
}

}  // namespace velmo::loom
