#pragma once

#include <cstdint>
#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

struct OwnCertificate;

/// A request as the server sees it once it has opened the envelope.
struct StandInRequest {
  using Parameters = std::vector<std::pair<std::string, std::string>>;

  std::string path;                 // "/android/gm1/cgi/login.php"
  std::string script;               // "login.php"
  Parameters sealed;                // those inside the envelope
  Parameters plain;                 // all others
  std::optional<std::string> body;  // of a POST, without the end mark
  bool endMarked = false;

  /// A parameter of the envelope, else a plain one, else a field of a posted form; empty for none.
  std::string Get(std::string_view name) const;
  /// "a=1&b=2", decoded and in order: the sealed ones, or without an envelope the plain ones but
  /// the time stamp.
  std::string Query() const;
};

struct StandInAnswer {
  enum class Delivery { kWhole, kCutOff, kNever };

  std::string body;
  int status = 200;
  Delivery delivery = Delivery::kWhole;
  bool held = false;
  std::string location;  // of a redirect

  static StandInAnswer Ok(std::string_view payload = "") { return {"OK\n" + std::string(payload)}; }
  static StandInAnswer Parts(const std::vector<std::string>& parts);
  static StandInAnswer Refusal(int code, std::string_view text);
  static StandInAnswer Raw(std::string body) { return {std::move(body)}; }
  static StandInAnswer Status(int status) { return {.status = status}; }
  static StandInAnswer Redirect(int status, std::string address) {
    return {.status = status, .location = std::move(address)};
  }
  /// Silence until the server ends.
  static StandInAnswer Never() { return {.delivery = Delivery::kNever}; }

  /// The connection breaks half way.
  StandInAnswer CutOff() const { return {body, status, Delivery::kCutOff, held}; }
  /// It waits for the server's `Release`.
  StandInAnswer Late() const { return {body, status, delivery, true}; }
};

/// Stands in for all the maker's servers, on a free port of 127.0.0.1; `Config::HTTPS` must be off.
/// It shares no code with the client, and refuses a request whose digests are wrong. Until it is
/// told otherwise it logs everybody in as the same player, and answers all else with a bare "OK".
/// Handlers run on its own threads.
class StandInServer {
 public:
  using Handler = std::function<StandInAnswer(const StandInRequest&)>;

  static constexpr std::string_view kUserId = "7001", kFriendId = "9002";
  static constexpr int64_t kTime = 1'900'000'000'000;

  StandInServer() : StandInServer(nullptr) {}
  /// By https, with this certificate.
  explicit StandInServer(const OwnCertificate& certificate) : StandInServer(&certificate) {}
  ~StandInServer();

  /// With a closing "/".
  std::u16string Address() const;
  /// Nobody listens there.
  static std::u16string DeadAddress() { return u"http://127.0.0.1:1/"; }

  // By the script's file name, as "login.php".
  void On(std::string script, Handler handler);
  void On(std::string script, StandInAnswer answer);
  /// Lets the late answers go, also those to come.
  void Release();

  // What has arrived, answered or not, in order.
  std::vector<StandInRequest> Requests() const;
  std::vector<StandInRequest> Requests(std::string_view script) const;
  std::vector<std::string> Scripts() const;
  void ForgetRequests();

  // For answers and expected bodies: a number in four bytes, and bytes behind their count.
  static std::string Int(int32_t number);
  static std::string Block(std::string_view bytes);

 private:
  class Listener;
  explicit StandInServer(const OwnCertificate* certificate);

  const std::unique_ptr<Listener> listener_;
};
