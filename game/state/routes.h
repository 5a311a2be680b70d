#pragma once

#include <array>
#include <optional>

#include "game/util/places.h"

namespace game {

class Map;
class MapChip;
class RouteMap;
struct RouteNode;

/// The part of `AppData` that people ask while they plan a walk or queue at a door.
class Routes {
 public:
  static constexpr int ANY_ROUTE = -1;
  /// The places of a queue in front of a door that faces up.
  static constexpr std::array<Cell, 5> VISIT_QUEUE_OFFSET{
      {{0, 0}, {0, -1}, {0, -2}, {0, -3}, {0, -4}}};

  /// The settled neighbour through which the cell is reached most cheaply.
  static std::optional<RouteNode> GetNearNeighborNode(Map& map, const RouteMap& nodes, Cell cell,
                                                      int routeType = ANY_ROUTE);
  /// The cell's chip, when a settled node can be reached from it.
  static MapChip* GetLowestMapChip(Map& map, const RouteMap& nodes, Cell cell);

  /// Where place `index` of the queue at a cell lies; the last place holds all who come after.
  static Pixel GetVisitOrderPosition(Cell cell, int index, int dir);
  /// The last place that people of this list hold in the cell's queue, or -1.
  static int GetVisitLastLineQueueIndex(int humanType, Cell cell);
  /// How many of them are heading for the cell.
  static int GetGoVisitNum(int humanType, Cell cell);
};

}  // namespace game
