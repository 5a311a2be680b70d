#pragma once

#include <string>
#include <string_view>

namespace game {

/// Gives a Japanese source text in the player's language. What the language packs lack may still
/// be found in a small table of its own, which serves before they are loaded. From any thread.
class VelmoText {
 public:
  static std::u16string LT(std::u16string_view text);
  /// With the TAB-separated parts of `arg` in place of "<0>", "<1>" and so on.
  static std::u16string LT(std::u16string_view text, std::u16string_view arg);
  static std::u16string LT(std::u16string_view text, int arg);
};

}  // namespace game
