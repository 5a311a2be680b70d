/*
 * Passes the canvas's requests for browser, vibration and text input on to the platform and keeps
 * the advert banner in step with the settings. UpdateAdMobView compares the wanted state with
 * admobView_ and posts at most one change at a time to the UI thread. While adverts are enabled,
 * dropping the banner is enough to have it rebuilt, as the next update finds it absent.
 */
#include <array>

#include "framework/input/canvas/canvas.h"
#include "framework/lang/language.h"
#include "framework/platform/adverts/admob_view.h"
#include "framework/platform/browser.h"
#include "framework/platform/plugin/velmo_plugin.h"
#include "framework/settings/config.h"
#include "framework/settings/run_state.h"
#include "javalib/jstring.h"
#include "javalib/ui_thread.h"

namespace velmo::loom {

bool Canvas::OpenBrowser(std::u16string_view url) {
  return Browser::Open(url);
}

std::u16string Canvas::GetWebAddress(std::u16string_view url) {
  return Browser::GetWebAddress(url);
}

int Canvas::LastOpenBrowserFrame() {
  return Browser::LastOpenFrame();
}

bool Canvas::JumpReview() {
  return OpenBrowser(Config::REVIEW_ADDRESS + u"?gid=" + JString::ValueOf(Config::PID) +
                     (Language::Japanese() ? u"&lh=ja" : u"&lh=en") + u"&action=write-review");
}

void Canvas::Vibrator(bool flag) {
  // False does not stop a vibration. The literal names its type because a plain int would fit the
  // bool and int64_t overloads equally well.
  if (flag) Vibrator(int64_t{100});
}

void Canvas::Vibrator(int64_t ms) {
  Vibrator(std::array<int64_t, 2>{0, ms});
}

void Canvas::Vibrator(std::span<const int64_t> pattern) {
  VelmoPlugin::Vibrator(pattern);
}

std::u16string Canvas::ImeOnBlock(std::u16string_view text, int displayMode, int inputMode) {
  return VelmoPlugin::ImeOnBlock(text, displayMode, inputMode);
}

bool Canvas::UpdateAdMobView() {
  if (updateAdMobViewRun_ || !RunState::GetReadyAd() || Config::LOOM_EDITOR) return false;
  if (Config::ADMOB_ENABLE && admobView_) {
    // The banner was made for a screen of another height.
    const std::u16string height = VelmoPlugin::GetParam(u"ADMOB_SCREEN_HEIGHT");
    if (!height.empty() && height != JString::ValueOf(VelmoPlugin::GetHeight())) RemoveAdMobView();
  }
  // Nothing to do if a banner is wanted and there, or neither. One removed just above is absent
  // here, so its successor is posted in the same call.
  if (Config::ADMOB_ENABLE == (admobView_ != nullptr)) return false;
  updateAdMobViewRun_ = true;
  UiThread::Post([this] {
    updateAdMobViewRun_ = false;
    if (admobView_) {
      RemoveAdMobView();
    } else {
      const auto banner = AdMobPlugin::CreateAdMobView(
          Config::AD_SIZE, AdMobPlugin::ChooseUnitId(Config::AD_UNIT_ID), Config::AD_LOCATION);
      // Without a banner admobView_ stays empty and a later update tries again.
      if (banner) admobView_ = std::make_unique<AdMobView>(banner);
    }
  });
  return true;
}

void Canvas::RemoveAdMobView() {
  if (admobView_) admobView_->Dispose();
  admobView_.reset();
}

void AdMobView::SetAdmobPosition(int position) {
  const std::string text = std::to_string(position);
  VelmoPlugin::PutPreference(u"ADMOB_POSITION", std::vector<uint8_t>(text.begin(), text.end()));
  UiThread::Run([] { Canvas::GetInstance().RemoveAdMobView(); });
}

}  // namespace velmo::loom
