/*
 * Takes the current time or a given one and checks it before storing, so a refused time leaves the
 * old instant in place.
 */
#include "javalib/jdate.h"

#include "javalib/exceptions.h"
#include "javalib/jsystem.h"

namespace velmo::loom {

JDate::JDate() : JDate(JSystem::CurrentTimeMillis()) {}

void JDate::SetTime(int64_t time) {
  constexpr int64_t kFirst = -62'135'596'800'000;  // 0001-01-01 00:00
  constexpr int64_t kLast = 253'402'300'799'999;   // 9999-12-31 23:59:59.999
  // Both limits are themselves allowed.
  if (time < kFirst || time > kLast) {
    throw OutOfRangeException(u"The date lies outside the years 1 to 9999.");
  }
  date_ = time;
}

}  // namespace velmo::loom
