// How the list of inns and their ranking look.

#include <algorithm>

#include "game/online/screens/account/match_form.h"
#include "game/online/screens/connect_form.h"
#include "game/online/screens/strokes.h"
#include "game/screens/sub/texts.h"
#include "game/screens/sub/widgets.h"
#include "game/state/colors.h"
#include "game/state/drawing/windows.h"
#include "game/state/screen_stack.h"
#include "game/ui/surface/game_view.h"

namespace game {
namespace {

using UserRecord = MatchForm::UserRecord;

// The layouts below are fitted to this size by hand. In the ranking, the box starts at 41 and is
// 21 * 7 + 7 = 154 high, so it ends at 195; the player's own line takes 199 to 215, within the
// 220.
constexpr int kWidth = 226, kHeight = 220, kMiddle = kWidth / 2;
// The same blue as the tag <co=60,100,200> in DrawOwnRank: 0x3C is 60, 0x64 is 100 and 0xC8 is
// 200. Change both together.
constexpr int kHeading = 0x3C64C8;

// Without its rank a row keeps its columns. The rank ends at 38; the inn's name has 42 to 114, the
// player's 118 to 166, and the visitors 170 to 212, so a wider column needs room from its
// neighbour.
void DrawRank(Graphics& g, const UserRecord& inn, bool withRank, int y) {
  if (withRank)
    paint::TextFit(g, Phrase(u"<0>位", inn.rank_), 38, y, 26, paint::kBlack, paint::kRight);
  paint::TextFit(g, inn.innName_, 42, y, 72, paint::kBlack);
  paint::TextFit(g, inn.name_, 118, y, 48, paint::kBlack);
  paint::TextFit(g, Phrase(u"<0>人", inn.visitor_), 212, y, 42, paint::kBlack, paint::kRight);
}

void DrawOwnRank(Graphics& g, const UserRecord& own) {
  const SharedText text =
      Phrase(u"貴方の旅館は <co=60,100,200><0>人</co>に訪問され <co=60,100,200><1>位</co>です",
             Comma(own.visitor_), own.rank_);
  paint::TextCentred(g, text, {6, 199, kWidth - 12, 16}, paint::kBlack);
}

void DrawFacts(Graphics& g, const UserRecord& inn, const Rect& panel) {
  const int left = panel.X + 4, right = panel.Right() - 4;
  // Puts one text at the left edge and one at the right. The panel of 153 leaves 145 between the
  // margins, and 72 + 66 = 138 fit there without touching.
  const auto line = [&](int y, std::u16string_view first, std::u16string_view second) {
    paint::TextFit(g, first, left, panel.Y + y, 72, paint::kBlack);
    paint::TextFit(g, second, right, panel.Y + y, 66, paint::kBlack, paint::kRight);
  };
  // Needs its name: a temporary would be gone before the first line is drawn.
  const paint::FontSize small(g, 10);
  line(1, inn.innName_, inn.name_);
  // Year and month count from 0, so 0 and 0 are shown as year 1, month 01.
  line(13, Phrase(u"<0>年<1>月", inn.year_ + 1, Format(inn.month_ + 1, 2, u'0')), inn.country_);
  line(25, {}, YEN(u"Ｇ", inn.money_));
  line(37, u"訪問者", Phrase(u"<0>人", inn.visitor_));
}

}  // namespace

void MatchForm::Paint(Graphics& g) {
  // Under another form it draws nothing and also adds no touch areas.
  if (!ScreenStack::IsTopForm(this)) return;
  const std::u16string_view title = type_ == TYPE_RANKING ? u"訪問者ランキング" : u"全国の旅館";
  WindowDrawing::DrawWindow(g, kWidth, kHeight, 0, title, true);
  type_ == TYPE_RANKING ? DrawRanking(g) : DrawInns(g);
  // Drawn last, so that it lies over the list.
  if (IsBusy()) ConnectForm::DrawConnect(g);
}

void MatchForm::DrawRanking(Graphics& g) {
  const auto& [best, own] = rankList_;
  paint::TextFit(g, LT(u"人気の旅館TOP").str() + (Jp() ? u"" : u" ") + Unit(TOPRANK_MAX, false), 12,
                 26, 102, kHeading);
  paint::Text(g, u"女将", 118, 26, kHeading);
  paint::Text(g, u"訪問者", 212, 26, kHeading, paint::kRight);
  DrawInnerBox(g, {8, 41, kWidth - 16, 21 * TOPRANK_MAX + 7});
  for (int row = 0; row < TOPRANK_MAX; ++row) {
    const int y = 49 + 21 * row;
    // Each line runs 5 above its row's text, as at 65 for row 1, whose text is at 70. The first
    // row has none.
    if (row > 0) paint::Fill(g, {12, y - 5, kWidth - 24, 1}, 0xCEBB99);
    // Skips only the text, so that the lines of empty rows are still drawn; it also keeps the
    // index below within the list.
    if (row >= std::ssize(best)) continue;
    // Inns that share a rank show it once: ranks 1, 2, 2, 4 are drawn as 1, 2, blank, 4. The test
    // for row 0 comes first, since that row has none before it.
    DrawRank(g, best[row], row == 0 || best[row].rank_ != best[row - 1].rank_, y);
  }
  if (!own.empty()) DrawOwnRank(g, own.front());
}

void MatchForm::DrawInns(Graphics& g) {
  paint::Text(g, u"訪問する旅館を選びましょう", kMiddle, 24, kHeading, paint::kCentre);
  paint::Bordered(g, {8, 39, kWidth - 16, 51 * USER_MAX + 5}, {0x331912, 0x6C392E, 0xA85F50});
  for (int row = 0; row < USER_MAX; ++row) DrawInn(g, row, {11, 42 + 51 * row});
  DrawCommand(g, kRefresh, kMiddle - 55, 201);
  DrawCommand(g, kRanking, kMiddle + 55, 201);
}

// The frame of 50 holds the image of 48 with a border of 1. The panel starts 51 further right and
// is 153 wide, so both together span the 204 of the touch area.
void MatchForm::DrawInn(Graphics& g, int row, Pixel at) const {
  const Rect panel(at.x + 51, at.y, 153, 50);
  paint::Bordered(g, {at.x, at.y, 50, 50}, {0x834437, 0xEECE95});
  paint::Fill(g, panel, 0xFEF2DE);
  if (row < std::ssize(userList_)) {
    if (userList_[row].image_) g.DrawImage(userList_[row].image_, at.x + 1, at.y + 1);
    DrawFacts(g, userList_[row], panel);
  }
  // During a request the row takes no touches and shows no hand.
  if (IsBusy()) return;
  // The row number sits in the low bits of the value. Empty rows can be touched too; Choose
  // ignores them.
  AddTouch(g, {at.x, at.y, 204, 50}, GameView::ID_LIST, GameView::VALUE_SELECT | row);
  if (row == select_) paint::Common(g, anim::com::HAND_LEFT, kWidth - 10, at.y + 25);
}

void MatchForm::DrawCommand(Graphics& g, Command command, int x, int y) const {
  // command_ keeps its value while the cursor is on an inn, so both are compared; otherwise a
  // command would look chosen along with an inn.
  const bool chosen = select_ == USER_MAX && command_ == command;
  g.SetColor(Colors::COLOR_FONT_BLACK);
  const Rect area =
      WindowDrawing::DrawCommand(g, command == kRefresh ? u"リストを更新" : u"ランキング", x, y,
                                 paint::kCentre, chosen, 4, chosen, this, update_);
  if (!IsBusy()) AddTouch(g, area, Drug(Tv(GameView::VALUE_SELMENU, command)));
}

}  // namespace game
