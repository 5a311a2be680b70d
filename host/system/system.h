#pragma once

#include <cstdint>
#include <optional>
#include <string>
#include <vector>

namespace host {

/// What the program is told about the machine it runs on, and the folders it may use.
class System {
 public:
  /// The folder of this run's own files; created when missing.
  static const std::string& DataFolder();
  static std::string PicturesFolder();
  /// Replaces the user's data folder, for tests and for `--data`.
  static void SetDataFolder(std::string folder);

  /// Milliseconds since 1970-01-01 00:00 UTC.
  static int64_t CurrentTimeMillis();
  /// Milliseconds that never go back, for measuring.
  static int64_t MonotonicMillis();
  /// The same, but they also count while the computer sleeps.
  static int64_t MillisSinceBoot();

  /// What all chance starts from in a run that has to be repeatable; none otherwise.
  static std::optional<int> Seed();
  static void SetSeed(std::optional<int> seed);

  static std::string EngineVersion() { return "2021.3.11"; }
  static std::string Model() { return "Desktop"; }
  static std::string ProductName() { return "island"; }
  static std::vector<std::string> QualityNames() { return {"Fastest", "Fast", "Good"}; }
  static int QualityLevel() { return 0; }

  /// The command line behind the program's own options.
  static void SetArguments(std::vector<std::string> arguments);
  static const std::vector<std::string>& Arguments();

  static std::optional<std::string> Environment(const char* name);

  /// Opens an http, https or mailto address in the user's programs; false for any other address
  /// and when nothing opens it. Without a window it only logs.
  static bool OpenAddress(const std::string& address);
};

}  // namespace host
