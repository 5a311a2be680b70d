/*
 * Draws the windows, boxes, frames and marks that sub-screens are put together from, and registers
 * the areas that react to touch. Functions that place a window themselves move the origin of the
 * `Graphics` to its corner and leave it there, so what the caller draws next is relative to that
 * window. A `TouchCommand` says what a touch does, and `AddTouch` passes it on to the `GameView`
 * together with an area.
 */
#include "game/screens/sub/widgets.h"

#include <algorithm>

#include "framework/input/surface/touch_option.h"
#include "framework/resources/resource_manager.h"
#include "framework/resources/seb/seb.h"
#include "framework/util/math/graph.h"
#include "game/screens/base/form_manager.h"
#include "game/screens/main/game_form.h"
#include "game/screens/sub/paint.h"
#include "game/state/app_data.h"
#include "game/ui/surface/game_view.h"
#include "game/util/lib.h"
#include "game/util/sprite_pieces.h"

namespace game {
namespace {

constexpr int kTypingSpeed = 3000;

// A negative `by` grows the area: `DrawPictureFrame` passes -2 to put its border round the sky.
Rect Inset(const Rect& area, int by) {
  return {area.X + by, area.Y + by, area.Width - 2 * by, area.Height - 2 * by};
}

Pixel CentredCorner(int width, int height) {
  return {(ViewWidth() - width) / 2, WindowOffsetY() + (ViewHeight() - height) / 2};
}

/// Two lines that cover exactly the outermost pixels of the area.
void DrawDoubleBorder(Graphics& g, const Rect& area, int outer, int inner) {
  // For a 10 by 10 area the outlines are 9 by 9 and, one pixel further in, 7 by 7. They use up two
  // pixels on each side, which is why callers fill `Inset(area, 2)`, here 6 by 6.
  const Rect outline(area.X, area.Y, area.Width - 1, area.Height - 1);
  paint::Outline(g, outline, outer);
  paint::Outline(g, Inset(outline, 1), inner);
}

// Eases each 8-bit channel on its own; easing the packed number would carry from one channel into
// the next.
int EaseColor(int from, int to, int length, int at) {
  int color = 0;
  for (const int shift : {0, 8, 16}) {
    color |= Graph::Easing(from >> shift & 0xFF, to >> shift & 0xFF, length, at, 50) << shift;
  }
  return color;
}

void DrawMoveWindowBody(Graphics& g, const Rect& body, bool alpha) {
  // Half opacity takes both `alpha` and the quality setting. The object ends with this function,
  // before `DrawMoveWindow` draws the title bar.
  const paint::Opacity opacity(g, alpha && AppData::CheckQuality() ? paint::Opacity::kHalf : 255);
  DrawDoubleBorder(g, body, 0x3944AA, 0x91D3FF);
  paint::Fill(g, Inset(body, 2), 0x8D97ED);
}

}  // namespace

int ViewWidth() {
  return GameView::GetInstance().GetGameWidth();
}

int ViewHeight() {
  return GameView::GetInstance().GetGameHeight();
}

Pixel LayoutCorner() {
  // A view of 300 by 260 puts the 240 by 240 layout at (30, 10); one of 200 by 200 puts it at
  // (-20, -20).
  return {(ViewWidth() - 240) / 2, (ViewHeight() - 240) / 2};
}

int WindowOffsetY() {
  const FormBase* bottom = FormManager::GetInstance().GetDownForm();
  return bottom && bottom->GetId() == AppData::FORMID_GAME ? GameForm::VIEW_Y / 2 : 0;
}

void MoveOrigin(Graphics& g, Pixel corner) {
  g.SetOrigin(corner.x, corner.y);
}

TextLayout CreateTextLayout(int width, int height, int color, int lineSpace) {
  TextLayout layout;
  layout.SetSize(width, height);
  layout.SetSpeed(kTypingSpeed);
  layout.SetColor(color | Graphics::BLACK);
  layout.SetLineSpace(lineSpace);
  return layout;
}

void DrawTitledWindow(Graphics& g, std::u16string_view title, int width, int height) {
  AppData::DrawWindow(g, width, height, WindowOffsetY(), title, true);
}

void DrawEventWindow(Graphics& g) {
  DrawTitledWindow(g, u"イベント", 218, 179);
  DrawInnerBox(g, {10, 26, 198, 144});
}

void DrawCentredMiniWindow(Graphics& g, int width, int height) {
  MoveOrigin(g, CentredCorner(width, height));
  AppData::DrawMiniWindow(g, 0, 0, width, height);
}

// Body and title bar widen from their middle until `frame` reaches `maxFrame`, while the height is
// full from the start. The title appears only then, when the bar has its full width, the text plus
// 42. The origin moves even while the body is too narrow to be drawn.
void DrawMoveWindow(Graphics& g, std::u16string_view title, int ofY, int width, int height,
                    int frame, int maxFrame, bool alpha) {
  const auto grown = [&](int full) {
    return Graph::Easing(0, full, maxFrame, std::min(frame, maxFrame), 80);
  };
  const int bodyWidth = grown(width), barWidth = grown(g.StringWidth(title) + 42);
  MoveOrigin(g, {ViewWidth() / 2 - bodyWidth / 2, ofY + ViewHeight() / 2 - height / 2});
  if (bodyWidth < 1) return;
  DrawMoveWindowBody(g, {0, 0, bodyWidth, height}, alpha);
  if (barWidth < 1) return;
  const Rect bar(bodyWidth / 2 - barWidth / 2, -8, barWidth, 23);
  DrawDoubleBorder(g, bar, 0x272E77, 0x63A1FF);
  paint::Fill(g, Inset(bar, 2), 0x555CBC);
  if (frame >= maxFrame) paint::Text(g, title, bodyWidth / 2, -2, paint::kWhite, paint::kCentre);
}

void DimWindow(Graphics& g) {
  MoveOrigin(g, CentredCorner(kWindowWidth, kWindowHeight));
  if (AppData::CheckQuality()) paint::Dim(g, {0, 0, kWindowWidth, kWindowHeight});
}

void DrawInnerBox(Graphics& g, const Rect& area) {
  AppData::DrawBox(g, area.X, area.Y, area.Width, area.Height);
}

void DrawExBox(Graphics& g, const Rect& area) {
  constexpr int kTop = 0xFFD68F, kMiddle = 0xFFF2C1, kBottom = 0xFDC985;
  DrawDoubleBorder(g, area, 0xB57E22, 0xE7BA5F);
  const Rect inside = Inset(area, 2);
  // With 60 rows inside, a sixth is 10: rows 0 to 39 use the upper glow, of length 10, and rows 40
  // to 59 the lower one, of length 50, which gets no further than 18.
  const int sixth = inside.Height / 6;
  for (int y = 0; y < inside.Height; y += 2) {
    // The lower glow is longer than the room for it, so it never reaches its full colour.
    const int color = y < 4 * sixth ? EaseColor(kTop, kMiddle, sixth, y)
                                    : EaseColor(kMiddle, kBottom, 5 * sixth, y - 4 * sixth);
    // The last strip of an odd height is cut to one row, to keep it off the border.
    paint::Fill(g, {inside.X, inside.Y + y, inside.Width, std::min(2, inside.Height - y)}, color);
  }
}

void DrawPictureFrame(Graphics& g, const Rect& sky) {
  DrawDoubleBorder(g, Inset(sky, -2), 0xB57E22, 0xF2E3CD);
  paint::Gradient(g, sky, 0xACCFCF, 0x84A1B1, 4);
}

// Returns the x where the content starts. For a centre of 100 and a content width of 40, the box
// starts at 76, its fill at 77 and the content at 81, which leaves 4 pixels on either side.
int DrawNamebox(Graphics& g, int centreX, int y, int contentWidth) {
  const int width = contentWidth + 8, left = centreX - width / 2;
  paint::Outline(g, {left, y, width + 1, 20}, 0xFFCCD9);
  paint::Fill(g, {left + 1, y + 1, width, 19}, 0xFCFFD5);
  return left + 5;
}

void DrawPointIcon(Graphics& g, int point, int x, int y) {
  paint::Fill(g, {x, y, 16, 16}, 0xB5E8CD);
  paint::Common(g, anim::com::POINT_ICON, x, y, point);
}

void DrawPressMark(Graphics& g, int x, int y) {
  // The animation advances with each call, so a second mark in the same paint would double its
  // speed.
  GetSeb(*AppData::GetInstance().resCom_, anim::com::PRESS_MARK).Frame();
  paint::Common(g, anim::com::PRESS_MARK, x, y);
}

void DrawGoOnArrow(Graphics& g, int x, int y, int frame) {
  // Blinks: frames 0 to 7 show the arrow, 8 to 15 don't.
  if (frame / 8 % 2 == 0) paint::Common(g, anim::com::SMALL_ARROW, x, y, paint::kDownArrow);
}

TouchCommand Click() {
  return {GameView::ID_KEYCLICK, 0, TouchOption::FLAG_TOUCH_F_RECT};
}

TouchCommand Drug(int value, bool margin) {
  return {GameView::ID_DLGSEL, value, TouchOption::FLAG_TOUCH_F_RECT, margin};
}

TouchCommand Drug_sel(int value, bool marks) {
  return {GameView::ID_DRUG_SEL, value, marks ? TouchOption::FLAG_MARKER : 0};
}

void AddTouch(Graphics& g, const Rect& area, const TouchCommand& command) {
  // A negative id stands for a command that can't be touched.
  if (command.id < 0) return;
  const TouchOption::Ptr option = TouchOption::Create(command.flag);
  if (command.margin) option->Margin(20, 20, 10, 10);
  AddTouch(g, area, command.id, command.value, option);
}

void AddTouch(Graphics& g, const Rect& area, int id, int value, const TouchOption::Ptr& option) {
  GameView::GetInstance().AddTouch(g, id, area.X, area.Y, area.Width, area.Height, value, option);
}

void AddScreenClick() {
  GameView::GetInstance().AddTouch(GameView::ID_KEYCLICK);
}

void FillCommandArea(Graphics& g, bool focus, const Rect& area, const TouchCommand& touch,
                     bool finger) {
  // Only the part inside the clip takes touches, so a row that is scrolled half away can't be hit
  // where it isn't seen. This comes before the focus check, because rows without the cursor can be
  // touched too.
  if (const auto visible = Lib::ClipArea(g, area.X, area.Y, area.Width, area.Height)) {
    AddTouch(g, *visible, touch);
  }
  if (!focus) return;
  paint::Fill(g, area, paint::kChosen);
  if (finger) paint::Common(g, anim::com::HAND_LEFT, area.Right() + 3, area.Y + area.Height / 2);
}

void DrawAdvice(Graphics& g, std::u16string_view text, int color) {
  paint::TextCentred(g, text, {5, 155, 213, 12}, color);
}

void LayOutViewLayer(int& width, int& height, Image::Format& format, Image::Filter& filter) {
  // The layer is one pixel larger than the view each way: 240 by 240 gives 241 by 241.
  width = ViewWidth() + 1;
  height = ViewHeight() + 1;
  format = Image::Format::ARGB32;
  filter = Image::Filter::Point;
}

}  // namespace game
