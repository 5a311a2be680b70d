/*
 * Searches a grid for a way in the A* manner. Search resets one PassNode per cell, marks the
 * goals, then keeps taking the node with the lowest estimate from routeQueue_ and expanding it to
 * its neighbours. Each node reached points back to its predecessor, and the way is read off these
 * links at the end. The queue holds pointers into route_, so route_ mustn't be resized while a
 * search runs.
 */
#include "framework/util/pass_finder.h"

#include <algorithm>
#include <cstdlib>

#include "framework/util/geometry/dir.h"
#include "javalib/exceptions.h"

namespace velmo::loom {
namespace {

int32_t DirectionOfStep(const PassNode& from, const PassNode& to) {
  return Dir::GetDirect(from.Xi, from.Yi, to.Xi, to.Yi, true);
}

/// What a step costs beyond the cell itself.
int32_t Penalty(const PassNode& node, int32_t direction, int32_t priorityDir) {
  // Only the start has no predecessor, so priorityDir matters for the first step alone. With
  // priorityDir 0, direction 2 costs 2 and direction 1 costs 1.
  if (node.From) return direction == DirectionOfStep(*node.From, node) ? 0 : 1;
  if (priorityDir == -1 || priorityDir == direction) return 0;
  return (priorityDir - direction) % 2 == 0 ? 2 : 1;
}

int64_t LeastDistance(int32_t x, int32_t y, std::span<const Location> goals) {
  // Without goals this stays the largest int32, and Expand then drops every neighbour, so no way
  // is found.
  int32_t least = std::numeric_limits<int32_t>::max();
  for (const Location& goal : goals) {
    least = std::min(least, std::abs(x - goal.Xi) + std::abs(y - goal.Yi));
  }
  return least;
}

std::vector<Location> WayTo(const PassNode& goal) {
  std::vector<Location> way;
  for (const PassNode* node = &goal; node; node = node->From)
    way.emplace_back(node->Xi, node->Yi, 0);
  std::reverse(way.begin(), way.end());
  return way;
}

}  // namespace

PassNode& PassFinder::NodeAt(int32_t x, int32_t y) {
  if (x < 0 || x >= Width() || y < 0 || y >= Height()) {
    throw OutOfRangeException(u"A start or goal lies outside the grid.");
  }
  return route_[static_cast<size_t>(y)][static_cast<size_t>(x)];
}

void PassFinder::Reset() {
  if (graph_->empty()) throw OutOfRangeException(u"The grid has no rows.");
  route_.resize(graph_->size());
  for (size_t y = 0; y < route_.size(); ++y) {
    // Bounds are checked against the first row's width alone, so a shorter row would be read past
    // its end. Longer ones are accepted and cut.
    if ((*graph_)[y].size() < graph_->front().size()) {
      throw OutOfRangeException(u"A row of the grid is shorter than the first.");
    }
    route_[y].assign(graph_->front().size(), PassNode());
    for (size_t x = 0; x < route_[y].size(); ++x) {
      route_[y][x].Xi = static_cast<int16_t>(x);
      route_[y][x].Yi = static_cast<int16_t>(y);
    }
  }
  routeQueue_.clear();
}

/// Among equals a newcomer goes last, and a node that has become cheaper goes first. Ties decide
/// which of several cheapest ways is found.
void PassFinder::Enqueue(PassNode& node) {
  const auto byCost = [](const PassNode* a, const PassNode* b) { return a->Hcost < b->Hcost; };
  if (node.IsQueue()) {
    // The node's Hcost has already been overwritten, so the search for its new place ends before
    // the old one, where the order still holds. rotate then moves it forward without disturbing
    // the others' order.
    const auto before = std::find(routeQueue_.begin(), routeQueue_.end(), &node);
    const auto place = std::lower_bound(routeQueue_.begin(), before, &node, byCost);
    std::rotate(place, before, before + 1);
    return;
  }
  routeQueue_.insert(std::upper_bound(routeQueue_.begin(), routeQueue_.end(), &node, byCost),
                     &node);
  node.Flag |= PassNode::FLAG_QUEUE;
}

void PassFinder::Expand(PassNode& node, std::span<const Location> goals, int32_t priorityDir) {
  for (int32_t direction = 0; direction < Dir::END; ++direction) {
    const auto [dx, dy] = Dir::CELL_OFFSET[static_cast<size_t>(direction)];
    const int32_t x = node.Xi + dx, y = node.Yi + dy;
    if (x < 0 || x >= Width() || y < 0 || y >= Height()) continue;
    const int64_t value = (*graph_)[static_cast<size_t>(y)][static_cast<size_t>(x)];
    if (value < 0) continue;
    PassNode& neighbour = NodeAt(x, y);
    // A straight step into a cell of 3 costs 10 * (10 * 3) = 300, one with a turn 310. 64 bits
    // keep large cells from overflowing.
    const int64_t cost =
        node.Cost + ONE_STEP_COST * (ONE_STEP_COST * value + Penalty(node, direction, priorityDir));
    // The estimate adds 10 per cell of distance, which stays below the real rest as long as cells
    // cost 1 or more.
    const int64_t estimate = cost + ONE_STEP_COST * LeastDistance(x, y, goals);
    // An equal estimate passes, so a predecessor found later replaces the earlier one.
    if (estimate > neighbour.Hcost) continue;  // also what costs more than a node can tell
    neighbour.Cost = static_cast<int32_t>(cost);
    neighbour.Hcost = static_cast<int32_t>(estimate);
    neighbour.From = &node;
    neighbour.Dist = static_cast<int16_t>(node.Dist + 1);
    Enqueue(neighbour);
  }
}

PassFinder::Route PassFinder::Search(const Location& start, std::span<const Location> goals,
                                     int32_t priorityDir) {
  if (!graph_) throw InvalidOperationException(u"グラフが設定されていません");
  // Has to come before NodeAt, which relies on route_ having the grid's size.
  Reset();
  for (const Location& goal : goals) NodeAt(goal.Xi, goal.Yi).Flag |= PassNode::FLAG_GOAL;
  PassNode& first = NodeAt(start.Xi, start.Yi);
  first.Cost = first.Hcost = 0;
  Enqueue(first);

  const PassNode* best = nullptr;
  while (!routeQueue_.empty()) {
    PassNode& node = *routeQueue_.front();
    routeQueue_.erase(routeQueue_.begin());
    node.Flag = static_cast<int8_t>((node.Flag & ~PassNode::FLAG_QUEUE) | PassNode::FLAG_FIX);
    if (node.IsGoal() && (!best || node.Cost < best->Cost)) best = &node;
    // The first goal found needn't be the cheapest, so nodes with a lower estimate are still
    // expanded; the others are only drained from the queue. A start that is itself a goal isn't
    // expanded and gives a way of one cell.
    if (!best || node.Hcost < best->Hcost) Expand(node, goals, priorityDir);
  }
  return best ? Route(WayTo(*best)) : std::nullopt;
}

PassFinder::Route PassFinder::Search(const Location& start, const Location& goal,
                                     int32_t priorityDir) {
  return Search(start, std::span(&goal, 1), priorityDir);
}

PassFinder::Route PassFinder::Search(const Location& start, const Rect& goal, int32_t priorityDir) {
  std::vector<Location> goals;
  // Right and Bottom are exclusive. An empty rect yields no goals and so no way, and one that
  // reaches outside the grid makes NodeAt throw.
  for (int32_t y = goal.Y; y < goal.Bottom(); ++y) {
    for (int32_t x = goal.X; x < goal.Right(); ++x) goals.emplace_back(x, y, 0);
  }
  return Search(start, goals, priorityDir);
}

PassFinder::Route PassFinder::Search(int32_t xi1, int32_t yi1, int32_t xi2, int32_t yi2,
                                     int32_t priorityDir) {
  return Search(Location(xi1, yi1, 0), Location(xi2, yi2, 0), priorityDir);
}

PassFinder::Route PassFinder::Search(int32_t xi, int32_t yi, const Rect& goal,
                                     int32_t priorityDir) {
  return Search(Location(xi, yi, 0), goal, priorityDir);
}

}  // namespace velmo::loom
