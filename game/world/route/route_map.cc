/*
 * Begins searches on a route map and marks where one ended.
 */
#include "game/world/route/route_map.h"

namespace game {

void RouteMap::Begin(int columns, int rows) {
  if (columns != slots_.columns() || rows != slots_.rows()) {
    slots_ = Grid<Slot>(columns, rows, [](Cell) { return Slot(); });
  }
  // New slots carry 0, so the number has to be at least 1 before any `Touch`.
  ++search_;
  goal_ = kNoCell;
}

void RouteMap::SetGoal(RouteNode& node) {
  node.flag_ |= RouteNode::FLAG_LAST_GOAL;
  goal_ = node.cell_;
}

}  // namespace game
