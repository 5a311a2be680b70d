#include "framework/resources/resource_manager.h"
#include "game/data/consumables.h"
#include "game/data/equip.h"
#include "game/data/survival.h"
#include "game/numbers/world_animations.h"
#include "game/screens/development/openers.h"
#include "game/screens/development/shop/counters.h"
#include "tests/game/support/played_island.h"

namespace game {
namespace {

using enum SubForm::Type;

class WorkshopTest : public SubScreenTest {
 protected:
  WorkshopTest() {
    for (const Player::POINT point : {Player::FOOD, Player::WOOD, Player::GOLD}) Stock(point) = 30;
    base.compResult_ = result.id_;
  }

  Consumables& item = app().consList_[0];
  Equip& base = app().equipList_[0];
  Equip& part = app().equipList_[1];
  Equip& result = app().equipList_[2];
};

TEST_F(WorkshopTest, MakingStopsAtThePointsAndAtAFullStockAndIsPaidAtTheEnd) {
  item.cost_ = {9, 2};
  for (const auto& [owned, made] : {std::pair{1, 3}, {98, 1}}) {
    Stock(Player::FOOD) = Stock(Player::WOOD) = 30;
    item.num_ = owned;
    Open(CreateItemList(ITEM_TAB_ITEM));
    Play("sdsrrrrssss");
    ASSERT_EQ(TopType(), TYPE_ITEM_CREATE);
    EXPECT_EQ(Stock(Player::FOOD), 30);
    ASSERT_TRUE(SelectUntil(TYPE_ITEM_LIST));
    EXPECT_EQ(item.num_, owned + made);
    EXPECT_EQ(Stock(Player::FOOD), 30 - 9 * made);
    EXPECT_EQ(Stock(Player::WOOD), 30 - 2 * made);
    Play("b");
  }
}

TEST_F(WorkshopTest, ARecipeIsAddedUpByKindWithItsBase) {
  base.compItem_ = {{Equip::COMP_EQUIP, part.id_, 1},
                    {Equip::COMP_GOLD, -1, 20},
                    {Equip::COMP_EQUIP, part.id_, 1},
                    {Equip::COMP_EQUIP, base.id_, 1}};
  base.Add(1);
  struct Case {
    int bases, parts, wood, results;
    bool works;
  };
  for (const Case& c : {Case{2, 1, 20, 0, false},
                        {1, 2, 20, 0, false},
                        {2, 2, 19, 0, false},
                        {2, 2, 20, 99, false},
                        {2, 2, 20, 98, true}}) {
    std::tie(base.num_, part.num_, Stock(Player::WOOD), result.num_) =
        std::tie(c.bases, c.parts, c.wood, c.results);
    Open(CreateItemList(ITEM_TAB_EQUIP));
    Play("sss");
    EXPECT_EQ(TopType(), c.works ? TYPE_COMP_EQUIP : TYPE_DIALOG);
    ASSERT_TRUE(SelectUntil(TYPE_ITEM_LIST));
    EXPECT_EQ(base.num_ + part.num_ + Stock(Player::WOOD),
              c.works ? 0 : c.bases + c.parts + c.wood);
    EXPECT_EQ(result.num_, c.results + c.works);
    EXPECT_EQ(base.compOk_, c.works);
    Play("b");
  }
}

TEST_F(WorkshopTest, AToolRisesOnlyWhenEveryCostIsCovered) {
  for (Survival& other : app().survivalList_) other.find_ = false;
  Survival& tool = app().survivalList_[0];
  tool.Find();
  tool.lvData_[0].lvupPoint_ = {0, 25, 31};
  Open(CreateItemList(ITEM_TAB_SURVIVAL));
  Play("sss");
  EXPECT_EQ(tool.lv_, 0);
  EXPECT_EQ(Stock(Player::WOOD), 30);
  Stock(Player::GOLD) = 31;
  Play("ss");
  ASSERT_TRUE(SelectUntil(TYPE_ITEM_LIST));
  EXPECT_EQ(tool.lv_, 1);
  EXPECT_EQ(Stock(Player::WOOD), 5);
  EXPECT_EQ(Stock(Player::GOLD), 0);
}

TEST_F(WorkshopTest, TheSmithTakesThePriceOfTheStepBeforeItIsCounted) {
  base.Add(1);
  const int price = base.GetStrengthenCost();
  Open(CreateSmithCounter());
  Play("srs");
  EXPECT_EQ(TopType(), TYPE_ITEM_SHOP);
  Play("ss");
  ASSERT_TRUE(SelectUntil(TYPE_ITEM_SHOP));
  EXPECT_EQ(base.strengthen_, 1);
  EXPECT_EQ(Stock(Player::GOLD), 30 - price);
  Play("ss");  // it had only one slot
  EXPECT_EQ(base.strengthen_, 1);
}

TEST_F(WorkshopTest, TheSceneReachesItsResultByItselfEvenWithoutCosts) {
  for (const int wood : {0, 30}) {
    base.compItem_ = {{Equip::COMP_GOLD, -1, wood}};
    base.Add(1);
    const SubFormPtr scene = Open(CreateCompEquip(base));
    EXPECT_TRUE(StepUntil([&] { return scene->GetRightSoftLabel() == u"戻る"; }, 600));
    Play("b");
  }
  EXPECT_EQ(result.num_, 2);
}

TEST_F(WorkshopTest, OnlyWhatWasShownLosesItsMark) {
  for (int id = 0; id < 8; ++id) app().equipList_[id].Add(1);
  Open(CreateItemList(ITEM_TAB_EQUIP));
  EXPECT_TRUE(base.new_);
  Play("b");
  EXPECT_FALSE(app().equipList_[5].new_);
  EXPECT_TRUE(app().equipList_[6].new_);
  EXPECT_TRUE(item.new_);
}

TEST_F(WorkshopTest, TheSceneNeedsNeitherALoopInTheMotionNorAHitInTheEffect) {
  auto &motions = app().resBody_->seb, &effects = app().resEffect_->seb;
  motions.at(anim::body::SEARCH) = motions.at(anim::body::WALK_RIGHT);
  effects.at(anim::effect::HEAL) = effects.at(anim::effect::HEART);
  const SubFormPtr scene = Open(CreateItemMaking(item, 1));
  EXPECT_TRUE(StepUntil([&] { return scene->GetRightSoftLabel() == u"戻る"; }, 600));
}

TEST_F(WorkshopTest, TheSmithDoesNothingForTooFewMedals) {
  base.Add(1);
  const int medals = Stock(Player::GOLD) = base.GetStrengthenCost() - 1;
  Open(CreateSmithCounter());
  Play("ss");
  EXPECT_EQ(TopType(), TYPE_ITEM_SHOP);
  EXPECT_EQ(base.strengthen_, 0);
  EXPECT_EQ(Stock(Player::GOLD), medals);
}

}  // namespace
}  // namespace game
