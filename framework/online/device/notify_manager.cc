/*
 * Builds the option strings that go with local and push notifications, and keeps a list of values
 * that came in with received ones. The senders are static and need no instance: the text forms
 * reduce to the string forms, which hand over to VelmoPlugin for this device or to VelmoBase for
 * another player. Received values move from the plugin into values_ and on into PlayerPrefs, where
 * the next manager's constructor finds them again. Registering the push token stands apart from
 * both and runs on a thread of its own.
 */
#include "framework/online/device/notify_manager.h"

#include <algorithm>

#include "framework/io/files/player_prefs.h"
#include "framework/lang/language.h"
#include "framework/online/http.h"
#include "framework/online/transport/wire.h"
#include "framework/online/velmo_base.h"
#include "framework/platform/plugin/velmo_plugin.h"
#include "framework/settings/config.h"
#include "framework/settings/run_state.h"
#include "framework/util/log.h"
#include "framework/util/text/string_util.h"
#include "host/base/regex.h"
#include "javalib/jlocale.h"
#include "javalib/jthread.h"
#include "javalib/numbers.h"
#include "javalib/string_ex.h"
#include "javalib/url_encoder.h"

namespace velmo::loom {
namespace {

using Text = std::u16string;

Text IdField(int id) {
  return u"@id " + JInteger::ToString(id);
}

// A level the caller wrote wins over the default. The whitespace belongs to the match, so "@level
// 2 " stays as it is, while empty fields with level 1 become "@level 1 ".
Text WithLevel(std::u16string_view fields, int level) {
  static const host::Regex kLevel(uR"(@level\s)");
  return (kLevel.Finds(fields) ? u"" : u"@level " + JInteger::ToString(level) + u" ") +
         Text(fields);
}

/// The string's form puts a second "@id" in front of this one, and devices expect both.
Text Multiline(int id, std::u16string_view fields) {
  return IdField(id) + u" @multiline on " + Text(fields);
}

Text OrLanguageCode(const Text& text) {
  return text.empty() ? Language::GetLanguageCode() : text;
}

// The values are encoded one by one because "&" and "=" separate the fields. Without a RunState
// the advertising id goes out empty, and a locale that lacks its country or language falls back to
// the game's language code.
Bytes TokenForm(const Text& token) {
  const RunState* app = RunState::GetRunState();
  const JLocale& locale = JLocale::GetDefault();
  return StringEx::GetBytes(u"fcm=" + URLEncoder::Encode(token) + u"&adid=" +
                            URLEncoder::Encode(app ? app->GetAdvertisingId() : u"") + u"&country=" +
                            URLEncoder::Encode(OrLanguageCode(locale.GetCountry())) + u"&pkg=" +
                            URLEncoder::Encode(VelmoPlugin::GetPackageName()) + u"&pid=" +
                            URLEncoder::Encode(JInteger::ToString(Config::PID)) + u"&lang=" +
                            URLEncoder::Encode(OrLanguageCode(locale.GetLanguage())));
}

void SendToken() {
  const Text token = VelmoPlugin::GetGCMRegistrationId().value_or(u"");
  if (token.empty()) return;
  try {
    Http::Connect(Config::VELMO_NOTIFICATION_SERVER + u"notification.php", TokenForm(token),
                  RequestOptions{.check = false, .endMark = false});
    // Reached when the request did not throw, so a failed one leaves the stored token as it was.
    PlayerPrefs::SetString(u"@GCM_ID", token);
    PlayerPrefs::Save();
  } catch (const std::exception& failure) {
    Log::Info(u"The push token was not registered: " + Describe(failure));
  }
}

}  // namespace

NotifyManager::NotifyManager()
    : values_(StringUtil::Split(PlayerPrefs::GetString(NOTIFY_DATA_PREFS), u"\n", true)),
      filterLevel_(static_cast<FilterLevel>(VelmoPlugin::GetNotificationFilter())) {
  // The manager built last is the one GetInstance returns.
  instance_ = this;
}

// Clears the instance if it is still this object, so that destroying an older manager doesn't hide
// a newer one. The exchange writes what it found into its first argument, hence the local copy of
// the pointer.
NotifyManager::~NotifyManager() {
  NotifyManager* self = this;
  instance_.compare_exchange_strong(self, nullptr);
}

void NotifyManager::SendString(int id, int64_t delay, std::u16string_view text,
                               std::u16string_view customField) {
  VelmoPlugin::SendNotification(delay, text, IdField(id) + u" " + WithLevel(customField, 0));
}

// With id 5 and no custom field the options become "@id 0 @level 0 @id 5 @multiline on ": the 0 is
// kLocalId, and the default level lands between the two ids.
void NotifyManager::SendText(int id, int64_t delay, std::u16string_view text,
                             std::u16string_view customField) {
  SendString(kLocalId, delay, text, Multiline(id, customField));
}

// The default level is 1 here, where local notifications use 0. An id of -1 is passed on as empty
// text beside the message.
void NotifyManager::SendPushString(int id, std::u16string_view friendId, std::u16string_view text,
                                   std::u16string_view customField) {
  const Text message = IdField(id) + u"@text " + Text(text) + u" " + WithLevel(customField, 1);
  VelmoBase::GetInstance().ConnectNotificationSend(friendId, message,
                                                   id == -1 ? u"" : JInteger::ToString(id));
}

void NotifyManager::SendPushText(int id, std::u16string_view friendId, std::u16string_view text,
                                 std::u16string_view customField) {
  SendPushString(kPushId, friendId, text, Multiline(id, customField));
}

void NotifyManager::DoNotify() {
  if (!VelmoBase::GetInstance().IsGamePlaying()) return;
  // Cancelling comes first; after OnNotify it could take away what the game has just posted.
  VelmoPlugin::CancelNotifications(false, true);
  OnNotify();
}

void NotifyManager::DoCancel() {
  VelmoPlugin::CancelNotifications(true, VelmoBase::GetInstance().IsGamePlaying());
}

// An exception ends here in the log, also one from the game's OnReceiveValue, so the caller's
// frame goes on.
void NotifyManager::UpdateValues() {
  try {
    const std::vector<Text> arrived = VelmoPlugin::GetNotificationData();
    if (arrived.empty()) return;
    values_.insert(values_.end(), arrived.begin(), arrived.end());
    // Stored before the plugin drops its copy: if storing throws, the plugin still has the values.
    SaveValues();
    VelmoPlugin::RemoveNotificationData();
    OnReceiveValue();
  } catch (const std::exception& failure) {
    Log::Info(u"The values of notifications could not be taken over", failure);
  }
}

std::optional<Text> NotifyManager::GetValue(int index) const {
  if (index < 0 || index >= GetValuesNum()) return std::nullopt;
  return values_[static_cast<size_t>(index)];
}

// The indices mean positions before the call. Going from the back keeps the lower ones valid: {0,
// 2} on a, b, c, d erases c, then a, and leaves b, d. Repeated indices and those outside the list
// have no effect.
void NotifyManager::RemoveValues(std::span<const int> indicies) {
  for (int index = GetValuesNum() - 1; index >= 0; --index) {
    if (std::ranges::count(indicies, index) > 0) values_.erase(values_.begin() + index);
  }
  SaveValues();
}

void NotifyManager::ClearValues() {
  values_.clear();
  SaveValues();
}

void NotifyManager::SaveValues() const {
  PlayerPrefs::SetString(NOTIFY_DATA_PREFS, wire::Join(values_, u"\n"));
}

// Kept twice: the member answers GetFilterLevel, and the plugin's copy is what the next
// constructor reads.
void NotifyManager::SetFilterLevel(FilterLevel level) {
  filterLevel_ = level;
  VelmoPlugin::SetNotificationFilter(static_cast<int>(level));
}

void NotifyManager::RegistFcmToken() {
  if (!VelmoBase::OfflineMode()) JThread(SendToken).Start();
}

}  // namespace velmo::loom
