#pragma once

#include <algorithm>
#include <cstdint>
#include <span>
#include <string>
#include <utility>
#include <vector>

#include "javalib/equality.h"
#include "javalib/exceptions.h"
#include "javalib/numbers.h"

// This game doesn't use it: its lists are those of the standard library.
namespace velmo::loom {

/// A list that grows by a few slots at a time and can be emptied without giving its memory back.
/// Indexes are checked against the slots, not against the count: the slots behind the last element
/// keep what removals left there, and walking over the list visits them too.
template <typename T>
class FastVector {
  template <typename List>
  class Walk {
   public:
    explicit Walk(List& list) : list_(list), end_(list.Capacity()) {}
    auto& operator*() const { return list_.ElementAt(index_); }
    Walk& operator++() {
      ++index_;
      return *this;
    }
    bool operator==(std::default_sentinel_t) const {
      return index_ >= std::min(end_, list_.Capacity());
    }

   private:
    List& list_;
    int index_ = 0;
    const int end_;
  };

 public:
  FastVector() = default;
  explicit FastVector(int initialCapacity, int capacityIncrement = 2)
      : capacityIncrement_(capacityIncrement),
        elementData_(static_cast<size_t>(std::max(initialCapacity, 0))) {}

  void AddElement(T obj) {
    Grow();
    elementData_[static_cast<size_t>(elementCount_++)] = std::move(obj);
  }
  void Add(T obj) { AddElement(std::move(obj)); }
  void InsertElementAt(T obj, int index) {
    if (index < 0 || index > elementCount_) throw OutOfRangeException();
    Grow();
    std::move_backward(elementData_.data() + index, End(), End() + 1);
    elementData_[static_cast<size_t>(index)] = std::move(obj);
    ++elementCount_;
  }

  T& ElementAt(int index) { return elementData_[Checked(index)]; }
  const T& ElementAt(int index) const { return elementData_[Checked(index)]; }
  T& FirstElement() { return ElementAt(0); }
  T& LastElement() { return ElementAt(elementCount_ - 1); }
  const T& FirstElement() const { return ElementAt(0); }
  const T& LastElement() const { return ElementAt(elementCount_ - 1); }
  void SetElementAt(T obj, int index) { ElementAt(index) = std::move(obj); }

  void RemoveElementAt(int index) {
    if (index < 0 || index >= elementCount_) throw OutOfRangeException();
    ElementAt(index) = T();  // the last one has none behind it that would take its slot
    std::copy(elementData_.data() + index + 1, End(), elementData_.data() + index);
    --elementCount_;
  }
  void Remove(int index) { RemoveElementAt(index); }
  /// Removes the first equal element; false when there is none.
  bool RemoveElement(const T& obj) { return RemoveFound(IndexOf(obj)); }
  bool Remove(const T& obj) { return RemoveElement(obj); }
  bool RemoveElementFast(const T& obj) { return RemoveFound(IndexOfFast(obj)); }

  /// Gives the memory back as well.
  void RemoveAllElements() {
    elementData_ = {};
    elementCount_ = 0;
  }
  void RemoveAll() { RemoveAllElements(); }
  void Clear() { RemoveAllElements(); }
  /// Keeps the memory, so that filling the list again allocates nothing.
  void RemoveAllElementsKeep() { elementCount_ = 0; }

  // The plain searches ask the elements whether they are equal, the fast ones only whether they are
  // the same object. -1 when there is none.

  bool Contains(const T& elem) const { return IndexOf(elem) >= 0; }
  int IndexOf(const T& elem, int index = 0) const { return Find(elem, index, IsEqual<T>); }
  int LastIndexOf(const T& elem) const { return LastIndexOf(elem, elementCount_ - 1); }
  int LastIndexOf(const T& elem, int index) const { return FindLast(elem, index, IsEqual<T>); }
  bool ContainsFast(const T& elem) const { return IndexOfFast(elem) >= 0; }
  int IndexOfFast(const T& elem, int index = 0) const { return Find(elem, index, IsSame); }
  int LastIndexOfFast(const T& elem) const { return LastIndexOfFast(elem, elementCount_ - 1); }
  int LastIndexOfFast(const T& elem, int index) const { return FindLast(elem, index, IsSame); }

  bool IsEmpty() const { return elementCount_ == 0; }
  int Size() const { return elementCount_; }
  int Capacity() const { return static_cast<int>(elementData_.size()); }
  /// Does nothing: lists grow as they fill.
  void EnsureCapacity(int /*minCapacity*/) {}
  /// Up to the capacity only the count changes, and the slots keep what they hold.
  void SetSize(int newSize) {
    if (newSize < 0) throw OverflowException(u"A list can't have a negative size.");
    if (newSize > Capacity() || newSize < elementCount_) Resize(newSize);
    elementCount_ = newSize;
  }
  void TrimToSize() { Resize(elementCount_); }

  void CopyInto(std::span<T> anArray) const {
    if (static_cast<int>(anArray.size()) < elementCount_) throw OutOfRangeException();
    std::copy_n(elementData_.begin(), elementCount_, anArray.begin());
  }
  std::u16string ToString() const { return u"FastVector:size=" + JInteger::ToString(Capacity()); }

  /// Visits every slot that the list has at the start, those behind the last element too. The list
  /// may change meanwhile.
  Walk<FastVector> begin() { return Walk<FastVector>(*this); }
  Walk<const FastVector> begin() const { return Walk<const FastVector>(*this); }
  std::default_sentinel_t end() const { return {}; }

 private:
  static bool IsSame(const T& a, const T& b) { return a == b; }

  size_t Checked(int index) const {
    if (index < 0 || index >= Capacity()) throw OutOfRangeException();
    return static_cast<size_t>(index);
  }
  T* End() { return elementData_.data() + elementCount_; }

  void Grow() {
    if (elementCount_ < Capacity()) return;
    if (capacityIncrement_ < 1) throw OutOfRangeException(u"The list is full and may not grow.");
    Resize(Capacity() + capacityIncrement_);
  }
  void Resize(int capacity) {
    elementData_.reserve(static_cast<size_t>(capacity));
    elementData_.resize(static_cast<size_t>(capacity));
    elementData_.shrink_to_fit();
  }

  template <typename Matches>
  int Find(const T& elem, int index, Matches matches) const {
    while (index < elementCount_ && !matches(elem, ElementAt(index))) ++index;
    return index < elementCount_ ? index : -1;
  }
  template <typename Matches>
  int FindLast(const T& elem, int index, Matches matches) const {
    while (index >= 0 && !matches(elem, ElementAt(index))) --index;
    return index;
  }
  bool RemoveFound(int index) {
    if (index >= 0) RemoveElementAt(index);
    return index >= 0;
  }

  int32_t capacityIncrement_ = 2;
  int32_t elementCount_ = 0;
  std::vector<T> elementData_;
};

}  // namespace velmo::loom
