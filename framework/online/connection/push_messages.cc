#include "framework/online/connection/service_connection.h"
#include "framework/online/device/notify_manager.h"
#include "framework/platform/plugin/velmo_plugin.h"
#include "framework/util/log.h"
#include "javalib/string_ex.h"

namespace velmo::loom {
namespace {

std::u16string NotificationScript(std::u16string_view friendId, std::u16string_view mode) {
  return u"notification.php" + Envelope::MakeQuery(u"friendid", friendId) +
         Envelope::MakeQuery(u"mode", mode);
}

}  // namespace

void ServiceConnection::RegistPushToken() {
  const NotifyManager* notifications = NotifyManager::GetInstance();
  if (!notifications || !notifications->IsPushEnable() || OfflineMode()) return;
  const std::u16string token = VelmoPlugin::GetGCMRegistrationId().value_or(u"");
  if (const std::lock_guard guard(lock_); token.empty() || token == gcmId_) return;
  Ask(NotificationScript(GetFriendId(), u"regist") + MakeQuery(u"gcmid", token));
  const std::lock_guard guard(lock_);
  gcmId_ = token;
}

void ServiceConnection::ConnectNotificationSend(std::u16string_view friendId,
                                                std::u16string_view text, std::u16string_view key) {
  if (OfflineMode()) return;
  const NotifyManager* notifications = NotifyManager::GetInstance();
  if (notifications && !notifications->IsPushEnable()) {
    Log::Info(
        u"プッシュ通知が無効になっています。VelmoBase.SetPushNotification で有効にしてください。");
    return;
  }
  Connect(NotificationScript(GetFriendId(), u"send") + MakeQuery(u"to_friendid", friendId) +
              MakeQuery(u"key", key),
          StringEx::GetBytes(text));
}

}  // namespace velmo::loom
