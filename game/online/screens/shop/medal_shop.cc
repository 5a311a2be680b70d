/*
 * Runs the keeper's talk and the sales over the rows that the market supplies. Update lets the
 * window appear, builds the rows once in Greet, and from then on times the balloon, follows the
 * cursor and handles buying and leaving. AskFor turns the result of a row's Check into a remark, a
 * trip to the medal exchange or a sale. After an unlock, Sell also runs its event, if it has one,
 * and pushes a save screen.
 */
#include <vector>

#include "game/data/consumables.h"
#include "game/numbers/events.h"
#include "game/online/screens/bonus/install_form.h"
#include "game/online/screens/openers.h"
#include "game/online/screens/shop/market.h"
#include "game/online/screens/strokes.h"
#include "game/screens/sub/list_screen.h"
#include "game/screens/sub/openers.h"
#include "game/screens/sub/texts.h"
#include "game/state/app_data.h"
#include "game/state/services.h"
#include "game/ui/surface/game_view.h"

namespace game {
namespace {

constexpr std::u16string_view kIdleWords = u"ﾌﾌﾌ。どれにします";
constexpr int kBalloonUpdates = 40;

std::u16string_view WordsAbout(const MarketRow& row) {
  if (row.book) {
    return row.book->type_ == Consumables::TYPE_SLOT_UP ? u"読むと仲間のｽﾛｯﾄ数アップ!"
                                                        : u"読むと仲間のﾚﾍﾞﾙがアップ!";
  }
  // A row without a book must have an unlock, which is used here unchecked. Only the carry-over
  // has no flag, and its words speak of a different save.
  return row.unlock->flag ? u"『<co=255,0,0>ｾｰﾌﾞ</co>』するから気をつけて"
                          : u"引継ﾃﾞｰﾀを『<co=255,0,0>ｾｰﾌﾞ</co>』するよ";
}

void DrawName(Graphics& g, const MarketRow& row, int y) {
  const std::u16string_view name = row.book ? row.book->name_ : row.unlock->label;
  const SharedText text = row.count > 1 ? Phrase(u"<0><1>個ｾｯﾄ", name, row.count) : Phrase(name);
  paint::TextFit(g, text, 20, y, row.forMedals ? 132 : 108, paint::kBlack);
}

void DrawPrice(Graphics& g, const MarketRow& row, int y) {
  const int digits = paint::CostDigits(row.IsAffordable());
  // The digits are drawn from the right, and the left edge that comes back places the medal icon
  // just before them, however long the number is.
  const int left =
      AppData::DrawCommaNum(g, digits, row.GetPrice(), row.forMedals ? 188 : 178, y, paint::kRight);
  if (row.forMedals) {
    paint::Common(g, anim::com::POINT_ICON, left - 18, y - 3, Player::GOLD);
  } else {
    paint::Common(g, digits, 179, y, paint::kSmallMoneyUnit);
  }
}

void DrawHoldings(Graphics& g, const Consumables& book) {
  paint::TextFit(g, u"現在", 11, 155, 25, paint::kBlue);
  book.DrawIcon(g, 37, 153);
  paint::Number(g, anim::com::DIGITS_YELLOW, book.GetNum(), 76, 156, paint::kRight);
}

/// Zembo's: books for companions, and what money unlocks.
class GoldShop : public ListScreen {
 public:
  explicit GoldShop(bool autoPop)
      : ListScreen({.firstRow = {16, 48, 183, 15},
                    .pitch = 20,
                    .visibleRows = 5,
                    .marks = true,
                    .handX = 209}),
        autoPop_(autoPop) {}

  void Update() override {
    // The empty window is painted once before its keeper speaks.
    if (loopCounter_ == 2) Greet();
    // The greeting takes up count 2, so no key is handled before the rows exist.
    if (loopCounter_ <= 2) return;
    // Say sets the wait to 40, so a remark stands for 40 updates and the idle words replace it on
    // the next. The wait starts at 0, which brings the idle words on the first update after the
    // greeting.
    if (--balloonWait_ < 0) Say(kIdleWords);
    MoveCursor(Count());
    // The old position is compared while the new one is stored, so a row is described once as the
    // cursor reaches it and later remarks aren't overwritten.
    if (std::exchange(described_, select_) != select_ && Row()) Say(WordsAbout(*Row()));
    if (Selected() && Row()) {
      AskFor(*Row());
    } else if (Back()) {
      RunEventOr(EV_GOLD_SHOP_FIRST_END_TALK, EV_GOLD_SHOP_END_TALK);
      Close();
    }
  }

  void Draw(Graphics& g) override {
    DrawTitledWindow(g, u"ゼンボ貴金属店");
    if (!words_.empty()) DrawKeeper(g);
    const paint::EnglishFont font(g, 10);
    DrawList(g, Count(), [&](int index, int top) {
      DrawName(g, rows_[index], top + 2);
      DrawPrice(g, rows_[index], top + 3);
    });
    if (Row() && Row()->book) DrawHoldings(g, *Row()->book);
    paint::Text(g, u"タッチで購入", 212, 155, paint::kBlue, paint::kRight);
    if (hasBonus_) DrawBonusBanner(g);
  }

  bool OnTouchEvent(TouchEvent& e) override {
    // True for touches elsewhere or on no component, false for each event on the banner. Of those
    // only the lift acts, so one tap pushes one form.
    if (!e.component || e.component->value != GameView::VALUE_PRESS_INSTALL_BONUS) return true;
    if (e.type == TouchEvent::TYPE_UP) Push(std::make_shared<InstallForm>());
    return false;
  }

 private:
  int Count() const { return static_cast<int>(rows_.size()); }
  // Null while the list is empty, as it is before the greeting, or when the cursor lies outside
  // it; callers test for that.
  const MarketRow* Row() const {
    return select_ >= 0 && select_ < Count() ? &rows_[select_] : nullptr;
  }

  void Greet() {
    // Built once per visit. Prices are still current when drawn, since each row derives its own;
    // only Sell takes a row away.
    rows_ = MakeMarketList();
    RunEvent(EV_GOLD_SHOP_GREETING);
  }

  void Say(std::u16string_view words) {
    // Only a view is kept, so the text must outlive the balloon. Literals do; a string put
    // together for the call would not.
    words_ = words;
    balloonWait_ = kBalloonUpdates;
  }

  // Taken by value because Sell erases the row from the list and still reads it afterwards; a
  // reference would by then show the next row or none.
  void AskFor(MarketRow row) {
    switch (row.Check()) {
      case MarketRow::Refusal::kNoMedals:
        return Say(u"ﾌﾌﾌ。ﾒﾀﾞﾙがたりませんよ");
      case MarketRow::Refusal::kNoRoom:
        return Say(u"ﾌﾌﾌ。所持数が超えちゃうよ");
      case MarketRow::Refusal::kNoMoney:
        Say(u"ﾌﾌﾌ。Ｇがたりませんよ");
        return GotoExchangeMoney(row.GetPrice());
      case MarketRow::Refusal::kNone:
        return Sell(row);
    }
  }

  void Sell(const MarketRow& row) {
    // Paid for and granted before the save screen is pushed below, so that the save can hold the
    // purchase.
    row.Buy();
    App().PlaySe(RESSND_SE_KIRAN);
    Say(u"ﾌﾌﾌ。ありがとうございます");
    // Books stay on the list and lead to no save screen.
    if (!row.unlock) return;
    if (row.unlock->flag) {
      // The cursor hasn't moved since the row was picked, so it still names the sold one. An
      // unlock with a flag can be bought just once, hence its removal.
      rows_.erase(rows_.begin() + select_);
      ResetCursor();
      // Without this the next update would see a moved cursor and replace the thanks with a
      // description.
      described_ = select_;
    }
    if (row.unlock->event) RunEvent(*row.unlock->event);
    Push(row.unlock->flag ? CreateSaveScreen() : CreateCarryOverSaveScreen());
  }

  void GotoExchangeMoney(int64_t price) {
    // Asks only for the shortfall: at a price of 100'000 with 30'000 in hand, 70'000. It is above
    // zero because only a refusal for lack of money leads here.
    SubFormPtr exchange = CreateMedalExchange(ExchangeGoods::Money, price - GetPlayer().GetMoney());
    // Without an exchange the shop stays open, whatever autoPop_ says, and the remark about the
    // missing money stands.
    if (!exchange) return;
    Push(std::move(exchange));
    if (autoPop_) Close();
  }

  void DrawKeeper(Graphics& g) const {
    paint::Game(g, anim::game::MEDAL_SHOPKEEPER, 26, 40);
    paint::Common(g, anim::com::SHOP_BALLOON, 36, 21);
    paint::TextCentred(g, words_, {41, 24, 156, 12}, paint::kBlack);
  }

  void DrawBonusBanner(Graphics& g) const {
    const bool cramped = App().GameInt(AppData::SAVEI_QUALITY) == 1 && ViewWidth() > ViewHeight();
    const int y = cramped ? 169 : 174;
    ResourceManager& pictures = *App().resInstallBonus_;
    // Carries the value that OnTouchEvent looks for. The area is given at the banner's drawn size,
    // ahead of the transform that shrinks the picture.
    AddTouch(g, {0, y, 107, 33}, GameView::ID_KEYCLICK, GameView::VALUE_PRESS_INSTALL_BONUS);
    const paint::Transform smaller(g, Matrix::Scale(0.65f, 0.65f));
    paint::Frame(g, pictures, anim::install_bonus::BONUS_BANNER, 0, y,
                 loopCounter_ % CountFrames(pictures, anim::install_bonus::BONUS_BANNER));
  }

  const bool autoPop_;
  // Asked once, so the banner neither comes nor goes during a visit.
  const bool hasBonus_ = Services::Get().IsOnOffer(Services::Offer::InstallBonus);
  std::vector<MarketRow> rows_;
  std::u16string_view words_;
  int balloonWait_ = 0;
  int described_ = 0;  // the row that the keeper last spoke of
};

}  // namespace

SubFormPtr CreateMedalShop(bool autoPop) {
  return SubForm::Make<GoldShop>(SubForm::TYPE_GOLD_SHOP, autoPop);
}

}  // namespace game
