#include "game/screens/sub/list_screen.h"

#include "game/screens/sub/paint.h"
#include "game/ui/surface/game_view.h"

namespace game {
namespace {

constexpr int kTabPitch = 53;

}  // namespace

Rect ListScreen::GetRowArea(int index) const {
  Rect row = layout_.firstRow;
  row.Y += layout_.pitch * (index - scrollValue_);
  return row;
}

void ListScreen::DrawListBox(Graphics& g, int count) const {
  DrawInnerBox(g, kListBox);
  DrawScroll(g, 215, kListBox.Y, kListBox.Height, count, layout_.visibleRows);
}

void ListScreen::DrawRowGround(Graphics& g, int index) const {
  const Rect row = GetRowArea(index);
  if (index == select_) paint::Fill(g, row, paint::kChosen);
  const int gap = layout_.pitch - row.Height;
  AddTouch(g, row, GameView::ID_SLIST, GameView::VALUE_SELECT | index,
           TouchOption::Create(layout_.marks ? TouchOption::FLAG_MARKER : 0)->Margin(0, 0, 0, gap));
}

void ListScreen::DrawHand(Graphics& g) const {
  if (layout_.handX == 0 || !IsOnTop()) return;
  paint::Common(g, anim::com::HAND_LEFT, layout_.handX, GetRowArea(select_).Center().Y);
}

void ListScreen::DrawTabs(Graphics& g, const TabLabels& labels, int shown, int valueType) const {
  const paint::EnglishFont font(g, 10);
  const int last = static_cast<int>(labels.size()) - 1;
  paint::Fill(g, {5, 21, 213, 19}, 0xACA46E);
  for (int tab = 0; tab <= last; ++tab) {
    const int x = 6 + kTabPitch * tab;
    paint::Common(g, anim::com::TAB, x, 22, tab == shown);
    paint::Text(g, labels[static_cast<size_t>(tab)], x + 26, 26, tab == shown ? 0x615C37 : 0xDDC621,
                paint::kCentre);
    AddTouch(g, {x, 22, 52, 18}, GameView::ID_ENTER, valueType | tab,
             TouchOption::Create()->Margin(tab == 0 ? 40 : 0, tab == last ? 40 : 0, 40, 0));
  }
  const int bob = loopCounter_ / 12 % 3;
  paint::Common(g, anim::com::ARROW, kTabPitch * shown + 5 - bob, 31, paint::kLeftArrow);
  paint::Common(g, anim::com::ARROW, kTabPitch * shown + 65 + bob, 31, paint::kRightArrow);
}

void ListScreen::DrawDivider(Graphics& g, int x) {
  paint::Fill(g, {x, 42, 2, 107}, 0xDEDEDE);
}

}  // namespace game
