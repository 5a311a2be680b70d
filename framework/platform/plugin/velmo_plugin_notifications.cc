/*
 * Passes the game's requests about notifications and registration ids on to the device object.
 * Commands go through TellDevice and questions through AskDevice, which is also given a default
 * answer. Sending builds its own closure for the UI thread instead, as it has to work out a time
 * there.
 */
#include "framework/platform/device_call.h"
#include "framework/platform/plugin/velmo_plugin.h"
#include "javalib/jsystem.h"

namespace velmo::loom {

using host::Device;

void VelmoPlugin::SendNotification(int64_t delay, std::u16string_view text,
                                   std::u16string_view option) {
  if (!IsOnDevice()) return;
  // The closure owns copies of both texts: views would dangle if it ran after the caller's buffers
  // were gone.
  UiThread::Run([delay, text = std::u16string(text), option = std::u16string(option)] {
    // The delay counts from when the closure runs: 5000 at clock 100000 asks for 105000.
    Device::Get().SendNotification(JSystem::CurrentTimeMillis() + delay, text, option);
  });
}

void VelmoPlugin::CancelNotifications(bool notify, bool alarm) {
  // With both flags false the device isn't called.
  if (notify || alarm) TellDevice(&Device::CancelNotifications, notify, alarm);
}

VelmoPlugin::OptionalText VelmoPlugin::GetGCMRegistrationId() {
  return AskDevice(std::nullopt, &Device::GetGCMRegistrationId);
}
void VelmoPlugin::SetGCMRegistrationId(std::u16string_view regId) {
  TellDevice(&Device::SetGCMRegistrationId, regId);
}
bool VelmoPlugin::CheckPlayServices() {
  return AskDevice(false, &Device::CheckPlayServices);
}

std::vector<std::u16string> VelmoPlugin::GetNotificationData() {
  return AskDevice({}, &Device::GetNotificationData);
}
void VelmoPlugin::RemoveNotificationData() {
  TellDevice(&Device::RemoveNotificationData);
}

void VelmoPlugin::SetNotificationFilter(int filterLevel) {
  TellDevice(&Device::SetNotificationFilter, filterLevel);
}
int VelmoPlugin::GetNotificationFilter() {
  return AskDevice(0, &Device::GetNotificationFilter);
}
void VelmoPlugin::SetNotificationBackground(bool enable) {
  TellDevice(&Device::SetNotificationBackground, enable);
}

}  // namespace velmo::loom
