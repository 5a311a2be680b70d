#pragma once

#include <atomic>
#include <mutex>
#include <string>

namespace velmo::loom {

/// The player's account with the maker, logged in through a web page.
class VelmoAccount {
 public:
  /// The login page is open: the player may come back with an account.
  static inline std::atomic<bool> IsOpendLoginPage = false;

  /// The player came back: reads the account's id again.
  static void Resume();
  static std::u16string GetUserObjectId();

 private:
  static inline std::mutex lock_;
  static inline std::u16string userObjectId_;
};

}  // namespace velmo::loom
