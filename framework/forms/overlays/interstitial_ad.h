#pragma once

#include <optional>
#include <string>
#include <string_view>

#include "framework/platform/adverts/admob_plugin.h"

namespace velmo::loom {

class Graphics;

/// An advert that fills the screen: loaded, announced by a count-down, shown, and gone. `Load` and
/// `Show` wait, so they belong on worker threads; what they wait for is drawn by `DrawLoading`.
class InterstitialAd {
 public:
  enum class State { None = -1, Load = 0, Loaded = 1, Show = 2, Close = 3, Error = 10 };
  static constexpr int COUNTDOWN_MILISECOND = 3000;

  /// Turns the count-down on again for all.
  InterstitialAd();
  virtual ~InterstitialAd() = default;

  void SetAdUnitId(std::u16string_view value);
  /// Whether an advert is ready to be shown.
  bool Load();
  int GetState() const;
  bool IsLoaded() const;
  void Show();
  virtual void Dispose();

  static void DisableShowLoading();
  static void SetEnabledCountDown(bool enabled);
  /// The notice over the finished screen while an advert is loading or about to come.
  static void DrawLoading(Graphics& g);

 private:
  void WaitWhileLoading() const;

  std::optional<std::u16string> adUnitId_;
  AdMobPlugin::Interstitial object_;
};

}  // namespace velmo::loom
