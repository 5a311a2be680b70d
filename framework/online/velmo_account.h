#pragma once

#include <atomic>
#include <string>

namespace velmo::loom {

/// The player's account with the maker, which a web page links to this device. UI thread only.
class VelmoAccount {
 public:
  /// The login page is open: the player may come back with an account.
  static inline std::atomic<bool> IsOpendLoginPage = false;

  /// The player came back: asks the service, over some frames, which account was linked.
  static void Resume();
  /// Empty while the device is not linked.
  static std::u16string UserObjectId();
};

}  // namespace velmo::loom
