#pragma once

#include <atomic>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "framework/online/transport/http_object.h"

namespace velmo::loom {

/// Web requests of any worker thread, as `HttpObject` runs them, and what became of the last one.
class Http {
 public:
  static constexpr int HTTP_OK = HttpError::HTTP_OK;
  static constexpr int HTTP_NG = HttpError::HTTP_NG;

  static Bytes Connect(std::u16string_view url, const RequestBody& send, bool check);
  static AnswerParts Connect(std::u16string_view url, const RequestBody& send, bool check,
                             bool split);
  static AnswerParts Connect(std::u16string_view url, const RequestBody& send,
                             const RequestOptions& options);
  /// Ends all requests that run.
  static void Interrupt();

  // Of this thread's last request. A thread that has made none, such as the UI thread, reads that
  // of the request that ended last. Before any request they are 0 and empty.
  static int GetErrorCode();
  static int GetErrorStatus();
  static std::u16string GetErrorText();   // for the player
  static std::u16string GetErrorText2();  // the whole refusal
  static std::u16string GetErrorUrl();
  // The same, forgotten afterwards.
  static int PopErrorCode();
  static std::u16string PopErrorText();
  static std::u16string PopErrorUrl();

  /// The secure form of an address, while `Config::HTTPS` is set.
  static std::u16string GetHttpsUrl(std::u16string_view url);
  /// Without its query, which may hold the player's id: the id is the only credential.
  static std::u16string ForLog(std::u16string_view url);

  /// The player may try every request again after the network failed.
  static inline std::atomic<bool> IsRetryEnable = false;
  /// Hosts that serve https under another name. Set before any request.
  static inline std::vector<std::pair<std::u16string, std::u16string>> HTTP_TO_HTTPS;
};

/// A connection that could not be made. For those who build on the transport; it raises none.
class ConnectionException : public Exception {
 public:
  explicit ConnectionException(std::u16string message = u"The connection failed.")
      : Exception("ConnectionException", std::move(message)) {}
  int GetStatus() const { return -1; }
};

}  // namespace velmo::loom
