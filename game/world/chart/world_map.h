#pragma once

#include <array>
#include <optional>
#include <string_view>
#include <vector>

#include "framework/util/geometry/rect.h"
#include "game/util/framework.h"
#include "game/world/chart/world_chip.h"
#include "game/world/grid.h"
#include "game/world/route/open_list.h"
#include "game/world/route/route_map.h"

namespace game {

class Map;

using WorldChips = std::vector<WorldChip*>;

/// The sea chart between the islands, on which the party and the guests' vehicles travel.
/// `AppData` owns the one there is. It is read once and not saved: what shows of it follows from
/// the islands and the player's flags.
class WorldMap {
 public:
  static constexpr int CHIP_W = 20, CHIP_H = 9;
  static constexpr int STEP_X = 10, STEP_Y = 5;
  /// By how much each height lifts a cell.
  static constexpr std::array<int, 6> heightList{0, 2, 4, 6, 8, 9};

  WorldMap() = default;
  WorldMap(const WorldMap&) = delete;
  WorldMap& operator=(const WorldMap&) = delete;

  /// Needs the tables of world chips and islands.
  void UnPack(std::u16string_view text);
  /// After islands were revealed.
  void UpdataMapInfo();

  // Pixels and cells.

  static constexpr int GetIsometricX(int xi, int yi) { return (xi - yi) * STEP_X; }
  static constexpr int GetIsometricY(int xi, int yi) { return (xi + yi) * STEP_Y; }
  static constexpr Pixel GetIsometric(int xi, int yi) {
    return {GetIsometricX(xi, yi), GetIsometricY(xi, yi)};
  }
  static Pixel GetCellCenter(int xi, int yi, int ofsx = 0, int ofsy = 0);
  static Pixel GetCellCenter(Cell cell) { return GetCellCenter(cell.x, cell.y); }
  /// May lie outside the chart.
  static Cell GetCellLocation(int x, int y);
  static Cell GetCellLocation(float x, float y);

  // Finding cells, row by row; none is null.

  int GetWidthNum() const { return mapchips_.columns(); }
  int GetHeightNum() const { return mapchips_.rows(); }
  WorldChip* GetAryMapChip(Cell cell) { return mapchips_.Find(cell); }
  WorldChip* GetAryMapChip(int ax, int ay) { return mapchips_.Find({ax, ay}); }
  WorldChip* GetParentChip(const WorldChip* chip) const;
  WorldChip* GetParentChip(const Island& island) const;
  WorldChip* GetPortChip(int islandIndex) const;
  std::optional<Pixel> GetPortPoint(int islandIndex) const;
  std::optional<Pixel> GetPortPoint(const Island& island) const;
  std::optional<Pixel> GetPortPoint(const Map& map) const;
  /// The cells of the road, or else of the railway.
  WorldChips GetRoadChip(bool road);
  WorldChips GetIslandGroup(int island);

  // Routes (world_map_routes.cc). The answer holds until the next search.

  /// `kNoCell` floods the chart. With `force`, a goal that can't even be come next to is approached
  /// across anything.
  const RouteMap& GetRouteMap(int type, Cell start, Cell goal = kNoCell, bool force = false);
  /// The neighbour of `cell` that is cheapest to reach, unless `priority` is one of them.
  static std::optional<RouteNode> GetNearNeighborNode(const RouteMap& nodes, Cell cell,
                                                      Cell priority = kNoCell);

  // Drawing (world_map_draw.cc).

  /// In `view`, the waters that are on no chart yet.
  void DrawOpenSea(Graphics& g, int ofX, int ofY, const Rect& view) const;
  /// With `offscreen` the flat cells, at once. Without, all others into the depth list, and with
  /// `parentArea` the glow of the cursor's island.
  void Draw(Graphics& g, int ofX, int ofY, const WorldChip* cursor, bool offscreen,
            bool parentArea) const;
  /// Everything at once, unsorted.
  void DrawAll(Graphics& g, int ofX, int ofY) const;
  /// The island of `par`, with that cell at (ofX, ofY), and sea wherever else `view` reaches.
  void DrawIslandGroup(Graphics& g, const WorldChip& par, int ofX, int ofY, const Rect& view) const;

  Grid<WorldChip> mapchips_;
  Rect view_;  // what the camera may show
  WorldChips parentChips_;
  WorldChips portChips_;
  WorldChip* homeIslandChip_ = nullptr;

 private:
  void UpdateMapChipView();

  RouteMap routeMap_;
  OpenList routeQueue_;
};

}  // namespace game
