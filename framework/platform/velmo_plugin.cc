/*
 * Forwards the program's start, end and parameters to the device, through TellDevice where no
 * answer is needed and AskDevice where one is.
 */
#include "framework/platform/velmo_plugin.h"

#include "framework/platform/device_call.h"
#include "host/base/text.h"
#include "host/system/system.h"

namespace velmo::loom {

using host::Device;

void VelmoPlugin::Init(int language, bool log) {
  ForgetAnswers();
  TellDevice(&Device::Init, language, log);
  // Comes after Device::Init, so that the device is told to start before it gets its first
  // parameter.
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
