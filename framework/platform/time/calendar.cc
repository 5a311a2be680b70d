/*
 * Turns the parts of a date into a real one by way of JCalendar and keeps the result in small
 * fields. MakeCalendar fills a JCalendar, and the constructor that takes one reads all the parts
 * back, the weekday included. A setter builds a whole new Calendar from the old parts and one new
 * value, so a change can carry over into other parts and the weekday stays right.
 */
#include "framework/platform/time/calendar.h"

#include "framework/platform/time/time_util.h"
#include "javalib/jcalendar.h"

namespace velmo::loom {
namespace {

JCalendar MakeCalendar(int year, int month, int day, int hour, int minute, int second,
                       int milisecond) {
  JCalendar calendar = JCalendar::GetInstance();
  // JCalendar counts months from 0, hence the -1 here and the +1 when reading back. This call
  // takes no milliseconds; without the next one they would stay as GetInstance left them.
  calendar.Set(year, month - 1, day, hour, minute, second);
  calendar.Set(JCalendar::MILLISECOND, milisecond);
  return calendar;
}

}  // namespace

Calendar::Calendar(int year, int month, int day, int hour, int minute, int second, int milisecond)
    : Calendar(MakeCalendar(year, month, day, hour, minute, second, milisecond)) {}

Calendar::Calendar(const JCalendar& cal)
    : year_(static_cast<int16_t>(cal.Get(JCalendar::YEAR))),
      month_(static_cast<int8_t>(cal.Get(JCalendar::MONTH) + 1)),
      day_(static_cast<int8_t>(cal.Get(JCalendar::DATE))),
      hour_(static_cast<int8_t>(cal.Get(JCalendar::HOUR_OF_DAY))),
      minute_(static_cast<int8_t>(cal.Get(JCalendar::MINUTE))),
      second_(static_cast<int8_t>(cal.Get(JCalendar::SECOND))),
      milisecond_(static_cast<int16_t>(cal.Get(JCalendar::MILLISECOND))),
      deyOfWeek_(static_cast<int8_t>(cal.Get(JCalendar::DAY_OF_WEEK) - JCalendar::SUNDAY)) {}

void Calendar::SetYear(int value) {
  *this = Calendar(value, month_, day_, hour_, minute_, second_, milisecond_);
}
// The day is kept and may carry over: January 31 set to month 2 becomes March 3, or March 2 in a
// leap year. When several parts change, the order of the setters matters.
void Calendar::SetMonth(int value) {
  *this = Calendar(year_, value, day_, hour_, minute_, second_, milisecond_);
}
void Calendar::SetDay(int value) {
  *this = Calendar(year_, month_, value, hour_, minute_, second_, milisecond_);
}
void Calendar::SetHour(int value) {
  *this = Calendar(year_, month_, day_, value, minute_, second_, milisecond_);
}
void Calendar::SetMinute(int value) {
  *this = Calendar(year_, month_, day_, hour_, value, second_, milisecond_);
}
void Calendar::SetSecond(int value) {
  *this = Calendar(year_, month_, day_, hour_, minute_, value, milisecond_);
}
void Calendar::SetMilisecond(int value) {
  *this = Calendar(year_, month_, day_, hour_, minute_, second_, value);
}
void Calendar::SetDeyOfWeek(int value) {
  // The 7 keeps the difference from going negative for values from 0 to 6. From Friday (5) to
  // Monday (1) it is (1 + 7 - 5) % 7 = 3 days ahead, and SetDay carries past the month's end.
  SetDay(day_ + (value + 7 - deyOfWeek_) % 7);
}

int64_t Calendar::GetTime() const {
  return TimeUtil::GetCalendarTime(year_, month_, day_, hour_, minute_, second_, milisecond_);
}

}  // namespace velmo::loom
