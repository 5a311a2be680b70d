/*
 * Declares the device that Device::Get returns unless another was set. Bodies written here are
 * fixed answers or do nothing, except that LoadUrl passes its page on; methods that need the
 * system, the window or stored data are only declared. Their shared state is small: settings and
 * notifications are made on first use, while the clock and the battery remember what was last set
 * or read. Nothing here locks, as the interface belongs to the UI thread.
 */
#pragma once

#include <map>
#include <memory>
#include <optional>
#include <string>

#include "host/device/device.h"
#include "host/device/notification_list.h"
#include "host/device/power_supply.h"

namespace host {

// Declaring the boxes is enough for the shared_ptr members below: a shared_ptr fixes its deleter
// where the object is created. A unique_ptr would need the full types wherever the device is
// destroyed.
class InputBox;
class LanguageBox;

/// The device that a desktop offers: real where a desktop has the thing, a quiet "no" where only a
/// phone does. Without a window nothing waits for the player: boxes take their default answer.
class DesktopDevice : public Device {
 public:
  void Init(int language, bool log) override;
  void Finish() override;
  void SetParam(const std::u16string& key, const std::u16string& value) override;
  std::u16string GetParam(const std::u16string& key) override;

  Locale GetLocale() override;
  std::u16string GetTimeZone() override;
  int GetRawOffset(const std::u16string& timezone) override;
  int64_t FreeMemory() override;
  int64_t TotalMemory() override;
  int GetSdk() override { return 33; }
  // Goes with GetSdk: Android 13 is API level 33, so the two change together.
  std::u16string GetRelease() override { return u"13"; }
  std::u16string GetModel() override;
  std::u16string GetGlExtensions() override { return u"GL_OES_depth24"; }
  int64_t GetSerialNumberForUser() override { return 0; }
  // Endings like "ja" or "enL" would fix the program's language.
  std::u16string GetPackageName() override { return u"net.velmosoft.desktop.island"; }
  bool IsTablet() override { return false; }

  int GetSystemBarHeight() override { return 0; }
  int GetStatusBarHeight() override { return 0; }
  int GetStatusBarPosition() override { return 0; }
  void Fullscreen(bool /*on*/) override {}  // there is no status bar to hide
  int GetAppWidth() override;
  int GetAppHeight() override;
  float GetScaleRatio(int width, int height, int reserved, int banner) override;

  // The program's own preferences are one file each and are written at once. They don't pass
  // through settings_, so Finish has nothing to save for them.
  void PutPreference(const std::u16string& key, const Bytes& data) override;
  bool ExistPreference(const std::u16string& key) override;
  Bytes GetPreference(const std::u16string& key) override;
  void RemovePreference(const std::u16string& key) override;
  OptionalText GetPreferenceKeys() override;
  bool SaveToSd(const std::u16string& file, const Bytes& data) override;
  bool FileExists(const std::u16string& path) override;
  Bytes ReadFile(const std::u16string& path) override;

  // Plain text is drawn as bold text of width 0, so both go through the same drawing code.
  Bytes MakeFontTexture(const std::u16string& text, int argb, int size) override;
  Bytes MakeFontTextureBold(const std::u16string& text, int argb, int size, int width,
                            int quality) override;
  Bytes GetFontTextureSize(const std::u16string& text, int size) override;

  void SetClockTime(int64_t milliseconds, int precision) override;
  int64_t GetClockTime() override;
  std::array<int, 2> GetBatteryInfo() override;
  void ShowToast(const std::u16string& text, int duration) override;
  void Vibrator(const std::vector<int64_t>& /*pattern*/) override {}
  OptionalText GetErrMsg() override { return std::nullopt; }

  bool IsInstalledApplication(const std::u16string& /*package*/) override { return false; }
  OptionalText InstalledApplicationList() override { return u""; }
  bool LaunchApplication(const std::u16string& /*package*/,
                         const std::u16string& /*arguments*/) override {
    return false;
  }
  // The arguments joined by spaces. One that is empty or holds a space, ASCII or ideographic, is
  // put in quotes so that it stays one argument: a, b c and an empty one give a "b c" "".
  std::u16string GetLaunchArguments() override;
  // The worker is never null and has already finished, so a caller that polls IsRunning goes
  // straight on to the fixed result.
  std::shared_ptr<DeviceWorker> LaunchBonusFlowAsync(const std::u16string& data,
                                                     int request_code) override;
  OptionalText GetInstallReferrer() override { return u""; }
  // In keeping with this, action, package and scheme are nullopt; the extras are an empty text
  // because their type has no way to be absent.
  bool HasIntent() override { return false; }
  OptionalText GetIntentAction() override { return std::nullopt; }
  OptionalText GetIntentPackage() override { return std::nullopt; }
  OptionalText GetIntentScheme() override { return std::nullopt; }
  std::u16string GetIntentExtras() override { return u""; }
  void SetEmptyIntent() override {}
  void SetResult(int /*code*/, const std::u16string& /*extras*/) override {}
  bool IsAnswered(const Intent& /*intent*/) override { return false; }
  void StartActivity(const Intent& /*intent*/) override {}
  void StartChooser(const Intent& intent) override;
  bool CloseVelmoClub() override { return false; }

  // Records are dropped here and below, and SelectSQL admits it by giving no answer.
  void InsertSQL(const std::u16string& /*table*/, const Bytes& /*record*/) override {}
  void UpdateSQL(const std::u16string& /*table*/, const Bytes& /*record*/,
                 const OptionalText& /*where*/,
                 const std::vector<std::u16string>& /*arguments*/) override {}
  void DeleteSQL(const std::u16string& /*table*/, const OptionalText& /*where*/,
                 const std::vector<std::u16string>& /*arguments*/) override {}
  std::optional<Bytes> SelectSQL(const std::u16string& /*table*/, const OptionalText& /*columns*/,
                                 const OptionalText& /*where*/) override {
    return std::nullopt;  // an empty answer would say that the records exist
  }

  void SendNotification(int64_t time, const std::u16string& text,
                        const std::u16string& option) override;
  void CancelNotifications(bool notify, bool alarm) override;
  OptionalText GetGCMRegistrationId() override;
  void SetGCMRegistrationId(const std::u16string& id) override;
  bool CheckPlayServices() override { return false; }
  std::vector<std::u16string> GetNotificationData() override { return {}; }
  void RemoveNotificationData() override {}
  void SetNotificationFilter(int level) override;
  int GetNotificationFilter() override;
  void SetNotificationBackground(bool /*background*/) override {}

  void ShowDetailsSettings() override;
  void LaunchSetting() override;
  bool HasPermission(const std::u16string& /*name*/) override { return true; }
  bool CheckPermissionConfirmAfter(const std::u16string& /*name*/) override { return false; }
  // Grants whatever is asked, but still by the "OnPermit" message, since callers wait for that and
  // not for a return value.
  void RequestPermission(const std::u16string& name) override;
  void StartAdvertisingId() override {}
  int CheckAdvertisingId() override { return 0; }
  std::u16string GetAdvertisingId() override { return u""; }

  int ShowDialog(int type, const std::u16string& title, const std::u16string& message,
                 const OptionalText& buttons, int focus) override;
  void StartInputPanel(const InputPanel& panel) override;
  bool IsInputPanelFinish() override;
  OptionalText GetInputPanelResult() override;
  OptionalText ShowInputPanel(const InputPanel& panel) override;
  std::u16string ImeOnBlock(const std::u16string& text, int display_mode, int input_mode) override;
  void StartLanguagePanel(const std::vector<std::u16string>& languages, int index,
                          const OptionalText& location, int mode) override;
  bool IsLanguagePanelFinish() override;
  OptionalText GetLanguagePanelResult() override;

  std::shared_ptr<BannerView> CreateAdMobView(int /*size*/, const std::u16string& /*unit_id*/,
                                              bool /*fullscreen*/, int /*location*/) override {
    return nullptr;
  }
  void RemoveAdMobView() override {}
  std::shared_ptr<InterstitialView> StartInterstitialAd(
      const std::u16string& /*unit_id*/) override {
    return nullptr;
  }

  void InitApp(int /*language*/, bool /*log*/) override {}
  void FinishApp() override {}
  void LaunchMailer(const std::u16string& subject, const std::u16string& text,
                    const std::u16string& code) override;

  // True because the browser can show the page. LaunchUrl opens the address there and sends
  // "OnWebViewClose" right away, so the program doesn't wait for a page whose closing it can't
  // see.
  bool CreateTab() override { return true; }
  void LaunchUrl(const std::u16string& url) override;
  void CreateWebBox() override {}
  void SetViewRect(int /*x*/, int /*y*/, int /*width*/, int /*height*/) override {}
  // The page goes to the browser too, so the rectangle and the visibility set for the web box have
  // no effect on it.
  void LoadUrl(const std::u16string& url) override { LaunchUrl(url); }
  void DisposeWebBox() override {}
  bool IsWebBoxVisible() override { return false; }
  void SetWebBoxVisible(bool /*visible*/) override {}
  std::unique_ptr<EmbeddedPage> CreateEmbeddedPage() override { return nullptr; }

 private:
  /// Into the clipboard, and says so.
  void Copy(const std::u16string& text);
  // Use this and Notifications() instead of the members, which are null until the first call.
  Preferences& Settings();
  NotificationList& Notifications();
  void WatchNotifications();
  /// The window has room for one box: an open one counts as left when the next opens.
  void LeaveOpenBoxes();

  // Held in memory only; Finish doesn't save them.
  std::map<std::u16string, std::u16string> params_;
  std::unique_ptr<Preferences> settings_;  // what the device itself remembers
  // Declared after settings_ and so destroyed before the Preferences it was built on.
  std::unique_ptr<NotificationList> notifications_;
  // True while the routine of WatchNotifications runs; it keeps a second one from being added.
  bool watches_notifications_ = false;
  // Empty until SetClockTime is called; until then GetClockTime gives the system's time. Set to
  // 1,000,000 at 400,000 ms since boot, it holds 600,000, and at 405,000 the clock says 1,005,000.
  std::optional<int64_t> clock_offset_;  // from the monotonic clock to the one that was set
  PowerSupply battery_;
  // From this moment on battery_ is read anew. Starting at 0 makes the first call read; a reading
  // at 50,000 is reused up to 59,999 and replaced from 60,000 on.
  int64_t battery_stale_at_ = 0;  // on the monotonic clock
  std::shared_ptr<InputBox> input_box_;
  std::shared_ptr<LanguageBox> language_box_;
};

}  // namespace host
