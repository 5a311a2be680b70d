#pragma once

#include <memory>
#include <span>
#include <string>
#include <type_traits>
#include <utility>
#include <vector>

#include "javalib/element_store.h"
#include "javalib/equality.h"

// This game doesn't use it: its lists are those of the standard library.
namespace velmo::loom {

/// One walk over a list from its start. The next step after any change of the list fails, so code
/// that removes elements while it walks goes by index instead.
template <typename Store>
class Enumerator {
 public:
  explicit Enumerator(std::shared_ptr<Store> list)
      : list_(std::move(list)), modifications_(list_->Modifications()) {}

  decltype(auto) operator*() const { return list_->At(index_); }
  Enumerator& operator++() {
    ++index_;
    return *this;
  }
  bool operator==(std::default_sentinel_t) const {
    if (list_->Modifications() != modifications_) {
      throw InvalidOperationException(u"The list was changed during a walk over it.");
    }
    return index_ >= list_->Size();
  }

 private:
  std::shared_ptr<Store> list_;
  uint32_t modifications_;
  int index_ = 0;
};

/// What typed and untyped Vectors have in common.
template <typename T, typename Store>
class BasicVector {
 public:
  void AddElement(T obj) { list_->Insert(Size(), std::move(obj)); }
  void Add(T obj) { AddElement(std::move(obj)); }
  void Add(int index, T obj) { InsertElementAt(std::move(obj), index); }
  void InsertElementAt(T obj, int index) { list_->Insert(index, std::move(obj)); }

  decltype(auto) ElementAt(int index) { return list_->At(index); }
  decltype(auto) ElementAt(int index) const { return std::as_const(*list_).At(index); }
  decltype(auto) Get(int index) { return ElementAt(index); }
  decltype(auto) Get(int index) const { return ElementAt(index); }

  /// None when the list is empty.
  T FirstElement() const { return IsEmpty() ? T{} : T(ElementAt(0)); }
  T LastElement() const { return IsEmpty() ? T{} : T(ElementAt(Size() - 1)); }

  void SetElementAt(T obj, int index) { list_->Set(index, std::move(obj)); }
  void Set(T obj, int index) { SetElementAt(std::move(obj), index); }

  void RemoveElementAt(int index) { list_->RemoveAt(index); }
  void Remove(int index) { RemoveElementAt(index); }
  /// Removes the first equal element; false when there is none.
  bool RemoveElement(const T& obj) {
    const int index = IndexOf(obj);
    if (index >= 0) RemoveElementAt(index);
    return index >= 0;
  }
  bool Remove(const T& obj) { return RemoveElement(obj); }
  void RemoveAllElements() { list_->Clear(); }
  void Clear() { RemoveAllElements(); }

  bool Contains(const T& elem) const { return IndexOf(elem) >= 0; }
  int IndexOf(const T& elem, int index = 0) const {
    if (index < 0 || index > Size()) throw OutOfRangeException();
    while (index < Size() && !IsEqual<T>(elem, ElementAt(index))) ++index;
    return index < Size() ? index : -1;
  }
  int LastIndexOf(const T& elem) const { return IsEmpty() ? -1 : LastIndexOf(elem, Size() - 1); }
  int LastIndexOf(const T& elem, int index) const {
    if (index < 0 || index >= Size()) throw OutOfRangeException();
    while (index >= 0 && !IsEqual<T>(elem, ElementAt(index))) --index;
    return index;
  }

  int Size() const { return list_->Size(); }
  bool IsEmpty() const { return Size() == 0; }
  int Capacity() const { return list_->Capacity(); }
  void EnsureCapacity(int minCapacity) {
    if (Capacity() < minCapacity) list_->SetCapacity(minCapacity);
  }
  void TrimToSize() { list_->SetCapacity(Size()); }
  /// Fills up with empty elements, or drops the last ones.
  void SetSize(int newSize) {
    while (Size() < newSize) AddElement(T{});
    while (Size() > std::max(newSize, 0)) RemoveElementAt(Size() - 1);
  }

  /// Copies as many elements as both have room for.
  void CopyInto(std::span<T> anArray) const {
    const int count = std::min(Size(), static_cast<int>(anArray.size()));
    for (int i = 0; i < count; ++i) anArray[static_cast<size_t>(i)] = ElementAt(i);
  }
  std::vector<T> ToArray() const {
    std::vector<T> array(static_cast<size_t>(Size()));
    CopyInto(array);
    return array;
  }

  std::u16string ToString() const { return u"Vector"; }

  const std::shared_ptr<Store>& List() const { return list_; }
  Enumerator<Store> GetEnumerator() const { return Enumerator<Store>(list_); }
  Enumerator<Store> begin() const { return GetEnumerator(); }
  std::default_sentinel_t end() const { return {}; }

  /// Vectors are equal when they share their elements, not when these are alike.
  template <typename U, typename OtherStore>
  bool operator==(const BasicVector<U, OtherStore>& other) const {
    return static_cast<const AnyElementStore*>(list_.get()) == other.List().get();
  }

 protected:
  explicit BasicVector(std::shared_ptr<Store> list) : list_(std::move(list)) {}
  // Copied when moved from, so that a Vector always has its elements.
  BasicVector(const BasicVector&) = default;
  BasicVector& operator=(const BasicVector&) = default;
  ~BasicVector() = default;

 private:
  std::shared_ptr<Store> list_;
};

/// A light handle on elements that all its copies share, so a change through one is seen by all.
/// Objects are held by `std::shared_ptr` or plain pointer, where null stands for none; lists of
/// numbers are a `std::vector`.
template <typename T = Object>
class Vector : public BasicVector<T, ElementStore<T>> {
  static_assert(!std::is_arithmetic_v<T>, "use a std::vector for numbers");

 public:
  Vector() : Vector(0) {}
  /// The increment is accepted and ignored: lists always grow to twice their room.
  explicit Vector(int initialCapacity, int capacityIncrement = 0)
      : BasicVector<T, ElementStore<T>>(std::make_shared<ElementStore<T>>()) {
    static_cast<void>(capacityIncrement);
    if (initialCapacity != 0) this->List()->SetCapacity(initialCapacity);
  }
};

/// A list of anything, also a view of a typed Vector that shares its elements.
template <>
class Vector<Object> : public BasicVector<Object, AnyElementStore> {
 public:
  Vector() : Vector(0) {}
  explicit Vector(int initialCapacity, int capacityIncrement = 0)
      : Vector(std::make_shared<ElementStore<Object>>()) {
    static_cast<void>(capacityIncrement);
    if (initialCapacity != 0) List()->SetCapacity(initialCapacity);
  }
  template <typename T>
  Vector(const Vector<T>& typed)  // NOLINT: every Vector is an untyped one too
      : Vector(std::shared_ptr<AnyElementStore>(typed.List())) {}

 private:
  explicit Vector(std::shared_ptr<AnyElementStore> list) : BasicVector(std::move(list)) {}
};

}  // namespace velmo::loom
