/*
 * Greets the player and offers a menu whose choices push a counter over this screen. The shop
 * stays below that counter and owns the record of goods seen, which it lends to the trade
 * counters. Leaving says goodbye and only then clears that record and closes. The file also holds
 * the shopkeeper's picture, shared with the trade counter, and a screen that passes straight on to
 * the medal shop.
 */
#include <array>
#include <memory>

#include "game/numbers/events.h"
#include "game/screens/development/openers.h"
#include "game/screens/development/shop/counters.h"
#include "game/screens/sub/list_screen.h"
#include "game/screens/sub/paint.h"
#include "game/screens/sub/seen_marks.h"
#include "game/state/services.h"
#include "game/ui/surface/game_view.h"

namespace game {
namespace {

/// The front of the shop, where the player is greeted and says what they came for.
class ItemShop : public ListScreen {
 public:
  void Init() override { news_ = Services::Get().MakeNewsBand(NewsBand::kInShop); }

  void Update() override {
    // The counter equals 1 on one update only, so the greeting isn't repeated when a counter
    // closes.
    if (loopCounter_ == 1) RunEventOr(EV_SHOP_FIRST_GREETING, EV_SHOP_GREETING);
    select_ = Wrap(select_ + UpDownStep(), int{kWishes.size()});
    if (Back()) return Leave();
    if (Selected()) Push(CreateCounter());
    if (news_) news_->Update();
  }

  void Draw(Graphics& g) override {
    DrawTitledWindow(g, kShopName);

    DrawInnerBox(g, kListBox);
    // Under a counter only the empty window is drawn, and the menu and its touch areas are left
    // out.
    if (!IsOnTop()) return;
    DimWindow(g);
    DrawShopkeeper(g, u"いらっしゃい");
    DrawMenu(g);
    // The menu is laid out relative to its small window; the origin goes back before the news is
    // drawn.
    MoveOrigin(g, {});
    if (news_) news_->Draw(g);
  }

 private:
  enum Wish : int { kBuy, kSell, kStrengthen };
  // In the order of Wish, because the same number is the row, the touch value and the choice.
  static constexpr std::array<std::u16string_view, 3> kWishes{u"買う", u"売る", u"装備品の強化"};

  SubFormPtr CreateCounter() {
    if (select_ == kStrengthen) return CreateSmithCounter();
    // The reference to `seen_` stays valid because this screen outlives the counters above it.
    return CreateTradeCounter(select_ == kBuy ? Trade::kBuy : Trade::kSell, seen_);
  }

  void Leave() {
    RunEventOr(EV_SHOP_FIRST_END_TALK, EV_SHOP_END_TALK);
    seen_.Remove();
    Close();
  }

  void DrawMenu(Graphics& g) const {
    DrawCentredMiniWindow(g, 142, 81);
    DrawInnerBox(g, {9, 3, 127, 71});
    for (int wish = 0; const std::u16string_view label : kWishes) {
      const int y = 10 + 21 * wish;
      FillCommandArea(g, wish == select_, {14, y, 118, 16}, Drug(GameView::VALUE_SELECT | wish),
                      false);
      paint::Text(g, label, 71, y + 2, paint::kBlack, paint::kCentre);
      ++wish;
    }
    // The hand follows the rows, which are 21 apart: 18, 39 and 60.
    paint::Common(g, anim::com::HAND_RIGHT, 12, 18 + 21 * select_);
  }

  SeenMarks seen_;
  std::unique_ptr<NewsBand> news_;
};

/// The shop that sells for medals stands on a higher floor; this screen only leads there.
class MedalShopDoor : public SubScreen {
 public:
  void Update() override {
    // The medal shop is pushed first, and then this screen takes itself away, having drawn nothing
    // of its own.
    Push(Services::Get().MakeMedalShop());
    Close();
  }
};

}  // namespace

void DrawShopkeeper(Graphics& g, std::u16string_view words) {
  paint::Game(g, anim::game::ITEM_SHOPKEEPER, 26, 40);
  paint::Common(g, anim::com::SHOP_BALLOON, 36, 21);
  paint::TextCentred(g, words, {41, 24, 156, 12}, paint::kBlack);
}

SubFormPtr CreateItemShop() {
  return SubForm::Make<ItemShop>(SubForm::TYPE_ITEM_SHOP);
}

SubFormPtr CreateGoldShop() {
  return SubForm::Make<MedalShopDoor>(SubForm::TYPE_GOLD_SHOP);
}

}  // namespace game
