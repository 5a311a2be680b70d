#pragma once

#include <cstdint>
#include <optional>
#include <span>
#include <string>
#include <string_view>

#include "game/util/framework.h"

namespace velmo::loom {
class TouchEvent;
}  // namespace velmo::loom

namespace game {

/// The part of `AppData` that reaches out of the game: mails to friends, uploads, and the way to
/// delete one's account.
class Outreach {
 public:
  static constexpr int BUTTON_ACCOUNTDELETE_VALUE = 20220808;

  /// Opens the mailer with `text`, under an invitation to the game where it has a download page.
  /// `code` is the part of the text that a friend enters into the game.
  static bool CallTwitter(std::u16string_view title, std::u16string_view text,
                          std::u16string_view code = {});
  static bool CallIntroduction();

  /// Empty without a parameter.
  static std::u16string MakeQuery(std::u16string query, std::optional<std::u16string_view> param) {
    return param ? query.append(*param) : u"";
  }
  /// What to tell the player about this thread's last failed request.
  static std::u16string GetHttpErrorText();
  static void Post(std::u16string_view url, std::u16string_view file, std::u16string_view index,
                   std::u16string_view date, std::span<const uint8_t> data);

  /// Only in developers' builds for phones.
  static bool IsAccountDeleteEnable();
  static void AccountDeleteButton(Graphics& g, int x, int y, int anchor);
  /// Whether the touch was the button's.
  static bool AccountDeleteEvent(const TouchEvent& event);
};

}  // namespace game
