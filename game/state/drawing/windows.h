#pragma once

#include <array>
#include <string_view>

#include "framework/util/geometry/rect.h"
#include "game/state/colors.h"
#include "game/util/framework.h"
#include "game/util/places.h"

namespace game {

/// The part of `AppData` that gives the screens their common look: windows, boxes, commands and
/// scroll bars, from the pictures of the common archive.
class WindowDrawing {
 public:
  /// In the middle of the game view, moved down by `top`. With `origin` the drawing origin goes to
  /// its corner, unless it is so low that it has only its title bar.
  static void DrawWindow(Graphics& g, int width, int height, int top, std::u16string_view title,
                         bool origin);
  /// A window without a title bar.
  static void DrawMiniWindow(Graphics& g, int x, int y, int width, int height);
  /// A blue panel of which `wipeRatio` percent show. Pushes a clip, which the caller pops after the
  /// panel's contents. A centred one takes the drawing origin. Answers its corner.
  static Pixel DrawWipePanel(Graphics& g, int w, int h, int wipeRatio, bool center = true,
                             int addOffsetY = 0);

  /// A light box with ornaments in its corners.
  static void DrawBox(Graphics& g, int x, int y, int w, int h);
  /// `head` is the first of the four frames of ornaments.
  static void DrawBoxOrignal(Graphics& g, int x1, int y1, int x2, int y2, int head = 0);

  /// A label in the current colour, highlighted and pointed at only while `form` is on top. Answers
  /// the area of the highlight.
  static Rect DrawCommand(Graphics& g, std::u16string_view text, int x, int y, int anchor,
                          bool active, int margin, bool cursor, const FormBase* form, int frame,
                          int selectTextColor = Colors::COLOR_COMMAND_TEXT);
  /// A label anchored in a row `w` wide, highlighted whichever screen is on top.
  static Rect DrawWideCommand(Graphics& g, std::u16string_view text, int x, int y, int w,
                              int anchor, bool active);

  // `value` is the first row shown, `maximum` the last row there is, `largeChange` how many show.
  static void DrawVerticalScroll(Graphics& g, int x, int y, int w, int h, int value, int maximum,
                                 int largeChange, bool touch = false);
  static void DrawHorizontallScroll(Graphics& g, int x, int y, int w, int h, int value, int maximum,
                                    int largeChange);

  // Boxes without pictures (plain_boxes.cc).
  static void DrawGradationBox(Graphics& g, int x, int y, int w, int h, Rgb top, Rgb bottom,
                               int colorType = Colors::INFO_BAR_COLOR_BLUE);
  static void DrawArcRect(Graphics& g, int x, int y, int w, int h, int r);
  static void FillArcRect(Graphics& g, int x, int y, int w, int h, int r);
  static void DrawFillArcRect(Graphics& g, int x, int y, int w, int h, int r, int fillColor,
                              int lineColor);
  struct Bevel {
    Rgb outline, face, light, shade;
  };
  static void Draw3DBox(Graphics& g, int x, int y, int w, int h, const Bevel& colors);
};

}  // namespace game
