/*
 * Keeps a coarse index of occupied places, so that a test for room looks at nearby regions instead
 * of the whole atlas. Regist files a region in the cells it reaches, and IsFree gathers the cells
 * around a candidate and measures the exact distance to what they hold. Both take their cells from
 * CellsAround, which is what makes them meet. A region's bounds must stay as they are between
 * Regist and Unregist.
 */
#include "framework/resources/atlas/atlas_grid.h"

#include <algorithm>

#include "framework/resources/atlas/image_atlas.h"

namespace velmo::loom {
namespace {

constexpr int kCellSide = 32;

bool IsTooNear(const AtlasRegion& region, int x, int y, int width, int height) {
  constexpr int kMargin = ImageAtlas::MARGIN;
  // With a margin of 1, a region at X 0 of width 10 blocks x = 10 (11 > 10) but not x = 11. Both
  // axes must be too close to count.
  return region.X + region.Width + kMargin > x && region.X < x + width + kMargin &&
         region.Y + region.Height + kMargin > y && region.Y < y + height + kMargin;
}

}  // namespace

AtlasGrid::AtlasGrid(int width, int height)
    : width_(width),
      height_(height),
      columns_((width + kCellSide - 1) / kCellSide),
      rows_((height + kCellSide - 1) / kCellSide),
      cells_(static_cast<size_t>(columns_ * rows_)) {}

AtlasGrid::CellRange AtlasGrid::CellsAround(int x, int y, int width, int height) const {
  // Reaches one pixel past every side, so regions that merely touch share a cell: x 32 with width
  // 32 gives columns 0 to 2.
  return {std::max((x - 1) / kCellSide, 0), std::max((y - 1) / kCellSide, 0),
          std::min((x + width) / kCellSide, columns_ - 1),
          std::min((y + height) / kCellSide, rows_ - 1)};
}

template <typename Visit>
void AtlasGrid::ForEachCell(const AtlasRegion& region, Visit visit) {
  const CellRange range = CellsAround(region.X, region.Y, region.Width, region.Height);
  for (int row = range.top; row <= range.bottom; ++row) {
    for (int column = range.left; column <= range.right; ++column) {
      visit(cells_[static_cast<size_t>(row * columns_ + column)]);
    }
  }
}

void AtlasGrid::Regist(const std::shared_ptr<AtlasRegion>& region) {
  ForEachCell(*region, [&](Cell& cell) { cell.push_back(region); });
}

void AtlasGrid::Unregist(const std::shared_ptr<AtlasRegion>& region) {
  // Finds the cells from the current bounds, so changed bounds would leave stale entries behind.
  ForEachCell(*region, [&](Cell& cell) { std::erase(cell, region); });
}

void AtlasGrid::Clear() {
  for (Cell& cell : cells_) cell.clear();
}

bool AtlasGrid::IsFree(int x, int y, int width, int height) const {
  // Subtracting from the atlas size avoids an overflow in x + width. No margin is needed at the
  // atlas border.
  if (x < 0 || y < 0 || width > width_ - x || height > height_ - y) return false;
  const CellRange range = CellsAround(x, y, width, height);
  for (int row = range.top; row <= range.bottom; ++row) {
    for (int column = range.left; column <= range.right; ++column) {
      const Cell& cell = cells_[static_cast<size_t>(row * columns_ + column)];
      const bool taken = std::any_of(cell.begin(), cell.end(), [&](const auto& region) {
        return IsTooNear(*region, x, y, width, height);
      });
      if (taken) return false;
    }
  }
  return true;
}

}  // namespace velmo::loom
