#include "framework/online/connection/service_connection.h"

#include <algorithm>

#include "framework/online/http.h"
#include "framework/online/transport/wire.h"
#include "framework/online/velmo_base.h"
#include "framework/platform/time/clock_time.h"
#include "framework/settings/config.h"
#include "framework/settings/service_addresses.h"
#include "host/web/web_request.h"
#include "javalib/jstring.h"
#include "javalib/jsystem.h"

namespace velmo::loom {
namespace {

thread_local ServiceConnection::ConnectObject* connectionOfThread = nullptr;

ServiceConnection& Registered() {
  return VelmoBase::GetInstance();
}

int DigitOrUsual(int digit) {
  constexpr int kUsual = 2;
  return digit == -1 ? kUsual : digit;
}

}  // namespace

ServiceConnection::ConnectObject::ConnectObject()
    : HttpObject(false), outer_(std::exchange(connectionOfThread, this)) {}

ServiceConnection::ConnectObject::~ConnectObject() {
  connectionOfThread = outer_;
}

void ServiceConnection::SetOfflineMode(bool offline) {
  offlineMode_ = offline;
  IsUpdateAppList = IsUpdateLineup = !offline;
}

void ServiceConnection::RequireOnline() {
  if (OfflineMode()) throw IOException(u"The game is offline.");
}

bool ServiceConnection::CheckNetwork() {
  return host::WebRequest::HasNetwork();
}

int ServiceConnection::GetLatestVersion() const {
  const int latest = latestVersion_;
  return latest != 0 ? latest : GetAppliVersion();
}

void ServiceConnection::SetServers(std::u16string host, std::u16string commonServer) {
  const std::lock_guard guard(lock_);
  host_ = std::move(host);
  commonServer_ = std::move(commonServer);
}

std::u16string ServiceConnection::GetCommonServer() const {
  const std::lock_guard guard(lock_);
  return commonServer_.value_or(ServiceAddresses::UsesTestServers() ? Config::SERVICE_TEST_ADDRESS
                                                                    : Config::SERVICE_ADDRESS);
}

std::u16string ServiceConnection::MakeUrl(std::u16string_view cgi, const RequestBody& send) {
  Envelope envelope{.appliVersion = appliVersion_,
                    .userId = GetUserId(),
                    .changeUrl = std::bind_front(&ServiceConnection::Proc_changeUrl, this)};
  {
    const std::lock_guard guard(lock_);
    envelope.host = host_;
    const auto level = cgiLogLevel_.find(Envelope::ScriptName(cgi));
    if (level != cgiLogLevel_.end()) envelope.logLevel = level->second;
  }
  return envelope.MakeUrl(cgi, send);
}

void ServiceConnection::SetLogLevel(std::u16string_view cgi, int send, int recv, int query) {
  const std::lock_guard guard(lock_);
  cgiLogLevel_[std::u16string(cgi)] =
      DigitOrUsual(send) * 100 + DigitOrUsual(recv) * 10 + DigitOrUsual(query);
}

Bytes ServiceConnection::Connect(std::u16string_view cgi, const RequestBody& send) {
  return std::move(Connect(cgi, send, false, true).front());
}

AnswerParts ServiceConnection::Connect(std::u16string_view cgi, const RequestBody& send, bool split,
                                       bool autoLogin) {
  RequireOnline();
  ServiceConnection& service = Registered();
  if (autoLogin && !cgi.empty() && !service.login_) service.ConnectLogin(false, false);
  AnswerParts parts = service.HttpConnect(service.MakeUrl(cgi, send), send, {.split = split});
  if (autoLogin) service.Connected(cgi, send, split);
  return parts;
}

Bytes ServiceConnection::SConnect(std::u16string_view host, std::u16string_view cgi,
                                  const RequestBody& send) {
  RequireOnline();
  const Envelope envelope{.host = ServiceAddresses::ToBase(host)};
  return Http::Connect(envelope.MakeUrl(cgi, send), send, true);
}

AnswerParts ServiceConnection::HttpConnect(std::u16string_view url, const RequestBody& send,
                                           const RequestOptions& options) {
  RequireOnline();
  if (auto fetched = batch_.Regist(url, send, options.check, options.split)) return *fetched;
  if (!connectionOfThread) return Http::Connect(url, send, options);
  RequestOptions unnoticed = options;
  unnoticed.retry = false;
  return connectionOfThread->Connect(url, send, unnoticed);
}

Bytes ServiceConnection::Ask(std::u16string_view cgi) {
  return std::move(HttpConnect(MakeUrl(cgi), std::nullopt).front());
}

void ServiceConnection::ConnectAsync(std::u16string_view cgi, const RequestBody& send, int count,
                                     int day) {
  constexpr int kHighestLimit = 100;
  if (OfflineMode()) return;
  ServiceConnection& service = Registered();
  std::u16string url = service.MakeUrl(cgi, send);
  if (url.empty()) return;
  service.connectTaskList_.Add({.url_ = std::move(url),
                                .send_ = send,
                                .time_ = ClockTime::GetTime(),
                                .dayMax_ = std::min(day, kHighestLimit),
                                .countMax_ = std::min(count, kHighestLimit)});
}

void ServiceConnection::ExecuteAsyncConnects() {
  Registered().ExecuteConnectTask();
}

void ServiceConnection::ExecuteConnectTask() {
  if (!login_ || OfflineMode()) return;
  connectTaskList_.Run([this](const ConnectTask& task) {
    // In plain, since the request may have been sealed before the player had an id.
    const bool named = task.url_.find(u"&userid=") != task.url_.npos;
    HttpConnect(named ? task.url_ : task.url_ + u"&userid=" + GetUserId(), task.send_);
  });
}

void ServiceConnection::StartConnectBatching(std::span<const std::u16string> extCgiList) {
  if (OfflineMode()) return;
  batch_.Start(extCgiList, [this](const Bytes& post) {
    return HttpConnect(MakeUrl(u"batch.php", post), post, {.split = true});
  });
}

void ServiceConnection::ConnectTime() {
  const int64_t time = OfflineMode() ? JSystem::CurrentTimeMillis()
                                     : wire::ParseTime(JString::New(Ask(u"time.php")));
  ClockTime::SetTime(time, kClockPrecision);
}

void ServiceConnection::ConnectVersion() {
  constexpr int kFirstVersion = 100;
  latestVersion_ =
      OfflineMode() ? kFirstVersion : JInteger::ParseInt(JString::New(Ask(u"version.php")));
}

}  // namespace velmo::loom
