#include "framework/online/connection/service_connection.h"
#include "framework/online/transport/wire.h"
#include "framework/platform/plugin/velmo_plugin.h"
#include "framework/platform/time/clock_time.h"
#include "framework/settings/service_addresses.h"
#include "framework/util/log.h"
#include "framework/util/turn.h"
#include "javalib/jlocale.h"

namespace velmo::loom {

bool ServiceConnection::ConnectLogin(bool enforce, bool retry) {
  if (!OfflineMode()) {
    Bytes payload;
    try {
      payload = CgiLogin(retry);
    } catch (const std::exception& failure) {
      if (enforce || !ToleratesFailedLogin()) throw;
      Log::Info(u"The game goes on without a login: " + Describe(failure));
      return false;
    }
    OnLoginStage(LoginStage::kAnswered);
    TakeOverLogin(LoginAnswer::Parse(payload));
  }
  if (accountType_ == AccountType::kNone) {
    accountType_ =
        ServiceAddresses::UsesTestServers() ? AccountType::kDevelopment : AccountType::kProduction;
  }
  Save();
  login_ = true;
  if (!OfflineMode()) Connected({}, std::nullopt, false);
  OnLoginStage(LoginStage::kFinished);
  return true;
}

Bytes ServiceConnection::CgiLogin(bool retry) {
  constexpr int kConnectSeconds = 5;  // the player is waiting for the title
  std::u16string script = u"login.php" + MakeQuery(u"userid", GetUserId()) +
                          MakeQuery(u"c", JLocale::GetDefault().GetCountry()) +
                          MakeQuery(u"pkg", VelmoPlugin::GetPackageName());
  RequestBody send;
  OnPreConnection(script, send);
  const RequestOptions options{.retry = retry, .connectSeconds = kConnectSeconds};
  Bytes payload = std::move(HttpConnect(MakeUrl(script, send), send, options).front());
  OnPostConnection(script, send, payload);
  return payload;
}

bool ServiceConnection::ToleratesFailedLogin() const {
  return networkLevel_ <= NETLEVEL_LOW || (networkLevel_ == NETLEVEL_MIDDLE && CheckNetwork());
}

void ServiceConnection::TakeOverLogin(const LoginAnswer& answer) {
  latestVersion_ = answer.latestVersion;
  TakeOver(answer);
  ClockTime::SetTime(answer.serverTime, kClockPrecision);
}

void ServiceConnection::Connected(std::u16string_view /*cgi*/, const RequestBody& /*send*/,
                                  bool /*split*/) {
  const auto tryTo = [this](const std::u16string& what, void (ServiceConnection::*work)()) {
    try {
      (this->*work)();
    } catch (const std::exception& failure) {
      Log::Info(what + u" must wait for the next connection: " + Describe(failure));
    }
  };
  tryTo(u"The push token", &ServiceConnection::RegistPushToken);
  tryTo(u"The counters", &ServiceConnection::ConnectAccessCounter);
  ExecuteConnectTask();
}

void ServiceConnection::ConnectAccessCounter() {
  const Turn turn(sendsCounters_);
  if (!turn.IsGranted() || !login_ || OfflineMode()) return;
  SendCounters(accessCounter_, u"counter.php", MakeQuery(u"pkg", VelmoPlugin::GetPackageName()));
  SendCounters(userCounter_, u"user_counter.php", {});
}

void ServiceConnection::SendCounters(AccessCounters& counters, std::u16string_view script,
                                     std::u16string_view parameters) {
  const std::vector<AccessCount> counts = counters.GetAll();
  if (counts.empty()) return;
  std::vector<std::u16string> values;
  for (const AccessCount& count : counts) values.push_back(count.ToString());
  Ask(std::u16string(script) + MakeQuery(u"values", wire::Join(values, u",")).append(parameters));
  counters.Subtract(counts);
  Save();
}

}  // namespace velmo::loom
