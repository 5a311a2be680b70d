/*
 * Gives tests a device that does nothing but keep a record. Each override hands its own name and
 * arguments to `Do`, which turns them into one line of `calls` and looks up an answer by the
 * method's name; `CreateEmbeddedPage` alone goes its own way. A test makes the object first, sets
 * answers with `Say`, runs the code under test and then compares `TakeCalls`. No method changes
 * what another answers, so a value that was set is not found again by its getter.
 */
#pragma once

#include <any>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <type_traits>
#include <utility>
#include <vector>

#include "host/base/text.h"
#include "host/device/device.h"

namespace host {

/// Takes the device's place in tests: writes down every call, as in `SetParam("key", "value")`, and
/// answers what the test said, else 0, false or nothing.
class RecordingDevice : public Device {
 public:
  // Code that asks for the current device gets this one from here on, so it has to be made before
  // the code under test runs.
  RecordingDevice() { Device::Set(this); }
  // Leaves no device set, not the one from before. This keeps a dead object from being called, but
  // with two recorders alive the end of either would unset the other.
  ~RecordingDevice() override { Device::Set(nullptr); }

  // One line for each call, in the order they came.
  std::vector<std::string> calls;
  /// What the next embedded page is.
  std::unique_ptr<EmbeddedPage> page;

  /// The answer must have exactly the type that the method returns.
  template <typename Answer>
  void Say(const std::string& method, Answer answer) {
    // The answer holds for every later call of that method, whatever its arguments, until another
    // replaces it. The type is the argument's own: `GetParam` needs a std::u16string and not a
    // bare literal, and a method that returns int64_t needs more than a plain 5, which is an int.
    answers_[method] = std::move(answer);
  }
  // Empties the record as well, so the next check sees only the calls made since.
  std::vector<std::string> TakeCalls() { return std::exchange(calls, {}); }

  // `__func__` is the name of the function it stands in, so each override has to pass it on
  // itself; inside `Do` it would always read `Do`.
  void Init(int language, bool log) override { Do<void>(__func__, language, log); }
  void Finish() override { Do<void>(__func__); }
  void SetParam(const std::u16string& key, const std::u16string& value) override {
    Do<void>(__func__, key, value);
  }
  std::u16string GetParam(const std::u16string& key) override {
    return Do<std::u16string>(__func__, key);
  }
  Locale GetLocale() override { return Do<Locale>(__func__); }
  std::u16string GetTimeZone() override { return Do<std::u16string>(__func__); }
  int GetRawOffset(const std::u16string& timezone) override { return Do<int>(__func__, timezone); }
  int64_t FreeMemory() override { return Do<int64_t>(__func__); }
  int64_t TotalMemory() override { return Do<int64_t>(__func__); }
  int GetSdk() override { return Do<int>(__func__); }
  std::u16string GetRelease() override { return Do<std::u16string>(__func__); }
  std::u16string GetModel() override { return Do<std::u16string>(__func__); }
  std::u16string GetGlExtensions() override { return Do<std::u16string>(__func__); }
  int64_t GetSerialNumberForUser() override { return Do<int64_t>(__func__); }
  std::u16string GetPackageName() override { return Do<std::u16string>(__func__); }
  bool IsTablet() override { return Do<bool>(__func__); }
  int GetSystemBarHeight() override { return Do<int>(__func__); }
  int GetStatusBarHeight() override { return Do<int>(__func__); }
  int GetStatusBarPosition() override { return Do<int>(__func__); }
  void Fullscreen(bool on) override { Do<void>(__func__, on); }
  int GetAppWidth() override { return Do<int>(__func__); }
  int GetAppHeight() override { return Do<int>(__func__); }
  // The answer has to be given as a float, such as 200.0f; 200 or 200.0 has another type and makes
  // the call throw.
  float GetScaleRatio(int width, int height, int reserved, int banner) override {
    return Do<float>(__func__, width, height, reserved, banner);
  }
  // Nothing is stored: `ExistPreference` goes on answering false and `GetPreference` an empty
  // array until the test says otherwise. The bytes 1 and 2 are written down as {1 2}.
  void PutPreference(const std::u16string& key, const Bytes& data) override {
    Do<void>(__func__, key, data);
  }
  bool ExistPreference(const std::u16string& key) override { return Do<bool>(__func__, key); }
  Bytes GetPreference(const std::u16string& key) override { return Do<Bytes>(__func__, key); }
  void RemovePreference(const std::u16string& key) override { Do<void>(__func__, key); }
  OptionalText GetPreferenceKeys() override { return Do<OptionalText>(__func__); }
  bool SaveToSd(const std::u16string& file, const Bytes& data) override {
    return Do<bool>(__func__, file, data);
  }
  bool FileExists(const std::u16string& path) override { return Do<bool>(__func__, path); }
  Bytes ReadFile(const std::u16string& path) override { return Do<Bytes>(__func__, path); }
  Bytes MakeFontTexture(const std::u16string& text, int argb, int size) override {
    return Do<Bytes>(__func__, text, argb, size);
  }
  Bytes MakeFontTextureBold(const std::u16string& text, int argb, int size, int width,
                            int quality) override {
    return Do<Bytes>(__func__, text, argb, size, width, quality);
  }
  Bytes GetFontTextureSize(const std::u16string& text, int size) override {
    return Do<Bytes>(__func__, text, size);
  }
  void SetClockTime(int64_t milliseconds, int precision) override {
    Do<void>(__func__, milliseconds, precision);
  }
  int64_t GetClockTime() override { return Do<int64_t>(__func__); }
  // Without an answer both numbers are 0.
  std::array<int, 2> GetBatteryInfo() override { return Do<std::array<int, 2>>(__func__); }
  void ShowToast(const std::u16string& text, int duration) override {
    Do<void>(__func__, text, duration);
  }
  void Vibrator(const std::vector<int64_t>& pattern) override { Do<void>(__func__, pattern); }
  OptionalText GetErrMsg() override { return Do<OptionalText>(__func__); }
  bool IsInstalledApplication(const std::u16string& package) override {
    return Do<bool>(__func__, package);
  }
  OptionalText InstalledApplicationList() override { return Do<OptionalText>(__func__); }
  bool LaunchApplication(const std::u16string& package, const std::u16string& arguments) override {
    return Do<bool>(__func__, package, arguments);
  }
  std::u16string GetLaunchArguments() override { return Do<std::u16string>(__func__); }
  // Without an answer the pointer is null. One that is set must be stored as exactly this pointer
  // type, not as a pointer to a derived class, and every call then shares the same object.
  std::shared_ptr<DeviceWorker> LaunchBonusFlowAsync(const std::u16string& data,
                                                     int request_code) override {
    return Do<std::shared_ptr<DeviceWorker>>(__func__, data, request_code);
  }
  OptionalText GetInstallReferrer() override { return Do<OptionalText>(__func__); }
  bool HasIntent() override { return Do<bool>(__func__); }
  OptionalText GetIntentAction() override { return Do<OptionalText>(__func__); }
  OptionalText GetIntentPackage() override { return Do<OptionalText>(__func__); }
  OptionalText GetIntentScheme() override { return Do<OptionalText>(__func__); }
  std::u16string GetIntentExtras() override { return Do<std::u16string>(__func__); }
  void SetEmptyIntent() override { Do<void>(__func__); }
  void SetResult(int code, const std::u16string& extras) override {
    Do<void>(__func__, code, extras);
  }
  bool IsAnswered(const Intent& intent) override { return Do<bool>(__func__, intent); }
  void StartActivity(const Intent& intent) override { Do<void>(__func__, intent); }
  void StartChooser(const Intent& intent) override { Do<void>(__func__, intent); }
  bool CloseVelmoClub() override { return Do<bool>(__func__); }
  void InsertSQL(const std::u16string& table, const Bytes& record) override {
    Do<void>(__func__, table, record);
  }
  // A missing condition is written as none without quotes, which keeps it apart from the text
  // "none". The arguments follow as one list in braces.
  void UpdateSQL(const std::u16string& table, const Bytes& record, const OptionalText& where,
                 const std::vector<std::u16string>& arguments) override {
    Do<void>(__func__, table, record, where, arguments);
  }
  void DeleteSQL(const std::u16string& table, const OptionalText& where,
                 const std::vector<std::u16string>& arguments) override {
    Do<void>(__func__, table, where, arguments);
  }
  // Having no answer means no value at all here, which is not the same as an empty array. To
  // answer with bytes, wrap them in the std::optional first.
  std::optional<Bytes> SelectSQL(const std::u16string& table, const OptionalText& columns,
                                 const OptionalText& where) override {
    return Do<std::optional<Bytes>>(__func__, table, columns, where);
  }
  void SendNotification(int64_t time, const std::u16string& text,
                        const std::u16string& option) override {
    Do<void>(__func__, time, text, option);
  }
  void CancelNotifications(bool notify, bool alarm) override { Do<void>(__func__, notify, alarm); }
  OptionalText GetGCMRegistrationId() override { return Do<OptionalText>(__func__); }
  void SetGCMRegistrationId(const std::u16string& id) override { Do<void>(__func__, id); }
  bool CheckPlayServices() override { return Do<bool>(__func__); }
  std::vector<std::u16string> GetNotificationData() override {
    return Do<std::vector<std::u16string>>(__func__);
  }
  // Only noted down: `GetNotificationData` goes on giving the same answer afterwards.
  void RemoveNotificationData() override { Do<void>(__func__); }
  void SetNotificationFilter(int level) override { Do<void>(__func__, level); }
  int GetNotificationFilter() override { return Do<int>(__func__); }
  void SetNotificationBackground(bool background) override { Do<void>(__func__, background); }
  void ShowDetailsSettings() override { Do<void>(__func__); }
  void LaunchSetting() override { Do<void>(__func__); }
  bool HasPermission(const std::u16string& name) override { return Do<bool>(__func__, name); }
  bool CheckPermissionConfirmAfter(const std::u16string& name) override {
    return Do<bool>(__func__, name);
  }
  // Grants nothing. To play a user who agrees, the test has to set new answers for the two checks
  // above.
  void RequestPermission(const std::u16string& name) override { Do<void>(__func__, name); }
  void StartAdvertisingId() override { Do<void>(__func__); }
  int CheckAdvertisingId() override { return Do<int>(__func__); }
  std::u16string GetAdvertisingId() override { return Do<std::u16string>(__func__); }
  int ShowDialog(int type, const std::u16string& title, const std::u16string& message,
                 const OptionalText& buttons, int focus) override {
    // The focus is written down only when it is not the first button, so an ordinary dialog has
    // four arguments: `ShowDialog(3, "a", "b", none)`, but `ShowDialog(3, "a", "b", none, 1)` with
    // the second button chosen.
    if (focus > 0) return Do<int>(__func__, type, title, message, buttons, focus);
    return Do<int>(__func__, type, title, message, buttons);
  }
  void StartInputPanel(const InputPanel& panel) override { Do<void>(__func__, panel); }
  // False until the test says otherwise, so code that waits for the panel in a loop would never
  // come back. Set this to true and give `GetInputPanelResult` an answer before running it.
  bool IsInputPanelFinish() override { return Do<bool>(__func__); }
  OptionalText GetInputPanelResult() override { return Do<OptionalText>(__func__); }
  OptionalText ShowInputPanel(const InputPanel& panel) override {
    return Do<OptionalText>(__func__, panel);
  }
  std::u16string ImeOnBlock(const std::u16string& text, int display_mode, int input_mode) override {
    return Do<std::u16string>(__func__, text, display_mode, input_mode);
  }
  void StartLanguagePanel(const std::vector<std::u16string>& languages, int index,
                          const OptionalText& location, int mode) override {
    Do<void>(__func__, languages, index, location, mode);
  }
  // As with the input panel, a loop that waits for this needs an answer of true beforehand.
  bool IsLanguagePanelFinish() override { return Do<bool>(__func__); }
  OptionalText GetLanguagePanelResult() override { return Do<OptionalText>(__func__); }
  std::shared_ptr<BannerView> CreateAdMobView(int size, const std::u16string& unit_id,
                                              bool fullscreen, int location) override {
    return Do<std::shared_ptr<BannerView>>(__func__, size, unit_id, fullscreen, location);
  }
  void RemoveAdMobView() override { Do<void>(__func__); }
  // Null unless an answer is set, so code that uses the view at once needs one.
  std::shared_ptr<InterstitialView> StartInterstitialAd(const std::u16string& unit_id) override {
    return Do<std::shared_ptr<InterstitialView>>(__func__, unit_id);
  }
  void InitApp(int language, bool log) override { Do<void>(__func__, language, log); }
  void FinishApp() override { Do<void>(__func__); }
  void LaunchMailer(const std::u16string& subject, const std::u16string& text,
                    const std::u16string& code) override {
    Do<void>(__func__, subject, text, code);
  }
  bool CreateTab() override { return Do<bool>(__func__); }
  void LaunchUrl(const std::u16string& url) override { Do<void>(__func__, url); }
  void CreateWebBox() override { Do<void>(__func__); }
  void SetViewRect(int x, int y, int width, int height) override {
    Do<void>(__func__, x, y, width, height);
  }
  void LoadUrl(const std::u16string& url) override { Do<void>(__func__, url); }
  void DisposeWebBox() override { Do<void>(__func__); }
  bool IsWebBoxVisible() override { return Do<bool>(__func__); }
  // Does not reach `IsWebBoxVisible`, which keeps its own answer.
  void SetWebBoxVisible(bool visible) override { Do<void>(__func__, visible); }

  // The page cannot be an answer of `Say`, because std::any holds only what can be copied and a
  // std::unique_ptr cannot. It is handed over to the caller, so a second call gets null unless the
  // test puts a new page in place.
  std::unique_ptr<EmbeddedPage> CreateEmbeddedPage() override {
    calls.push_back("CreateEmbeddedPage()");
    return std::move(page);
  }

 private:
  // Writes the call down and finds its answer. `Do<bool>("SaveToSd", u"a.png", Bytes{7})` adds
  // `SaveToSd("a.png", {7})` and returns the stored bool, or false if there is none. The comma
  // between arguments depends on the list not being empty, so no `Format` may return an empty
  // text; even an empty string gives its two quotes.
  template <typename Result, typename... Arguments>
  Result Do(const char* method, const Arguments&... arguments) {
    std::string list;
    ((list += (list.empty() ? "" : ", ") + Format(arguments)), ...);
    // The call is noted before its answer is looked up, so it is on record even if the answer has
    // the wrong type and the cast throws. The inner brackets are needed: `method` is a plain
    // pointer and can be joined to a std::string, but not to a literal.
    calls.push_back(method + ("(" + list + ")"));
    if constexpr (!std::is_void_v<Result>) {
      const auto answer = answers_.find(method);
      // The cast does not convert; it throws std::bad_any_cast unless the stored type is `Result`
      // itself. It returns a copy, so the answer stays for the next call.
      return answer == answers_.end() ? Result{} : std::any_cast<Result>(answer->second);
    }
  }

  // Arguments should arrive as real strings: a bare pointer to characters would prefer this
  // overload to the one for text and be written as true.
  static std::string Format(bool value) { return value ? "true" : "false"; }
  static std::string Format(int value) { return std::to_string(value); }
  static std::string Format(int64_t value) { return std::to_string(value); }
  static std::string Format(uint8_t value) { return std::to_string(value); }
  // Quotes inside the text are not escaped, so a text that holds some shows them as they are.
  static std::string Format(const std::u16string& text) { return '"' + ToUtf8(text) + '"'; }
  static std::string Format(const OptionalText& text) { return text ? Format(*text) : "none"; }
  // The fields stand in a fixed order without names, as if they were separate arguments. A change
  // of this order changes what tests have to expect.
  static std::string Format(const InputPanel& panel) {
    return Format(panel.title) + ", " + Format(panel.text) + ", " + Format(panel.mode) + ", " +
           Format(panel.positive) + ", " + Format(panel.negative) + ", " + Format(panel.max_length);
  }
  // Type and package follow each other without a gap: action `A`, type `t` and package `p` give `A
  // tp`. Each extra is added as `; key=value`, with the key unquoted.
  static std::string Format(const Intent& intent) {
    std::string text = ToUtf8(intent.action + u' ' + intent.type + intent.package);
    for (const auto& [key, value] : intent.extras) {
      // Every type that an extra can hold needs a `Format` of its own, or this does not compile.
      text += "; " + ToUtf8(key) + "=" + std::visit([](const auto& v) { return Format(v); }, value);
    }
    return text;
  }
  // Items are parted by blanks and not by commas, so a list can be told from several arguments:
  // two texts give {"a" "b"}, and an empty list gives {}.
  template <typename Item>
  static std::string Format(const std::vector<Item>& items) {
    std::string list;
    for (const Item& item : items) list += (list.empty() ? "" : " ") + Format(item);
    return "{" + list + "}";
  }

  // Keyed by the bare method name, as `__func__` gives it. A misspelt name in `Say` raises no
  // error; its answer is just never found.
  std::map<std::string, std::any> answers_;
};

}  // namespace host
