/*
 * Checks what buildings do to the cells around them: the scenery they spread, and the rebuilding
 * that enough scenery allows. A test first changes the models and rules in the app, then draws its
 * map, which works out the sums. RebuildCheck compares a place with the rules, and the ticks of
 * Updata let a countdown run until the rebuild is announced.
 */
#include "game/data/fix_event.h"
#include "game/data/rebuild.h"
#include "tests/game/world/drawn_map.h"

namespace game {
namespace {

class MapNeighbourhoodTest : public DrawnMapTest {
 protected:
  static constexpr int kScenery = ChipModel::PARAM_SEE;

  void Spread(int model, int value) {
    app.chipModel_[model].circleEffect_ = 1;
    app.chipModel_[model].param_[kScenery] = value;
  }
  int Scenery(int x, int y) { return At(x, y).building_->param_->at(kScenery); }

  Rebuild& AddRule(int from, int to, int leastScenery) {
    Rebuild rule;
    rule.srcChip_ = from;
    rule.dstChip_ = to;
    // The fourth requirement is the scenery; the other three ask for nothing.
    rule.requirePoint_ = {0, 0, 0, leastScenery};
    return app.rebuildList_.Put(app.rebuildList_.size(), rule);
  }
  int TicksUntilAnnounced(const Building& building) {
    int ticks = 0;
    // The limit makes a rebuild that is not announced fail the test instead of hanging it.
    for (; !building.rebuildOk_ && ticks < 1000; ++ticks) map.Updata();
    return ticks;
  }
};

TEST_F(MapNeighbourhoodTest, WhatIsSpreadWeakensWithTheDistanceAndNotBeforeItIsFinished) {
  Spread(small::kPark, 10);
  Draw({"P....", "....."});
  // The cells are 1, 2, 3 and 4 steps from the park.
  EXPECT_EQ((std::vector{Scenery(1, 0), Scenery(1, 1), Scenery(3, 0), Scenery(3, 1)}),
            (std::vector{10, 5, 2, 0}));

  // The park turns into a building site, so its neighbour loses the 10 it had received.
  At(0, 0).Build(small::kPark);
  const std::vector<Map::ParamChange> changes = map.ColParam(true);
  ASSERT_EQ(changes.size(), 9u);
  EXPECT_EQ(changes[0].chip, &At(1, 0));
  EXPECT_EQ(changes[0].change, (std::array{0, 0, 0, -10}));
}

TEST_F(MapNeighbourhoodTest, ASumIsHeldAtZeroAfterEveryNeighbour) {
  Spread(small::kPark, 10);
  Spread(small::kDojo, -25);
  Draw({"P.J"});
  // The park comes first: 10 - 25 is held at 0. In the other order the dojo's -25 is held at 0
  // before the park adds 10. Holding just the final sum would give 0 both times.
  EXPECT_EQ(Scenery(1, 0), 0);
  Draw({"J.P"});
  EXPECT_EQ(Scenery(1, 0), 10);
}

TEST_F(MapNeighbourhoodTest, ARebuildIsAnnouncedAfterItsCountdownWhichACheckDoesNotRestart) {
  const Rebuild& rule = AddRule(small::kHouse, small::kInn, 4);
  Draw({"HPH.H", ".H..."});
  At(1, 1).Build(small::kHouse);
  map.RebuildCheck(&At(0, 0), false);
  EXPECT_TRUE(rule.find_);
  EXPECT_EQ(TicksUntilAnnounced(*At(0, 0).building_), 5);
  EXPECT_TRUE(app.CheckEvent(EV_NATURE_REBUILD));
  // The camera is sent to the middle of cell 0, 0.
  EXPECT_THAT(screens.calls, testing::Contains("MakeMoveCamera(30, 15)"));

  map.RebuildCheck(&At(1, 0));
  EXPECT_FALSE(At(4, 0).building_->rebuild_) << "too far from the park";
  EXPECT_FALSE(At(1, 1).building_->rebuild_) << "a building site";
  for (int tick = 0; tick < 100; ++tick) map.Updata();
  // After a hundred ticks just 27 are left, so the second check went on with the running
  // countdown.
  map.RebuildCheck(&At(2, 0), false);
  EXPECT_EQ(TicksUntilAnnounced(*At(2, 0).building_), 27);
}

TEST_F(MapNeighbourhoodTest, ABuildingFallsBackAsFarAsItsRulesFailAndKeepsItsDweller) {
  AddRule(small::kHouse, small::kShop, 4);
  AddRule(small::kShop, small::kInn, 8);
  // The inn needs a scenery of 8 and the shop 4. Two parks keep the inn, one is enough for the
  // shop, and without any the building falls back twice to the house. Each step back takes one
  // entry off the history.
  const struct {
    const char* row;
    int model;
    size_t history;
  } cases[] = {{"PIP", small::kInn, 2}, {"PI.", small::kShop, 1}, {".I.", small::kHouse, 0}};
  for (const auto& [row, model, history] : cases) {
    Draw({row});
    At(1, 0).building_->buildHistory_ = {small::kHouse, small::kShop};
    Hero().MoveInto(At(1, 0));
    map.RebuildCheck(&At(0, 0));
    const Building& building = *At(1, 0).building_;
    EXPECT_EQ(building.modelID_, model) << row;
    EXPECT_EQ(building.buildHistory_.size(), history) << row;
    EXPECT_EQ(building.humanHouseID_, Hero().id_);
    // The fallback is immediate and leaves no building site.
    EXPECT_FALSE(building.IsBuild());
  }
}

}  // namespace
}  // namespace game
