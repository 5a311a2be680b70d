#pragma once

#include <algorithm>
#include <cstdint>
#include <memory>
#include <optional>
#include <span>
#include <vector>

#include "host/base/geometry.h"

// This game doesn't use it.
namespace velmo::loom {

/// What stands in a `BspMap` of an object: the cells it is listed in.
struct BspContents;
using BspKey = std::shared_ptr<BspContents>;

/// An object that a `BspMap` can hold. The map does not own it: it must leave before it dies.
class IBspObject {
 public:
  virtual ~IBspObject() = default;
  /// None while the object takes no place.
  virtual std::optional<host::Area> GetBspRect() const = 0;
  virtual const BspKey& GetBspKey() const = 0;
  virtual void SetBspKey(BspKey key) = 0;
};

/// The cells of a rectangle, first and last included.
struct BspRange {
  int32_t X1 = 0, Y1 = 0, X2 = 0, Y2 = 0;
  bool Contains(int32_t x, int32_t y) const { return x >= X1 && x <= X2 && y >= Y1 && y <= Y2; }
  bool operator==(const BspRange&) const = default;
};

struct BspContents {
  IBspObject* contents_ = nullptr;
  BspRange range_;
  bool check_ = false;  // seen by the running query
};

/// Finds objects by area. The plane is cut into cells; each object is listed in every cell that its
/// rectangle touches, and a query gives, each once, those of the cells that it touches itself. They
/// are candidates: whether they really meet is up to the caller. The grid grows as objects need it.
class BspGrid {
 public:
  /// The size of a cell.
  BspGrid(int32_t width, int32_t height) : bspWidth_(width), bspHeight_(height) {}

  void Add(IBspObject& object);
  /// The object keeps its key: to come back it needs `Add`, not `Update`.
  void Remove(IBspObject& object);
  /// Tells the map that the object moved.
  void Update(IBspObject& object);
  /// Row by row, in a cell by age. Valid until the next query.
  std::span<IBspObject* const> GetRange(const host::Area& area);

  int32_t Count() const { return static_cast<int32_t>(list_.size()); }
  IBspObject& At(int32_t index) const;

 private:
  // Shared with the objects, since one that is entered twice keeps only its last key.
  using Node = std::vector<BspKey>;

  BspRange RangeOf(const host::Area& area) const;
  void Grow(const BspRange& range);
  Node& At(int32_t x, int32_t y) {
    return nodes_[static_cast<size_t>(y + offsetY_)][static_cast<size_t>(x + offsetX_)];
  }
  template <typename Visit>
  void ForEachCell(const BspRange& range, Visit visit);

  int32_t bspWidth_, bspHeight_;
  int32_t offsetX_ = 0, offsetY_ = 0;  // where cell (0, 0) stands in `nodes_`
  std::vector<std::vector<Node>> nodes_{{Node()}};
  std::vector<IBspObject*> list_;
  std::vector<BspContents*> bspList_;
  std::vector<IBspObject*> bspResult_;
};

/// The same for objects of one type.
template <typename T>
class BspMap {
 public:
  BspMap(int32_t width, int32_t height) : grid_(width, height) {}

  void Add(T& object) { grid_.Add(object); }
  void Remove(T& object) { grid_.Remove(object); }
  void Update(T& object) { grid_.Update(object); }
  std::vector<T*> GetRange(float x, float y, float width, float height) {
    const auto found = grid_.GetRange({x, y, width, height});
    std::vector<T*> result(found.size());
    std::transform(found.begin(), found.end(), result.begin(),
                   [](IBspObject* object) { return static_cast<T*>(object); });
    return result;
  }
  /// Replaces the contents of `list`, whose room serves again, and tells how many there are.
  int32_t GetRange(float x, float y, float width, float height, std::vector<T*>& list) {
    list.clear();
    for (IBspObject* object : grid_.GetRange({x, y, width, height})) {
      list.push_back(static_cast<T*>(object));
    }
    return static_cast<int32_t>(list.size());
  }
  int32_t Count() const { return grid_.Count(); }
  T& operator[](int32_t index) const { return static_cast<T&>(grid_.At(index)); }

 private:
  BspGrid grid_;
};

}  // namespace velmo::loom
