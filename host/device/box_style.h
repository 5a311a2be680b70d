#pragma once

#include <string>
#include <string_view>
#include <vector>

#include "host/gui/gui.h"

namespace host {

/// The common look of the device's boxes: a light card over the dimmed picture. Everything is
/// measured in units, of which every screen has at least 240 x 320.
class BoxStyle {
 public:
  static float Unit();

  static TextStyle Title();
  static TextStyle Body();
  static constexpr float kLineHeight = 1.4f;  // of the text's size

  /// Dims the picture and draws a card of that size in the middle of the screen.
  static Area DrawCard(float width, float height);
  /// The widest card that the screen has room for, up to `units`.
  static float CardWidth(float units);
  /// A button on the card; the main one stands out. True when it was chosen.
  static bool Button(const Area& at, std::u16string_view text, std::string_view name, bool main);
  /// Marks what has the focus of the keyboard.
  static void DrawFocus(const Area& at, float radius);

  static void DrawLines(const Area& at, const std::vector<std::u16string>& lines,
                        const TextStyle& style);
  /// Breaks a text into lines no wider than that, where its languages allow it.
  static std::vector<std::u16string> Wrap(std::u16string_view text, const TextStyle& style,
                                          float width);
};

}  // namespace host
