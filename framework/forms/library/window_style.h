#pragma once

#include <string_view>

#include "framework/graphics/graphics.h"
#include "framework/util/geometry/size.h"

namespace velmo::loom {

/// What the ready-made screens look like: a window with a title bar and buttons, above the darkened
/// game. Lengths are units of the screen.
class WindowStyle {
 public:
  static constexpr int TITLE_COLOR = static_cast<int>(0xFFFAFAE1);
  static constexpr int TEXT_COLOR = static_cast<int>(0xFF2C150A);
  static constexpr int SELECTED_COLOR = static_cast<int>(0xFF30B5EC);

  static constexpr int BORDER = 8;
  static constexpr int TITLE_H = 21;
  static constexpr int BUTTON_H = 16;  // as it is drawn

  static constexpr int ANCHOR_TITLE = Graphics::ANCHOR_CENTER;
  static constexpr int ANCHOR_MIDDLE = Graphics::ANCHOR_CENTER | Graphics::ANCHOR_MIDDLE;
  static constexpr int LINE_SPACE = 6;

  /// From the screen's corner on; `alpha` goes from 0 to 255.
  static void Darken(Graphics& g, SizeF screen, int alpha);
  /// The border lies around the given area, the title bar inside it.
  static void DrawWindow(Graphics& g, float x, float y, int width, int height);
  static void DrawWindow(Graphics& g, float x, float y, int width, int height,
                         std::u16string_view title);
  static void DrawButton(Graphics& g, float x, float y, int width, std::u16string_view label,
                         bool selected);

  /// Draws from the corner of the screen for as long as it lives.
  class ScreenOrigin {
   public:
    explicit ScreenOrigin(Graphics& g) : g_(g) { g.PushOrigin(0, 0, false); }
    ~ScreenOrigin() { g_.PopOrigin(); }
    ScreenOrigin(const ScreenOrigin&) = delete;
    ScreenOrigin& operator=(const ScreenOrigin&) = delete;

   private:
    Graphics& g_;
  };
};

}  // namespace velmo::loom
