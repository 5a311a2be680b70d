#pragma once

#include <string>
#include <string_view>

namespace velmo::loom {

/// The servers that only the online client speaks to; the others stand in `Config`, which fills in
/// these too from the game's settings. A base has its scheme and ends in "/". An empty one gives no
/// address, and a request without an address fails at once.
class ServiceAddresses {
 public:
  static inline std::u16string SAVE_PUB, SAVE_DEV;  // keep the backups
  static inline std::u16string REPORT_SERVER;
  static inline std::u16string COIN_LOG_SERVER;
  static inline std::u16string CLUB_PAGE, JAPANESE_CLUB_PAGE;
  /// A regular expression for hosts that some countries block; developers are warned of them.
  static inline std::u16string BLOCKED_HOSTS = uR"(^(https?://)?\d+(\.\d+){3}\b)";

  /// A developer's build and replayed input must not reach the players' servers.
  static bool UsesTestServers();
  /// Empty for an empty base, or the path would pass for a host.
  static std::u16string Join(std::u16string_view base, std::u16string_view path);
  /// A host's name as a base: with a scheme and a closing "/".
  static std::u16string ToBase(std::u16string_view host);
};

}  // namespace velmo::loom
