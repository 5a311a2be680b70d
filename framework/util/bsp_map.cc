/*
 * Lists objects in the cells of a growing grid and collects those near an area. RangeOf turns
 * areas into cell ranges, Grow makes room for them, and the offsets map cell numbers to indexes.
 * An object's shared key remembers its range, so Update and Remove find the old cells without
 * asking for the old position.
 */
#include "framework/util/bsp_map.h"

#include "javalib/exceptions.h"

namespace velmo::loom {
namespace {

// Negative coordinates count from cell -1 down instead of sharing cell 0: with size 10, 25 gives 2
// and -5 gives -1.
int32_t CellOf(float coordinate, int32_t size) {
  const auto c = static_cast<int32_t>(coordinate);
  return c >= 0 ? c / size : -(-c / size) - 1;
}

}  // namespace

BspRange BspGrid::RangeOf(const host::Area& area) const {
  // The last covered unit counts, not the edge behind it: x = 0 and width = 10 with cells of 10
  // end in cell 0.
  return {CellOf(area.x, bspWidth_), CellOf(area.y, bspHeight_),
          CellOf(area.x + area.width - 1, bspWidth_), CellOf(area.y + area.height - 1, bspHeight_)};
}

template <typename Visit>
void BspGrid::ForEachCell(const BspRange& range, Visit visit) {
  for (int32_t y = range.Y1; y <= range.Y2; ++y) {
    for (int32_t x = range.X1; x <= range.X2; ++x) visit(x, y);
  }
}

void BspGrid::Grow(const BspRange& range) {
  const auto rows = static_cast<int32_t>(nodes_.size());
  const auto columns = static_cast<int32_t>(nodes_.front().size());
  // What is put in front raises the offsets by as much, so cells keep their numbers. One column
  // and a range from -2 to 1 give left = 2 and newColumns = max(3, 4) = 4.
  const int32_t above = std::max(0, -range.Y1 - offsetY_), left = std::max(0, -range.X1 - offsetX_);
  offsetY_ += above;
  offsetX_ += left;
  const int32_t newRows = std::max(above + rows, range.Y2 + offsetY_ + 1);
  const int32_t newColumns = std::max(left + columns, range.X2 + offsetX_ + 1);
  if (newRows == rows && newColumns == columns) return;
  for (auto& row : nodes_) {
    row.insert(row.begin(), static_cast<size_t>(left), Node());
    row.resize(static_cast<size_t>(newColumns));
  }
  const std::vector<Node> emptyRow(static_cast<size_t>(newColumns));
  nodes_.insert(nodes_.begin(), static_cast<size_t>(above), emptyRow);
  nodes_.resize(static_cast<size_t>(newRows), emptyRow);
}

void BspGrid::Add(IBspObject& object) {
  const std::optional<host::Area> area = object.GetBspRect();
  if (!area) return;
  const BspRange range = RangeOf(*area);
  // The cells must exist first, since At(x, y) checks no bounds.
  Grow(range);
  const auto key = std::make_shared<BspContents>(BspContents{&object, range});
  object.SetBspKey(key);
  ForEachCell(range, [&](int32_t x, int32_t y) { At(x, y).push_back(key); });
  list_.push_back(&object);
}

void BspGrid::Remove(IBspObject& object) {
  const BspKey key = object.GetBspKey();
  if (!key) return;
  ForEachCell(key->range_, [&](int32_t x, int32_t y) { std::erase(At(x, y), key); });
  const auto member = std::find(list_.begin(), list_.end(), &object);
  if (member != list_.end()) list_.erase(member);
}

void BspGrid::Update(IBspObject& object) {
  const BspKey key = object.GetBspKey();
  if (!key) return Add(object);
  const std::optional<host::Area> area = object.GetBspRect();
  if (!area) return;
  const BspRange before = key->range_, after = RangeOf(*area);
  if (before == after) return;
  Grow(after);
  // Cells in both ranges are left alone, so the object keeps its place in their order.
  ForEachCell(before, [&](int32_t x, int32_t y) {
    if (!after.Contains(x, y)) std::erase(At(x, y), key);
  });
  ForEachCell(after, [&](int32_t x, int32_t y) {
    if (!before.Contains(x, y)) At(x, y).push_back(key);
  });
  key->range_ = after;
}

std::span<IBspObject* const> BspGrid::GetRange(const host::Area& area) {
  BspRange range = RangeOf(area);
  // A query never grows the grid. Wholly outside it, the range turns out empty and nothing is
  // visited.
  range.X1 = std::max(range.X1, -offsetX_);
  range.Y1 = std::max(range.Y1, -offsetY_);
  range.X2 = std::min(range.X2, static_cast<int32_t>(nodes_.front().size()) - offsetX_ - 1);
  range.Y2 = std::min(range.Y2, static_cast<int32_t>(nodes_.size()) - offsetY_ - 1);
  bspList_.clear();
  ForEachCell(range, [&](int32_t x, int32_t y) {
    for (const BspKey& contents : At(x, y)) {
      if (contents->check_) continue;
      contents->check_ = true;
      bspList_.push_back(contents.get());
    }
  });
  bspResult_.clear();
  // The marks go only after all cells were walked, or an object in two cells would be found twice.
  for (BspContents* contents : bspList_) {
    contents->check_ = false;
    bspResult_.push_back(contents->contents_);
  }
  return bspResult_;
}

IBspObject& BspGrid::At(int32_t index) const {
  if (index < 0 || index >= Count()) throw OutOfRangeException();
  return *list_[static_cast<size_t>(index)];
}

}  // namespace velmo::loom
