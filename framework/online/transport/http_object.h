#pragma once

#include <atomic>
#include <optional>
#include <string>
#include <string_view>
#include <utility>

#include "framework/online/transport/answer.h"

namespace velmo::loom {

/// How one request is sent and its answer read.
struct RequestOptions {
  bool check = true;    // see `ReadAnswer`
  bool split = false;   // see `ReadAnswer`
  bool retry = false;   // the player may try again after the network failed
  bool endMark = true;  // behind a body, while `Config::POST_MARK` is set
  bool secure = true;   // by https, while `Config::HTTPS` is set
  int connectSeconds = 60;
  int timeoutSeconds = 60;
};

/// What a request left behind when it failed; all empty when it didn't.
struct HttpError {
  static constexpr int HTTP_OK = 0;
  static constexpr int HTTP_NG = -98;  // a failure without a server's code

  int code = HTTP_OK;
  int status = 0;                      // 404, say; 0 when no answer came
  std::optional<std::u16string> text;  // the server's, for the player
  std::u16string answer;               // the whole refusal
  std::u16string url;                  // as it was sent

  /// The server's text, or else a hint at the network.
  std::u16string TextForPlayer() const;
};

/// Runs one web request at a time and waits for it, so never on the UI thread. The wait ends with
/// the program. A failure of the network is an `IOException`, an answer that is not "OK" a
/// `RefusalException`. One thread uses it; `Interrupt` and `IsConnect` are for any.
class HttpObject {
 public:
  /// With `retryEnable` the player may try any request again after the network failed.
  explicit HttpObject(bool retryEnable) : retryEnable_(retryEnable) {}

  Bytes Connect(std::u16string_view url, const RequestBody& send, bool check);
  AnswerParts Connect(std::u16string_view url, const RequestBody& send,
                      const RequestOptions& options);

  /// Ends the request that runs with an `InterruptedException`.
  void Interrupt() { interrupted_ = true; }
  bool IsConnect() const { return connecting_; }

  // Of the last request.
  const HttpError& GetError() const { return error_; }
  int GetErrorCode() const { return error_.code; }
  std::u16string GetErrorText() const { return error_.TextForPlayer(); }
  std::u16string GetErrorText2() const { return error_.answer; }
  std::u16string GetErrorUrl() const { return error_.url; }
  // The same, forgotten afterwards.
  int PopErrorCode() { return std::exchange(error_.code, HttpError::HTTP_OK); }
  std::u16string PopErrorText();
  std::u16string PopErrorUrl() { return std::exchange(error_.url, {}); }

 private:
  AnswerParts Request(std::u16string_view url, const RequestBody& send,
                      const RequestOptions& options);
  Bytes Fetch(const std::u16string& address, const RequestBody& send,
              const RequestOptions& options);
  AnswerParts Read(const Bytes& answer, const RequestOptions& options);

  const bool retryEnable_;
  bool networkFailed_ = false;
  std::atomic<bool> connecting_ = false, interrupted_ = false;
  HttpError error_;
};

}  // namespace velmo::loom
