/*
 * Keeps a list of entries and a cursor made of a page, a column and a row, and draws the page it
 * stands on. Keys and touches both end up in page_, focusX_ and focusY_, from which Chosen works
 * out the entry's index. Since the cursor may stand on an empty place, an index is checked against
 * the list before an entry is read.
 */
#include "game/screens/battle/commands/paged_list.h"

#include "game/screens/base/my_form_base.h"
#include "game/screens/battle/commands/menu_parts.h"
#include "game/screens/sub/paint.h"
#include "game/screens/sub/widgets.h"
#include "game/state/archives.h"
#include "game/ui/surface/game_view.h"
#include "game/util/arithmetic.h"
#include "game/util/number_text.h"
#include "game/util/sprite_pieces.h"

namespace game {

int PagedList::PageCount() const {
  return Arithmetic::GetPageMax(std::ssize(entries_), kPageSize);
}

void PagedList::PointAt(int index) {
  // An index outside the list leaves the cursor where it was.
  if (!Arithmetic::CheckLength(entries_, index)) return;
  page_ = index / kPageSize;
  // The slot is split like a touched one. Index 8 gives page 1 and slot 2, thus column 0 and row
  // 1.
  SetTouchValue(GameView::VALUE_BATTLE_FOCUS_XY, index % kPageSize);
}

std::optional<int> PagedList::Chosen() const {
  const int index = page_ * kPageSize + Slot();
  return Arithmetic::CheckLength(entries_, index) ? std::optional(index) : std::nullopt;
}

void PagedList::Steer() {
  // The columns of all pages are treated as one long row. From page 0, column 1, a step right
  // gives 2, which is page 1, column 0; past the last page it wraps to the first. The row stays.
  const int column = Wrapped(page_ * kColumns + focusX_ + ReadLeftRight(), PageCount() * kColumns);
  page_ = column / kColumns;
  focusX_ = column % kColumns;
  focusY_ = Wrapped(focusY_ + ReadUpDown(), kRows);
}

bool PagedList::SetTouchValue(int type, int value) {
  const bool both = type == GameView::VALUE_BATTLE_FOCUS_XY;
  const bool column = type == GameView::VALUE_BATTLE_FOCUS_X;
  const bool row = type == GameView::VALUE_BATTLE_FOCUS_Y;
  if (both || column) focusX_ = Wrapped(value, kColumns);
  if (both || row) focusY_ = Wrapped(both ? value / kColumns : value, kRows);
  return both || column || row;
}

void PagedList::DrawBottomList(Graphics& g, Pixel corner) {
  const paint::Origin panel(g, g.GetOriginX() + corner.x, g.GetOriginY() + corner.y);
  // Counts the draws, which is what moves the pager's arrows.
  draw_ = NextCount(draw_);
  if (PageCount() > 1) DrawPager(g);
  for (int slot = 0; slot < kPageSize; ++slot) DrawSlot(g, slot);
  DrawFooterRule(g, 0, 0);
  if (const std::optional<int> index = Chosen()) {
    paint::TextFit(g, entries_[*index].explanation, 120, 60, 232, paint::kGray, paint::kCentre);
  }
}

void PagedList::DrawPager(Graphics& g) const {
  paint::Outline(g, {80, -14, 86, 14}, 0x0B3E63);
  paint::Fill(g, {81, -13, 85, 13}, 0x7EC1F1);
  AddTouchLR(g, 91, -15, 69);
  paint::Number(g, anim::com::DIGITS_BLUE, page_ + 1, 118, -11, paint::kRight);
  paint::Common(g, anim::com::DIGITS_BLUE, 120, -11, paint::kSlash);
  paint::Number(g, anim::com::DIGITS_BLUE, PageCount(), 143, -11, paint::kRight);
}

void PagedList::AddTouchLR(Graphics& g, int x, int y, int width) const {
  const Seb& arrows = GetSeb(Archives::CommonArchive(), anim::com::ARROW);
  // Runs from 0 to 3, holding each value for five draws, and pushes the two arrows apart.
  const int bob = draw_ % 20 / 5;
  GameView::AddTouch(g, GameView::ID_ARROW_PRESS, x - bob, y + 10, arrows, paint::kLeftArrow,
                     GameView::KEYID_LEFT, TouchOption::Create()->Margin(80, 40, 50, 5));
  GameView::AddTouch(g, GameView::ID_ARROW_PRESS, x + width + bob - 2, y + 10, arrows,
                     paint::kRightArrow, GameView::KEYID_RIGHT,
                     TouchOption::Create()->Margin(40, 80, 50, 5));
}

void PagedList::DrawSlot(Graphics& g, int slot) const {
  // Slots run left to right, then down: slot 3 is column 1, row 1, at x 121 and y 23.
  const Rect bar(slot % kColumns * 117 + 4, slot / kColumns * 16 + 7, 109, 15);
  const bool chosen = slot == Slot();
  if (chosen) {
    paint::Fill(g, bar, paint::kChosen);
    paint::Common(g, anim::com::HAND_LEFT, bar.X + 113, bar.Y + 10);
  }
  AddTouch(g, bar, GameView::ID_SEL, GameView::VALUE_BATTLE_FOCUS_XY | slot,
           TouchOption::Create()->Margin(7, 7, 7, 7));
  // The bar and its touch area come before this check, so an empty place can still show the cursor
  // and be touched.
  const int index = page_ * kPageSize + slot;
  if (!Arithmetic::CheckLength(entries_, index)) return;
  const Entry& entry = entries_[index];
  paint::TextFit(g, entry.name, bar.X + 2, bar.Y + 2, 86, chosen ? paint::kBlack : paint::kWhite);
  paint::Text(g, NumberText(entry.number).view(), bar.X + 105, bar.Y + 2,
              chosen ? paint::kBlack : 0xBFC362, paint::kRight);
}

}  // namespace game
