#include "framework/input/canvas/canvas.h"
#include "framework/online/device/velmo_club.h"
#include "framework/platform/async_thread.h"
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

std::u16string ActionOf(int type) {
  switch (type) {
    case 0:
      return u"net.velmosoft.android.VORI_CHAT";
    case 1:
      return u"net.velmosoft.android.VORI_RANKING";
    default:
      return u"android.intent.action.MAIN";
  }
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
    Canvas::OpenBrowser(u"market://details?id=" + std::u16string(pkg));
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
  const bool has_bonus = fields[2] && !fields[2]->empty();
  return {fields[0], fields[1], has_bonus ? fields[2] : std::nullopt};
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

void VelmoPlugin::LaunchVori(std::u16string_view data, int type, int number) {
  const std::optional<host::Intent> intent = CreateVoriIntent(data, type, number);
  if (intent && CallDevice(&Device::IsAnswered, *intent)) {
    CallDevice(&Device::StartActivity, *intent);
  } else if (const std::u16string guide = VelmoClub::SITE_URL(); !guide.empty()) {
    Canvas::OpenBrowser(guide);
  }
}

std::optional<host::Intent> VelmoPlugin::CreateVoriIntent(std::u16string_view data, int type,
                                                          int /*number*/) {
  constexpr int kNewTask = 0x10000000, kClearTask = 0x8000;
  if (!IsOnDevice()) return std::nullopt;
  return host::Intent{.action = ActionOf(type),
                      .package = std::u16string(VelmoClub::PACKAGE_NAME),
                      .class_name = std::u16string(VelmoClub::VORI_CLASS_NAME),
                      .flags = kNewTask | kClearTask,
                      .extras = {{u"net.velmosoft.android.VoriDataVersion", 100},
                                 {u"net.velmosoft.android.VoriData", std::u16string(data)}}};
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
