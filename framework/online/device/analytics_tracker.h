#pragma once

#include <span>
#include <string>
#include <string_view>

namespace velmo::loom::inline analytics {

/// Counts page views. They wait in a queue that survives restarts and are sent one by one in the
/// background. Nothing is counted while no collection endpoint is configured.
class AnalyticsTracker {
 public:
  /// Where hits go, "https://HOST/collect"; empty to count nothing. Set before `Setup`.
  static std::u16string COLLECT_ADDRESS;
  /// The site that hits name as their document.
  static std::u16string DOCUMENT_LOCATION;
  /// The property that first starts are counted under.
  static std::u16string INSTALL_ID;

  /// Takes up the stored queue, or counts the first start of the program.
  static void Setup();
  /// Queues a view of the "/"-joined parts, below the package's name when `packageName` is set.
  static void TrackPageView(bool packageName, std::u16string_view id,
                            std::span<const std::u16string> parts);
  /// Sends what waits, on a thread of its own.
  static void DispatchPageView();
  static void Save();
};

}  // namespace velmo::loom::inline analytics
