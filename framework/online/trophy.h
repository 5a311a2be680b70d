#pragma once

#include <optional>
#include <string>

namespace velmo::loom::inline util {

/// Trophies of consoles. This platform has none, so nothing is ever unlocked.
class Trophy {
 public:
  static void Initialise() {}
  static void Update() {}
  /// How many trophies the game has.
  static void SetData(int /*count*/) {}
  /// None past the last.
  static std::optional<std::u16string> GetAchievementId(int /*id*/) { return std::nullopt; }
  static bool IsUnlock(int /*id*/) { return false; }
  static void Unlock(int /*id*/, bool /*checkOnetime*/) {}
  static void Lock(int /*id*/) {}
  static void Clear() {}
};

}  // namespace velmo::loom::inline util
