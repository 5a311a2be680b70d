#include "game/data/chip_model.h"
#include "game/data/consumables.h"
#include "game/data/equip.h"
#include "game/data/fix_event.h"
#include "game/data/research.h"
#include "game/island/human/human.h"
#include "game/numbers/rows.h"
#include "game/screens/exploration/openers.h"
#include "tests/game/support/exploring.h"
#include "tests/game/support/played_island.h"

namespace game {
namespace {

using namespace exploring;

using ResultTest = SubScreenTest;
using GainTest = SubScreenTest;

TEST_F(ResultTest, AnIslandWithNothingToAchieveHasAResultToo) {
  FirstArea().GetIsLand().achieveMax_ = 0;
  Open(CreateSearchEnd(BeginRun(CourseOf(FirstArea()))));
  Play("............s");  // also through the cheers for a first unbroken run
  EXPECT_EQ(TopType(), kGameScreen);
}

TEST_F(ResultTest, TheChestsAreHandedOutAtTheLastPress) {
  ChipModel& laboratory = FindModel(ChipModel::TYPE_RESEARCH);
  FirstArea().GetIsLand().achieveMax_ = 1;
  Stock(Player::WOOD) = Stock(Player::GOLD) = 0;
  const int64_t money = player().GetMoney();
  const int items = app().consList_[1].num_, pieces = app().equipList_[3].num_;
  std::vector<Casket> chests;
  for (const Loot& loot :
       {Loot{Loot::POINT, Player::WOOD, 12}, Loot{Loot::ITEM, 1}, Loot{Loot::EQUIP, 3},
        Loot{Loot::BUILD, laboratory.id_}, Loot{Loot::MONEY, 1200}, Loot{Loot::ENEMY, 1},
        Loot{Loot::RESEARCH, row::research::BALLOON}}) {
    chests.push_back({Player::CASKET_TYPE_VOYAGE_BAG, loot});
  }
  Open(CreateSearchEnd(BeginRun(CourseOf(FirstArea()), chests)));
  ASSERT_TRUE(StepUntil([] { return Top()->GetRightSoftLabel() == u"戻る"; }));
  EXPECT_TRUE(app().CheckEvent(EV_RESEARCH_HOUSE_OK));
  Play("a");
  EXPECT_EQ(TopType(), SubForm::TYPE_SHOW_RESERVE_CASKET);
  Play("udddddddb");
  EXPECT_EQ(player().GetMoney(), money);

  Play("s");
  EXPECT_EQ(TopType(), SubForm::TYPE_GAME_EVENT);  // the laboratory is new
  EXPECT_TRUE(laboratory.find_);
  EXPECT_EQ(Stock(Player::WOOD), 12);
  EXPECT_EQ(Stock(Player::GOLD), 5);
  EXPECT_EQ(app().consList_[1].num_, items + 1);
  EXPECT_EQ(app().equipList_[3].num_, pieces + 1);
  EXPECT_EQ(player().GetMoney(), money + 1200);
  EXPECT_EQ(player().purse_.moneyTable_[Player::MONEY_TYPE_GUEST].month.gained, 0);
  EXPECT_TRUE(app().researchList_[row::research::BALLOON].find_);
  EXPECT_TRUE(app().CheckEvent(EV_GET_BALLOON_RESEARCH));
  EXPECT_TRUE(player().search_.reserveCasket_.empty());
}

TEST_F(GainTest, AGainIsGivenOnceWhenItsWindowClosesWhateverItsMessageLacks) {
  struct Case {
    std::function<SubFormPtr()> open;
    std::function<int64_t()> count;
    int gain;
  };
  const auto residents = [] { return std::ssize(app().humans_[Human::TYPE_RESIDENT]); };
  const auto items = [] { return app().consList_[1].num_; };
  const Case cases[] = {
      {[] { return CreateMoneyGetEvent(0, 1234); }, [] { return player().GetMoney(); }, 1234},
      {[] { return CreateRescueEvent(0, 3); }, residents, 1},
      {[] { return CreateFindGuest(0, 4); }, residents, 0},
      {[] { return CreateGetEvent(0, FixEvent::EVENT_TYPE_GET_ITEM, 1, 3); }, items, 3},
      {[] { return CreateGetEvent(0, FixEvent::EVENT_TYPE_TALK, 1, 3); }, items, 0},
      {[] { return CreateGetEvent(0, FixEvent::EVENT_TYPE_GET_POINT, Player::GOLD, 2); },
       [] { return Stock(Player::GOLD); }, 2},
      {[] { return CreateVehicleLvup(-1, row::vehicles::FLYING_SUIT, u""); }, items, 0},
  };
  app().eventMsgs_[0] = u"0\n1";
  for (const Case& c : cases) {
    SCOPED_TRACE(&c - cases);
    const int64_t before = c.count();
    Open(c.open());
    Play("s.");  // too early to count
    EXPECT_EQ(TopType(), SubForm::TYPE_GAME_EVENT);
    EXPECT_EQ(c.count(), before);
    Play("s");
    EXPECT_EQ(TopType(), kGameScreen);
    EXPECT_EQ(c.count(), before + c.gain);
  }
}

}  // namespace
}  // namespace game
