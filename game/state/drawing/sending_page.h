#pragma once

#include <string_view>

#include "game/util/framework.h"

// The game never shows it.
namespace game {

/// A page that stands in for all screens while a save is sent to the makers after a failure.
class SendingPage {
 public:
  enum State { SENDSTATE_WAIT, SENDSTATE_CONNECTING };

  /// A whole paint of its own. While it waits, the select key starts the sending. `copy` tells the
  /// player that the error can be copied.
  void Draw(std::u16string_view error, bool copy = false);

  State sendState_ = SENDSTATE_WAIT;
};

}  // namespace game
