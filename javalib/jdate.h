#pragma once

#include <cstdint>

namespace velmo::loom {

/// One instant, in milliseconds since 1970-01-01 00:00 UTC. Years 1 to 9999; anything else is an
/// `OutOfRangeException`.
class JDate {
 public:
  static constexpr int64_t UNIX_TIME = 0;

  /// Now, by the device's clock.
  JDate();
  explicit JDate(int64_t date) { SetTime(date); }

  int64_t GetTime() const { return date_; }
  void SetTime(int64_t time);
  JDate Clone() const { return *this; }
  bool operator==(const JDate&) const = default;

 private:
  int64_t date_ = UNIX_TIME;
};

}  // namespace velmo::loom
