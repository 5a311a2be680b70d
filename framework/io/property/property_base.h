#pragma once

#include <cstdint>
#include <initializer_list>
#include <optional>
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#include "javalib/bytes.h"
#include "javalib/exceptions.h"

namespace velmo::loom {

class Property;

/// The entries of one kind in a record. A list that was never set is absent: it counts as empty,
/// and takes the length of the first stored list that is loaded over it.
template <typename T>
class PropertyEntries {
 public:
  PropertyEntries() = default;
  PropertyEntries(std::nullptr_t) {}
  PropertyEntries(std::vector<T> entries) : entries_(std::move(entries)), absent_(false) {}
  PropertyEntries(std::initializer_list<T> entries) : entries_(entries), absent_(false) {}

  bool IsAbsent() const { return absent_; }
  int Size() const { return static_cast<int>(entries_.size()); }
  void Add(T entry) {
    entries_.push_back(std::move(entry));
    absent_ = false;
  }
  /// Raises `OutOfRangeException` for an index that the record does not have.
  T& operator[](int index) { return entries_[Check(index)]; }
  const T& operator[](int index) const { return entries_[Check(index)]; }
  auto begin() { return entries_.begin(); }
  auto end() { return entries_.end(); }
  auto begin() const { return entries_.begin(); }
  auto end() const { return entries_.end(); }

  bool operator==(const PropertyEntries&) const = default;

 private:
  size_t Check(int index) const {
    if (index < 0 || index >= Size()) {
      throw OutOfRangeException(u"The record has no entry of this index.");
    }
    return static_cast<size_t>(index);
  }

  std::vector<T> entries_;
  bool absent_ = true;
};

/// What the two kinds of records have in common.
class PropertyBase {
 public:
  static constexpr int TYPE_PRO = 0;
  static constexpr int TYPE_INT = 1;
  static constexpr int TYPE_LNG = 2;
  static constexpr int TYPE_STR = 3;
  static constexpr int TYPE_BIN = 4;
  static constexpr int TYPE_END = 5;

  virtual ~PropertyBase() = default;
  virtual Bytes ToByteArray() const = 0;
  virtual Property ToProperty() const = 0;

  static int GetTypeNum() { return TYPE_END; }
  /// Empty for what is no kind.
  static std::u16string_view GetTypeTag(int type);

  /// A block may be absent, which is stored apart from an empty one.
  PropertyEntries<std::optional<Bytes>> bins;

 protected:
  PropertyBase() = default;
  PropertyBase(const PropertyBase&) = default;
  PropertyBase(PropertyBase&&) = default;
  PropertyBase& operator=(const PropertyBase&) = default;
  PropertyBase& operator=(PropertyBase&&) = default;
};

}  // namespace velmo::loom
