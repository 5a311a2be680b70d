/*
 * Checks the routes, coordinates and view of the world map on small maps drawn as text. `Draw`
 * turns a drawing into the text that the chart unpacks, and `Route` asks that chart for the nodes
 * from a start and reads the steps to the goal. A cell is {column, row}, counted from the top
 * left.
 */
#include "game/world/chart/world_map.h"

#include "game/data/island.h"
#include "tests/game/world/drawn_map.h"

namespace game {
namespace {

class WorldMapTest : public SmallWorldTest {
 protected:
  /// A digit is land of that height.
  void Draw(const small::Drawing& drawing) {
    // The width comes from the first row, so a drawing needs at least one row, and rows of one
    // length. {"~1"} becomes the lines `0,1,2`, `0,0,-1,1` and `1,1,1,1`.
    std::string text =
        "0," + std::to_string(drawing.size()) + "," + std::to_string(drawing[0].size());
    for (const std::string& row : drawing) {
      for (const char cell : row)
        text += cell == '~' ? "\n0,0,-1,1" : std::string("\n1,") + cell + ",1,1";
    }
    chart.UnPack(host::ToUtf16(text));
  }
  std::string Route(int type, Cell start, Cell goal, bool force = false) {
    const RouteMap& nodes = chart.GetRouteMap(type, start, goal, force);
    // A goal without a cost was not reached. `none` keeps that apart from the empty route of a
    // start that is its own goal.
    return nodes.At(goal).HasCost() ? Steps(nodes, goal) : "none";
  }

  WorldMap chart;
};

TEST_F(WorldMapTest, OfEqualWaysTheOneFoundLastIsTaken) {
  Draw({"~~~", "~~~", "~~~"});
  EXPECT_EQ(Route(C3TYPE_SKY, {0, 0}, {2, 2}), "RRDD");
  EXPECT_EQ(Route(C3TYPE_SEA, {0, 0}, {2, 2}), "RRDD");
  EXPECT_EQ(Route(C3TYPE_SEA, {1, 1}, {1, 1}), "");
}

TEST_F(WorldMapTest, AShipGoesRoundTheLandAndCrossesItOnlyWhenItCannotComeNear) {
  Draw({"~1~1", "~~~1"});
  EXPECT_EQ(Route(C3TYPE_SEA, {0, 0}, {2, 0}), "DRRU");
  // Force changes nothing here, because the ship can reach the water at {2, 0} beside the goal.
  EXPECT_EQ(Route(C3TYPE_SEA, {0, 0}, {3, 0}, true), "none");
  EXPECT_EQ(WorldMap::GetNearNeighborNode(chart.GetRouteMap(C3TYPE_SEA, {0, 0}), {3, 0})->cell_,
            (Cell{2, 0}));
  Draw({"~11~"});
  EXPECT_EQ(Route(C3TYPE_SEA, {0, 0}, {3, 0}), "none");
  EXPECT_EQ(Route(C3TYPE_SEA, {0, 0}, {3, 0}, true), "RRR");
}

TEST_F(WorldMapTest, AWalkerClimbsOneHeightAtATimeAndCarsCrossAnything) {
  Draw({"13~", "12~"});
  // Straight to the right would climb from 1 to 3; the way round climbs 1, 1, 2, 3.
  EXPECT_EQ(Route(C3TYPE_DEFAULT, {0, 0}, {1, 0}), "DRU");
  EXPECT_EQ(Route(C3TYPE_DEFAULT, {0, 0}, {2, 0}), "none");
  EXPECT_EQ(Route(C3TYPE_ROAD, {0, 0}, {2, 0}), "RR");
}

TEST(WorldMapCoordinatesTest, TheTipsOfADiamondBelongToTheCellsBelowThem) {
  const Pixel centre = WorldMap::GetCellCenter(3, 2);
  const auto cellAt = [&](int dx, int dy) {
    return WorldMap::GetCellLocation(centre.x + dx, centre.y + dy);
  };
  EXPECT_EQ(cellAt(0, -5), (Cell{3, 2}));
  EXPECT_EQ(cellAt(-10, 0), (Cell{3, 3}));
  EXPECT_EQ(cellAt(10, 0), (Cell{4, 2}));
  EXPECT_EQ(cellAt(0, 5), (Cell{4, 3}));
}

TEST_F(WorldMapTest, AHiddenIslandCanNeitherBeChosenNorScrolledTo) {
  Draw({"~111"});
  EXPECT_EQ(chart.view_, Rect(-20, -22, 100, 69));
  EXPECT_TRUE(chart.GetAryMapChip(1, 0)->IsSelect(true));
  app.islandList_[1].hide_ = true;
  // The view shrinks to what is left once the map information is worked out again with the island
  // hidden.
  chart.UpdataMapInfo();
  EXPECT_EQ(chart.view_, Rect(-20, -22, 70, 54));
  EXPECT_FALSE(chart.GetAryMapChip(1, 0)->IsSelect(false));
}

}  // namespace
}  // namespace game
