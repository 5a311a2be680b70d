/*
 * Serves for both buying and selling; `trade_` is fixed at the start and passed to each lookup of
 * goods, price and permission. A press goes to Deal, which either refuses with a reason or carries
 * out the trade and starts a sparkle. Two counters then run down one after the other: the sparkle,
 * during which input is ignored, and the shopkeeper's words, which hide the tabs. The goods are
 * pointers to different kinds of record, so rows are drawn through std::visit.
 */
#include <string>
#include <vector>

#include "game/data/chip_model.h"
#include "game/data/consumables.h"
#include "game/data/equip.h"
#include "game/numbers/world_animations.h"
#include "game/screens/development/shop/counters.h"
#include "game/screens/exploration/openers.h"
#include "game/screens/sub/explanation.h"
#include "game/screens/sub/list_screen.h"
#include "game/screens/sub/openers.h"
#include "game/screens/sub/paint.h"
#include "game/screens/sub/seen_marks.h"
#include "game/screens/sub/texts.h"
#include "game/screens/sub/widgets.h"
#include "game/state/app_data.h"
#include "game/ui/surface/game_view.h"

namespace game {
namespace {

SharedText Explain(Refusal refusal, const ShopPrice& price) {
  const std::u16string_view point = Player::GetPointName(price.GetPoint());
  if (refusal == Refusal::kCannotCarryMore) return Phrase(u"これ以上持てません");
  if (refusal == Refusal::kNotOwned) return Phrase(u"もっていないようですね");
  if (refusal == Refusal::kStoreFull) return Phrase(u"<0>の最大を超えますよ", point);
  // What remains is a price that is too high; the wording depends on whether money or a kind of
  // point is short.
  if (price.currency == ShopPrice::kMoney) return Phrase(u"お金がたりません");
  return Phrase(u"<0>がたりません", point);
}

void DrawPrice(Graphics& g, const ShopPrice& price, bool affordable, int y) {
  const int digits = paint::CostDigits(affordable);
  if (price.currency == ShopPrice::kMoney) {
    paint::Number(g, digits, price.amount, 176, y + 3, paint::kRight);
    paint::Common(g, digits, 177, y + 3, paint::kSmallMoneyUnit);
  } else {
    paint::Common(g, anim::com::POINT_ICON, 136, y, price.GetPoint());
    paint::Number(g, digits, price.amount, 168, y + 3, paint::kCentre);
  }
}

// These draw the icon, and answer the room that is left for the name.
int DrawIcon(Graphics& g, const Equip& equip, int y) {
  equip.DrawIcon(g, 14, y);
  // Fewer than two slots get no star, and the name may run to 124, just before the divider at 125.
  // With a star at 114 it has to end at 108.
  if (equip.GetSlotNum() < 2) return 92;
  AppData::DrawNumStar(g, equip.GetSlotNum(), 114, y + 8);
  return 76;
}

int DrawIcon(Graphics& g, const Consumables& item, int y) {
  item.DrawIcon(g, 14, y);
  return 92;
}

int DrawIcon(Graphics& g, const ChipModel& model, int y) {
  model.DrawBuildIcon(g, 14, y);
  return 92;
}

/// Buys or sells one piece at a press. The shopkeeper's words cover the tabs for a while.
class TradeCounter : public ListScreen {
 public:
  TradeCounter(Trade trade, SeenMarks& seen)
      : ListScreen({.marks = true}), trade_(trade), seen_(seen) {}

  void Init() override {
    Bind(GameView::VALUE_SHOP_TAB, tab_);
    // ShowTab silences the shopkeeper, so it must come before the opening question is set.
    ShowTab(SHOP_TAB_ALL);
    SetShopBalloon(Phrase(trade_ == Trade::kBuy ? u"何を買いますか?" : u"何を売ってくれますか?"));
  }

  void Update() override {
    // The early return also holds back the words, so the thanks last their full 40 frames after
    // the sparkle.
    if (sparkleLeft_ > 0) {
      --sparkleLeft_;
      return;
    }
    wordsLeft_ = std::max(wordsLeft_ - 1, 0);
    // Changing the tab resets the cursor, and the press below then applies to the new list.
    if (const int step = SideStep()) ShowTab(Wrap(tab_ + step, int{kTabs.size()}));
    MoveCursor(Count());
    if (Selected()) {
      if (Count() > 0) Deal(At(select_));
    } else if (Back()) {
      Close();
    }
  }

  bool OnTouchValue(int type, int value) override {
    if (type == GameView::VALUE_SHOP_TAB) ShowTab(value);
    // Only touches on the tabs are claimed; others are reported as not handled.
    return type == GameView::VALUE_SHOP_TAB;
  }

  void Draw(Graphics& g) override {
    DrawTitledWindow(g, kShopName);
    wordsLeft_ > 0 ? DrawShopkeeper(g, words_) : DrawTabs(g, kTabs, tab_, GameView::VALUE_SHOP_TAB);
    DrawList(g, Count(), [&](int index, int y) { DrawRow(g, index, y); });
    for (const int x : {125, 187}) DrawDivider(g, x);
    if (Count() == 0) return;
    std::visit([&](const auto* record) { DrawAdvice(g, explanation_.Of(*record)); }, At(select_));
  }

 private:
  static constexpr TabLabels kTabs{u"すべて", u"そうび", u"消耗品", u"チップ"};
  static constexpr int kWordsFrames = 40, kSparkle = anim::effect::GET;

  int Count() const { return static_cast<int>(goods_.size()); }
  const Goods& At(int index) const { return goods_.at(static_cast<size_t>(index)); }

  void ShowTab(int tab) {
    tab_ = tab;
    // The tab's number is used directly as a ShopTab, so kTabs must keep the same order. The list
    // is fetched only here and keeps its rows after a trade.
    goods_ = GetShoppingList(trade_, static_cast<ShopTab>(tab));
    wordsLeft_ = 0;
    // The new list may be shorter, so the old place could lie beyond its end.
    ResetCursor();
  }

  void SetShopBalloon(SharedText words) {
    words_ = std::move(words);
    wordsLeft_ = kWordsFrames;
  }

  void Deal(const Goods& goods) {
    // Checked anew at each press, since an earlier trade may have changed what is allowed.
    if (const Refusal refusal = CheckTrade(trade_, goods); refusal != Refusal::kNone) {
      return Refuse(refusal, GetPrice(trade_, goods));
    }
    // get_if gives null for goods that aren't chips. `find_` is read before DoTrade, so the trade
    // can't influence whether the discovery is shown.
    if (ChipModel* const* model = std::get_if<ChipModel*>(&goods); model && !(*model)->find_) {
      Push(CreateFindChip((*model)->findEvMsg_, (*model)->id_));
    }
    DoTrade(trade_, goods);
    SetShopBalloon(Phrase(u"ありがとうございます"));
    App().PlaySe(trade_ == Trade::kBuy ? RESSND_SE_KIRAN : RESSND_SE_01);
    sparkleLeft_ = AppData::GetEffectMaxFrame(kSparkle);
  }

  void Refuse(Refusal refusal, const ShopPrice& price) {
    SetShopBalloon(Explain(refusal, price));
    // Only missing money opens the exchange, asking for just the amount that is short. Missing
    // points get words alone.
    if (refusal == Refusal::kTooDear && price.currency == ShopPrice::kMoney) {
      Push(CreateMedalExchange(ExchangeGoods::Money, price.GetShortfall()));
    }
  }

  void DrawRow(Graphics& g, int index, int y) {
    const ShopPrice price = GetPrice(trade_, At(index));
    // A sale costs the player nothing, so its row is never shown as too dear.
    const bool affordable = trade_ == Trade::kSell || price.GetShortfall() == 0;
    std::visit([&](auto* record) { DrawGoods(g, *record, affordable, y); }, At(index));
    DrawPrice(g, price, affordable, y);
    if (index == select_ && sparkleLeft_ > 0) {
      App().DrawEffect(g, 201, y + 7, kSparkle,
                       AppData::GetEffectMaxFrame(kSparkle) - sparkleLeft_);
    }
  }

  // Works for any record with `new_`, `name_` and `num_` and a DrawIcon overload; a further kind
  // of goods needs all of these.
  void DrawGoods(Graphics& g, auto& record, bool affordable, int y) {
    const paint::EnglishFont font(g, 10);
    seen_.Note(record.new_);
    // DrawIcon runs while the arguments are worked out: it paints the icon and returns the width
    // for the name.
    paint::TextIn(g, record.name_, {32, y + 2, DrawIcon(g, record, y), 12},
                  affordable ? paint::kBlack : paint::kRed);
    if (record.new_) paint::Common(g, anim::com::NEW_MARK, -3, y + 4);
    paint::Number(g, anim::com::DIGITS_BLUE, record.num_, 200, y + 3, paint::kCentre);
  }

  const Trade trade_;
  SeenMarks& seen_;
  int tab_ = SHOP_TAB_ALL;
  std::vector<Goods> goods_;
  Explanation explanation_;
  SharedText words_;
  int wordsLeft_ = 0;
  int sparkleLeft_ = 0;  // no key counts meanwhile
};

}  // namespace

SubFormPtr CreateTradeCounter(Trade trade, SeenMarks& seen) {
  return SubForm::Make<TradeCounter>(SubForm::TYPE_ITEM_SHOP, trade, seen);
}

}  // namespace game
