#pragma once

#include <span>
#include <string>
#include <string_view>

namespace game {

/// Tells the framework's tracker of the pages that the player sees. Without a property to count
/// them under, nothing is queued.
class AnalyticsTracker {
 public:
  /// The parts make one path, below the package's name when `packageName` is set.
  static void TrackPageViewId(bool packageName, std::u16string_view id,
                              std::span<const std::u16string> parts);
  /// Under the property that `OnlineSettings` names.
  static void TrackPageView(bool packageName, std::span<const std::u16string> parts);
};

}  // namespace game
