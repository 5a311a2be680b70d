/*
 * Invests wood in researches and plays the reports that follow. The first tests go through the
 * list, where an amount is chosen before it is paid; the later ones put points straight into a
 * research and open its end. A report either completes a stage and gives what its script names, or
 * sets the research back.
 */
#include "game/data/research.h"

#include "game/data/consumables.h"
#include "game/screens/development/openers.h"
#include "game/screens/development/research/laboratory.h"
#include "host/input/input.h"
#include "tests/game/support/played_island.h"

namespace game {
namespace {

class ResearchTest : public SubScreenTest {
 protected:
  ResearchTest() {
    // Just the first three are listed, each test starting with 30 wood.
    for (Research& research : app().researchList_) research.find_ = research.id_ < 3;
    Stock(Player::WOOD) = 30;
  }

  static Research& At(int index) { return app().researchList_[index]; }
};

TEST_F(ResearchTest, WoodIsPaidOnlyWhenTheAmountIsConfirmed) {
  Open(CreateResearchList());
  // Chooses an amount and backs out, so the wood must still be 30; the second attempt confirms 2
  // and leaves 28.
  Play("ssrrbs");
  EXPECT_EQ(Stock(Player::WOOD), 30);
  Play("srruldss");
  EXPECT_EQ(At(0).investPoint_, 2);
  EXPECT_EQ(Stock(Player::WOOD), 28);
}

TEST_F(ResearchTest, AHeldKeyStopsAtTheWoodThereIs) {
  Open(CreateResearchList());
  Play("ss");
  host::Input::ReportKey(host::Key::kRight, true);
  // Long enough to count past 30 if the stock did not stop it. The key is released afterwards, so
  // that it does not act on the keys that follow.
  Step(40);
  host::Input::ReportKey(host::Key::kRight, false);
  Play(".ss");
  EXPECT_EQ(At(0).investPoint_, 30);
  EXPECT_EQ(Stock(Player::WOOD), 0);
}

TEST_F(ResearchTest, PagingSkipsAFinishedResearch) {
  // end_ counts the finished stages, so as many as there are leaves none to invest in; paging from
  // 0 must land on 2.
  At(1).end_ = static_cast<int>(At(1).info_.size());
  At(1).endBreak_ = false;
  Open(CreateResearchList());
  Play("srsss");
  EXPECT_EQ(At(1).investPoint_, 0);
  EXPECT_EQ(At(2).investPoint_, 1);
}

TEST(ResearchRow, HoldsSixStagesAtMostAndAlwaysThePresentOne) {
  // The row starts at the present stage, but no later than six before the end: 3 of 10 gives 3 to
  // 9, while 9 of 10 gives 4 to 10. Fewer than six stages are shown whole.
  constexpr struct {
    int stages, done, first, end;
  } kCases[] = {{4, 3, 0, 4}, {6, 6, 0, 6}, {10, 0, 0, 6}, {10, 3, 3, 9}, {10, 9, 4, 10}};
  for (const auto [stages, done, first, end] : kCases) {
    Research research;
    research.info_.resize(stages);
    research.end_ = done;
    EXPECT_THAT(StagesInRow(research), testing::FieldsAre(first, end)) << done << " of " << stages;
  }
}

TEST_F(ResearchTest, AnEmptyListCanBeLeft) {
  for (Research& research : app().researchList_) research.find_ = false;
  Open(CreateResearchList());
  Play("dsb");
  EXPECT_EQ(TopType(), kGameScreen);
}

TEST_F(ResearchTest, AStageSucceedsFromTwoPercentAndIsSetBackBelow) {
  Consumables& item = app().consList_[1];
  // Of a cost of 200, 3 points are 1.5 percent and fail, while 4 are exactly 2 percent and
  // succeed. The script gives three pieces of item 1.
  At(0).info_[0] = {.cost_ = 200, .findScript_ = {{Research::ResearchInfo::GET_ITEM, 1, 3}}};
  At(0).investPoint_ = 3;
  Open(CreateResearchEnd(At(0)));
  ASSERT_TRUE(SelectUntil(kGameScreen));
  // The setback leaves 70 percent of the cost, 140 of 200.
  EXPECT_EQ(At(0).progressPoint_, 140);
  EXPECT_EQ(item.num_, 0);

  At(0).investPoint_ = 4;
  Open(CreateResearchEnd(At(0)));
  Play(".s...");
  // The item is not handed over while the report is still being read, but when it is left.
  EXPECT_EQ(item.num_, 0);
  Play("b");
  EXPECT_EQ(item.num_, 3);
  EXPECT_EQ(At(0).end_, 1);
}

TEST_F(ResearchTest, TheReportOfAStageThatGivesNothingComesToItsEnd) {
  // With an empty script the report has no gift to wait for and must still finish the stage.
  At(0).info_[0].findScript_.clear();
  At(0).investPoint_ = At(0).GetCost();
  Open(CreateResearchEnd(At(0)));
  Play(".sdb");
  EXPECT_EQ(TopType(), kGameScreen);
  EXPECT_EQ(At(0).end_, 1);
}

}  // namespace
}  // namespace game
