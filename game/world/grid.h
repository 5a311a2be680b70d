#pragma once

#include <array>
#include <cstddef>
#include <cstdlib>
#include <stdexcept>
#include <string>
#include <vector>

#include "framework/util/geometry/rect.h"
#include "game/util/framework.h"
#include "game/util/places.h"

// What the island's map and the sea chart share: both are grids of diamonds, on which a column
// leads to the lower right and a row to the lower left.

namespace game {

/// Up is towards the top right of the screen.
namespace direction {
enum : int { kNone = -1, kUp, kRight, kDown, kLeft, kCount };

inline constexpr std::array<Cell, kCount> kSteps{{{0, -1}, {1, 0}, {0, 1}, {-1, 0}}};

constexpr int Opposite(int direction) {
  return (direction + 2) % kCount;
}
}  // namespace direction

/// In steps along columns and rows.
inline int Distance(Cell a, Cell b) {
  return std::abs(a.x - b.x) + std::abs(a.y - b.y);
}

/// The cells whose diamonds touch `area`, from its top to its bottom; a grid may be smaller. A
/// column leads `step` to the right and down, a row as far to the left and down.
void ForEachCellIn(const Rect& area, Pixel step, auto visit) {
  for (int down = area.Y / step.y - 3; down * step.y < area.Bottom(); ++down) {
    const int left = area.X / step.x - 3;
    for (int across = left + ((left + down) & 1); across * step.x < area.Right(); across += 2) {
      visit(Cell{(down + across) / 2, (down - across) / 2});
    }
  }
}

/// One value a cell. A loop over it goes row by row.
template <class T>
class Grid {
 public:
  Grid() = default;
  /// `make(Cell)` gives each value.
  Grid(int columns, int rows, auto make) : columns_(columns), rows_(rows) {
    values_.reserve(static_cast<size_t>(columns) * rows);
    for (int y = 0; y < rows; ++y) {
      for (int x = 0; x < columns; ++x) values_.push_back(make(Cell{x, y}));
    }
  }

  int columns() const { return columns_; }
  int rows() const { return rows_; }
  bool Contains(Cell cell) const {
    return cell.x >= 0 && cell.x < columns_ && cell.y >= 0 && cell.y < rows_;
  }

  /// None outside the grid.
  T* Find(Cell cell) { return Contains(cell) ? &values_[IndexOf(cell)] : nullptr; }
  const T* Find(Cell cell) const { return Contains(cell) ? &values_[IndexOf(cell)] : nullptr; }
  /// Raises outside the grid.
  T& At(Cell cell) { return values_[IndexOf(Checked(cell))]; }
  const T& At(Cell cell) const { return values_[IndexOf(Checked(cell))]; }

  auto begin() { return values_.begin(); }
  auto end() { return values_.end(); }
  auto begin() const { return values_.begin(); }
  auto end() const { return values_.end(); }

 private:
  size_t IndexOf(Cell cell) const { return static_cast<size_t>(cell.y * columns_ + cell.x); }
  Cell Checked(Cell cell) const {
    if (!Contains(cell)) RaiseOutside(cell);
    return cell;
  }
  [[noreturn]] static void RaiseOutside(Cell cell) {
    throw std::out_of_range("the cell " + std::to_string(cell.x) + ", " + std::to_string(cell.y) +
                            " lies outside the map");
  }

  int columns_ = 0, rows_ = 0;
  std::vector<T> values_;
};

}  // namespace game
