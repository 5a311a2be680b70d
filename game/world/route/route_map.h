#pragma once

#include <cstdint>
#include <limits>

#include "game/world/grid.h"

namespace game {

/// Who is looking for a way.
enum RouteClass : int {
  C3TYPE_DEFAULT = 1,  // walkers
  C3TYPE_FORCE = 2,    // across anything
  C3TYPE_SEA = 4,
  C3TYPE_SKY = 8,
  C3TYPE_ROAD = 16,
  C3TYPE_RAIL = 32,
  C3TYPE_GUEST = 64,  // walkers who soon give up; only on an island
};

inline constexpr int ONE_STEP_COST = 10;
/// The order in which a search looks around, which decides between routes of the same cost.
inline constexpr int kSearchOrder[] = {direction::kDown, direction::kUp, direction::kRight,
                                       direction::kLeft};

/// What a search knows of one cell.
struct RouteNode {
  enum Flag : uint8_t { FLAG_FIX = 1, FLAG_QUEUE = 2, FLAG_GOAL = 4, FLAG_LAST_GOAL = 8 };
  static constexpr int kUnreached = std::numeric_limits<int>::max();

  /// Whether the search has gone on from here. On an island, only such cells count as reached.
  bool IsFixed() const { return (flag_ & FLAG_FIX) != 0; }
  /// Whether any way here is known. On the sea chart, such cells count as reached.
  bool HasCost() const { return cost_ != kUnreached; }
  bool HasParent() const { return from_ != kNoCell; }
  bool IsQueued() const { return (flag_ & FLAG_QUEUE) != 0; }
  /// Whether going on by this step changes the direction.
  bool Turns(Cell step) const { return HasParent() && cell_ - from_ != step; }
  /// Takes the way from `parent` unless a better one is known. Of equal ones the later wins.
  bool Offer(const RouteNode& parent, int cost, int remaining) {
    if (cost + remaining > hcost_) return false;
    from_ = parent.cell_;
    cost_ = cost;
    hcost_ = cost + remaining;
    return true;
  }

  Cell cell_;
  Cell from_ = kNoCell;
  int cost_ = kUnreached;
  int hcost_ = kUnreached;  // the cost with the guess of what remains
  uint8_t flag_ = 0;
};

/// The result of a route search: a route is the chain of parents from its end back to the start.
/// A map owns one and answers every search with it, so it holds until the next search there.
/// Searches are numbered, which spares them clearing the cells they never come to.
class RouteMap {
 public:
  int columns() const { return slots_.columns(); }
  int rows() const { return slots_.rows(); }
  bool Contains(Cell cell) const { return slots_.Contains(cell); }

  /// Cells outside the map are unreached.
  RouteNode At(Cell cell) const {
    const Slot* slot = slots_.Find(cell);
    return slot && slot->search == search_ ? slot->node : RouteNode{.cell_ = cell};
  }
  /// Where an island's search ended, at its goal or next to it; `kNoCell` when it found no way.
  Cell goal() const { return goal_; }

  // For the searches.

  /// Forgets the last search.
  void Begin(int columns, int rows);
  /// Raises outside the map.
  RouteNode& Touch(Cell cell) {
    Slot& slot = slots_.At(cell);
    if (slot.search != search_) slot = {search_, {.cell_ = cell}};
    return slot.node;
  }
  void SetGoal(RouteNode& node);

 private:
  struct Slot {
    uint64_t search = 0;
    RouteNode node;
  };

  Grid<Slot> slots_;
  uint64_t search_ = 0;
  Cell goal_ = kNoCell;
};

}  // namespace game
