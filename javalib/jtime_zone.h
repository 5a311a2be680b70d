#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <string_view>

namespace velmo::loom {

/// A zone by its id with its standard offset from UTC. Daylight saving never applies.
class JTimeZone {
 public:
  /// The device's zone at this moment.
  static JTimeZone GetDefault();
  /// None for an empty id. An unknown one keeps its name and has the offset 0.
  static std::optional<JTimeZone> GetTimeZone(std::u16string_view ID);

  const std::u16string& GetID() const { return id_; }
  const std::u16string& ToString() const { return id_; }
  /// Milliseconds, positive to the east.
  int64_t UtcOffset() const { return utcOffset_; }
  JTimeZone Clone() const { return JTimeZone(id_); }

 private:
  explicit JTimeZone(std::u16string id);

  std::u16string id_;
  int64_t utcOffset_ = 0;
};

}  // namespace velmo::loom
