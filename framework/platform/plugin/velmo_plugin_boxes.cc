#include "framework/input/boxes/gui_boxes.h"
#include "framework/platform/device_call.h"
#include "framework/platform/plugin/velmo_plugin.h"
#include "framework/platform/program_screens.h"
#include "framework/platform/string_util.h"
#include "javalib/exceptions.h"

namespace velmo::loom {
namespace {

using host::Device;

Device::InputPanel MakePanel(std::u16string_view title, std::u16string_view text, int mode,
                             std::u16string_view positive, std::u16string_view negative,
                             int maxLength) {
  return {std::u16string(title),    std::u16string(text),     mode,
          std::u16string(positive), std::u16string(negative), maxLength};
}

}  // namespace

void VelmoPlugin::Deactivate() {
  UiThread::Run([] {
    if (ProgramScreens* screens = ProgramScreens::GetScreens()) screens->Deactivate();
  });
}

VelmoPlugin::PanelResult VelmoPlugin::Unpack(const OptionalText& packed) {
  PanelResult result;
  if (!packed) return result;
  const auto fields = native::util::StringUtil::GetStrArray(*packed);
  for (size_t i = 0; i < std::min(result.size(), fields.size()); ++i) result[i] = fields[i];
  return result;
}

void VelmoPlugin::StartFepPanel(std::u16string_view title, std::u16string_view text, int mode,
                                std::u16string_view positive, std::u16string_view negative,
                                int maxLength) {
  const Device::InputPanel panel = MakePanel(title, text, mode, positive, negative, maxLength);
  if (!Config::GUI_INPUTPANEL) return TellDevice(&Device::StartInputPanel, panel);
  UiThread::Run([panel] {
    GuiBoxes::GetGuiBoxes()->StartGUI_Input(panel.title, panel.text, panel.mode, panel.positive,
                                            panel.negative);
  });
}

bool VelmoPlugin::IsFepPanelFinish() {
  if (!Config::GUI_INPUTPANEL) return AskDevice(true, &Device::IsInputPanelFinish);
  return UiThread::Run([] { return GuiBoxes::GetGuiBoxes()->IsEndGUI(); });
}

VelmoPlugin::PanelResult VelmoPlugin::GetFepPanelResult() {
  if (!Config::GUI_INPUTPANEL) {
    return Unpack(AskDevice(std::nullopt, &Device::GetInputPanelResult));
  }
  return UiThread::Run([]() -> PanelResult {
    const GuiBoxes& boxes = *GuiBoxes::GetGuiBoxes();
    if (boxes.GetGUI_Result() != 1) return {};
    return {boxes.GetGUI_InputText(), boxes.GetGUI_InputText()};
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
                            const OptionalText& buttons, int focus) {
  Deactivate();
  if (Config::GUI_DIALOG) return -1;
  if (!IsOnDevice()) {
    throw InvalidOperationException(u"There is no device to show the message \"" +
                                    std::u16string(title) + u": " + std::u16string(message) +
                                    u"\".");
  }
  return CallDevice(&Device::ShowDialog, type, title, message, buttons, focus);
}

}  // namespace velmo::loom
