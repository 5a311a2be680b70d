#pragma once

#include <cstdint>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <vector>

namespace host {

/// One HTTP request, sent by a thread of its own and asked for its state now and then. Only http
/// and https addresses are contacted, and certificates are checked.
class WebRequest {
 public:
  struct Options {
    std::optional<std::vector<uint8_t>> post;  // a GET without it
    std::map<std::string, std::string> headers;
    int timeout_seconds = 60;
    size_t largest_answer = 64u << 20;
  };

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
  const std::vector<uint8_t>& Answer() const;
  /// Names in lower case.
  const std::map<std::string, std::string>& AnswerHeaders() const;

 private:
  struct Exchange;
  std::shared_ptr<Exchange> exchange_;
};

}  // namespace host
