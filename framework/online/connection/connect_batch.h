#pragma once

#include <functional>
#include <mutex>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "framework/online/transport/answer.h"
#include "host/base/regex.h"

namespace velmo::loom {

struct ConnectCommand {
  std::u16string url_, decodeUrl_;
  RequestBody send_;
  std::optional<Bytes> result_;  // fetched ahead, and not used yet

  bool Equals(std::u16string_view url, const RequestBody& send) const {
    return url_ == url && send_ == send;
  }
};

/// Lets a start that always makes the same requests fetch all their answers with one. The requests
/// of this run are noted, and are the batch of the next. Usable from any thread.
class ConnectBatch {
 public:
  static constexpr std::u16string_view PREF_COMMANDS = u"BATCH_CONNECTION";

  /// Has `send` post the last run's requests. An entry of `extCgiList` is a regular expression for
  /// more requests to note; behind "1" and a TAB, such a request stays even if a run doesn't make
  /// it.
  void Start(std::span<const std::u16string> extCgiList,
             const std::function<AnswerParts(const Bytes&)>& send);
  /// Notes the request. None when it has to go out: each answer serves once.
  std::optional<AnswerParts> Regist(std::u16string_view url, const RequestBody& send, bool check,
                                    bool split);
  void End();

 private:
  struct Pattern {
    bool keep;
    host::Regex expression;
  };

  static std::vector<Pattern> MakePatterns(std::span<const std::u16string> extCgiList);
  std::optional<Bytes> TakeAnswer(std::u16string_view url, const RequestBody& send);
  void Note(std::u16string_view url, const RequestBody& send);
  void CarryOverKeptCommands();

  std::mutex lock_;
  bool active_ = false;
  std::vector<Pattern> patterns_;
  std::vector<ConnectCommand> fetched_, noted_;
  std::u16string log_;
};

}  // namespace velmo::loom
