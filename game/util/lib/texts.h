#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>

#include "game/util/framework.h"
#include "game/util/places.h"

namespace velmo::loom {
class Font;
}  // namespace velmo::loom

// This game doesn't use it.
namespace game {

/// The part of `Lib` that makes texts and draws them. Colours are 0xRRGGBB.
class LibTexts {
 public:
  /// Also makes it the current font. A size below 0 changes nothing.
  static void SetFontSize(Graphics& g, Font& font, int size);
  /// With markup, in the current colour, as wide and high as it comes.
  static void DrawString2(Graphics& g, std::u16string_view text, int x, int y, int anchor,
                          int lineSpace);
  /// On a plate of `backColor`. Answers the text's corner.
  static Pixel FillString(Graphics& g, std::u16string_view text, int fontColor, int backColor,
                          int x, int y, int anchor);
  /// With outlines, from the outermost colour to that of the text.
  static void DrawStringBold(Graphics& g, std::u16string_view text, float x, float y, int anchor,
                             std::span<const int> colors);
  /// Heeds "<co=RRGGBB>" and "</co>" and no other tag. Answers `color`.
  static int DrawTagString(Graphics& g, std::u16string_view text, int x, int y, int color,
                           int anchor);
  static std::u16string GetEraseTagStr(std::u16string_view text, std::u16string_view args);
  static int TagStringWidth(Graphics& g, std::u16string_view text, std::u16string_view args = {});

  struct TimeSplit {
    int hours = 0, minutes = 0, seconds = 0;
    bool operator==(const TimeSplit&) const = default;
  };
  static TimeSplit GetTimeSplit(int64_t seconds);
  static std::u16string GetTimeStr(int64_t seconds);
  /// The date and time of so many seconds since 1970.
  static std::u16string GetRealTimeStr(int64_t seconds);

  /// Of a flag as tables have it: 0 is yes.
  static std::u16string GetYesNoStr(int8_t flag);
  /// Masks `BlockedWords` with asterisks, in a build for Japanese only.
  static std::u16string ConvBlockWord(std::u16string_view text);
};

}  // namespace game
