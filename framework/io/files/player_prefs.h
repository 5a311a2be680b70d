#pragma once

#include <cstdint>
#include <string>
#include <string_view>

namespace velmo::loom {

/// Small settings by key that outlive the run. Each hosted game has keys of its own.
class PlayerPrefs {
 public:
  static int32_t GetInt(std::u16string_view key, int32_t defaultValue = 0);
  static float GetFloat(std::u16string_view key, float defaultValue = 0);
  static std::u16string GetString(std::u16string_view key, std::u16string_view defaultValue = {});
  static void SetInt(std::u16string_view key, int32_t value);
  static void SetFloat(std::u16string_view key, float value);
  static void SetString(std::u16string_view key, std::u16string_view value);

  static bool HasKey(std::u16string_view key);
  static void DeleteKey(std::u16string_view key);
  /// Refused when several games share the store.
  static void DeleteAll();
  /// What was set is safe once this returns.
  static void Save();
  static bool IsFileSystem() { return false; }
};

}  // namespace velmo::loom
