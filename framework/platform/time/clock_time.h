#pragma once

#include <cstdint>

namespace velmo::loom {

/// The clock for all that must not follow the device's own: daily bonuses, day boundaries, time
/// stamps. Until the online service has told the server's time it is the device's clock; from then
/// on it runs on from that time, forward only, and a device clock put ahead gains it nothing.
/// Usable from any thread.
class ClockTime {
 public:
  /// Sets the server's time, in milliseconds since 1970-01-01 00:00 UTC. The clock moves on every
  /// `precision` milliseconds.
  static void SetTime(int64_t time, int precision);
  static int64_t GetTime();

  /// Asks the server for its time again, in the background, until it answers. Called when the
  /// program comes back to the front.
  static void UpdateServerTime();
  /// Stops the clock when the program ends.
  static void Destroy();

 private:
  /// The program keeps the server's time itself, and so loses it while it rests.
  static bool IsCounting();
};

}  // namespace velmo::loom
