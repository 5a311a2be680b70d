/*
 * Hands the start and end of the game's plug-in, and letters for the mail program, straight on to
 * the device through `CallDevice`, keeping no state.
 */
#include "framework/platform/app_plugin.h"

#include "framework/platform/device_call.h"

namespace velmo::loom {

using host::Device;

void AppPlugin::Init(int language, bool log) {
  CallDevice(&Device::InitApp, language, log);
}

void AppPlugin::Finish() {
  CallDevice(&Device::FinishApp);
}

void AppPlugin::LaunchMailer(std::u16string_view subject, std::u16string_view text,
                             std::u16string_view code) {
  CallDevice(&Device::LaunchMailer, subject, text, code);
}

}  // namespace velmo::loom
