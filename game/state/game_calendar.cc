/*
 * Converts between the game's clock, its calendar and real time. The running game's seconds give
 * the part of the day, while real dates go through one time zone kept in the system save. From
 * that zone come the daily four o'clock boundary and the wait until it.
 */
#include "game/state/game_calendar.h"

#include "framework/platform/time/clock_time.h"
#include "game/state/app_data.h"
#include "javalib/jcalendar.h"

namespace game {

int GameCalendar::GetTimeZone() {
  const int hour = AppData::GetInstance().GameInt(AppData::SAVEI_SEC) / TIME_HOUR;
  if (CheckTimeZone(hour, 5, 8)) return TIME_ZONE_EARLY_MORNING;
  if (CheckTimeZone(hour, 8, 16)) return TIME_ZONE_DAY_TIME;
  if (CheckTimeZone(hour, 16, 19)) return TIME_ZONE_EVENING;
  return TIME_ZONE_NIGHT;
}

int GameCalendar::GetSeason(int month) {
  return month >= 2 && month <= 10 ? (month - 2) / 3 : SEASON_WINTER;
}

int GameCalendar::GetSeasonTime(int month, int time) {
  const int monthsIntoSeason = month >= 3 && month <= 11 ? month % 3 : month % 12;
  return time + monthsIntoSeason * TIME_WEEK;
}

bool GameCalendar::CheckTimeZone(int time, int start, int end) {
  // `start` belongs to the span and `end` does not. From 22 to 5, both 23 and 3 lie inside; with
  // equal bounds nothing does.
  return end < start ? time < end || time >= start : time >= start && time < end;
}

int GameCalendar::DateToTime(int year, int month, int day, int time) {
  return time + DateToDays(year, month, day) * TIME_WEEK;
}

int GameCalendar::DateToDays(int year, int month, int week) {
  return ((year * 12 + month) * 4 + week) * 7;
}

int GameCalendar::FrameToMilliSecond(int frame) {
  constexpr int kFramesASecond = 20;
  return frame * 1000 / kFramesASecond;
}

JTimeZone GameCalendar::GetCalendarTimeZone() {
  std::u16string& stored = AppData::GetInstance().sysSave_.strs[AppData::SYSSAVES_TIME_ZONE];
  // `stored` refers into the system save, so the name is kept there; the fallback below leaves it
  // as it is.
  if (stored.empty()) stored = JTimeZone::GetDefault().GetID();
  // A save from another device may name a zone that this one does not know.
  const std::optional<JTimeZone> zone = JTimeZone::GetTimeZone(stored);
  return zone ? *zone : JTimeZone::GetDefault();
}

JCalendar GameCalendar::GetCalendar(int64_t millis) {
  JCalendar calendar = JCalendar::GetInstance(GetCalendarTimeZone());
  calendar.SetTime(JDate(millis));
  return calendar;
}

int GameCalendar::GetRealDate() {
  return GetCalendar(ClockTime::GetTime()).Get(JCalendar::DAY_OF_MONTH);
}

int64_t GameCalendar::GetTimeSec() {
  return ClockTime::GetTime() / 1000;
}

JCalendar GameCalendar::GetNextDay4Hour(int64_t sec) {
  constexpr int kResetHour = 4;
  JCalendar calendar = GetCalendar(sec * 1000);
  // At 4:00 sharp the next boundary is tomorrow's, at 3:59 it is today's. On the last day of a
  // month the sum runs past its end, and the calendar has to carry it into the next month.
  const int days = calendar.Get(JCalendar::HOUR_OF_DAY) >= kResetHour ? 1 : 0;
  calendar.Set(calendar.Get(JCalendar::YEAR), calendar.Get(JCalendar::MONTH),
               calendar.Get(JCalendar::DAY_OF_MONTH) + days, kResetHour, 0, 0);
  return calendar;
}

int64_t GameCalendar::GetNextDay4HourSec(int64_t sec) {
  // Counted from now and not from `sec`, so it is zero or less once that boundary has passed.
  return GetNextDay4Hour(sec).GetTime().GetTime() / 1000 - GetTimeSec();
}

}  // namespace game
