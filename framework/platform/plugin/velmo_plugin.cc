/*
 * Starts and ends the connection to the device and passes it named parameters. Calls go through
 * TellDevice and AskDevice, so a build without a device ignores the orders and gets an empty text
 * from GetParam.
 */
#include "framework/platform/plugin/velmo_plugin.h"

#include "framework/platform/device_call.h"
#include "framework/util/text/translator.h"
#include "host/base/text.h"
#include "host/device/words.h"
#include "host/system/system.h"

namespace velmo::loom {

namespace {

using host::Device;

// None stands for "no translation": a text that comes back unchanged counts as untranslated,
// except in Japanese, where the text itself is the answer.
std::optional<std::u16string> Translate(const std::u16string& japanese) {
  if (Translator::Get().Japanese()) return japanese;
  const std::u16string translated = Translator::Get().TranslateText(japanese);
  return translated == japanese ? std::nullopt : std::optional(translated);
}

}  // namespace

void VelmoPlugin::Init(int language, bool log) {
  // Remembered answers go first and the translator is set before the device's own Init, so neither
  // is left from an earlier run when it starts.
  ForgetAnswers();
  host::Words::SetTranslator(Translate);
  TellDevice(&Device::Init, language, log);
  SetParam(u"LOOM_VERSION", host::ToUtf16(host::System::EngineVersion()));
}

void VelmoPlugin::Finish() {
  TellDevice(&Device::Finish);
}

void VelmoPlugin::SetParam(std::u16string_view key, std::u16string_view value) {
  TellDevice(&Device::SetParam, key, value);
}

std::u16string VelmoPlugin::GetParam(std::u16string_view key) {
  return AskDevice(u"", &Device::GetParam, key);
}

}  // namespace velmo::loom
