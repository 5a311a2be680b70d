/*
 * Runs and paints a column of menu rows for the derived menus. Init lets the derived class fill
 * menus_ through AddRows; from then on select_ is an index into menus_, shared by Update, which
 * moves it and hands the chosen id to Choose, and by the drawing code. Update also counts frame_
 * up to kOpenFrames, and the painting turns that count into the size of the frame and the plates.
 */
#include "game/screens/sub/menus/menu_screen.h"

#include <algorithm>

#include "framework/input/surface/touch_option.h"
#include "framework/resources/resource_manager.h"
#include "framework/resources/seb/seb.h"
#include "game/screens/base/form_manager.h"
#include "game/screens/sub/paint.h"
#include "game/state/app_data.h"
#include "game/ui/surface/game_view.h"
#include "game/util/sprite_pieces.h"

namespace game {
namespace {

Seb& RowPlate() {
  return GetSeb(*AppData::GetInstance().resCom_, anim::com::MENU_ROW);
}

}  // namespace

// The rows are cleared first because AddRows appends; opening the menu again would otherwise
// double them. They are also decided afresh, so flags that changed in between take effect.
void MenuScreen::Init() {
  frame_ = 0;
  menus_.clear();
  AddRows();
}

void MenuScreen::AddMenu(MenuId id, bool offered) {
  if (offered) menus_.push_back(id);
}

// Needs at least one row, as the cursor wraps over the number of rows and the chosen row is read
// with at(). Choosing comes before backing out, and Idle runs only when neither happened.
void MenuScreen::Update() {
  frame_ = std::min(frame_ + 1, kOpenFrames);
  select_ = Wrap(select_ + UpDownStep(), static_cast<int>(menus_.size()));
  if (Selected() || (Pressed(Keys::Right) && TakesSideKeys())) {
    // Finishes the opening at once, so a menu that stays under a question is painted at full size.
    frame_ = kOpenFrames;
    Choose(menus_.at(static_cast<size_t>(select_)));
  } else if (Back() || (Pressed(Keys::Left) && TakesSideKeys())) {
    Close(SubForm::kBackedOut);
  } else {
    Idle();
  }
}

bool MenuScreen::TakesSideKeys() const {
  return Form().IsMenu2();
}

void MenuScreen::CloseMenus() {
  App().RemoveAllMenuForms();
}

void MenuScreen::LeaveFor(SubFormPtr form) {
  Push(std::move(form));
  CloseMenus();
}

// Places the menu at x_, y_ from its corner, but pulls it left or up when it would run over the
// view. Five rows are 120 high, so the top lies at ViewHeight() - 123 at the lowest.
Rect MenuScreen::GetArea() const {
  const Pixel corner = Form().IsMenu2() ? Pixel{View().GetSidePadX(), 0} : LayoutCorner();
  const int width = RowPlate().GetSprite(0, 0).W();
  const int height = kRowHeight * static_cast<int>(menus_.size());
  return {std::min(corner.x + x_, ViewWidth() - width),
          std::min(corner.y + y_, ViewHeight() - height - 3), width, height};
}

void MenuScreen::Draw(Graphics& g) {
  const Rect area = GetArea();
  DrawFrame(g, area);
  for (int i = 0; i < std::ssize(menus_); ++i) {
    const Rect row(area.X, area.Y + kRowHeight * i, area.Width, kRowHeight);
    DrawPlate(g, i, row);
    DrawRow(g, i, row);
  }
  if (!IsOnTop()) return;
  paint::Common(g, anim::com::HAND_LEFT, area.Right() + 2, area.Y + kRowHeight * select_ + 14);
  View().AddTouch(GameView::ID_KEYCLICK, GameView::KEYID_SOFT2,
                  TouchOption::Create(TouchOption::FLAG_MIN_PRIORITY));
}

// Three outlines, the outermost first. Their size grows by thirds with frame_: for an area 100
// wide the first is 105 in the end, and is drawn 35, 70 and then 105 wide.
void MenuScreen::DrawFrame(Graphics& g, const Rect& area) const {
  int outset = 3;
  for (const int color : {0x936843, 0x462B13, 0xE9AA64}) {
    const int width = area.Width + 2 * outset - 1, height = area.Height + 2 * outset + 2;
    paint::Outline(g,
                   {area.X - outset, area.Y - outset + 1, frame_ * width / kOpenFrames,
                    frame_ * height / kOpenFrames},
                   color);
    --outset;
  }
}

void MenuScreen::DrawPlate(Graphics& g, int index, const Rect& row) const {
  // Runs through 333 and 666 to 1000 as frame_ goes from 1 to 3.
  const int scale = frame_ * 1000 / kOpenFrames;
  const bool last = index + 1 == std::ssize(menus_);
  App().DrawSeb(g, row.X, row.Y + 1, RowPlate(), App().resCom_->img, 0, scale, scale, -1,
                last ? kRowHeight + 3 : kRowHeight);
}

void MenuScreen::DrawRow(Graphics& g, int index, const Rect& row) {
  const MenuId id = menus_[static_cast<size_t>(index)];
  if (index == select_) {
    paint::Fill(g, {row.X + 10, row.Y + 5, 65, 16}, kCursorColor);
    paint::TextCentred(g, GetMenuLabel(id), {row.X + 10, row.Y + 7, 65, 12}, kCursorInk);
  } else {
    paint::BoldText(g, GetMenuLabel(id), row.X + row.Width / 2, row.Y + 7, kInk, kInkOutline,
                    paint::kCentre);
  }
  // The row index travels in the touch value beside VALUE_SELECT, so it must match the position in
  // menus_.
  AddTouch(g, {row.X, row.Y + 2, row.Width, row.Height}, GameView::ID_SUBMENU,
           GameView::VALUE_SELECT | index);
  if (LeadsToNews(id)) paint::Common(g, anim::com::NEW_MARK, row.X - 2, row.Y + 1);
}

}  // namespace game
