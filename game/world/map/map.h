#pragma once

#include <array>
#include <memory>
#include <optional>
#include <string_view>
#include <vector>

#include "framework/util/geometry/rect.h"
#include "game/util/framework.h"
#include "game/util/isometric.h"
#include "game/world/grid.h"
#include "game/world/map/map_chip.h"
#include "game/world/map/map_places.h"
#include "game/world/route/open_list.h"
#include "game/world/route/route_map.h"

namespace game {

/// One island as the player sees and plays it. The ground comes from the packaged maps; saves hold
/// only the buildings. Whoever changes cells or buildings calls `UpdataMapInfo` afterwards: until
/// then the lists of places, the shapes of roads and the costs of routes are stale.
/// The player owns the home island and the one being explored; screens make others to look at.
class Map : public MapPlaces, public Isometric {
 public:
  static constexpr int CHIP_W = 60, CHIP_H = 29;
  static constexpr int STEP_X = CELL_STEP_X, STEP_Y = CELL_STEP_Y;
  static constexpr int SEA_WAT = 60;  // ticks of one wave

  /// By how much a building's parameters have changed.
  struct ParamChange {
    std::array<int, 4> change;
    MapChip* chip;
  };

  Map() = default;
  Map(const Map&) = delete;
  Map& operator=(const Map&) = delete;

  // Making and saving (map.cc).

  /// Without `createBuild` only the ground: enough to look at and to explore.
  static std::unique_ptr<Map> CreateMap(int index, bool createBuild);
  /// Its parameters and route costs are right only after the next `UpdataMapInfo`.
  static std::unique_ptr<Map> Load(InputStream& stream);
  void Save(OutputStream& os);
  void ListFields(Fields& fields);
  /// Rows and columns, then a line for each cell.
  void UnPack(std::u16string_view text, bool createBuild);
  /// Lets the cursor start at the wharf.
  void SetWharfCurPos();
  /// Without `sand` the beaches keep their shapes.
  void UpdataMapInfo(bool sand);
  /// Only the lists of places (map_places.cc).
  void UpdatMapChipAddress();
  /// Only the shapes of beaches, rivers and roads (map_tiling.cc).
  void AdjustChip(bool sand);
  void AdjustSand();
  void AdjustRiver();
  void AdjustRoad();
  /// Cells of this type join where their heights differ by `heightSub` at most.
  void AdjustRoadPattern(int type, int heightSub);

  // Pixels and cells (map_coordinates.cc).

  /// May lie outside the map. Up to half a cell beyond the upper edges still counts as inside.
  static Cell GetCellLocation(int x, int y);
  static Cell GetCellLocation(float x, float y);
  using Isometric::GetCellCenter;
  static Pixel GetCellCenter(Cell cell) { return GetCellCenter(cell.x, cell.y); }
  /// Where the point lies as seen from the middle of its cell; -1 on a diagonal.
  static int GetPreferenceDirection(int x, int y);

  // Finding cells (map_queries.cc). Of equally near ones the first is taken; none is null.

  int GetWidthNum() const { return mapchips_.columns(); }
  int GetHeightNum() const { return mapchips_.rows(); }
  bool CheckRange(int xi, int yi) const { return mapchips_.Contains({xi, yi}); }
  /// Cells of hidden areas only with `force`.
  MapChip* GetAryMapChip(Cell cell, bool force = false);
  const MapChip* GetAryMapChip(Cell cell, bool force = false) const;
  MapChip* GetAryMapChip(int ax, int ay, bool force = false) {
    return GetAryMapChip(Cell{ax, ay}, force);
  }
  /// The cells with a building in the square around `centre`, row by row.
  void ForEachBuildingAround(Cell centre, int reach, auto visit) {
    for (int y = -reach; y <= reach; ++y) {
      for (int x = -reach; x <= reach; ++x) {
        MapChip* chip = mapchips_.Find(centre + Cell{x, y});
        if (chip && chip->building_) visit(*chip);
      }
    }
  }
  /// Only houses in which nobody lives.
  static MapChip* GetNearHouse(const MapChips& houses, int x, int y);
  MapChip* GetNearHumanHouse(int x, int y) const { return GetNearHouse(housePos_, x, y); }
  MapChip* GetNearEnemyHouse(int x, int y) const { return GetNearHouse(enemyHousePos_, x, y); }
  MapChip* GetNearPort(int type, int x, int y) const;
  /// The water along the map's edges, or before a causeway there; a corner is listed twice.
  MapChips GetCircleSea();
  MapChip* GetNearCircleSea(int x, int y);
  /// The best cell by which to enter the area from (x, y).
  MapChip* GetNearAreaChip(const Area& area, int x, int y);
  /// Only for homes and monster houses; with building sites.
  MapChips GetHouseChip(int modelType);
  MapChips GetOpenChips();
  /// All cells of the chip's area; none when it has no area.
  MapChips GetAreChips(const MapChip* chip);
  MapChip* GetParentChip(const MapChip* chip) const;
  MapChip* GetAreaParent(const Area* area, bool noLimit) const;

  // Routes (map_routes.cc). The answer holds until the next search on this map.

  /// The route ends at the goal or next to it; `kNoCell` floods the map. `priorityDir` is the
  /// preferred first step. With `force`, a goal out of reach is approached across anything.
  const RouteMap& GetRouteMap(int type, Cell start, Cell goal = kNoCell,
                              int priorityDir = direction::kNone, bool force = false);
  /// Floods rings of cells whatever the ground, up to `max` of them with the start.
  const RouteMap& GetRouteMapDFS(Cell start, int max = RouteNode::kUnreached);

  // What buildings do to each other (map_neighbourhood.cc, map_rebuild.cc).

  /// Sums up what every building receives from those around it. With `effect`, answers one entry
  /// for each that receives. `withSites` counts what is under construction as finished.
  std::vector<ParamChange> ColParam(bool effect, bool withSites = false);
  /// With `circle` all buildings around the target, which may also be downgraded.
  void RebuildCheck(MapChip* target, bool circle = true);
  void RebuildCheckOne(MapChip& chip);
  bool CheckReBuild(MapChip& chip, int srcModelID, int dstModelID);
  /// Takes back the last rebuildings whose rules no longer hold.
  void DownGradeCheck(MapChip& chip);

  // Time and drawing (map_view.cc, map_draw.cc, map_lights.cc).

  /// One tick of the map that the player looks at.
  void Updata();
  void Setup() { UpdateMapChipView(); }
  void UpdateMapChipView();
  /// In `view`, the sea around what the map shows, as far as the horizon, and the fog in front.
  void DrawOpenSea(Graphics& g, int ofX, int ofY, const Rect& view) const;
  void DrawFogInFront(Graphics& g, int ofX, int ofY, const Rect& view) const;
  void InitDrawArea() { drawArea_.reset(); }
  /// The part of the map that the three calls below draw.
  void SetDrawArea(int x, int y, int w, int h);
  /// Flat water and beach, which only change when `seaDrawUpdata_` says so.
  void DrawOffScreen(Graphics& g, int ofX, int ofY);
  /// All that stands up. The area of the cursor's cell glows.
  void RegistZSort(int ofX, int ofY, const MapChip* cursor);
  void DrawLight(Graphics& g, int ofX, int ofY) const;
  /// The area of `par`, with that cell at (ofX, ofY).
  void DrawArea(Graphics& g, const MapChip& par, int ofX, int ofY) const;

  /// Unexplored land that a screen lets come. It lies over what its cell shows.
  struct Fog {
    const MapChip* chip = nullptr;
    int opacity = 255;
    int ground = 0;  // how much of what lies below is added, up to 255
    int drop = 0;    // from its place down
  };

  /// Whoever is found as the fog of an area lifts, and waits at its gate.
  struct Castaway {
    const MapChip* gate = nullptr;
    int who = 0;
  };

  int id_ = 0;  // the island
  Grid<MapChip> mapchips_;
  std::vector<Fog> fog_;
  std::optional<int> horizon_;  // while a screen lets land come; else the top of what is shown
  std::optional<Castaway> castaway_;
  int curX_ = 0, curY_ = 0;  // where the cursor starts

  Rect view_;      // what the camera may show
  Rect bbox_;      // where the cursor may go
  Rect viewArea_;  // in cells: what is drawn
  int seaAddFrame_ = 0;
  bool seaDrawUpdata_ = false;  // whoever keeps the picture of the ground clears it

 private:
  int GetHorizon() const { return horizon_.value_or(bbox_.Y); }
  void LoadMap(int index, bool createBuild);
  void UpdateLooksAndPlaces(bool sand);
  void SetCursorStart(Pixel place);
  void MoveWaves();
  int CountLoopFrames(int modelID);
  void AnnounceRebuild(MapChip& chip);

  int seaFrame_ = 0;
  std::vector<int> loopFrames_;  // by model; 0 until it is asked for
  std::optional<Rect> drawArea_;
  RouteMap routeMap_;
  OpenList routeQueue_;
};

}  // namespace game
