#pragma once

#include <cstdint>

// This game doesn't use it: its real dates are a `JCalendar`.
namespace velmo::loom {

class JCalendar;

/// A date and time of day. It always holds a real one: setting day 32 of January gives the first of
/// February.
class Calendar {
 public:
  /// Months count from 1.
  Calendar(int year, int month, int day, int hour, int minute, int second, int milisecond);
  explicit Calendar(const JCalendar& cal);

  int Year() const { return year_; }
  int Month() const { return month_; }
  int Day() const { return day_; }
  int Hour() const { return hour_; }
  int Minute() const { return minute_; }
  int Second() const { return second_; }
  int Milisecond() const { return milisecond_; }
  /// 0 for Sunday to 6 for Saturday.
  int DeyOfWeek() const { return deyOfWeek_; }

  void SetYear(int value);
  void SetMonth(int value);
  void SetDay(int value);
  void SetHour(int value);
  void SetMinute(int value);
  void SetSecond(int value);
  void SetMilisecond(int value);
  /// Goes forward to the next such day, or stays.
  void SetDeyOfWeek(int value);

  /// The instant at which clocks in `TimeUtil`'s zone show this.
  int64_t GetTime() const;

 private:
  int16_t year_;
  int8_t month_, day_, hour_, minute_, second_;
  int16_t milisecond_;
  int8_t deyOfWeek_;
};

}  // namespace velmo::loom
