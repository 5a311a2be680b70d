#pragma once

#include <cstdint>
#include <string>

#include "framework/platform/time/calendar.h"
#include "framework/platform/time/time_elements.h"
#include "javalib/jtime_zone.h"

// This game doesn't use it: `ClockTime` tells it the time.
namespace velmo::loom {

/// The framework's time of day, and texts for durations. Times are milliseconds, negative durations
/// count as 0. UI thread only.
class TimeUtil {
 public:
  /// The zone of all calendar values here: the device's unless another was set.
  static const JTimeZone& TimeZone();
  static void SetTimeZone(JTimeZone zone);
  /// Moves the time of day; developers skip time with it.
  static int64_t TimeOffset();
  static void SetTimeOffset(int64_t offset);

  static int64_t GetTimeMillis();
  /// For measuring: the time since the first call.
  static float GetTimeMillisF();

  /// The two largest units in words ("1日と1時間"), or with `digital` "2d 01:02:03".
  static std::u16string GetTimeText(int64_t time, bool digital = false);
  /// "1:02:03", "5:07" or "09": as short as the time allows, but with hours or minutes when asked.
  static std::u16string GetTimeDigital(int64_t time, bool hour, bool minute);
  /// At most `unitMax` units in words, rounded up: "1時間2分". With `fig` the units in between are
  /// written even when they are 0, filled with `fill` to two digits.
  static std::u16string GetTimeTextUnit(int64_t time, bool useDay, int unitMax, bool fig,
                                        char16_t fill);
  static TimeElements GetTimeElements(int64_t time);

  static Calendar GetCalendar();
  static Calendar GetCalendar(int64_t time);
  /// Months count from 1.
  static int64_t GetCalendarTime(int year, int month, int day, int hour, int minute, int second,
                                 int ms);
};

}  // namespace velmo::loom
