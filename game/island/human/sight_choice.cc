#include <algorithm>
#include <limits>
#include <optional>

#include "game/data/support/rolls.h"
#include "game/island/human/decisions.h"
#include "game/island/human/human.h"
#include "game/island/human/visiting.h"
#include "game/state/chance.h"
#include "game/state/routes.h"
#include "game/world/map/map.h"

namespace game::decisions {
namespace {

/// From this many cells on, a guest reckons whether its strength will last.
constexpr int kFarDistance = 7;
/// A step takes about so many ticks, each of which costs stamina.
constexpr int kTicksPerStep = 16;
constexpr int kLotteryRounds = 10;

/// The sights at one distance from the guest, in cells.
struct Ring {
  int distance = std::numeric_limits<int>::max();
  MapChips sights;
};

/// Without sights when there are none that far out.
Ring NearestRing(const MapChips& sights, Cell from, int leastDistance) {
  Ring ring;
  for (MapChip* sight : sights) {
    const int distance = Distance(from, sight->GetCell());
    if (distance < leastDistance || distance > ring.distance) continue;
    if (distance < ring.distance) ring.sights.clear();
    ring.distance = distance;
    ring.sights.push_back(sight);
  }
  return ring;
}

/// Walks the rings outwards until `choose` answers a sight.
MapChip* FirstChoice(const MapChips& sights, Cell from, int leastDistance, auto choose) {
  while (true) {
    const Ring ring = NearestRing(sights, from, leastDistance);
    if (ring.sights.empty()) return nullptr;
    if (MapChip* sight = choose(ring)) return sight;
    leastDistance = ring.distance + 1;
  }
}

/// 0 without a way. Each step counts what the cell two before it costs.
int RouteCost(Map& map, Cell from, Cell to) {
  const RouteMap& nodes = map.GetRouteMap(C3TYPE_GUEST, from, to, direction::kDown, false);
  const std::optional<RouteNode> end =
      nodes.At(to).IsFixed() ? nodes.At(to) : Routes::GetNearNeighborNode(map, nodes, to);
  int cost = 0;
  for (Cell cell = end ? end->from_ : kNoCell; cell != kNoCell; cell = nodes.At(cell).from_) {
    cost += visiting::WalkCost(map.GetAryMapChip(nodes.At(cell).from_, true));
  }
  return cost;
}

bool Lasts(const Human& guest, int cost) {
  return guest.moveHP_ > kTicksPerStep * cost;
}

MapChip* CheapestWithinStrength(const Human& guest, const Ring& ring) {
  // No route costs less than its steps, which spares the searches for what lies much too far.
  if (!Lasts(guest, ring.distance - 1)) return nullptr;
  MapChip* cheapest = nullptr;
  int lowestCost = std::numeric_limits<int>::max();
  for (MapChip* sight : ring.sights) {
    const int cost = RouteCost(*guest.map_, guest.GetCell(), sight->GetCell());
    if (cost < 1 || cost >= lowestCost || !Lasts(guest, cost)) continue;
    cheapest = sight;
    lowestCost = cost;
  }
  return cheapest;
}

/// The nearer, the likelier.
MapChip* RollSight(const Ring& ring) {
  const int percent = 95 - 5 * ring.distance - 20 * (ring.distance / 5);
  return Chance::GetRandInt(101) <= (percent > 0 ? percent : 5) ? AnyOf(ring.sights) : nullptr;
}

}  // namespace

MapChip* GetVisitChip(const Human& guest, const MapChips& sights, bool longCut) {
  if (sights.empty()) return nullptr;
  const Cell from = guest.GetCell();
  MapChip* sight = FirstChoice(sights, from, 1, [&](const Ring& ring) {
    return ring.distance < kFarDistance ? AnyOf(ring.sights) : CheapestWithinStrength(guest, ring);
  });
  if (sight || longCut) return sight;
  for (int round = 0; round < kLotteryRounds && !sight; ++round) {
    sight = FirstChoice(sights, from, 0, RollSight);
  }
  return sight ? sight : AnyOf(sights);
}

}  // namespace game::decisions
