#pragma once

#include "framework/platform/adverts/admob_plugin.h"

namespace velmo::loom {

/// Banner sizes as the device numbers them.
struct AdSize {
  static constexpr int BANNER = 0;
  static constexpr int FULL_BANNER = 1;
  static constexpr int LEADERBOARD = 2;
  static constexpr int MEDIUM_RECTANGLE = 3;
  static constexpr int SMART_BANNER = 4;
  static constexpr int WIDE_SKYSCRAPER = 5;
  static constexpr int SAFEAREA_BANNER = 6;
};

/// The banner at the edge of the screen. There is one at a time: all views stand for it.
class AdMobView {
 public:
  explicit AdMobView(AdMobPlugin::Banner banner);
  virtual ~AdMobView() = default;

  void Start();
  bool IsStart();
  bool IsLoad();
  virtual void Dispose();

  /// The height that layouts leave free for the banner, in screen pixels.
  static int GetAdHeight();
  static void SetAdmobPosition(int position);
};

}  // namespace velmo::loom
