/*
 * Shows income and spending as a table with a row for money and one for each of three kinds of
 * points. Two switches choose the figures: `select_`, moved by scrolling, picks totals or single
 * sources, and `year_` picks the period. Nothing is cached; each draw reads the accounts of the
 * player again, and InPeriod() is where the period is applied to them.
 */
#include "game/island/player.h"
#include "game/screens/development/openers.h"
#include "game/screens/sub/paint.h"
#include "game/screens/sub/sub_screen.h"
#include "game/screens/sub/texts.h"
#include "game/util/number_text.h"

namespace game {
namespace {

constexpr int kRowHeight = 24;

/// What came in and went out this month or this year: in all, or only through guests, upkeep and
/// harvests.
class MoneyTable : public SubScreen {
 public:
  void Update() override {
    ScrollControl(kViews, 1);
    // There are two periods, so a step to either side flips between them.
    if (SideStep() != 0) year_ = !year_;
    if (Back()) Close();
  }

  void Draw(Graphics& g) override {
    DrawPagedWindow(g, u"収支情報", year_, 2);
    paint::TextIn(g, year_ ? u"今年" : u"今月", {14, 25, 64, 12}, paint::kBrown);
    paint::Text(g, u"収入", 95, 25, paint::kBlue, paint::kCentre);
    paint::Text(g, u"支出", 171, 25, paint::kBlue, paint::kCentre);
    DrawScroll(g, 215, 42, 100, kViews, 1);
    DrawGrid(g);
    DrawLabels(g);
    DrawMoney(g);
    for (const Player::POINT point : {Player::FOOD, Player::WOOD, Player::GOLD})
      DrawPoints(g, point);
    const Statistics& counts = GetPlayer().statistics_;
    paint::Text(g, u"来客数", 25, 155, paint::kBrown);
    paint::Text(
        g,
        Phrase(
            u"<0>人",
            NumberText::Grouped(year_ ? counts.guestsThisYear_ : counts.guestsThisMonth_).view()),
        203, 155, paint::kBrown, paint::kRight);
  }

 private:
  // kViews is the number of views, not a view.
  enum View : int { kAll, kBySource, kViews };

  template <typename Amount>
  const Flow<Amount>& InPeriod(const Account<Amount>& account) const {
    return year_ ? account.year : account.month;
  }

  // Adds up all accounts of a table for the chosen period, in 64 bits whatever type the accounts
  // use.
  Flow<int64_t> Sum(const auto& accounts) const {
    Flow<int64_t> sum;
    for (const auto& account : accounts) {
      sum.gained += InPeriod(account).gained;
      sum.spent += InPeriod(account).spent;
    }
    return sum;
  }

  static void DrawGrid(Graphics& g) {
    DrawInnerBox(g, {9, 41, 204, 109});
    paint::Outline(g, {11, 45, 198, 97}, 0xB1B1B1);
    paint::Fill(g, {12, 46, 45, 96}, 0x8D8D8D);
    for (int row = 0; row < 4; ++row) {
      paint::Fill(g, {57, 46 + kRowHeight * row, 152, kRowHeight},
                  row % 2 == 0 ? 0xEFEFEF : 0xFEFEFE);
    }
    paint::Fill(g, {133, 46, 2, 96}, 0xD1D1D1);
  }

  void DrawLabels(Graphics& g) const {
    paint::TextCentred(g, select_ == kAll ? u"全て" : u"観光", {13, 51, 27, 12}, paint::kWhite);
    // By source, the top row is about guests and the rows below are about harvests, so a second
    // label is needed.
    if (select_ == kBySource) paint::TextCentred(g, u"収穫", {13, 77, 27, 12}, paint::kWhite);
  }

  void DrawMoney(Graphics& g) const {
    const auto& accounts = GetPlayer().purse_.moneyTable_;
    // By source, the two columns come from different accounts: the income is that of guests, the
    // spending that of upkeep.
    const Flow<int64_t> flow =
        select_ == kAll ? Sum(accounts)
                        : Flow<int64_t>{InPeriod(accounts[Player::MONEY_TYPE_GUEST]).gained,
                                        InPeriod(accounts[Player::MONEY_TYPE_RUNNING]).spent};
    paint::Common(g, anim::com::COIN, 40, 51);
    paint::TextFit(g, Phrase(u"<0>Ｇ", NumberText::Grouped(flow.gained).view()), 129, 52, 70,
                   paint::kBlack, paint::kRight);
    paint::TextFit(g, Phrase(u"<0>Ｇ", NumberText::Grouped(flow.spent).view()), 204, 52, 68,
                   paint::kRed, paint::kRight);
  }

  void DrawPoints(Graphics& g, Player::POINT point) const {
    const Purse::PointTable& accounts = GetPlayer().purse_.pointTables_[point];
    // The value of `point` is the row: 0, 1 and 2 give 75, 99 and 123, each five below the top of
    // a stripe in DrawGrid(). Renumbering the points would move the rows.
    const int y = 75 + kRowHeight * point;
    const Flow<int64_t> flow = Sum(accounts);
    const int64_t gained =
        select_ == kAll ? flow.gained : InPeriod(accounts[Player::RESEARCH_ADD_HARVEST]).gained;
    paint::Common(g, anim::com::POINT_ICON, 40, y, point);
    paint::Text(g, NumberText::Grouped(gained).view(), 128, y + 3, paint::kBlack, paint::kRight);
    // By source, points show only what harvests brought in, and the spending column stays blank.
    if (select_ == kAll)
      paint::Text(g, NumberText::Grouped(flow.spent).view(), 203, y + 3, paint::kRed,
                  paint::kRight);
  }

  bool year_ = false;
};

}  // namespace

SubFormPtr CreateMoneyTable() {
  return SubForm::Make<MoneyTable>(SubForm::TYPE_MONEY_TABLE);
}

}  // namespace game
