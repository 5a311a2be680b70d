/*
 * Joins the parts of a page's name into one path and hands it to the framework's tracker, unless
 * the property is empty.
 */
#include "game/state/analytics_tracker.h"

#include <array>

#include "framework/online/device/analytics_tracker.h"
#include "game/util/online_settings.h"

namespace game {

void AnalyticsTracker::TrackPageViewId(bool packageName, std::u16string_view id,
                                       std::span<const std::u16string> parts) {
  if (id.empty()) return;
  std::u16string path;
  // The first part is known by its address, not its text, so equal parts still get their slash:
  // "a", "a" gives "a/a".
  for (const std::u16string& part : parts) path += (&part == parts.data() ? u"" : u"/") + part;
  velmo::loom::AnalyticsTracker::TrackPageView(packageName, id, std::array{path});
}

void AnalyticsTracker::TrackPageView(bool packageName, std::span<const std::u16string> parts) {
  TrackPageViewId(packageName, OnlineSettings::Get().analyticsProperty, parts);
}

}  // namespace game
