/*
 * Changes the screen's resolution and answers questions about size, orientation and battery.
 * `SetResolutionScaleRatio` asks for a size and notes it in `change_`; `UpdateResolution` takes
 * the ratio over once the screen reports that size, so until then the old ratio stays in force.
 * `IsResolutionSettling` then holds back drawing for some more passes. Answers about the device
 * come from `VelmoPlugin`, and some are kept after the first time.
 */
#include "framework/platform/application_screen.h"

#include <algorithm>
#include <cmath>

#include "framework/platform/plugin/velmo_plugin.h"
#include "framework/settings/config.h"
#include "framework/settings/display_metrics.h"
#include "host/window/screen.h"
#include "javalib/ui_thread.h"

namespace velmo::loom {
namespace {

constexpr int kPassesToSettle = 10;
constexpr int kFramesOfStart = 20;

/// The pixels that a length has at full resolution.
int AtFullResolution(int pixels, float ratio) {
  // 540 pixels at a ratio of 50 are 54000 / 50 = 1080. The 0.01 keeps a quotient that falls just
  // short of a whole number from losing a pixel.
  return static_cast<int>(static_cast<float>(pixels * 100) / ratio + 0.01f);
}

}  // namespace

float ApplicationScreen::GetScaleRatio(bool forceAuto) const {
  // Read once, since another thread may set it between the test and the use.
  const float fixed = fixedScaleRatio_;
  if (forceAuto || std::isnan(fixed)) return VelmoPlugin::GetScaleRatio(240, 240);
  return fixed * resolutionScaleRatio_ / 100;
}

void ApplicationScreen::SetResolutionScaleRatio(float scaleRatio) {
  // Not a number bounds nothing.
  if (resolutionScaleMax_ < scaleRatio) scaleRatio = resolutionScaleMax_;
  UiThread::Run([this, scaleRatio] {
    // Compares with the pending ratio if there is one, so asking again for the same ratio doesn't
    // restart the change.
    if (scaleRatio == (change_ ? change_->ratio : resolutionScaleRatio_.load())) return;
    const auto scale = [&](int pixels) {
      const float full = static_cast<float>(pixels * 100) / resolutionScaleRatio_;
      return static_cast<int>(scaleRatio * full / 100 + 0.01f);
    };
    change_ = {scaleRatio, scale(host::Screen::Width()), scale(host::Screen::Height())};
    host::Screen::SetResolution(change_->width, change_->height);
    // Completes the change at once if the screen already has the new size; otherwise `change_`
    // stays for a later call.
    UpdateResolution();
  });
}

void ApplicationScreen::UpdateResolution() {
  VelmoPlugin::UpdateAppSize();
  if (!change_ || host::Screen::Width() != change_->width ||
      host::Screen::Height() != change_->height) {
    return;
  }
  resolutionScaleRatio_ = change_->ratio;
  change_.reset();
  TakeScreenSize();
  passesToSkip_ = kPassesToSettle;
}

void ApplicationScreen::TakeScreenSize() {
  DisplayMetrics::Update();
  VelmoPlugin::ResetResolution();
}

bool ApplicationScreen::IsResolutionSettling() {
  if (passesToSkip_ > 0) {
    --passesToSkip_;
    return true;
  }
  return change_.has_value();
}

void ApplicationScreen::WatchScreenHeight(int totalFrames) {
  const int height = host::Screen::Height();
  if (lastScreenHeight_ == 0) lastScreenHeight_ = height;
  // The first call only takes the height down. A change from frame 20 on is ignored.
  if (height == lastScreenHeight_ || totalFrames >= kFramesOfStart) return;
  touchOffset_ = true;
  lastScreenHeight_ = height;
}

float ApplicationScreen::GetHalfResolutionScaleRatio() const {
  const int side = std::min(GetWidth2(), GetHeight2());
  // In whole steps of the 240 pixels that the logical screen has.
  const int steps = (side * 100 / 480 + 99) / 100;
  // A side of 1080 gives 3 steps, so 720 pixels and about 66.7 percent; 1440 also gives 3 and
  // exactly 50. A side of 200 would come to 120 and is held at 100.
  return std::min(100.0f, static_cast<float>(steps * 240 * 100) / static_cast<float>(side));
}

int ApplicationScreen::GetWidth() const {
  return VelmoPlugin::GetAppWidth();
}
int ApplicationScreen::GetHeight() const {
  return VelmoPlugin::GetAppHeight();
}
int ApplicationScreen::GetWidth2() const {
  return AtFullResolution(GetWidth(), resolutionScaleRatio_);
}
int ApplicationScreen::GetHeight2() const {
  return AtFullResolution(GetHeight(), resolutionScaleRatio_);
}

int ApplicationScreen::GetOrientation() const {
  if (Config::APPLI_TYPE == Config::APPLITYPE_STEAM) return 1;
  switch (host::Screen::CurrentOrientation()) {
    case host::Screen::Orientation::kPortraitUpsideDown:
      return 2;
    case host::Screen::Orientation::kLandscapeLeft:
      return 3;
    case host::Screen::Orientation::kLandscapeRight:
      return 1;
    default:
      return 0;
  }
}

bool ApplicationScreen::IsSide() const {
  return Config::LOOM_EDITOR || GetOrientation() % 2 == 1;
}

bool ApplicationScreen::IsTablet() {
  if (tablet_ == -1) tablet_ = VelmoPlugin::IsTablet();
  return tablet_ == 1;
}

int ApplicationScreen::GetSystemBarHeight() {
  if (systemBarHeight_ == -1) systemBarHeight_ = VelmoPlugin::GetSystemBarHeight();
  return systemBarHeight_;
}

std::u16string ApplicationScreen::GetPackageName() const {
  return VelmoPlugin::GetPackageName();
}

bool ApplicationScreen::HasBattery() const {
  // The first number is 0 without a battery and 2 while it charges.
  return VelmoPlugin::GetBatteryInfo()[0] != 0;
}

int ApplicationScreen::GetBattery() const {
  return VelmoPlugin::GetBatteryInfo()[1];
}

bool ApplicationScreen::IsBatteryCharging() const {
  constexpr int kCharging = 2;
  return VelmoPlugin::GetBatteryInfo()[0] == kCharging;
}

}  // namespace velmo::loom
