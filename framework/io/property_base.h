#pragma once

#include <cstdint>
#include <initializer_list>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

#include "javalib/bytes.h"

namespace velmo::loom {

class InputStream;
class OutputStream;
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
  /// Raises `OutOfRangeException` for an index that the record does not have.
  T& operator[](int index) { return entries_[Check(index)]; }
  const T& operator[](int index) const { return entries_[Check(index)]; }
  auto begin() { return entries_.begin(); }
  auto end() { return entries_.end(); }
  auto begin() const { return entries_.begin(); }
  auto end() const { return entries_.end(); }

  bool operator==(const PropertyEntries&) const = default;

 private:
  size_t Check(int index) const;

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

/// The lists, the loading and the byte format of a record whose nested records are of the type
/// `Self`. A record owns its lists: changing a copy never changes the source.
template <typename Self>
class PropertyRecord : public PropertyBase {
 public:
  PropertyEntries<Self> pros;
  PropertyEntries<int32_t> ints;
  PropertyEntries<int64_t> lngs;
  PropertyEntries<std::u16string> strs;

  PropertyRecord() = default;
  PropertyRecord(PropertyEntries<Self> pros, PropertyEntries<int32_t> ints,
                 PropertyEntries<int64_t> lngs, PropertyEntries<std::u16string> strs,
                 PropertyEntries<std::optional<Bytes>> bins);

  void SetData(PropertyEntries<Self> data) { pros = std::move(data); }
  void SetData(PropertyEntries<int32_t> data) { ints = std::move(data); }
  void SetData(PropertyEntries<int64_t> data) { lngs = std::move(data); }
  void SetData(PropertyEntries<std::u16string> data) { strs = std::move(data); }
  void SetData(PropertyEntries<std::optional<Bytes>> data) { bins = std::move(data); }

  /// Reads a stored record over this one. What was read before a failure stays.
  void Load(std::span<const uint8_t> data);
  void Load(InputStream& stream);
  /// Also accepts a record with fewer sections than it promises, as older programs wrote them.
  void Load_iOS_OLD(std::span<const uint8_t> data);
  void Load_iOS_OLD(InputStream& stream);

  Bytes ToByteArray() const override;
  void ToByteArray(OutputStream& os) const;

  /// How many entries of a kind there are; 0 for what is no kind.
  int Size(int type) const;
  /// Empties every byte block and keeps their number, to give the memory back after saving.
  void DisposeBin();
};

}  // namespace velmo::loom
