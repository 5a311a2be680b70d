#pragma once

#include <atomic>
#include <functional>
#include <string>
#include <string_view>
#include <vector>

namespace velmo::loom {

/// The player's account with the maker, which a page in the browser links to this device.
class VelmoAccount {
 public:
  static constexpr std::u16string_view PREF_KEY = u"KEY";
  static constexpr std::u16string_view PREF_USROBJID = u"USR_OBJ_ID";

  /// The login page is open: the player may come back with an account.
  static inline std::atomic<bool> IsOpendLoginPage = false;

  /// What the login page knows this device by; made on first use.
  static std::u16string Key();
  /// Empty while the device is not linked.
  static std::u16string UserObjectId();
  /// Links the device for good. An empty id leaves it as it is.
  static void SetUserObjectId(std::u16string_view id);
  static bool IsLogined() { return !UserObjectId().empty(); }

  /// Waits until the player has come back, so not on the UI thread. Whether the device is linked.
  static bool OpenLoginPage();
  /// Asks the service, over some frames, which account is linked. On the UI thread.
  static void UpdateUserObjectId();
  static void Resume() { UpdateUserObjectId(); }

  /// Posts a form to a script of the account service. `then` gets the answer in a later frame: an
  /// empty one after a failure, and while offline. On the UI thread.
  static void Post(std::u16string_view script, const std::vector<std::u16string>& keys,
                   std::function<void(const std::u16string& answer)> then);
};

}  // namespace velmo::loom
