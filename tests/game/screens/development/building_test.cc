/*
 * Checks the build menu, the rebuilding of houses and the book of recipes. Some tests ask the
 * functions that list rows, offers and required values; others play through the windows and look
 * at the map, the stock or the recipe afterwards. The price rules differ: a model is handed to the
 * map before it is paid for, whereas the book takes its gold at once.
 */
#include "game/island/building.h"

#include <algorithm>

#include "game/data/rebuild.h"
#include "game/data/survival.h"
#include "game/island/building/rebuilding.h"
#include "game/island/human/human.h"
#include "game/screens/development/build/build_rows.h"
#include "game/screens/development/openers.h"
#include "game/screens/main/game_form.h"
#include "game/ui/surface/game_view.h"
#include "game/world/map/map_chip.h"
#include "tests/game/support/played_island.h"

namespace game {
namespace {

using namespace testing;
using BuildMenuTest = SubScreenTest;
using RebuildTest = SubScreenTest;

// Matches a list of rows by their kinds alone, in this order and with no rows left over.
auto Kinds(auto... kinds) {
  return ElementsAre(Field(&BuildRow::kind, kinds)...);
}

TEST_F(BuildMenuTest, TheToolsFollowHoweverFewModelsThereAre) {
  // Marked as found so that the swap tool is in the list.
  std::ranges::find(app().survivalList_, Survival::TYPE_MAPCHIP_CHANGE, &Survival::searchPlace_)
      ->Find();
  for (ChipModel& model : app().chipModel_) model.find_ = false;
  using enum BuildRow::Kind;
  EXPECT_THAT(ListBuildRows()[0], Kinds(kDemolish, kSwap));
  for (const int id : {1, 2, 3}) {
    app().chipModel_[id].find_ = true;
    app().chipModel_[id].menuTypeID_ = 0;
  }
  // The tools come second and fourth when there are models to stand between them; without any,
  // they move up to the front.
  EXPECT_THAT(ListBuildRows()[0], Kinds(kModel, kDemolish, kModel, kSwap, kModel));
}

// The grid has two columns. Seven entries take four lines, so up from 0 wraps to 6, and up from 1
// to 7, the empty half of the last line. Down from 7 among eight wraps to 1. With no entries, up
// from 0 still gives 4, as in a grid of three lines.
TEST(BuildGridTest, TheCursorKeepsItsColumnAndReachesAHalfEmptyLine) {
  EXPECT_EQ(StepInColumn(0, -1, 7), 6);
  EXPECT_EQ(StepInColumn(1, -1, 7), 7);
  EXPECT_EQ(StepInColumn(7, 1, 8), 1);
  EXPECT_EQ(StepInColumn(0, -1, 0), 4);
}

TEST_F(BuildMenuTest, AModelIsHandedToTheMapUnpaidAndOnlyWithEnoughWood) {
  const int cost = ListBuildRows()[1].at(0).GetCost();
  // One short, so the first attempt must leave the map alone and offer an exchange.
  Stock(Player::WOOD) = cost - 1;
  Open(CreateBuildMenu());
  ASSERT_TRUE(ClickArea(GameView::ID_DLGSEL, GameView::VALUE_BUILDCATEGORY | 1));
  Play("ss");
  EXPECT_EQ(GameForm::Current().GetState(), GameForm::STATE_MAIN);
  Play("ss");  // a medal for three wood
  ASSERT_EQ(TopType(), SubForm::TYPE_BUILD);
  Play("s");
  EXPECT_EQ(TopType(), kGameScreen);
  EXPECT_NE(GameForm::Current().GetState(), GameForm::STATE_MAIN);
  // cost - 1 and the three from the medal make cost + 2: handing over the model has taken nothing
  // yet.
  EXPECT_EQ(Stock(Player::WOOD), cost + 2);
}

TEST_F(RebuildTest, TheResidentStaysAndTheHistoryGrows) {
  Rebuild& recipe = app().rebuildList_[0];
  // Without required values, the waiting time is all that stands between the house and its
  // rebuilding.
  recipe.requirePoint_.clear();
  MapChip& house = Build(recipe.srcChip_);
  player().human_->MoveInto(house);
  house.building_->rebuild_ = true;
  house.building_->rebuildWait_ = 1;
  // A wait of 1 still hides the offer; at 0 it appears.
  EXPECT_THAT(OfferRebuilds(house), IsEmpty());
  house.building_->rebuildWait_ = 0;

  Open(CreateChipInfo(house));
  Play("sss");  // too early for the decision
  EXPECT_EQ(house.GetModelID(), recipe.srcChip_);
  Play(".s");
  EXPECT_EQ(TopType(), kGameScreen);
  EXPECT_EQ(house.GetModelID(), recipe.dstChip_);
  EXPECT_TRUE(house.IsBuildingSite());
  EXPECT_THAT(house.building_->buildHistory_, ElementsAre(recipe.srcChip_));
  // The resident lives in the building and must survive the change of its model.
  EXPECT_EQ(house.building_->GetHouseHuman(), player().human_);
}

TEST_F(RebuildTest, TheBookRevealsARecipeForExactlyItsPrice) {
  const Rebuild& first = *ListBookRecipes().at(0);
  Stock(Player::GOLD) = REBUILD_OPEN_COST - 1;
  Open(CreateRebuildBook());
  Play("sss");
  EXPECT_FALSE(first.find_);
  // Compares the stock first and then adds the one gold that was missing, so the next attempt can
  // pay exactly.
  EXPECT_EQ(Stock(Player::GOLD)++, REBUILD_OPEN_COST - 1);
  Play("ssr");
  EXPECT_TRUE(first.find_);
  EXPECT_EQ(Stock(Player::GOLD), 0);
}

TEST_F(RebuildTest, TheBookNamesComfortAsTheCardDoesInTheFirstCellThatIsFree) {
  constexpr int kCulture = 0, kComfort = 1, kEnergy = 2, kScenery = 3;
  // A copy, so the cases below leave the game's own recipe alone. The chip model, however, is
  // changed in place.
  Rebuild recipe = app().rebuildList_[0];
  app().chipModel_[recipe.srcChip_].houseHealPow_ = 30;
  const struct {
    std::vector<int> least;
    std::array<LeastValue, 3> listed;
  } cases[] = {
      {{}, {{{kCulture, 0}, {kEnergy, 0}, {kScenery, 0}}}},
      {{0, 20, 0, 0}, {{{kComfort, 50}, {kEnergy, 0}, {kScenery, 0}}}},
      {{50, 80, 0, 40}, {{{kCulture, 50}, {kComfort, 110}, {kScenery, 40}}}},
      {{40, 80, 10, 0}, {{{kCulture, 40}, {kEnergy, 10}, {kComfort, 110}}}},
  };
  // Comfort is listed with the 30 of the source house added: 20 gives 50, 80 gives 110. It takes
  // the first cell whose own value is 0, which is that of culture, energy or scenery in the last
  // three cases. A comfort that is not required gets no cell.
  for (const auto& [least, listed] : cases) {
    recipe.requirePoint_ = least;
    EXPECT_EQ(ListLeastValues(recipe), listed) << PrintToString(least);
  }
}

}  // namespace
}  // namespace game
