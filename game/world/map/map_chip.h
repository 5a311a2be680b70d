#pragma once

#include <array>
#include <cstdint>
#include <memory>
#include <string>
#include <string_view>

#include "game/util/framework.h"
#include "game/world/grid.h"

namespace game {

class Area;
class Building;
class ChipModel;
class Fields;
class Map;

/// One cell of an island: ground of some model and height, perhaps part of an area to explore, and
/// what stands on it. Nearly all land carries a building, if only its grass; while one stands
/// there, it decides the cell's model, height and frame. The map owns its cells and never moves
/// them.
class MapChip {
 public:
  /// The rows of `neighborRouteCost_`: whether there is a neighbour, and what walking there costs.
  enum { NROUTE_DFS, NROUTE_DIJKSTRA, NROUTE_END };

  explicit MapChip(Cell cell = {});
  MapChip(MapChip&& other) noexcept;
  ~MapChip();

  // Where it lies.

  Cell GetCell() const { return cell_; }
  int GetAX() const { return cell_.x; }
  int GetAY() const { return cell_.y; }
  /// The top left of its box, at height 0.
  int GetDrawX() const;
  int GetDrawY() const;
  /// Its height in pixels.
  int GetLift() const;
  /// Lifted by its height; water is never lifted.
  int GetDrawHeightY() const;
  /// The middle of its diamond, at height 0.
  Pixel GetCenter() const;

  // What it is.

  ChipModel& GetModel() const;
  int GetModelID() const;
  int GetHeight() const;
  int GetFrame() const;
  void SetFrame(int frame);
  /// Also that of the ground under a building.
  void InitSetFrame(int frame);
  /// Sea or offshore.
  bool IsWater() const;
  /// A beach that touches the water.
  bool IsBeach() const;
  /// Whether something stands here on a beach, if only its sand.
  bool IsOnBeach() const;
  /// Whether a building is going up here.
  bool IsBuildingSite() const;
  /// Whether the player can open its information.
  bool IsSelectChip() const;
  /// Not yet translated.
  std::u16string_view GetName() const;

  // Its area. One that has been opened counts as none.

  Area* GetArea() const;
  bool IsInHiddenArea() const;
  bool IsInUnexploredArea() const;
  /// Neither hidden nor unexplored.
  bool IsInPlainSight() const { return !IsInHiddenArea() && !IsInUnexploredArea(); }
  /// Both hidden and unexplored.
  bool IsUnknown() const { return IsInHiddenArea() && IsInUnexploredArea(); }
  bool CheckSearchEnd() const { return !IsInUnexploredArea(); }

  // Building. Afterwards the map needs `Map::UpdataMapInfo`.

  bool CheckBuild(const ChipModel* model) const;
  bool CheckReplace(const ChipModel* model) const;
  /// Begins a building site.
  void Build(int modelID);
  /// Leaves a finished `modelID` behind; on a beach, unless a road is to follow, the beach.
  void Destruct(Map& map, int modelID, bool buildRoad);
  /// Replaces the building. Water carries none.
  void PutBuilding(int modelID, bool finished);

  /// One line of a map's text: model, height, area, and 0 for the cell that labels the area.
  void UnPack(std::u16string_view text, bool createBuild);
  void ListFields(Fields& fields);
  /// Whether a save has something here that the map has no land for any more.
  bool StandsOnLostLand() const;
  /// Makes what stands here the ground as well.
  void KeepGround();
  void UpdateNeighborRouteCost(const Map& map);
  /// For menus; a locked cell shows as unexplored land.
  void Draw(Graphics& g, int ofX, int ofY, bool locked) const;

  // The ground.
  int modelId_ = 0;
  int frame_ = 0;
  int height_ = 0;
  int areaID_ = -1;
  bool areaParent_ = false;  // the cell that labels its area
  int lifted_ = 0;           // how far a screen has lifted its fog by now, up to 255

  std::unique_ptr<Building> building_;

  // By direction. A negative cost forbids the step.
  std::array<std::array<int16_t, direction::kCount>, NROUTE_END> neighborRouteCost_{
      {{-1, -1, -1, -1}, {-1, -1, -1, -1}}};
  std::array<bool, direction::kCount> angleSea_{};

 private:
  Cell cell_;
};

}  // namespace game
