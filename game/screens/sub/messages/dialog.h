#pragma once

#include <span>
#include <string>
#include <string_view>

#include "game/screens/sub/sub_screen.h"

namespace game {

/// The base of the screens that look like a message: a text in a small window over a row of
/// buttons.
class MessageScreen : public SubScreen {
 protected:
  static constexpr std::u16string_view kOk = u"了解";

  /// Leaves the origin at the corner of the layout, for the buttons.
  void DrawMessage(Graphics& g, std::u16string_view text);
  /// The cursor is `select_`. A single button is pressed by a tap anywhere.
  void DrawButtons(Graphics& g, std::span<const std::u16string> labels) const;
};

/// The select key, or the key that lets developers run through messages.
bool PressedOn();
bool HeldSkipKey();

}  // namespace game
