/*
 * Composes mails for the platform's mailer, sends uploads over HTTP, and draws and answers the
 * button that opens the account deletion form. A mail begins with an invitation whose page depends
 * on the language. The button's drawing and its event handler ask the same condition and use the
 * same touch id and value, so they must be changed together.
 */
#include "game/state/outreach.h"

#include "framework/forms/library/account_delete_form.h"
#include "framework/graphics/drawing_scopes.h"
#include "framework/graphics/graphics.h"
#include "framework/input/surface/touch_event.h"
#include "framework/lang/language.h"
#include "framework/online/http.h"
#include "framework/platform/app_plugin.h"
#include "framework/resources/seb/seb.h"
#include "framework/resources/zuvareza.h"
#include "framework/settings/config.h"
#include "game/state/score_server.h"
#include "game/state/screen_stack.h"
#include "game/ui/surface/game_view.h"
#include "game/util/lib/shapes.h"
#include "game/util/online_settings.h"

namespace game {
namespace {

constexpr int kButtonTouchId = 3;

void DrawDeleteButton(Graphics& g, Pixel at, bool pressed) {
  // Nothing below is popped by hand; the pushes are left to this scope, which lasts to the end of
  // the function. Pressed, the button is scaled by 1.1 and then 0.5, 0.55 in all.
  const StateScope state(g);
  if (pressed) {
    g.PushBlendMode(Graphics::BLEND_COLOR, 255, 255, 255, 128);
    g.PushMatrix(Matrix::Scale(1.1f, 1.1f));
  }
  g.PushMatrix(Matrix::Scale(0.5f, 0.5f));
  Zuvareza::ButtonStorageDelete()->Draw(g, at.x, at.y);
}

/// Empty as long as the game can't be had anywhere.
std::u16string Invitation() {
  const OnlineSettings& settings = OnlineSettings::Get();
  const std::u16string& page =
      Language::Japanese() ? settings.japaneseDownloadPage : settings.downloadPage;
  if (page.empty()) return {};
  return Language::LT(u"無料「ﾐﾙﾃ物語」はココからDLできるよ\n").str() + page + u"\n\n";
}

}  // namespace

bool Outreach::CallTwitter(std::u16string_view title, std::u16string_view text,
                           std::u16string_view code) {
  // The string made by `Invitation` lives until this whole statement ends, so the view of it holds
  // during the call. The result is true whatever becomes of the mail.
  AppPlugin::LaunchMailer(title, Invitation().append(text), code);
  return true;
}

bool Outreach::CallIntroduction() {
  return CallTwitter(u"お友達にこのアプリを紹介", u"");
}

std::u16string Outreach::GetHttpErrorText() {
  const std::u16string text = Http::GetErrorText();
  return text.empty() ? u"通信を許可し電波状況\nを確認して下さい" : text;
}

void Outreach::Post(std::u16string_view url, std::u16string_view file, std::u16string_view index,
                    std::u16string_view date, std::span<const uint8_t> data) {
  std::u16string address(url);
  // The first piece begins with "&", so `url` must already carry a "?" and a parameter.
  address.append(u"&file=").append(file).append(u"&index=").append(index);
  address.append(u"&date=(").append(date).append(u")&").append(ScoreServer::URL_NEW_HOST);
  Http::Connect(address, Bytes(data.begin(), data.end()), true);
}

bool Outreach::IsAccountDeleteEnable() {
  const Platforms platform = Config::Platform();
  return Config::DEBUG && (platform == Platforms::Android || platform == Platforms::iOS);
}

void Outreach::AccountDeleteButton(Graphics& g, int x, int y, int anchor) {
  constexpr int kSize = 24, kTouchSize = 30;
  if (!IsAccountDeleteEnable()) return;
  GameView& view = GameView::GetInstance();
  const Pixel at = LibShapes::GetAnchorPos(x, y, kSize, kSize, anchor);
  DrawDeleteButton(g, at, view.CheckTouch(kButtonTouchId, BUTTON_ACCOUNTDELETE_VALUE));
  // The touch area is centred on the button and a little larger than it: around x 100 it spans 85
  // to 115. It is added with each drawing, after the pressed state has been asked for.
  view.AddTouch(g, kButtonTouchId, at.x - kTouchSize / 2, at.y - kTouchSize / 2, kTouchSize,
                kTouchSize, BUTTON_ACCOUNTDELETE_VALUE);
}

bool Outreach::AccountDeleteEvent(const TouchEvent& event) {
  constexpr int kDialogTouchId = 2, kSwitchTouchId = 31;
  // `component` may be null and is tested before its id is read. The id alone does not settle it;
  // the value must match too.
  if (!IsAccountDeleteEnable() || !event.component || event.component->id != kButtonTouchId ||
      event.component->value != BUTTON_ACCOUNTDELETE_VALUE) {
    return false;
  }
  // Only the release opens the form, but the other touches on the button count as handled as well.
  if (event.type == TouchEvent::TYPE_UP) {
    ScreenStack::Push(std::make_shared<AccountDeleteForm>(
        AccountDeleteForm::TYPE_GAME_ACCOUNT, u"2", u"", kDialogTouchId, kSwitchTouchId));
  }
  return true;
}

}  // namespace game
