#include <algorithm>
#include <limits>

#include "framework/platform/adverts/admob_view.h"
#include "framework/platform/application_screen.h"
#include "framework/platform/boxes/fep_panel.h"
#include "framework/platform/device_call.h"
#include "framework/platform/plugin/velmo_plugin.h"
#include "framework/settings/run_state.h"
#include "framework/util/geometry/size.h"
#include "host/system/system.h"
#include "host/window/screen.h"

namespace velmo::loom {
namespace {

/// What "full screen" means to a device. The window's own is the player's business.
std::atomic<bool> statusBarHidden = false;

using host::Device;
using host::Screen;

constexpr int kUnread = std::numeric_limits<int>::max();

/// A number that is asked for once; the device may be asked twice when two threads come first.
class CachedNumber {
 public:
  template <typename Read>
  int Get(Read read) {
    if (value_ == kUnread) value_ = read();
    return value_;
  }
  void Forget() { value_ = kUnread; }

 private:
  std::atomic<int> value_ = kUnread;
};

class CachedText {
 public:
  template <typename Read>
  std::u16string Get(Read read) {
    {
      const std::lock_guard guard(lock_);
      if (value_) return *value_;
    }
    std::u16string value = read();  // may wait for the UI thread, so not under the lock
    const std::lock_guard guard(lock_);
    value_ = value;
    return value;
  }
  void Forget() {
    const std::lock_guard guard(lock_);
    value_.reset();
  }

 private:
  std::mutex lock_;
  std::optional<std::u16string> value_;
};

struct AppSize {
  std::optional<int> width, height;
};

/// The last question for the scale ratio and what it was answered with: layouts and drawing ask the
/// same many times a frame.
struct ScaleRequest {
  int width = 0, height = 0;
  int appWidth = 0, appHeight = 0;
  int frame = 0;
  bool operator==(const ScaleRequest&) const = default;
};

struct Answers {
  CachedNumber sdk, tablet, systemBar, statusBarPosition;
  CachedText release, packageName;

  std::mutex lock;  // of what follows
  AppSize appSize;
  ScaleRequest scaleRequest;
  float scaleRatio = 0;
  float scaleBase = 0;  // length of the main axis * 100 / ratio
  int lastWidth = 0, lastHeight = 0;
};

Answers& Known() {
  static auto* answers = new Answers;  // threads may outlive the program's statics
  return *answers;
}

/// From pixels of the full resolution to those that the screen is drawn with.
int ToResolution(float pixels) {
  const ApplicationScreen* app = ApplicationScreen::GetScreen();
  const float ratio = app ? app->GetResolutionScaleRatio() : 100;
  return static_cast<int>(ratio * pixels / 100 + 0.01f);
}
int ToResolution(int pixels) {
  return ToResolution(static_cast<float>(pixels));
}

/// Newer devices have no status bar over the program.
bool HasNoStatusBar() {
  return Config::APPLI_TYPE == Config::APPLITYPE_STEAM ||
         (Config::APPLI_TYPE == Config::APPLITYPE_ANDROID && VelmoPlugin::GetSDK() > 25);
}

int ReadAppWidth() {
  return IsOnDevice() ? ToResolution(CallDevice(&Device::GetAppWidth))
                      : UiThread::Run(&Screen::Width);
}

int ReadAppHeight() {
  const bool fillsScreen = Config::APPLI_TYPE == Config::APPLITYPE_ANDROID &&
                           Config::BUILD_TYPE == Config::BUILDTYPE_SUGO &&
                           VelmoPlugin::GetSDK() >= 26;
  return IsOnDevice() && !fillsScreen ? ToResolution(CallDevice(&Device::GetAppHeight))
                                      : UiThread::Run(&Screen::Height);
}

/// One side of the application's area; the editor's window may change at any time.
template <typename Read>
int GetAppSide(std::optional<int> AppSize::*side, Read read) {
  {
    const std::lock_guard guard(Known().lock);
    const std::optional<int> known = Known().appSize.*side;
    if (known && !Config::LOOM_EDITOR) return *known;
  }
  const int value = read();
  const std::lock_guard guard(Known().lock);
  Known().appSize.*side = value;
  return value;
}

float ReadScaleRatio(int width, int height) {
  if (!IsOnDevice()) {
    return std::min(
        static_cast<float>(VelmoPlugin::GetAppWidth()) * 100 / static_cast<float>(width),
        static_cast<float>(VelmoPlugin::GetAppHeight()) * 100 / static_cast<float>(height));
  }
  const int banner = Config::ADMOB_ENABLE ? -AdMobView::GetAdHeight() : 0;
  const ApplicationScreen* app = ApplicationScreen::GetScreen();
  const float resolution = app ? app->GetResolutionScaleRatio() : 100;
  return CallDevice(&Device::GetScaleRatio, width, height, 0, banner) * resolution / 100;
}

int MainAxis(int width, int height) {
  return Config::LANDSCAPE_GAME ? height : width;
}

/// The screen's side; while the player enters a text, what it was before.
int GetScreenSide(int Answers::*last, int (*read)()) {
  return UiThread::Run([last, read] {
    const std::lock_guard guard(Known().lock);
    if (!FepPanel::Current() || Known().*last == 0) Known().*last = read();
    return Known().*last;
  });
}

}  // namespace

void VelmoPlugin::ForgetAnswers() {
  Answers& known = Known();
  for (CachedNumber* number :
       {&known.sdk, &known.tablet, &known.systemBar, &known.statusBarPosition}) {
    number->Forget();
  }
  known.release.Forget();
  known.packageName.Forget();
  const std::lock_guard guard(known.lock);
  known.lastWidth = known.lastHeight = 0;
  known.appSize = {};
  known.scaleRequest = {};
  known.scaleRatio = known.scaleBase = 0;
}

int VelmoPlugin::GetSDK() {
  return Known().sdk.Get([] { return AskDevice(21, &Device::GetSdk); });
}

std::u16string VelmoPlugin::GetRelease() {
  return Known().release.Get([] { return AskDevice(u"5.0", &Device::GetRelease); });
}

std::u16string VelmoPlugin::GetReleaseNumber() {
  std::u16string number = GetRelease();
  std::erase_if(number, [](char16_t c) { return (c < u'0' || c > u'9') && c != u'.'; });
  return number.empty() ? u"7.0" : number;
}

bool VelmoPlugin::IsTablet() {
  return Known().tablet.Get([] { return AskDevice(false, &Device::IsTablet) ? 1 : 0; }) == 1;
}

int VelmoPlugin::GetSystemBarHeight() {
  return Known().systemBar.Get(
      [] { return ToResolution(AskDevice(0, &Device::GetSystemBarHeight)); });
}

int VelmoPlugin::GetStatusBarHeight() {
  if (HasNoStatusBar() || GetLoomVarsion() < 530) return 0;
  return std::max(0, ToResolution(AskDevice(0, &Device::GetStatusBarHeight)));
}

int VelmoPlugin::GetStatusBarPosition() {
  if (HasNoStatusBar()) return 0;
  return Known().statusBarPosition.Get([] { return AskDevice(0, &Device::GetStatusBarPosition); });
}

int VelmoPlugin::GetLoomVarsion() {
  static const int version = [] {
    int digits = 0;
    for (const char c : host::System::EngineVersion()) {
      if (c == '.') continue;
      if (c < '0' || c > '9') break;
      digits = digits * 10 + (c - '0');
    }
    return digits;
  }();
  return version;
}

void VelmoPlugin::Fullscreen(bool on) {
  if (Config::FULLSCREEN) return;
  statusBarHidden = on;
  TellDevice(&Device::Fullscreen, on);
}

bool VelmoPlugin::IsFullscreen() {
  return Config::FULLSCREEN || statusBarHidden;
}

int VelmoPlugin::GetWidth() {
  return GetScreenSide(&Answers::lastWidth, &Screen::Width);
}
int VelmoPlugin::GetHeight() {
  return GetScreenSide(&Answers::lastHeight, &Screen::Height);
}

int VelmoPlugin::GetAppWidth() {
  return GetAppSide(&AppSize::width, ReadAppWidth);
}
int VelmoPlugin::GetAppHeight() {
  return GetAppSide(&AppSize::height, ReadAppHeight);
}

void VelmoPlugin::UpdateAppSize() {
  const std::lock_guard guard(Known().lock);
  AppSize& size = Known().appSize;
  if (!size.width || !size.height) return;
  const bool portrait = *size.width < *size.height;
  if (portrait != (Screen::Width() < Screen::Height())) std::swap(size.width, size.height);
}

void VelmoPlugin::ResetAppSize() {
  ResetResolution();
  GetAppWidth();
  GetAppHeight();
}

void VelmoPlugin::ResetResolution() {
  const std::lock_guard guard(Known().lock);
  Known().appSize = {};
}

Size VelmoPlugin::GetSteamScreenSize() {
  const int width = Screen::Width(), height = Screen::Height();
  const int limit = height * 250 / 100;
  if (width > limit && RunState::IsScreenLimit()) return {limit, height};
  return {width, width < height * 100 / 75 ? width * 75 / 100 : height};
}

float VelmoPlugin::GetScaleRatio(int width, int height) {
  const ScaleRequest request{width, height, GetAppWidth(), GetAppHeight(), RunState::TotalFrames()};
  {
    const std::lock_guard guard(Known().lock);
    if (request == Known().scaleRequest) return Known().scaleRatio;
    // While the player enters a text the ratio stays tied to the size before.
    if (FepPanel::Current() && Known().scaleBase > 0) {
      return static_cast<float>(MainAxis(width, height) * 100) / Known().scaleBase;
    }
  }
  const float ratio = ReadScaleRatio(width, height);
  const std::lock_guard guard(Known().lock);
  Known().scaleRequest = request;
  Known().scaleRatio = ratio;
  Known().scaleBase = static_cast<float>(MainAxis(width, height) * 100) / ratio;
  return ratio;
}

std::u16string VelmoPlugin::GetPackageName() {
  return Known().packageName.Get([] { return AskDevice(u"", &Device::GetPackageName); });
}

}  // namespace velmo::loom
