#pragma once

#include <cstdint>
#include <limits>
#include <optional>
#include <span>
#include <vector>

#include "framework/util/geometry/location.h"
#include "framework/util/geometry/rect.h"

// This game doesn't search with it: `Map` finds the ways on its islands.
namespace velmo::loom {

/// What a search knows of one cell.
struct PassNode {
  static constexpr int8_t FLAG_FIX = 1;    // its neighbours were visited
  static constexpr int8_t FLAG_QUEUE = 2;  // it waits in the open list
  static constexpr int8_t FLAG_GOAL = 4;
  static constexpr int8_t FLAG_GOAL_GROUP = 8;  // never set

  bool IsFix() const { return (Flag & FLAG_FIX) != 0; }
  bool IsQueue() const { return (Flag & FLAG_QUEUE) != 0; }
  bool IsGoal() const { return (Flag & FLAG_GOAL) != 0; }
  bool IsGoalGroup() const { return (Flag & FLAG_GOAL_GROUP) != 0; }

  int32_t Cost = std::numeric_limits<int32_t>::max();   // of the best way here so far
  int32_t Hcost = std::numeric_limits<int32_t>::max();  // the same and the least that is to come
  int16_t Xi = 0, Yi = 0;
  int16_t Dist = 0;
  PassNode* From = nullptr;
  int8_t Flag = 0;
};

/// Finds the cheapest way over a grid of costs, in straight steps. Turns cost a little, and so does
/// a first step in another direction than the one preferred.
class PassFinder {
 public:
  using Map = std::vector<std::vector<int32_t>>;

  /// The grid, row by row. A cell below 0 is a wall. It must outlive the searches.
  void Init(const Map& map) { graph_ = &map; }

  /// From the start to the cheapest goal, both included; none when no way leads there.
  /// `priorityDir` is a direction of `Dir`, or -1.
  using Route = std::optional<std::vector<Location>>;
  Route Search(const Location& start, std::span<const Location> goals, int32_t priorityDir);
  Route Search(const Location& start, const Location& goal, int32_t priorityDir);
  Route Search(const Location& start, const Rect& goal, int32_t priorityDir);
  Route Search(int32_t xi1, int32_t yi1, int32_t xi2, int32_t yi2, int32_t priorityDir);
  Route Search(int32_t xi, int32_t yi, const Rect& goal, int32_t priorityDir);

 private:
  static constexpr int32_t ONE_STEP_COST = 10;

  int32_t Width() const { return static_cast<int32_t>(graph_->front().size()); }
  int32_t Height() const { return static_cast<int32_t>(graph_->size()); }
  PassNode& NodeAt(int32_t x, int32_t y);
  void Reset();
  void Expand(PassNode& node, std::span<const Location> goals, int32_t priorityDir);
  void Enqueue(PassNode& node);

  const Map* graph_ = nullptr;
  std::vector<std::vector<PassNode>> route_;
  std::vector<PassNode*> routeQueue_;  // by `Hcost`
};

}  // namespace velmo::loom
