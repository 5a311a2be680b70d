#pragma once

#include <cstdint>
#include <span>
#include <string_view>

#include "game/util/framework.h"

namespace game {

class Research;

/// The part of `AppData` that draws numbers with pictures of digits. `seb` is one of the common
/// archive's `DIGITS_` animations, whose frame k pictures the character '0' + k; each character
/// takes a cell as wide as its 0, and `padding` more. Anchors are those of `Graphics`.
class DigitDrawing {
 public:
  /// Of `DrawMoneyNumImage`.
  enum : int { WITH_UNIT, WITHOUT_UNIT };

  static void DrawNumImage(Graphics& g, int seb, int64_t value, int x, int y, int padding = 0,
                           int anchor = 1);
  static void DrawNumImage(Graphics& g, int seb, std::u16string_view header, int64_t value,
                           std::u16string_view footer, int x, int y, int padding = 0,
                           int anchor = 1);
  /// Answers its width.
  static int DrawNumImage(Graphics& g, int seb, std::u16string_view text, int x, int y,
                          int padding = 0, int anchor = 17);

  /// Commas take no room. Answers its left edge.
  static int DrawCommaNum(Graphics& g, int seb, int64_t value, int x, int y, int anchor);
  /// Answers the width by which it is anchored, in which commas and backslashes count although they
  /// take no room.
  static int DrawMoneyNumImage(Graphics& g, std::u16string_view text, int seb, int x, int y,
                               int padding, int anchor, int type);
  /// Each character hops by `table`, `interval` frames after its neighbour. In `reverse` they begin
  /// at the right, and show only once their turn has come.
  static void DrawNumAnime(Graphics& g, std::u16string_view text, int seb, int x, int y,
                           int padding, int anchor, std::span<const int> table, int frame,
                           bool reverse, int interval);

  /// A star, and from 2 on their number.
  static void DrawNumStar(Graphics& g, int count, int x, int y);
  static void DrawNumResearchIcon(Graphics& g, const Research& research, int x, int y, int count);
};

}  // namespace game
