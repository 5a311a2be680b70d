/*
 * Leads out of the game or asks about what surrounds it: settings pages, the share chooser, the
 * advertising id and permissions. Most of it is a single call to the device. Sharing first
 * assembles an Android intent, and one of the two ways to request a permission goes through
 * PermissionRequests instead.
 */
#include "framework/platform/boxes/permission_requests.h"
#include "framework/platform/device_call.h"
#include "framework/platform/plugin/velmo_plugin.h"

namespace velmo::loom {

using host::Device;

void VelmoPlugin::ShowDetailsSettings() {
  TellDevice(&Device::ShowDetailsSettings);
}

void VelmoPlugin::ShowShareChooser(std::u16string_view text, std::u16string_view url,
                                   std::u16string_view imagePath) {
  constexpr int kGrantReadPermission = 1;
  std::u16string shared(text);
  // A tab parts the two: text "Hi" and url "u" are shared as "Hi", a tab and "u".
  if (!url.empty()) shared += u'\t' + std::u16string(url);
  host::Intent intent{.action = u"android.intent.action.SEND",
                      .type = imagePath.empty() ? u"text/plain" : u"image/png"};
  if (!shared.empty()) intent.extras.emplace_back(u"android.intent.extra.TEXT", shared);
  if (!imagePath.empty()) {
    // Android's grant to the receiving app to read the URI in the intent; without it the image may
    // be unreadable there.
    intent.flags = kGrantReadPermission;
    intent.extras.emplace_back(u"android.intent.extra.STREAM", std::u16string(imagePath));
  }
  TellDevice(&Device::StartChooser, intent);
}

void VelmoPlugin::StartAdvertisingId() {
  TellDevice(&Device::StartAdvertisingId);
}
int VelmoPlugin::CheckAdvertisingId() {
  return AskDevice(0, &Device::CheckAdvertisingId);
}
std::u16string VelmoPlugin::GetAdvertisingId() {
  return AskDevice(u"", &Device::GetAdvertisingId);
}

bool VelmoPlugin::HasPermission(std::u16string_view name) {
  // An empty name stands for no permission needed, so it counts as granted without a call.
  return name.empty() || AskDevice(true, &Device::HasPermission, name);
}
bool VelmoPlugin::CheckPermissionConfirmAfter(std::u16string_view name) {
  return !name.empty() && AskDevice(false, &Device::CheckPermissionConfirmAfter, name);
}
void VelmoPlugin::RequestPermission(std::u16string_view name, bool changeReboot) {
  // With no PermissionRequests object the request is dropped, and the caller isn't told.
  if (PermissionRequests* app = PermissionRequests::GetPermissionRequests()) {
    app->RequestPermission(name, std::nullopt, changeReboot, nullptr);
  }
}
void VelmoPlugin::RequestPermission2(std::u16string_view name) {
  if (!name.empty()) TellDevice(&Device::RequestPermission, name);
}
void VelmoPlugin::LaunchSetting() {
  TellDevice(&Device::LaunchSetting);
}

}  // namespace velmo::loom
