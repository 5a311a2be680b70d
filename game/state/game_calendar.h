#pragma once

#include <cstdint>

#include "game/util/framework.h"

namespace velmo::loom {
class JCalendar;
class JTimeZone;
}  // namespace velmo::loom

namespace game {

/// The part of `AppData` that tells the time: that of the game's own clock, and the real date by
/// which daily bonuses go.
class GameCalendar {
 public:
  // In seconds of the game's clock, whose days go by the name of weeks. The game counts neither
  // `TIME_MONTH` nor `TIME_YEAR`: a month of its calendar is one such day, as `GameDate` has it.
  static constexpr int TIME_MINUTE = 60, TIME_HOUR = 3600, TIME_WEEK = 86400, TIME_MONTH = 345600,
                       TIME_YEAR = 4147200;
  // Nor does it end with `ENDING_YEAR`, but after `Player::GAME_END_YEAR`.
  static constexpr int DAY_SECOND = 320, FRAME_TIME = 13, ONE_DAY_WEEK = 4, ENDING_YEAR = 15;

  enum : int { TIME_ZONE_EARLY_MORNING, TIME_ZONE_DAY_TIME, TIME_ZONE_EVENING, TIME_ZONE_NIGHT };
  enum : int { TIMEZONE_MORNING, TIMEZONE_EVENING, TIMEZONE_NIGHT };
  enum : int { SEASON_SPRING, SEASON_SUMMER, SEASON_AUTUMN, SEASON_WINTER, SEASON_END };
  enum : int {
    TIMING_NONE,
    TIMING_FRAME,
    TIMING_DAY,
    TIMING_WEEK,
    TIMING_MONTH,
    TIMING_3MONTH,
    TIMING_END
  };

  /// The part of the running game's day: a `TIME_ZONE_`.
  static int GetTimeZone();
  static int GetSeason(int month);
  static int GetSeasonTime(int month, int time);
  static int GetSeasonHour(int month, int time) { return GetSeasonTime(month, time) / TIME_HOUR; }
  /// Whether `time` lies in the span, which may run across midnight.
  static bool CheckTimeZone(int time, int start, int end);
  static int DateToTime(int year, int month, int day, int time);
  static int DateToDays(int year, int month, int week);
  static int FrameToMilliSecond(int frame);

  /// The device's zone at the first call, for good: travelling earns no second daily bonus.
  static JTimeZone GetCalendarTimeZone();
  static JCalendar GetCalendar(int64_t millis);
  /// Today's day of the month.
  static int GetRealDate();
  /// Seconds since 1970.
  static int64_t GetTimeSec();
  /// The first four o'clock in the morning after `sec`, when a new day of bonuses begins.
  static JCalendar GetNextDay4Hour(int64_t sec);
  /// Seconds from now until then.
  static int64_t GetNextDay4HourSec(int64_t sec);
};

}  // namespace game
