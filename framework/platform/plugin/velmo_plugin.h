#pragma once

#include <array>
#include <atomic>
#include <cstdint>
#include <memory>
#include <mutex>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "framework/platform/records/record_map.h"
#include "host/device/device.h"

namespace velmo::loom {

class Bundle;
class Image;
enum class Alignment;
struct Size;
struct SizeF;

/// The program's one door to the device around it. Every operation may be called from any thread:
/// it runs on the UI thread while the caller waits. Builds that don't run on a device get fixed
/// answers.
class VelmoPlugin {
 public:
  using OptionalText = std::optional<std::u16string>;
  using Bytes = std::vector<uint8_t>;

  static void Init(int language, bool log);
  static void Finish();
  static void SetParam(std::u16string_view key, std::u16string_view value);
  /// Empty for an unknown key.
  static std::u16string GetParam(std::u16string_view key);

  // The device and its screen
  static int GetSDK();
  static std::u16string GetRelease();
  /// The release without anything but digits and dots.
  static std::u16string GetReleaseNumber();
  static bool IsTablet();
  static int GetSystemBarHeight();
  static int GetStatusBarHeight();
  static int GetStatusBarPosition();
  /// The engine's version as one number: 5.6.4 gives 564.
  static int GetLoomVarsion();
  static void Fullscreen(bool on);
  static bool IsFullscreen();
  /// The screen's size in pixels; while a text is entered, the size before that.
  static int GetWidth();
  static int GetHeight();
  /// The part of the screen that belongs to the application, in pixels.
  static int GetAppWidth();
  static int GetAppHeight();
  static void UpdateAppSize();
  static void ResetAppSize();
  static void ResetResolution();
  static Size GetSteamScreenSize();
  /// The percentage by which width x height units fill the application's area.
  static float GetScaleRatio(int width, int height);
  static std::u16string GetPackageName();
  static float Get_iOSVersionF() { return 0; }
  static std::u16string Get_iOSVersionS() { return u"Unknown"; }
  static constexpr std::array<std::u16string_view, 7> REGION_NAMES{u"jp", u"us", u"eu", u"asia",
                                                                   u"hk", u"ko", u"tw"};
  static int GetRegionIndex() { return 0; }
  static std::u16string GetRegionName() { return std::u16string(REGION_NAMES[0]); }

  // Screens with a cut-out
  static constexpr int SAFEAREA_LEFT = 0;
  static constexpr int SAFEAREA_TOP = 1;
  static constexpr int SAFEAREA_RIGHT = 2;
  static constexpr int SAFEAREA_BOTTOM = 3;
  static constexpr int SAFEAREA_MAX = 4;
  static bool IsBezelless();
  /// The insets to keep free; none without a cut-out.
  static std::optional<std::array<int, SAFEAREA_MAX>> GetSafeArea(bool asymmetrical);
  static Alignment GetSensorHousing();
  /// The side of the cut-out that the editor's preview shows.
  static std::atomic<Alignment> sensorHousingAlignment_;

  // The device's store and files
  static void PutPreference(std::u16string_view key, std::span<const uint8_t> data);
  static std::optional<Bytes> GetPreference(std::u16string_view key);
  static void RemovePreference(std::u16string_view key);
  static std::vector<std::u16string> GetPreferenceKeys();
  /// Saves a picture for the player. "{date}" in the name, or a name that is only an extension,
  /// gets the current date; `saved` receives the final name.
  static bool SaveToSd(std::u16string_view file, std::span<const uint8_t> data);
  static bool SaveToSd(std::u16string_view file, std::span<const uint8_t> data,
                       OptionalText& saved);
  /// Only the editor has a folder for captures.
  static bool SaveToTmpCaptureDirectory(std::u16string_view file, std::span<const uint8_t> data,
                                        OptionalText& saved);
  static void DeleteTmpCaptureDirectory() {}
  static bool FileExists(std::u16string_view path);
  static std::optional<Bytes> ReadFile(std::u16string_view path);
  static int CopySaveDirectory(std::u16string_view /*src*/, std::u16string_view /*dst*/) {
    return 0;
  }
  static bool ExistsSaveDirectory(std::u16string_view name);

  // Text drawn by the device. None when there is nothing to show.
  static std::shared_ptr<Image> MakeFontTexture(std::u16string_view text, int color, int size);
  static std::shared_ptr<Image> MakeFontTextureBold(std::u16string_view text, int color, int size,
                                                    int outlineWidth, int outlineQuality);
  static SizeF GetFontTextureSize(std::u16string_view text, int size);

  // Services
  static bool SetClockTime(int64_t time, int precision);
  static int64_t GetClockTime();
  static void LogAndroidOnly(std::u16string_view text);
  /// State (2 while charging) and level in percent.
  static std::array<int, 2> GetBatteryInfo();
  static void ShowToast(std::u16string_view text, int duration);
  /// Waits and vibrations in turn, milliseconds.
  static void Vibrator(std::span<const int64_t> pattern);
  static bool SupportsDepth24();
  static bool IsWeakDrawDevice() { return false; }
  static bool IsWeakDrawDevice(std::span<const std::u16string> /*devNG*/) { return false; }
  static bool IsDeviceSoundStopOnResume();
  static bool IsOfferboardRestriction() { return false; }
  static bool IsOwner();
  static int64_t GetSerialNumberForUser();
  static std::u16string GetModel();
  static OptionalText GetErrMsg();
  static void QuestionDialog_PushNotify() {}
  static void BackupCreate() {}
  static bool BackupExists() { return false; }
  static bool BackupRestore() { return false; }
  static int64_t GetServerResponseTime() { return 0; }

  // Other applications
  static bool IsInstalledApplication(std::u16string_view packageName);
  static OptionalText InstalledApplicationList();
  /// With `notInstalledMarket` a package that can't be launched opens its store page.
  static bool LaunchApplication(std::u16string_view pkg, std::u16string_view args,
                                bool notInstalledMarket);
  static std::u16string GetLaunchArguments();
  /// Response code, message and bonus data.
  static std::array<OptionalText, 3> LaunchBonusFlow(std::u16string_view data, int requestCode);
  /// The value under a key of the referrer, or the whole of it.
  static OptionalText GetInstallReferrer(const OptionalText& key = std::nullopt);
  static void LaunchVori(std::u16string_view data, int type, int number);
  static std::optional<host::Intent> CreateVoriIntent(std::u16string_view data, int type,
                                                      int number);
  static bool HasIntent();
  static OptionalText GetIntentAction();
  static OptionalText GetIntentPackage();
  static OptionalText GetIntentScheme();
  static std::optional<Bundle> GetIntentExtras();
  static void setEmptyIntent();
  using ResultExtra = std::pair<std::u16string, std::u16string>;
  static void SetResult(int resultCode, std::span<const ResultExtra> extras);

  // Records shared with other applications
  static void InsertSQL(std::u16string_view table, const RecordMap& records);
  static void UpdateSQL(std::u16string_view table, const RecordMap& records,
                        const OptionalText& where, std::span<const std::u16string> whereArgs);
  static void DeleteSQL(std::u16string_view table, const OptionalText& where,
                        std::span<const std::u16string> whereArgs);
  /// `where` has the form column=value.
  static bool ExistsSQL(std::u16string_view table, const OptionalText& where);
  static std::optional<std::vector<RecordMap>> SelectSQL(std::u16string_view table,
                                                         const OptionalText& get,
                                                         const OptionalText& where);

  // Notifications. `delay` is in milliseconds from now.
  static void SendNotification(int64_t delay, std::u16string_view text, std::u16string_view option);
  static void CancelNotifications(bool notify, bool alarm);
  static void ClearNotifications(bool notify, bool alarm) { CancelNotifications(notify, alarm); }
  static OptionalText GetGCMRegistrationId();
  static void SetGCMRegistrationId(std::u16string_view regId);
  static bool CheckPlayServices();
  static std::vector<std::u16string> GetNotificationData();
  static std::vector<std::u16string> GetNotificationDataDirect() { return GetNotificationData(); }
  static void RemoveNotificationData();
  static void SetNotificationFilter(int filterLevel);
  static int GetNotificationFilter();
  static void SetNotificationBackground(bool enable);
  static void StartNotificationEnableDialog() {}
  static bool CheckNotification() { return true; }
  static void jumpNotificationSettings() {}

  // Store pages, sharing, settings
  static void jumpStore(std::u16string_view /*ID*/) {}
  static void JumpStore(int64_t /*appID*/) {}
  static void jumpStoreVelmosoft() {}
  static void ShowDetailsSettings();
  static void ShowShareChooser(std::u16string_view text, std::u16string_view url,
                               std::u16string_view imagePath);
  static void Share(std::u16string_view /*text*/, std::u16string_view /*url*/,
                    std::u16string_view /*textureUrl*/) {}
  static void StartAdvertisingId();
  /// The state of the search for the id; 0 once it has ended.
  static int CheckAdvertisingId();
  static std::u16string GetAdvertisingId();

  // Permissions, by their full names
  static bool HasPermission(std::u16string_view name);
  /// The device will not ask the player for this permission again.
  static bool CheckPermissionConfirmAfter(std::u16string_view name);
  /// The application's request, without explanation and callback.
  static void RequestPermission(std::u16string_view name, bool changeReboot);
  /// Asks the player; the answer reaches the application as a message.
  static void RequestPermission2(std::u16string_view name);
  static void LaunchSetting();

  // Services of other platforms: trophies, platform account, rankings, cloud saves
  static void TrophyInitialise() {}
  static void TrophyTerminate() {}
  static void TrophyUnlock(int /*trophyId*/) {}
  static bool TrophyIsUnlock(int /*trophyId*/) { return false; }
  static void AuthenticateNativeUser() {}
  static bool IsAuthenticateNativeUser() { return false; }
  static OptionalText GetAuthenticateNativeUserName() { return std::nullopt; }
  static std::shared_ptr<Image> GetAuthenticateNativeUserImage() { return nullptr; }
  static void ShowScores() {}
  static void SendScore(std::u16string_view /*scoreID*/, int64_t /*score*/) {}
  static void StartRankingLoad(std::u16string_view /*scoreIDs*/) {}
  static int IsEndRankingLoad() { return -1; }
  static std::u16string GetResultRankingLoad() { return u""; }
  static void AchievementShow() {}
  static void AchievementSend(std::u16string_view /*achievementID*/, int /*progress*/) {}
  static void AchievementLoad() {}
  static void AchievementResetAll();
  static void iCloudLoadStart(std::u16string_view /*key*/) {}
  static void iCloudLoadEnded() {}
  static void iCloudSave(std::u16string_view /*key*/, std::span<const uint8_t> /*dat*/) {}
  static int iCloudLoadingCount() { return 0; }
  static bool iCloudCheckUpdateSync() { return false; }
  static void StartArcadeSplash() {}
  static bool IsEndArcadeSplash() { return true; }
  static int IsPB() { return 0; }
  static std::array<std::u16string, 2> GetLanguageCode(bool /*reCheck*/) { return {u"ja", u"JP"}; }

  // The maker's membership application and the data kept under its account. The cloud calls wait
  // for the network: not on the UI thread.
  static bool IsInstalledVelmoClub();
  static OptionalText GetAccount();
  static bool CloseVelmoClub();
  static std::optional<Bytes> GetCloudData();
  static void SetCloudData(std::span<const uint8_t> data);

  // Text entry. Results: something when the positive button was pressed, then the text.
  using PanelResult = std::array<OptionalText, 2>;
  static void StartFepPanel(std::u16string_view title, std::u16string_view text, int mode,
                            std::u16string_view positive, std::u16string_view negative,
                            int maxLength);
  static bool IsFepPanelFinish();
  static PanelResult GetFepPanelResult();
  static PanelResult ShowFepPanel(std::u16string_view title, std::u16string_view text, int mode,
                                  std::u16string_view positive, std::u16string_view negative,
                                  int maxLength);
  /// Waits for one line of text.
  static std::u16string ImeOnBlock(std::u16string_view text, int displayMode, int inputMode);
  static constexpr int INPUT_IDOK = 1;
  static constexpr int INPUT_IDCANCEL = 2;
  static void startInputPanel() {}
  static bool isEndInputPanel() { return true; }
  static OptionalText getResultInputPanel() { return std::nullopt; }

  // Boxes
  /// Waits for the answer, one of `Dialog`'s results; -1 when the program shows its own boxes.
  /// `buttons` are comma-separated; without them the type has its own. The cursor starts on the one
  /// at `focus`.
  static int ShowDialog(int type, std::u16string_view title, std::u16string_view message,
                        const OptionalText& buttons, int focus = 0);
  static void StartLanguagePanel(std::span<const std::u16string> languages, int index,
                                 const OptionalText& customPackLocation, int mode);
  static bool IsLanguagePanelFinish();
  /// Nothing when the player chose nothing; the index of the chosen language; "-1" and the address
  /// of a language pack; "-2" and the language of a template to make; "-3" for the help page.
  static PanelResult GetLanguagePanelResult();

 private:
  /// Before a box opens the screens forget what they were doing: time passes without them.
  static void Deactivate();
  static PanelResult Unpack(const OptionalText& packed);

  /// A new run asks the device afresh.
  static void ForgetAnswers();
};

}  // namespace velmo::loom
