/*
 * Holds the integer side of the class: powers, roots, sorting and lines of cells. `QSort` hands
 * its rows to `RowSorter`, which rearranges them in place by repeatedly choosing a pivot key and
 * splitting the range around it. The other methods stand alone and work only on their arguments.
 */
#include <algorithm>
#include <cmath>
#include <cstdlib>

#include "framework/util/math/velmo_math.h"
#include "javalib/exceptions.h"

namespace velmo::loom {
namespace {

using Rows = std::vector<std::vector<int>>;

/// A quicksort whose order of equal rows others rely on, so no library sort can take its place.
class RowSorter {
 public:
  // Keeps a reference, so the caller's rows are the ones sorted. A negative column turns into a
  // huge size_t and fails the bounds check in `Key`.
  RowSorter(Rows& rows, int column) : rows_(rows), column_(static_cast<size_t>(column)) {}

  // Recurses into the left part and loops on the right. The pivot is the larger of two different
  // keys, so neither part is empty and the range always shrinks. Fewer than two rows end at once,
  // without the column being checked.
  void Sort(int i, int j) {
    while (i < j) {
      const int pivot = FindPivot(i, j);
      if (pivot < 0) return;
      const int split = Partition(i, j, Key(pivot));
      Sort(i, split - 1);
      i = split;
    }
  }

 private:
  int Key(int index) const {
    const std::vector<int>& row = rows_[static_cast<size_t>(index)];
    if (column_ >= row.size()) throw OutOfRangeException();
    return row[column_];
  }

  /// The larger of the first two different keys; -1 when all are equal.
  int FindPivot(int i, int j) const {
    int k = i + 1;
    while (k <= j && Key(k) == Key(i)) ++k;
    if (k > j) return -1;
    return Key(i) >= Key(k) ? i : k;
  }

  // Moves keys below `key` to the front and returns where the rest begin. Keys 3, 1, 2 with pivot
  // 3 become 2, 1, 3 and give 2.
  int Partition(int i, int j, int key) {
    int l = i, r = j;
    while (l <= r) {
      while (l <= j && Key(l) < key) ++l;
      while (r >= i && Key(r) >= key) --r;
      if (l > r) break;
      std::swap(rows_[static_cast<size_t>(l)], rows_[static_cast<size_t>(r)]);
      ++l;
      --r;
    }
    return l;
  }

  Rows& rows_;
  size_t column_;
};

}  // namespace

// A y of 0 or below gives 1.
int VelmoMath::Pow(int x, int y) {
  int result = 1;
  for (; y > 0; --y) result *= x;
  return result;
}

int64_t VelmoMath::Sqrt(int64_t c) {
  if (c < 1) return 0;
  // The added 1 lets 8 give 3, while 7 gives 2. Unsigned arithmetic leaves room for it at the
  // largest int64_t.
  const uint64_t limit = static_cast<uint64_t>(c) + 1;
  auto root = static_cast<uint64_t>(std::sqrt(static_cast<double>(c)));
  while (root * root > limit) --root;  // large numbers don't fit a double exactly
  while ((root + 1) * (root + 1) <= limit) ++root;
  return static_cast<int64_t>(root);
}

float VelmoMath::Cbrt(float c) {
  return static_cast<float>(std::cbrt(static_cast<double>(c)));
}

void VelmoMath::Sort(std::span<int> list) {
  std::sort(list.begin(), list.end());
}

Rows VelmoMath::QSort(Rows& data, int target, bool upOrDown) {
  RowSorter(data, target).Sort(0, static_cast<int>(data.size()) - 1);
  // `data` stays in ascending order either way; only the returned copy is reversed.
  return upOrDown ? data : Rows(data.rbegin(), data.rend());
}

std::vector<Point> VelmoMath::GetLine(int x1, int y1, int x2, int y2, bool* isXInc) {
  const int dx = std::abs(x2 - x1), dy = std::abs(y2 - y1);
  const bool flat = dx >= dy;
  if (isXInc) *isXInc = flat;
  const int stepX = x2 < x1 ? -1 : 1, stepY = y2 < y1 ? -1 : 1;
  const int longer = std::max(dx, dy), shorter = std::min(dx, dy);
  std::vector<Point> cells;
  cells.reserve(static_cast<size_t>(longer) + 1);
  // Tracks the drift from the true line, doubled to stay in integers; at 0 or above the shorter
  // axis steps too. From (0, 0) to (4, 2) the cells are (0, 0), (1, 1), (2, 1), (3, 2) and (4, 2).
  int error = 2 * shorter - longer;
  for (int x = x1, y = y1, i = 0; i <= longer; ++i) {
    cells.emplace_back(x, y, 0);
    if (error >= 0) {
      (flat ? y : x) += flat ? stepY : stepX;
      error -= 2 * longer;
    }
    error += 2 * shorter;
    (flat ? x : y) += flat ? stepX : stepY;
  }
  return cells;
}

}  // namespace velmo::loom
