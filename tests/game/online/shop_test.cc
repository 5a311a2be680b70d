/*
 * Drives the medal shop by key presses and checks its prices, its limits and what a purchase
 * saves. The list is built anew by each call of MakeMarketList, so prices read after a purchase
 * already follow from it. Tests set purse and stock before they enter the shop.
 */
#include "game/data/consumables.h"
#include "game/online/screens/openers.h"
#include "game/online/screens/shop/market.h"
#include "game/screens/development/openers.h"
#include "game/ui/surface/game_view.h"
#include "tests/game/support/played_island.h"

namespace game {
namespace {

using testing::ElementsAre;

class MedalShopTest : public SubScreenTest {
 protected:
  static std::vector<int64_t> Prices() {
    std::vector<int64_t> prices;
    for (const MarketRow& row : MakeMarketList()) prices.push_back(row.GetPrice());
    return prices;
  }

  void Enter() {
    Open(CreateGoldShop());
    Play(".");
  }

  static int64_t& Money() { return player().purse_.money_; }
};

TEST_F(MedalShopTest, ListsBooksAndWhatIsStillLocked) {
  EXPECT_THAT(Prices(), ElementsAre(20, 40, 5'000, 10'000, 5'000, 100'000, 15'000));
  player().EventFlagOn(Player::FLAG_ENDING);
  player().EventFlagOn(Player::FLAG_HIGH_SPEED);
  app().GameInt(AppData::SAVEI_LV_UP_ITEM_COUNT) = 2;
  // 10,000 + 1,074 x 2,000,000 = 2,148,010,000, just above the 2,147,483,647 that a signed 32-bit
  // number holds.
  app().GameInt(AppData::SAVEI_SLOT_UP_ITEM_COUNT) = 1'074;  // beyond 32 bits
  EXPECT_THAT(Prices(), ElementsAre(20, 40, 55'000, 2'148'010'000, 100'000, 20'000, 15'000));
}

TEST_F(MedalShopTest, BooksGetDearerAndNeverOverfillTheStore) {
  // The row points at the stored item itself, so the reference outlives the temporary list and
  // shows what the shop adds.
  Consumables& book = *MakeMarketList().at(0).book;
  book.num_ = 90;
  Stock(Player::GOLD) = 60;
  Money() = 35'000;
  Enter();
  Play("ss");  // there is no room for the second set
  EXPECT_EQ(book.num_, 95);
  EXPECT_EQ(Stock(Player::GOLD), 40);
  // Two rows down, the first piece costs 5,000 and the second 30,000, which empties the purse of
  // 35,000.
  Play("ddss");
  EXPECT_EQ(book.num_, 97);
  EXPECT_EQ(Money(), 0);
  EXPECT_EQ(Prices().at(2), 55'000);
}

TEST_F(MedalShopTest, AnUnlockIsSavedAtOnceAndLeavesTheList) {
  Money() = 20'000;
  Enter();
  // Up from the first row wraps to the last one, which costs 15,000 and leaves 5,000.
  Play("us");
  EXPECT_EQ(TopType(), SubForm::TYPE_SAVE);
  Play(".sus.sb");  // the last row is now the permit for 100,000
  app().LoadGame(app().currentSaveSlot_, false);
  EXPECT_TRUE(player().CheckEventFlag(Player::FLAG_CAPTURE_EVENT_GROUP));
  EXPECT_EQ(Money(), 5'000);
}

TEST_F(MedalShopTest, MissingMoneyLeadsByTheMedalMenuBackToOneShop) {
  player().EventFlagOn(Player::FLAG_GOLD_SHOP_OK);
  // One short of the 5,000 that the third row costs.
  Money() = 4'999;
  Stock(Player::GOLD) = 0;
  Open(CreateGetCoinChoice());
  Play(".s");
  EXPECT_EQ(TopType(), SubForm::TYPE_GET_COIN_CHOICE);
  EXPECT_FALSE(ClickArea(GameView::ID_DLGCMD, GameView::VALUE_SELECT | 2));  // no offer wall
  ASSERT_TRUE(ClickArea(GameView::ID_DLGCMD, GameView::VALUE_SELECT | 1));
  Play(".dds.");
  EXPECT_EQ(TopType(), SubForm::TYPE_DIALOG);
  Play("s.");
  EXPECT_EQ(TopType(), SubForm::TYPE_GET_COIN_CHOICE);
  Play("b.");
  EXPECT_EQ(TopType(), kGameScreen);
  EXPECT_EQ(Money(), 4'999);
}

}  // namespace
}  // namespace game
