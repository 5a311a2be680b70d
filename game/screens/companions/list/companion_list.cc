/*
 * Runs the paged list of companions and hands the chosen one to the derived screen's `Choose`.
 * `Init` gathers the places once; page and row are kept apart and meet in the index page * 5 +
 * row. Two plain variants are here: one opens the details, the other closes with the companion
 * picked.
 */
#include "game/screens/companions/list/companion_list.h"

#include "game/island/player.h"
#include "game/island/player/lineup.h"
#include "game/screens/companions/openers.h"
#include "game/screens/companions/portraits.h"
#include "game/screens/sub/paint.h"
#include "game/screens/sub/widgets.h"
#include "game/state/soft_labels.h"
#include "game/ui/surface/game_view.h"
#include "game/util/arithmetic.h"

namespace game {
namespace {

class StatusList : public CompanionList {
  void Choose(Enemy&) override { Push(CreateEnemyState(places_, GetFocus(), false)); }
  void DrawFooter(Graphics& g) override { DrawAdvice(g, u"タッチで詳細"); }
};

class RecruitList : public CompanionList {
  std::vector<int> ListPlaces() const override { return ListNonMembers(); }
  // The result is the companion's index in `party_`, not its row in the list.
  void Choose(Enemy& companion) override { Close(GetPlayer().party_.IndexOf(&companion)); }
  void DrawFooter(Graphics& g) override { DrawAdvice(g, u"タッチで入替えできます"); }
};

}  // namespace

void CompanionList::Init() {
  // Called here and not in a constructor, where the derived screen's override would not be reached
  // yet.
  places_ = ListPlaces();
  SetSoftLabels(SoftLabels::SOFT_KIRIKAE, SoftLabels::SOFT_MODORU);
}

std::vector<int> CompanionList::ListPlaces() const {
  std::vector<int> places = GetPlayer().frmBattle_ ? std::vector<int>() : ListMembers();
  for (const int place : ListNonMembers()) places.push_back(place);
  return places;
}

int CompanionList::CountPages() const {
  return Arithmetic::GetPageMax(static_cast<int>(places_.size()), kRows);
}

Enemy* CompanionList::FindAt(int index) const {
  // The last page may be partly empty: with 7 companions, its rows 2 to 4 ask for indices 7 to 9
  // and get null.
  if (!Arithmetic::CheckLength(places_, index)) return nullptr;
  return &GetCompanion(places_[static_cast<size_t>(index)]);
}

void CompanionList::Update() {
  // Turning the page keeps the row, so the cursor can land on an empty one. That is why a press
  // below also asks for `GetChosen()`.
  page_ = Wrap(page_ + SideStep(), CountPages());
  select_ = Wrap(select_ + UpDownStep(), kRows);
  if (SoftKey(SoftLabels::SOFT_KIRIKAE)) {
    columns_ = static_cast<ColumnPage>((columns_ + 1) % ENEMY_LIST_PAGE_END);
  } else if (Back()) {
    Close(SubForm::kBackedOut);
  } else if (Selected() && GetChosen()) {
    Choose(*GetChosen());
  }
}

void CompanionList::Draw(Graphics& g) {
  const Columns columns{columns_, GetChosen(), GetPiece(), loopCounter_};
  DrawPagedWindow(g, u"仲間一覧", page_, CountPages());
  paint::TextFit(g, u"仲間の名前", 25, 26, 74, paint::kBrown);
  columns.DrawTitles(g);
  DrawInnerBox(g, {9, 41, 204, 109});
  for (int row = 0; row < kRows; ++row) DrawRow(g, row);
  // The strip must precede the columns, because the gear panel's tail starts at x 98 and lies
  // across it.
  paint::Fill(g, {99, 44, 2, 103}, 0xC9F7C1);
  for (int row = 0; row < kRows; ++row) {
    if (const Enemy* one = FindAt(page_ * kRows + row)) columns.DrawRow(g, *one, GetRowTop(row));
  }
  if (IsChoosing()) paint::Common(g, anim::com::HAND_RIGHT, 9, GetRowTop(select_) + 11);
  DrawFooter(g);
}

void CompanionList::DrawRow(Graphics& g, int row) const {
  const Rect area(12, GetRowTop(row), 198, 20);
  if (row == select_) paint::Fill(g, area, paint::kChosen);
  // The touch value carries the row within the page, the same unit as `select_` in this screen.
  if (IsChoosing()) AddTouch(g, area, GameView::ID_DLGSEL, GameView::VALUE_SELECT | row);
  if (Enemy* companion = FindAt(page_ * kRows + row)) {
    DrawRowHead(g, *companion, area.Y, row == select_ ? loopCounter_ : 0);
  }
}

void CompanionList::DrawAdviceAndStock(Graphics& g, std::u16string_view text, int stock) {
  constexpr int kStockWidth = 21;
  // Capped at 192, which leaves 21 of the 213 pixels for the stock. A text taking 100 starts at
  // 51, and the number is centred at 163.
  const int width = std::min(g.GetFont().StringWidth2(text) + 1, 213 - kStockWidth);
  const int left = 111 - (width + kStockWidth) / 2;
  paint::TextIn(g, text, {left, 155, width, 12}, paint::kBlack);
  paint::Number(g, anim::com::DIGITS_BLUE, stock, left + width + 12, 156, paint::kCentre);
}

SubFormPtr CreateEnemyList() {
  return SubForm::Make<StatusList>(SubForm::TYPE_ENEMY_LIST);
}

SubFormPtr CreateEnemyListToRecruit() {
  return SubForm::Make<RecruitList>(SubForm::TYPE_ENEMY_LIST);
}

}  // namespace game
