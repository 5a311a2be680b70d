#include "framework/online/device/velmo_account.h"

#include <random>

#include "framework/input/canvas/canvas.h"
#include "framework/io/files/player_prefs.h"
#include "framework/lang/language.h"
#include "framework/online/connection/service_connection.h"
#include "framework/online/transport/form_post.h"
#include "framework/settings/config.h"
#include "framework/settings/service_addresses.h"
#include "host/program/program.h"
#include "javalib/exceptions.h"
#include "javalib/jthread.h"
#include "javalib/numbers.h"
#include "javalib/ui_thread.h"
#include "javalib/url_encoder.h"

namespace velmo::loom {
namespace {

constexpr std::u16string_view ENC_KEY_0 = u"0", ENC_PID_ERR_01 = u"E101";
constexpr size_t kKeyLength = 12;

std::atomic<bool> pageRefused = false;

/// From the system's chance: no seed of a run may give two devices the same key.
std::u16string MakeKey() {
  std::random_device chance;
  std::u16string key;
  while (key.size() < kKeyLength) key += u"0123456789abcdef"[chance() % 16];
  return key;
}

void ShowPage(const std::u16string& encryptedKey) {
  if (encryptedKey.empty()) {
    pageRefused = true;
    VelmoAccount::IsOpendLoginPage = false;
    return;
  }
  Canvas::OpenBrowser(Config::NUMB_SERVER + u"html/login.html?keyword1=" +
                      URLEncoder::Encode(encryptedKey) + u"&keyword2=" + VelmoAccount::Key());
}

void Link(const std::u16string& userObjectId) {
  VelmoAccount::SetUserObjectId(userObjectId);
  VelmoAccount::IsOpendLoginPage = false;
}

}  // namespace

std::u16string VelmoAccount::Key() {
  return UiThread::Run([] {
    if (PlayerPrefs::GetString(PREF_KEY).empty()) {
      PlayerPrefs::SetString(PREF_KEY, MakeKey());
      PlayerPrefs::Save();
    }
    return PlayerPrefs::GetString(PREF_KEY);
  });
}

std::u16string VelmoAccount::UserObjectId() {
  return PlayerPrefs::GetString(PREF_USROBJID);
}

void VelmoAccount::SetUserObjectId(std::u16string_view id) {
  if (id.empty()) return;
  PlayerPrefs::SetString(PREF_USROBJID, id);
  PlayerPrefs::Save();
}

bool VelmoAccount::OpenLoginPage() {
  constexpr int64_t kPollInterval = 100;
  if (UiThread::IsCurrent()) throw InvalidOperationException(u"UIスレッドからは開けません");
  pageRefused = false;
  IsOpendLoginPage = true;
  UiThread::Run([] {
    Post(u"getEncKeyOpenSSL.php", {JInteger::ToString(Config::PID), std::u16string(ENC_KEY_0)},
         ShowPage);
  });
  while (IsOpendLoginPage) JThread::Sleep(kPollInterval);
  if (pageRefused) {
    std::u16string text = Language::LT(u"サーバーエラーが発生しました。").str();
    throw IOException(text.append(u"\n(").append(ENC_PID_ERR_01).append(u")"));
  }
  return IsLogined();
}

void VelmoAccount::UpdateUserObjectId() {
  Post(u"getUsrObjId.php", {Key()}, Link);
}

void VelmoAccount::Post(std::u16string_view script, const std::vector<std::u16string>& keys,
                        std::function<void(const std::u16string&)> then) {
  const std::u16string server = ServiceConnection::OfflineMode() ? u"" : Config::NUMB_SERVER;
  const FormPost post = FormPost::DoProcOnSrv(ServiceAddresses::Join(server, script), keys);
  host::Program::AddRoutine([post, then = std::move(then)] {
    if (!post.IsDone()) return true;
    then(post.GetRetOfSrvProc());
    return false;
  });
}

}  // namespace velmo::loom
