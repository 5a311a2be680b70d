#pragma once

#include <cstdint>
#include <string>
#include <string_view>

#include "javalib/jdate.h"
#include "javalib/jtime_zone.h"

namespace velmo::loom {

/// An instant seen through a zone, field by field. Setting a field moves the instant by as much as
/// the field changes, so values beyond its range roll over: day 0 is the last of the month before,
/// month 12 the next January. A month or year that lacks the day takes its last one instead.
class JCalendar {
 public:
  static constexpr int YEAR = 1;
  static constexpr int MONTH = 2;  // from 0
  static constexpr int DATE = 5;
  static constexpr int DAY_OF_MONTH = 5;
  static constexpr int DAY_OF_YEAR = 6;
  static constexpr int DAY_OF_WEEK = 7;
  static constexpr int AM_PM = 9;
  static constexpr int HOUR = 10;  // 0 to 11
  static constexpr int HOUR_OF_DAY = 11;
  static constexpr int MINUTE = 12;
  static constexpr int SECOND = 13;
  static constexpr int MILLISECOND = 14;

  static constexpr int SUNDAY = 1;
  static constexpr int MONDAY = 2;
  static constexpr int TUESDAY = 3;
  static constexpr int WEDNESDAY = 4;
  static constexpr int THURSDAY = 5;
  static constexpr int FRIDAY = 6;
  static constexpr int SATURDAY = 7;

  static constexpr int JANUARY = 0;
  static constexpr int FEBRUARY = 1;
  static constexpr int MARCH = 2;
  static constexpr int APRIL = 3;
  static constexpr int MAY = 4;
  static constexpr int JUNE = 5;
  static constexpr int JULY = 6;
  static constexpr int AUGUST = 7;
  static constexpr int SEPTEMBER = 8;
  static constexpr int OCTOBER = 9;
  static constexpr int NOVEMBER = 10;
  static constexpr int DECEMBER = 11;

  static constexpr int AM = 0;
  static constexpr int PM = 1;

  /// Now, in the device's zone or the one given. Who makes many calendars keeps the zone: asking
  /// for the device's takes time.
  static JCalendar GetInstance();
  static JCalendar GetInstance(JTimeZone zone);

  /// Fields without a constant above are a `NotSupportedException`.
  int Get(int field) const;
  void Set(int field, int value);
  void Set(int year, int month, int date);
  void Set(int year, int month, int date, int hourOfDay, int minute);
  void Set(int year, int month, int date, int hourOfDay, int minute, int second);
  void Add(int field, int value) { Set(field, Get(field) + value); }
  /// 1970-01-01 00:00 in the calendar's zone.
  void Clear();

  JDate GetTime() const { return date_; }
  void SetTime(const JDate& date) { date_ = date; }
  int64_t GetTimeInMillis() const { return date_.GetTime(); }
  void SetTimeInMillis(int64_t millis) { date_.SetTime(millis); }
  JTimeZone GetTimeZone() const { return timezone_; }
  void SetTimeZone(JTimeZone value) { timezone_ = std::move(value); }

  bool After(const JCalendar& when) const { return GetTimeInMillis() > when.GetTimeInMillis(); }
  bool Before(const JCalendar& when) const { return GetTimeInMillis() < when.GetTimeInMillis(); }
  /// The zones don't count.
  bool operator==(const JCalendar& other) const { return date_ == other.date_; }

  /// Fills "[YYYY]", "[MM]", "[DD]", "[HH]", "[mm]", "[ss]" and their like in a pattern;
  /// jcalendar_format.cc has them all.
  std::u16string GetString(std::u16string_view format) const;

 private:
  explicit JCalendar(JTimeZone zone) : timezone_(std::move(zone)) {}

  JDate date_;
  JTimeZone timezone_;
};

}  // namespace velmo::loom
