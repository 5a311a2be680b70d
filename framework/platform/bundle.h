#pragma once

#include <cstdint>
#include <map>
#include <string>
#include <string_view>
#include <vector>

// This game doesn't use it.
namespace velmo::loom {

/// Named texts that another program handed over.
class Bundle {
 public:
  Bundle() = default;
  /// Reads pairs like `key = "value" , key = "value"`. A key without a value gets an empty one.
  explicit Bundle(std::u16string_view data);

  bool ContainsKey(std::u16string_view key) const { return data_.contains(key); }
  bool IsEmpty() const { return data_.empty(); }
  std::vector<std::u16string> Keys() const;

  // Without a default, a missing key or a value of another kind is a failure.
  const std::u16string& GetString(std::u16string_view key) const;
  int32_t GetInt(std::u16string_view key) const;
  int64_t GetLong(std::u16string_view key) const;
  float GetFloat(std::u16string_view key) const;

  std::u16string GetString(std::u16string_view key, std::u16string_view defaultValue) const;
  int32_t GetInt(std::u16string_view key, int32_t defaultValue) const;
  int64_t GetLong(std::u16string_view key, int64_t defaultValue) const;
  float GetFloat(std::u16string_view key, float defaultValue) const;

 private:
  std::map<std::u16string, std::u16string, std::less<>> data_;
};

}  // namespace velmo::loom
