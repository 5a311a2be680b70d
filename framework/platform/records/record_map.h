#pragma once

#include <cstdint>
#include <span>
#include <string>
#include <string_view>
#include <utility>
#include <variant>
#include <vector>

// This game doesn't use it.
namespace velmo::loom {

/// One row that goes to or comes from the device's database: values by key, in the order in which
/// the keys were first set.
class RecordMap {
 public:
  /// An integer, a text, bytes, or nothing.
  using Value = std::variant<std::monostate, int, std::u16string, std::vector<uint8_t>>;
  using Entry = std::pair<std::u16string, Value>;

  RecordMap() = default;
  RecordMap(std::initializer_list<Entry> entries);

  void Set(std::u16string key, Value value);
  /// None when there is no such key.
  const Value* Find(std::u16string_view key) const;

  size_t Size() const { return entries_.size(); }
  auto begin() const { return entries_.begin(); }
  auto end() const { return entries_.end(); }
  bool operator==(const RecordMap&) const = default;

 private:
  std::vector<Entry> entries_;
};

/// The record as the device takes it.
std::vector<uint8_t> PackRecords(const RecordMap& record);
/// The rows of the device's answer. Damaged data is an `InvalidDataException`.
std::vector<RecordMap> UnpackRows(std::span<const uint8_t> answer);

}  // namespace velmo::loom
