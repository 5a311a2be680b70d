#pragma once

#include <cstdint>
#include <optional>
#include <string_view>
#include <vector>

namespace velmo::loom::iOSsupport {

class DeviceUtil {};

/// The saves of a former edition for another platform: there are none here.
class RecordUtil {
 public:
  static std::optional<std::vector<uint8_t>> GetOldSave(std::u16string_view /*path*/) {
    return std::nullopt;
  }
};

}  // namespace velmo::loom::iOSsupport
