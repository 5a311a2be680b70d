/*
 * Draws window frames with their titles and page numbers, and puts arrows around windows and
 * lists. The arrows of DrawPageArrows are merely painted, while those that go through AddArrow are
 * registered as touches that stand for a direction key. The AddTouch methods differ in the touch
 * id they pass to the shared helpers for sideways and vertical pairs. Arrows of a window appear on
 * the top form alone, so a covered window shows none.
 */
#include "framework/resources/resource_manager.h"
#include "game/screens/base/my_form_base.h"
#include "game/screens/sub/paint.h"
#include "game/screens/sub/texts.h"
#include "game/screens/sub/widgets.h"
#include "game/state/app_data.h"
#include "game/ui/surface/game_view.h"
#include "game/util/sprite_pieces.h"

namespace game {
namespace {

// Pages count from 0 inside and from 1 on the screen: page 0 of 3 reads "1/3" after the title.
SharedText WithPage(std::u16string_view title, int page, int pageMax) {
  return Phrase(u"<0> <1>/<2>", title, page + 1, pageMax);
}

// Takes the arrow sprite from resCom_, which must be loaded by then because it is dereferenced
// unchecked.
GameView::Area AddArrow(Graphics& g, int id, int x, int y, int frame, int key) {
  return GameView::AddTouch(g, id, x, y, GetSeb(*AppData::GetInstance().resCom_, anim::com::ARROW),
                            frame, key);
}

}  // namespace

WindowArea MyFormBase::DrawWindow(Graphics& g, int width, int height, std::u16string_view title,
                                  int sideSpace, int topSpace, int bottomSpace, int flag, int page,
                                  int pageMax) {
  // A single page still gets its "1/1" in the title, but the arrows need at least two. A pageMax
  // of 0 leaves the title as it is.
  const SharedText paged = pageMax > 0 ? WithPage(title, page, pageMax) : SharedText();
  if (pageMax > 1) flag |= WNDFLAG_LEFT_ARW | WNDFLAG_RIGHT_ARW;
  AppData::DrawWindow(g, width + 2, height, 0, pageMax > 0 ? paged.str() : title, true);
  if (AppData::IsTopForm(this)) DrawPageArrows(g, width, height, flag);

  constexpr int kTop = TITLE_HEIGHT + 2;
  // The edges are relative to the window. The title height cancels out at the bottom, which
  // therefore lies at height + 2: a window of 100 ends at 102, and with a bottomSpace of 8 its box
  // ends at 94.
  const WindowArea::Edges content{0, kTop, width, kTop + height - TITLE_HEIGHT};
  const WindowArea::Edges box{sideSpace, kTop + topSpace, width - sideSpace,
                              content.bottom - bottomSpace};
  if (Check(flag, WNDFLAG_BOX))
    AppData::DrawBoxOrignal(g, box.left, box.top, box.right, box.bottom);
  // The box is returned whether or not the flag had it drawn, so callers can lay out by it in both
  // cases.
  return {content, box};
}

void MyFormBase::DrawPageArrows(Graphics& g, int width, int height, int flag) {
  // Follows the top edge of a centred window: in a view 240 high, a window of 100 starts at 70 and
  // its arrows are at 82.
  const int y = (ViewHeight() - height) / 2 + 12;
  if (Check(flag, WNDFLAG_LEFT_ARW))
    paint::Common(g, anim::com::ARROW, 135 - width / 2 - ArrowBob(), y, paint::kLeftArrow);
  if (Check(flag, WNDFLAG_RIGHT_ARW))
    paint::Common(g, anim::com::ARROW, 100 + width / 2 + ArrowBob(), y, paint::kRightArrow);
}

void MyFormBase::DrawWindow(Graphics& g, int width, int height, int top, std::u16string_view title,
                            int page, int pageMax, bool origin) {
  const SharedText paged = pageMax > 1 ? WithPage(title, page, pageMax) : SharedText();
  AppData::DrawWindow(g, width, height, top, pageMax > 1 ? paged.str() : title, origin);
  if (!AppData::IsTopForm(this)) return;
  // Swings by one pixel every 20 paints: 10 for paints 0 to 19, 11 for 20 to 39, then 10 again.
  const int inset = 10 + draw_ / 20 % 2;
  AddArrow(g, GameView::ID_DLGPAGE, inset, 10, paint::kDownArrow, Canvas::KEYID_LEFT);
  AddArrow(g, GameView::ID_DLGPAGE, width - inset, 13, paint::kRightArrow, Canvas::KEYID_RIGHT);
}

// Hands back the touch of the right arrow, so that a caller can still trim it. The bob moves the
// two arrows apart and together, and their touches with them.
std::shared_ptr<TouchComponent> MyFormBase::AddSideArrows(Graphics& g, int id, int x, int y,
                                                          int w) {
  AddArrow(g, id, x - ArrowBob(), y + 10, paint::kLeftArrow, Canvas::KEYID_LEFT);
  return AddArrow(g, id, x + w + ArrowBob() - 2, y + 10, paint::kRightArrow, Canvas::KEYID_RIGHT);
}

void MyFormBase::AddUpDownArrows(Graphics& g, int id, int x, int y, int h) {
  AddArrow(g, id, x + 2, y - ArrowBob(), paint::kUpArrow, Canvas::KEYID_UP);
  AddArrow(g, id, x + 2, y + h + ArrowBob(), paint::kDownArrow, Canvas::KEYID_DOWN);
}

void MyFormBase::AddTouchLR(Graphics& g, int x, int y, int w) {
  AddSideArrows(g, GameView::ID_ARROW, x, y, w);
}

void MyFormBase::AddTouchLRPress(Graphics& g, int x, int y, int w, std::optional<int> end) {
  const auto right = AddSideArrows(g, GameView::ID_ARROW_PRESS, x, y, w);
  // The touch lies in screen coordinates and `end` does not, hence the added origin. It can merely
  // shrink: with origin 10, end 100 and the touch at 90, at most 20 of its width remain.
  if (right && end) right->width = std::min(right->width, g.GetOriginX() + *end - right->x);
}

void MyFormBase::AddTouchUD(Graphics& g, int x, int y, int h) {
  AddUpDownArrows(g, GameView::ID_ARROW_UD, x, y, h);
}

void MyFormBase::AddTouchUDPress(Graphics& g, int x, int y, int h) {
  AddUpDownArrows(g, GameView::ID_ARROW_UD_PRESS, x, y, h);
}

}  // namespace game
