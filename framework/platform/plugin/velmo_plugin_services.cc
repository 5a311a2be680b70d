/*
 * Reaches assorted services of the device, such as its clock, battery, toasts, vibration, graphics
 * extensions, model and user. Where there is no device, the methods give a stand-by answer, write
 * to the log or do nothing, so callers needn't test for it themselves.
 */
#include <algorithm>

#include "framework/platform/device_call.h"
#include "framework/platform/plugin/velmo_plugin.h"
#include "framework/util/log.h"
#include "host/base/log.h"
#include "javalib/jsystem.h"

namespace velmo::loom {

using host::Device;

bool VelmoPlugin::SetClockTime(int64_t time, int precision) {
  LogAndroidOnly(u"[VelmoPlugin.SetClockTime] 1");
  // Run hands back the closure's result: true says that the device was called, not that its clock
  // did change.
  const bool set = UiThread::Run([time, precision] {
    LogAndroidOnly(u"[VelmoPlugin.SetClockTime] [RunOnUiThread] 1-1");
    if (!IsOnDevice()) return false;
    LogAndroidOnly(u"[VelmoPlugin.SetClockTime] [RunOnUiThread] 1-2");
    Device::Get().SetClockTime(time, precision);
    LogAndroidOnly(u"[VelmoPlugin.SetClockTime] [RunOnUiThread] 1-3");
    return true;
  });
  LogAndroidOnly(u"[VelmoPlugin.SetClockTime] 2");
  return set;
}

int64_t VelmoPlugin::GetClockTime() {
  return IsOnDevice() ? CallDevice(&Device::GetClockTime) : JSystem::CurrentTimeMillis();
}

void VelmoPlugin::LogAndroidOnly(std::u16string_view text) {
  if (IsOnDevice() && Config::PRINT) Log::Info(text);
}

std::array<int, 2> VelmoPlugin::GetBatteryInfo() {
  return AskDevice({0, 0}, &Device::GetBatteryInfo);
}

void VelmoPlugin::ShowToast(std::u16string_view text, int duration) {
  // Without a device the text goes to the log, and the duration is dropped.
  if (!IsOnDevice()) return host::WriteLog(text);
  CallDevice(&Device::ShowToast, text, duration);
}

void VelmoPlugin::Vibrator(std::span<const int64_t> pattern) {
  TellDevice(&Device::Vibrator, std::vector(pattern.begin(), pattern.end()));
}

bool VelmoPlugin::SupportsDepth24() {
  if (!IsOnDevice()) return true;
  std::u16string extensions = CallDevice(&Device::GetGlExtensions);
  // Raises ASCII letters so that the search ignores case: 'd' is 100, and 100 - 97 + 65 gives 68,
  // which is 'D'.
  std::transform(extensions.begin(), extensions.end(), extensions.begin(),
                 [](char16_t c) { return c >= u'a' && c <= u'z' ? c - u'a' + u'A' : c; });
  return extensions.find(u"GL_OES_DEPTH24") != extensions.npos;
}

bool VelmoPlugin::IsDeviceSoundStopOnResume() {
  constexpr std::u16string_view kModels[] = {u"SC-56B", u"SM-A226B", u"SM-A225F", u"SM-A225M",
                                             u"SCV48",  u"SC-41A",   u"SM-A415x"};
  const std::u16string model = Config::GetPlatform();
  // A listed name may stand anywhere in the platform text, but its case must match.
  return std::any_of(std::begin(kModels), std::end(kModels),
                     [&](std::u16string_view name) { return model.find(name) != model.npos; });
}

bool VelmoPlugin::IsOwner() {
  // Systems below SDK 17 answer 0 as well, so their user counts as the owner.
  return GetSerialNumberForUser() == 0;
}

int64_t VelmoPlugin::GetSerialNumberForUser() {
  constexpr int kFirstWithUsers = 17;
  // Android has user serial numbers since API level 17; on older systems the device must not be
  // asked for one.
  return GetSDK() >= kFirstWithUsers ? AskDevice(0, &Device::GetSerialNumberForUser) : 0;
}

std::u16string VelmoPlugin::GetModel() {
  return AskDevice(Config::LOOM_EDITOR ? u"Editor" : u"Android", &Device::GetModel);
}

VelmoPlugin::OptionalText VelmoPlugin::GetErrMsg() {
  return AskDevice(std::nullopt, &Device::GetErrMsg);
}

}  // namespace velmo::loom
