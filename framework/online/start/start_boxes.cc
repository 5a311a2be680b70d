/*
 * Shows the boxes that come before a connection. ChooseServer and WaitForNetwork hold up their
 * caller and decide by what they return; WarnOfBlockedHost shows a toast and decides nothing.
 */
#include "framework/online/start/start_boxes.h"

#include "framework/online/connection/service_connection.h"
#include "framework/online/transport/retry_box.h"
#include "framework/platform/boxes/dialog.h"
#include "framework/platform/plugin/velmo_plugin.h"
#include "framework/settings/config.h"
#include "framework/settings/service_addresses.h"
#include "host/base/regex.h"

namespace velmo::loom::start_boxes {
namespace {

int Show(int type, std::u16string_view text) {
  Dialog box(type, u"ﾒｯｾｰｼﾞ");
  box.SetText(text);
  return box.ShowSelection();
}

bool Confirm(std::u16string_view text) {
  return Show(Dialog::DIALOG_YESNO, text) == Dialog::BUTTON_YES;
}

/// A developer's build with a player's id.
Server AskForServer() {
  // Either server needs a second yes. When that is refused, the loop puts the first question
  // again; cancel leaves without one.
  while (true) {
    const int answer = Show(Dialog::DIALOG_YESNOCANCEL,
                            u"本番サーバーのユーザーIDです。\n本番サーバーへ接続しますか？");
    if (answer == Dialog::BUTTON_CANCEL) return Server::kNeither;
    if (answer == Dialog::BUTTON_YES && Confirm(u"本番サーバーへ接続します。")) {
      return Server::kProduction;
    }
    if (answer == Dialog::BUTTON_NO && Confirm(u"開発サーバーへ接続します。")) {
      return Server::kDevelopment;
    }
  }
}

}  // namespace

Server ChooseServer(Server issuer) {
  // The choice exists only for a production id in a build without GUI_DIALOG. In the other cases
  // the box merely informs and the issuer's own server is returned, so kNeither can come back only
  // from a cancelled question.
  if (issuer == Server::kProduction && !Config::GUI_DIALOG) return AskForServer();
  Show(Dialog::DIALOG_INFO, issuer == Server::kProduction
                                ? u"本番サーバーのユーザーIDです。\n本番サーバーへ接続します。"
                                : u"開発サーバーのユーザーIDです。\n開発サーバーへ接続します。");
  return issuer;
}

bool WaitForNetwork() {
  RetryBox box(
      u"ネットワークが検出されませんでした。\n電波が無いか、通信が許可されていない可能性があります"
      u"。",
      u"Network was not detected. \nOr radio waves do not, there is a possibility that "
      u"the communication is not permitted.");
  while (!ServiceConnection::CheckNetwork()) {
    // The network is checked before the first question and again after each consent, so a player
    // with a network is not asked.
    if (!box.Ask()) return false;
  }
  return true;
}

void WarnOfBlockedHost(std::u16string_view host) {
  // DEBUG is tested first, which spares other builds the pattern search.
  if (!Config::DEBUG || !host::Regex(ServiceAddresses::BLOCKED_HOSTS).Finds(host)) return;
  VelmoPlugin::ShowToast(
      u"『" + std::u16string(host) +
          u"』は海外でブロックされる可能性があります。\n別の名前でドメインを登録しましょう。",
      0);
}

}  // namespace velmo::loom::start_boxes
