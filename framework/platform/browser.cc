/*
 * Opens a web page outside the program after rewriting its address: a store link becomes the
 * store's web page, and other addresses get the player's language as a parameter. Open checks the
 * rewritten address on the calling thread, then tells the screens, notes the frame and hands the
 * address to the host in one task on the UI thread.
 */
#include "framework/platform/browser.h"

#include "framework/platform/program_screens.h"
#include "framework/settings/config.h"
#include "framework/settings/run_state.h"
#include "framework/util/log.h"
#include "framework/util/text/translator.h"
#include "framework/util/text/web_address.h"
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
  std::u16string address = WebAddress::Tidy(url);
  const bool hasQuery = address.find(u'?') != address.npos;
  const std::u16string parameter =
      (hasQuery ? u"&_lh=" : u"?_lh=") + Translator::Get().GetLanguageCode();
  // The parameter goes before a fragment: with the code "ja", "page?x=1#top" becomes
  // "page?x=1&_lh=ja#top". Without a '#', rfind gives npos and min turns that into the end.
  return address.insert(std::min(address.rfind(u'#'), address.size()), parameter);
}

}  // namespace

std::u16string Browser::GetWebAddress(std::u16string_view url) {
  const size_t link = url.find(kPackageLink);
  if (link == url.npos) return AddLanguage(url);
  const std::u16string_view rest = url.substr(link + kPackageLink.size());
  // The name ends at the first character outside kPackageLetters, so "ab.c&x=1" yields "ab.c" and
  // the link's other parameters are dropped.
  const std::u16string_view package = rest.substr(0, rest.find_first_not_of(kPackageLetters));
  if (package.empty()) return AddLanguage(url);
  return WebAddress::Tidy(Config::STORE_PACKAGE_ADDRESS) + u"?id=" + std::u16string(package) +
         std::u16string(kCampaign) + JString::ValueOf(Config::PID);
}

bool Browser::Open(std::u16string_view url) {
  try {
    const std::u16string address = GetWebAddress(url);
    if (!WebAddress::Is(address)) {
      Log::Info(u"No web address, so it stays closed: " + address);
      return false;
    }
    // The task owns copies of both texts, because url is only a view and a caller aborted while
    // waiting is gone.
    return UiThread::Run([url = std::u16string(url), address] {
      if (ProgramScreens* screens = ProgramScreens::GetScreens()) {
        // The screens receive the url as it was passed, not the rewritten address.
        screens->ProcessEvent(AppEvent(AppEventType::Browser, {url}));
      }
      // Noted before the host is asked, so a page that fails to open counts too.
      lastOpenFrame_ = RunState::TotalFrames();
      Log::Info(u"[OpenURL] " + address);
      return host::System::OpenAddress(host::ToUtf8(address));
    });
  } catch (const std::exception& e) {
    Log::Info(u"ブラウザの起動に失敗しました。" + std::u16string(url), e);
    return false;
  }
}

}  // namespace velmo::loom
