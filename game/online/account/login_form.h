#pragma once

#include <cstdint>
#include <functional>
#include <string>

#include "game/util/framework.h"

namespace game {

/// The button that links this device to the player's account with the maker, and the pages behind
/// it. The pages open in the browser, so it has no screen of its own; and no screen draws the
/// button yet. On the UI thread, but for the two questions about the link.
class LoginForm {
 public:
  /// Empty while the device is not linked.
  static std::u16string GetUsrObjId();
  static bool IsLogined() { return !GetUsrObjId().empty(); }
  static void ResetUsrObjId();
  /// What the pages know this device by; made on first use.
  static std::u16string GetKey();
  /// Gives the device another one.
  static void SetKey();
  /// A page has been opened, and what the player did there has not been asked for yet.
  static bool isOpenLoginPage() { return flgLogin; }

  static void DrawButton(Graphics& g, int x, int y);
  /// False when the touch was the button's. Holding it for five seconds undoes the link.
  static bool OnTouchEvent(const TouchEvent& e);

  /// Asks for the link, then opens the account's own page or the one to log in.
  static void CheckOpenPage();
  static void OpenLoginPage();
  static void OpenMyPage();
  static void OpenFriendSearch();
  /// A link stays as it is when the service names none.
  static void GetUsrObjIdFromSrv(const std::u16string& key, std::function<void()> then);

 private:
  static inline bool flgLogin = false;
  static inline int64_t touchBegin_ = 0;
};

}  // namespace game
