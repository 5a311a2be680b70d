/*
 * Puts a zone and an adjustable offset on top of ClockTime. The current time is ClockTime's plus
 * the offset, and the calendar functions translate between instants and dates in the one zone kept
 * here. GetTimeMillisF stands apart: it reads the monotonic clock, which neither the offset nor a
 * new server time moves.
 */
#include "framework/platform/time/time_util.h"

#include <algorithm>
#include <atomic>
#include <optional>

#include "framework/platform/time/clock_time.h"
#include "host/system/system.h"
#include "javalib/jcalendar.h"

namespace velmo::loom {
namespace {

std::optional<JTimeZone> timeZone;
std::atomic<int64_t> timeOffset = 0;

}  // namespace

const JTimeZone& TimeUtil::TimeZone() {
  // The device's zone is asked for at first use and then kept, until SetTimeZone replaces it.
  if (!timeZone) timeZone = JTimeZone::GetDefault();
  return *timeZone;
}
void TimeUtil::SetTimeZone(JTimeZone zone) {
  timeZone = std::move(zone);
}

int64_t TimeUtil::TimeOffset() {
  return timeOffset;
}
void TimeUtil::SetTimeOffset(int64_t offset) {
  timeOffset = offset;
}

int64_t TimeUtil::GetTimeMillis() {
  return ClockTime::GetTime() + timeOffset;
}

float TimeUtil::GetTimeMillisF() {
  static const int64_t start = host::System::MonotonicMillis();
  // A float holds whole milliseconds exactly up to 16777216, about 4.7 hours; beyond that the
  // steps get coarser.
  return static_cast<float>(host::System::MonotonicMillis() - start);
}

TimeElements TimeUtil::GetTimeElements(int64_t time) {
  return TimeElements(std::max(time, int64_t{0}));
}

Calendar TimeUtil::GetCalendar() {
  return GetCalendar(GetTimeMillis());
}

Calendar TimeUtil::GetCalendar(int64_t time) {
  JCalendar calendar = JCalendar::GetInstance(TimeZone());
  // An instant before 1970 is shown as the start of 1970 in UTC.
  calendar.SetTimeInMillis(std::max(time, int64_t{0}));
  return Calendar(calendar);
}

int64_t TimeUtil::GetCalendarTime(int year, int month, int day, int hour, int minute, int second,
                                  int ms) {
  JCalendar calendar = JCalendar::GetInstance(TimeZone());
  calendar.SetTimeInMillis(GetTimeMillis());
  calendar.Set(year, month - 1, day, hour, minute, second);
  calendar.Set(JCalendar::MILLISECOND, ms);
  return calendar.GetTimeInMillis();
}

}  // namespace velmo::loom
