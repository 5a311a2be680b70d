#include "game/world/map/map.h"
#include "game/world/route/route_map.h"
#include "tests/game/support/rules_fixture.h"

namespace game {
namespace {

using RoutesTest = RulesTest;

TEST_F(RoutesTest, TheCheapestOpenSettledNeighbourWinsAndOfEqualOnesTheFirst) {
  Map& map = player().GetHomeMap();
  constexpr Cell kCell{3, 3};
  auto& costs = map.mapchips_.At(kCell).neighborRouteCost_;
  costs = {{{-1, -1, -1, -1}, {-1, 10, 5, 1}}};
  RouteMap nodes;
  nodes.Begin(map.GetWidthNum(), map.GetHeightNum());
  EXPECT_FALSE(AppData::GetLowestMapChip(map, nodes, kCell));
  const auto reach = [&](int dir, int cost, bool settled) {
    RouteNode& node = nodes.Touch(kCell + direction::kSteps[dir]);
    node.cost_ = cost;
    node.flag_ = settled ? RouteNode::FLAG_FIX : 0;
  };
  reach(direction::kUp, 0, true);
  reach(direction::kRight, 10, true);
  reach(direction::kDown, 15, true);
  reach(direction::kLeft, 0, false);

  EXPECT_EQ(AppData::GetNearNeighborNode(map, nodes, kCell)->cell_, (Cell{4, 3}));
  EXPECT_FALSE(AppData::GetNearNeighborNode(map, nodes, kCell, MapChip::NROUTE_DFS));
  EXPECT_FALSE(AppData::GetNearNeighborNode(map, nodes, kNoCell));
  EXPECT_TRUE(AppData::GetLowestMapChip(map, nodes, kCell));
}

TEST(QueueTest, AQueueRunsFromTheCellsMiddleAndHasFivePlaces) {
  const Pixel middle = Map::GetCellCenter(Cell{2, 1});
  EXPECT_EQ(AppData::GetVisitOrderPosition({2, 1}, 1, direction::kUp) - middle, (Pixel{8, 4}));
  EXPECT_EQ(AppData::GetVisitOrderPosition({2, 1}, 7, direction::kRight) - middle, (Pixel{32, 24}));
}

}  // namespace
}  // namespace game
