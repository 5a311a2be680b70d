/*
 * Draws the frames, boxes and command labels that screens are built from. `DrawWindow` and
 * `DrawMiniWindow` share `DrawFrame` and `DrawBody`, while the wipe panel and the light box share
 * `DrawCorners`. Most routines leave a colour behind in `g`, and some also move its origin or push
 * a clip, so the order of calls matters to whoever draws the contents. The labels take their
 * colour from `g`, and `Highlight` may replace it first.
 */
#include "game/state/drawing/windows.h"

#include <algorithm>

#include "framework/graphics/graphics.h"
#include "framework/resources/resource_manager.h"
#include "game/numbers/interface_animations.h"
#include "game/state/archives.h"
#include "game/state/screen_stack.h"
#include "game/state/screens.h"
#include "game/ui/surface/game_view.h"
#include "game/util/lib/shapes.h"
#include "game/util/sprite_pieces.h"

namespace game {
namespace {

// The frame width has to equal the number of outlines that `DrawFrame` nests.
constexpr int kFrameWidth = 3, kTitleHeight = 18;
enum { kTitleLeft, kTitleMiddle, kTitleRight };

Pixel GameSize() {
  const GameView& view = GameView::GetInstance();
  return {view.GetGameWidth(), view.GetGameHeight()};
}

void DrawFrame(Graphics& g, Rect box) {
  // Each outline lies one pixel inside the last: a box 20 wide gets lines of 20, 18 and 16 and
  // leaves 14 inside.
  for (const int color : {Opaque(166, 137, 50), Opaque(119, 88, 63), Opaque(239, 239, 211)}) {
    g.SetColor(color);
    g.DrawRect(box.X, box.Y, box.Width - 1, box.Height - 1);
    box = {box.X + 1, box.Y + 1, box.Width - 2, box.Height - 2};
  }
}

void DrawTitleBar(Graphics& g, int x, int y, int width) {
  ResourceManager& common = Archives::CommonArchive();
  const SpritePiece left(common, anim::com::TITLE_BAR, kTitleLeft);
  // The right end is taken to be as wide as the left. With ends of 8 a bar of 100 has a middle of
  // 84, and the right end starts at 92. A bar narrower than its ends gets no middle.
  const int middleWidth = std::max(width - 2 * left.Width(), 0);
  left.Draw(g, x, y);
  SpritePiece(common, anim::com::TITLE_BAR, kTitleMiddle)
      .RepeatAcross(g, x + left.Width(), y, middleWidth);
  SpritePiece(common, anim::com::TITLE_BAR, kTitleRight).Draw(g, x + left.Width() + middleWidth, y);
}

/// From the whole picture, whatever part of it the sprite names.
void DrawBody(Graphics& g, int x, int y, int width, int height) {
  const std::shared_ptr<Image> paper =
      SpritePiece(Archives::CommonArchive(), anim::com::WINDOW_BODY, 0).image();
  // A paper without width would keep the loop below from ending.
  if (!paper || paper->GetWidth() < 1 || height < 1) return;
  for (int done = 0; done < width; done += paper->GetWidth()) {
    // Repeated across only, with the last piece cut: a width of 100 with paper of 64 takes 64 and
    // then 36. The height is taken in one piece.
    g.DrawImage(paper, x + done, y, 0, 0, std::min(width - done, paper->GetWidth()), height);
  }
}

/// Four frames, clockwise from the top left.
void DrawCorners(Graphics& g, int seb, int frame, const Rect& box) {
  for (const Pixel corner : {Pixel{box.X, box.Y}, Pixel{box.Right(), box.Y},
                             Pixel{box.Right(), box.Bottom()}, Pixel{box.X, box.Bottom()}}) {
    // The frame number advances with the corner, so the order of the list must match that of the
    // pictures.
    Archives::CommonArchive().DrawSeb(g, corner.x, corner.y, seb, frame++);
  }
}

/// Leaves the colour for the text: grey stays grey, to say that the command can't be chosen.
void Highlight(Graphics& g, const Rect& area, int textColor) {
  // Has to be read before the background colour replaces it.
  const bool disabled = g.GetColor() == Colors::COLOR_FONT_GRAY;
  g.SetColor(Colors::COLOR_COMMAND_BG);
  g.FillRect(area.X, area.Y, area.Width, area.Height);
  g.SetColor(disabled ? Colors::COLOR_FONT_GRAY : textColor);
}

}  // namespace

void WindowDrawing::DrawWindow(Graphics& g, int width, int height, int top,
                               std::u16string_view title, bool origin) {
  constexpr int kSmallest = 5, kHighestWithoutBody = 22;
  // Three nested outlines need 5, 3 and 1 pixels. Anything smaller draws nothing and leaves the
  // origin alone.
  if (width < kSmallest || height < kSmallest) return;
  const Pixel view = GameSize();
  // A view of 240 and a width of 200 give 44 / 2 - 2 = 20, the exact middle. Down the screen only
  // 1 is taken off, so the window sits a pixel lower: a height of 140 gives 104 / 2 - 1 = 51.
  // Adding 4 first keeps the division from rounding the other way when a window is slightly larger
  // than the view.
  const Rect box((view.x - width + 4) / 2 - 2, top + (view.y - height + 4) / 2 - 1, width, height);
  const Rect inside(box.X + kFrameWidth, box.Y + kFrameWidth, width - 2 * kFrameWidth,
                    height - 2 * kFrameWidth);
  DrawFrame(g, box);
  DrawTitleBar(g, inside.X, inside.Y, inside.Width);
  g.SetColor(246, 255, 242);
  Font font = g.GetFont();
  font.SetStyle(Font::STYLE_BOLD);
  // Bold holds for the title alone; popping brings the caller's font back, but the title's colour
  // stays set.
  g.PushFont(font);
  g.DrawString(title, box.X + width / 2, inside.Y + 2, Graphics::ANCHOR_CENTER);
  g.PopFont();
  // Frame and title take 3 + 18 + 3 = 24 rows. At 23 and 24 `DrawBody` finds no height and draws
  // nothing, yet the origin still moves.
  if (height <= kHighestWithoutBody) return;
  DrawBody(g, inside.X, inside.Y + kTitleHeight, inside.Width, inside.Height - kTitleHeight);
  if (origin) g.SetOrigin(box.X, box.Y);
}

void WindowDrawing::DrawMiniWindow(Graphics& g, int x, int y, int width, int height) {
  // The frame lies outside the given size, so that its inner edge meets the body drawn below at x
  // + 1, y.
  DrawFrame(g, {x - 2, y - 3, width + 4, height + 4});
  DrawBody(g, x + 1, y, width - 2, height - 2);
}

Pixel WindowDrawing::DrawWipePanel(Graphics& g, int w, int h, int wipeRatio, bool center,
                                   int addOffsetY) {
  Pixel at;
  if (center) {
    const Pixel view = GameSize();
    at = LibShapes::GetAnchorPos(w, h, 0, Screens::Get().GetMapViewTop(), view.x, view.y,
                                 Graphics::ANCHOR_CENTER);
  }
  at.y += addOffsetY;
  // Opens from the top left and includes a margin of one pixel all round: w = 98 shows 50 columns
  // at 50 percent and all 100 at 100.
  g.ClipRect(at.x - 1, at.y - 1, wipeRatio * (w + 2) / 100, wipeRatio * (h + 2) / 100, true);
  g.SetColor(87, 176, 248);
  g.FillRect(at.x, at.y, w, h);
  DrawCorners(g, anim::com::PANEL_CORNER, 0, {at.x, at.y, w, h});
  // Comes last, as the clip, fill and corners above use places seen from the old origin.
  if (center) g.SetOrigin(at.x, at.y);
  return at;
}

void WindowDrawing::DrawBox(Graphics& g, int x, int y, int w, int h) {
  DrawBoxOrignal(g, x, y, x + w, y + h);
}

void WindowDrawing::DrawBoxOrignal(Graphics& g, int x1, int y1, int x2, int y2, int head) {
  constexpr int kSmallest = 7;
  const int w = x2 - x1, h = y2 - y1;
  // A box that is too small is left out altogether.
  if (w < kSmallest || h < kSmallest) return;
  g.SetColor(244, 245, 241);
  g.FillRect(x1, y1, w, h);
  g.SetColor(185, 168, 159);
  g.DrawRect2(x1, y1, w, h);
  g.SetColor(235, 227, 229);
  g.DrawRect2(x1 + 1, y1 + 1, w - 2, h - 2);
  // After the borders, so that the ornaments cover them at the corners.
  DrawCorners(g, anim::com::BOX_CORNER, head, {x1, y1, w, h});
}

Rect WindowDrawing::DrawCommand(Graphics& g, std::u16string_view text, int x, int y, int anchor,
                                bool active, int margin, bool cursor, const FormBase* form,
                                int frame, int selectTextColor) {
  const int width = g.StringWidth(text), height = g.GetFont().GetHeight();
  const auto [left, top] = Graphics::GetAnchorPosition(x, y, width, height, anchor);
  // A text 40 wide and 12 high at (100, 50) with a margin of 3 gives the area (97, 49), 46 by 14.
  // It is answered even when no highlight is drawn.
  const Rect area(left - margin, top - 1, width + 2 * margin, height + 2);
  const bool onTop = ScreenStack::IsTopForm(form);
  // Before the text, which would otherwise be painted over and miss its new colour.
  if (active && onTop) Highlight(g, area, selectTextColor);
  g.DrawString(text, left, top);
  if (cursor && onTop) {
    Archives::CommonArchive().DrawSeb(g, area.Right() + 7, top + 6, anim::com::HAND_LEFT, frame);
  }
  return area;
}

Rect WindowDrawing::DrawWideCommand(Graphics& g, std::u16string_view text, int x, int y, int w,
                                    int anchor, bool active) {
  const int height = g.GetFont().GetHeight();
  const Rect area(x, y - 1, w, height + 2);
  if (active) Highlight(g, area, Colors::COLOR_COMMAND_TEXT);
  // The label is drawn with the same anchor, so it needs the row's anchor point rather than its
  // corner; taking the offset away from the corner gives that point.
  const Pixel at = Pixel{x, y} - LibShapes::GetAnchorPos(0, 0, w, height, anchor);
  g.DrawString(text, at.x, at.y, anchor);
  return area;
}

}  // namespace game
