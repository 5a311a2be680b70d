#include "framework/platform/adverts/admob_view.h"

#include <mutex>

#include "framework/platform/application_screen.h"
#include "framework/settings/config.h"
#include "framework/settings/display_metrics.h"
#include "javalib/ui_thread.h"

namespace velmo::loom {
namespace {

constexpr int kUnread = -1;

/// The one banner, whichever view speaks for it.
struct SharedBanner {
  std::mutex lock;
  AdMobPlugin::Banner banner;
  int height = kUnread;  // at full resolution
};

SharedBanner& Shared() {
  static auto* shared = new SharedBanner;  // layouts ask for it until the very end
  return *shared;
}

AdMobPlugin::Banner TheBanner() {
  const std::lock_guard guard(Shared().lock);
  return Shared().banner;
}

void SetBanner(AdMobPlugin::Banner banner) {
  const std::lock_guard guard(Shared().lock);
  std::swap(Shared().banner, banner);
}

/// A smart banner is as high as it finds fit; the others have one height for the whole run.
/// Where there is none, no room is kept.
int FullHeight() {
  constexpr float kHeight = 50;  // in density-independent units
  const AdMobPlugin::Banner banner = TheBanner();
  if (!banner) return 0;
  if (Config::AD_SIZE == AdSize::SMART_BANNER) {
    return UiThread::Run([banner] { return banner->GetAdHeight(); });
  }
  const std::lock_guard guard(Shared().lock);
  if (Shared().height == kUnread) {
    Shared().height = static_cast<int>(DisplayMetrics::Density() * kHeight);
  }
  return Shared().height;
}

}  // namespace

AdMobView::AdMobView(AdMobPlugin::Banner banner) {
  SetBanner(std::move(banner));
}

void AdMobView::Start() {
  AdMobPlugin::Start(TheBanner());
}
bool AdMobView::IsStart() {
  return AdMobPlugin::IsStart(TheBanner());
}
bool AdMobView::IsLoad() {
  return AdMobPlugin::IsLoad(TheBanner());
}

void AdMobView::Dispose() {
  AdMobPlugin::RemoveAdMobView(TheBanner());
  SetBanner(nullptr);
}

int AdMobView::GetAdHeight() {
  const ApplicationScreen* app = ApplicationScreen::GetScreen();
  const float ratio = app ? app->GetResolutionScaleRatio() : 100;
  return static_cast<int>(ratio * static_cast<float>(FullHeight()) / 100 + 0.01f);
}

}  // namespace velmo::loom
