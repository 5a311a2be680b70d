/*
 * Answers questions about single cells from search results that are already there: which settled
 * neighbour to step to, and how the queue at a door stands. The neighbour queries share one walk
 * over the directions. For queues, the last index held and the pixel of a given index are separate
 * questions, and both work from what each person has noted as the visit.
 */
#include "game/state/routes.h"

#include <algorithm>

#include "game/island/human/human.h"
#include "game/state/app_data.h"
#include "game/world/map/map.h"
#include "game/world/route/route_map.h"

namespace game {
namespace {

/// Calls `visit(node, edgeCost)` for each settled neighbour to which the way is open.
template <typename Visit>
void ForSettledNeighbors(const MapChip& chip, const RouteMap& nodes, int routeType, Visit visit) {
  for (int dir = 0; dir < direction::kCount; ++dir) {
    const int cost = chip.neighborRouteCost_.at(routeType)[dir];
    const RouteNode node = nodes.At(chip.GetCell() + direction::kSteps[dir]);
    // A negative cost marks a closed way. A node that is not fixed yet is passed over, as its cost
    // may not be final.
    if (cost >= 0 && node.IsFixed()) visit(node, cost);
  }
}

std::optional<RouteNode> CheapestNeighbor(const MapChip& chip, const RouteMap& nodes,
                                          int routeType) {
  std::optional<RouteNode> cheapest;
  int64_t lowest = RouteNode::kUnreached;
  ForSettledNeighbors(chip, nodes, routeType, [&](const RouteNode& node, int64_t edgeCost) {
    // The sum is 64 bits wide, so adding cannot overflow. On a tie the earlier direction stays:
    // after 10 + 3, a way of 9 + 4 changes nothing, but 8 + 4 does.
    if (node.cost_ + edgeCost >= lowest) return;
    lowest = node.cost_ + edgeCost;
    cheapest = node;
  });
  return cheapest;
}

const std::vector<std::shared_ptr<Human>>& People(int humanType) {
  return AppData::GetInstance().humans_.at(humanType);
}

}  // namespace

std::optional<RouteNode> Routes::GetNearNeighborNode(Map& map, const RouteMap& nodes, Cell cell,
                                                     int routeType) {
  const MapChip* chip = map.mapchips_.Find(cell);
  if (!chip) return std::nullopt;
  if (routeType != ANY_ROUTE) return CheapestNeighbor(*chip, nodes, routeType);
  // The second kind of route is asked only when the first has no open way, even if it would be
  // cheaper.
  const std::optional<RouteNode> first = CheapestNeighbor(*chip, nodes, MapChip::NROUTE_DFS);
  return first ? first : CheapestNeighbor(*chip, nodes, MapChip::NROUTE_DIJKSTRA);
}

MapChip* Routes::GetLowestMapChip(Map& map, const RouteMap& nodes, Cell cell) {
  MapChip* chip = map.mapchips_.Find(cell);
  bool reached = false;
  for (int routeType = 0; chip && routeType < MapChip::NROUTE_END; ++routeType) {
    ForSettledNeighbors(*chip, nodes, routeType, [&](const RouteNode&, int) { reached = true; });
  }
  // No costs are compared here; one open way of one kind is enough, and the chip returned is that
  // of `cell` itself.
  return reached ? chip : nullptr;
}

Pixel Routes::GetVisitOrderPosition(Cell cell, int index, int dir) {
  constexpr int kStepX = 8, kStepY = 4, kDrop = 8;
  // Index 7 is lowered to 4, the last place. A negative index makes `at` throw, so the -1 that
  // stands for an empty queue must not be passed on as it is.
  const Cell place = VISIT_QUEUE_OFFSET.at(std::min<int>(index, VISIT_QUEUE_OFFSET.size() - 1));
  // A direction out of range counts as left.
  const int turns = dir >= 0 && dir < direction::kCount ? dir : direction::kLeft;
  const Pixel turned = Isometric::RotatePoint(place.x, place.y, turns);
  return Map::GetCellCenter(cell) + Isometric::GetIsometric(turned.x, turned.y, kStepX, kStepY) +
         Pixel{0, kDrop};
}

int Routes::GetVisitLastLineQueueIndex(int humanType, Cell cell) {
  int last = -1;
  for (const std::shared_ptr<Human>& person : People(humanType)) {
    if (person->visit_.cell == cell) last = std::max<int>(last, person->visit_.queueIndex);
  }
  return last;
}

int Routes::GetGoVisitNum(int humanType, Cell cell) {
  return static_cast<int>(std::ranges::count(
      People(humanType), cell, [](const auto& person) { return person->visit_.cell; }));
}

}  // namespace game
