/*
 * Runs banner and interstitial calls for the device's ad network and picks the unit id for the
 * player's language. Banners and interstitials are shared objects that may be null; the calls that
 * use one test it first and then work on it in `UiThread::Run`. An interstitial that fails to load
 * ends as null too, so later calls with it do nothing or give their neutral answer.
 */
#include "framework/platform/adverts/admob_plugin.h"

#include "framework/platform/device_call.h"
#include "framework/platform/plugin/velmo_plugin.h"
#include "framework/util/log.h"
#include "framework/util/text/translator.h"
#include "host/base/exception.h"
#include "host/base/text.h"
#include "host/window/screen.h"

namespace velmo::loom {
namespace {

/// The id behind a language's mark, up to the next blank or mark.
std::u16string FindUnitId(std::u16string_view setting, std::u16string_view mark) {
  constexpr std::u16string_view kBlanks = u" \t\r\n\u3000";
  for (size_t at = setting.find(mark); at != setting.npos; at = setting.find(mark, at + 1)) {
    const std::u16string_view behind = setting.substr(at + mark.size());
    const size_t begin = behind.find_first_not_of(kBlanks);
    // Skips a mark that runs on into other text, such as `@en` in `@english`, and one with no id
    // before the next mark or the end.
    if (begin == 0 || begin == behind.npos || behind[begin] == u'@') continue;
    const std::u16string_view id = behind.substr(begin);
    // In `@ja 12 @en 34` the mark `@ja` gives `12`; an id at the very end has nothing behind it
    // and is taken whole.
    return std::u16string(id.substr(0, id.find_first_of(std::u16string(kBlanks) + u'@')));
  }
  return {};
}

}  // namespace

using host::Device;

AdMobPlugin::Banner AdMobPlugin::CreateAdMobView(int adSize, std::u16string_view adUnitId,
                                                 int location) {
  const std::u16string id(adUnitId);
  if (Config::PRINT) Log::Info(u"AdMobPlugin CreateAdMobView(" + id + u")");
  if (!IsOnDevice()) return nullptr;
  return UiThread::Run([=] {
    // The canvas makes a new banner when the screen's height is no longer this one.
    VelmoPlugin::SetParam(u"ADMOB_SCREEN_HEIGHT",
                          host::ToUtf16(std::to_string(host::Screen::Height())));
    return Device::Get().CreateAdMobView(adSize, id, Config::FULLSCREEN, location);
  });
}

void AdMobPlugin::RemoveAdMobView(const Banner& /*banner*/) {
  TellDevice(&Device::RemoveAdMobView);
}

void AdMobPlugin::Start(const Banner& banner) {
  // The copy in the lambda keeps the banner alive until the call is done.
  if (banner) UiThread::Run([banner] { banner->Start(); });
}
bool AdMobPlugin::IsStart(const Banner& banner) {
  return banner && UiThread::Run([banner] { return banner->IsStart(); });
}
bool AdMobPlugin::IsLoad(const Banner& banner) {
  return banner && UiThread::Run([banner] { return banner->IsLoad(); });
}

AdMobPlugin::Interstitial AdMobPlugin::LoadInterstitialAd(std::u16string_view adUnitId) {
  try {
    return AskDevice(nullptr, &Device::StartInterstitialAd, adUnitId);
  } catch (const std::exception& failure) {
    Log::Info(u"The advert can't be loaded: " + host::Describe(failure));
    return nullptr;
  }
}

int AdMobPlugin::GetInterstitialAdState(const Interstitial& ad) {
  return ad ? UiThread::Run([ad] { return ad->GetState(); }) : -1;
}
void AdMobPlugin::ShowInterstitialAd(const Interstitial& ad) {
  if (ad) UiThread::Run([ad] { ad->Show(); });
}

std::u16string AdMobPlugin::ChooseUnitId(std::u16string_view setting) {
  // A setting without marks is returned whole, whatever the language. With marks there is no
  // fallback: a missing one gives an empty id.
  if (setting.find(u'@') == setting.npos) return std::u16string(setting);
  return FindUnitId(setting, Translator::Get().Japanese() ? u"@ja" : u"@en");
}

}  // namespace velmo::loom
