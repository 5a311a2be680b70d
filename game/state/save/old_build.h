#pragma once

#include <functional>
#include <map>
#include <optional>
#include <string>

#include "framework/io/property/property.h"
#include "game/util/framework.h"

// This game doesn't use it, since no device has such records.
namespace game {

/// What the old build left on a device, in today's records. That build stored its structures as
/// they lay in memory: at fixed places, with the least significant byte first.
struct OldBuild {
  /// The old record of that name; none when there is no such one.
  using Records = std::function<std::optional<Bytes>(const std::u16string& name)>;

  /// Stores nothing. `present` is the system save to go on from where the old build left none.
  /// Raises when a record can't be read.
  static OldBuild Convert(const Records& records, const Property& present);

  Property systemSave;
  /// By the number of their record.
  std::map<int, Property> games;
};

}  // namespace game
