#pragma once

#include <memory>
#include <string_view>

#include "host/device/device.h"

namespace velmo::loom {

/// The calls to the device's ad network. Without adverts there are no objects, and every question
/// about one has a neutral answer.
class AdMobPlugin {
 public:
  using Banner = std::shared_ptr<host::BannerView>;
  using Interstitial = std::shared_ptr<host::InterstitialView>;

  static Banner CreateAdMobView(int adSize, std::u16string_view adUnitId, int location);
  static void RemoveAdMobView(const Banner& banner);
  static void Start(const Banner& banner);
  static bool IsStart(const Banner& banner);
  static bool IsLoad(const Banner& banner);

  static Interstitial LoadInterstitialAd(std::u16string_view adUnitId);
  /// -1 without an object.
  static int GetInterstitialAdState(const Interstitial& ad);
  static void ShowInterstitialAd(const Interstitial& ad);

  /// A setting may hold one id per language, as in "@ja ID @en ID"; the one for the player.
  static std::u16string ChooseUnitId(std::u16string_view setting);
};

}  // namespace velmo::loom
