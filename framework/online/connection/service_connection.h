#pragma once

#include <atomic>
#include <cstdint>
#include <map>
#include <mutex>
#include <span>
#include <string>
#include <string_view>

#include "framework/online/connection/connect_batch.h"
#include "framework/online/connection/envelope.h"
#include "framework/online/state/service_state.h"
#include "framework/online/transport/http_object.h"

namespace velmo::loom {

/// The way that every request to the service takes: log in if need be, send it in its envelope,
/// then send what else has been waiting. What is static works on the registered client.
///
/// Requests wait for the network, so never make them on the UI thread. They raise what `HttpObject`
/// raises; offline, or without an address, those without a fixed offline answer fail at once.
class ServiceConnection : public ServiceState {
 public:
  /// How hard the start insists on a login: not at all, when there is no network, always.
  static constexpr int NETLEVEL_LOW = 0;
  static constexpr int NETLEVEL_MIDDLE = 1;
  static constexpr int NETLEVEL_HIGH = 2;

  /// While it lives, the requests of its thread go unnoticed by the player: they show no box, and
  /// leave the errors that `Http` tells of alone.
  class ConnectObject : public HttpObject {
   public:
    ConnectObject();
    ~ConnectObject();

   private:
    ConnectObject* outer_;
  };

  struct CoinChange {
    int64_t time;  // milliseconds
    int64_t change;
  };

  static bool OfflineMode() { return offlineMode_; }
  /// Also sets the two switches below.
  static void SetOfflineMode(bool offline);
  static inline std::atomic<bool> IsUpdateAppList = true, IsUpdateLineup = true;
  /// Raises an `IOException` while offline.
  static void RequireOnline();
  /// Whether the device has a network at all.
  static bool CheckNetwork();

  bool IsLogin() const { return login_; }
  int GetAppliVersion() const { return appliVersion_; }
  /// The program's own until the service has named one.
  int GetLatestVersion() const;
  /// The base of the server that all the maker's games share; may be empty.
  std::u16string GetCommonServer() const;

  // Addresses: see `Envelope`.
  static std::u16string MakeQuery(std::u16string_view query, std::u16string_view param) {
    return Envelope::MakeQuery(query, param);
  }
  static std::u16string MakeQuery(std::u16string_view query, int64_t param) {
    return Envelope::MakeQuery(query, param);
  }
  std::u16string MakeUrl(std::u16string_view cgi, const RequestBody& send = std::nullopt);
  /// What the server logs of a script: a digit each, -1 for the usual.
  void SetLogLevel(std::u16string_view cgi, int send, int recv, int query);

  /// The payload of the script's answer.
  static Bytes Connect(std::u16string_view cgi, const RequestBody& send = std::nullopt);
  static AnswerParts Connect(std::u16string_view cgi, const RequestBody& send, bool split,
                             bool autoLogin);
  /// A script on another host, in the name of no player.
  static Bytes SConnect(std::u16string_view host, std::u16string_view cgi, const RequestBody& send);
  static ConnectObject ReadyConnection() { return {}; }

  /// Queues a request, to be tried `count` times within `day` days; -1 is no limit.
  static void ConnectAsync(std::u16string_view cgi, const RequestBody& send, int count = 2,
                           int day = 1);
  /// Sends what is queued, once the player is logged in, up to the first failure. Never raises.
  static void ExecuteAsyncConnects();
  int GetAsyncConnectNum() const { return connectTaskList_.Size(); }

  // See `ConnectBatch`.
  void StartConnectBatching(std::span<const std::u16string> extCgiList = {});
  void EndConnectBatching() { batch_.End(); }

  /// False after a failure that the network level puts up with; `enforce` puts up with none. With
  /// `retry` the player may try again. A host has five seconds to take the connection.
  virtual bool ConnectLogin(bool enforce, bool retry);
  virtual void ConnectAccessCounter();
  /// Sets the synchronised clock by the server's.
  void ConnectTime();
  /// Asks for the latest version.
  void ConnectVersion();
  /// Hands over the changes since the last time, summed up by day. With `async` they are queued.
  void SendCoinLog(std::span<const CoinChange> log, bool async);
  /// A push message to another player.
  void ConnectNotificationSend(std::u16string_view friendId, std::u16string_view text,
                               std::u16string_view key);

 protected:
  enum class LoginStage { kAnswered, kFinished };

  /// Sends what has been waiting, after each connection that went well.
  virtual void Connected(std::u16string_view cgi, const RequestBody& send, bool split);
  virtual std::u16string Proc_changeUrl(std::u16string url, std::u16string_view /*cgi*/) {
    return url;
  }
  // Around the login's request.
  virtual void OnPreConnection(std::u16string& /*url*/, RequestBody& /*send*/) {}
  virtual void OnPostConnection(std::u16string_view /*url*/, const RequestBody& /*send*/,
                                const Bytes& /*recv*/) {}
  virtual void OnLoginStage(LoginStage stage) = 0;

  void SetServers(std::u16string host, std::u16string commonServer);
  bool ToleratesFailedLogin() const;

  std::atomic<int> appliVersion_ = 0, networkLevel_ = NETLEVEL_LOW;
  std::atomic<bool> login_ = false;

 private:
  /// Sends a finished address.
  AnswerParts HttpConnect(std::u16string_view url, const RequestBody& send,
                          const RequestOptions& options = {});
  /// Without a login before it and without the work after it.
  Bytes Ask(std::u16string_view cgi);
  Bytes CgiLogin(bool retry);
  void TakeOverLogin(const LoginAnswer& answer);
  void SendCounters(AccessCounters& counters, std::u16string_view script,
                    std::u16string_view parameters);
  /// False when the changes have to be offered again.
  bool ConnectCoinLog(const Bytes& send, bool async);
  void RegistPushToken();
  void ExecuteConnectTask();

  static constexpr int kClockPrecision = 10;  // milliseconds
  static inline std::atomic<bool> offlineMode_ = false;

  std::atomic<int> latestVersion_ = 0;
  std::atomic<bool> sendsCounters_ = false;
  ConnectBatch batch_;

  mutable std::mutex lock_;  // of all below
  std::u16string host_;
  std::optional<std::u16string> commonServer_;
  std::map<std::u16string, int> cgiLogLevel_;
  std::u16string gcmId_;  // the push token that the service knows
};

}  // namespace velmo::loom
