#include "game/island/trips/travel.h"
#include "game/screens/exploration/openers.h"
#include "game/screens/sub/widgets.h"
#include "game/ui/surface/game_view.h"
#include "tests/game/support/exploring.h"
#include "tests/game/support/played_island.h"
#include "tests/game/support/snapshot.h"

namespace game {
namespace {

using namespace exploring;

using IslandTest = SubScreenTest;

TEST_F(IslandTest, OnlyTheArenaCostsMedals) {
  const Island& arena = IslandWith(&Island::colosseumFlag_);
  Stock(Player::GOLD) = 1;
  Open(CreateIslandInfo(LabelOf(arena)));
  Play("s");
  EXPECT_EQ(TopType(), SubForm::TYPE_DIALOG);
  Stock(Player::GOLD) = 2;
  Play("ssrs");
  EXPECT_EQ(Stock(Player::GOLD), 2);
  Play("ss");
  EXPECT_EQ(TopType(), SubForm::TYPE_DEPARTURE_EVENT);
  EXPECT_EQ(Stock(Player::GOLD), 0);
  EXPECT_EQ(player().search_.searchIslandIndex_, arena.id_);

  StartGame();
  Stock(Player::GOLD) = 2;
  Open(CreateIslandInfo(LabelOf(Neighbour())));
  Play("rss");
  EXPECT_EQ(player().search_.searchIslandIndex_, Neighbour().id_);
  EXPECT_EQ(Stock(Player::GOLD), 2);
}

TEST_F(IslandTest, TheSeaFillsThePictureOfAnIslandWithLittleWaterOfItsOwn) {
  Open(CreateIslandInfo(LabelOf(IslandWith(&Island::homeIsland_))));
  const Snapshot screen;
  const Pixel picture = LayoutCorner() + Pixel{24, 92};
  for (const Pixel waters : {Pixel{9, 0}, Pixel{12, 49}}) {
    const host::Rgba shown = screen.At(picture + waters);
    EXPECT_GT(shown.b, shown.r + 120) << waters.y;
  }
}

TEST_F(IslandTest, AnInvestmentIsPaidAtOnceAndCountsWhenTheHelicopterHasLanded) {
  constexpr int kTrade = Island::INVEST_TYPE_TRADE;
  Island& island = Neighbour();
  island.hide_ = island.hideSea_ = false;
  island.achieveMax_ = 0;
  island.investEnvent_[Island::INVEST_TYPE_POPULATION].clear();
  const int price = GetInvestPrice(island, kTrade);
  player().purse_.money_ = price - 1;
  Open(CreateIslandInfo(LabelOf(island)));
  Play("ss");
  EXPECT_EQ(TopType(), SubForm::TYPE_ISLAND_INFO) << "no step is left of the first kind";
  Play("dss");
  EXPECT_EQ(player().GetMoney(), price - 1);
  player().purse_.money_ = price;
  Play("srs");
  EXPECT_EQ(player().GetMoney(), price);
  Play("ss");
  EXPECT_EQ(player().GetMoney(), 0);
  Play("......s");
  ASSERT_EQ(player().heli_.heliState_, Player::HELI_STATE_GO_ISLAND);

  Open(CreateIslandInfo(LabelOf(island)));
  Play("s");
  EXPECT_EQ(TopType(), SubForm::TYPE_DIALOG) << "there is only one helicopter";
  Play("sb");
  ASSERT_TRUE(StepUntil([] { return TopType() == SubForm::TYPE_INVEST_ISLAND; }));
  Step(400);
  EXPECT_EQ(island.investEnventStep_[kTrade], 0);
  Play("s");
  EXPECT_EQ(island.investEnventStep_[kTrade], 1);
  EXPECT_EQ(player().heli_.heliState_, Player::HELI_STATE_RETURN_HOME);

  Open(CreateInvestIsland());
  EXPECT_EQ(TopType(), kGameScreen) << "without a flight";
}

TEST_F(IslandTest, AVoyageEndsWithTheArrivalAndTheWayHomeGivesTheIslandUp) {
  Island& island = Neighbour();
  island.hide_ = island.hideSea_ = false;
  island.seaEnemy_.clear();
  MakeLate();
  Travel(player(), island);
  ASSERT_TRUE(StepUntil([] { return TopType() == SubForm::TYPE_VEHICLE_SELECT; }));
  Play("ls");
  ASSERT_TRUE(StepUntil([] { return TopType() == SubForm::TYPE_ARRIVE_ISLAND; }, 4000));
  EXPECT_EQ(player().GetCurrentMap().id_, island.id_);
  ASSERT_TRUE(SelectUntil(kGameScreen));
  ASSERT_TRUE(StepUntil([] { return player().state_ == Player::STATE_NORMAL; }));

  Open(CreateReturnHome(/*checkDialog=*/true));
  const auto button = GameView::GetInstance().GetComponentId(GameView::ID_DLGSEL);
  ASSERT_TRUE(button);
  const Place stay{static_cast<float>(button->x + button->width / 2),
                   static_cast<float>(button->y + button->height / 2)};
  Play("s");
  EXPECT_EQ(TopType(), kGameScreen);
  EXPECT_TRUE(player().IsCharSearchMap());

  AppData::Push(CreateReturnHome(/*checkDialog=*/true));
  ASSERT_TRUE(StepUntil([] { return TopType() == SubForm::TYPE_DIALOG; }));
  Click(stay);
  Step(10);
  EXPECT_EQ(TopType(), SubForm::TYPE_DIALOG) << "nobody asked for the question";
  Click(stay);
  EXPECT_EQ(TopType(), kGameScreen);

  Open(CreateReturnHome(/*checkDialog=*/true));
  EXPECT_EQ(CreateReturnHome(false)->type_, SubForm::TYPE_WAIT);
  Play("rs..s");
  EXPECT_TRUE(player().IsCharHomeMap());
  EXPECT_EQ(player().currentMapIndex_, Player::MAP_HOME);
  EXPECT_EQ(player().GetSearchMap(), nullptr);
  EXPECT_EQ(player().search_.searchIslandIndex_, player().GetHomeIsland().id_);
  Play("...");
}

}  // namespace
}  // namespace game
