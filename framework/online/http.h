#pragma once

#include <atomic>
#include <cstdint>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace velmo::loom {

/// Runs one web request at a time and waits for it, up to a minute. Never on the UI thread.
class HttpObject {
 public:
  using Bytes = std::vector<uint8_t>;

  /// With `retryEnable` the player may try again after the network failed.
  explicit HttpObject(bool retryEnable) : retryEnable_(retryEnable) {}

  /// The answer's body; a GET without `send`. `check` expects the service's own answer form: "OK"
  /// and the data, or a code and a text for the player, which are raised as a `VelmoException`.
  Bytes Connect(std::u16string_view url, const std::optional<Bytes>& send, bool check);

  int GetErrorCode() const { return errorCode_; }
  const std::optional<std::u16string>& GetErrorText() const { return errorText_; }

 private:
  Bytes Request(std::u16string_view url, const std::optional<Bytes>& send, bool check);
  Bytes CheckAnswer(const Bytes& answer);

  bool retryEnable_;
  bool canRetry_ = false;
  int errorCode_ = 0;
  std::optional<std::u16string> errorText_;
};

/// Requests of the calling thread.
class Http {
 public:
  using Bytes = HttpObject::Bytes;

  static constexpr int HTTP_OK = 0;
  static constexpr int HTTP_NG = -98;

  static Bytes Connect(std::u16string_view url, const std::optional<Bytes>& send, bool check);

  /// Of this thread's last request: 0 and none when it succeeded.
  static int GetErrorCode();
  static std::optional<std::u16string> GetErrorText();

  static std::u16string GetHttpsUrl(std::u16string_view url);

  static inline std::atomic<bool> IsRetryEnable = false;
};

}  // namespace velmo::loom
