#pragma once

#include <span>
#include <utility>

#include "javalib/element_store.h"
#include "javalib/equality.h"

// This game doesn't use it: its lists are those of the standard library.
namespace velmo::loom {

/// A list that is its own store: copies have elements of their own, and an empty one has neither a
/// first nor a last element.
template <typename T>
class VList : public ElementStore<T> {
  using Store = ElementStore<T>;

 public:
  VList() = default;
  /// The increment is accepted and ignored: lists always grow to twice their room.
  explicit VList(int initialCapacity, int /*capacityIncrement*/ = 0) {
    this->SetCapacity(initialCapacity);
  }
  explicit VList(std::span<const T> elements) {
    for (const T& element : elements) AddElement(element);
  }

  void AddElement(T obj) { this->Insert(this->Size(), std::move(obj)); }
  void InsertElementAt(T obj, int index) { this->Insert(index, std::move(obj)); }
  T& ElementAt(int index) { return this->At(index); }
  const T& ElementAt(int index) const { return this->At(index); }
  const T& Get(int index) const { return ElementAt(index); }
  const T& FirstElement() const { return ElementAt(0); }
  const T& LastElement() const { return ElementAt(this->Size() - 1); }
  void SetElementAt(T obj, int index) { Store::Set(index, std::move(obj)); }
  void Set(T obj, int index) { SetElementAt(std::move(obj), index); }

  void RemoveElementAt(int index) { this->RemoveAt(index); }
  void Remove(int index) { RemoveElementAt(index); }
  bool RemoveElement(const T& obj) {
    for (int i = 0; i < this->Size(); ++i) {
      if (!IsEqual(obj, ElementAt(i))) continue;
      RemoveElementAt(i);
      return true;
    }
    return false;
  }
  void RemoveAllElements() { this->Clear(); }
  bool IsEmpty() const { return this->Size() == 0; }
};

}  // namespace velmo::loom
