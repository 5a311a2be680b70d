#include "game/online/account/login_form.h"

#include "framework/input/surface/touch_event.h"
#include "framework/io/files/player_prefs.h"
#include "framework/online/device/velmo_account.h"
#include "framework/online/velmo_base.h"
#include "framework/settings/config.h"
#include "framework/util/log.h"
#include "game/online/account/account_pages.h"
#include "game/online/screens/pack_button.h"
#include "javalib/jsystem.h"
#include "javalib/url_encoder.h"

namespace game {
namespace {

constexpr int64_t kMillisecondsToUnlink = 5000;

PackButton Button() {
  return {LoginForm::IsLogined() ? Zuvareza::LINKED : Zuvareza::UNLINKED, 1};
}

Secret Product(std::u16string_view errorCode) {
  return {GetProductId(), u"0", errorCode};
}

Secret Account() {
  return {LoginForm::GetUsrObjId(), u"3", u"E111"};
}

Secret FriendId(std::u16string_view errorCode) {
  return {VelmoBase::GetInstance().GetFriendId(), u"4", errorCode};
}

/// What all three pages are told, in the same fields.
std::u16string ProductAndKey(const std::u16string& product) {
  return u"keyword1=" + URLEncoder::Encode(product) + u"&keyword2=" + LoginForm::GetKey();
}

}  // namespace

std::u16string LoginForm::GetUsrObjId() {
  return VelmoAccount::UserObjectId();
}

void LoginForm::ResetUsrObjId() {
  PlayerPrefs::SetString(VelmoAccount::PREF_USROBJID, {});
  PlayerPrefs::Save();
  Log::Info(u"アカウント連携をリセットしました");
}

std::u16string LoginForm::GetKey() {
  return VelmoAccount::Key();
}

void LoginForm::SetKey() {
  PlayerPrefs::DeleteKey(VelmoAccount::PREF_KEY);
  VelmoAccount::Key();
}

void LoginForm::DrawButton(Graphics& g, int x, int y) {
  Button().Draw(g, {x, y});
}

bool LoginForm::OnTouchEvent(const TouchEvent& e) {
  if (!Button().Owns(e)) return true;
  const int64_t now = JSystem::CurrentTimeMillis();
  if (e.type == TouchEvent::TYPE_DOWN) touchBegin_ = now;
  // After a long press the service would only hand the old link back.
  if (e.type == TouchEvent::TYPE_UP && std::exchange(touchBegin_, 0) > 0) CheckOpenPage();
  if (e.type != TouchEvent::TYPE_ON || touchBegin_ <= 0) return false;
  if (now - touchBegin_ <= kMillisecondsToUnlink) return false;
  touchBegin_ = 0;
  ResetUsrObjId();
  OpenLoginPage();
  return true;
}

void LoginForm::CheckOpenPage() {
  GetUsrObjIdFromSrv(GetKey(), [] { IsLogined() ? OpenMyPage() : OpenLoginPage(); });
}

void LoginForm::GetUsrObjIdFromSrv(const std::u16string& key, std::function<void()> then) {
  VelmoAccount::Post(u"getUsrObjId.php", {key}, [then](const std::u16string& account) {
    VelmoAccount::SetUserObjectId(account);
    flgLogin = false;
    then();
  });
}

void LoginForm::OpenLoginPage() {
  Encipher({Product(u"E101"), FriendId(u"E121")}, [](const Ciphers& ciphers) {
    flgLogin = true;
    OpenAccountPage(Config::NUMB_SERVER, u"html/login.html?" + ProductAndKey(ciphers[0]) +
                                             u"&keyword3=" + URLEncoder::Encode(ciphers[1]));
  });
}

void LoginForm::OpenMyPage() {
  Encipher({Account(), Product(u"E102"), FriendId(u"E122")}, [](const Ciphers& ciphers) {
    flgLogin = true;
    OpenAccountPage(Config::VELMO_ACOUNT_SERVER,
                    u"mypage.php?keyword=" + URLEncoder::Encode(ciphers[0]) + u"&" +
                        ProductAndKey(ciphers[1]) + u"&keyword3=" + URLEncoder::Encode(ciphers[2]));
  });
}

void LoginForm::OpenFriendSearch() {
  Encipher({Account(), Product(u"E102")}, [](const Ciphers& ciphers) {
    OpenAccountPage(Config::VELMO_ACOUNT_SERVER, u"friend_find.php?keyword=" +
                                                     URLEncoder::Encode(ciphers[0]) + u"&" +
                                                     ProductAndKey(ciphers[1]));
  });
}

}  // namespace game
