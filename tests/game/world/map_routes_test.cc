/*
 * Checks the search for ways on small drawn maps. Route runs a search and spells the way found as
 * letters, one for each step. The RouteMap returned by a search belongs to the map and is used
 * again by the next search, so a reference to it holds the latest result and not the one it was
 * taken for.
 */
#include "tests/game/world/drawn_map.h"
#include "tests/support/allocations.h"

namespace game {
namespace {

class MapRoutesTest : public DrawnMapTest {
 protected:
  // Returns "none" if there is no way, but an empty text if the walker already stands beside his
  // goal.
  std::string Route(int type, Cell start, Cell goal, int firstStep = direction::kNone,
                    bool force = false) {
    const RouteMap& nodes = map.GetRouteMap(type, start, goal, firstStep, force);
    return nodes.goal() == kNoCell ? "none" : Steps(nodes, nodes.goal());
  }
  void DrawMeadow(size_t side) { Draw(small::Drawing(side, std::string(side, '.'))); }
};

TEST_F(MapRoutesTest, OfEqualWaysAWalkerTakesTheStraightestAndStopsBesideHisGoal) {
  DrawMeadow(4);
  // The goal is six steps away and the way ends beside it, after five. A given first step decides
  // which axis is walked first.
  EXPECT_EQ(Route(C3TYPE_DEFAULT, {0, 0}, {3, 3}), "DDDRR");
  EXPECT_EQ(Route(C3TYPE_DEFAULT, {0, 0}, {3, 3}, direction::kRight), "RRRDD");
  EXPECT_EQ(Route(C3TYPE_DEFAULT, {3, 3}, {0, 0}), "UUULL");
  EXPECT_EQ(Route(C3TYPE_DEFAULT, {1, 1}, {1, 2}), "");
}

TEST_F(MapRoutesTest, AStepCostsByItsGroundAndMoreForShoresCliffsAndUnexploredLand) {
  Draw({"......", "_..x..", "......"});
  Raise(1, 0, 1);
  Raise(1, 2, 2);
  const auto& fromMeadow = At(1, 1).neighborRouteCost_[MapChip::NROUTE_DIJKSTRA];
  // An ordinary step costs 20, even up by one level. Two levels or the edge of the beach add 1000,
  // and the unexplored cell marked x adds 10000.
  EXPECT_EQ(fromMeadow[direction::kUp], 20);
  EXPECT_EQ(fromMeadow[direction::kDown], 1020);
  EXPECT_EQ(fromMeadow[direction::kLeft], 1020);
  EXPECT_EQ(At(2, 1).neighborRouteCost_[MapChip::NROUTE_DIJKSTRA][direction::kRight], 10020);
  // Straight ahead lies the unexplored cell, so going around it with one step more is cheaper.
  EXPECT_EQ(Route(C3TYPE_DEFAULT, {2, 1}, {5, 1}), "DRRR");
}

TEST_F(MapRoutesTest, EachKindKeepsToItsOwnGroundUnlessItIsForced) {
  player().EventFlagOn(Player::FLAG_ROAD_OK);
  player().EventFlagOn(Player::FLAG_RAIL_ROAD_OK);
  const struct {
    int type;
    const char* row;
    const char* way;
  } cases[] = {
      {C3TYPE_DEFAULT, "....~", "RRR"},  {C3TYPE_DEFAULT, "..~..", "none"},
      {C3TYPE_DEFAULT, ".|...", "none"}, {C3TYPE_SEA, "~~~~.", "RRR"},
      {C3TYPE_SEA, "~~.~~", "none"},     {C3TYPE_ROAD, "-B-..", "RRR"},
      {C3TYPE_ROAD, "-+---", "none"},    {C3TYPE_RAIL, "|T|..", "RRR"},
      {C3TYPE_RAIL, "|-|||", "none"},    {C3TYPE_SKY, ".~|x.", "RRR"},
  };
  for (const auto& [type, row, way] : cases) {
    Draw({row});
    EXPECT_EQ(Route(type, {0, 0}, {4, 0}), way) << row;
    EXPECT_EQ(Route(type, {0, 0}, {4, 0}, direction::kNone, true), "RRR") << row;
  }
}

TEST_F(MapRoutesTest, AGuestGivesUpWhereAResidentSearchesOn) {
  // A column of water separates the goal from the start except in the last row, so the way round
  // is 13 rows down, across and up again.
  small::Drawing walledIn(14, "............~..");
  walledIn.back() = "...............";
  Draw(walledIn);
  EXPECT_NE(Route(C3TYPE_DEFAULT, {0, 0}, {14, 0}), "none");
  EXPECT_EQ(Route(C3TYPE_GUEST, {0, 0}, {14, 0}), "none");
  EXPECT_EQ(Route(C3TYPE_GUEST, {0, 0}, {8, 0}), "RRRRRRR");
}

TEST_F(MapRoutesTest, TheLargestMapIsFloodedWholeAndTheNextSearchKnowsNothingOfIt) {
  // Without a goal the search covers the whole map. On even ground each way must be as long as the
  // distance in steps.
  DrawMeadow(128);
  const RouteMap& nodes = map.GetRouteMap(C3TYPE_DEFAULT, {64, 64});
  for (const MapChip& chip : map.mapchips_) {
    ASSERT_EQ(std::ssize(Steps(nodes, chip.GetCell())), Distance(chip.GetCell(), {64, 64}));
  }
  // A second search must get by with the memory the first one left behind.
  const int allocations = CountAllocations();
  map.GetRouteMap(C3TYPE_DEFAULT, {0, 0}, {0, 5});
  EXPECT_EQ(CountAllocations(), allocations);
  // The same RouteMap now holds the short search, which stays far away from this cell. What the
  // flood stored here must therefore be cleared.
  EXPECT_FALSE(nodes.At({64, 64}).IsFixed());
  EXPECT_FALSE(nodes.At({64, 64}).HasCost());
}

TEST_F(MapRoutesTest, RingsAreFloodedWhateverTheGroundUpToTheirLimit) {
  Draw({".~~..", "~~|.."});
  const RouteMap& nodes = map.GetRouteMapDFS({0, 0}, 4);
  // Three steps at 10 each, straight over the water. The cell below lies four steps away and is
  // already outside the limit of 4.
  EXPECT_EQ(nodes.At({2, 1}).cost_, 30);
  EXPECT_EQ(Steps(nodes, {2, 1}), "RRD");
  EXPECT_FALSE(nodes.At({3, 1}).IsFixed());
}

}  // namespace
}  // namespace game
