#include <mutex>

#include "framework/app/application.h"
#include "framework/forms/library/language_select_form.h"
#include "framework/forms/manager/form_manager_base.h"
#include "framework/lang/language.h"
#include "framework/platform/device_call.h"
#include "framework/platform/plugin/velmo_plugin.h"
#include "framework/platform/string_util.h"
#include "javalib/exceptions.h"

namespace velmo::loom {
namespace {

using host::Device;
using OptionalText = VelmoPlugin::OptionalText;
using PanelResult = VelmoPlugin::PanelResult;

/// The chooser that stands in for the device's. UI thread only.
std::shared_ptr<LanguageSelectForm> languageDialog_;

/// Before a box opens the screens forget what they were doing: time passes without them.
void Deactivate() {
  UiThread::Run([] {
    if (IApplication* app = IApplication::GetCurrentApp()) app->Deactivate();
  });
}

PanelResult Unpack(const OptionalText& packed) {
  PanelResult result;
  if (!packed) return result;
  const auto fields = native::util::StringUtil::GetStrArray(*packed);
  for (size_t i = 0; i < std::min(result.size(), fields.size()); ++i) result[i] = fields[i];
  return result;
}

Device::InputPanel MakePanel(std::u16string_view title, std::u16string_view text, int mode,
                             std::u16string_view positive, std::u16string_view negative,
                             int maxLength) {
  return {std::u16string(title),    std::u16string(text),     mode,
          std::u16string(positive), std::u16string(negative), maxLength};
}

}  // namespace

void VelmoPlugin::StartFepPanel(std::u16string_view title, std::u16string_view text, int mode,
                                std::u16string_view positive, std::u16string_view negative,
                                int maxLength) {
  const Device::InputPanel panel = MakePanel(title, text, mode, positive, negative, maxLength);
  if (!Config::GUI_INPUTPANEL) return TellDevice(&Device::StartInputPanel, panel);
  UiThread::Run([panel] {
    IApplication::GetCurrentApp()->StartGUI_Input(panel.title, panel.text, panel.mode,
                                                  panel.positive, panel.negative);
  });
}

bool VelmoPlugin::IsFepPanelFinish() {
  if (!Config::GUI_INPUTPANEL) return AskDevice(true, &Device::IsInputPanelFinish);
  return UiThread::Run([] { return IApplication::GetCurrentApp()->IsEndGUI(); });
}

VelmoPlugin::PanelResult VelmoPlugin::GetFepPanelResult() {
  if (!Config::GUI_INPUTPANEL) {
    return Unpack(AskDevice(std::nullopt, &Device::GetInputPanelResult));
  }
  return UiThread::Run([]() -> PanelResult {
    const IApplication& app = *IApplication::GetCurrentApp();
    if (app.GetGUI_Result() != 1) return {};
    return {app.GetGUI_InputText(), app.GetGUI_InputText()};
  });
}

VelmoPlugin::PanelResult VelmoPlugin::ShowFepPanel(std::u16string_view title,
                                                   std::u16string_view text, int mode,
                                                   std::u16string_view positive,
                                                   std::u16string_view negative, int maxLength) {
  Deactivate();
  if (Config::GUI_INPUTPANEL) {
    throw InvalidOperationException(u"\t\t<<< DA ME DEATH >>>\tCustom Keyboard Change! [A]\t\t");
  }
  return Unpack(AskDevice(std::nullopt, &Device::ShowInputPanel,
                          MakePanel(title, text, mode, positive, negative, maxLength)));
}

std::u16string VelmoPlugin::ImeOnBlock(std::u16string_view text, int displayMode, int inputMode) {
  Deactivate();
  return AskDevice(std::u16string(text), &Device::ImeOnBlock, text, displayMode, inputMode);
}

int VelmoPlugin::ShowDialog(int type, std::u16string_view title, std::u16string_view message,
                            const OptionalText& buttons) {
  Deactivate();
  if (Config::GUI_DIALOG) return -1;
  if (!IsOnDevice()) {
    throw InvalidOperationException(u"There is no device to show the message \"" +
                                    std::u16string(title) + u": " + std::u16string(message) +
                                    u"\".");
  }
  return CallDevice(&Device::ShowDialog, type, title, message, buttons);
}

void VelmoPlugin::StartLanguagePanel(std::span<const std::u16string> languages, int index,
                                     const OptionalText& customPackLocation, int mode) {
  Deactivate();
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
    const auto dialog = std::exchange(languageDialog_, nullptr);
    return dialog ? dialog->GetResults() : PanelResult{};
  });
}

}  // namespace velmo::loom
