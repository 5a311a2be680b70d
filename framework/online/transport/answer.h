#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <vector>

#include "framework/util/exceptions.h"
#include "javalib/bytes.h"

// How the service's scripts answer: "OK", one byte and the payload; or two other letters, one byte,
// and lines with a code and a text for the player.

namespace velmo::loom {

/// What a request posts; a GET has none.
using RequestBody = std::optional<Bytes>;
using AnswerParts = std::vector<Bytes>;

/// The codes of the service's refusals.
struct ErrorCode {
  static constexpr int ERROR_NG = 1;
  static constexpr int ERROR_MAINTENANCE = 2;
  static constexpr int ERROR_CHECK_SUM = 3;
  static constexpr int ERROR_VERSIONUP = 4;
  static constexpr int ERROR_PARAM_MISSING = 5;
  static constexpr int ERROR_PARAM_NG = 6;
  static constexpr int ERROR_USER_AGENT = 7;
  static constexpr int ERROR_WRITE_FILE = 9;
  static constexpr int ERROR_READ_FILE = 10;
  static constexpr int ERROR_MAKE_DIR = 11;
  static constexpr int ERROR_DB_CONNECT = 100;
  static constexpr int ERROR_DB_TRANSACTION = 101;
  static constexpr int ERROR_DB_COMMIT = 102;
  static constexpr int ERROR_DB_ROLLBACK = 103;
  static constexpr int ERROR_DB_QUERY = 104;
  static constexpr int ERROR_FRIEND_FULL = 200;
  static constexpr int ERROR_FRIEND_APPLY_FULL = 201;
  static constexpr int ERROR_FRIEND_ALREADY_APPLY = 202;
  static constexpr int ERROR_FRIEND_ALREADY_FRIEND = 203;
  static constexpr int ERROR_FRIEND_SEARCH_NOT_FOUND = 204;
  static constexpr int ERROR_FRIEND_FAILE_APPROBE = 205;
  static constexpr int ERROR_FRIEND_CONNECTION = 206;
  static constexpr int ERROR_GIFT_NOT_FOUND = 210;
};

/// An answer that is not "OK". Its display message is the server's text.
class RefusalException : public VelmoException {
 public:
  RefusalException(std::optional<int> code, std::u16string text)
      : VelmoException(u"http error", std::move(text), nullptr), code_(code) {}

  /// None when it was not the service that answered, but a hotel's login page, say.
  std::optional<int> Code() const { return code_; }

 private:
  std::optional<int> code_;
};

/// With `check` the answer must be "OK"; without, all of it is the payload. With `split` the
/// payload is any number of parts, each behind its length; without, it is the one part.
AnswerParts ReadAnswer(std::span<const uint8_t> answer, bool check, bool split);

}  // namespace velmo::loom
