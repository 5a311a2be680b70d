/*
 * Lets the player choose a language, either in the program's own form or in the device's panel, as
 * `Config::FORM_LANGUAGESELECT` decides. A caller starts the panel, asks until it is finished and
 * then fetches the result; all three steps must take the same branch.
 */
#include "framework/forms/library/language_select_form.h"
#include "framework/forms/manager/form_manager_base.h"
#include "framework/lang/language.h"
#include "framework/platform/device_call.h"
#include "framework/platform/plugin/velmo_plugin.h"

namespace velmo::loom {
namespace {

using host::Device;

/// The chooser that stands in for the device's. UI thread only.
std::shared_ptr<LanguageSelectForm> languageDialog_;

}  // namespace

void VelmoPlugin::StartLanguagePanel(std::span<const std::u16string> languages, int index,
                                     const OptionalText& customPackLocation, int mode) {
  Deactivate();
  // The span only borrows the caller's strings. The copy can be captured by value and handed to
  // either chooser.
  std::vector<std::u16string> names(languages.begin(), languages.end());
  if (Config::FORM_LANGUAGESELECT) {
    UiThread::Run([names, index, customPackLocation] {
      languageDialog_ = std::make_shared<LanguageSelectForm>(names, index, customPackLocation);
      FormManagerBase::GetInstance()->Push(languageDialog_);
    });
  } else {
    TellDevice(&Device::StartLanguagePanel, names, index, customPackLocation, mode);
  }
  UiThread::Run(&Language::SaveNewLanguage);
}

bool VelmoPlugin::IsLanguagePanelFinish() {
  // The caller's screen is not updated while the program's own chooser lies above it.
  if (Config::FORM_LANGUAGESELECT || Config::BUILD_TYPE == Config::BUILDTYPE_HATCH) return true;
  return AskDevice(true, &Device::IsLanguagePanelFinish);
}

VelmoPlugin::PanelResult VelmoPlugin::GetLanguagePanelResult() {
  if (!Config::FORM_LANGUAGESELECT) {
    return Unpack(AskDevice(std::nullopt, &Device::GetLanguagePanelResult));
  }
  return UiThread::Run([]() -> PanelResult {
    // Gives up the form with the first call, so a second one gets an empty result. It runs on the
    // UI thread because `languageDialog_` belongs to it.
    const auto dialog = std::exchange(languageDialog_, nullptr);
    return dialog ? dialog->GetResults() : PanelResult{};
  });
}

}  // namespace velmo::loom
