/*
 * Searches ways over the grid for walkers and vehicles and measures the surroundings of a cell.
 * MapChip::UpdateNeighborRouteCost stores what a step from a cell to its neighbours costs; both
 * searches read these tables, so it must have run before. Map::GetRouteMap runs an A* search
 * through IslandSearch, while Map::GetRouteMapDFS spreads out ring by ring. Both work in the map's
 * one routeMap_ and routeQueue_, so the next search overwrites the result that the last one
 * returned by reference.
 */
#include <optional>

#include "game/data/chip_model.h"
#include "game/world/map/map.h"

namespace game {
namespace {

constexpr int16_t kNoNeighbour = -2;
// Weighs the guess: 4 cells from the goal count as 120. Vehicles pay for turns but nothing for a
// step, so the guess exceeds their real cost and their route need not be the cheapest.
constexpr int kGuessPerCell = 30;
constexpr int kGuestPatience = 70;  // nodes

/// In tens.
int WalkingCost(const MapChip& from, const MapChip& to) {
  // A beach cell in plain sight with a walkCost_ of 2 that lies two levels higher costs 1 + 2 +
  // 100 + 100 = 203. The result times ONE_STEP_COST is stored in 16 bits, so that product has to
  // stay below 32768.
  int cost = 1 + to.GetModel().walkCost_;
  if (!to.IsInPlainSight()) cost += 1000;
  if (to.IsBeach()) cost += 100;
  if (std::abs(from.GetHeight() - to.GetHeight()) >= 2) cost += 100;
  return cost;
}

/// One A* search. Any cell of the goal region, which is the goal with its neighbours, ends it.
class IslandSearch {
 public:
  IslandSearch(const Grid<MapChip>& chips, RouteMap& nodes, OpenList& open, int type, Cell goal,
               int priorityDir)
      : chips_(chips),
        nodes_(nodes),
        open_(open),
        type_(type),
        goal_(goal),
        priorityDir_(priorityDir) {}

  void Run(Cell start) {
    nodes_.Begin(chips_.columns(), chips_.rows());
    // The flags go in after Begin and before Open, because Open tests the start against them.
    MarkGoalRegion();
    Open(nodes_.Touch(start));
    bool found = false;
    while (!open_.empty()) {
      const RouteNode& node = open_.TakeFirst();
      found = found || InGoalRegion(node);
      // Reaching the region is not yet the end, as a cheaper entry may still be queued. With a
      // best cost of 40, a node taken at 30 is still looked around, one at 40 ends the search.
      if (found && best_->cost_ <= node.cost_) break;
      if (!LookAround(node)) return;
    }
    if (best_) nodes_.SetGoal(*best_);
  }

 private:
  static bool InGoalRegion(const RouteNode& node) { return node.flag_ & RouteNode::FLAG_GOAL; }
  bool IsWalker() const { return type_ == C3TYPE_DEFAULT || type_ == C3TYPE_GUEST; }

  void MarkGoalRegion() {
    const MapChip* goal = chips_.Find(goal_);
    // Without a goal in the map nothing is flagged, and the search runs until the queue is empty
    // or a guest gives up.
    if (!goal) return;
    nodes_.Touch(goal_).flag_ |= RouteNode::FLAG_GOAL;
    const auto& costs = goal->neighborRouteCost_[type_ == C3TYPE_FORCE ? MapChip::NROUTE_DIJKSTRA
                                                                       : MapChip::NROUTE_DFS];
    for (int dir = 0; dir < direction::kCount; ++dir) {
      if (costs[dir] >= 0)
        nodes_.Touch(goal_ + direction::kSteps[dir]).flag_ |= RouteNode::FLAG_GOAL;
    }
  }

  void Open(RouteNode& start) {
    start.cost_ = start.hcost_ = 0;
    open_.Clear();
    open_.Insert(start);
    if (InGoalRegion(start)) best_ = &start;
  }

  /// False when a guest gives up.
  bool LookAround(const RouteNode& node) {
    const MapChip& chip = chips_.At(node.cell_);
    if (!MayLeave(chip.GetModel())) return true;
    for (const int dir : kSearchOrder) {
      const std::optional<int> cost = StepCost(chip, dir);
      if (!cost) continue;
      // The start is not counted, so this holds once 71 nodes have been queued. The search then
      // ends without a goal, even if best_ is set.
      if (type_ == C3TYPE_GUEST && queued_ > kGuestPatience) return false;
      Reach(node, dir, node.cost_ + *cost + TurnCost(node, dir));
    }
    return true;
  }

  // Tracks are asked for under the cell that is left, so a vehicle can roll one cell off them.
  bool MayLeave(const ChipModel& model) const {
    if (IsWalker()) return !model.CheckType(ChipModel::TYPE_RAIL_ROAD);
    if (type_ == C3TYPE_RAIL) {
      return model.CheckType(ChipModel::TYPE_RAIL_ROAD) || model.CheckType(ChipModel::TYPE_STATION);
    }
    if (type_ == C3TYPE_ROAD) {
      return model.CheckType(ChipModel::TYPE_PAVED_ROAD) ||
             model.CheckType(ChipModel::TYPE_BUSSTOP);
    }
    return true;
  }

  /// Only walkers mind the ground.
  std::optional<int> StepCost(const MapChip& chip, int dir) const {
    const int walking = chip.neighborRouteCost_[MapChip::NROUTE_DIJKSTRA][dir];
    const bool intoWater = chip.angleSea_[dir];
    if (walking < 0 || (intoWater ? IsWalker() : type_ == C3TYPE_SEA)) return std::nullopt;
    return IsWalker() ? walking : 0;
  }

  int TurnCost(const RouteNode& node, int dir) const {
    // A start has no direction yet, so setting off in any other than priorityDir_ costs 1.
    if (node.HasParent()) return node.Turns(direction::kSteps[dir]);
    return priorityDir_ != direction::kNone && dir != priorityDir_;
  }

  void Reach(const RouteNode& from, int dir, int cost) {
    RouteNode& node = nodes_.Touch(from.cell_ + direction::kSteps[dir]);
    const int remaining = goal_ == kNoCell ? 0 : Distance(node.cell_, goal_) * kGuessPerCell;
    if (!node.Offer(from, cost, remaining)) return;
    if (InGoalRegion(node) && (!best_ || cost < best_->cost_)) best_ = &node;
    if (node.IsQueued()) return open_.MoveUp(node);
    open_.Insert(node);
    ++queued_;
  }

  const Grid<MapChip>& chips_;
  RouteMap& nodes_;
  OpenList& open_;
  const int type_;
  const Cell goal_;
  const int priorityDir_;
  RouteNode* best_ = nullptr;
  int queued_ = 0;
};

}  // namespace

void MapChip::UpdateNeighborRouteCost(const Map& map) {
  for (int dir = 0; dir < direction::kCount; ++dir) {
    const MapChip* next = map.mapchips_.Find(cell_ + direction::kSteps[dir]);
    angleSea_[dir] = next && next->IsWater();
    neighborRouteCost_[NROUTE_DFS][dir] = next ? ONE_STEP_COST : kNoNeighbour;
    neighborRouteCost_[NROUTE_DIJKSTRA][dir] =
        next ? static_cast<int16_t>(WalkingCost(*this, *next) * ONE_STEP_COST) : kNoNeighbour;
  }
}

const RouteMap& Map::GetRouteMap(int type, Cell start, Cell goal, int priorityDir, bool force) {
  IslandSearch(mapchips_, routeMap_, routeQueue_, type, goal, priorityDir).Run(start);
  if (force && goal != kNoCell && routeMap_.goal() == kNoCell) {
    IslandSearch(mapchips_, routeMap_, routeQueue_, C3TYPE_FORCE, goal, priorityDir).Run(start);
  }
  return routeMap_;
}

const RouteMap& Map::GetRouteMapDFS(Cell start, int max) {
  routeMap_.Begin(GetWidthNum(), GetHeightNum());
  RouteNode& first = routeMap_.Touch(start);
  first.cost_ = 0;
  routeQueue_.Clear();
  routeQueue_.Insert(first);
  while (!routeQueue_.empty()) {
    const RouteNode& node = routeQueue_.TakeFirst();
    const int ring = node.cost_ / ONE_STEP_COST + 1;
    // With a max of 3 the cells up to two steps away get a cost. The start is looked around
    // whatever max is, so 1 and 0 still give its neighbours.
    if (ring > 1 && ring >= max) continue;
    for (int dir = 0; dir < direction::kCount; ++dir) {
      if (mapchips_.At(node.cell_).neighborRouteCost_[MapChip::NROUTE_DFS][dir] < 0) continue;
      RouteNode& next = routeMap_.Touch(node.cell_ + direction::kSteps[dir]);
      if (!next.HasCost() && next.Offer(node, ring * ONE_STEP_COST, 0)) routeQueue_.Insert(next);
    }
  }
  return routeMap_;
}

}  // namespace game
