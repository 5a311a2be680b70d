/*
 * Trades in the item shop and draws in the lottery, checking at which press money, goods and gold
 * change hands. Amounts are set so that one purchase succeeds and the next falls short.
 */
#include "game/data/consumables.h"
#include "game/island/town/lottery.h"
#include "game/island/town/trade.h"
#include "game/screens/development/openers.h"
#include "game/ui/surface/game_view.h"
#include "tests/game/support/played_island.h"

namespace game {
namespace {

using ShopTest = SubScreenTest;
using AgencyTest = SubScreenTest;

TEST_F(ShopTest, APressTradesOnePieceAndARefusalNothing) {
  Consumables& item = *std::get<Consumables*>(GetShoppingList(Trade::kBuy, SHOP_TAB_ITEM).at(0));
  item.num_ = 0;
  item.price_ = 12;
  player().purse_.money_ = 23;
  Open(CreateItemShop());
  Play("srrs..");
  EXPECT_EQ(item.num_, 1);
  // 23 - 12 leaves 11, too little for a second piece. Selling the first one then brings 2, which
  // makes 13.
  EXPECT_EQ(player().GetMoney(), 11);
  Play("s");
  EXPECT_EQ(TopType(), SubForm::TYPE_DIALOG);  // the offer to exchange a medal
  Play("bbdsrrs..s");
  EXPECT_EQ(item.num_, 0);
  EXPECT_EQ(player().GetMoney(), 13);
}

TEST_F(ShopTest, TheFirstTapOnGoodsOnlyChoosesThem) {
  MakeLate();
  const int64_t money = player().GetMoney();
  Open(CreateItemShop());
  Play("s");
  ASSERT_TRUE(ClickArea(GameView::ID_SLIST, GameView::VALUE_SELECT | 1));
  EXPECT_EQ(player().GetMoney(), money);
  // The same click again, now on goods already chosen, is the one that buys.
  ASSERT_TRUE(ClickArea(GameView::ID_SLIST, GameView::VALUE_SELECT | 1));
  EXPECT_LT(player().GetMoney(), money);
}

TEST_F(AgencyTest, TheDrawIsPaidAndSavedWhenTheCurtainIsChosen) {
  Stock(Player::GOLD) = GACHA_COST[kDearCourse] - 1;
  Open(CreateGacha());
  Play("rss");
  // Checks that nothing was taken, then adds the one missing gold.
  EXPECT_EQ(Stock(Player::GOLD)++, GACHA_COST[kDearCourse] - 1);
  Play("s..");
  // The course has been accepted, but the price is not taken until a curtain is chosen.
  EXPECT_EQ(Stock(Player::GOLD), GACHA_COST[kDearCourse]);
  Play("s");
  EXPECT_EQ(TopType(), SubForm::TYPE_SAVE);
  app().RemoveAllSubForms();
  // Loading the slot again shows that the payment was saved, not just made in memory.
  app().LoadGame(0, false);
  EXPECT_EQ(Stock(Player::GOLD), 0);
}

}  // namespace
}  // namespace game
