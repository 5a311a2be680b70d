#pragma once

#include <array>
#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <utility>
#include <variant>
#include <vector>

#include "host/files/files.h"

namespace host {

using OptionalText = std::optional<std::u16string>;

/// A long job on the device's side, asked now and then whether it still runs.
class DeviceWorker {
 public:
  virtual ~DeviceWorker() = default;
  virtual bool IsRunning() = 0;
  virtual OptionalText GetResult() = 0;
};

/// A banner of the ad network at the edge of the screen.
class BannerView {
 public:
  virtual ~BannerView() = default;
  virtual void Start() = 0;
  virtual bool IsStart() = 0;
  virtual bool IsLoad() = 0;
  virtual int GetAdHeight() = 0;
};

/// An advert that fills the screen. Its states are numbered by who shows it.
class InterstitialView {
 public:
  virtual ~InterstitialView() = default;
  virtual int GetState() = 0;
  virtual void Show() = 0;
};

/// A web page drawn inside the program's window.
class EmbeddedPage {
 public:
  struct Events {
    std::function<void(const std::u16string&)> message, error, loaded;
  };
  virtual ~EmbeddedPage() = default;
  virtual void Init(Events events) = 0;
  virtual void LoadURL(const std::u16string& url) = 0;
  virtual void SetMargins(int left, int top, int right, int bottom) = 0;
  virtual void SetVisibility(bool visible) = 0;
  virtual bool GetVisibility() = 0;
  virtual bool CanGoBack() = 0;
  virtual void GoBack() = 0;
};

/// A request to another program.
struct Intent {
  using Extra = std::variant<int, std::u16string>;

  std::u16string action, type;
  std::u16string package, class_name;  // who must answer; empty for anybody
  int flags = 0;
  std::vector<std::pair<std::u16string, Extra>> extras;
};

/// The device around the program, as the program was written for a phone: its own store, its boxes,
/// notifications, other programs and adverts. Texts called packed are comma-separated lists of
/// quoted texts. UI thread only.
class Device {
 public:
  virtual ~Device() = default;

  /// The device of this run: the desktop one unless another was set.
  static Device& Get();
  /// For tests; none for the desktop device again.
  static void Set(Device* device);

  virtual void Init(int language, bool log) = 0;
  virtual void Finish() = 0;
  virtual void SetParam(const std::u16string& key, const std::u16string& value) = 0;
  /// Empty for an unknown key.
  virtual std::u16string GetParam(const std::u16string& key) = 0;

  // What it is
  struct Locale {
    std::u16string language, country;
  };
  virtual Locale GetLocale() = 0;
  virtual std::u16string GetTimeZone() = 0;
  /// Milliseconds east of UTC without daylight saving; 0 for an unknown zone.
  virtual int GetRawOffset(const std::u16string& timezone) = 0;
  virtual int64_t FreeMemory() = 0;
  virtual int64_t TotalMemory() = 0;
  virtual int GetSdk() = 0;
  virtual std::u16string GetRelease() = 0;
  virtual std::u16string GetModel() = 0;
  virtual std::u16string GetGlExtensions() = 0;
  virtual int64_t GetSerialNumberForUser() = 0;
  virtual std::u16string GetPackageName() = 0;
  virtual bool IsTablet() = 0;

  // Its screen, in pixels of the full resolution
  virtual int GetSystemBarHeight() = 0;
  virtual int GetStatusBarHeight() = 0;
  virtual int GetStatusBarPosition() = 0;
  virtual void Fullscreen(bool on) = 0;
  virtual int GetAppWidth() = 0;
  virtual int GetAppHeight() = 0;
  /// The percentage by which width x height units fill the application's area; `banner` is the
  /// banner's height in pixels of the current resolution, as a negative number.
  virtual float GetScaleRatio(int width, int height, int reserved, int banner) = 0;

  // Its store and files
  virtual void PutPreference(const std::u16string& key, const Bytes& data) = 0;
  virtual bool ExistPreference(const std::u16string& key) = 0;
  virtual Bytes GetPreference(const std::u16string& key) = 0;
  virtual void RemovePreference(const std::u16string& key) = 0;
  virtual OptionalText GetPreferenceKeys() = 0;  // packed
  virtual bool SaveToSd(const std::u16string& file, const Bytes& data) = 0;
  virtual bool FileExists(const std::u16string& path) = 0;
  virtual Bytes ReadFile(const std::u16string& path) = 0;

  // Text drawn by the device. Pictures are big-endian: width, height, then ARGB pixels from the
  // top row down; a size is two floats. Empty when there is nothing to draw.
  virtual Bytes MakeFontTexture(const std::u16string& text, int argb, int size) = 0;
  virtual Bytes MakeFontTextureBold(const std::u16string& text, int argb, int size, int width,
                                    int quality) = 0;
  virtual Bytes GetFontTextureSize(const std::u16string& text, int size) = 0;

  // Services
  virtual void SetClockTime(int64_t milliseconds, int precision) = 0;
  virtual int64_t GetClockTime() = 0;
  /// State (2 charging, 3 discharging, 5 full) and level in percent.
  virtual std::array<int, 2> GetBatteryInfo() = 0;
  virtual void ShowToast(const std::u16string& text, int duration) = 0;
  virtual void Vibrator(const std::vector<int64_t>& pattern) = 0;
  virtual OptionalText GetErrMsg() = 0;

  // Other programs
  virtual bool IsInstalledApplication(const std::u16string& package) = 0;
  virtual OptionalText InstalledApplicationList() = 0;
  virtual bool LaunchApplication(const std::u16string& package,
                                 const std::u16string& arguments) = 0;
  virtual std::u16string GetLaunchArguments() = 0;
  virtual std::shared_ptr<DeviceWorker> LaunchBonusFlowAsync(const std::u16string& data,
                                                             int request_code) = 0;
  virtual OptionalText GetInstallReferrer() = 0;
  virtual bool HasIntent() = 0;
  virtual OptionalText GetIntentAction() = 0;
  virtual OptionalText GetIntentPackage() = 0;
  virtual OptionalText GetIntentScheme() = 0;
  virtual std::u16string GetIntentExtras() = 0;
  virtual void SetEmptyIntent() = 0;
  virtual void SetResult(int code, const std::u16string& extras) = 0;
  /// Whether some program answers the intent.
  virtual bool IsAnswered(const Intent& intent) = 0;
  virtual void StartActivity(const Intent& intent) = 0;
  /// Lets the player choose who gets what the intent carries.
  virtual void StartChooser(const Intent& intent) = 0;
  virtual bool CloseVelmoClub() = 0;

  // The database shared with other programs; records are packed as bytes
  virtual void InsertSQL(const std::u16string& table, const Bytes& record) = 0;
  virtual void UpdateSQL(const std::u16string& table, const Bytes& record,
                         const OptionalText& where,
                         const std::vector<std::u16string>& arguments) = 0;
  virtual void DeleteSQL(const std::u16string& table, const OptionalText& where,
                         const std::vector<std::u16string>& arguments) = 0;
  virtual std::optional<Bytes> SelectSQL(const std::u16string& table, const OptionalText& columns,
                                         const OptionalText& where) = 0;

  // Notifications
  virtual void SendNotification(int64_t time, const std::u16string& text,
                                const std::u16string& option) = 0;
  virtual void CancelNotifications(bool notify, bool alarm) = 0;
  virtual OptionalText GetGCMRegistrationId() = 0;
  virtual void SetGCMRegistrationId(const std::u16string& id) = 0;
  virtual bool CheckPlayServices() = 0;
  virtual std::vector<std::u16string> GetNotificationData() = 0;
  virtual void RemoveNotificationData() = 0;
  virtual void SetNotificationFilter(int level) = 0;
  virtual int GetNotificationFilter() = 0;
  virtual void SetNotificationBackground(bool background) = 0;

  // Settings, permissions, advertising id
  virtual void ShowDetailsSettings() = 0;
  virtual void LaunchSetting() = 0;
  virtual bool HasPermission(const std::u16string& name) = 0;
  virtual bool CheckPermissionConfirmAfter(const std::u16string& name) = 0;
  /// The answer comes as a message, "OnPermit" or "OnNotPermit", with the permission's name.
  virtual void RequestPermission(const std::u16string& name) = 0;
  virtual void StartAdvertisingId() = 0;
  virtual int CheckAdvertisingId() = 0;
  virtual std::u16string GetAdvertisingId() = 0;

  // Boxes
  /// Waits for the answer. `buttons` are comma-separated; without them the type has its own. The
  /// cursor starts on the one at `focus`.
  virtual int ShowDialog(int type, const std::u16string& title, const std::u16string& message,
                         const OptionalText& buttons, int focus) = 0;
  struct InputPanel {
    std::u16string title, text;
    int mode = 0;
    std::u16string positive, negative;
    int max_length = 0;
  };
  virtual void StartInputPanel(const InputPanel& panel) = 0;
  virtual bool IsInputPanelFinish() = 0;
  /// Packed: something when the positive button was pressed, then the text.
  virtual OptionalText GetInputPanelResult() = 0;
  virtual OptionalText ShowInputPanel(const InputPanel& panel) = 0;
  virtual std::u16string ImeOnBlock(const std::u16string& text, int display_mode,
                                    int input_mode) = 0;
  virtual void StartLanguagePanel(const std::vector<std::u16string>& languages, int index,
                                  const OptionalText& location, int mode) = 0;
  virtual bool IsLanguagePanelFinish() = 0;
  virtual OptionalText GetLanguagePanelResult() = 0;  // packed

  // Adverts; none when the device shows no adverts
  virtual std::shared_ptr<BannerView> CreateAdMobView(int size, const std::u16string& unit_id,
                                                      bool fullscreen, int location) = 0;
  virtual void RemoveAdMobView() = 0;
  virtual std::shared_ptr<InterstitialView> StartInterstitialAd(const std::u16string& unit_id) = 0;

  // The game's own plug-in
  virtual void InitApp(int language, bool log) = 0;
  virtual void FinishApp() = 0;
  /// `code` is the part of the text that its reader enters into the program; empty without one.
  virtual void LaunchMailer(const std::u16string& subject, const std::u16string& text,
                            const std::u16string& code) = 0;

  // Web pages. A page that the player closes is reported by the message "OnWebViewClose" to
  // "WebBox".
  /// Over the program; false when nothing can show it.
  virtual bool CreateTab() = 0;
  virtual void LaunchUrl(const std::u16string& url) = 0;
  /// In a rectangle of the screen.
  virtual void CreateWebBox() = 0;
  virtual void SetViewRect(int x, int y, int width, int height) = 0;
  virtual void LoadUrl(const std::u16string& url) = 0;
  virtual void DisposeWebBox() = 0;
  virtual bool IsWebBoxVisible() = 0;
  virtual void SetWebBoxVisible(bool visible) = 0;
  /// None when the device can't embed pages.
  virtual std::unique_ptr<EmbeddedPage> CreateEmbeddedPage() = 0;
};

}  // namespace host
