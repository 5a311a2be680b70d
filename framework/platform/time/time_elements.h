#pragma once

#include <cstdint>

// This game doesn't use it.
namespace velmo::loom {

/// A duration in days, hours, minutes, seconds and milliseconds. Setting a part beyond its range
/// carries over: 90 minutes add an hour and leave 30. Up to 32767 days.
class TimeElements {
 public:
  TimeElements() = default;
  explicit TimeElements(int64_t milis);

  int64_t GetTime() const;

  int Days() const { return days_; }
  int Hour() const { return hour_; }
  int Minute() const { return minute_; }
  int Second() const { return second_; }
  int Milisecond() const { return milisecond_; }

  void SetDays(int64_t value) { Set(value, hour_, minute_, second_, milisecond_); }
  void SetHour(int64_t value) { Set(days_, value, minute_, second_, milisecond_); }
  void SetMinute(int64_t value) { Set(days_, hour_, value, second_, milisecond_); }
  void SetSecond(int64_t value) { Set(days_, hour_, minute_, value, milisecond_); }
  void SetMilisecond(int64_t value) { Set(days_, hour_, minute_, second_, value); }

 private:
  void Set(int64_t days, int64_t hour, int64_t minute, int64_t second, int64_t milisecond);

  int16_t days_ = 0;
  int8_t hour_ = 0;
  int8_t minute_ = 0;
  int8_t second_ = 0;
  int16_t milisecond_ = 0;
};

}  // namespace velmo::loom
