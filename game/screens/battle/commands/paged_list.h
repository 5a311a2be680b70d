#pragma once

#include <optional>
#include <string>
#include <vector>

#include "game/util/framework.h"
#include "game/util/places.h"

namespace game {

/// Items or skills in the battle's panel: pages of two columns and three rows. The cursor may rest
/// on an empty place.
class PagedList {
 public:
  struct Entry {
    std::u16string name;
    int number;
    std::u16string explanation;
  };

  void Add(Entry entry) { entries_.push_back(std::move(entry)); }
  bool empty() const { return entries_.empty(); }
  void PointAt(int index);
  /// None on an empty place.
  std::optional<int> Chosen() const;

  /// By the arrow keys. Left and right go on into the next page.
  void Steer();
  bool SetTouchValue(int type, int value);
  void DrawBottomList(Graphics& g, Pixel corner);

 private:
  static constexpr int kColumns = 2, kRows = 3, kPageSize = kColumns * kRows;

  int PageCount() const;
  int Slot() const { return focusY_ * kColumns + focusX_; }
  void DrawPager(Graphics& g) const;
  /// The arrows that turn the pages.
  void AddTouchLR(Graphics& g, int x, int y, int width) const;
  void DrawSlot(Graphics& g, int slot) const;

  std::vector<Entry> entries_;
  int page_ = 0, focusX_ = 0, focusY_ = 0;
  int draw_ = 0;
};

}  // namespace game
