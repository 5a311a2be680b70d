/*
 * Gives the text settings their starting values and derives a few answers from the settings at run
 * time. The strings are plain globals without a lock, so writing one while another thread reads it
 * is a data race. `IsConsole` builds on `Platform`, which follows the editor settings, while
 * `ConvertExtension` goes by `APPLI_TYPE` alone.
 */
#include "framework/settings/config.h"

#include "javalib/jsystem.h"

namespace velmo::loom {
namespace {

// The search resumes behind the inserted text, so a replacement is not searched again. `old` must
// not be empty: that matches at every position, and the loop would not end.
void ReplaceAll(std::u16string& text, std::u16string_view old, std::u16string_view now) {
  for (size_t at = text.find(old); at != text.npos; at = text.find(old, at + now.size())) {
    text.replace(at, old.size(), now);
  }
}

}  // namespace

std::u16string Config::BUILD_TIMESTAMP;
std::u16string Config::APPLI_NAME = u"vs_android_ja";
std::u16string Config::OUTPUT_CSV_NAME = u"output";
std::u16string Config::MAINPRODUCT_ID;
std::u16string Config::ROOT_FOLDER;
std::u16string Config::OLD_SAVENAME;
std::u16string Config::AD_UNIT_ID;

// Addresses below ".invalid" never lead anywhere.
std::u16string Config::PORTAL_ADDRESS = u"https://portal.invalid/";
std::u16string Config::REVIEW_ADDRESS = u"https://review.invalid/";
std::u16string Config::STORE_DEVELOPER_ADDRESS = u"https://store.invalid/developer/";
std::u16string Config::STORE_PACKAGE_ADDRESS = u"https://store.invalid/package/";
std::u16string Config::CARRIER_ADDRESS = u"https://carrier.invalid/";
std::u16string Config::CARRIER_TEST_ADDRESS = u"https://carrier-test.invalid/";
std::u16string Config::CARRIER_CAMPAIGN = u"0";
std::u16string Config::CARRIER_TEST_CAMPAIGN = u"0";
std::u16string Config::ACCOUNT_ADDRESS = u"https://account.invalid/";
std::u16string Config::ACCOUNT_TEST_ADDRESS = u"https://account-test.invalid/";
std::u16string Config::NOTIFICATION_ADDRESS = u"https://notification.invalid/";
std::u16string Config::SERVICE_ADDRESS = u"https://service.invalid/";
std::u16string Config::SERVICE_TEST_ADDRESS = u"https://service-test.invalid/";

std::u16string Config::CGI_COMMON_QUERY;
std::u16string Config::URL_SITE;
std::u16string Config::URL_REVIEW;
std::u16string Config::URL_PACKAGE;
std::u16string Config::URL_VERSIONUP;
std::u16string Config::URL_REGIST;
std::u16string Config::URL_RANKING;
std::u16string Config::URL_REGIST_SCORE;
std::u16string Config::URL_GET_SCORE;
std::u16string Config::URL_DATA;
std::u16string Config::URL_SP;
std::u16string Config::URL_PHP;
// These three start filled, with the host names written out, so a change to `ACCOUNT_TEST_ADDRESS`
// or `SERVICE_TEST_ADDRESS` does not reach them by itself.
std::u16string Config::VELMO_ACOUNT_SERVER = u"https://account-test.invalid/web/";
std::u16string Config::NUMB_SERVER = u"https://account-test.invalid/ncmb/";
std::u16string Config::VELMO_NOTIFICATION_SERVER =
    u"https://service-test.invalid/android/notification/cgi/";

std::u16string Config::UID = u"DEVELOPER000";
std::u16string Config::PID_NAME = u"gWmu";
std::u16string Config::APPLI_TITLE;

Platforms Config::Platform() {
  // The -1 has to be caught before the cast, which checks no range: 2 becomes `NSwitch`, but -1
  // names no platform.
  if (!LOOM_EDITOR || editorPlatform_ == -1) return Platforms::Android;
  return static_cast<Platforms>(editorPlatform_);
}

// Outside the editor this is false, because `Platform` then answers `Android`.
bool Config::IsConsole() {
  const Platforms platform = Platform();
  return platform == Platforms::NSwitch || platform == Platforms::PS4 || platform == Platforms::x86;
}

std::u16string Config::ConvertExtension(std::u16string_view file) {
  std::u16string converted(file);
  // Relies on the numeric order of the types: 0 and 1 keep the names, 2 and above convert them.
  // Matches count anywhere in the path, so "a.gifs/b.mld" becomes "a.pngs/b.ogg".
  if (APPLI_TYPE >= APPLITYPE_ANDROID) {
    ReplaceAll(converted, u".gif", u".png");
    ReplaceAll(converted, u".mld", u".ogg");
  }
  return converted;
}

std::u16string Config::GetPlatform() {
  return JSystem::GetProperty(u"microedition.platform").value_or(u"");
}

}  // namespace velmo::loom
