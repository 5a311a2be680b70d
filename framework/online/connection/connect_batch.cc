/*
 * Sends the requests noted in the last session together, so that their answers are at hand when
 * they are asked for. Start loads the stored commands, fetches their answers and opens a session;
 * Regist notes what is requested and hands out a fetched answer if there is one; End closes the
 * session and stores the noted commands for the next Start. The patterns decide which requests may
 * be noted. `lock_` guards the shared lists, and outside a session Regist answers none, which
 * leaves the request to its caller.
 */
#include "framework/online/connection/connect_batch.h"

#include <algorithm>

#include "framework/io/codecs/base64.h"
#include "framework/io/files/player_prefs.h"
#include "framework/io/streams/stream_util.h"
#include "framework/online/connection/envelope.h"
#include "framework/online/http.h"
#include "framework/online/transport/wire.h"
#include "framework/util/log.h"
#include "javalib/byte_array_input_stream.h"
#include "javalib/byte_array_output_stream.h"
#include "javalib/jsystem.h"
#include "javalib/numbers.h"

namespace velmo::loom {
namespace {

using Commands = std::vector<ConnectCommand>;

// An entry may begin with a number and a tab; an odd number marks a request to be kept in the
// batch.
constexpr std::u16string_view kBuiltInPatterns[] = {uR"(login\.php\?userid=[0-9]+)",
                                                    uR"(counter\.php\?values=boot\+1&)",
                                                    uR"(appli\.php\?mode=update)",
                                                    uR"(regist_friend\.php)",
                                                    uR"(friend_get\.php)",
                                                    uR"(arena_log\.php\?mode=list)",
                                                    uR"(gamedata\.php\?mode=get)",
                                                    u"1\t"
                                                    uR"(lineup\.php\?mode=list)",
                                                    uR"(friend_random\.php)"};

enum class Form { kStored, kSent };

Bytes WriteCommands(const Commands& commands, Form form) {
  ByteArrayOutputStream os;
  StreamUtil::WriteInt(os, static_cast<int32_t>(commands.size()));
  for (const ConnectCommand& command : commands) {
    wire::WriteText(os, command.url_);
    // LoadCommands reads the decoded address back for CarryOverKeptCommands; the request itself
    // goes without it.
    if (form == Form::kStored) wire::WriteText(os, command.decodeUrl_);
    StreamUtil::Write(os, command.send_, true);
  }
  return os.ToByteArray();
}

Commands LoadCommands() {
  const std::u16string stored = PlayerPrefs::GetString(ConnectBatch::PREF_COMMANDS);
  if (stored.empty()) return {};
  try {
    ByteArrayInputStream stream(Base64::Decode(stored).value_or(Bytes()));
    Commands commands;
    for (int left = StreamUtil::ReadInt(stream); left > 0; --left) {
      // Braces evaluate from left to right, so the reads follow the order in which WriteCommands
      // wrote the fields.
      commands.push_back(
          {wire::ReadText(stream), wire::ReadText(stream), StreamUtil::Read(stream, true)});
    }
    return commands;
  } catch (const std::exception& failure) {
    Log::Info(u"The stored batch of requests is damaged, and is left out", failure);
    return {};
  }
}

/// Parts beyond the commands are dropped. Only sizes are logged: a login's answer holds the id.
void FetchAnswers(Commands& commands, const std::function<AnswerParts(const Bytes&)>& send) {
  const int64_t begin = JSystem::CurrentTimeMillis();
  AnswerParts answers = send(WriteCommands(commands, Form::kSent));
  std::u16string log =
      u"通信バッチの実行結果(" + JLong::ToString(JSystem::CurrentTimeMillis() - begin) + u"ms)";
  // A command beyond the answers gets no result, and TakeAnswer passes over it.
  for (size_t i = 0; i < std::min(commands.size(), answers.size()); ++i) {
    log += u"\n#" + JInteger::ToString(static_cast<int>(i)) + u" " +
           Http::ForLog(commands[i].url_) + u"\n\t[" + JLong::ToString(std::ssize(answers[i])) +
           u" bytes]";
    commands[i].result_ = std::move(answers[i]);
  }
  Log::Info(log);
}

}  // namespace

std::vector<ConnectBatch::Pattern> ConnectBatch::MakePatterns(
    std::span<const std::u16string> extCgiList) {
  std::vector<Pattern> patterns;
  const auto add = [&](std::u16string_view entry) {
    const size_t tab = entry.find(u'\t');
    const int key = tab == entry.npos ? 0 : JInteger::ParseInt(entry.substr(0, tab));
    // Without a tab, npos + 1 wraps to 0 and the whole entry is the expression.
    const std::u16string expression(entry.substr(tab + 1));
    // The word bounds keep "regist_friend.php" from matching inside "unregist_friend.php".
    patterns.push_back({(key & 1) != 0, host::Regex(u"\\b" + expression + u"\\b")});
  };
  std::ranges::for_each(kBuiltInPatterns, add);
  std::ranges::for_each(extCgiList, add);
  return patterns;
}

void ConnectBatch::Start(std::span<const std::u16string> extCgiList,
                         const std::function<AnswerParts(const Bytes&)>& send) {
  std::vector<Pattern> patterns = MakePatterns(extCgiList);
  Commands commands = LoadCommands();
  // The answers are fetched before the lock is taken, so Regist is not held up meanwhile, and an
  // exception up to here leaves the fields as they were.
  if (!commands.empty()) FetchAnswers(commands, send);

  const std::lock_guard guard(lock_);
  patterns_ = std::move(patterns);
  fetched_ = std::move(commands);
  noted_.clear();
  log_.clear();
  active_ = true;
}

std::optional<AnswerParts> ConnectBatch::Regist(std::u16string_view url, const RequestBody& send,
                                                bool check, bool split) {
  const std::lock_guard guard(lock_);
  if (!active_ || url.find(u".php") == url.npos) return std::nullopt;
  // Noted before an answer is looked for, so that a request served from this batch can get into
  // the next one as well.
  Note(url, send);
  const std::optional<Bytes> answer = TakeAnswer(url, send);
  if (!answer) return std::nullopt;
  try {
    return ReadAnswer(*answer, check, split);
  } catch (const Exception&) {
    return std::nullopt;  // asked again by itself, it fails in the usual way or not at all
  }
}

std::optional<Bytes> ConnectBatch::TakeAnswer(std::u16string_view url, const RequestBody& send) {
  for (ConnectCommand& command : fetched_) {
    if (command.result_ && command.Equals(url, send)) {
      // An answer is given out once; the same request made again finds none and is left to the
      // caller.
      return std::exchange(command.result_, std::nullopt);
    }
  }
  return std::nullopt;
}

void ConnectBatch::Note(std::u16string_view url, const RequestBody& send) {
  const auto isThis = [&](const ConnectCommand& command) { return command.Equals(url, send); };
  // Equal requests are stored once. Those that no pattern admits never enter `noted_`, so they are
  // logged each time.
  if (std::ranges::any_of(noted_, isThis)) return;
  // The patterns are tried on the decoded address, while the address as given is kept for sending.
  const std::u16string plain = Envelope::DecodeUrl(url);
  const bool batchable = std::ranges::any_of(
      patterns_, [&](const Pattern& pattern) { return pattern.expression.Finds(plain); });
  if (batchable) noted_.push_back({std::u16string(url), plain, send});
  log_ += (batchable ? u"\n○\t" : u"\n×\t") + Http::ForLog(url);
}

void ConnectBatch::CarryOverKeptCommands() {
  for (const Pattern& pattern : patterns_) {
    const auto matches = [&](const ConnectCommand& command) {
      return pattern.expression.Finds(command.decodeUrl_);
    };
    // A kept pattern that a noted request matches needs nothing. If "lineup.php?mode=list" was in
    // the last batch but was not asked for this time, its earlier command goes along again.
    if (!pattern.keep || std::ranges::any_of(noted_, matches)) continue;
    const auto earlier = std::ranges::find_if(fetched_, matches);
    if (earlier != fetched_.end()) noted_.push_back(*earlier);
  }
}

void ConnectBatch::End() {
  const std::lock_guard guard(lock_);
  // A second End without a new Start stops here and leaves the stored batch alone.
  if (!std::exchange(active_, false)) return;
  // Has to come before the write, which takes `noted_` as it then stands.
  CarryOverKeptCommands();
  PlayerPrefs::SetString(PREF_COMMANDS, Base64::Encode(WriteCommands(noted_, Form::kStored)));
  PlayerPrefs::Save();
  if (!log_.empty()) Log::Info(u"バッチ記録\t接続先" + log_);
}

}  // namespace velmo::loom
