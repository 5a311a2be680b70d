#pragma once

#include <string_view>

#include "framework/graphics/text/text_layout.h"
#include "framework/input/surface/touch_option.h"
#include "framework/resources/image/image.h"
#include "framework/util/geometry/rect.h"
#include "game/screens/sub/paint.h"
#include "game/util/framework.h"
#include "game/util/places.h"
#include "game/world/animations.h"

// The windows, boxes and touch areas that screens are put together from.
namespace game {

int ViewWidth();
int ViewHeight();
/// The corner of the 240 by 240 in the middle of the view, for which most screens are laid out.
Pixel LayoutCorner();
/// How far windows move down to sit in the middle of the map, under the game screen's top bar.
int WindowOffsetY();
void MoveOrigin(Graphics& g, Pixel corner);

/// One that types its texts at the pace of all windows.
TextLayout CreateTextLayout(int width, int height, int color, int lineSpace);

inline constexpr int kWindowWidth = 223, kWindowHeight = 174;

// These four leave the origin at the window's corner.
void DrawTitledWindow(Graphics& g, std::u16string_view title, int width = kWindowWidth,
                      int height = kWindowHeight);
/// That of scenes, with its box.
void DrawEventWindow(Graphics& g);
/// A small one without a title, in front of another.
void DrawCentredMiniWindow(Graphics& g, int width, int height);
/// The blue one that grows sideways over `maxFrame` frames.
void DrawMoveWindow(Graphics& g, std::u16string_view title, int ofY, int width, int height,
                    int frame = 1, int maxFrame = 1, bool alpha = false);

/// Darkens the usual window below a small one, and leaves the origin at its corner.
void DimWindow(Graphics& g);

/// The light box inside a window.
void DrawInnerBox(Graphics& g, const Rect& area);
/// The yellow box of facts.
void DrawExBox(Graphics& g, const Rect& area);
/// A piece of sky in a golden frame, which lies around the area.
void DrawPictureFrame(Graphics& g, const Rect& sky);
/// A plate about `centreX` for an icon and a name of this width. The result is where they begin.
int DrawNamebox(Graphics& g, int centreX, int y, int contentWidth);
/// That of food, wood or medals, on its pale square.
void DrawPointIcon(Graphics& g, int point, int x, int y);
/// "Press on", blinking.
void DrawPressMark(Graphics& g, int x, int y);
/// The small arrow that says the same, by a counter of frames.
void DrawGoOnArrow(Graphics& g, int x, int y, int frame);

/// What touching an area does. Values are touch values: `GameView::VALUE_SELECT | row`.
struct TouchCommand {
  int id = -1;  // of the view; -1 for an area that does nothing
  int value = 0;
  int flag = 0;
  bool margin = true;
};
/// Presses the select key.
TouchCommand Click();
/// Sets the value when the finger comes, and presses the select key when it lifts.
TouchCommand Drug(int value, bool margin = true);
/// The same; with `marks` the first touch only sets the value.
TouchCommand Drug_sel(int value, bool marks);
void AddTouch(Graphics& g, const Rect& area, const TouchCommand& command);
/// An area of any id of the view.
void AddTouch(Graphics& g, const Rect& area, int id, int value,
              const TouchOption::Ptr& option = {});
/// A tap anywhere presses the select key.
void AddScreenClick();

/// An area for a command that the caller draws itself, with the bar and the hand when in focus.
void FillCommandArea(Graphics& g, bool focus, const Rect& area, const TouchCommand& touch,
                     bool finger = true);

/// The line at the foot of a window that explains what is chosen.
void DrawAdvice(Graphics& g, std::u16string_view text, int color = paint::kBlue);

/// For a layer that covers the view pixel for pixel.
void LayOutViewLayer(int& width, int& height, Image::Format& format, Image::Filter& filter);

}  // namespace game
