/*
 * Converts between a count of milliseconds and its parts; Set adds the parts up, whatever their
 * size, and splits the sum afresh.
 */
#include "framework/platform/time/time_elements.h"

namespace velmo::loom {
namespace {

constexpr int64_t kSecond = 1000;
constexpr int64_t kMinute = 60 * kSecond;
constexpr int64_t kHour = 60 * kMinute;
constexpr int64_t kDay = 24 * kHour;

}  // namespace

// Each part is the total in its unit, less what the larger units hold: 90061001 gives 1 day, 1
// hour, 1 minute, 1 second and 1 millisecond.
TimeElements::TimeElements(int64_t milis)
    : days_(static_cast<int16_t>(milis / kDay)),
      hour_(static_cast<int8_t>(milis / kHour % 24)),
      minute_(static_cast<int8_t>(milis / kMinute % 60)),
      second_(static_cast<int8_t>(milis / kSecond % 60)),
      milisecond_(static_cast<int16_t>(milis % kSecond)) {}

int64_t TimeElements::GetTime() const {
  // The constants are 64 bits wide, so many days don't overflow an int.
  return days_ * kDay + hour_ * kHour + minute_ * kMinute + second_ * kSecond + milisecond_;
}

void TimeElements::Set(int64_t days, int64_t hour, int64_t minute, int64_t second,
                       int64_t milisecond) {
  *this =
      TimeElements(days * kDay + hour * kHour + minute * kMinute + second * kSecond + milisecond);
}

}  // namespace velmo::loom
