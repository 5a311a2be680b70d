/*
 * Lets the player change the language through the platform's chooser panel. A drawn button leaves
 * its callback in a static field, and a touch on it pushes the form. The form's first Update opens
 * the panel, later ones poll it, and the answer is applied before the form closes. Downloads
 * therefore go on without this form, which is why the address, the callback and SwitchTo are
 * static.
 */
#include "game/online/screens/language_form.h"

#include "framework/input/surface/touch_event.h"
#include "framework/io/files/storage.h"
#include "framework/lang/language.h"
#include "framework/online/http.h"
#include "framework/online/velmo_base.h"
#include "framework/platform/plugin/velmo_plugin.h"
#include "framework/settings/config.h"
#include "framework/util/log.h"
#include "framework/util/text/web_address.h"
#include "game/online/screens/http_form.h"
#include "game/online/screens/language_template.h"
#include "game/online/screens/pack_button.h"
#include "game/screens/base/form_manager.h"
#include "game/screens/sub/paint.h"
#include "game/screens/sub/sub_form.h"
#include "game/util/online_settings.h"
#include "javalib/numbers.h"

namespace game {
namespace {

constexpr PackButton kButton{Zuvareza::BUTTON_LANGUAGE, 20160614};
// What the chooser answers in place of a row.
constexpr int kDownload = -1, kSendTemplate = -2, kHelp = -3;

/// None also when the player's file is not a pack.
std::optional<LanguagePackEntry> FindCustomPack() {
  const auto location = Language::GetCustomLanguagePackLocation();
  try {
    const auto data = Storage::Read(Storage::MEDIA_DATAFOLDER, false, u"_custom_lang_pack.csv");
    if (!location || !data) return std::nullopt;
    const LanguagePackInfo info = Language::GetLanguagePackInfo(*data);
    // Title "A" by author "B" is listed as "A@B", without an author just as "A". The entry's file
    // is the pack's location, which OpenChooser compares with the language in use.
    return LanguagePackEntry{info.Title + (info.Author.empty() ? u"" : u"@" + info.Author),
                             *location, info.Code};
  } catch (const std::exception& failure) {
    // A broken file costs only its own row: the failure is logged and the chooser opens with the
    // packaged languages.
    Log::Info(Describe(failure));
    return std::nullopt;
  }
}

/// Templates travel by way of the service.
int RowsThatLeadNowhere() {
  // Templates need all three: language creation enabled, online mode and a known server. The help
  // flag is looked at only when they are offered.
  const bool canShare = Language::IsLanguageCreate() && !VelmoBase::OfflineMode() &&
                        !VelmoBase::GetInstance().GetCommonServer().empty();
  if (!canShare) return LanguageForm::kWithoutTemplates;
  return OnlineSettings::Get().languagePackHelpPage.empty() ? LanguageForm::kWithoutHelp : 0;
}

/// Translations of any length fit their boxes only with the automatic layout.
void WarnOfPlainLayoutOnce() {
  static bool warningTextLayout_ = false;
  // The flag is set at the first call whatever the layout is, so the check happens once per run,
  // not once per frame.
  if (std::exchange(warningTextLayout_, true) || Graphics::IsAutoTextLayout()) return;
  VelmoPlugin::ShowToast(
      u"自動テキストレイアウトが無効になっています。\n"
      u"Graphics.SetAutoTextLayout() を使って有効にする事を推奨します。",
      0);
}

}  // namespace

void LanguageForm::DrawButton(Graphics& g, Callback callback, int anchor) {
  const Pixel at = PackButton::Place(anchor);
  DrawButton(g, at.x, at.y, callback);
}

void LanguageForm::DrawButton(Graphics& g, int x, int y, Callback callback) {
  if (!Language::IsLanguageSwitch()) return;
  // Kept for the form, which OnButtonTouch creates without a callback. The button drawn last
  // decides what runs after a change; when switching is disabled, nothing is stored.
  callback_ = callback;
  const paint::Origin corner(g, 0, 0);
  kButton.Draw(g, {x, y});
  Language::DrawNewLanguage(g, x, y, -1, 8);
  if (Config::DEBUG) WarnOfPlainLayoutOnce();
}

bool LanguageForm::OnButtonTouch(const TouchEvent& e) {
  // Every touch the button owns is reported as used, though only the release opens the form.
  if (!kButton.Owns(e)) return false;
  if (e.type == TouchEvent::TYPE_UP) {
    FormManager::GetInstance().Push(std::make_shared<LanguageForm>());
  }
  return true;
}

bool LanguageForm::Update() {
  MyFormBase::Update();
  formMan_->DrawAllForms();
  // The exchange makes the first update open the panel and each later one ask whether it is
  // finished.
  if (!std::exchange(start_, true)) {
    OpenChooser();
  } else if (VelmoPlugin::IsLanguagePanelFinish()) {
    const auto [answer, detail] = VelmoPlugin::GetLanguagePanelResult();
    // No answer means that nothing was chosen, and the form just closes.
    if (answer) Apply(JInteger::ParseInt(*answer), detail.value_or(u""));
    Pop();
  }
  return true;
}

void LanguageForm::OpenChooser() {
  languages_ = Language::GetSystemLanguagePackFiles();
  // The custom pack goes last. Names are added in the order of languages_, because the panel
  // answers with a row number that Apply uses as an index.
  if (auto custom = FindCustomPack()) languages_.push_back(std::move(*custom));
  std::vector<std::u16string> names;
  int current = 0;
  for (const LanguagePackEntry& language : languages_) {
    // The size before adding is this entry's row. If no entry matches the language in use, the
    // first row stays selected.
    if (language.File == Language::GetLanguagePackFile()) current = static_cast<int>(names.size());
    names.push_back(language.Title);
  }
  if (!langDownloadUrl_) langDownloadUrl_ = Language::GetCustomLanguagePackLocation();
  // The flags are separate bits: asking for an address (1) without a help page (4) gives 5.
  VelmoPlugin::StartLanguagePanel(names, current, langDownloadUrl_, mode_ | RowsThatLeadNowhere());
}

void LanguageForm::Apply(int answer, const std::u16string& detail) {
  const std::u16string& helpPage = OnlineSettings::Get().languagePackHelpPage;
  if (answer == kDownload) {
    Download(WebAddress::Tidy(detail));
  } else if (answer == kSendTemplate) {
    Push(MakeLanguageTemplateUpload(detail == u"ja"));
  } else if (answer == kHelp) {
    // Negative answers are commands, the others rows. For rows, at() raises on a number out of
    // range, and picking the current language changes nothing.
    if (!helpPage.empty()) Canvas::OpenBrowser(helpPage);
  } else if (languages_.at(answer).File != Language::GetLanguagePackFile()) {
    SwitchTo(languages_[answer].File, std::nullopt);
  }
}

void LanguageForm::Download(const std::u16string& url) {
  // Stored before the download, so that after a failure the new chooser starts with the address
  // just typed.
  langDownloadUrl_ = url;
  // Both steps hold the address by value and nothing of the form, since Update pops the form right
  // after Apply.
  const auto fetch = [url](HttpForm::ResultData& result) {
    // The address is the player's own, whose server may know no https.
    const RequestOptions asTyped{.check = false, .secure = false};
    try {
      result.Add(u"pack", Http::Connect(url, std::nullopt, asTyped).front());
    } catch (const std::exception&) {
      // The status is noted on the worker while the failure is fresh; raising again is what makes
      // HttpForm report a failure.
      result.Add(u"status", Http::GetErrorStatus());
      throw;
    }
  };
  const auto use = [url](HttpForm::ResultData& result) {
    // Relies on fetch leaving "pack" after success and "status" after a failure.
    if (result.Succeed) return SwitchTo(url, *result.Get<Bytes>(u"pack"));
    constexpr int kNotFound = 404;
    FormManager& forms = FormManager::GetInstance();
    // The last one pushed is on top: the player sees the error, then for a 404 the hint about the
    // address, then the chooser again.
    forms.Push(std::make_shared<LanguageForm>(kAskAddress));
    if (*result.Get<int>(u"status") == kNotFound) {  // seen once the box above it has closed
      forms.Push(SubForm::MakeDialog(u"その場所には何もありません。\nアドレスは合っていますか？"));
    }
    forms.Push(SubForm::MakeDialog(result.Error));
  };
  const auto download = std::make_shared<HttpForm>(fetch, use);
  // Makes the result step run after failures too, so it can put the chooser beneath the message.
  download->ProcessError = false;
  Push(download);
}

void LanguageForm::SwitchTo(const std::u16string& file, const std::optional<Bytes>& data) {
  // The callback runs only if the pack was accepted and a button has supplied one.
  if (Language::SetLanguagePack(file, data, true) && callback_) callback_();
}

}  // namespace game
