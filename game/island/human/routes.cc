/*
 * Turns the node maps of the path searches into lists of points, and measures the legs between
 * points. MoveStart and MoveStartWorld clamp both ends to the map, search, trace the links back
 * from the goal and reverse them. Smooth then works on such a route in place and needs the start
 * passed in, as the route no longer holds it. The remaining functions are plain geometry on
 * pixels.
 */
#include "game/island/human/routes.h"

#include <algorithm>
#include <cstdlib>
#include <optional>

#include "framework/util/math/velmo_math.h"
#include "game/island/human/human.h"
#include "game/state/app_data.h"
#include "game/world/chart/world_map.h"
#include "game/world/map/map.h"

namespace game::routes {
namespace {

constexpr int kAxisTolerance = 5;

template <typename AnyMap>
Cell CellInside(const AnyMap& map, Pixel point) {
  const Cell cell = AnyMap::GetCellLocation(point.x, point.y);
  // A point off the map goes to the nearest edge cell: with 20 columns, 23 becomes 19. The map
  // needs at least one cell each way, or the bounds would cross.
  return {std::clamp(cell.x, 0, map.GetWidthNum() - 1),
          std::clamp(cell.y, 0, map.GetHeightNum() - 1)};
}

Pixel MovedGoal(const Request& request, Cell lastStep) {
  // With an offset of 15, a last step of (1, 0) shifts the goal by (30, 15) and one of (0, 1) by
  // (-30, 15). If the goal itself was reached the step is (0, 0) and nothing shifts.
  return request.goal + Pixel{request.offset * (lastStep.x - lastStep.y) * 2,
                              request.offset * (lastStep.x + lastStep.y)};
}

/// The centres of the cells that lead to `end`, the last one reached, and then to the goal.
template <typename AnyMap>
Route Trace(const RouteMap& nodes, const std::optional<RouteNode>& end, Cell goal,
            const Request& request) {
  if (!end) return {request.goal};
  Route route;
  // The trace does not hold a goal that was not reached, so its centre goes in first and comes
  // last after the reversal.
  if (end->cell_ != goal) route.push_back(AnyMap::GetCellCenter(goal));
  for (Cell cell = end->cell_; cell != kNoCell; cell = nodes.At(cell).from_) {
    route.push_back(AnyMap::GetCellCenter(cell));
  }
  std::ranges::reverse(route);
  // The exact points replace the cell centres at both ends. If start and goal share a cell there
  // is one entry, and this order leaves the goal in it.
  route.front() = request.start;
  route.back() = MovedGoal(request, goal - end->cell_);
  return route;
}

void DropStart(Route& route, Pixel start) {
  if (!route.empty() && route.front() == start) route.erase(route.begin());
}

Cell CellOf(Pixel point) {
  return Map::GetCellLocation(point.x, point.y);
}

int SideOf(Pixel point, Pixel from, Pixel to) {
  return VelmoMath::GetLineSide(point.x, point.y, from.x, from.y, to.x, to.y);
}

/// Of the two corners between `from` and `to`, the one on the side of `middle`.
Pixel CornerFor(Pixel from, Pixel middle, Pixel to) {
  const auto [first, second] = AppData::GetCrossPoint(from.x, from.y, to.x, to.y);
  const int side = SideOf(middle, from, to);
  if (side == SideOf(first, from, to)) return first;
  if (side == SideOf(second, from, to)) return second;
  // Reached when neither corner shares the side of `middle`, as with a point on the line itself.
  return CellOf(middle) == CellOf(first) ? first : second;
}

void SquareCorners(Route& route) {
  // Every second point changes, between neighbours that stay: of 5 points, those at 1 and 3. The
  // last one never moves.
  for (size_t index = 1; index + 1 < route.size(); index += 2) {
    route[index] = CornerFor(route[index - 1], route[index], route[index + 1]);
  }
}

void DropMidpoints(Route& route) {
  size_t index = 1;
  while (index + 1 < route.size()) {
    // Doubling avoids halving odd sums: (10, 5) lies midway between (0, 0) and (20, 10). A point
    // elsewhere on the line stays.
    if (route[index] + route[index] == route[index - 1] + route[index + 1]) {
      route.erase(route.begin() + index);
      // The point before has a new neighbour now, so it is tested again, except the first, which
      // has none before it.
      index = std::max<size_t>(index - 1, 1);
    } else {
      ++index;
    }
  }
}

void DropWithin(Route& route, int squaredLength) {
  const auto isNear = [&](Pixel a, Pixel b) { return SquaredLength(a, b) <= squaredLength; };
  // Of two near points the earlier stays, even if the later one ends the route.
  route.erase(std::unique(route.begin(), route.end(), isNear), route.end());
}

bool DoublesBack(Pixel before, Pixel point, Pixel next) {
  return VelmoMath::DotProduct(before.x, before.y, point.x, point.y, next.x, next.y) < 0 &&
         CellOf(point) == CellOf(before);
}

void DropDoublingBack(Route& route, Pixel before) {
  for (auto point = route.begin(); point != route.end(); before = *point++) {
    while (point + 1 != route.end() && DoublesBack(before, point[0], point[1])) {
      // `before` stays put while points are erased, and moves on only to a point that is kept.
      point = route.erase(point);
    }
  }
}

void SmoothOnce(Route& route, Pixel start) {
  SquareCorners(route);
  // Squaring can produce equal neighbours, and a doubled point would hide a midpoint from the next
  // step.
  DropWithin(route, 0);
  DropMidpoints(route);
  DropWithin(route, 2);
  DropDoublingBack(route, start);
}

}  // namespace

Route MoveStart(Map& map, bool isHuman, const Request& request, int dir) {
  const Cell goal = CellInside(map, request.goal);
  const RouteMap& nodes =
      map.GetRouteMap(request.moveType, CellInside(map, request.start), goal, dir, true);
  const std::optional<RouteNode> end =
      nodes.At(goal).IsFixed() ? nodes.At(goal) : AppData::GetNearNeighborNode(map, nodes, goal);
  Route route = Trace<Map>(nodes, end, goal, request);
  // Begins at 1 because the first point must still equal the start for DropStart to find it. A
  // route of one point is not shifted.
  for (size_t index = 1; isHuman && index < route.size(); ++index) {
    route[index].y += Human::humanMoveOffset_;
  }
  DropStart(route, request.start);
  return route;
}

Route MoveStartWorld(const Request& request) {
  WorldMap& world = *AppData::GetInstance().worldMap_;
  const Cell goal = CellInside(world, request.goal);
  const RouteMap& nodes =
      world.GetRouteMap(request.moveType, CellInside(world, request.start), goal, true);
  const std::optional<RouteNode> end =
      nodes.At(goal).HasCost() ? nodes.At(goal) : WorldMap::GetNearNeighborNode(nodes, goal);
  Route route = Trace<WorldMap>(nodes, end, goal, request);
  DropStart(route, request.start);
  return route;
}

void Smooth(Route& route, Pixel start) {
  // A pass can shorten the route, so other points fall on the odd places that SquareCorners
  // changes in the next.
  constexpr int kPasses = 3;
  for (int pass = 0; pass < kPasses; ++pass) SmoothOnce(route, start);
  DropStart(route, start);
}

bool IsAlongAxis(Pixel from, Pixel to) {
  const Pixel leg = to - from;
  // An axis runs 2 across for 1 down: (40, 18) differs by 2 and passes, (40, 10) differs by 10 and
  // does not.
  return std::abs(std::abs(leg.x / 2) - std::abs(leg.y)) < kAxisTolerance;
}

int64_t SquaredLength(Pixel from, Pixel to) {
  const Pixel leg = to - from;
  // Widened before multiplying, as a leg of 50000 squares to more than 32 bits hold.
  return int64_t{leg.x} * leg.x + int64_t{leg.y} * leg.y;
}

int Length(Pixel from, Pixel to) {
  return static_cast<int>(VelmoMath::Sqrt(SquaredLength(from, to)));
}

int GetDirect(Pixel from, Pixel to) {
  const Pixel leg = to - from;
  // If STEP_X is twice STEP_Y, a leg of (20, 10) gives 40 and 0, so right, and (-20, 10) gives 0
  // and 20, so down.
  const int alongColumns = leg.x + leg.y * Map::STEP_X / Map::STEP_Y;
  const int alongRows = leg.y - leg.x * Map::STEP_Y / Map::STEP_X;
  if (std::abs(alongColumns) > std::abs(alongRows)) {
    return alongColumns >= 0 ? Human::DIR_RIGHT : Human::DIR_LEFT;
  }
  // A leg of zero length ends up here as DIR_UP.
  return std::abs(alongColumns) < alongRows ? Human::DIR_DOWN : Human::DIR_UP;
}

}  // namespace game::routes
