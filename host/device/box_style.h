#pragma once

#include <memory>
#include <string>
#include <string_view>
#include <vector>

#include "host/gui/gui.h"

namespace host {

/// The common look of the device's boxes: a card over the dimmed picture, in what the package
/// dresses them in, or else plain and light. Everything is measured in units, of which every screen
/// has at least 240 x 320, or 240 x 240 where a unit is a dot of the package's pictures.
class BoxStyle {
 public:
  static float Unit();

  /// What dressed boxes are written in: letters that are best at a height of 12 units.
  static void SetLetters(std::shared_ptr<const Font> plain, std::shared_ptr<const Font> bold);

  static TextStyle Title();
  static TextStyle Body();
  static TextStyle Strong();                  // the same, for what is chosen
  static TextStyle Small();                   // and for what matters less
  static constexpr float kLineHeight = 1.4f;  // of the text's size

  /// Dims the picture and draws a card of that size in the middle of the screen. Its title takes
  /// `title_height`.
  static Area DrawCard(float width, float height, float title_height);
  /// The widest card that the screen has room for, up to `units`.
  static float CardWidth(float units);
  /// A button on the card; the main one stands out. True when it was chosen.
  static bool Button(const Area& at, std::u16string_view text, std::string_view name, bool main);
  /// The ground of a field for text.
  static void DrawField(const Area& at, bool has_focus);
  /// A sign that tells what kind of box it is.
  static void DrawBadge(const Area& at, std::u16string_view sign, const Color& color);
  /// Marks a row of a list, from 0 to 1.
  static void DrawMark(const Area& at, float strength);
  /// The ground of words that pass by.
  static void DrawNote(const Area& at);

  static void DrawLines(const Area& at, const std::vector<std::u16string>& lines,
                        const TextStyle& style);
  /// Breaks a text into lines no wider than that, where its languages allow it.
  static std::vector<std::u16string> Wrap(std::u16string_view text, const TextStyle& style,
                                          float width);
};

}  // namespace host
