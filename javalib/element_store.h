#pragma once

#include <algorithm>
#include <cstdint>
#include <utility>
#include <vector>

#include "javalib/exceptions.h"
#include "javalib/object.h"

// This game doesn't use it: its lists are those of the standard library.
namespace velmo::loom {

/// The elements behind a list, for those who don't know their type. Writing an element of a foreign
/// type is a failure, so that typed readers can trust what they find.
class AnyElementStore {
 public:
  virtual ~AnyElementStore() = default;

  virtual int Size() const = 0;
  virtual int Capacity() const = 0;
  virtual void SetCapacity(int capacity) = 0;
  virtual void RemoveAt(int index) = 0;
  virtual void Clear() = 0;

  Object At(int index) const { return ReadObject(index); }
  void Insert(int index, const Object& element) { InsertObject(index, element); }
  void Set(int index, const Object& element) { WriteObject(index, element); }

  /// Grows with every change, so that a walk over the elements notices one.
  uint32_t Modifications() const { return modifications_; }

 protected:
  virtual Object ReadObject(int index) const = 0;
  virtual void InsertObject(int index, const Object& element) = 0;
  virtual void WriteObject(int index, const Object& element) = 0;

  uint32_t modifications_ = 0;
};

/// The elements behind a list: room for four at the first insertion, then always twice as many.
template <typename T>
class ElementStore : public AnyElementStore {
 public:
  int Size() const final { return static_cast<int>(items_.size()); }
  int Capacity() const final { return static_cast<int>(items_.capacity()); }

  void SetCapacity(int capacity) final {
    if (capacity < Size()) throw OutOfRangeException(u"The capacity is below the size.");
    std::vector<T> moved;
    moved.reserve(static_cast<size_t>(capacity));
    std::move(items_.begin(), items_.end(), std::back_inserter(moved));
    items_ = std::move(moved);
  }

  T& At(int index) { return items_[Checked(index)]; }
  const T& At(int index) const { return items_[Checked(index)]; }

  void Insert(int index, T element) {
    if (index < 0 || index > Size()) throw OutOfRangeException();
    if (items_.size() == items_.capacity()) SetCapacity(std::max(4, Capacity() * 2));
    items_.insert(items_.begin() + index, std::move(element));
    ++modifications_;
  }
  void Set(int index, T element) {
    items_[Checked(index)] = std::move(element);
    ++modifications_;
  }
  void RemoveAt(int index) final {
    items_.erase(items_.begin() + static_cast<ptrdiff_t>(Checked(index)));
    ++modifications_;
  }
  void Clear() final {
    items_.clear();
    ++modifications_;
  }

 private:
  size_t Checked(int index) const {
    if (index < 0 || index >= Size()) throw OutOfRangeException();
    return static_cast<size_t>(index);
  }

  Object ReadObject(int index) const final { return At(index); }
  void InsertObject(int index, const Object& element) final { Insert(index, element.Cast<T>()); }
  void WriteObject(int index, const Object& element) final { Set(index, element.Cast<T>()); }

  std::vector<T> items_;
};

}  // namespace velmo::loom
