/*
 * Builds a zone from its id and the offset that the plugin gives for it, and refuses impossible
 * ones. GetTimeZone turns such a failure into an empty result.
 */
#include "javalib/jtime_zone.h"

#include <cstdlib>

#include "javalib/exceptions.h"
#include "javalib/java_plugin.h"

namespace velmo::loom {

JTimeZone::JTimeZone(std::u16string id)
    : id_(std::move(id)), utcOffset_(JavaPlugin::GetUtcOffset(id_)) {
  constexpr int64_t kMinute = 60'000, kMost = 840 * kMinute;
  if (id_.empty()) throw ArgumentException(u"A time zone needs an id.");
  // Whole minutes up to 14 hours either way pass: 19'800'000, or 5:30, does, 30'000 doesn't.
  if (utcOffset_ % kMinute != 0 || std::abs(utcOffset_) > kMost) {
    throw ArgumentException(u"The offset of the time zone \"" + id_ + u"\" is impossible.");
  }
}

JTimeZone JTimeZone::GetDefault() {
  return JTimeZone(JavaPlugin::GetDefaultTimeZone());
}

std::optional<JTimeZone> JTimeZone::GetTimeZone(std::u16string_view ID) {
  try {
    return JTimeZone(std::u16string(ID));
  } catch (const std::exception&) {
    return std::nullopt;
  }
}

}  // namespace velmo::loom
