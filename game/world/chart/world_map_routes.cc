/*
 * Finds routes over the sea chart with an A* search. GetRouteMap lets a ChartSearch write its
 * costs into routeMap_, with routeQueue_ as the list of open cells, and returns that shared map.
 * GetNearNeighborNode then picks from it the best cell from which to come to a place. StepCost
 * holds the rules for each kind of traveller.
 */
#include "game/data/world_chip_model.h"
#include "game/world/chart/world_map.h"

namespace game {
namespace {

/// One A* search over the chart.
class ChartSearch {
 public:
  ChartSearch(const Grid<WorldChip>& chips, RouteMap& nodes, OpenList& open, int type, Cell goal)
      : chips_(chips), nodes_(nodes), open_(open), type_(type), goal_(goal) {}

  void Run(Cell start) {
    nodes_.Begin(chips_.columns(), chips_.rows());
    RouteNode& first = nodes_.Touch(start);
    first.cost_ = first.hcost_ = 0;
    open_.Clear();
    open_.Insert(first);
    while (!open_.empty()) {
      const RouteNode& node = open_.TakeFirst();
      if (node.cell_ == goal_) return;
      for (const int dir : kSearchOrder) Reach(node, direction::kSteps[dir]);
    }
    // A walker may set out from the water, but the start then doesn't count as reached, so it
    // isn't offered as a neighbour of the goal.
    const bool walkerAtSea = type_ == C3TYPE_DEFAULT && chips_.At(start).GetModel()->sea_;
    if (walkerAtSea) first.cost_ = RouteNode::kUnreached;
  }

 private:
  void Reach(const RouteNode& from, Cell step) {
    const WorldChip* chip = chips_.Find(from.cell_ + step);
    const std::optional<int> cost = chip ? StepCost(from, *chip) : std::nullopt;
    if (!cost) return;
    RouteNode& node = nodes_.Touch(chip->GetCell());
    // Steps lead along columns and rows only, so a goal 3 columns and 2 rows away is at least 5
    // steps off. Without a goal the estimate is 0 and the search spreads evenly.
    const int remaining = goal_ == kNoCell ? 0 : Distance(node.cell_, goal_) * ONE_STEP_COST;
    // A node that is listed already keeps its place.
    if (node.Offer(from, from.cost_ + *cost, remaining) && !node.IsQueued()) open_.Insert(node);
  }

  // Cars and trains cross anything, as aircraft do: their causeways are straight.
  std::optional<int> StepCost(const RouteNode& from, const WorldChip& to) const {
    const bool sea = to.GetModel()->sea_;
    const int turn = from.Turns(to.GetCell() - from.cell_);
    if (type_ == C3TYPE_SEA) {
      if (!sea) return std::nullopt;
      // Height makes water dearer, not impassable: a sea cell of height 2 costs 2 more.
      return ONE_STEP_COST + turn + to.height_;
    }
    if (type_ == C3TYPE_DEFAULT) {
      // Walkers climb or descend one height at a time: from 1 to 2, but not from 1 to 3.
      if (sea || std::abs(chips_.At(from.cell_).height_ - to.height_) > 1) return std::nullopt;
      return ONE_STEP_COST + turn;
    }
    return ONE_STEP_COST;
  }

  const Grid<WorldChip>& chips_;
  RouteMap& nodes_;
  OpenList& open_;
  const int type_;
  const Cell goal_;
};

}  // namespace

const RouteMap& WorldMap::GetRouteMap(int type, Cell start, Cell goal, bool force) {
  ChartSearch(mapchips_, routeMap_, routeQueue_, type, goal).Run(start);
  // The second search overwrites the first. Its type matches neither case in StepCost(), so each
  // step costs the same.
  if (force && goal != kNoCell && !GetNearNeighborNode(routeMap_, goal)) {
    ChartSearch(mapchips_, routeMap_, routeQueue_, C3TYPE_FORCE, goal).Run(start);
  }
  return routeMap_;
}

std::optional<RouteNode> WorldMap::GetNearNeighborNode(const RouteMap& nodes, Cell cell,
                                                       Cell priority) {
  if (nodes.Contains(priority) && Distance(cell, priority) == 1) return nodes.At(priority);
  std::optional<RouteNode> best;
  for (const Cell step : direction::kSteps) {
    const RouteNode node = nodes.At(cell + step);
    // Among equal costs the first in the order of kSteps stays: up, right, down, left.
    if (node.HasCost() && (!best || node.cost_ < best->cost_)) best = node;
  }
  return best;
}

}  // namespace game
