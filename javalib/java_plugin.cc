/*
 * Forwards each question about the device to the UI thread and hands the answer back to the
 * caller.
 */
#include "javalib/java_plugin.h"

#include "host/device/device.h"
#include "javalib/ui_thread.h"

namespace velmo::loom {

JavaPlugin::Locale JavaPlugin::GetDefaultLocale() {
  return UiThread::Run([] {
    const auto locale = host::Device::Get().GetLocale();
    return Locale{locale.language, locale.country};
  });
}

std::u16string JavaPlugin::GetDefaultTimeZone() {
  return UiThread::Run([] { return host::Device::Get().GetTimeZone(); });
}

int32_t JavaPlugin::GetUtcOffset(std::u16string_view timezone) {
  // The lambda holds its own copy of the name, so it doesn't depend on the characters behind the
  // caller's view.
  return UiThread::Run(
      [id = std::u16string(timezone)] { return host::Device::Get().GetRawOffset(id); });
}

int64_t JavaPlugin::FreeMemory() {
  return UiThread::Run([] { return host::Device::Get().FreeMemory(); });
}
int64_t JavaPlugin::TotalMemory() {
  return UiThread::Run([] { return host::Device::Get().TotalMemory(); });
}

}  // namespace velmo::loom
