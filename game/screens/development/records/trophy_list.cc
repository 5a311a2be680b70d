/*
 * Lists the trophies that have been found, with picture, name and date, and explains the selected
 * one at the bottom. Init() collects the list and the title once, and the other methods only read
 * them. Trophies cannot be chosen, so Update() just moves the cursor and closes. Drawing a row
 * also notes its mark as seen, and the marks are removed on closing.
 */
#include <algorithm>
#include <array>
#include <vector>

#include "game/data/trophy.h"
#include "game/screens/development/openers.h"
#include "game/screens/sub/explanation.h"
#include "game/screens/sub/list_screen.h"
#include "game/screens/sub/paint.h"
#include "game/screens/sub/seen_marks.h"
#include "game/screens/sub/texts.h"
#include "game/state/app_data.h"

namespace game {
namespace {

constexpr int kLeft = 15;
// Frames of the DATE_UNIT animation.
enum DateUnit : int { kYear, kMonth };

void DrawPicture(Graphics& g, const Trophy& trophy, int y) {
  constexpr std::array kGold{0xFFC562, 0xFFCF7A, 0xFFD897, 0xFFF47F},
      kGrey{0xD1D1D1, 0xD8D8D8, 0xE0E0E0, 0xCDCDCD};
  // Four squares, each painted inside the one before: with insets 1 to 4 their sides are 28, 26,
  // 24 and 22. The last colour therefore fills the middle, and the others remain as thin borders.
  for (int inset = 1; const int color : trophy.IsClear() ? kGold : kGrey) {
    paint::Fill(g, {kLeft + inset, y + inset, 30 - 2 * inset, 30 - 2 * inset}, color);
    ++inset;
  }
  trophy.Draw(g, kLeft + 7, y + 7);
  // A trophy that is not won gets no mark, even if `new_` is set.
  if (trophy.IsClear() && trophy.new_) paint::Common(g, anim::com::NEW_MARK, kLeft + 6, y + 2);
}

void DrawDate(Graphics& g, const Trophy& trophy, int y) {
  paint::Game(g, anim::game::DATE_UNIT, kLeft + 154, y + 18, kYear);
  paint::Game(g, anim::game::DATE_UNIT, kLeft + 182, y + 18, kMonth);
  if (!trophy.IsClear()) {
    // Two dashes stand for the year and two for the month, each pair left of its unit. Returning
    // here keeps the date of an unwon trophy from being read.
    for (const int x : {136, 145, 164, 173}) {
      paint::Common(g, anim::com::DIGITS_BLUE, kLeft + x, y + 19, paint::kMinus);
    }
    return;
  }
  const Rect label(kLeft + 145, y + 3, MyFormBase::En() ? 41 : 27, 13);
  // Painted one pixel larger on each side, to leave a border around the label.
  paint::Fill(g, {label.X - 1, label.Y - 1, label.Width + 2, label.Height + 2}, 0xF7F7F7);
  paint::Fill(g, label, 0xEFEFEF);
  paint::TextCentred(g, u"達成", label, 0xA6A6A6);
  paint::Number(g, anim::com::DIGITS_BLUE, trophy.GetClearYear(), kLeft + 152, y + 18,
                paint::kRight);
  paint::Number(g, anim::com::DIGITS_BLUE, trophy.GetClearMonth(), kLeft + 179, y + 18,
                paint::kRight);
}

class TrophyList : public ListScreen {
 public:
  TrophyList()
      : ListScreen(
            {.firstRow = {kLeft, 27, 191, 29}, .pitch = 30, .visibleRows = kRows, .handX = 213}) {}

  void Init() override {
    int won = 0;
    for (Trophy& trophy : App().trophyList_) {
      if (trophy.find_) trophies_.push_back(&trophy);
      // Counts every trophy won in the whole table, whether or not it is listed.
      won += trophy.IsClear();
    }
    title_ = Phrase(u"褒章品ﾘｽﾄ");
    if (won > 0) title_ += u"    " + Phrase(u"全<0>個達成", won).str();
  }

  void Update() override {
    MoveCursor(Count());
    // An empty list closes at the first update, without waiting for the back key.
    if (Count() > 0 && !Back()) return;
    seen_.Remove();
    Close();
  }

  void Draw(Graphics& g) override {
    DrawTitledWindow(g, title_);
    DrawInnerBox(g, {9, 23, 204, 129});
    paint::Outline(g, {14, 27, 193, 119}, 0xCECCC0);
    DrawScroll(g, 215, 23, 129, Count(), kRows);
    DrawRows(g, Count(),
             [&](int index, int y) { DrawTrophyBox(g, At(index), y, index == select_); });
    // At() throws on an empty list, and Draw() must not rely on Update() having closed it.
    if (Count() == 0) return;
    const paint::EnglishFont font(g, 10);
    paint::TextCentred(g, explanation_.Of(At(select_)), {9, 155, 204, 12}, paint::kBlack);
  }

 private:
  static constexpr int kRows = 4;

  int Count() const { return static_cast<int>(trophies_.size()); }
  Trophy& At(int index) const { return *trophies_.at(static_cast<size_t>(index)); }

  void DrawTrophyBox(Graphics& g, Trophy& trophy, int y, bool chosen) {
    const paint::EnglishFont font(g, 10);
    seen_.Note(trophy.new_);
    paint::Outline(g, {kLeft, y, 191, 29}, 0xCECCC0);
    // The chosen row goes without this ground, so what lies beneath stays visible behind the date.
    if (!chosen) paint::Fill(g, {kLeft + 123, y + 1, 68, 28}, 0xE3E3E3);
    DrawPicture(g, trophy, y);
    paint::TextIn(g, trophy.name_, {kLeft + 31, y + 3, 90, 24}, paint::kBlack, paint::kMiddle, 0);
    DrawDate(g, trophy, y);
    paint::Fill(g, {kLeft + 1, y + 29, 190, 1}, 0xDAD6C4);
  }

  std::u16string title_;
  // Points into the table of AppData and owns nothing.
  std::vector<Trophy*> trophies_;
  SeenMarks seen_;
  Explanation explanation_;
};

}  // namespace

SubFormPtr CreateTrophyList() {
  return SubForm::Make<TrophyList>(SubForm::TYPE_TROPHY);
}

}  // namespace game
