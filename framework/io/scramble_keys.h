#pragma once

#include <cstdint>
#include <span>
#include <string_view>

namespace velmo::loom {

/// Every key that `Encrypter` is given by this program. They only keep curious eyes off; no secret
/// may rely on them. Changing one makes what was stored or sent with it unreadable.
class ScrambleKeys {
 public:
  /// The default key: packaged archives and saves. The build packs the archives with it too.
  static constexpr std::string_view PACKAGE = "island";
  /// Texts handed to other programs of ours, which have the same 44 bytes.
  static constexpr std::string_view INTENT = "nine-boats-left-the-harbour-before-the-storm";
  static_assert(INTENT.size() == 44);
  /// The codes by which players share their masters.
  static constexpr std::string_view SHARE_CODE = "myrtle";
  static_assert(SHARE_CODE.size() == 6);
  /// The queries of requests to the online service, which has the same 3 bytes.
  static constexpr std::string_view QUERY = "ebb";
  static_assert(QUERY.size() == 3);
  /// Texts that a developer hides in the code.
  static constexpr std::string_view HIDDEN_TEXT = "reef";
  static_assert(HIDDEN_TEXT.size() == 4);

  static std::span<const uint8_t> Bytes(std::string_view key) {
    return {reinterpret_cast<const uint8_t*>(key.data()), key.size()};
  }
};

}  // namespace velmo::loom
