/*
 * Runs the book of creatures as one sub-screen with two states, told apart by reading_: an index
 * with two columns to a page, and the page of a single kind. Both share the cursor select_, so
 * closing a page leaves the index on the kind last read. FindKnown decides throughout what counts
 * as found; it gives null for a kind not yet found as well as for a cell past the end.
 */
#include "game/data/enemy.h"
#include "game/screens/companions/books/species_page.h"
#include "game/screens/companions/openers.h"
#include "game/screens/sub/paint.h"
#include "game/screens/sub/sub_screen.h"
#include "game/state/app_data.h"
#include "game/ui/surface/game_view.h"

namespace game {
namespace {

constexpr std::u16string_view kTitle = u"ケモノ図鑑";
constexpr int kRows = 6, kColumns = 2, kPerPage = kRows * kColumns, kColumnPitch = 95;

void DrawRuledLeaf(Graphics& g, int left) {
  paint::Outline(g, {left, 27, 91, 102}, 0xDECAA9);
  paint::Outline(g, {left + 1, 28, 89, 100}, 0xDFD2C2);
  // Five rules part six rows: the first covers y 43 to 45, between a cell that ends at 42 and the
  // next, which starts at 46.
  for (int row = 1; row < kRows; ++row) {
    paint::Fill(g, {left + 2, 26 + 17 * row, 88, 3}, 0xF3ECE1);
    paint::Fill(g, {left + 2, 27 + 17 * row, 88, 1}, 0xF3E7CC);
  }
}

void DrawOpenBook(Graphics& g) {
  DrawInnerBox(g, {9, 23, 204, 111});
  paint::Outline(g, {16, 27, 191, 103}, 0xDECAA9);
  DrawRuledLeaf(g, 18);
  DrawRuledLeaf(g, 18 + kColumnPitch);
  for (int y = 32; y <= 122; y += 5) paint::Outline(g, {110, y, 2, 2}, 0xC5AE8E);
}

/// An index of all kinds of creature, and a page for each that has been found. The cursor,
/// `select_`, is the number of a kind, or past their end on the last page.
class CreatureBook : public SubScreen {
 public:
  void Update() override { reading_ ? UpdatePage() : UpdateIndex(); }

  void Draw(Graphics& g) override {
    if (!reading_) return DrawIndex(g);
    DrawPagedWindow(g, kTitle, select_, CountKinds());
    DrawSpeciesPage(g, *FindKnown(select_), loopCounter_);
  }

 private:
  static int CountKinds() { return App().enemyList_.size(); }
  static int CountPages() { return AppData::GetPageMax(CountKinds(), kPerPage); }
  static Enemy* FindKnown(int kind) {
    Enemy* species = App().enemyList_.Find(kind);
    return species && species->IsFind() ? species : nullptr;
  }

  void UpdateIndex() {
    const int column = Wrap(select_ / kRows + SideStep(), CountPages() * kColumns);
    // select_ still holds the old number here, and wrapping it by 6 leaves the row. From 14, a
    // step right gives column 3 and row 2, so 20; from 12, a step up gives 11, which is row 5, so
    // 17 in the same column.
    select_ = column * kRows + Wrap(select_ + UpDownStep(), kRows);
    if (Selected()) {
      reading_ = FindKnown(select_);
    } else if (Back()) {
      Close();
    }
  }

  void UpdatePage() {
    const int step = SideStep();
    // With no step the body runs once and leaves the cursor alone. Otherwise it passes over kinds
    // not found, and at the latest ends on the one it began with, which is known.
    do {
      select_ = Wrap(select_ + step, CountKinds());
    } while (!FindKnown(select_));
    if (Selected() || Back()) reading_ = false;
  }

  void DrawIndex(Graphics& g) {
    const int page = select_ / kPerPage;
    DrawPagedWindow(g, kTitle, page, CountPages());
    DrawOpenBook(g);
    for (int cell = 0; cell < kPerPage; ++cell) {
      // Cells run down the left column first: cell 8 is column 1, row 2, at 115, 63.
      DrawEntry(g, page * kPerPage + cell,
                {20 + kColumnPitch * (cell / kRows), 29 + 17 * (cell % kRows), 88, 14});
    }
    DrawInnerBox(g, {9, 135, 204, 35});
    if (Enemy* species = FindKnown(select_)) DrawSighting(g, *species, loopCounter_);
  }

  void DrawEntry(Graphics& g, int kind, const Rect& cell) const {
    const Enemy* known = FindKnown(kind);
    AddTouch(g, cell, GameView::ID_SEL, GameView::VALUE_SELECT | kind,
             TouchOption::Create(known ? TouchOption::FLAG_MARKER : 0));
    if (kind == select_) paint::Fill(g, cell, paint::kChosen);
    if (known) {
      const paint::EnglishFont font(g, 10);
      paint::TextIn(g, known->name_, {cell.X + 23, cell.Y + 1, 64, 12}, paint::kBlack);
    } else if (kind < CountKinds()) {
      // Paints over the chosen colour, so on such a kind only the hand shows the cursor.
      paint::Fill(g, cell, paint::kGray);
      paint::Text(g, u"????", cell.X + 23, cell.Y + 1, paint::kWhite);
    }
    if (kind < CountKinds()) {
      paint::Number(g, known ? anim::com::DIGITS_TINY : anim::com::DIGITS_TINY_WHITE, kind + 1,
                    cell.X + 11, cell.Y + 3, paint::kCentre);
    }
    if (kind == select_) paint::Common(g, anim::com::HAND_RIGHT, cell.X - 10, cell.Y + 9);
  }

  bool reading_ = false;  // only ever with the cursor on a kind that is known
};

}  // namespace

SubFormPtr CreatePictureBook() {
  return SubForm::Make<CreatureBook>(SubForm::TYPE_PICTURE_BOOK);
}

}  // namespace game
