#pragma once

#include <atomic>
#include <string_view>

namespace velmo::loom {

/// The services of a console. This platform has none of them but the start-up error.
class XboxManager {
 public:
  static void Create() {}
  static void Initialize() { initialized_ = true; }
  static void Update() {}
  static void Finish() { stopExecution_ = true; }

  /// Says on a screen of the program that it could not start, and waits for the player to retry.
  /// This game doesn't use it.
  static void ShowErrorDialog(std::u16string_view title, int code);

 private:
  static inline std::atomic<bool> initialized_ = false, stopExecution_ = false;
};

/// The desktop store's client, which this build does not use.
class SteamManager {
 public:
  static bool Initialized() { return false; }
};

}  // namespace velmo::loom
