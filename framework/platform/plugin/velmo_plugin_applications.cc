#include "framework/platform/async_thread.h"
#include "framework/platform/browser.h"
#include "framework/platform/bundle.h"
#include "framework/platform/device_call.h"
#include "framework/platform/plugin/velmo_plugin.h"
#include "framework/platform/string_util.h"
#include "framework/util/text/blanks.h"
#include "javalib/exceptions.h"

namespace velmo::loom {
namespace {

using host::Device;

/// A value between quotes, where backslashes and quotes have a backslash in front.
std::u16string Quote(std::u16string_view value) {
  std::u16string quoted = u"\"";
  for (const char16_t c : value) {
    if (c == u'"' || c == u'\\') quoted += u'\\';
    quoted += c;
  }
  return quoted + u'"';
}

/// What the intent that started the program says; none when nothing did.
VelmoPlugin::OptionalText AskIntent(VelmoPlugin::OptionalText (Device::*question)()) {
  return VelmoPlugin::HasIntent() ? CallDevice(question) : std::nullopt;
}

}  // namespace

bool VelmoPlugin::IsInstalledApplication(std::u16string_view packageName) {
  return AskDevice(false, &Device::IsInstalledApplication, packageName);
}

VelmoPlugin::OptionalText VelmoPlugin::InstalledApplicationList() {
  return AskDevice(std::nullopt, &Device::InstalledApplicationList);
}

bool VelmoPlugin::LaunchApplication(std::u16string_view pkg, std::u16string_view args,
                                    bool notInstalledMarket) {
  if (!IsOnDevice()) return false;
  const bool launched = CallDevice(&Device::LaunchApplication, pkg, args);
  if (!launched && notInstalledMarket) {
    Browser::Open(u"market://details?id=" + std::u16string(pkg));
  }
  return launched;
}

std::u16string VelmoPlugin::GetLaunchArguments() {
  return AskDevice(u"", &Device::GetLaunchArguments);
}

std::array<VelmoPlugin::OptionalText, 3> VelmoPlugin::LaunchBonusFlow(std::u16string_view data,
                                                                      int requestCode) {
  if (!IsOnDevice()) return {u"-2", u"", std::nullopt};
  const OptionalText answer = AsyncThread::CallStatic([data = std::u16string(data), requestCode] {
    return Device::Get().LaunchBonusFlowAsync(data, requestCode);
  });
  const auto fields = native::util::StringUtil::GetStrArray(answer.value_or(u""));
  if (fields.size() < 3) {
    throw InvalidDataException(u"The bonus answer has fewer than three fields: " +
                               answer.value_or(u"none"));
  }
  const bool hasBonus = fields[2] && !fields[2]->empty();
  return {fields[0], fields[1], hasBonus ? fields[2] : std::nullopt};
}

VelmoPlugin::OptionalText VelmoPlugin::GetInstallReferrer(const OptionalText& key) {
  const OptionalText referrer = AskDevice(std::nullopt, &Device::GetInstallReferrer);
  if (!referrer || !key) return referrer;
  // Pairs like key=value, joined by "&".
  std::u16string_view rest = *referrer;
  while (true) {
    const size_t equals = rest.find(u'=');
    if (equals == rest.npos) return std::nullopt;
    const size_t end = std::min(rest.size(), rest.find(u'&', equals));
    if (TrimBlanks(rest.substr(0, equals)) == *key) {
      return std::u16string(rest.substr(equals + 1, end - equals - 1));
    }
    rest.remove_prefix(std::min(rest.size(), end + 1));
  }
}

bool VelmoPlugin::HasIntent() {
  return AskDevice(false, &Device::HasIntent);
}
VelmoPlugin::OptionalText VelmoPlugin::GetIntentAction() {
  return AskIntent(&Device::GetIntentAction);
}
VelmoPlugin::OptionalText VelmoPlugin::GetIntentPackage() {
  return AskIntent(&Device::GetIntentPackage);
}
VelmoPlugin::OptionalText VelmoPlugin::GetIntentScheme() {
  return AskIntent(&Device::GetIntentScheme);
}

std::optional<Bundle> VelmoPlugin::GetIntentExtras() {
  if (!HasIntent()) return std::nullopt;
  return Bundle(CallDevice(&Device::GetIntentExtras));
}

void VelmoPlugin::setEmptyIntent() {
  TellDevice(&Device::SetEmptyIntent);
}

void VelmoPlugin::SetResult(int resultCode, std::span<const ResultExtra> extras) {
  std::u16string text;
  for (const auto& [key, value] : extras) {
    if (!text.empty()) text += u" , ";
    text += key + u" = " + Quote(value) + u' ';
  }
  TellDevice(&Device::SetResult, resultCode, text);
}

}  // namespace velmo::loom
