#pragma once

#include <cstdint>
#include <functional>
#include <span>
#include <string>
#include <string_view>

#include "framework/online/transport/answer.h"

namespace velmo::loom {

/// Turns a script with its parameters into the address that is sent: the common parameters are
/// added, the whole query is scrambled into one, and digests of it and of the body follow.
///
/// A script is written as "login.php&c=..." or "login.php?c=..." and lies in the product's folder
/// on the host, unless it names a product's folder itself or is a whole address.
struct Envelope {
  static constexpr int kDefaultLogLevel = 222;

  /// "&name=value", encoded; nothing for an empty value.
  static std::u16string MakeQuery(std::u16string_view query, std::u16string_view param);
  static std::u16string MakeQuery(std::u16string_view query, int64_t param);
  /// "login" for "a/login.php?b".
  static std::u16string ScriptName(std::u16string_view cgi);

  /// Empty when the script needs a host and there is none.
  std::u16string MakeUrl(std::u16string_view cgi, const RequestBody& send) const;
  /// What `MakeUrl` made, readable again.
  static std::u16string DecodeUrl(std::u16string_view url);

  // For developers: hides a text in a list of numbers. `Encode` gives nothing in other builds.
  static std::u16string Encode(std::u16string_view src);
  static std::u16string Decode(std::span<const int> src);

  std::u16string host;  // a base
  int appliVersion = 100;
  std::u16string userId;
  int logLevel = kDefaultLogLevel;
  /// May change an address on the host before it is scrambled.
  std::function<std::u16string(std::u16string url, std::u16string_view cgi)> changeUrl;
};

}  // namespace velmo::loom
