#include <algorithm>
#include <set>

#include "game/data/chip_model.h"
#include "game/data/consumables.h"
#include "game/data/enemy.h"
#include "game/data/equip.h"
#include "game/data/fix_event.h"
#include "game/data/survival.h"
#include "game/island/town/jobs.h"
#include "game/island/town/lottery.h"
#include "game/island/town/trade.h"
#include "game/numbers/events.h"
#include "tests/game/support/rules_fixture.h"

namespace game {
namespace {

/// What the shops, the workshop and the agency ask and give, at the game's own prices.
class TownTest : public RulesTest {
 protected:
  static int32_t& Stock(Player::POINT point) { return player().purse_.researchPoint_.at(point); }
};

TEST_F(TownTest, LimitsAndCurrenciesDecideWhatIsRefused) {
  Equip& equip = app.equipList_[0];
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

  ChipModel& model = *std::ranges::find(app.chipModel_, true, &ChipModel::IsShop);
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

int CountPossessions() {
  const AppData& app = AppData::GetInstance();
  int count = static_cast<int>(app.player_->party_.captureEnemy_.size());
  for (const Equip& equip : app.equipList_) count += equip.num_;
  for (const Consumables& item : app.consList_) count += item.num_;
  return count;
}

TEST_F(TownTest, EachCourseGivesOnePrizeFromWhatItOffers) {
  player().party_.enemyBox_[0]->Lv_ = 40;
  for (const auto& [course, topLevel] : {std::pair{kCheapCourse, 10}, {kDearCourse, 20}}) {
    std::set<int> kinds;
    for (int draw = 0; draw < 200; ++draw) {
      for (Enemy& kind : app.enemyList_) kind.NewGame();
      app.enemyList_[2].otherFind_ = true;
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

TEST_F(TownTest, WithNoKindFoundTheDrawStillEnds) {
  for (Enemy& kind : app.enemyList_) kind.NewGame();
  for (const LotteryCourse course : {kCheapCourse, kDearCourse}) {
    for (const Prize& prize : PlayLottery(course, 0)) EXPECT_NE(prize.kind, Prize::kCompanion);
  }
}

TEST_F(TownTest, ABetterCartIsAnnounced) {
  Survival& cart =
      *std::ranges::find(app.survivalList_, Survival::TYPE_CARRY, &Survival::searchPlace_);
  LevelUp(cart);
  EXPECT_TRUE(app.CheckEvent(EV_CARRY_LVUP));
}

}  // namespace
}  // namespace game
