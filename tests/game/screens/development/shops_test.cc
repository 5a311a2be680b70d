#include <algorithm>
#include <set>

#include "game/data/chip_model.h"
#include "game/data/consumables.h"
#include "game/data/enemy.h"
#include "game/data/equip.h"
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
  ASSERT_TRUE(ClickArea(GameView::ID_SLIST, GameView::VALUE_SELECT | 1));
  EXPECT_LT(player().GetMoney(), money);
}

TEST_F(ShopTest, LimitsAndCurrenciesDecideWhatIsRefused) {
  Equip& equip = app().equipList_[0];
  equip.price_ = {Equip::PRICE_GOLD, 40};
  Stock(Player::GOLD) = 39;
  EXPECT_EQ(CheckTrade(Trade::kBuy, &equip), Refusal::kTooDear);
  Stock(Player::GOLD) = 40;
  ASSERT_EQ(CheckTrade(Trade::kBuy, &equip), Refusal::kNone);
  DoTrade(Trade::kBuy, &equip);
  DoTrade(Trade::kSell, &equip);
  EXPECT_EQ(Stock(Player::GOLD), 2);
  equip.num_ = Equip::NUM_MAX;
  EXPECT_EQ(CheckTrade(Trade::kBuy, &equip), Refusal::kCannotCarryMore);

  ChipModel& model = *std::ranges::find(app().chipModel_, true, &ChipModel::IsShop);
  model.num_ = 120;
  player().purse_.money_ = model.shopBuyPrice_;
  EXPECT_EQ(CheckTrade(Trade::kBuy, &model), Refusal::kNone);
  const int limit = player().GetResearchPointMax(Player::WOOD);
  Stock(Player::WOOD) = limit - model.shopSalePrice_ + 1;
  EXPECT_EQ(CheckTrade(Trade::kSell, &model), Refusal::kStoreFull);
  --Stock(Player::WOOD);
  ASSERT_EQ(CheckTrade(Trade::kSell, &model), Refusal::kNone);
  DoTrade(Trade::kSell, &model);
  EXPECT_EQ(Stock(Player::WOOD), limit);
}

TEST_F(AgencyTest, TheDrawIsPaidAndSavedWhenTheCurtainIsChosen) {
  Stock(Player::GOLD) = GACHA_COST[kDearCourse] - 1;
  Open(CreateGacha());
  Play("rss");
  EXPECT_EQ(Stock(Player::GOLD)++, GACHA_COST[kDearCourse] - 1);
  Play("s..");
  EXPECT_EQ(Stock(Player::GOLD), GACHA_COST[kDearCourse]);
  Play("s");
  EXPECT_EQ(TopType(), SubForm::TYPE_SAVE);
  app().RemoveAllSubForms();
  app().LoadGame(0, false);
  EXPECT_EQ(Stock(Player::GOLD), 0);
}

int CountPossessions() {
  const AppData& app = AppData::GetInstance();
  int count = static_cast<int>(app.player_->party_.captureEnemy_.size());
  for (const Equip& equip : app.equipList_) count += equip.num_;
  for (const Consumables& item : app.consList_) count += item.num_;
  return count;
}

TEST_F(AgencyTest, EachCourseGivesOnePrizeFromWhatItOffers) {
  player().party_.enemyBox_[0]->Lv_ = 40;
  for (const auto& [course, topLevel] : {std::pair{kCheapCourse, 10}, {kDearCourse, 20}}) {
    std::set<int> kinds;
    for (int draw = 0; draw < 200; ++draw) {
      for (Enemy& kind : app().enemyList_) kind.NewGame();
      app().enemyList_[2].otherFind_ = true;
      const int before = CountPossessions();
      const Prize prize = PlayLottery(course, 1)[1];
      ASSERT_EQ(CountPossessions(), before + 1);
      if (prize.kind != Prize::kCompanion) continue;
      kinds.insert(prize.index);
      EXPECT_EQ(player().party_.captureEnemy_.back()->Lv_, prize.level);
      EXPECT_LE(prize.level, topLevel);
    }
    EXPECT_EQ(kinds, course == kCheapCourse ? std::set{2} : (std::set{0, 1, 2}));
  }
}

TEST_F(AgencyTest, WithNoKindFoundTheDrawStillEnds) {
  for (Enemy& kind : app().enemyList_) kind.NewGame();
  for (const LotteryCourse course : {kCheapCourse, kDearCourse}) {
    for (const Prize& prize : PlayLottery(course, 0)) EXPECT_NE(prize.kind, Prize::kCompanion);
  }
}

}  // namespace
}  // namespace game
