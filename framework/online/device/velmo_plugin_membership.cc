#include "framework/online/device/velmo_club.h"
#include "framework/online/velmo_base.h"
#include "framework/platform/browser.h"
#include "framework/platform/device_call.h"
#include "framework/platform/plugin/velmo_plugin.h"
#include "framework/settings/config.h"
#include "framework/util/log.h"
#include "javalib/exceptions.h"
#include "javalib/url_encoder.h"

namespace velmo::loom {
namespace {

constexpr std::u16string_view kAccounts = u"club_user";

/// The account whose data the service keeps. Only a player who is logged in reaches it: the name of
/// an account alone is no proof of being its owner.
VelmoPlugin::OptionalText GetLoggedInAccount() {
  return VelmoBase::GetInstance().IsLogin() ? VelmoPlugin::GetAccount() : std::nullopt;
}

Bytes Connect(std::u16string_view mode, std::u16string_view account,
              const std::optional<Bytes>& body) {
  const std::u16string script =
      u"user.php?mode=" + std::u16string(mode) + u"&userid=" + URLEncoder::Encode(account);
  return VelmoBase::SConnect(Config::SERVICE_TEST_ADDRESS, script, body);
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

}  // namespace

void VelmoPlugin::AchievementResetAll() {
  Log::Info(u"AchievementResetAll failed");  // there is no game service to ask
  Log::Info(u"[AchievementResetAll]End");
}

bool VelmoPlugin::IsInstalledVelmoClub() {
  return IsInstalledApplication(VelmoClub::PACKAGE_NAME);
}

VelmoPlugin::OptionalText VelmoPlugin::GetAccount() {
  if (!IsInstalledVelmoClub() || !ExistsSQL(kAccounts, std::nullopt)) return std::nullopt;
  const auto rows = SelectSQL(kAccounts, std::nullopt, std::nullopt);
  const RecordMap::Value* account =
      rows && !rows->empty() ? rows->front().Find(u"account") : nullptr;
  if (!account || std::holds_alternative<std::monostate>(*account)) return std::nullopt;
  const auto* name = std::get_if<std::u16string>(account);
  if (!name) throw InvalidCastException(u"The account's name is no text.");
  return *name;
}

bool VelmoPlugin::CloseVelmoClub() {
  return AskDevice(Config::LOOM_EDITOR, &host::Device::CloseVelmoClub);
}

std::optional<VelmoPlugin::Bytes> VelmoPlugin::GetCloudData() {
  const OptionalText account = GetLoggedInAccount();
  if (!account) return std::nullopt;
  Bytes data = Connect(u"get_data", *account, std::nullopt);
  if (data.empty()) return std::nullopt;
  return data;
}

void VelmoPlugin::SetCloudData(std::span<const uint8_t> data) {
  const OptionalText account = GetLoggedInAccount();
  if (account) Connect(u"set_data", *account, Bytes(data.begin(), data.end()));
}

void VelmoPlugin::LaunchVori(std::u16string_view data, int type, int number) {
  const std::optional<host::Intent> intent = CreateVoriIntent(data, type, number);
  if (intent && CallDevice(&host::Device::IsAnswered, *intent)) {
    CallDevice(&host::Device::StartActivity, *intent);
  } else if (const std::u16string guide = VelmoClub::SITE_URL(); !guide.empty()) {
    Browser::Open(guide);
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

}  // namespace velmo::loom
