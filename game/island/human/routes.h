#pragma once

// Routes as people and vehicles follow them: the maps' searches, turned into points to head for.

#include <cstdint>
#include <vector>

#include "game/world/grid.h"

namespace game {

class Map;

namespace routes {

/// Without the point it starts from.
using Route = std::vector<Pixel>;

struct Request {
  int moveType = 0;  ///< A `RouteClass`.
  Pixel start{};
  Pixel goal{};
  /// Where the goal itself is barred, moves the last point along the last step, by 15 to the cell.
  int offset = 0;
};

/// Over an island, from cell centre to cell centre, for people a little below. It always ends at
/// the goal, across whatever bars the way. `dir` is the first step to prefer.
Route MoveStart(Map& map, bool isHuman, const Request& request, int dir);
/// The same over the world map.
Route MoveStartWorld(const Request& request);
/// Straightens a route into runs along the map's axes.
void Smooth(Route& route, Pixel start);
/// Whether a leg runs along the columns or the rows, give or take a few pixels.
bool IsAlongAxis(Pixel from, Pixel to);
int64_t SquaredLength(Pixel from, Pixel to);
/// In whole pixels.
int Length(Pixel from, Pixel to);
/// The `DIR_` of `Human` that looks from one point to the other.
int GetDirect(Pixel from, Pixel to);

}  // namespace routes
}  // namespace game
