/*
 * Builds the addresses of the game's server and pages, and fetches from the one or opens the
 * other. `SetHost` has to come before `ConnectPHP`, which puts its path behind the stored host;
 * the pages take their bases from `OnlineSettings` instead.
 */
#include "game/util/lib/links.h"

#include "framework/input/canvas/canvas.h"
#include "framework/lang/language.h"
#include "framework/online/http.h"
#include "framework/online/velmo_base.h"
#include "framework/platform/boxes/dialog.h"
#include "framework/settings/config.h"
#include "game/util/lib/lib_context.h"
#include "game/util/online_settings.h"
#include "game/util/velmo_text.h"
#include "host/base/text.h"
#include "host/system/system.h"
#include "javalib/exceptions.h"
#include "javalib/numbers.h"

namespace game {
namespace {

// Either empty or with a scheme and a slash at its end.
std::u16string server;

std::u16string PlatformFolder() {
  switch (Config::APPLI_TYPE) {
    case Config::APPLITYPE_ANDROID:
      return u"android";
    case Config::APPLITYPE_DOCOMO:
      return u"docomo";
    case Config::APPLITYPE_SOFTBANK:
      return u"softbank";
    default:
      return u"";
  }
}

}  // namespace

void LibLinks::SetHost(std::u16string_view host) {
  server = host;
  // Without this, an empty host would get a scheme and a slash, and `ConnectPHP` would no longer
  // recognise that none is set.
  if (server.empty()) return;
  if (server.find(u"://") == server.npos) server.insert(0, u"http://");
  if (!server.ends_with(u'/')) server += u'/';
}

const std::u16string& LibLinks::GetHost() {
  // A reference to the stored text, so a later `SetHost` changes what the caller sees.
  return server;
}

Bytes LibLinks::ConnectPHP(std::u16string_view script) {
  VelmoBase::RequireOnline();
  if (server.empty()) throw IOException(u"No game server is set.");
  return Http::Connect(server + PlatformFolder() + u"/gm" + JInteger::ToString(Config::PID) +
                           u"/cgi/" + std::u16string(script) + u"/newHost",
                       std::nullopt, false);
}

std::u16string LibLinks::GetNotesUrl() {
  const OnlineSettings& settings = OnlineSettings::Get();
  return OnlineSettings::Address(
      Language::Japanese() ? settings.japaneseTermsBase : settings.termsBase,
      JInteger::ToString(Config::PID) + u"_kiyaku.html");
}

std::u16string LibLinks::GetFaqUrl() {
  return OnlineSettings::Get().helpPage;
}

void LibLinks::OpenNotesPage(FormBase* form) {
  const std::u16string url = GetNotesUrl();
  // An empty address never reaches the browser but counts as a failure, just like a browser that
  // doesn't open. Without a form the failure stays silent.
  if ((!url.empty() && Canvas::OpenBrowser(url)) || !form) return;
  LibContext::Get().ShowMessageAbove(*form, VelmoText::LT(u"通信に失敗しました"));
}

std::u16string LibLinks::GetApplicationName() {
  return host::ToUtf16(host::System::ProductName());
}

void LibLinks::ShowDialog(std::u16string_view error) {
  Dialog dialog(Dialog::DIALOG_INFO, u"ｴﾗｰ");
  dialog.SetText(error);
  dialog.Show();
}

}  // namespace game
