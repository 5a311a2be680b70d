#include <array>

#include "framework/app/application.h"
#include "framework/forms/manager/form_manager_base.h"
#include "framework/input/canvas/canvas.h"
#include "framework/lang/language.h"
#include "framework/platform/adverts/admob_view.h"
#include "framework/platform/plugin/velmo_plugin.h"
#include "framework/settings/config.h"
#include "framework/util/log.h"
#include "host/base/text.h"
#include "host/system/system.h"
#include "javalib/jstring.h"
#include "javalib/ui_thread.h"

namespace velmo::loom {
namespace {

constexpr std::u16string_view kPackageLink = u"market://details?id=";
constexpr std::u16string_view kPackageLetters =
    u"abcdefghijklmnopqrstuvwxyzABCDEFGHIJKLMNOPQRSTUVWXYZ0123456789._<>";
constexpr std::u16string_view kCampaign =
    u"&referrer=utm_source%3Dappli%26utm_medium%3Dhouse_ad%26utm_campaign%3Dgm";

std::u16string AddLanguage(std::u16string_view url) {
  const bool has_query = url.find(u'?') != url.npos;
  const std::u16string parameter = (has_query ? u"&_lh=" : u"?_lh=") + Language::GetLanguageCode();
  std::u16string result(url);
  return result.insert(std::min(url.rfind(u'#'), url.size()), parameter);
}

}  // namespace

std::u16string Canvas::GetWebAddress(std::u16string_view url) {
  const size_t link = url.find(kPackageLink);
  if (link == url.npos) return AddLanguage(url);
  const std::u16string_view rest = url.substr(link + kPackageLink.size());
  const std::u16string_view package = rest.substr(0, rest.find_first_not_of(kPackageLetters));
  if (package.empty()) return AddLanguage(url);
  return Config::STORE_PACKAGE_ADDRESS + u"?id=" + std::u16string(package) +
         std::u16string(kCampaign) + JString::ValueOf(Config::PID);
}

bool Canvas::OpenBrowser(std::u16string_view url) {
  try {
    const std::u16string address = GetWebAddress(url);
    if (!address.starts_with(u"http://") && !address.starts_with(u"https://")) {
      Log::Info(u"No web address, so it stays closed: " + address);
      return false;
    }
    return UiThread::Run([url = std::u16string(url), address] {
      FormManagerBase::ProcessEvent(AppEventType::Browser, {url});
      lastOpenBrowserFrame_ = IApplication::TotalFrames();
      Log::Info(u"[OpenURL] " + address);
      return host::System::OpenAddress(host::ToUtf8(address));
    });
  } catch (const std::exception& e) {
    Log::Info(u"ブラウザの起動に失敗しました。" + std::u16string(url), e);
    return false;
  }
}

bool Canvas::JumpReview() {
  return OpenBrowser(Config::REVIEW_ADDRESS + u"?gid=" + JString::ValueOf(Config::PID) +
                     (Language::Japanese() ? u"&lh=ja" : u"&lh=en") + u"&action=write-review");
}

void Canvas::Vibrator(bool flag) {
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
  if (updateAdMobViewRun_ || !IApplication::GetReadyAd() || Config::LOOM_EDITOR) return false;
  if (Config::ADMOB_ENABLE && admobView_) {
    // The banner was made for a screen of another height.
    const std::u16string height = VelmoPlugin::GetParam(u"ADMOB_SCREEN_HEIGHT");
    if (!height.empty() && height != JString::ValueOf(VelmoPlugin::GetHeight())) RemoveAdMobView();
  }
  if (Config::ADMOB_ENABLE == (admobView_ != nullptr)) return false;
  updateAdMobViewRun_ = true;
  UiThread::Post([this] {
    updateAdMobViewRun_ = false;
    if (admobView_) {
      RemoveAdMobView();
    } else {
      const auto banner = AdMobPlugin::CreateAdMobView(
          Config::AD_SIZE, AdMobPlugin::ChooseUnitId(Config::AD_UNIT_ID), Config::AD_LOCATION);
      if (banner) admobView_ = std::make_unique<AdMobView>(banner);
    }
  });
  return true;
}

void Canvas::RemoveAdMobView() {
  if (admobView_) admobView_->Dispose();
  admobView_.reset();
}

}  // namespace velmo::loom
