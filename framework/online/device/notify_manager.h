#pragma once

#include <atomic>
#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace velmo::loom {

/// Posts the game's notifications while it is in the background, and keeps the values that arrive
/// with notifications, across runs, until the game has taken them. The game derives its own. The
/// values belong to the UI thread.
class NotifyManager {
 public:
  enum class FilterLevel { None, Important, Middle, All };
  static constexpr std::u16string_view NOTIFY_DATA_PREFS = u"_notification_data";
  static constexpr int kLocalId = 0, kPushId = 100;

  virtual ~NotifyManager();

  /// None before the game has made one.
  static NotifyManager* GetInstance() { return instance_; }

  // On this device, `delay` milliseconds from now. A "text" may wrap, a "string" may not.
  // `customField` holds options for the device, such as "@level 2 ".
  static void SendString(int id, int64_t delay, std::u16string_view text,
                         std::u16string_view customField);
  static void SendText(int id, int64_t delay, std::u16string_view text,
                       std::u16string_view customField);
  static void SendString(int64_t delay, std::u16string_view text, std::u16string_view customField) {
    SendString(kLocalId, delay, text, customField);
  }
  static void SendText(int64_t delay, std::u16string_view text, std::u16string_view customField) {
    SendText(kLocalId, delay, text, customField);
  }

  // To another player, through the service: not on the UI thread.
  static void SendPushString(int id, std::u16string_view friendId, std::u16string_view text,
                             std::u16string_view customField);
  static void SendPushText(int id, std::u16string_view friendId, std::u16string_view text,
                           std::u16string_view customField);
  static void SendPushString(std::u16string_view friendId, std::u16string_view text,
                             std::u16string_view customField) {
    SendPushString(kPushId, friendId, text, customField);
  }
  static void SendPushText(std::u16string_view friendId, std::u16string_view text,
                           std::u16string_view customField) {
    SendPushText(kPushId, friendId, text, customField);
  }

  /// The program leaves the front: a game that is being played posts its notifications afresh.
  void DoNotify();
  void DoCancel();

  /// Takes over what has arrived; once a frame.
  void UpdateValues();
  int GetValuesNum() const { return static_cast<int>(values_.size()); }
  /// Oldest first; none outside the list.
  std::optional<std::u16string> GetValue(int index) const;
  void RemoveValues(std::span<const int> indicies);
  void ClearValues();

  FilterLevel GetFilterLevel() const { return filterLevel_; }
  void SetFilterLevel(FilterLevel level);
  bool IsPushEnable() const { return pushEnable_; }
  void SetPushEnable(bool enable) { pushEnable_ = enable; }

  /// Tells the notification server the device's push token, in the background.
  static void RegistFcmToken();

 protected:
  NotifyManager();

  virtual void OnNotify() {}
  virtual void OnReceiveValue() {}

 private:
  void SaveValues() const;

  static inline std::atomic<NotifyManager*> instance_ = nullptr;

  std::vector<std::u16string> values_;
  std::atomic<bool> pushEnable_ = false;
  std::atomic<FilterLevel> filterLevel_;
};

}  // namespace velmo::loom
