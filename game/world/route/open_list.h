#pragma once

#include <cstddef>
#include <vector>

#include "game/world/route/route_map.h"

namespace game {

/// The nodes from which a search still has to go on, the most promising first. Which of two equal
/// routes is found depends on the order kept here. It sets and clears the nodes' flags.
class OpenList {
 public:
  bool empty() const { return head_ == nodes_.size(); }
  void Clear();
  RouteNode& TakeFirst();
  /// Behind those of the same estimate.
  void Insert(RouteNode& node);
  /// For a listed node whose estimate has not risen: in front of those of the same estimate.
  void MoveUp(RouteNode& node);

 private:
  std::vector<RouteNode*> nodes_;
  size_t head_ = 0;
};

}  // namespace game
