#pragma once

#include <memory>
#include <vector>

namespace velmo::loom {

class AtlasRegion;

/// Finds the regions near a place in an atlas: a grid of cells, each of which lists the regions
/// that reach it.
class AtlasGrid {
 public:
  AtlasGrid(int width, int height);

  void Regist(const std::shared_ptr<AtlasRegion>& region);
  void Unregist(const std::shared_ptr<AtlasRegion>& region);
  void Clear();

  /// Whether the place lies inside the atlas and keeps its distance from all regions.
  bool IsFree(int x, int y, int width, int height) const;

 private:
  using Cell = std::vector<std::shared_ptr<AtlasRegion>>;
  struct CellRange {
    int left, top, right, bottom;  // inclusive
  };
  CellRange CellsAround(int x, int y, int width, int height) const;
  template <typename Visit>
  void ForEachCell(const AtlasRegion& region, Visit visit);

  int width_, height_;
  int columns_, rows_;
  std::vector<Cell> cells_;
};

}  // namespace velmo::loom
