#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace velmo::loom {

/// What the Java-style classes ask of the device. Its answers come from the UI thread, as all of
/// the device's do.
class JavaPlugin {
 public:
  struct Locale {
    std::u16string language;
    std::u16string country;
  };
  static Locale GetDefaultLocale();
  static std::u16string GetDefaultTimeZone();
  /// The zone's standard offset in milliseconds; 0 for an unknown zone.
  static int32_t GetUtcOffset(std::u16string_view timezone);
  static int64_t FreeMemory();
  static int64_t TotalMemory();
};

}  // namespace velmo::loom
