#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace host {

/// One HTTP request, sent by a thread of its own and asked for its state now and then. Only http
/// and https addresses are contacted, and certificates are checked. What begins by https never goes
/// on by http, wherever the server sends it.
class WebRequest {
 public:
  struct Options {
    std::optional<std::vector<uint8_t>> post;  // a GET without it
    std::map<std::string, std::string> headers;
    int connect_seconds = 60;
    int timeout_seconds = 60;  // for all of it
    size_t largest_answer = 64u << 20;
    std::string authorities;  // a file with those to trust, in place of the system's
  };

  /// Whether the machine has a network. Only a request can tell, so it has unless a test says no.
  static bool HasNetwork();
  static void SetHasNetwork(bool has_network);

  explicit WebRequest(std::string address) : WebRequest(std::move(address), Options()) {}
  WebRequest(std::string address, Options options);
  /// Cancels a request that still runs.
  ~WebRequest();
  WebRequest(const WebRequest&) = delete;
  WebRequest& operator=(const WebRequest&) = delete;

  bool IsDone() const;
  void Cancel();

  // Once it is done:
  /// Why no answer came; empty when one did, whatever its status.
  const std::string& Error() const;
  int Status() const;
  /// No answer came, or one with the status of an error.
  bool Failed() const { return !Error().empty() || Status() >= 400; }
  const std::vector<uint8_t>& Answer() const;

 private:
  struct Exchange;
  std::shared_ptr<Exchange> exchange_;
};

}  // namespace host
